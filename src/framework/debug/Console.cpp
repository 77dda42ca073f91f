/*
 * Shows the running log on the device and opens it by a series of taps. While the view is enabled
 * it listens to the log; each line is queued to the world, becomes a row in Receive and is stored
 * under its kind. Rows that don't match are only switched off, so Refilter can bring them back
 * when a kind or the filter text changes. The plate and the full list are two panels of one view,
 * and Hide also empties the log.
 */
#include "framework/debug/Console.h"

#include <algorithm>

#include "engine/content/Fields.h"
#include "engine/ui/Input.h"
#include "framework/core/DeviceTime.h"

namespace Vastel {

namespace {

constexpr int kTaps = 5;
constexpr double kBetweenTaps = 0.2;  // seconds
constexpr size_t kMostCounted = 999;

std::string LowerCase(std::string text) {
  // Taken as unsigned char, because tolower is undefined for negative values, which bytes of UTF-8
  // text can be.
  std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return std::tolower(c); });
  return text;
}

}  // namespace

void Console::EachFrame() {
  const auto& touches = Input::Touches();
  bool released = !touches.empty() && touches[0].phase == Input::Phase::Ended;
  if (!released || console->object->IsActive()) return;
  // Taps at 0, 0.15, 0.3, 0.45 and 0.6 s count up to 5 and open the view; a gap of 0.25 s starts
  // again at 1.
  clickCount_ = Time::real < finishTime_ ? clickCount_ + 1 : 1;
  finishTime_ = Time::real + kBetweenTaps;
  if (clickCount_ < kTaps) return;
  clickCount_ = 0;
  Show(/*maximize=*/false);
}

void Console::TestShowNormalLog() { LogInfo("This is a log just for test normal"); }
void Console::TestShowWarningLog() { LogWarning("{0}. {0}", "This is a log just for test warning"); }
void Console::TestShowErrorLog() { LogError("{0}. {0}. {0}", "This is a log just for test error"); }

void ConsolePlate::Drag(const Pointer& pointer) {
  const SceneObject* screen = object->parent();
  // Half the free space on either side: a plate 200 wide on a screen of 1000 may move its centre
  // from -400 to 400. The plate must not be larger than its parent, since clamp needs its bounds
  // in order.
  const Vec2 room = (Rect::Of(screen)->Size() - Rect::Of(object)->Size()) / 2;
  const Vec2 finger = screen->ToLocal(pointer.world);
  object->local.position = {std::clamp(finger.x, -room.x, room.x), std::clamp(finger.y, -room.y, room.y)};
}

void ConsoleView::WhenCreated() {
  // The index is captured and the kind looked up at the tap, so the order of kinds must stay as it
  // was here.
  for (size_t i = 0; i < kinds.size(); i++) kinds[i].button->AddEvent({this, [this, i] { SwitchKind(kinds[i]); }});
  minimumPanel->AddEvent({this, &ConsoleView::ShowMaximize});
  btnMinimize->AddEvent({this, &ConsoleView::ShowMinimize});
  btnClear->AddEvent({this, &ConsoleView::ClearAllLogs});
  btnHide->AddEvent({this, &ConsoleView::Hide});
  filter->onChanged.Add({this, &ConsoleView::Refilter});
}

void ConsoleView::WhenEnabled() {
  for (Kind& kind : kinds) {
    kind.button->SetAlpha(kind.show ? 1 : 0.4f);
    ShowCount(kind);
  }
  // Lines come from any thread, and showing one may log another.
  stopListening_ = ListenToLog([self = Ref<ConsoleView>(this)](LogLevel level, const std::string& text) {
    // The copy holds the text itself, as the listener's reference may be gone by the time this
    // runs. The view is checked then too, because it may have ended in between.
    World::Queue([=] {
      if (self && self->IsLive()) self->Receive(level, text);
    });
  });
}

void ConsoleView::WhenDisabled() {
  // Leaves a function that does nothing, so that a second call can't end the same subscription
  // twice.
  std::exchange(stopListening_, [] {})();
}

