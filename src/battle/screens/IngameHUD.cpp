#include "battle/screens/IngameHUD.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/OfMode.h"
#include "battle/flow/TimeManager.h"
#include "battle/screens/GamePlayUI.h"
#include "data/GameRS.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "engine/ui/Input.h"
#include "framework/core/GameLinks.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(IngameHUD, HUDLayer, gameplayUI)

namespace {

[[maybe_unused]] const bool linked = [] {
  Links().battleScreens = [] { return IngameHUD::HasInstance() ? IngameHUD::Instance().get() : nullptr; };
  Links().isCombating = [] { return GameManager::Initialized() && GameManager::Instance()->IsCombating; };
  return true;
}();

}  // namespace

// The spawners ask for the screen while the scene is being created.
void IngameHUD::WhenRegistered() {
  HUD<IngameHUD>::WhenRegistered();
  GameUI = OfMode(gameplayUI);
}

void IngameHUD::WhenStarted() {
  HUDLayer::WhenStarted();
  GameUI->Active();
}

// Nothing is open in the first battle, and still the key is answered.
bool IngameHUD::OnUpdate() {
  const bool refused = Input::BackPressed() && !GameRS::Ins()->Tut->IsTutGameDone;
  if (refused) Back();
  return refused || HUDLayer::OnUpdate();
}

// The lessons at home hold the key back, but not in a battle.
void IngameHUD::Back() {
  if (GameRS::Ins()->Tut->IsTutGameDone) {
    if (Frame* top = GetFrameOnTop()) top->OnBack();
    return;
  }
  const std::string text = Language::GetKey("noti_cantexitinTutorial", "Can't exit in Tutorial");
  Toast(text);
}

// The verdict comes in real time, so the player may have paused meanwhile; a result would then never play.
void IngameHUD::MakeWayForVerdict() {
  HideAll();
  TimeManager::Instance()->ResetTimeScale(/*useOrigin=*/true);
}

void IngameHUD::ShowResult(bool won) {
  MakeWayForVerdict();
  const std::string popup = GameManager::Instance()->controller->ResultScreen();
  if (popup.empty()) SceneLoader::Instance()->LoadHomeScene();
  else if (auto* result = dynamic_cast<IBattleResult*>(ShowNamed(popup))) result->SetStatus(won);
}

}  // namespace Vastel
