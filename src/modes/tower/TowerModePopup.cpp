/*
 * Shows the tower's stages, tickets, score and milestones, and leads from a chosen stage to the
 * choice of teams. The views hold pointers or indexes into the shared TowerModeData and read it
 * again on each update, so a claim changes the data first and then redraws. Choosing a stage sets
 * currentStage and swaps the list for the start popup; OnBack swaps them again. No ticket is spent
 * here, only its presence is checked.
 */
#include "modes/tower/TowerModePopup.h"

#include <numeric>

#include "data/GameRS.h"
#include "data/views/RewardRow.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/TimeReset.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/prepare/StartWidgets.h"
#include "modes/tower/TowerModeData.h"
#include "modes/tower/TowerStartPopup.h"

namespace Vastel {

FIELDS(TowerStageRewardItem, Component, amountText, icon, tick, noti, life, btnClaim)
FIELDS(TowerStageItemView, Component, lockFrame, btnStart, enemyList, rewards, window, number, floorName)
FIELDS(TowerMilestoneView, Component, lives, rewards, taken, noti)
FIELDS(TowerTotalRewardView, InnerPanel, itemPrefab, container, timeReset, btnClaim, lifeValue)
FIELDS(TowerModePopup, TweenFrame, itemPrefab, container, startPopup, rewardView, progress, resetSeassonTime,
       remainTime, seasonTitle, ticketValue, lifeValue, btnBack, btnReward, main, levelIcon, levelNormalSprite,
       levelDoneSprite)

namespace {

TowerModeData& Tower() { return *GameRS::Ins()->TowerMode.GetRef(); }
std::string SeasonScore() { return Fmt("{0}/{1}", Tower().GetAllCore(), Tower().GetMostCore()); }
int MilestonesReached() { return Tower().RewardData.Reached(Tower().GetAllCore()); }

// The first season goes on after its time is up.
void CountSeasonDown(UITimeReset* label) {
  // With no days left the label is hidden, and it is still given 1 day, so it is never set to zero
  // or less.
  label->object->SetActive(Tower().GetRemainDay() > 0);
  label->SetDay(std::max(Tower().GetRemainDay(), 1));
  label->Active(true);
}

}  // namespace

// ---- A stage

void TowerStageRewardItem::WhenCreated() { btnClaim->AddEvent({this, &TowerStageRewardItem::Claim}); }

void TowerStageRewardItem::UpdateUI(TowerStageRewardInfo* reward, bool earned) {
  // Kept for Claim, so the reward must outlive its use by this cell; it lies in the stage's own
  // list.
  data_ = reward;
  amountText->text = std::to_string(reward->Reward.amount);
  icon->sprite = reward->Reward.Icon();
  tick->SetActive(reward->claimed);
  life->SetActive(earned);
  // The notice below follows this, so it shows exactly while there is something to claim.
  btnClaim->interactable = earned && !reward->claimed;
  noti->SetActive(btnClaim->interactable);
}

void TowerStageRewardItem::Claim() {
  data_->Claim();
  // Passing true is right here, because the button is enabled only for an earned reward.
  UpdateUI(data_, /*earned=*/true);
}

void TowerStageItemView::AddEvent() { btnStart->AddListener({this, &TowerStageItemView::StartGame}); }

void TowerStageItemView::UpdateUI() {
  const bool unlocked = Tower().Unlocked(Model->Index);
  number->text = std::to_string(Model->Index + 1);
  floorName->text = Model->GetFloorName();
  window->color = Model->background.day;
  lockFrame->SetActive(!unlocked);
  btnStart->object->SetActive(unlocked);
  // A stage already won with all 3 lives keeps its button on screen, but in the other state.
  btnStart->SetState(unlocked && Model->highCore < TowerStageData::kLives, /*setAlpha=*/false, /*setMat=*/true);
  enemyList->UpdateUI(Model->EnemyUsing);
  // Reward i needs more than i lives: with a record of 2, rewards 0 and 1 are earned and reward 2
  // is not. The stage must have at least as many rewards as the cell has places.
  for (int i = 0; i < std::ssize(rewards); i++) rewards[i]->UpdateUI(&Model->Rewards.at(i), i < Model->highCore);
}

void TowerStageItemView::StartGame() {
  // Only a check; the ticket is taken in TowerModeData::StartStage, so looking at the teams and
  // going back is free.
  if (Tower().EnoughTicket()) onClaimed(Model);
  else Toast(Constant::InsufficientResources());
}

// ---- The milestones

void TowerMilestoneView::UpdateUI() {
  const TowerTotalRewardData& season = Tower().RewardData;
  lives->text = std::to_string(season.Datas.at(Model).Progress);
  rewards->Set(season.Datas[Model].Rewards);
  taken->SetActive(Model < season.ClaimIndex);
  // With 1 milestone claimed and 3 reached, row 0 is marked as taken, rows 1 and 2 show the
  // notice, and row 3 shows neither.
  noti->SetActive(Model >= season.ClaimIndex && Model < MilestonesReached());
}

void TowerTotalRewardView::WhenCreated() {
  InnerPanel::WhenCreated();
  btnClaim->AddEvent({this, &TowerTotalRewardView::ClaimAll});
}

void TowerTotalRewardView::Open() {
  Show();
  // The rows are positions, not rewards: for 4 milestones the data are 0, 1, 2, 3. They are
  // rewritten at each opening.
  data.resize(Tower().RewardData.Datas.size());
  std::iota(data.begin(), data.end(), 0);
  UpdateUI();
}

void TowerTotalRewardView::UpdateUI() {
  ShowRows(this);
  lifeValue->text = SeasonScore();
  btnClaim->SetState(Tower().RewardData.ClaimIndex < MilestonesReached(), /*setAlpha=*/false, /*setMat=*/true);
  CountSeasonDown(timeReset);
}

void TowerTotalRewardView::ClaimAll() {
  // The number reached is also the index of the first milestone that is not, which is where Claim
  // stops. With nothing new reached it changes nothing.
  Tower().RewardData.Claim(MilestonesReached());
  UpdateUI();
}

// ---- TowerModePopup

void TowerModePopup::SetData() {
  // These point into stages1, so that vector must not grow or be replaced while the list is in
  // use.
  for (TowerStageData& stage : Tower().stages1) data.push_back(&stage);
}

void TowerModePopup::AddEvent() {
  btnBack->AddEvent({this, [this] { Hide(); }});
  btnReward->AddEvent({rewardView.get(), &TowerTotalRewardView::Open});
}

void TowerModePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  IEGen();
  UpdateUI();
}

