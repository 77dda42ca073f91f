/*
 * Runs the main screen: it shows the current zone, changes it by swipes and opens the popups that
 * lead into battle. The zone index lives in conquerorData; a selection writes it there and
 * UpdateZoneUI reads it back, so SetData has to run before the first update. Each showing
 * refreshes the whole panel, then starts the special popups and sends a round of events. Other
 * code asks for partial refreshes through Links().updateHome.
 */
#include "home/menu/HomePanel.h"

#include "battle/screens/SaveSquadPopup.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "engine/draw/Fonts.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "home/menu/SpecialTriggerSystem.h"
#include "modes/prepare/ChooseZonePopup.h"
#include "modes/prepare/PreparePopup.h"
#include "online/PSave.h"
#include "progression/afk/AfkHomeView.h"
#include "progression/energy/MoreEnergyData.h"
#include "shop/clubs/MonthlyClubData.h"

namespace Vastel {

FIELDS(HomePanel, TweenFrame, playButton, playNoti, btnSwipeZone, zoneNumberText, zoneNameText, zoneNameText2, zoneName,
       difficultyTag, difficultyText, zoneIcon, menu, Tutorial, TutorialBox)

namespace {

void Update(HomePart part) {
  const Ref<HomePanel> home = HomePanel::Current();
  // Without a panel the request is dropped. Nothing is lost by it, since OnShow updates
  // everything.
  if (!home) return;
  switch (part) {
    case HomePart::Zone: home->UpdateZoneUI(); return home->UpdateProgressRewardNoti();
    case HomePart::Menu: return home->menu->UpdateUI();
    case HomePart::LeftMenu: return home->menu->UpdateLeftMenu();
    case HomePart::RightMenu: return home->menu->UpdateRightMenu();
    case HomePart::WelcomeButton: return home->menu->ShowWelcomeStatus();
    case HomePart::ExclusiveButton: return home->menu->UpdateStatePack8();
  }
}

// The comma expression stores the function and yields true, so the link is made during static
// initialisation and needs no call.
[[maybe_unused]] const bool panelLinked = (Links().updateHome = Update, true);

}  // namespace

Ref<HomePanel> HomePanel::Current() {
  if (!HomeHUD::HasInstance()) return nullptr;
  return HomeHUD::Instance()->GetFrame<HomePanel>();
}

void HomePanel::WhenCreated() { HUDManager::IgnoreUserInput(true); }

void HomePanel::WhenStarted() { CheckShowTut(); }

void HomePanel::CheckShowTut() {
  // Listeners run while the input is still blocked by WhenCreated. The release comes last, and
  // without it the screen would stay deaf.
  Dispatch(EventKey::OnLoadHomeScene);
  HUDManager::IgnoreUserInput(false);
}

void HomePanel::SetData() { conquerorData = GameRS::Ins()->Conqueror.GetRef(); }

void HomePanel::AddEvent() {
  playButton->AddEvent({this, &HomePanel::ShowStartPopup});
  btnSwipeZone->AddClickEvent({this, &HomePanel::OnChooseZone});
  btnSwipeZone->AddSwipeLeftEvent({this, &HomePanel::ChooseNextZone});
  btnSwipeZone->AddSwipeRightEvent({this, &HomePanel::ChoosePreviousZone});
  menu->AddEvent();
  // This stands beside the listener with which the button opens its own screen, so one press does
  // both. It also runs when no hint is open, where it only sets states that already hold.
  menu->afkView->AddEvent({this, &HomePanel::CloseTutQuickClaim});
  EventDispatcher::Instance()->AddListener(EventKey::ChangeLanguage, {this, &HomePanel::ForceUpdateUI});
}

void HomePanel::OnShow(Callback<> onCompleted, bool instant) {
  GameRS::Ins()->MonthlyClub->EndClubsThatAreOver();
  // Takes back the offset of 3000 that OnHide leaves, or the panel would be shown beside the
  // screen.
  Need<Rect>()->SetAnchoredPosition({});
  TweenFrame::OnShow(onCompleted, instant);
  // Has to precede UpdateUI, which shows the zone that conquerorData holds by then.
  conquerorData->SetMaxCurrentZone();
  UpdateUI();
  SpecialTriggerAction();
  DispatchEvent();
  object->SetLastSibling();
}

// It waits beside the screen.
void HomePanel::OnHide(Callback<> onCompleted, bool instant) {
  menu->afkView->Need<AfkHomeView>()->Close();
  TweenFrame::OnHide(onCompleted, instant);
  Need<Rect>()->SetAnchoredPosition({3000, 0});
}

// ---- The zone

void HomePanel::OnSelectZone(int index) {
  conquerorData->SetCurrentZoneIndex(index);
  // The view reads CZ back instead of using `index`, so it shows whatever conquerorData has made
  // of the selection.
  UpdateZoneUI();
}

void HomePanel::ChoosePreviousZone() { OnSelectZone(conquerorData->CZ - 1); }
void HomePanel::ChooseNextZone() { OnSelectZone(conquerorData->CZ + 1); }

// Also the answer to ChangeLanguage through ForceUpdateUI, so texts set from code have to be
// fetched again from here.
void HomePanel::UpdateUI() {
  UpdateZoneUI();
  menu->UpdateUI();
  menu->afkView->Need<AfkHomeView>()->UpdateUI();
  UpdateProgressRewardNoti();
  playButton->Set(GameRS::Ins()->MoreEnergy->playGameNeed);
}

// The name shouts in two lines. Translations join words that belong in one by a no-break space.
void HomePanel::UpdateZoneUI() {
  // Must come before the reads of CZ below, because name, difficulty and picture all follow from
  // it. at() throws when the index lies outside the zones.
  conquerorData->SetCZ();
  const ZoneData& zone = conquerorData->Zones.at(conquerorData->CZ);
  ShowDifficulty(conquerorData->GetDefaultDiffMode(conquerorData->CZ));
  std::string name = zone.GetZoneName();
  // The first word is dropped: "1 Old Steel Harbor" becomes "Old Steel Harbor", shown as "Old" and
  // "Steel Harbor". A name without any space is kept whole, because npos + 1 is 0, and the second
  // line is then empty. A no-break space does not match ' ', so the words it joins stay on one
  // line.
  name = name.substr(name.find(' ') + 1);
  const size_t gap = name.find(' ');
  zoneNumberText->text = Fmt(Language::GetKey("uihome_zone", "ZONE {0}"), zone.zoneIndex);
  zoneNameText->text = name.substr(0, gap);
  zoneNameText2->text = gap == name.npos ? "" : name.substr(gap + 1);
  ArrangeZoneName();
  zoneIcon->Show(zone);
}

// On short phones it is smaller, and stays above the landmark. Accents need more room between its lines.
void HomePanel::ArrangeZoneName() {
  constexpr float kTall = 2400, kPicture = 1250;  // design px: the screen, and what the picture needs of it
  // A screen 2400 high gives 1, and taller ones are capped there. At 1825 it is 575 / 1150 = 0.5,
  // which accented titles bring down to 0.43.
  const float room = std::min((Screen::DesignHeight() - kPicture) / (kTall - kPicture), 1.0f);
  const float scale = accentedTitles ? 0.86f * room : room, line = accentedTitles ? 285 : 220;
  zoneName->local.scale = {scale, scale};
  const Rect* first = Rect::Of(zoneNameText->object);
  Rect* second = Rect::Of(zoneNameText2->object);
  // Measured from the first line and not from its own place, so repeated updates do not push it
  // further down.
  second->SetAnchoredPosition({second->anchoredPosition().x, first->anchoredPosition().y - line});
}

void HomePanel::ShowDifficulty(int difficulty) {
  difficultyTag->SetActive(difficulty > static_cast<int>(Difficulty::Easy));
  difficultyText->text = DifficultyName(difficulty);
}

void HomePanel::ShowComingSoon() { Toast(Constant::ComingSoon()); }
void HomePanel::UpdateProgressRewardNoti() { playNoti->SetActive(conquerorData->ZoneNewNotiale()); }

// ---- What comes with each showing

// Players of older versions hear of the tech core first; then an interrupted battle comes before anything else.
void HomePanel::SpecialTriggerAction() {
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  if (!PSave::IsNewPlayer && !tutorial->Announcement1500) {
    // Players who have not reached the tech core need no news of it, so the flag is set and
    // nothing opens. Both outcomes pass over the saved squad this time; once the flag is set,
    // later showings go to the other branch.
    if (tutorial->CurrentStep < GameProgressStep::UnlockTechcore) tutorial->Announcement1500 = true;
    else PopupHUD::Instance()->ShowNamed("TechcoreAnnouncement");
  } else {
    // ShowProgress is handed over as a callback and not called here, so the squad popup decides
    // when it runs.
    PopupHUD::Instance()->GetFrame<SaveSquadPopup>()->SpecialTrigger(
        {SpecialTriggerSystem::Instance().get(), &SpecialTriggerSystem::ShowProgress});
  }
}

void HomePanel::DispatchEvent() {
  // These go out at every showing, though no popup has closed here. Their listeners must therefore
  // cope with a call that has no closing before it.
  for (int key : {EventKey::OnCloseDaily28dPopup, EventKey::OnCloseDaily7dPopup, EventKey::OnCloseDailyMissionPopup,
                  EventKey::OnCloseWelcomeMissionPopup, EventKey::OnClosebattlePassPopup,
                  EventKey::OnCloseWeeklyMissionPopup, EventKey::OnCloseFirstPurchase})
    Dispatch(key);
}

// ---- The hint at the quick AFK reward

// The button is lifted over the veil, so that it is the one thing that can be pressed.
void HomePanel::OpenTutQuickClaim() {
  constexpr int kOverTheHint = 102;
  // The step has to match exactly: players before it or already past it do not get the hint.
  if (GameRS::Ins()->Tut->CurrentStep != GameProgressStep::UnlockQuickRewardAfk) return;
  Tutorial->SetActive(true);
  TutorialBox->SetPosition(menu->afkView->object->Position());
  Canvas* lifted = menu->afkView->Need<Canvas>();
  // The canvas leaves its parent's order and takes the layer and order set below.
  // CloseTutQuickClaim only turns this back on and leaves those two values as they are.
  lifted->inherits = false;
  lifted->layer = Canvas::Layer::TopMost;
  lifted->order = kOverTheHint;
}

void HomePanel::CloseTutQuickClaim() {
  Tutorial->SetActive(false);
  menu->afkView->Need<Canvas>()->inherits = true;
}

// ---- Into the battle

void HomePanel::OnChooseZone() { PopupHUD::Instance()->Show<ChooseZonePopup>(); }
void HomePanel::ShowStartPopup() { PopupHUD::Instance()->Show<PreparePopup>(); }

}  // namespace Vastel
