/*
 * Walks a new player through the game by reading the screen, one move at a time. Walk asks
 * AwaitMove for a move, notes its name and makes it, until its condition holds or nothing is
 * offered. AwaitMove runs the game in short glances and asks Choose after each. Choose looks at
 * text fields first, then at buttons, then at the battle, and the flags read in ButtonsThatLeadOn
 * steer which buttons it wants.
 */
#include "play/Newcomer.h"

#include "battle/flow/GameManager.h"
#include "battle/screens/IngameHUD.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/ui/Input.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/TutorialPointer.h"
#include "home/menu/ToolbarScaler.h"
#include "home/tutorial/GameTutorialSystem.h"
#include "play/Player.h"
#include "progression/energy/MoreEnergyPopup.h"
#include "tactics/offer/TacticPopup.h"

using namespace Vastel;

namespace {

Vec2 MiddleOf(const SceneObject* object) {
  // An object without a Rect gives its own origin. Camera::Main must exist here, which Choose
  // checks before it looks for a move.
  const Rect* rect = Rect::Of(object);
  return Camera::Main()->ToScreen(object->ToWorld(rect ? rect->Bounds().Center() : Vec2{}));
}

std::vector<ButtonBase*> PressableButtons() {
  std::vector<ButtonBase*> buttons;
  for (const Shown& shown : WhatIsShown())
    if (auto* button = shown.touchable ? shown.visual->GetInParents<ButtonBase>() : nullptr)
      if (button->interactable && std::ranges::find(buttons, button) == buttons.end()) buttons.push_back(button);
  // A covered button is dropped, because a tap at its middle would hit something else.
  std::erase_if(buttons, [](ButtonBase* button) { return Input::TargetAt(MiddleOf(button->object)) != button; });
  return buttons;
}

bool IsPointedAt(const ButtonBase* button) {
  return std::ranges::any_of(WhatIsShown(), [button](const Shown& shown) {
    const auto* hand = shown.visual->GetInParents<TutorialPointer>();
    return hand && hand->target && hand->target->GetInParents<ButtonBase>() == button;
  });
}

}  // namespace

bool Newcomer::IsThrough() {
  return HomeHUD::HasInstance() && GameRS::Ins()->Tut->CurrentStep == GameProgressStep::Done;
}

std::string Newcomer::Trail() const {
  std::string trail;
  for (const std::string& move : moves) trail += " " + move;
  return trail;
}

bool Newcomer::Walk(const std::function<bool()>& until) {
  constexpr int kMostMoves = 250;
  for (int count = 0; count < kMostMoves; count++) {
    std::optional<Move> move = AwaitMove(until);
    if (move && beforeMove) {
      beforeMove(move->name);
      // The hook may have changed the screen, so the first choice, with the place stored in it, is
      // thrown away and a new one awaited.
      move = AwaitMove(until);
    }
    if (!move) break;
    moves.push_back(move->name);
    move->make();
  }
  // The condition is asked once more, since the loop also ends for want of a move or after 250 of
  // them.
  return until();
}

// A move is taken when the screen has offered it for a moment.
std::optional<Newcomer::Move> Newcomer::AwaitMove(const std::function<bool()>& until) {
  constexpr float kGlance = 0.25f, kPatience = 60;  // seconds; a wave or the whole intro passes meanwhile
  constexpr int kSteady = 4;                        // glances
  std::string seen;
  int times = 0;
  for (float waited = 0; waited < kPatience && !until(); waited += kGlance) {
    game_.Play(kGlance);
    if (whileWaiting) whileWaiting();
    std::optional<Move> move = Choose();
    // Moves count as the same by name. Four glances of 0.25 s make one second at the least, and
    // another name or no move starts the count again. The move returned is the latest one, so the
    // place it taps is from the last glance.
    times = move && move->name == seen ? times + 1 : 1;
    seen = move ? move->name : "";
    if (move && times == kSteady) return move;
  }
  return std::nullopt;
}

std::optional<Newcomer::Move> Newcomer::Choose() const {
  if (!Input::IsOn() || !Camera::Main()) return std::nullopt;
  // Only an empty field counts, so once the name is in, the search goes on to the buttons.
  if (const TextInput* field = TextInput::Focused(); field && field->text().empty())
    return Move{"name", [this] { Input::TypeText(name); }};
  if (TextInput* field = World::FindActive<TextInput>(); field && field->text().empty())
    if (const Vec2 place = MiddleOf(field->object); Input::TargetAt(place) == field)
      return Move{"field", [this, place] {
                    game_.TapAt(place);
                    Input::TypeText(name);
                  }};
  if (std::optional<Move> press = ChooseButton()) return press;
  return GameManager::Initialized() ? ChooseInBattle() : std::nullopt;
}

