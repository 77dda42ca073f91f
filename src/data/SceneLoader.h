#pragma once
#include <memory>
#include <vector>

#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Singleton.h"

namespace Vastel {

enum class SceneIndex { Vastel, Login, Home, Game };

// Leads from scene to scene behind a curtain. While the player is at home, the battle already waits.
class SceneLoader : public SingletonBindAlive<SceneLoader> {
 public:
  static constexpr const char* kHomeScene = "3_Home";
  static constexpr const char* kGameScene = "4_Game";

  Ref<Image> fade;                         // the curtain
  std::vector<Ref<SceneObject>> loadings;  // crystals that jump one after the other
  Ref<SceneObject> loadGroup;

  void LoadHomeScene(Callback<> onFadeOut = {});
  bool IsBattleUnderWay() const;  // it runs, or the player is on the way into it
  void LoadGameScene();           // from home into the battle that waits; nothing while one is under way
  void ForceLoadGameScene();      // without a home scene
  void LoadLoginScene(Callback<> onFadeOut = {}, bool loadAsyn = true);
  void LoadSceneAsyn(SceneIndex scene, Callback<> onFadeOut = {});
  void PreloadGameScene();
  void GameSceneNull() { gameScene_ = nullptr; }  // somebody else replaced the scenes
  void ActiveLoading(bool status);
  void ShowCurtain(bool status);  // behind it nothing happens; a battle lifts it when it has something to show
  void LoadingsText();

 private:
  static constexpr float kFade = 0.2f;  // seconds
  void Cover();
  Routine ToHome(Callback<> onFadeOut);
  Routine ToGame();
  Routine ToScene(SceneIndex scene, Callback<> onFadeOut);
  Routine JumpInTurn();

  RoutineRef loading_, jumps_;
  RoutineRef toGame_;                     // the last `loading_` that led into a battle
  std::shared_ptr<SceneLoad> gameScene_;  // the battle that waits
  Tween moveTween_;
};

}  // namespace Vastel
