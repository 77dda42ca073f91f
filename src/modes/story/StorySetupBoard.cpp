#include "battle/recruit/CardView.h"
#include "battle/screens/GamePlayUI.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/widgets/ButtonBase.h"
#include "home/tutorial/GameTutorialSystem.h"
#include "modes/story/StoryMode.h"

namespace Vastel {

FIELDS(StorySetupBoard, SetupBoard, previewEffect, previewNoti)

namespace {

bool IsFirstBattle() { return !GameRS::Ins()->Tut->IsTutGameDone; }
bool IsLesson(Tutorial1Step step) { return IsFirstBattle() && GameTutorialSystem::currentStep == step; }

}  // namespace

void StorySetupBoard::AddEvent() {
  SetupBoard::AddEvent();
  SetStatePreview(GameTutorialSystem::Previewable);
}

void StorySetupBoard::SetStatePreview(bool state) {
  btnPreview->object->SetActive(state);
  if (previewNoti) previewNoti->SetActive(state && GameTutorialSystem::PreviewNotiable);
}

void StorySetupBoard::TurnOffNoti() {
  if (previewNoti) previewNoti->SetActive(false);
}

void StorySetupBoard::EffectPreview() {
  if (!previewEffect) return;
  previewEffect->object->SetActive(true);
  previewEffect->Play();
}

void StorySetupBoard::ForceSwipeChange() {
  SetupBoard::ForceSwipeChange();
  if (!gamePlay->IsBoardUp) return;
  GameTutorialSystem::PreviewNotiable = false;
  TurnOffNoti();
}

void StorySetupBoard::EndWave() {
  SetupBoard::EndWave();
  GameTutorialSystem::EndWave();
  if (GameTutorialSystem::Previewable) TurnOffNoti();
}

// ---- The first battle follows what the player does, and deals its cards by plan

void StorySetupBoard::OnReroll() {
  if (IsLesson(Tutorial1Step::Step7)) GameTutorialSystem::ShowS7AfterRefresh();
}

void StorySetupBoard::OnUpSlot() {
  if (IsLesson(Tutorial1Step::Step5)) GameTutorialSystem::ShowS5AfterExpend();
}

void StorySetupBoard::OnStartWave() {
  if (IsFirstBattle()) GameTutorialSystem::HideS4StartGameBoard();
}

void StorySetupBoard::ForceResetCard(bool delay) {
  if (GameTutorialSystem::CardSpawnable) SetupBoard::ForceResetCard(delay);
}

void StorySetupBoard::ForceSetCardData(int index) {
  if (GameTutorialSystem::ForceSpawn) return;
  const auto& team = GameRS::Ins()->Cards->CardUsable();
  const int chosen[] = {c1Value.at(index), c2Value.at(index), c3Value.at(index)};
  for (size_t i = 0; i < cards.size(); i++) cards[i]->SetData(team.at(chosen[i]), true);
}

}  // namespace Vastel
