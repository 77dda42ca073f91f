/*
 * Plays the story as one routine, Tell: each picture is set up under an opaque mask, the mask
 * clears while the picture shrinks back to scale 1, the text is typed, and after a hold the next
 * turn begins. A tap completes the text tween, which ends the routine's wait for it. The last
 * picture and the skip button both lead to DeActive, which stores the progress and loads the game
 * scene.
 */
#include "home/onboarding/PopupIntro.h"

#include "data/GameRS.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/Transitions.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"

namespace Vastel {

RECORD(IntroScene, picture, keyTitle, title, keyText, text)
FIELDS(PopupIntro, Component, scenes, rectScene, txtTitle, txtDes, imgMask, btnChangeScene, btnSkip, txtSkip, pages)

namespace {

constexpr float kDawn = 3, kPageTurn = 1, kTyping = 2, kHold = 3, kDusk = 0.5f;  // seconds

// False when there is no such prefab, so the caller can tell that no story began.
bool TellStory() {
  constexpr const char* kPath = "Prefabs/IntroPopup";
  PopupIntro* intro = Assets::Exists(kPath) ? Instantiate(Assets::Template<PopupIntro>(kPath)) : nullptr;
  if (intro) intro->Active();
  return intro;
}

// Runs during static initialization, so whoever calls through Links() needs no include of this
// class.
[[maybe_unused]] const bool introLinked = (Links().tellStory = TellStory, true);

}  // namespace

void PopupIntro::Active() {
  btnChangeScene->AddEvent({this, &PopupIntro::EventChangeScene});
  btnSkip->AddEvent({this, &PopupIntro::DeActive});
  btnSkip->object->SetActive(false);
  // The skip button appears after 3 seconds, just when the first picture has cleared.
  After(kDawn, this, {this, [this] { btnSkip->object->SetActive(true); }});
  imgMask->color.a = 1;
  telling_ = Start(Tell());
}

Routine PopupIntro::Tell() {
  // Grows the old picture to 3 times its size while the mask closes, so that ChangerScene swaps it
  // unseen.
  constexpr float kClose = 3;  // the scale at which one picture gives way to the next
  for (currentScene = 0; currentScene < std::ssize(scenes); currentScene++) {
    if (currentScene > 0) {
      PlaySound("page");
      Zoom(kClose, /*maskAlpha=*/1, kPageTurn);
      co_await WaitReal(kPageTurn);
    }
    ChangerScene();
    const float fade = currentScene == 0 ? kDawn : kPageTurn;
    Zoom(1, /*maskAlpha=*/0, fade);
    co_await WaitReal(fade);
    tweenTextAnimation_ = RichTextReveal::DoText(txtDes, kTyping).Real();
    while (tweenTextAnimation_.Exists()) co_await NextFrame();
    txtDes->visible = -1;
    if (currentScene == 0) BlinkSkip();
    co_await WaitReal(kHold);
  }
  // DeActive stops telling_. The handle is emptied first, or the routine would stop itself in the
  // middle of that call.
  telling_ = {};
  DeActive();
}

void PopupIntro::ChangerScene() {
  const IntroScene& scene = scenes[currentScene];
  for (SceneObject* picture : rectScene->children()) picture->SetActive(picture->name.str() == scene.picture);
  for (int i = 0; i < std::ssize(pages); i++) pages[i]->color = i == currentScene ? Palette::Gold : Palette::Violet;
  txtTitle->text = Language::GetKey(scene.keyTitle, scene.title);
  txtDes->text = Language::GetKey(scene.keyText, scene.text);
  // Hides the new text until the reveal begins; Tell sets -1 once it is typed.
  txtDes->visible = 0;
}

void PopupIntro::BlinkSkip() {
  constexpr float kBlink = 0.5f;  // seconds
  txtSkip->alpha = 0;
  Change(txtSkip, &txtSkip->alpha, 1, kBlink).Repeat(-1, Loop::Yoyo).Real();
}

void PopupIntro::Zoom(float scale, float maskAlpha, float seconds) {
  // A skip can come in the middle of a zoom, and two tweens must not write the same scale or
  // alpha.
  KillTweens(rectScene);
  KillTweens(imgMask->object);
  Scale(rectScene, scale, seconds).With(Ease::Linear).Real();
  Change(imgMask, &imgMask->color.a, maskAlpha, seconds).With(Ease::Linear).Real();
}

// It darkens into the loading curtain, and ends with its scene.
void PopupIntro::DeActive() {
  btnSkip->interactable = false;
  telling_.Stop();
  KillTweens(txtSkip->object);
  GameRS::Ins()->Tut->IsIntro = true;
  SaveNow();
  // The target is the present scale, so the picture freezes and only the mask moves. The scene is
  // loaded after the same half second.
  Zoom(rectScene->local.scale.x, /*maskAlpha=*/1, kDusk);
  After(kDusk, this, {this, [] { SceneLoader::Instance()->ForceLoadGameScene(); }});
}

}  // namespace Vastel
