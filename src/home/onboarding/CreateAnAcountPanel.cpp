/*
 * Takes a new player from the name to the first cards. AskForName shows the name panel, NameCheck
 * judges the entry, a free name leads to the gift chest, and closing the list of its cards loads
 * the game scene. Each stage starts the next by a callback, and the chest moves the tutorial on as
 * it goes.
 */
#include "home/onboarding/CreateAnAcountPanel.h"

#include "battle/screens/IngameHUD.h"
#include "data/GameRS.h"
#include "data/ItemExtension.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/RewardPopups.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "home/tutorial/TutorialSystem.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(CreateAnAcountPanel, TweenFrame, nameField, confirmButton)
FIELDS(BeginnerGiftPanel, OpenChestX10Popup, skin)

namespace {

std::vector<ItemClaim> Gift() { return ItemExtension::Stack(GameRS::Ins()->Tut->GetBegginerGift()); }

// Returns true only if the panel was put up. A player who has finished the tutorial, or whose name
// is no longer the guest's, isn't asked.
bool AskForName() {
  constexpr float kMenuCamera = 12;  // the battle's waits zoomed in, where the ring of a tap would fill the screen
  if (GameRS::Ins()->Tut->IsTutGameDone || GameRS::Ins()->Profile->pName != ProfileData::GuestName()) return false;
  Camera::Main()->size = kMenuCamera;
  SceneLoader::Instance()->ActiveLoading(false);
  IngameHUD::Instance()->Show<CreateAnAcountPanel>()->nameField->Focus();
  return true;
}

[[maybe_unused]] const bool accountLinked = (Links().askForName = AskForName, true);

}  // namespace

// ---- The name

void CreateAnAcountPanel::AddEvent() {
  confirmButton->AddEvent({this, &CreateAnAcountPanel::ConfirmName});
  nameField->onChanged.Add({this, &CreateAnAcountPanel::OnInputValueChange});
  nameField->onSubmit.Add({this, [this](std::string) { ConfirmName(); }});
  // The field reports only changes, so this first call sets the button for an empty name.
  OnInputValueChange("");
}

void CreateAnAcountPanel::OnInputValueChange(std::string value) {
  confirmButton->SetState(!NameCheck::Trimmed(value).empty(), /*setAlpha=*/true, /*setMat=*/true);
}

void CreateAnAcountPanel::ConfirmName() {
  const std::string name = NameCheck::Trimmed(nameField->text());
  // Submitting from the field doesn't pass through the button, so blank input has to be stopped
  // here too.
  if (name.empty()) return;
  if (name == ProfileData::GuestName()) return Answered(NameCheck::Answer::Taken);  // or it would be asked for again
  nameField->Unfocus();
  // Holds off a second submit while the answer is awaited. Answered lifts it again unless the name
  // was free.
  HUDManager::IgnoreUserInput(true);
  Need<NameCheck>()->Submit(name, {this, &CreateAnAcountPanel::Answered});
}

void CreateAnAcountPanel::Answered(NameCheck::Answer answer) {
  if (answer == NameCheck::Answer::Free) {
    After(1, this, {this, &CreateAnAcountPanel::OpenGift});
    return;
  }
  HUDManager::IgnoreUserInput(false);
  // Other failures just give the input back, with no message, so the player can try again.
  if (answer != NameCheck::Answer::Taken) return;
  nameField->Focus();
  Toast(Language::GetKey("uiname_exists", "This name has exist!"));
}

// It goes when the gift covers it: behind both is an empty battle.
void CreateAnAcountPanel::OpenGift() {
  Hud->Show<BeginnerGiftPanel>({this, [this] { Hide({}, /*instant=*/true); }})->Open();
}

// ---- The gift

void BeginnerGiftPanel::Open() {
  SetData(Gift(), skin);
  TutorialSystem::Instance()->ShowTut(TutorialKey::Tutorial_1, 0);
}

void BeginnerGiftPanel::CardsShown() {
  OpenChestX10Popup::CardsShown();
  TutorialSystem::Instance()->ShowNext();
}

// The list of cards waits for the tutorial: SkipAction is handed to ShowNext instead of being
// called here.
void BeginnerGiftPanel::Finish() { TutorialSystem::Instance()->ShowNext({this, &BeginnerGiftPanel::SkipAction}); }

void BeginnerGiftPanel::SkipAction() {
  afterFrame->SetActive(false);
  // Keeps the chest from being pressed again once the list is up.
  openButton->interactable = false;
  RewardCardPopup* list = Hud->Show<RewardCardPopup>()->UpdateUI(Gift());
  list->AddOnClose({this, [] { SceneLoader::Instance()->ForceLoadGameScene(); }});
}

}  // namespace Vastel