std::optional<Newcomer::Move> Newcomer::ChooseInBattle() const {
  // This popup is asked for first, as the next test turns away when any frame is on top.
  if (IngameHUD::Instance()->GetFrameOnTop<TacticPopup>())
    return Move{"tactic", [this] { Player(game_).TakeTactic(); }};
  if (IngameHUD::Instance()->GetFrameOnTop() || !GameManager::Instance()->Scrollable()) return std::nullopt;
  if (Lessons().IsDone)
    return Move{"wave", [this] {
                  Player player(game_);
                  player.SetUp();
                  player.Fight();
                }};
  const LessonHand* hand = GameTutorialSystem::Instance()->hand;
  if (!hand->Target) return std::nullopt;
  const Vec2 from = MiddleOf(hand->Target);
  if (!hand->DragEnd) return Move{hand->Target->name.str(), [this, from] { game_.TapAt(from); }};
  return Move{"drag", [this, from, to = MiddleOf(hand->DragEnd)] { game_.Drag(from, to); }};
}

std::optional<Newcomer::Move> Newcomer::ChooseButton() const {
  const std::vector<ButtonBase*> buttons = PressableButtons();
  auto press = [this](ButtonBase* button) {
    return Move{button->object->name.str(), [this, place = MiddleOf(button->object)] { game_.TapAt(place); }};
  };
  for (ButtonBase* button : buttons)
    if (IsPointedAt(button)) return press(button);
  // Names are the outer loop, so their order decides and not that of the buttons. The slash makes
  // whole path parts match: playButton fits "cvPlay/playButton" but not "displayButton".
  for (const std::string& wanted : ButtonsThatLeadOn())
    for (ButtonBase* button : buttons)
      if (button->object->Path().ends_with("/" + wanted)) return press(button);
  for (ButtonBase* button : buttons)
    if (button->object->name == "askNo" && buttons.size() > 1) return press(button);  // the store's question
  // At home a single pressable button is taken as a guided step. If that one is askNo it is left
  // alone, and the walk waits for something else.
  const bool guided = buttons.size() == 1 && HomeHUD::HasInstance();
  if (guided && buttons.front()->object->name != "askNo") return press(buttons.front());  // that one ends an ad
  for (ButtonBase* button : buttons)
    if (button->object->name == "tap2Hide") return press(button);  // a note that was opened by chance
  return std::nullopt;
}

// The first of them that can be pressed is.
std::vector<std::string> Newcomer::ButtonsThatLeadOn() const {
  // The order is the priority. quitButton stands before resumeButton, so a walk that gives up
  // quits where both are offered, and the plain playButton comes last, after the buttons that
  // close things.
  std::vector<std::string> names;
  auto add = [&names](bool wanted, std::initializer_list<const char*> more) {
    if (wanted) names.insert(names.end(), more.begin(), more.end());
  };
  const bool atHome = HomeHUD::HasInstance();
  add(!watchesIntro, {"IntroPopup/btnSkip"});
  add(skipsFirstBattle, {"btnConfirm", "skip/btnSkip"});
  add(goesOn, {"SaveSquadPopup/panel/btnConfirm"});
  add(givesUp, {"pauseGameButton"});
  add(atHome && !GameRS::Ins()->Tut->QuickClaimAfk, {"btnFree", "btnQuick"});
  add(!atHome, {"confirmSignGuest", "signinGuest", "confirmButton", "btnCloseWelcomeBoard", "btnCloseCoolBoard",
                "btnMoveBin", "nextButton", "homeButton"});
  add(givesUp, {"quitButton"});
  add(atHome && PopupHUD::Instance()->GetFrameOnTop<MoreEnergyPopup>(), {"btnWatch"});
  names.insert(names.end(),
               {"btnContinue", "btnFreeNoAds", "tap2Close", "skipButton", "openButton", "cvPlay/playButton",
                "closeButton", "btnRefuse", "btnClose", "resumeButton", "btnCancel", "cancelButton"});
  // Wanted only while another tab is open. Without that test it could be chosen again and again at
  // home, ahead of playButton.
  add(atHome && ToolbarScaler::Instance()->CType() != ToolBarType::Home, {"tabHome/selectButton"});
  add(atHome, {"playButton"});
  return names;
}
