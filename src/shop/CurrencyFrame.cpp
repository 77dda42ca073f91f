/*
 * Draws the bar of currencies with the player's level, and runs the countdown that gives energy.
 * Change events carry no amount: the views read the inventory or profile again. EnergyRecoveryView
 * counts seconds in currentTime_ and copies them to the shared MoreEnergyData, so that a countdown
 * can go on after a stop; CatchUp settles the time away. CurrencyFrame picks views from
 * currencyPool into useableCurrency_, and Active and RemoveCurrencyView look only there.
 */
#include "shop/CurrencyFrame.h"

#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/Extension.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/Noti.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/energy/MoreEnergyData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(LevelProgressView, Component, level, percent, fill, eventKey)
FIELDS(CurrencyView, Component, Type, itemID, eventKey, amountText, btnSelect, selectAction)
FIELDS(EnergyRecoveryView, Component, timeValue, reloadValue)
FIELDS(CurrencyFrame, Component, currencyPool, levelProgress, alwaysTopMost)

// ---- LevelProgressView

void LevelProgressView::WhenStarted() {
  EventDispatcher::Instance()->AddListener(eventKey, {this, &LevelProgressView::UpdateUI});
  Need<ButtonBase>()->AddEvent([] { PopupHUD::Instance()->ShowNamed("ProfilePopup"); });
  UpdateUI();
}

void LevelProgressView::UpdateUI() {
  if (!object->IsActive()) return;
  ProfileData* profile = GameRS::Ins()->Profile;
  level->text = std::to_string(profile->currentLv + 1);
  percent->text = profile->GetPercentText();
  // The bar grows from empty at each update, not from its former length.
  fill->fillAmount = 0;
  Change(fill, &fill->fillAmount, profile->GetRatio(), 0.5f).With(Ease::Linear);
}

// ---- CurrencyView

void CurrencyView::WhenStarted() {
  EventDispatcher::Instance()->AddListener(eventKey, {this, &CurrencyView::OnValueChanged});
  if (btnSelect) btnSelect->AddEvent({this, &CurrencyView::OnSelectButtonClicked});
}

void CurrencyView::WhenEnabled() { UpdateText(Held()); }

int CurrencyView::Held() const { return GameRS::Ins()->Inv->GetAmount(itemID); }

void CurrencyView::UpdateText(int value) {
  if (Type == CurrencyType::Energy) amountText->text = Fmt("{0}/{1}", value, GameRS::Ins()->ConfigData->MaxEnergy());
  else if (Type == CurrencyType::Coin) amountText->text = CurrencyExtension::ToCompact(value);
  else amountText->text = std::to_string(value);
}

// The first change after the start lets only the last ten run.
void CurrencyView::CheckPreviousValue(int value) {
  // A previous value of 0 counts as unknown. A first change to 250 runs from 240; one to 4 would
  // begin at -6 and is raised to 0.
  previousValue_ = std::max(previousValue_ == 0 ? value - 10 : previousValue_, 0);
}

void CurrencyView::OnValueChanged() {
  // A change missed here is not lost to the label, since WhenEnabled writes the amount held.
  if (!IsLive()) return;
  int target = Held();
  CheckPreviousValue(target);
  // The old run must end, or both would write the label. previousValue_ holds the number it had
  // reached, and the new run goes on from there.
  curTween_.Kill();
  curTween_ = Change(this, static_cast<float>(previousValue_), static_cast<float>(target), 1,
                     Callback<float>(this,
                                     [this](float value) {
                                       previousValue_ = static_cast<int>(value);
                                       // The end is set from the int itself, because a float holds
                                       // whole numbers exactly only up to 16777216.
                                       UpdateText(previousValue_);
                                     }))
                  .Then({this, [this, target] { UpdateText(previousValue_ = target); }});
}

void CurrencyView::OnSelectButtonClicked() {
  if (selectAction) selectAction->Execute(object);
}

// ---- EnergyRecoveryView

EnergyRecoveryView::EnergyRecoveryView() : reloadValue(MoreEnergyData::kPeriod) {}

MoreEnergyData* EnergyRecoveryView::Data() const { return GameRS::Ins()->MoreEnergy; }

void EnergyRecoveryView::WhenStarted() {
  EventDispatcher::Instance()->AddListener(EventKey::EnergyChanged, {this, &EnergyRecoveryView::CheckCooldownable});
}

void EnergyRecoveryView::WhenEnabled() {
  cd_.StartCd(1);
  CatchUp();
}

