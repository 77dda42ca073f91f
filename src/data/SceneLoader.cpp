/*
 * Leads from scene to scene with routines that cover the screen, load the next scene and let it
 * take over. A trip home also loads the battle's scene and holds it in gameScene_ without
 * activating it, so that LoadGameScene later only has to let it go. The current trip is kept in
 * loading_, and a new one stops it first.
 */
#include "data/SceneLoader.h"

#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"

namespace Vastel {

void SceneLoader::LoadHomeScene(Callback<> onFadeOut) {
  loading_.Stop();
  loading_ = Start(ToHome(onFadeOut));
}

Routine SceneLoader::ToHome(Callback<> onFadeOut) {
  constexpr float kSettle = 1;  // seconds in which the battle is prepared behind the curtain
  Cover();
  // A wait in game time might never end, since a battle can leave Time::scale at 0.
  co_await WaitReal(kFade);
  auto load = World::Load(static_cast<int>(SceneIndex::Home), /*additive=*/false, /*allowActivation=*/false);
  while (!load->ready) co_await NextFrame();
  load->allowActivation = true;
  GameSceneNull();  // a waiting battle ends with the old scenes
  co_await WaitReal(kFade);
  Time::scale = 1;  // nothing at home could end a pause that the battle left behind
  // A failing callback must not end the routine, or the curtain would stay down.
  onFadeOut.Try("home scene");
  PreloadGameScene();
  co_await WaitReal(kSettle);
  ActiveLoading(false);
}

void SceneLoader::PreloadGameScene() {
  gameScene_ = World::Load(static_cast<int>(SceneIndex::Game), /*additive=*/true, /*allowActivation=*/false);
}

// The routine covers the way in, while the scene can't be found yet; the name covers the battle
// itself.
bool SceneLoader::IsBattleUnderWay() const { return toGame_.Running() || World::FindScene(kGameScene); }

void SceneLoader::LoadGameScene() {
  if (IsBattleUnderWay()) return;
  CompleteAllTweens();
  KillAllTweens();  // also those that the ends of the others began
  loading_.Stop();
  // Kept a second time, because loading_ alone doesn't tell where the trip leads.
  loading_ = toGame_ = Start(ToGame());
}

Routine SceneLoader::ToGame() {
  constexpr float kRest = 0.5f;
  Cover();
  co_await WaitReal(kRest);
  // None waits if home never prepared one or GameSceneNull let it go; it is then loaded here.
  if (!gameScene_) PreloadGameScene();
  gameScene_->allowActivation = true;
  // The pools are filled before the scene is first asked whether it is done, so the event below
  // never goes out ahead of them.
  GameRS::Ins()->Preload->PreloadIngame();
  while (!gameScene_->done) co_await NextFrame();
  gameScene_ = nullptr;
  Dispatch(EventKey::OnLoadGameScene);
  // The battle was added beside home, so home has to be unloaded by hand, and only once the battle
  // stands. This routine leaves the curtain down.
  if (World::FindScene(kHomeScene)) World::Unload(kHomeScene);
}

void SceneLoader::ForceLoadGameScene() { LoadSceneAsyn(SceneIndex::Game); }

void SceneLoader::LoadLoginScene(Callback<> onFadeOut, bool loadAsyn) {
  if (loadAsyn) return LoadSceneAsyn(SceneIndex::Login, onFadeOut);
  World::LoadNow(static_cast<int>(SceneIndex::Login));
  GameSceneNull();
}

void SceneLoader::LoadSceneAsyn(SceneIndex scene, Callback<> onFadeOut) {
  loading_.Stop();
  loading_ = Start(ToScene(scene, onFadeOut));
}

Routine SceneLoader::ToScene(SceneIndex scene, Callback<> onFadeOut) {
  Cover();
  co_await WaitReal(kFade);
  auto load = World::Load(static_cast<int>(scene), /*additive=*/false, /*allowActivation=*/false);
  while (!load->ready) co_await NextFrame();
  load->allowActivation = true;
  GameSceneNull();  // a waiting battle ends with the old scenes
  if (scene != SceneIndex::Game) ActiveLoading(false);
  co_await WaitReal(kFade);
  onFadeOut.Try("new scene");
}

void SceneLoader::Cover() {
  ActiveLoading(true);
  LoadingsText();
}

void SceneLoader::ActiveLoading(bool status) {
  HUDManager::IgnoreUserInput(status);
  ShowCurtain(status);
}

void SceneLoader::ShowCurtain(bool status) {
  HUDManager::SetCurtain(status);
  loadGroup->SetActive(status);
  // The group switches at once but the colour takes kFade, which is why the trips wait after Cover
  // before they load.
  Change(fade, &fade->color.a, status ? 1 : 0, kFade).Real();
}

void SceneLoader::LoadingsText() {
  // A run that was stopped midway may have left a crystal in the air.
  for (SceneObject* crystal : loadings) crystal->local.position.y = 0;
  loadGroup->SetActive(true);
  jumps_.Stop();
  jumps_ = Start(JumpInTurn());
}

Routine SceneLoader::JumpInTurn() {
  constexpr int kPasses = 3;
  constexpr float kHeight = 10, kUp = 0.05f, kBeat = 0.1f;
  co_await WaitReal(2 * kBeat);
  for (int pass = 0; pass < kPasses; pass++) {
    for (size_t i = 0; i < loadings.size(); i++) {
      moveTween_.Kill();
      // Up and back take 0.05 seconds each, which fills one beat, so the next crystal starts as
      // this one lands. With 3 crystals a pass lasts 0.4 seconds: three beats and one of rest.
      moveTween_ = MoveLocalY(loadings[i], kHeight, kUp).Repeat(2, Loop::Yoyo).Real();
      co_await WaitReal(kBeat);
    }
    co_await WaitReal(kBeat);
  }
  for (SceneObject* crystal : loadings) crystal->local.position.y = 0;
}

FIELDS(SceneLoader, Component, fade, loadings, loadGroup)

}  // namespace Vastel
