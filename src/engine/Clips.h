#pragma once
#include <string>
#include <vector>

#include "engine/Content.h"
#include "engine/Visuals.h"

namespace engine {

// One movement of a figure: how its parts lie at some times, and what happens then. From content/Datas/Clips.
struct Clip {
  struct Event {
    float at = 0;  // seconds in the clip
    Name name;
  };
  struct Track {
    Figure::Part part = Figure::Whole;
    std::vector<std::array<float, 3>> move;   // time, x, y in units of the art's 128
    std::vector<std::array<float, 2>> turn;   // time, degrees
    std::vector<std::array<float, 3>> scale;  // time, x, y
  };
  Name name;
  float length = 1;
  std::vector<Event> events;
  std::vector<Track> tracks;
};

// A named set of clips that several figures share.
class ClipSet : public DataAsset {
 public:
  std::vector<Clip> clips;
  std::vector<Ref<ClipSet>> parents;  // looked through for names that this one lacks
  const Clip* Find(Name name) const;
};

// Plays clips on the Figure of its object, one at a time, and tells when their events come. A clip that is replaced
// drops its pending events; on an inactive object nothing plays. Events come in the order of their times, also when a
// long frame passes several.
class ClipPlayer : public Component {
 public:
  Ref<ClipSet> clips;
  Optional<Figure> figure;  // the one it moves; its own object's or the first below it when not named
  Name start;               // played in a loop from the beginning
  float speed = 1;
  float phase = 0;          // seconds by which a loop starts later than others, so that a crowd does not march

  void Play(Name clip, bool loop);
  // Plays it when `delay` seconds of the current clip are over; 0: when it is over.
  void Queue(Name clip, bool loop, float delay = 0);
  void Stop();
  Name Current() const;       // empty when nothing plays: a finished clip is no longer playing
  bool IsLooping() const { return loop_; }
  float Length() const;       // seconds of the current clip at speed 1
  float Length(Name clip) const;
  bool Has(Name clip) const;

  CallbackList<Name, Name> onEvent;  // clip, event
  CallbackList<Name> onEnd;          // a clip that does not loop is over
  void WhenCreated() override;
  void EachFrame() override;

 private:
  void Pass(float seconds);
  void Show();
  const Clip* clip_ = nullptr;
  float time_ = 0;
  bool loop_ = false;
  struct Next {
    Name clip;
    bool loop;
    float delay;
  };
  std::vector<Next> next_;
  uint32_t plays_ = 0;  // grows with every change, so that an event's listener may start another clip
};

}  // namespace engine
