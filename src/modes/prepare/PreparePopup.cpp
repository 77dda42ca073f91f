/*
 * Prepares a campaign battle and starts it. ShowZone sets czSelect and then refreshes what depends
 * on it: difficulty tabs, gifts, arrows and the team's hints. Choosing a difficulty stores it in
 * the zone, from where the loot view reads it. A tab of the squad leads back here through
 * onOpened, which compares the new team with the advised power. PlayGame checks the energy, and
 * InvokePlay pays it and enters the battle.
 */
#include "modes/prepare/PreparePopup.h"

#include "battle/flow/SaveSquadData.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "data/views/PriceButton.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/WaveMode.h"
#include "modes/milestones/ZoneRewardView.h"
#include "modes/prepare/PrepareItem.h"
#include "modes/prepare/SquadFrame.h"
#include "modes/prepare/StartWidgets.h"
#include "online/RemoteSystem.h"
#include "online/Tracking.h"
#include "progression/energy/MoreEnergyData.h"
#include "progression/energy/MoreEnergyPopup.h"
#include "shop/offers/PackOfferData.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {

FIELDS(PreparePopup, TweenFrame, items, zoneName, closeButton, nextZone, preZone, nextIcon, preIcon, nextNoti, preNoti,
       diffButtons, powerValues, diffDes, openColor, closeColor, zoneRewardView, squad, powerInfo, playButton,
       howToOpen, equipment, cvPlay, cvClose, warningSysnergy, showTime)

namespace {

// Who fights with a rare card of some level is offered more of it.
void CountPlayForOffers() {
  constexpr int kSRLevel = 6, kSSRLevel = 4;
  const PackOfferData* offers = GameRS::Ins()->Offer;
  for (const CardData* card : GameRS::Ins()->Cards->CardUsable()) {
    // A slot of the team may be empty.
    if (!card) continue;
    if (card->rarity == CardRarity::SR && card->level >= kSRLevel)
      offers->Of(PackOfferType::OfferSR).AddPlayCount(card->uId);
    if (card->rarity == CardRarity::SSR && card->level >= kSSRLevel)
      offers->Of(PackOfferType::OfferSSR).AddPlayCount(card->uId);
  }
}

void EnableArrow(ButtonBase* arrow, Image* icon, bool enable) {
  arrow->SetState(enable, /*setAlpha=*/false);
  icon->color.a = enable ? 1 : 0.2f;
}

}  // namespace

void PreparePopup::SetData() { data = GameRS::Ins()->Conqueror.GetRef(); }

void PreparePopup::AddEvent() {
  for (int i = 0; i < static_cast<int>(diffButtons.size()); i++)
    diffButtons[i]->AddEvent({this, [this, i] { ChooseDifficult(i); }});
  // This fires for a tapped tab only. OpenTeam called from OnShow does not trigger it.
  squad->onOpened = {this, &PreparePopup::ShowTeam};
  closeButton->AddEvent({this, &PreparePopup::Close});
  nextZone->AddEvent({this, &PreparePopup::NextZone});
  preZone->AddEvent({this, &PreparePopup::PreviousZone});
  playButton->AddEvent({this, &PreparePopup::PlayGame});
}

void PreparePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  FadeInTurn(this, {equipment, cvPlay, cvClose}, showTime);
  // The team is opened before ShowZone, whose last step rates the team's power and synergy.
  squad->OpenTeam(GameRS::Ins()->Cards->currentTeam);
  playButton->Set(GameRS::Ins()->MoreEnergy->playGameNeed);
  ShowZone(data->CZ);
}

void PreparePopup::OnHide(Callback<> onCompleted, bool instant) {
  Links().updateHome(HomePart::Zone);
  TweenFrame::OnHide(onCompleted, instant);
}

// ---- Zone and difficulty

void PreparePopup::ShowZone(int zone) {
  // Comes first, since OpenDifficult and ShowTeam work on czSelect.
  czSelect = zone;
  const bool unlocked = zone <= data->UZ;
  // With -1 no tab is marked as chosen.
  OpenDifficult(unlocked ? data->GetDefaultDiffMode(zone) : -1);
  zoneName->text = data->Zones.at(zone).GetZoneName();
  playButton->object->SetActive(unlocked);
  if (howToOpen) {
    howToOpen->object->parent()->SetActive(!unlocked);
    howToOpen->text = Fmt(Language::GetKey("clearzone", "Clear zone {0}"), zone);
  }
  // NextZone and PreviousZone do not check the range themselves, so the arrows are switched off at
  // both ends.
  EnableArrow(nextZone, nextIcon, zone + 1 < static_cast<int>(data->Zones.size()));
  EnableArrow(preZone, preIcon, zone > 0);
  zoneRewardView->UpdateUI(zone);
  ShowTeam();
}

