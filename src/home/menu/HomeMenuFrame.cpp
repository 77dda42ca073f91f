#include "home/menu/HomeMenuFrame.h"

#include <charconv>

#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/Constant.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/passes/BattlePassPopup.h"

namespace Vastel {

FIELDS(HomeMenuFrame, Component, dailyMissionButton, daily28LoginButton, btnGiftCenter, btnGrowthExtra, btnWeeklyClub,
       btnCyberMarket, btnPeriodPacks, btnAdvancedTraining, daily7LoginButton, btnWelcome, btnFirstPurchase,
       piggyButton, btnExclusive, btnOffer, growth01Button, dailyMode, btnDailyChallenge, towerMode, battlePass,
       afkView, btnZoneReward, btnProfile, settingButton, btnCheat, rightMenu, btnRight, moreArrow, notiMoreButton,
       hand)

namespace {

constexpr int kButtonsInColumn = 6;

// "1.4.4" reads 144. A version that is no number is taken for a new one.
bool IsTooOldForBattlePass(std::string version) {
  constexpr int kLastWithout = 144;
  std::erase(version, '.');
  int number = 0;
  const char* end = version.data() + version.size();
  const auto read = std::from_chars(version.data(), end, number);
  return read.ec == std::errc{} && read.ptr == end && number <= kLastWithout;
}

}  // namespace

void HomeMenuFrame::AddEvent() {
  for (MenuButton* button : {dailyMissionButton, daily28LoginButton, btnGiftCenter,    btnGrowthExtra,
                             btnWeeklyClub,      btnCyberMarket,     btnPeriodPacks,   btnAdvancedTraining,
                             daily7LoginButton,  btnWelcome,         btnFirstPurchase, piggyButton,
                             btnExclusive,       btnOffer,           growth01Button,   dailyMode,
                             btnDailyChallenge,  towerMode,          afkView,          btnZoneReward,
                             btnProfile,         settingButton,      btnCheat})
    button->AddEvent({button, &MenuButton::Open});
  battlePass->AddEvent({this, &HomeMenuFrame::OpenBattlePass});
  btnRight->AddEvent({this, &HomeMenuFrame::ScrollRightMenu});
  EventDispatcher::Instance()->AddListener(EventKey::OnCloseZoneReward, {this, &HomeMenuFrame::UpdateNotiZoneReward});
  EventDispatcher::Instance()->AddListener(EventKey::OnLevelSystemUp, {this, &HomeMenuFrame::UpdateNotiable});
  btnCheat->Refresh();
}

void HomeMenuFrame::OpenBattlePass() {
  if (IsTooOldForBattlePass(Use().device->AppVersion())) Toast("Update to the latest version!");
  else battlePass->Open();
}

// ---- Which buttons show

void HomeMenuFrame::UpdateUI() {
  UpdateLeftRight();
  ShowRightButtonStatus();
  battlePass->Need<BPInfo>()->UpdateUI();
  UpdateNotiZoneReward();
}

void HomeMenuFrame::UpdateLeftRight() {
  UpdateLeftMenu();
  UpdateRightMenu();
  hand->SetActive(GuidesPlayer());
  for (MenuButton* button :
       {towerMode, dailyMode, btnDailyChallenge, battlePass, afkView, btnZoneReward, btnProfile, settingButton})
    button->Refresh();
}

void HomeMenuFrame::UpdateLeftMenu() {
  for (MenuButton* button : {btnWeeklyClub, btnGiftCenter, btnGrowthExtra, btnCyberMarket, daily28LoginButton,
                             dailyMissionButton, btnPeriodPacks})
    button->Refresh();
}

void HomeMenuFrame::UpdateRightMenu() {
  for (MenuButton* button :
       {btnAdvancedTraining, daily7LoginButton, btnWelcome, btnFirstPurchase, piggyButton, btnExclusive})
    button->Refresh();
  for (MenuButton* button : {btnOffer, growth01Button})
    button->Refresh(/*hasRoom=*/CountRightButtons() <= kButtonsInColumn || isRightMore);
}

bool HomeMenuFrame::GuidesPlayer() {
  constexpr int kGuidedBattles = 2;
  return GameRS::Ins()->Tut->NumberPlayTime < kGuidedBattles;
}

void HomeMenuFrame::SetCheatStatus(bool status) { btnCheat->object->SetActive(status); }
void HomeMenuFrame::ShowComingSoon() { Toast(Constant::ComingSoon()); }

void HomeMenuFrame::UpdateNotiZoneReward() { btnZoneReward->Need<ANotiListener>()->CheckToShow(); }
void HomeMenuFrame::UpdateNotiable() { btnGrowthExtra->Need<ANotiListener>()->CheckToShow(); }

// ---- The right menu

int HomeMenuFrame::CountRightButtons() const {
  return static_cast<int>(std::ranges::count_if(rightMenu->object->children(), &SceneObject::activeSelf));
}

void HomeMenuFrame::ShowRightButtonStatus() {
  constexpr float kToggleDelay = 2;  // seconds
  isRightMore = CountRightButtons() > kButtonsInColumn;
  ArrangeRightMenu();
  After(kToggleDelay, this, {this, [this] {
                               btnRight->object->SetActive(CountRightButtons() >= kButtonsInColumn);
                               PlaceMoreButton();
                             }});
}

void HomeMenuFrame::ScrollRightMenu() {
  isRightMore = !isRightMore;
  UpdateRightMenu();
  ArrangeRightMenu();
}

void HomeMenuFrame::ArrangeRightMenu() {
  constexpr float kOneColumn = 152, kTwoColumns = 334;  // design px
  Rect* group = rightMenu->Need<Rect>();
  const float width = isRightMore ? kTwoColumns : kOneColumn;
  group->object->local.position.x -= (width - group->Size().x) * (1 - group->pivot.x);  // it grows to the left
  group->SetSize({width, group->Size().y});
  rightMenu->columns = isRightMore ? 2 : 1;
  rightMenu->Rebuild();
  notiMoreButton->SetActive(!isRightMore);
  moreArrow->local.rotation = isRightMore ? 180 : 0;
  PlaceMoreButton();
}

// Right below the last row.
void HomeMenuFrame::PlaceMoreButton() {
  const float lowerEdge = rightMenu->object->local.position.y + rightMenu->Need<Rect>()->Bounds().y;
  btnRight->object->local.position.y = lowerEdge - rightMenu->spacing.y - btnRight->Need<Rect>()->Size().y / 2;
}

}  // namespace Vastel
