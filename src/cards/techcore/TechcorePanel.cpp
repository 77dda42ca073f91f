/*
 * Draws the tech core tab and passes the player's taps on to TechCoreData, which keeps the levels
 * and points. SetData must tie each section to its node before anything is drawn, as sections read
 * all they show from their model. A section redraws itself in full after its own purchase, while
 * OnUpgradeTechcore makes the panel refresh the counter and the prices of all sections. The info
 * board and the tutorial are opened from here too.
 */
#include "cards/techcore/TechcorePanel.h"

#include "cards/techcore/TechCoreData.h"
#include "cards/techcore/TechCoreInfoView.h"
#include "cards/techcore/TechcoreTutorial.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/ScreenFit.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "framework/widgets/ButtonBase.h"
#include "shop/GetMorePopup.h"

namespace Vastel {

FIELDS(TechcoreItemView, Component, arrow, levelGroup, txtFrom, txtDes)
FIELDS(TechcoreSectionView, Component, btnUpgrade, maxGroup, reachGroup, levelAvailable, levelLocked, priceGroup, lit,
       items, imgIcon, txtTitle, txtPrice, txtLevel, txtReach, greys)
FIELDS(TechcorePanel, TweenFrame, sections, txtPoint, btnReset, btnMoreItem, btnInfo, infoBoard, tutorial, scroll)

// ---- A node

void TechcoreItemView::UpdateUI(const TechCoreItemBase& node, size_t row) {
  constexpr Color kReached = Color::Hex(0x3dff39);
  // Levels count from 0 in the node but from 1 in its rows: at level 1 two levels are bought, so a
  // row that asks for 2 is reached and one that asks for 3 is not.
  const bool reached = node.UnlockItem(row);
  arrow->SetActive(reached);
  levelGroup->SetActive(!reached);
  txtFrom->text = std::to_string(node.RowLevel(row));
  txtDes->text = node.GetDescription(row);
  txtDes->color = reached ? kReached : Palette::Haze;
}

void TechcoreSectionView::UpdateUI() {
  const bool open = model->Unlockable();
  imgIcon->sprite = model->icon;
  txtTitle->text = Language::GetKey(model->titleKey, model->title);
  for (size_t row = 0; row < items.size(); row++) items[row]->UpdateUI(*model, row);
  // Without a bought level this is -1 + 1 = 0.
  txtLevel->text = std::to_string(model->level + 1);
  txtReach->text = Fmt(Language::GetKey("techcore_reach", "Player level {0}"), model->requireLevel);
  lit->SetActive(model->level >= 0);
  reachGroup->SetActive(!open);
  // Exactly one of three things shows: the needed player level, the sign for a finished node, or
  // the price with its button.
  maxGroup->SetActive(open && model->IsMax());
  levelLocked->SetActive(!open);
  levelAvailable->SetActive(open);
  for (const auto& graphic : greys) graphic->color.a = open ? 1 : 0.3f;
  UpdateUIWhenCoreChange();
}

void TechcoreSectionView::UpdateUIWhenCoreChange() {
  const bool offered = model->Unlockable() && !model->IsMax();
  // At the last level GetPrice still answers with that level's price, so asking is fine although
  // the price is hidden then.
  const bool affordable = GameRS::Ins()->TechCore->remainCore >= model->GetPrice();
  txtPrice->text = model->GetPriceString();
  priceGroup->SetActive(offered);
  btnUpgrade->object->SetActive(offered);
  btnUpgrade->SetState(affordable, /*setAlpha=*/false, /*setMat=*/true);
}

void TechcoreSectionView::Upgrade() {
  if (!GameRS::Ins()->TechCore->Buy(*model)) return;
  UpdateUI();
  // Ends a punch that still runs, so that quick purchases do not start the next one from a swollen
  // icon.
  CompleteTweens(imgIcon->object);
  PunchScale(imgIcon->object, 0.5f, 0.4f, /*swings=*/2);
  PlaySound("upgrade");
}

// ---- The tab

void TechcorePanel::SetData() {
  const TechCoreData* core = GameRS::Ins()->TechCore;
  // Sections and nodes are matched by place. A section too many makes at() throw; a node too many
  // just goes unshown.
  for (size_t i = 0; i < sections.size(); i++) sections[i]->model = core->items.at(i);
}

void TechcorePanel::AddEvent() {
  for (TechcoreSectionView* section : sections) section->btnUpgrade->AddEvent({section, &TechcoreSectionView::Upgrade});
  btnReset->AddEvent({this, &TechcorePanel::ResetProgress});
  btnMoreItem->AddEvent({this, &TechcorePanel::GetMoreItemTechcore});
  btnInfo->AddEvent({this, [this] { infoBoard->Open(*GameRS::Ins()->TechCore.GetRef()); }});
  infoBoard->AddEvent();
  EventDispatcher::Instance()->AddListener(EventKey::OnUpgradeTechcore, {this, &TechcorePanel::Upgraded});
}

void TechcorePanel::RemoveEvent() {
  // Has to name the same object and method as AddEvent did, or the listener stays registered.
  EventDispatcher::Instance()->RemoveListener(EventKey::OnUpgradeTechcore, {this, &TechcorePanel::Upgraded});
}

void TechcorePanel::OnShow(Callback<> onCompleted, bool instant) {
  scroll->scrollable = ScreenResolution() < ResolutionType::R20_9;  // taller phones show all nodes
  // Comes before UpdateUI, which reads the free points for the counter and the buttons.
  GameRS::Ins()->TechCore->ReloadRemainCore();
  TweenFrame::OnShow(onCompleted, instant);
  object->SetLastSibling();
  UpdateUI();
  if (TechCoreData::IsTutorialDue()) tutorial->Open(*this);
}

void TechcorePanel::OnHide(Callback<> onCompleted, bool instant) {
  // Switched off at once, without its fade, so it is not still open when the tab returns.
  infoBoard->object->SetActive(false);
  TweenFrame::OnHide(onCompleted, instant);
}

bool TechcorePanel::IsTut() const { return tutorial->object->activeSelf(); }

void TechcorePanel::UpdateUI() {
  for (const auto& section : sections) section->UpdateUI();
  UpdatePoint();
}

void TechcorePanel::UpdatePoint() {
  txtPoint->text = std::to_string(GameRS::Ins()->TechCore->remainCore);
  // Spending on one node can put others out of reach: with 5 points and two nodes at 3 each,
  // buying one leaves 2 and the other's button must change.
  for (const auto& section : sections) section->UpdateUIWhenCoreChange();
}

void TechcorePanel::Upgraded() {
  UpdatePoint();
  // The first purchase is what ends the tutorial.
  if (IsTut()) tutorial->OnCloseTut();
}

void TechcorePanel::ResetProgress() {
  GameRS::Ins()->TechCore->Refund();
  // A refund changes levels and rows as well as points, so UpdatePoint alone would not do.
  UpdateUI();
}

void TechcorePanel::GetMoreItemTechcore() {
  PopupHUD::Instance()->Show<GetMorePopup>()->UpdateUI(ConstantItemID::Techcore);
}

}  // namespace Vastel
