/*
 * Ends a battle with its result screen and pays what was earned. SetStatus starts the Showing
 * routine, draws the profile as it was, and then pays. The routine fades in the title, the reached
 * zone and the level, after which CheckLevelUp and ShowLevelUpPopup take turns until the shown
 * level has caught up. CloseUp then brings the rewards and the home button. Input stays blocked
 * from the start of Showing to the end of CloseUp, so each path between them has to lead there.
 */
#include "modes/results/ResultPopup.h"

#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/board/ScrollBoard.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/TimeManager.h"
#include "battle/screens/GamePlayUI.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Item.h"
#include "data/SceneLoader.h"
#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundIG.h"
#include "framework/widgets/UIHelper.h"
#include "framework/widgets/Widgets.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(ResultPopup, TweenFrame, itemPrefab, crowdedPrefab, container, homeButton, winUI, loseUI, winAnim, loseAnim,
       heroes, reachZoneCanvas, levelCanvas, reachWaveText, currentLevelText, percent, levelFill, scroll, titleTime,
       rewardTime)

void ResultPopup::AddEvent() {
  homeButton->AddEvent({this, &ResultPopup::ReloadScene});
  scroll->onDragBegin.Add({this, [this] {
                             // Once the player drags the list, it no longer moves on to new
                             // rewards by itself.
                             followsRewards_ = false;
                             KillTweens(scroll->object);
                           }});
}

void ResultPopup::SetStatus(bool won) {
  isWin = won;
  won ? OnWin() : OnLose();
  Pay();  // after the screen has taken the level as it was
}

void ResultPopup::Pay() {
  CaculatorExp(/*isTut=*/false);
  CaculatorCoin(/*isTut=*/false);
  // The exchange empties earned_, so a second call cannot give the same items again.
  for (const ItemClaim& given : Give(std::exchange(earned_, {})))  // saves, also when there is nothing
    GameManager::Instance()->controller->AddReward(given);
}

void ResultPopup::EarnExp(int amount) {
  // Experience goes straight to the profile instead of through Give, but is still listed among the
  // rewards.
  GameRS::Ins()->Profile->GainExp(amount);
  GameManager::Instance()->controller->AddReward({ConstantItemID::Exp, amount});
}

void ResultPopup::OnWin() {
  ShowPopup();
  UpdateUI(true);
  SoundIG::Instance()->Victory();
}

void ResultPopup::OnLose() {
  ShowPopup();
  UpdateUI(false);
  SoundIG::Instance()->Defeat();
}

void ResultPopup::UpdateUI(bool status) {
  winUI->SetActive(status);
  loseUI->SetActive(!status);
  homeButton->object->SetActive(false);
  ShowTeam();
  // Keeps the level from before the payment. Its distance to the profile's level later tells how
  // many level-ups to play.
  shownLevel_ = GameRS::Ins()->Profile->currentLv;
  ShowLevel();
  ShowPercent();
  levelFill->ForceFillAmountBar(GameRS::Ins()->Profile->GetRatio());
  InputController::Instance()->ChangeCast(false);
  ScrollBoard::Instance()->Lock();
}

// Winners stand on their discs; after a defeat they are shadows that slump on the ground.
void ResultPopup::ShowTeam() {
  constexpr Pose kSlumps[] = {{{0, -210}, -14}, {{0, -130}, 18}, {{0, -230}, 8}};  // design px and degrees
  const auto team = GameManager::Instance()->controller->Team();
  for (size_t i = 0; i < heroes.size(); i++) {
    // A team smaller than the number of figures repeats: with two cards the third figure shows the
    // first card again. An empty slot leaves its figure untouched.
    const CardData* card = team.empty() ? nullptr : team[i % team.size()].get();
    if (!card) continue;
    Figure* hero = heroes[i];
    hero->sprite = card->CardIcon;
    hero->baseColor = ConstantRS::Instance()->Rarity->GetFactionInfo(card->Faction()).color;
    if (isWin) continue;
    hero->base = {};
    hero->rim = false;
    hero->flash = 1;
    hero->flashColor = Palette::Ink;
    const Pose& slump = kSlumps[i % std::size(kSlumps)];
    // Added to the figure's present place, so this may run only once for each popup.
    hero->object->local.position += slump.position;
    hero->object->local.rotation = slump.rotation;
  }
}

// Levels count from zero inside and from one on screen.
void ResultPopup::ShowLevel() { currentLevelText->text = std::to_string(shownLevel_ + 1); }
void ResultPopup::ShowPercent() { percent->text = GameRS::Ins()->Profile->GetPercentText(); }

// ---- One step after the other

void ResultPopup::ShowPopup() {
  BoardController::Instance()->ResetData();
  IngameHUD::Instance()->GameUI->object->SetActive(false);
  reachZoneCanvas->alpha = levelCanvas->alpha = 0;
  HideRows();
  Start(Showing());
}

