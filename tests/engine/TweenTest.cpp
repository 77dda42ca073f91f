/*
 * Checks tweens, which move or turn an object over time, and the delayed calls that are run and
 * completed along with them. The tests start them on an object from Make(), let time pass with
 * game->Play or game->Step, and look at where the object stands. Where the callbacks matter, calls
 * counts them.
 */
#include "Support.h"
#include "engine/core/Tween.h"

using namespace engine;

class TweenTest : public EngineTest {
 protected:
  SceneObject* Make() { return new SceneObject("o"); }
  int calls = 0;
};

TEST_F(TweenTest, LoopsEndWhereTheyShould) {
  struct Case {
    int times;
    Loop kind;
    float end;
  };
  // Restart ends each leg at 10. Yoyo turns back on every second leg, so two legs end at 0 and
  // three at 10. Incremental adds 10 with each leg, which makes 30 after three.
  for (Case c : {Case{1, Loop::Restart, 10}, Case{3, Loop::Restart, 10}, Case{2, Loop::Yoyo, 0},
                 Case{3, Loop::Yoyo, 10}, Case{3, Loop::Incremental, 30}}) {
    SceneObject* o = Make();
    calls = 0;
    MoveLocalX(o, 10, 0.1f).Repeat(c.times, c.kind).Then([this] { calls++; });
    game->Play(0.5f);
    EXPECT_NEAR(o->local.position.x, c.end, 1e-4) << c.times << " legs";
    EXPECT_EQ(calls, 1);
  }
}

TEST_F(TweenTest, AWayThatTakesNoTimeIsOverAtOnce) {
  // NaN needs its own care: a test such as seconds <= 0 is false for it.
  for (float seconds : {0.0f, -1.0f, 1e-30f, std::nanf("")}) {
    SceneObject* o = Make();
    calls = 0;
    MoveLocalX(o, 10, seconds).Then([this] { calls++; });
    game->Step();
    EXPECT_EQ(o->local.position.x, 10) << seconds;
    EXPECT_EQ(calls, 1) << seconds;
  }
}

TEST_F(TweenTest, AnEndlessOneMovesAsSmoothlyAfterHoursAsAtFirst) {
  SceneObject* o = Make();
  MoveLocalX(o, 10, 1).With(Ease::Linear).Repeat(-1, Loop::Yoyo);
  // 0.1 s at this scale is 10000 s, an even number of one-second legs, so the object sets out
  // upwards again. A float near 10000 has steps of about 0.001, so steps of 1e-4 added to such a
  // total would be lost.
  Time::scale = 1e5f;
  game->Step(0.1f);  // nearly three hours
  Time::scale = 1;
  const float before = o->local.position.x;
  for (int i = 0; i < 100; i++) game->Step(1e-4f);
  // 100 steps of 1e-4 s at 10 units a second make 0.1.
  EXPECT_NEAR(o->local.position.x - before, 0.1f, 1e-3f);
}

TEST_F(TweenTest, KillIsSilentAndCompleteJumpsAndCalls) {
  SceneObject* o = Make();
  Tween killed = MoveLocalX(o, 10, 1).Then([this] { calls++; });
  game->Play(0.1f);
  killed.Kill();
  float stopped = o->local.position.x;
  game->Play(0.1f);
  EXPECT_EQ(o->local.position.x, stopped);
  EXPECT_EQ(calls, 0);

  Tween done = MoveLocalX(o, 10, 1).Then([this] { calls++; });
  done.Complete();
  EXPECT_EQ(o->local.position.x, 10);
  EXPECT_EQ(calls, 1);
  // Completing a finished tween again does nothing, so the callback is not repeated.
  done.Complete();
  EXPECT_EQ(calls, 1);
}

TEST_F(TweenTest, DelayedCallsCountRealTimeAndObjectsTweensDoNotTouchThem) {
  SceneObject* o = Make();
  Time::scale = 0;
  After(0.1f, o, [this] { calls++; });
  // Real(false) counts game time, which stands still at scale 0, so these 10 are never added. The
  // call above counts real time and comes.
  After(0.1f, o, [this] { calls += 10; }).Real(false);
  MoveLocalX(o, 10, 0.1f);
  // Finishes the move at once but leaves both delayed calls waiting, although they belong to the
  // same object.
  CompleteTweens(o);
  EXPECT_EQ(o->local.position.x, 10);
  game->Play(0.3f);
  EXPECT_EQ(calls, 1);
}

TEST_F(TweenTest, CompleteAllRunsPendingCallsAndKeepsWhatTheyStart) {
  SceneObject* o = Make();
  After(5, o, [this, o] {
    calls++;
    // Started while CompleteAllTweens runs, so it must neither be completed with the rest nor be
    // dropped. It comes in its own time, which takes calls from 1 to 11.
    After(0.1f, o, [this] { calls += 10; });
  });
  // An endless tween has no last leg, yet CompleteAllTweens must still return.
  MoveLocalX(o, 10, 1).Repeat(-1);
  CompleteAllTweens();
  EXPECT_EQ(calls, 1);
  game->Play(0.3f);
  EXPECT_EQ(calls, 11);
}

TEST_F(TweenTest, EndsSilentlyWithItsTarget) {
  SceneObject* o = Make();
  MoveLocalX(o, 10, 0.1f).Then([this] { calls++; });
  o->DestroyNow();
  game->Play(0.3f);
  EXPECT_EQ(calls, 0);
}

TEST_F(TweenTest, OldestFirstWithinAFrame) {
  std::string order;
  SceneObject* o = Make();
  After(0.05f, o, [&order] { order += "a"; });
  After(0.02f, o, [&order] { order += "b"; });
  After(0.05f, o, [&order] { order += "c"; });
  // All three fall due within this one step. They run in the order they were started, not by due
  // time, or "b" would come first.
  game->Step(0.1f);
  EXPECT_EQ(order, "abc");
}

TEST_F(TweenTest, PathsPassTheirPointsAndTurnTakesTheShortWay) {
  SceneObject* o = Make();
  // The two legs are equally long, so the middle point is reached at half time.
  MoveAlong(o, {{1, 1}, {2, 0}}, 1);
  game->Play(0.5f);
  EXPECT_NEAR(Distance(o->Position(), {1, 1}), 0, 0.05f);
  game->Play(0.6f);
  EXPECT_NEAR(Distance(o->Position(), {2, 0}), 0, 1e-4);
  o->local.rotation = 170;
  // The short way is 20 degrees up through 180; the long one would fall by 340. So halfway the
  // angle must be above 170.
  TurnTo(o, -170, 0.2f);
  game->Play(0.1f);
  EXPECT_GT(o->local.rotation, 170);
}