void TowerModePopup::OnHide(Callback<> onCompleted, bool instant) {
  // Both countdowns were started by UpdateUI and are stopped before the frame hides.
  resetSeassonTime->Active(false);
  remainTime->Active(false);
  TweenFrame::OnHide(onCompleted, instant);
}

void TowerModePopup::UpdateUI() {
  const TowerModeData& tower = Tower();
  CountSeasonDown(resetSeassonTime);
  remainTime->Active(true);
  main->SetActive(true);
  seasonTitle->text = Fmt(Language::GetKey("uitower_season", "SEASON {0}"), tower.season);
  ticketValue->text = Fmt("{0}/{1}", tower.currentTicket, TowerModeData::kTickets);
  lifeValue->text = SeasonScore();
  progress->fillAmount = tower.GetProgress();
  // Stops at the shorter of the two lists, so a missing icon or stage does no harm.
  for (size_t i = 0; i < levelIcon.size() && i < tower.stages1.size(); i++)
    levelIcon[i]->sprite = tower.stages1[i].highCore == TowerStageData::kLives ? levelDoneSprite : levelNormalSprite;
}

void TowerModePopup::InvokeOnClaimed(TowerStageData* stage) {
  // Set before the start popup opens, because Open reads the floor's name and enemies from the
  // current stage.
  Tower().currentStage = stage->Index;
  main->SetActive(false);
  startPopup->Open();
}

Frame* TowerModePopup::OnBack() {
  // Closes the innermost layer first, and the short circuit lets one press close just one. Next
  // comes the start popup, which gives way to the stage list; only from that list does the press
  // reach the base class.
  if (startPopup->offer->Hide() || rewardView->Hide()) return this;
  if (main->activeSelf()) return TweenFrame::OnBack();
  startPopup->object->SetActive(false);
  main->SetActive(true);
  return this;
}

}  // namespace Vastel