Routine ResultPopup::Showing() {
  HUDManager::IgnoreUserInput(true);
  // SetStatus finishes during this wait, so UpdateLevel later finds the profile already paid.
  co_await Wait(0.3f);
  ShowTitle();
  co_await Wait(titleTime);
  ShowReachZone();
  co_await Wait(0.5f);
  TweenExtension::To(levelCanvas, 1, 0.2f);
  co_await Wait(0.2f);
  UpdateLevel();
}

void ResultPopup::ShowTitle() { (isWin ? winAnim : loseAnim)->Play(); }

void ResultPopup::ShowReachZone() {
  // Without a text the canvas keeps the alpha of 0 that ShowPopup gave it.
  if (!reachWaveText->text.empty()) TweenExtension::To(reachZoneCanvas, 1, 0.3f);
}

// Each level that is gained fills the bar once and has a popup of its own.
void ResultPopup::CheckLevelUp() {
  const ProfileData* profile = GameRS::Ins()->Profile;
  // From shown level 4 to profile level 6 the bar fills twice, with a call for level 5 and one for
  // level 6. Then 6 < 6 fails, and the bar runs to the true ratio.
  if (shownLevel_ < profile->currentLv) {
    percent->text.clear();
    levelFill->AddOnComplete({this, &ResultPopup::ShowLevelUpPopup});
    levelFill->FillBar(1);
  } else {
    levelFill->AddOnComplete({this, &ResultPopup::ShowPercent});
    levelFill->FillBar(profile->GetRatio());
    Start(CloseUp());
  }
}

void ResultPopup::ShowLevelUpPopup() {
  shownLevel_++;
  ShowLevel();
  const Callback<> goOn(this, [this] {
    levelFill->ForceFillAmountBar(0);
    CheckLevelUp();
  });
  // False means that no popup will call goOn, so it is called here. Otherwise the chain would stop
  // and the home button would never appear.
  if (!GameRS::Ins()->Profile->ShowLevelReward(shownLevel_, goOn)) goOn();
}

Routine ResultPopup::CloseUp() {
  co_await Wait(0.5f);
  UpdateZoneReward();
  co_await Wait(rewardTime);
  homeButton->object->SetActive(true);
  HUDManager::IgnoreUserInput(false);
}

// The best come last, so the list moves on with each new row.
Routine ResultPopup::CaculatorZoneReward() {
  data = ToRewards(GameManager::Instance()->controller->zoneRewards);
  // Comes before the first ShowRow, since it may change the prefab, and before the column count is
  // read below.
  ArrangeRewards();
  DropDeadRows();
  const size_t columns = container->Need<LayoutGroup>()->columns;
  for (size_t i = 0; ShowRow(i, this); i++) {
    // Scrolls only for the first reward of a line; the others lie beside it.
    if (followsRewards_ && i % columns == 0) RectTransformExtension::FocusAt(scroll, items[i]->Need<Rect>(), 0.25f);
    co_await Wait(0.1f);
  }
}

// In up to three rows, as large as there is room: a few rewards fill the place as well as many.
void ResultPopup::ArrangeRewards() {
  constexpr int kInOneRow = 5, kWithoutScrolling = 15, kMostColumns = 8;
  constexpr float kCell = 200, kLargest = 1.6f;  // design px with its gap, and how much it may grow
  constexpr Vec2 kRoom{1000, 400};
  // An empty list counts as one reward, which keeps the columns and the size above zero.
  const int count = std::max(static_cast<int>(data.size()), 1);
  // Five rewards make one row, six make two rows of three, and 17 three rows of six. With 30 the
  // columns stop at eight, and the rest is reached by scrolling.
  const int rows = count > 2 * kMostColumns ? 3 : count > kInOneRow ? 2 : 1;
  const int columns = std::min((count + rows - 1) / rows, kMostColumns);
  const Vec2 size{columns * kCell, rows * kCell};
  // One reward could grow to twice its size but stops at 1.6. Ten fill 1000 by 400 at scale 1.
  // Eleven need six columns, 1200 wide, so they shrink to 0.83 and take the crowded prefab.
  const float scale = std::min({kRoom.x / size.x, kRoom.y / size.y, kLargest});
  container->Need<LayoutGroup>()->columns = columns;
  scroll->Need<Rect>()->SetSize(size);
  scroll->object->local.scale = {scale, scale};
  scroll->scrollable = count > kWithoutScrolling;
  if (scale < 1) itemPrefab = crowdedPrefab;  // smaller names could not be read
}

void ResultPopup::ReloadScene() {
  // The battle's objects and pools are cleared and the time scale is reset before the home scene
  // loads.
  GameSpawn::Instance()->DeSpawnAll();
  Pool::DestroyAll();
  TimeManager::Instance()->ResetTimeScale(/*useOrigin=*/true);
  SceneLoader::Instance()->LoadHomeScene();
}

}  // namespace Vastel