void ConsoleView::Receive(LogLevel level, const std::string& text) {
  // The level is the index: kinds needs an entry for each level that arrives, or at() throws.
  Kind& kind = kinds.at(static_cast<size_t>(level));
  ConsoleMesage* row = Instantiate(msgPrefab.get(), scrollContainer);
  int seconds = DeviceTime::SecondsOfDay();
  // 3725 seconds after midnight give 01:02:05.
  row->FullMessage = Fmt("{0:D2}:{1:D2}:{2:D2}: {3}", seconds / 3600, seconds / 60 % 60, seconds % 60, text);
  // Without a line break find gives npos, and the whole message is taken.
  row->ShortMessage = row->FullMessage.substr(0, row->FullMessage.find('\n'));
  row->message->text = row->ShortMessage;
  row->icon->color = kind.color;
  row->onSelectedCallback = {this, &ConsoleView::Select};
  // Every second row has a ground. Hidden rows count too, so filtered neighbours may look alike.
  if (auto* ground = row->Get<Image>()) ground->SetEnabled(totalLog_++ % 2 == 0);
  if (auto* button = row->Get<ButtonBase>()) button->AddEvent({row, &ConsoleMesage::OnSelect});
  row->object->SetActive(kind.show && Passes(*row));
  kind.messages.push_back(row);
  ShowCount(kind);
  scroll->SetNormalized(1);
}

void ConsoleView::ShowCount(const Kind& kind) {
  size_t count = kind.messages.size();
  kind.countText->text = kind.countText2->text = count > kMostCounted ? "999+" : std::to_string(count);
}

void ConsoleView::Select(ConsoleMesage* row) {
  detailView->text = row->FullMessage;
  selectedBorder->SetParent(row->object, /*keepWorldPlace=*/false);
  selectedBorder->SetFirstSibling();
  selectedBorder->SetActive(true);
}

void ConsoleView::SwitchKind(Kind& kind) {
  kind.show = !kind.show;
  kind.button->SetAlpha(kind.show ? 1 : 0.4f);
  Refilter();
}

void ConsoleView::Refilter() {
  for (Kind& kind : kinds)
    for (auto& row : kind.messages) row->object->SetActive(kind.show && Passes(*row));
}

bool ConsoleView::Passes(const ConsoleMesage& row) const {
  // Searches the first line with its time, not the full message. An empty filter matches every
  // row.
  return LowerCase(row.ShortMessage).find(LowerCase(filter->text())) != std::string::npos;
}

void ConsoleView::Show(bool maximize) {
  object->SetActive(true);
  maximizePanel->object->SetActive(maximize);
  minimumPanel->object->SetActive(!maximize);
  auto* plate = Rect::Of(minimumPanel->object);
  plate->SetAnchoredPosition({-plate->Size().x / 2, 0});  // back to the right edge
  scroll->SetNormalized(1);
}

void ConsoleView::ClearAllLogs() {
  totalLog_ = 0;
  detailView->text.clear();
  // The border may be a child of the selected row, so it moves out before the rows are removed.
  selectedBorder->SetParent(scrollContainer, /*keepWorldPlace=*/false);
  selectedBorder->SetActive(false);
  for (Kind& kind : kinds) {
    for (auto& row : kind.messages) row->RemoveSelf();
    kind.messages.clear();
    ShowCount(kind);
  }
}

void ConsoleView::Hide() {
  ClearAllLogs();
  object->SetActive(false);
}

using ConsoleKind = ConsoleView::Kind;
RECORD(ConsoleKind, show, color, button, countText, countText2)
FIELDS(ConsoleMesage, Component, icon, message)
FIELDS(ConsolePlate, ButtonBase)
FIELDS(ConsoleView, Component, kinds, maximizePanel, minimumPanel, btnMinimize, btnClear, btnHide, msgPrefab, scroll,
       scrollContainer, selectedBorder, detailView, filter)
FIELDS(Console, Component, console)

}  // namespace Vastel
