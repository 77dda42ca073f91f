#include "home/menu/HomePanel.h"

#include "battle/flow/SaveSquadData.h"
#include "battle/screens/SaveSquadPopup.h"
#include "data/Announcement.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/story/ConquerorData.h"
#include "online/Tracking.h"
#include "progression/energy/MoreEnergyData.h"
#include "progression/energy/MoreEnergyPopup.h"

namespace Vastel {

FIELDS(HomePanel, TweenFrame, playButton, playNoti, btnSwipeZone, zoneNumberText, zoneNameText, zoneNameText2,
       playPrice, difficultyTag, difficultyText, zoneIcon, laterButtons)

namespace {}  // namespace

void HomePanel::WhenCreated() { HUDManager::IgnoreUserInput(true); }

void HomePanel::WhenStarted() { CheckShowTut(); }

void HomePanel::CheckShowTut() {
  Dispatch(EventKey::OnLoadHomeScene);
  HUDManager::IgnoreUserInput(false);
}

void HomePanel::SetData() { conquerorData = GameRS::Ins()->Conqueror.GetRef(); }

void HomePanel::AddEvent() {
  playButton->AddEvent({this, &HomePanel::ShowStartPopup});
  btnSwipeZone->AddSwipeLeftEvent({this, &HomePanel::ChooseNextZone});
  btnSwipeZone->AddSwipeRightEvent({this, &HomePanel::ChoosePreviousZone});
  for (const auto& button : laterButtons) button->AddEvent({this, &HomePanel::ShowComingSoon});
  EventDispatcher::Instance()->AddListener(EventKey::ChangeLanguage, {this, &HomePanel::ForceUpdateUI});
}

void HomePanel::OnShow(Callback<> onCompleted, bool instant) {
  Need<Rect>()->SetAnchoredPosition({});
  TweenFrame::OnShow(onCompleted, instant);
  conquerorData->SetMaxCurrentZone();
  UpdateUI();
  SpecialTriggerAction();
  DispatchEvent();
  object->SetLastSibling();
}

// It waits beside the screen.
void HomePanel::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Need<Rect>()->SetAnchoredPosition({3000, 0});
}

// ---- The zone

void HomePanel::OnSelectZone(int index) {
  conquerorData->SetCurrentZoneIndex(index);
  UpdateZoneUI();
}

void HomePanel::ChoosePreviousZone() { OnSelectZone(conquerorData->CZ - 1); }
void HomePanel::ChooseNextZone() { OnSelectZone(conquerorData->CZ + 1); }

void HomePanel::UpdateUI() {
  UpdateZoneUI();
  UpdateProgressRewardNoti();
  playPrice->text = std::to_string(GameRS::Ins()->MoreEnergy->playGameNeed.a);
}

// The name shouts in two lines where it has two words.
void HomePanel::UpdateZoneUI() {
  conquerorData->SetCZ();
  ZoneData& zone = conquerorData->Zones.at(conquerorData->CZ);
  zone.SetCurrentDiffMode(conquerorData->GetDefaultDiffMode(conquerorData->CZ));
  ShowDifficulty(zone.cDiffMode);
  std::string name = zone.GetZoneName();
  name = name.substr(name.find(' ') + 1);
  size_t gap = name.find(' ');
  zoneNumberText->text = Fmt(Language::GetKey("uihome_zone", "ZONE {0}"), zone.zoneIndex);
  zoneNameText->text = name.substr(0, gap);
  zoneNameText2->text = gap == name.npos ? "" : name.substr(gap + 1);
  zoneIcon->Show(zone);
}

void HomePanel::ShowDifficulty(int difficulty) {
  difficultyTag->SetActive(difficulty > static_cast<int>(Difficulty::Easy));
  const bool hard = difficulty == static_cast<int>(Difficulty::Hard);
  difficultyText->text =
      hard ? Language::GetKey("uipreplaygame_hard", "HARD") : Language::GetKey("uipreplaygame_normal", "NORMAL");
}

void HomePanel::UpdateProgressRewardNoti() { playNoti->SetActive(conquerorData->ZoneNewNotiale()); }

// ---- What comes with each showing

// A battle that was interrupted is offered before anything else.
void HomePanel::SpecialTriggerAction() {
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  if (!PopupHUD::HasInstance()) return;
  if (GameRS::Ins()->Tut->IsTutGameDone && run->Applyale && run->Saved) {
    if (auto popup = PopupHUD::Instance()->GetFrame<SaveSquadPopup>()) popup->SpecialTrigger({});
  } else if (Announcement::IsDue()) {
    PopupHUD::Instance()->Show<Announcement>();
  }
}

void HomePanel::DispatchEvent() {
  for (int key : {EventKey::OnCloseDaily28dPopup, EventKey::OnCloseDaily7dPopup, EventKey::OnCloseDailyMissionPopup,
                  EventKey::OnCloseWelcomeMissionPopup, EventKey::OnClosebattlePassPopup,
                  EventKey::OnCloseWeeklyMissionPopup, EventKey::OnCloseFirstPurchase})
    Dispatch(key);
}

void HomePanel::ShowComingSoon() { Toast(Constant::ComingSoon()); }

// ---- Into the battle

// There is nothing to prepare yet: the battle starts at once.
void HomePanel::ShowStartPopup() {
  if (GameRS::Ins()->MoreEnergy->CanPlayGame()) InvokePlay();
  else PopupHUD::Instance()->Show<MoreEnergyPopup>();
}

void HomePanel::InvokePlay() {
  const int difficulty = conquerorData->Zones.at(conquerorData->CZ).cDiffMode;
  RM::Instance()->mode = GameMode::Story;
  GameRS::Ins()->TrialPos = TrialPosition::Cheat;
  GameRS::Ins()->MoreEnergy->Paid();
  GameRS::Ins()->Tut->NumberPlayTime++;
  conquerorData->ClearNewNoti();
  SoundManager::Instance()->PauseBackgroundMusic();
  Dispatch(EventKey::MissionPlayGame);
  SceneLoader::Instance()->LoadGameScene();
  Tracking::TrackingStoryStartGame(Fmt("start_zone_{0}", conquerorData->CZ), difficulty);
}

}  // namespace Vastel
