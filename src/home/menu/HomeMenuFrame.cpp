/*
 * Decides which menu buttons show and lays out the right menu in one or two columns. A full update
 * refreshes the buttons, counts the active ones on the right to choose the columns, and then
 * brings the pass and the zone reward up to date. isRightMore ties this together: it sets the
 * columns and also tells the refresh whether buttons that need room may show.
 */
#include "home/menu/HomeMenuFrame.h"

#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/passes/BattlePassPopup.h"

namespace Vastel {

FIELDS(HomeMenuFrame, Component, dailyMissionButton, daily28LoginButton, daily7LoginButton, btnGiftCenter,
       btnGrowthExtra, btnCyberMarket, btnWelcome, btnFirstPurchase, piggyButton, btnExclusive, dailyMode, towerMode,
       battlePass, afkView, btnZoneReward, btnCheat, leftMenu, rightMenu, btnRight, moreArrow, notiMoreButton, hand)

namespace {

constexpr int kButtonsInColumn = 6;

}  // namespace

void HomeMenuFrame::AddEvent() {
  btnRight->AddEvent({this, &HomeMenuFrame::ScrollRightMenu});
  EventDispatcher::Instance()->AddListener(EventKey::OnCloseZoneReward, {this, &HomeMenuFrame::UpdateNotiZoneReward});
  EventDispatcher::Instance()->AddListener(EventKey::OnLevelSystemUp, {this, &HomeMenuFrame::UpdateNotiable});
}

// ---- Which buttons show

void HomeMenuFrame::UpdateUI() {
  // This has to come before ShowRightButtonStatus, which counts the buttons that the refresh has
  // left active.
  UpdateLeftRight();
  ShowRightButtonStatus();
  battlePass->Need<BPInfo>()->UpdateUI();
  UpdateNotiZoneReward();
}

void HomeMenuFrame::UpdateLeftRight() {
  RefreshButtons(object);
  hand->SetActive(GameRS::Ins()->Tut->GuidesPlayer());
}

void HomeMenuFrame::UpdateLeftMenu() { RefreshButtons(leftMenu); }
void HomeMenuFrame::UpdateRightMenu() { RefreshButtons(rightMenu->object); }

void HomeMenuFrame::RefreshButtons(const SceneObject* group) {
  std::vector<MenuButton*> buttons;
  group->CollectInChildren(buttons);
  // The room is worked out again for each button, since every refresh can change the count. In a
  // folded menu six active buttons still leave room, seven do not.
  for (MenuButton* button : buttons)
    button->Refresh(/*hasRoom=*/isRightMore || CountRightButtons() <= kButtonsInColumn);
}

void HomeMenuFrame::SetCheatStatus(bool status) {
  // The flag stays on the button, so a later refresh of the whole menu does not bring it back.
  // Clearing it only allows the button; its other conditions still apply.
  btnCheat->isPutAway = !status;
  btnCheat->Refresh();
}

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
  // The count is taken again after the delay, as buttons may have come or gone. With exactly six
  // the menu stays in one column, yet the toggle shows.
  After(kToggleDelay, this, {this, [this] {
                               btnRight->object->SetActive(CountRightButtons() >= kButtonsInColumn);
                               PlaceMoreButton();
                             }});
}

void HomeMenuFrame::ScrollRightMenu() {
  isRightMore = !isRightMore;
  // The refresh reads the flag just flipped, and the layout must follow it to arrange the buttons
  // that are active by then.
  UpdateRightMenu();
  ArrangeRightMenu();
}

void HomeMenuFrame::ArrangeRightMenu() {
  constexpr float kOneColumn = 152, kTwoColumns = 334;  // design px
  Rect* group = rightMenu->Need<Rect>();
  const float width = isRightMore ? kTwoColumns : kOneColumn;
  // This needs the old width, so it stands before SetSize. From 152 to 334 with a pivot of 0.5 the
  // menu moves 91 to the left, which keeps its right edge in place.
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
  // The bounds are relative to the menu's position, so the sum is its lower edge in the parent's
  // space. With an edge at -300, a spacing of 20 and a button 60 high, the button lands at -350.
  const float lowerEdge = rightMenu->object->local.position.y + rightMenu->Need<Rect>()->Bounds().y;
  btnRight->object->local.position.y = lowerEdge - rightMenu->spacing.y - btnRight->Need<Rect>()->Size().y / 2;
}

}  // namespace Vastel
