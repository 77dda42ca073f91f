/*
 * Ties the campaign's recruit board to the lessons of the first battle. What the player does, and
 * the end of a wave, goes to Lessons as a cue. The flags of Lessons in turn decide whether the
 * view button and its dot are shown and whether the usual deal takes place.
 */
#include "battle/flow/Lessons.h"
#include "battle/recruit/CardView.h"
#include "battle/screens/GamePlayUI.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/widgets/ButtonBase.h"
#include "modes/story/StoryMode.h"

namespace Vastel {

FIELDS(StorySetupBoard, SetupBoard, previewEffect, previewNoti)

void StorySetupBoard::AddEvent() {
  SetupBoard::AddEvent();
  SetStatePreview(Lessons().Previewable);
}

void StorySetupBoard::SetStatePreview(bool state) {
  btnPreview->object->SetActive(state);
  // The dot needs both: a visible button and a notice that has not been used up yet.
  if (previewNoti) previewNoti->SetActive(state && Lessons().PreviewNotiable);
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
  // Read after the base has swiped. Only if the board is up then is the notice used up, and the
  // cleared flag keeps SetStatePreview from showing the dot again.
  if (!gamePlay->IsBoardUp) return;
  Lessons().PreviewNotiable = false;
  TurnOffNoti();
}

void StorySetupBoard::EndWave() {
  SetupBoard::EndWave();
  Lessons().tell(LessonCue::WaveEnded);
  if (Lessons().Previewable) TurnOffNoti();
}

// ---- The first battle follows what the player does, and deals its cards by plan

void StorySetupBoard::OnReroll() { Lessons().tell(LessonCue::Rerolled); }
void StorySetupBoard::OnUpSlot() { Lessons().tell(LessonCue::SlotAdded); }
void StorySetupBoard::OnStartWave() { Lessons().tell(LessonCue::WaveBegun); }

void StorySetupBoard::ForceResetCard(bool delay) {
  // While the lessons hold this flag down, the usual deal is dropped and the cards on the board
  // stay.
  if (Lessons().CardSpawnable) SetupBoard::ForceResetCard(delay);
}

void StorySetupBoard::ForceSetCardData(int index) {
  if (Lessons().ForceSpawn) return;
  const auto& team = GameRS::Ins()->Cards->CardUsable();
  // Step 1 deals the team's cards 2, 1 and 3. The index must lie in 0 to 6 and the team needs six
  // cards, since the tables go up to 5; at throws otherwise. There are three picks, so the board
  // may hold no more than three cards.
  const int chosen[] = {c1Value.at(index), c2Value.at(index), c3Value.at(index)};
  for (size_t i = 0; i < cards.size(); i++) cards[i]->SetData(team.at(chosen[i]), /*isActive=*/true);
}

}  // namespace Vastel
