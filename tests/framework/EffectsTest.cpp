#include "Support.h"
#include "framework/core/PoolManager.h"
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
  path->indexStart = 2;
  path->StartMove();
  EXPECT_EQ(path->rectMove->Position(), (Vec2{10, 10}));
  game->Play(1.5f);  // the long side, back to the first point
  EXPECT_NEAR(path->rectMove->Position().y, 0, 0.2f);
  EXPECT_LT(path->rectMove->Position().x, 2);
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
    EXPECT_EQ(copy, first);
    copy->Get<AutoDestroy>()->StartAutoDestroy(1, AutoDestroy::HideType::Pool);
    game->Play(0.9f);
    EXPECT_TRUE(copy->IsActive());
    game->Play(0.2f);
    EXPECT_FALSE(copy->IsActive());
  }
}

TEST_F(EffectsTest, GreyTextsGetTheirColourBack) {
  auto* cell = At({})->Add<GreyG>();
  cell->txt.push_back(At({})->Add<Text>());
  const Color gold = cell->txt[0]->color = Color::Hex(0xffc93c);
  for (bool grey : {true, true, false}) {
    cell->Action(grey);
    EXPECT_EQ(cell->txt[0]->color == gold, !grey);
  }
}

TEST_F(EffectsTest, TouchesPassThroughTheClearPartsOfAPicture) {
  auto* disc = At({})->Add<Image>();
  disc->sprite = "disc";  // it lies low in its box
  disc->size = {128, 128};
  EXPECT_TRUE(disc->Covers({60, 60}));
  disc->object->Add<HitTestMinimumThreshold>();
  game->Step();
  const std::pair<Vec2, bool> touches[] = {
      {{0, 0}, true}, {{60, 60}, false}, {{0, -55}, true}, {{0, 55}, false}, {{0, -70}, false}};
  for (auto [place, hits] : touches) EXPECT_EQ(disc->Covers(place), hits) << place.x << ", " << place.y;
}

}  // namespace Vastel
