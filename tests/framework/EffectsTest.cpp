/*
 * Checks visual helpers: objects that move or turn by themselves, pooled effects, particles,
 * greyed texts, and pictures that fit their text or let touches through. The tests place bare
 * objects with At, fill in the component's fields by hand, let time pass with game->Play or
 * game->Step and look at the result. Those that need a prefab write it with WriteContent first.
 */
#include "Support.h"
#include "engine/ui/Input.h"
#include "framework/core/PoolManager.h"
#include "framework/spare/EngineHelper.h"
#include "framework/spare/ScreenEffects.h"
#include "framework/widgets/UIHelper.h"
#include "framework/widgets/UiEffects.h"

namespace Vastel {

class EffectsTest : public EngineTest {
 protected:
  static SceneObject* At(Vec2 position) {
    auto* object = new SceneObject("point");
    object->SetPosition(position);
    return object;
  }
};

TEST_F(EffectsTest, ASparkRunsAroundAClosedPath) {
  auto* path = At({})->Add<PathMoveOnUI>();
  for (Vec2 corner : {Vec2{0, 0}, {10, 0}, {10, 10}}) path->rects.push_back(At(corner));
  path->rectMove = At({5, 5});
  path->speed = 10;
  // Starts at the last corner, so the first edge is the closing one, about 14.1 long. At speed 10
  // it takes about 1.41 s, so after 1.5 s the spark has just left the first point.
  path->indexStart = 2;
  path->StartMove();
  EXPECT_EQ(path->rectMove->Position(), (Vec2{10, 10}));
  game->Play(1.5f);  // the long side, back to the first point
  EXPECT_NEAR(path->rectMove->Position().y, 0, 0.2f);
  EXPECT_LT(path->rectMove->Position().x, 2);
  // 25 units in all: past the first edge and the 10 units of the second, so x is 10 again.
  game->Play(1);
  EXPECT_NEAR(path->rectMove->Position().x, 10, 1);
}

TEST_F(EffectsTest, WhatEndsByItselfGoesBackToItsPoolEachTime) {
  WriteContent("Prefabs/Ring", R"({"AutoDestroy": {}})");
  SceneObject* original = Assets::Template<AutoDestroy>("Prefabs/Ring")->object;
  SceneObject* first = nullptr;
  for (int i = 0; i < 2; i++) {
    SceneObject* copy = Pool::Spawn(original);
    if (i == 0) first = copy;
    // In the second round this proves that the copy went back to the pool, as a new object would
    // differ. Its timer must also start afresh, or it would be gone before 0.9 s.
    EXPECT_EQ(copy, first);
    copy->Get<AutoDestroy>()->StartAutoDestroy(1, AutoDestroy::HideType::Pool);
    game->Play(0.9f);
    EXPECT_TRUE(copy->IsActive());
    game->Play(0.2f);
    EXPECT_FALSE(copy->IsActive());
  }
}

TEST_F(EffectsTest, SparksPlayWhereTheyAreWanted) {
  const auto* camera = At({})->Add<Camera>();
  auto sparks = [] {
    auto* made = At({5, 5})->Add<Particles>();
    // Stopped and cleared, so that playing later can only come from the touch or from the holder.
    made->Stop(/*clear=*/true);
    return made;
  };
  Particles *touched = sparks(), *held = sparks();
  touched->object->Add<TouchFX>();
  auto* holder = At({})->Add<EffectContainer>();
  holder->effect = held;
  game->Step();
  EXPECT_FALSE(touched->IsPlaying());
  Input::PressAt({100, 200});
  game->Step();
  EXPECT_TRUE(touched->IsPlaying());
  EXPECT_EQ(touched->object->Position(), camera->ToWorld({100, 200}));
  EXPECT_FALSE(held->IsPlaying());
  holder->Play();
  EXPECT_TRUE(held->IsPlaying());
}

TEST_F(EffectsTest, ATrailIsGoneWhileItsObjectJumps) {
  auto* trail = At({})->Add<Particles>();
  trail->loop = true;
  game->Step();
  EngineHelper::HideTrail(trail);
  EXPECT_FALSE(trail->IsPlaying());
  // Takes effect late: the trail is still off after one step and plays again by the third.
  EngineHelper::ShowTrail(trail);
  game->Step();
  EXPECT_FALSE(trail->IsPlaying());
  game->Step();
  game->Step();
  EXPECT_TRUE(trail->IsPlaying());
}

TEST_F(EffectsTest, GreyTextsGetTheirColourBack) {
  auto* cell = At({})->Add<GreyG>();
  cell->txt.push_back(At({})->Add<Text>());
  const Color gold = cell->txt[0]->color = Color::Hex(0xffc93c);
  // Grey is set twice in a row on purpose: if the second call stored the current colour as the
  // original, gold would be lost.
  for (bool grey : {true, true, false}) {
    cell->Action(grey);
    EXPECT_EQ(cell->txt[0]->color == gold, !grey);
  }
}

TEST_F(EffectsTest, PicturesMoveByThemselves) {
  auto* turning = At({})->Add<AutoRotate>();
  turning->igroneScaleTime = true;
  // A float of this size has steps of 8, so the small turn of one frame would vanish if it were
  // simply added.
  turning->object->local.rotation = -1e8f;  // for months
  auto* frame = At({});
  // Off while the corners are filled in, so that the component starts with all of them set.
  frame->SetActive(false);
  auto* around = frame->Add<UiEffectMoving>();
  for (auto [corner, place] : {std::pair{&around->originPos, Vec2{0, 0}},
                               {&around->pos23, Vec2{5, 0}},
                               {&around->pos34, Vec2{5, 5}},
                               {&around->pos41, Vec2{0, 5}},
                               {&around->pos12, Vec2{}}})
    *corner = At(place);
  around->timeMovePerEdge = 1;
  frame->SetActive(true);
  auto* sliding = At({})->Add<Image>()->object->Add<ScrollBG>();
  sliding->origin = {1, 0};
  auto* shining = At({})->Add<Image>();
  shining->object->Add<AutoStartShinyEffect>();
  game->Play(0.5f);
  EXPECT_EQ(shining->flash, 0);
  game->Play(1);
  // At 1 s per edge, 1.5 s is one whole edge to (5, 0) and half of the next towards (5, 5).
  EXPECT_NEAR(frame->Position().x, 5, 0.01f);
  EXPECT_NEAR(frame->Position().y, 2.5f, 0.3f);
  EXPECT_GT(sliding->Need<Image>()->offset.x, 0.5f);
  EXPECT_EQ(sliding->Need<Image>()->offset.y, 0);
  game->Play(0.65f);
  EXPECT_GT(shining->flash, 0);
  // With igroneScaleTime set, the turning goes on while game time stands still.
  Time::scale = 0;
  const float before = turning->object->local.rotation;
  game->Play(0.5f);
  EXPECT_LT(turning->object->local.rotation, before);
}

TEST_F(EffectsTest, RingsSpreadFromAPool) {
  WriteContent("Prefabs/Ring", R"({"Image": {}})");
  auto* source = new SceneObject("source");
  source->SetActive(false);
  auto* spread = source->Add<SpreadEffectUI>();
  spread->effectPrefab = Assets::Template<Image>("Prefabs/Ring")->object;
  spread->parrent = At({});
  spread->UpdateUI(true);
  game->Play(5);
  // Five seconds of spreading leave at most three rings, so old ones are used again instead of
  // piling up.
  EXPECT_LE(spread->parrent->children().size(), 3u);
  EXPECT_GT(spread->parrent->children().back()->local.scale.x, 1);
}

TEST_F(EffectsTest, AGroundIsAsWideAsItsText) {
  auto* ground = At({})->Add<ImageFixText>();
  ground->myRect = At({})->Add<Rect>();
  ground->myText = At({})->Add<Text>();
  ground->startValue = 400;
  // "Zone 7" keeps the startValue of 400, and one more character adds 50. The height stays at 68.
  for (auto [text, width] : {std::pair{"Zone 7", 400}, {"Zone 10", 450}}) {
    ground->SetText(text);
    EXPECT_EQ(ground->myRect->sizeDelta(), Vec2(width, 68));
  }
}

TEST_F(EffectsTest, TouchesPassThroughTheClearPartsOfAPicture) {
  auto* disc = At({})->Add<Image>();
  disc->sprite = "disc";  // it lies low in its box
  disc->size = {128, 128};
  // The box reaches 64 to each side, so without the threshold even its clear corner counts as hit.
  EXPECT_TRUE(disc->Covers({60, 60}));
  disc->object->Add<HitTestMinimumThreshold>();
  game->Step();
  // The same corner is now let through. The points at -55 and 55 differ because the disc lies low,
  // and -70 is outside the box altogether.
  const std::pair<Vec2, bool> touches[] = {
      {{0, 0}, true}, {{60, 60}, false}, {{0, -55}, true}, {{0, 55}, false}, {{0, -70}, false}};
  for (auto [place, hits] : touches) EXPECT_EQ(disc->Covers(place), hits) << place.x << ", " << place.y;
}

}  // namespace Vastel
