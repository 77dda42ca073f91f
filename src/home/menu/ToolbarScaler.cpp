/*
 * Switches the home scene between its panels and keeps the bar in step with them. Tab buttons,
 * links and lessons all go through ShowPanel, which closes the popups, records the tab in cType_,
 * moves the bar and swaps the frame on HomeHUD. The start measures a tab before it resizes one,
 * because later widths and icon heights are worked out from those figures. A hint leaves one of
 * its buttons pressable, and the tap leads on to that tab's panel.
 */
#include "home/menu/ToolbarScaler.h"

#include "cards/collection/CollectionData.h"
#include "cards/screen/CardPanel.h"
#include "cards/techcore/TechcorePanel.h"
#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"
#include "home/menu/HomePanel.h"
#include "modes/daily/DailyModeData.h"
#include "progression/passes/BattlePassPopup.h"
#include "shop/ShopPanel.h"

namespace Vastel {

FIELDS(ToolbarScaler, Component, diffHigh, diffScale, tabs, frameSelect, tutorialGroup, tutObject, btnTut, homeHand)

namespace {

// True while another lesson has the player's attention: a hint on this bar, the one at home or the
// tech core's. The toolbar is tested first because the rest needs the home scene.
bool HintCoversHome() {
  if (!ToolbarScaler::Initialized()) return false;
  const Ref<TechcorePanel> core = HomeHUD::Instance()->GetActiveFrame<TechcorePanel>();
  return ToolbarScaler::Instance()->tutorialGroup->activeSelf() || HomePanel::Current()->Tutorial->activeSelf() ||
         (core && core->IsTut());
}

// Runs during static initialization and fills the hooks in Links(), through which a tab can be
// opened without this class being known. The constant itself carries nothing.
[[maybe_unused]] const bool homeLinked = [] {
  Links().showTab = [](ToolBarType tab) { ToolbarScaler::Instance()->ShowPanel(tab); };
  Links().tutorialCovers = HintCoversHome;
  return true;
}();

// It is made when it is first asked for.
Frame* PanelOf(ToolBarType type) {
  // The type's number is the index, so the rows must stand in the order of ToolBarType, and a new
  // type needs a row here.
  constexpr std::pair<const char*, Optional<Frame> HomeHUD::*> kPanels[] = {{"ShopPanel", &HomeHUD::Shop},
                                                                            {"CardPanel", &HomeHUD::Card},
                                                                            {"HomePanel", &HomeHUD::Home},
                                                                            {"TechcorePanel", &HomeHUD::TechCore},
                                                                            {"CollectionPanel", &HomeHUD::Collection}};
  const auto [name, field] = kPanels[static_cast<size_t>(type)];
  HomeHUD* hud = HomeHUD::Instance();
  // The frame is also stored in HomeHUD's own field, which other code compares with the frame on
  // top.
  return hud->*field = hud->GetFrame(name);
}

bool HasBegunOrToast() {
  // The step UnlockShop itself is enough here.
  const bool begun = GameRS::Ins()->Tut->CurrentStep >= GameProgressStep::UnlockShop;
  if (!begun) Toast(Constant::UnlockMorePlay());
  return begun;
}

}  // namespace

void ToolbarScaler::WhenStarted() {
  AssignUI();
  AssignEvent();
}

// A player who comes back from a unit's trial finds the screen from which it was started.
void ToolbarScaler::AssignUI() {
  // Both are read before MoveFrameSelect lifts and widens the chosen tab. Taken later, every rise
  // and width would be worked out from altered values.
  originY_ = tabs.at(0)->GetOriginPosY();
  origiSize_ = tabs.at(0)->Need<Rect>()->Size();
  // Reading it also resets it, so the way back from a trial is taken once and the next start is an
  // ordinary one.
  const TrialPosition trial = std::exchange(GameRS::Ins()->TrialPos, TrialPosition::Cheat);
  if (trial == TrialPosition::CardInfo) {
    cType_ = ToolBarType::Card;
    // The home panel is made even though the cards come first, since HintCoversHome reads its
    // Tutorial; it is only kept out of sight.
    PanelOf(ToolBarType::Home)->Visible(false);
  }
  PanelOf(ToolBarType::Collection);  // counts the talents for the next battle, whether it is opened or not
  CheckNoti(ToolBarType::Collection);
  MoveFrameSelect(static_cast<int>(cType_));
  HomeHUD::Instance()->Show(PanelOf(cType_));
  if (trial == TrialPosition::CardInfo) CardInfoPopup::Open(GameRS::Ins()->Cards->GetBaseCard(GameRS::Ins()->TrialId));
  if (trial == TrialPosition::BattlePass) PopupHUD::Instance()->Show<BattlePassPopup>()->ShowBuyPanel();
}

void ToolbarScaler::AssignEvent() {
  Tab(ToolBarType::Shop)->OnSelected({this, &ToolbarScaler::ShowShopPanel});
  Tab(ToolBarType::Card)->OnSelected({this, &ToolbarScaler::ShowCardPanel});
  Tab(ToolBarType::Home)->OnSelected({this, &ToolbarScaler::ShowHomePanel});
  Tab(ToolBarType::TechCore)->OnSelected({this, &ToolbarScaler::ShowTechcorePanel});
  Tab(ToolBarType::Collection)->OnSelected({this, &ToolbarScaler::ShowCollectionPanel});
  // A locked tab still answers a tap, with the reason. Home gets no such answer because
  // UpdateStateTab never locks it.
  for (ToolBarType type : {ToolBarType::Shop, ToolBarType::Card, ToolBarType::TechCore})
    Tab(type)->lockTab->AddEvent([] { Toast(Constant::UnlockMorePlay()); });
  Tab(ToolBarType::Collection)->lockTab->AddEvent([] { Toast(GameRS::Ins()->DailyMode->session1.LockText()); });
  homeHand->target = Tab(ToolBarType::Home)->icon->object;
  btnTut.at(0)->AddEvent({this, &ToolbarScaler::TutShowShop});
  btnTut.at(1)->AddEvent({this, &ToolbarScaler::TutShowCard});
  btnTut.at(2)->AddEvent({this, &ToolbarScaler::TutShowTechcore});
  UpdateStateTab();
}

// The steps are compared by order, so a tab stays open as CurrentStep rises. The collection has a
// test of its own. The lessons call this again after opening their panel.
void ToolbarScaler::UpdateStateTab() {
  const GameProgressStep step = GameRS::Ins()->Tut->CurrentStep;
  Tab(ToolBarType::Shop)->SetState(step >= GameProgressStep::UnlockShop);
  Tab(ToolBarType::Card)->SetState(step >= GameProgressStep::UnlockCard);
  Tab(ToolBarType::TechCore)->SetState(step >= GameProgressStep::UnlockTechcore);
  Tab(ToolBarType::Collection)->SetState(CollectionData::IsOpen());
}

void ToolbarScaler::CheckNoti(ToolBarType type) { Tab(type)->Need<ANotiListener>()->CheckToShow(); }

// ---- Changing the panel

// The popups go first, or they would take along what greets the player at home.
void ToolbarScaler::ShowPanel(ToolBarType type) {
  // Tested here too, because callers such as GotoCardPanel come without passing the tab's lock.
  const bool opensLater = type == ToolBarType::Shop || type == ToolBarType::Card;
  if (opensLater && !HasBegunOrToast()) return;
  PopupHUD::Instance()->HideAll();
  // Only after the popups are hidden: choosing the present tab again still closes them.
  if (type == cType_) return;
  Frame* panel = PanelOf(type);
  cType_ = type;
  MoveFrameSelect(static_cast<int>(type));
  HideCurrentPanel(type);
  HomeHUD::Instance()->Show(panel);
}

// The type is that of the panel to come, not of the one being hidden; the overlay is off for the
// tech core alone.
void ToolbarScaler::HideCurrentPanel(ToolBarType type) {
  HomeHUD::Instance()->Hide();
  HomeHUD::Instance()->Overlay->SetActive(type != ToolBarType::TechCore);
}

void ToolbarScaler::MoveFrameSelect(int index) {
  constexpr float kSeconds = 0.1f;
  tabs.at(index)->TurnNotiNew(false);
  // With five tabs, index 0 gives -2, index 2 gives 0 and index 3 gives 1. Steps of one resting
  // width are exact although the chosen tab is wider: with tabs of 300 and diffScale 100, the tab
  // at 3 starts at 3 * 275 and is 400 wide, so its centre is 1025, which is 275 right of the bar's
  // middle at 750.
  const float fromMiddle = index - (tabs.size() - 1) / 2.0f;  // tabs
  slide_.Kill();
  slide_ = MoveLocalX(frameSelect, fromMiddle * RestingWidth(), kSeconds).With(Ease::Linear).Real();
  Scaler(index);
}

void ToolbarScaler::Scaler(int index) {
  // What the chosen tab gains, the others give up in equal parts, so the bar keeps its width: with
  // five tabs of 300 and diffScale 100, 400 + 4 * 275 = 1500.
  for (int i = 0; i < std::ssize(tabs); i++) tabs[i]->Resize(i == index ? origiSize_.x + diffScale : RestingWidth());
  SetActiveNav(index);
}

void ToolbarScaler::SetActiveNav(int index) {
  for (int i = 0; i < std::ssize(tabs); i++) {
    const bool chosen = i == index;
    tabs[i]->MoveUpIcon(chosen, originY_, diffHigh)->SetActiveName(chosen)->ChangeIcon(chosen);
    // The arrows point to neighbours, so the first tab has none on its left and the last none on
    // its right.
    tabs[i]->SetActiveNavLeft(chosen && i > 0)->SetActiveNavRight(chosen && i + 1 < std::ssize(tabs));
    // A border stands between a tab and the next, so both the chosen tab's and the one before it
    // go: for index 2, those of tabs 1 and 2.
    tabs[i]->ChangeBorder(chosen || index == i + 1);
  }
}

// ---- Hints at a tab

// Each lesson away from home ends where it was, and what comes next begins at home.
void ToolbarScaler::EachFrame() {
  const TutorialRS* tutorial = GameRS::Ins()->Tut;
  const bool lost = cType_ != ToolBarType::Home && tutorial->OpenCardInfo && tutorial->GuidesPlayer();
  const Ref<CardPanel> cards = CardPanel::Current();
  // Decided anew in each frame, so the hand gives way as soon as another hint appears and returns
  // when that is gone.
  homeHand->object->SetActive(lost && !HintCoversHome() && !(cards && cards->TutPointsAtTeam()));
}

// The hint lies over its tab, wherever the chosen one has pushed that.
void ToolbarScaler::ShowHint(size_t index) {
  constexpr ToolBarType kTabs[] = {ToolBarType::Shop, ToolBarType::Card, ToolBarType::TechCore};
  SceneObject* tab = Tab(kTabs[index])->object;
  const float middle = tab->ToWorld(Rect::Of(tab)->Bounds().Center()).x;
  // Only x follows the tab; the height stays as it was laid out.
  tutObject.at(index)->SetPosition({middle, tutObject.at(index)->Position().y});
  tutorialGroup->SetActive(true);
  for (size_t i = 0; i < tutObject.size(); i++) {
    tutObject[i]->SetActive(i == index);
    btnTut.at(i)->interactable = i == index;
  }
}

void ToolbarScaler::TutShowShop() {
  tutorialGroup->SetActive(false);
  ShowShopPanel();
  HomeHUD::Instance()->GetFrame<ShopPanel>()->TutFocusChest();
  UpdateStateTab();
}

void ToolbarScaler::TutShowCard() {
  tutorialGroup->SetActive(false);
  ShowCardPanel();
  if (Ref<CardPanel> cards = CardPanel::Current()) cards->TutFocusCard();
  UpdateStateTab();
}

void ToolbarScaler::TutShowTechcore() {
  tutorialGroup->SetActive(false);
  ShowTechcorePanel();
  UpdateStateTab();
}

}  // namespace Vastel
