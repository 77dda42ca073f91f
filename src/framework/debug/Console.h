#pragma once
#include <array>
#include <functional>

#include "engine/core/Log.h"
#include "framework/core/Singleton.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// A line of the log on the device's screen.
class ConsoleMesage : public Component {
 public:
  Ref<Image> icon;
  Ref<Text> message;
  std::string ShortMessage, FullMessage;
  Callback<ConsoleMesage*> onSelectedCallback;
  void Show() { object->SetActive(true); }
  void Hide() { object->SetActive(false); }
  void RemoveSelf() { object->Destroy(); }
  void OnSelect() { onSelectedCallback(this); }
};

// The small plate with the three counts: a tap opens the list, a drag moves the plate out of the way.
class ConsolePlate : public ButtonBase {
 public:
  bool TakesDrag(Vec2) const override { return true; }
  void DragBegin(const Pointer&) override { dragged_ = true; }
  void Drag(const Pointer& pointer) override;
  void DragEnd(const Pointer&) override { dragged_ = false; }
  void PointerClick(const Pointer& pointer) override {
    if (!dragged_) ButtonBase::PointerClick(pointer);
  }

 private:
  bool dragged_ = false;
};

// The log on the device's screen: the plate or the whole list.
class ConsoleView : public Component {
 public:
  // What belongs to information, warnings and errors, in this order.
  struct Kind {
    bool show = true;
    Color color;  // of the mark in front of each line
    Ref<ButtonBase> button;
    Ref<Text> countText, countText2;
    std::vector<Ref<ConsoleMesage>> messages;
  };
  std::vector<Kind> kinds;
  Ref<Rect> maximizePanel;
  Ref<ButtonBase> minimumPanel, btnMinimize, btnClear, btnHide;
  Ref<ConsoleMesage> msgPrefab;  // a hidden row that all others are made from
  Ref<ScrollView> scroll;
  Ref<SceneObject> scrollContainer, selectedBorder;
  Ref<Text> detailView;
  Ref<TextInput> filter;

  void Show(bool maximize);
  void ShowMaximize() { Show(/*maximize=*/true); }
  void ShowMinimize() { Show(/*maximize=*/false); }
  void Hide();
  void ClearAllLogs();

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  void Receive(LogLevel level, const std::string& text);
  void Select(ConsoleMesage* row);
  void SwitchKind(Kind& kind);
  void Refilter();
  void ShowCount(const Kind& kind);
  bool Passes(const ConsoleMesage& row) const;

  std::function<void()> stopListening_;
  int totalLog_ = 0;
};

// Opens the log when the screen is tapped five times in quick succession. For developers: no scene has one.
class Console : public SingletonResourcesPrefabAlive<Console> {
 public:
  Ref<ConsoleView> console;
  void Show(bool maximize) { console->Show(maximize); }
  void Hide() { console->Hide(); }
  void TestShowNormalLog();
  void TestShowWarningLog();
  void TestShowErrorLog();
  void EachFrame() override;

 private:
  int clickCount_ = 0;
  double finishTime_ = 1e9;  // real time until which the next tap counts
};

}  // namespace Vastel
