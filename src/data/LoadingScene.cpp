#include "data/LoadingScene.h"

#include "data/SceneLoader.h"
#include "engine/content/Fields.h"

namespace Vastel {

// A little more than the screen shows, so that it never waits for the game.
void LoadingScene::WhenCreated() {
  constexpr int kSlowestScreen = 60, kSpare = 5;  // frames a second
  Screen::targetFrameRate = std::max(Screen::refreshRate, kSlowestScreen) + kSpare;
}

void LoadingScene::WhenStarted() {
  constexpr float kDelay = 0.2f;  // seconds
  logo->color.a = 0;
  After(kDelay, this, {this, &LoadingScene::ShowLogo});
}

void LoadingScene::ShowLogo() { Start(Logo()); }

Routine LoadingScene::Logo() {
  constexpr float kFadeIn = 0.8f, kShown = 1.5f, kFadeOut = 0.5f, kLeave = 0.3f;  // seconds
  Change(logo, &logo->color.a, 1, kFadeIn).With(Ease::Linear);
  co_await Wait(kShown);
  Change(logo, &logo->color.a, 0, kFadeOut).With(Ease::Linear);
  co_await Wait(kLeave);
  World::Load(static_cast<int>(SceneIndex::Login));
}

FIELDS(LoadingScene, Component, logo)

}  // namespace Vastel
