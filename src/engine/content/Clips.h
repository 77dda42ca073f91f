#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"

namespace engine {

// Something that a clip tells at one of its times: "attack", "end".
struct ClipEvent {
  float at = 0;  // seconds in the clip
  Name name;
};

// How one part of a figure lies in the course of a clip. It eases from each time to the next.
struct ClipTrack {
  Figure::Part part = Figure::Whole;
  std::vector<std::array<float, 3>> move;   // time, x, y in units of the art's 128
  std::vector<std::array<float, 2>> turn;   // time, degrees
  std::vector<std::array<float, 3>> scale;  // time, x, y
  bool even = false;                        // at an even pace instead of eased
};

// One movement of a figure and what happens in it.
struct Clip {
  Name name;
  float length = 1;  // seconds
  std::vector<ClipEvent> events;
  std::vector<ClipTrack> tracks;
};

// The clips that a kind of figure shares, from content/Datas/Clips.
class ClipSet : public DataAsset {
 public:
  std::vector<Clip> clips;
  Ref<ClipSet> parent;  // has the clips that this one lacks
  const Clip* Find(Name name) const;
  void WhenLoaded() override;
};

// Plays clips on a figure, one at a time, and tells their events: in the order of their times, on every round of a
// loop, and all that a long frame passes. A clip that is replaced drops its pending events, and on an inactive object
// nothing plays. Who is told may start another clip or take the object away.
class ClipPlayer : public Component {
 public:
  Ref<ClipSet> clips;
  Optional<Figure> figure;  // the one it moves; its own object's or the first below it when not named
  Name start;               // played in a loop whenever the object becomes active
  float speed = 1;
  float phase = 0;  // seconds by which loops look later than others, so that a crowd does not march

  void Play(Name clip, bool loop = false);
  // Follows when `delay` seconds of the current clip are over, counted from its start; 0: when it ends.
  void Queue(Name clip, bool loop = false, float delay = 0);
  void Stop();           // the figure stands as it was drawn
  Name Current() const;  // empty when nothing plays: a finished clip is no longer playing
  bool IsLooping() const { return clip_ && loop_; }
  float Length() const;  // seconds of the current clip at speed 1
  float Length(Name clip) const;
  bool Has(Name clip) const;

  CallbackList<Name, Name> onEvent;  // clip, event
  CallbackList<Name> onEnd;          // a clip that does not loop is over
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  struct Next {
    const Clip* clip;
    bool loop;
    float delay;
  };
  const Clip* Need(Name clip) const;
  void Begin(const Clip* clip, bool loop, float time);
  void Pass(float seconds);
  void Pose();

  const Clip* clip_ = nullptr;
  bool loop_ = false, over_ = false;
  float time_ = 0;        // in this round of the clip
  float earlier_ = 0;     // seconds of the rounds before
  size_t event_ = 0;      // the next one to tell
  uint32_t changes_ = 0;  // grows with every clip, to notice that a listener started another one
  std::vector<Next> next_;
};

}  // namespace engine
