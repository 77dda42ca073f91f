/*
 * Decides how the layers answer the back key and which frames they have ready. A layer ignores the
 * key while one that ranks above it has a frame open: special sequences silence rewards, both
 * silence popups, and all three silence the home panels. Frames that stand in the scene are
 * registered and initialized when their layer is created, while popups are fetched by name when
 * theirs starts.
 */
#include "framework/frames/HudRoots.h"

#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/RewardPopups.h"

namespace Vastel {

FIELDS(HomeHUD, HUDLayer, Shop, Card, Home, TechCore, Collection, Overlay)
FIELDS(PopupHUD, HUDLayer)
FIELDS(SpecialHUD, HUDLayer)
FIELDS(TopMostHUD, HUDLayer, Reward, RewardCard, Currency)

namespace {

template <class Layer>
bool IsAnythingOpen() {
  // A layer that has no instance counts as closed and is not asked.
  return Layer::HasInstance() && Layer::Instance()->GetActiveFrameCount() > 0;
}

// Frames that stand in the scene: the layer knows them all before it prepares the first.
void TakeOver(HUDLayer* layer, std::initializer_list<Frame*> frames) {
  for (Frame* frame : frames) layer->AddLoadFrame(frame);
  for (Frame* frame : frames)
    if (frame) frame->Initialize(layer);
}

// Compares the frame's own class, so one derived from the named type does not match. A null frame
// matches nothing.
bool Is(Frame* frame, std::string_view type) { return frame && TypeInfo::Find(typeid(*frame))->name == type; }

}  // namespace

void HomeHUD::WhenCreated() {
  HUD<HomeHUD>::WhenCreated();
  TakeOver(this, {TechCore, Collection, Shop, Card, Home});
}

void HomeHUD::SaveTest() { Links().saveTest(); }
void HomeHUD::LoadTest() { Links().loadTest(); }

void HomeHUD::Back() {
  if (!Links().backKeyWorks() || Links().tutorialCovers()) return;
  if (IsAnythingOpen<SpecialHUD>() || IsAnythingOpen<TopMostHUD>() || IsAnythingOpen<PopupHUD>()) return;
  // With more than one frame active HUDLayer decides. With one, Home opens QuitPopup, and another
  // panel leads back to the home tab.
  if (GetActiveFrameCount() > 1) return HUDLayer::Back();
  if (GetFrameOnTop() == Home) HUD<PopupHUD>::Instance()->ShowNamed("QuitPopup");
  else Links().showTab(ToolBarType::Home);
}

void PopupHUD::WhenStarted() {
  HUDLayer::WhenStarted();
  CardInfo = GetFrame("CardInfoPopup");
  Prepare = GetFrame("PreparePopup");
  Progress = GetFrame("GameProgressPanel");
  // Only the three above are kept in fields; these are fetched for the layer alone and shown by
  // name later, as PromotedDrive does.
  for (const char* type :
       {"Daily7dPopup", "Daily28dPopup", "DWMissionPopup", "SettingPopup", "GrowthFundPopup", "PiggyBankPopup",
        "DailyModePopup", "WelcomeMissionPopup", "WatchAdsPopup", "RateGame", "FirstPurchasePopup", "ExclusiveOffer",
        "SaveSquadPopup", "PromotedChestAvailable", "PackOfferPopup", "AdvancedTrainingStart"})
    GetFrame(type);
}

void PopupHUD::AdvancedTraining() { Links().showAdvancedTraining(); }

void PopupHUD::Back() {
  if (IsAnythingOpen<SpecialHUD>() || IsAnythingOpen<TopMostHUD>()) return;
  // These two hear the back key at any time, also in the first steps of the tutorial.
  if (Is(GetFrameOnTop(), "PausePopup") || Is(GetFrameOnTop(), "GameProgressPanel")) GetFrameOnTop()->OnBack();
  else HUDLayer::Back();
}

void TopMostHUD::WhenCreated() {
  HUD<TopMostHUD>::WhenCreated();
  TakeOver(this, {Reward, RewardCard});
  // Both popups are initialized before they are hidden.
  for (const auto& popup : loadedFrames) popup->Visible(false);
}

void TopMostHUD::Back() {
  if (!IsAnythingOpen<SpecialHUD>()) HUDLayer::Back();
}

}  // namespace Vastel