void EnergyRecoveryView::WhenDisabled() { Stop(); }
void EnergyRecoveryView::WhenAppPauses() { Stop(); }
void EnergyRecoveryView::WhenAppResumes() { After(1, this, {this, &EnergyRecoveryView::CatchUp}); }

// Time that is not caught up with yet keeps its beginning.
void EnergyRecoveryView::Stop() {
  // Only the first stop sets the quit time. If the app pauses, resumes and the view is disabled
  // before CatchUp has run, `counting` is already false and the time of the pause stands.
  if (std::exchange(Data()->counting, false)) Data()->SetOldQuitTime();
}

void EnergyRecoveryView::CatchUp() {
  // WhenAppResumes comes here a second late, when the view may have been switched off.
  if (!IsLive()) return;
  // The time away is settled first, so that startCountAt and the amount of energy are read only
  // after it.
  Data()->GiveEnergyOffline();
  Data()->counting = true;
  currentTime_ = Data()->startCountAt;
  CheckCooldownable();
  ShowTime();
}

void EnergyRecoveryView::CheckCooldownable() {
  cooldownable_ = GameRS::Ins()->Inv->GetAmount(ConstantItemID::EnergyId) < GameRS::Ins()->ConfigData->MaxEnergy();
  timeValue->object->SetActive(cooldownable_);
  // At the maximum the countdown goes back to a full period, so that energy spent later begins a
  // whole wait instead of the rest of an old one.
  if (!cooldownable_) currentTime_ = Data()->startCountAt = reloadValue;
}

void EnergyRecoveryView::EachFrame() {
  if (!cooldownable_) return;
  if (cd_.IsOut()) Tick();
  cd_.Cd(Time::delta);
}

// Called once a second while energy is below the maximum. The reset to reloadValue is lowered by
// one in the same call, so a period of 60 shows 59 down to 0 and gives one energy every 60
// seconds.
void EnergyRecoveryView::Tick() {
  ShowTime();
  if (currentTime_ <= 0) {
    GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, 1);
    currentTime_ = reloadValue;
    CheckCooldownable();
  }
  cd_.StartCd(1);
  // The copy in the data is what CatchUp reads to go on with the countdown.
  Data()->startCountAt = --currentTime_;
}

// 125 seconds read 02:05.
void EnergyRecoveryView::ShowTime() { timeValue->text = Fmt("{0:D2}:{1:D2}", currentTime_ / 60, currentTime_ % 60); }

// ---- CurrencyFrame

namespace {

using Views = std::vector<Ref<CurrencyView>>;
Views::const_iterator FindType(const Views& views, CurrencyType type) {
  // Empty entries are passed over; the end of the list means that no view has this type.
  return std::find_if(views.begin(), views.end(), [type](const auto& view) { return view && view->Type == type; });
}

}  // namespace

void CurrencyFrame::WhenCreated() {
  AddAllCurrency();
  AutoTopMost(alwaysTopMost);
}

void CurrencyFrame::WhenEnabled() { UpdateUI(); }

void CurrencyFrame::AutoTopMost(bool status) {
  if (Canvas* canvas = Get<Canvas>()) canvas->layer = status ? Canvas::Layer::TopMost : Canvas::Layer::UI;
}

CurrencyFrame* CurrencyFrame::Current() {
  // The bar may not exist yet, and then ShowAbovePopups does nothing.
  if (!TopMostHUD::HasInstance() || !TopMostHUD::Instance()->Currency) return nullptr;
  return TopMostHUD::Instance()->Currency->Need<CurrencyFrame>();
}

void CurrencyFrame::ShowAbovePopups(bool status) {
  if (CurrencyFrame* bar = Current()) bar->AutoTopMost(status);
}

void CurrencyFrame::AddCurrencyView(CurrencyType type) {
  auto view = FindType(currencyPool, type);
  if (view != currencyPool.end()) useableCurrency_.push_back(*view);
}

void CurrencyFrame::RemoveCurrencyView(CurrencyType type) {
  auto view = FindType(useableCurrency_, type);
  // The view leaves only the list in use. It stays in currencyPool, where AddCurrencyView can find
  // it again, and its object is not switched off here.
  if (view != useableCurrency_.end()) useableCurrency_.erase(view);
}

void CurrencyFrame::Active(CurrencyType type, bool status) {
  auto view = FindType(useableCurrency_, type);
  if (view != useableCurrency_.end()) (*view)->object->SetActive(status);
}

}  // namespace Vastel