void PreparePopup::ChooseDifficult(int index) {
  if (data->IsOpenable(czSelect, index)) OpenDifficult(index);
  else Toast(LockText(index));
}

void PreparePopup::OpenDifficult(int index) {
  currentDiff = index;
  ZoneData& zone = data->Zones.at(czSelect);
  // In the order of the tabs. There are three flags, so diffButtons may not hold more than three.
  bool* const isNew[] = {&zone.notiEasy, &zone.notiNormal, &zone.notiHard};
  for (int k = 0; k < static_cast<int>(diffButtons.size()); k++) {
    // A locked zone, with index -1, still shows the first description.
    diffDes[k]->SetActive(k == std::max(index, 0));
    // Must precede UpdateNoti, which shows the mark only if the status set here is open, and
    // clears the flag as it does so.
    diffButtons[k]->UpdateUI(k == index ? openColor[k] : closeColor, data->IsOpenable(czSelect, k), k == index);
    diffButtons[k]->UpdateNoti(*isNew[k]);
  }
  preNoti->SetActive(data->GetPrefNewNoti(czSelect));
  nextNoti->SetActive(data->GetNextNewNoti(czSelect));
  // Stored before items is updated, because PrepareItem takes the difficulty from the zone and not
  // from an argument.
  zone.SetCurrentDiffMode(index);
  items->UpdateUI(czSelect);
}

// This zone's easier difficulty comes first, then the same one in the zone before.
std::string PreparePopup::LockText(int difficulty) const {
  // Used as 0 or 1 below. Take zone index 2 and difficulty 2: with winMax 0 the text names zone 3,
  // this one, on difficulty 1. With winMax 2 it names zone 2, the one before, on difficulty 2.
  const bool easierFirst = data->Zones.at(czSelect).winMax < difficulty;
  return Constant::UnlockAfterClear() +
         Fmt("{0}_{1}", czSelect + easierFirst, DifficultyName(difficulty - easierFirst));
}

// ---- The team

void PreparePopup::ShowTeam() {
  const bool synergy = GameRS::Ins()->Synergy->GetActiveCount() > 0;
  // Runs on a change of zone or team, so an open gift info does not outlast either.
  zoneRewardView->OnShowInfo();
  warningSysnergy->SetActive(!synergy);
  powerInfo->ResetInfo(synergy);
  UpdatePowerValue();
}

// The server's table may be shorter than the campaign.
void PreparePopup::UpdatePowerValue() {
  const PowerRemote& remote = RemoteSystem::Instance()->power;
  const std::vector<int>* const tables[] = {&remote.diff1, &remote.diff2, &remote.diff3};
  const std::array<int, 3> own = data->Zones.at(czSelect).GetNewPower();
  const int power = GameRS::Ins()->Cards->GetPower();
  for (size_t k = 0; k < own.size(); k++) {
    // Checked for each table by itself: with ten entries in one, zone index 10 takes the
    // campaign's own value there, while a longer table still counts.
    const bool listed = czSelect < static_cast<int>(tables[k]->size());
    powerValues[k]->text = PowerText(listed ? (*tables[k])[czSelect] : own[k], power);
  }
}

std::string PreparePopup::PowerText(int advised, int power) {
  // The team falls far short below 70% of the advised power. For 1000 advised, 699 gives red, 700
  // to 999 orange, and 1000 or more white. The products are 64-bit because ten times a large power
  // would overflow an int.
  const bool farShort = int64_t{advised} * 7 > int64_t{power} * 10;
  return Fmt("<color={0}>{1}</color>", farShort ? "#FF5130" : advised > power ? "#F4781F" : "#FFFFFF", advised);
}

// ---- Into the battle

void PreparePopup::PlayGame() {
  // The only check of the energy; InvokePlay pays without asking again.
  if (GameRS::Ins()->MoreEnergy->CanPlayGame()) InvokePlay();
  else PopupHUD::Instance()->Show<MoreEnergyPopup>();
}

void PreparePopup::InvokePlay() {
  GameRS::Ins()->TrialPos = TrialPosition::Cheat;
  GameRS::Ins()->MoreEnergy->Paid();
  // The battle's zone is fixed before StartBattle. Its difficulty was already stored by
  // OpenDifficult.
  data->SetCurrentZoneIndex(czSelect);
  GameRS::Ins()->SaveSquad->Begin();
  GameRS::Ins()->Tut->NumberPlayTime++;
  Dispatch(EventKey::MissionPlayGame);
  CountPlayForOffers();
  Close();
  StartBattle(GameMode::Story);
  Tracking::TrackingStoryStartGame(Fmt("start_zone_{0}", czSelect), currentDiff);
}

}  // namespace Vastel
