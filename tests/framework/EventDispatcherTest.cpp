/*
 * Checks the event dispatcher by registering member functions of small scene components and
 * reading what the calls leave behind. Listeners append their names to one shared string, so a
 * test sees who was called and in what order. The local Dispatch clears that string before it
 * sends the common key, while a nested dispatch goes straight to the dispatcher and keeps what was
 * heard so far.
 */
#include "Support.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/spare/EventListeners.h"

using namespace Vastel;

namespace {

std::string heard;  // the names of all that were called, in order

struct Listener : Component {
  std::string name;
  // Runs in the middle of a dispatch, after the name is recorded, so a test can change the list or
  // dispatch again from there.
  std::function<void()> also;
  int value = 0;
  EventKey::EventChangePower power;
  void Hear() {
    heard += name;
    if (also) also();
  }
  void HearValue(int v) { value = v; }
  void HearPower(EventKey::EventChangePower p) { power = p; }
};

Listener* Make(const std::string& name) {
  auto* listener = (new SceneObject(name))->Add<Listener>();
  listener->name = name;
  return listener;
}

constexpr int kKey = EventKey::CoinChanged;
void Hear(Listener* listener) { EventDispatcher::Instance()->AddListener(kKey, {listener, &Listener::Hear}); }
void Forget(Listener* listener) { EventDispatcher::Instance()->RemoveListener(kKey, {listener, &Listener::Hear}); }
std::string Dispatch() {
  heard.clear();
  EventDispatcher::Instance()->Dispatch(kKey);
  return heard;
}

}  // namespace

class EventDispatcherTest : public EngineTest {};

TEST_F(EventDispatcherTest, ListsMayChangeWhileTheyRun) {
  Listener *a = Make("A"), *b = Make("B"), *c = Make("C"), *d = Make("D");
  for (Listener* listener : {a, b, c}) Hear(listener);
  // A removes B before its turn and adds D: B is skipped at once, but D waits for the next
  // dispatch.
  a->also = [&] {
    Forget(b);
    Hear(d);
  };
  EXPECT_EQ(Dispatch(), "AC");
  EXPECT_EQ(Dispatch(), "ACD");

  a->also = nullptr;
  // The outer dispatch reaches A and C, the inner one A, C and D, then the outer one goes on to D.
  // Clearing also first keeps the inner dispatch from starting another.
  c->also = [&] {
    c->also = nullptr;
    EventDispatcher::Instance()->Dispatch(kKey);  // is complete before the outer one goes on
  };
  EXPECT_EQ(Dispatch(), "ACACDD");
}

TEST_F(EventDispatcherTest, TheSameListenerIsKeptOnce) {
  Listener *a = Make("A"), *b = Make("B");
  Hear(a);
  Hear(b);
  Hear(a);
  EXPECT_EQ(Dispatch(), "AB");
  Forget(a);
  Forget(a);
  EXPECT_EQ(Dispatch(), "B");

  struct Special : Listener {};
  auto* special = (new SceneObject("S"))->Add<Special>();
  // Special inherits Hear, so this names the same function on the same object as Forget does.
  EventDispatcher::Instance()->AddListener(kKey, {special, &Special::Hear});
  Forget(special);  // the same one, named by its base
  EXPECT_EQ(Dispatch(), "B");
}

TEST_F(EventDispatcherTest, ADeadListenersAddressCanHearAgain) {
  Hear(Make("A"));
  World::Find("A")->DestroyNow();
  game->Step();  // frees the memory, which the next listener gets
  EXPECT_EQ(Dispatch(), "");
  // B dies with no dispatch before C registers; if C gets its address, C must not pass for a
  // listener already entered.
  Hear(Make("B"));
  World::Find("B")->DestroyNow();
  game->Step();
  Hear(Make("C"));
  EXPECT_EQ(Dispatch(), "C");
}

TEST_F(EventDispatcherTest, SendsNumbersAndRecords) {
  Listener* a = Make("A");
  EventDispatcher* events = EventDispatcher::Instance();
  events->AddListener(kKey, {a, &Listener::HearValue});
  events->AddListener<EventKey::EventChangePower>({a, &Listener::HearPower});
  events->AddListener<EventKey::UIdSelected>({a, &Listener::Hear});
  heard.clear();
  events->Dispatch(kKey, -30);
  // Nobody listens for GemChanged, so 5 must not replace -30; UIdSelected is not sent, so heard
  // stays empty.
  events->Dispatch(EventKey::GemChanged, 5);
  events->Dispatch(EventKey::EventChangePower{10, 25});
  EXPECT_EQ(a->value, -30);
  EXPECT_EQ(a->power.OldPower, 10);
  EXPECT_EQ(a->power.NewPower, 25);
  EXPECT_EQ(heard, "");
}

TEST_F(EventDispatcherTest, AHundredListenersAllocateNothing) {
  for (int i = 0; i < 100; i++) {
    Listener* listener = Make("L");
    EventDispatcher::Instance()->AddListener(kKey, {listener, &Listener::HearValue});
  }
  Allocations allocations;
  EventDispatcher::Instance()->Dispatch(kKey, 1);
  EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(EventDispatcherTest, AListenerComponentHearsWhileItIsActiveOrThere) {
  auto* ear = new SceneObject("ear");
  ear->Add<EvenDisableListener>()->SetListener(kKey, {Make("A"), &Listener::Hear});
  ear->Add<EventDestroyListener>()->SetListener(kKey, {Make("B"), &Listener::Hear});
  EXPECT_EQ(Dispatch(), "AB");
  // A leaves the list while the object is inactive and joins behind B on its return, hence BA.
  ear->SetActive(false);
  EXPECT_EQ(Dispatch(), "B");
  ear->SetActive(true);
  EXPECT_EQ(Dispatch(), "BA");
  ear->DestroyNow();
  EXPECT_EQ(Dispatch(), "");
}
