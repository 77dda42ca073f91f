/*
 * Finds clips by name in a set and its parents, and plays them on a figure. Content is mended once
 * after loading, and the player builds on that: lengths above 0, events sorted, parts in range.
 * Each frame Pass moves the time on and tells what it passed, then Pose writes the figure's parts
 * from the tracks. Every change of clip goes through Begin, whose counter lets Pass see that a
 * listener has changed the clip.
 */
#include "engine/content/Clips.h"

#include <limits>

#include "engine/content/Fields.h"
#include "engine/core/Time.h"

namespace engine {

RECORD(ClipEvent, at, name)
RECORD(ClipTrack, part, move, turn, scale, even)
RECORD(Clip, name, length, events, tracks)
FIELDS(ClipSet, DataAsset, clips, parent)
FIELDS(ClipPlayer, Component, clips, figure, start, speed, phase)

namespace {

// The value at a time, without the time in front of it: as the first key before it and as the last one after it.
template <size_t N>
std::array<float, N> ValueAt(const std::vector<std::array<float, N>>& keys, float time, bool even) {
  // The keys must not be empty and must stand in the order of their times. Of two keys with the
  // same time the later one counts from then on, which makes a jump.
  size_t next = 0;
  while (next < keys.size() && keys[next][0] <= time) next++;
  if (next == 0) return keys.front();
  if (next == keys.size()) return keys.back();
  const auto &from = keys[next - 1], &to = keys[next];
  // The divisor is above 0, as one key lies at or before the time and the other after it. With
  // value 0 at 0 s and 10 at 2 s, time 0.5 gives t = 0.25: 2.5 when even, about 1.56 when eased.
  float t = (time - from[0]) / (to[0] - from[0]);
  if (!even) t = t * t * (3 - 2 * t);
  std::array<float, N> value;
  for (size_t i = 0; i < N; i++) value[i] = Lerp(from[i], to[i], t);
  return value;
}

}  // namespace

const Clip* ClipSet::Find(Name name) const {
  for (const Clip& clip : clips)
    if (clip.name == name) return &clip;
  return parent ? parent->Find(name) : nullptr;
}

// The fights wait for the events, so a clip whose events can never come is mended here and reported.
void ClipSet::WhenLoaded() {
  for (Clip& clip : clips) {
    auto wrong = [&](std::string_view what) { LogError("{0}: clip \"{1}\" {2}", path, clip.name.str(), what); };
    // A length of 0 would keep the loops of Pass and Pose running for ever, and the clamp below
    // needs a range that is not reversed.
    if (clip.length <= 0) {
      wrong("needs a length");
      clip.length = 1;
    }
    for (ClipEvent& event : clip.events) {
      if (event.at >= 0 && event.at <= clip.length) continue;
      wrong("has an event outside of its length");
      event.at = std::clamp(event.at, 0.0f, clip.length);
    }
    std::stable_sort(clip.events.begin(), clip.events.end(), [](auto& a, auto& b) { return a.at < b.at; });
    if (std::erase_if(clip.tracks, [](auto& track) { return track.part >= Figure::kParts; }))
      wrong("moves no real part");
  }
}

void ClipPlayer::WhenCreated() {
  if (!figure) figure = GetInChildren<Figure>();
}

void ClipPlayer::WhenEnabled() {
  if (start && !clip_) Play(start, /*loop=*/true);
}

void ClipPlayer::WhenDisabled() { Stop(); }

void ClipPlayer::Play(Name clip, bool loop) {
  const Clip* found = Need(clip);
  if (!found) return;
  next_.clear();
  Begin(found, loop, 0);
  Pose();
}

void ClipPlayer::Queue(Name clip, bool loop, float delay) {
  if (!clip_) return Play(clip, loop);
  if (const Clip* found = Need(clip)) next_.push_back({found, loop, delay});
}

void ClipPlayer::Stop() {
  next_.clear();
  Begin(nullptr, /*loop=*/false, 0);
  Pose();
}

Name ClipPlayer::Current() const { return clip_ && !over_ ? clip_->name : Name(); }
float ClipPlayer::Length() const { return clip_ && !over_ ? clip_->length : 0; }
float ClipPlayer::Length(Name clip) const {
  const Clip* found = clips ? clips->Find(clip) : nullptr;
  return found ? found->length : 0;
}
bool ClipPlayer::Has(Name clip) const { return clips && clips->Find(clip); }

const Clip* ClipPlayer::Need(Name clip) const {
  const Clip* found = clips ? clips->Find(clip) : nullptr;
  if (!found)
    LogError("{0}: there is no clip \"{1}\" in {2}", object->Path(), clip.str(), clips ? clips->path : "\"\"");
  return found;
}

void ClipPlayer::Begin(const Clip* clip, bool loop, float time) {
  clip_ = clip;
  loop_ = loop;
  over_ = false;
  time_ = time;
  earlier_ = 0;
  event_ = 0;
  changes_++;
}

void ClipPlayer::EachFrame() {
  if (!clip_) return;
  // Taken before Pass, so that the frame in which a clip ends still shows its last pose.
  bool moves = !over_;
  Pass(Time::delta * speed);
  if (moves) Pose();
}

void ClipPlayer::Pass(float seconds) {
  time_ += seconds;
  uint32_t changes = changes_;
  while (true) {
    float next = std::numeric_limits<float>::max();  // when the next clip takes over, in this round
    // With rounds of 1 s and a delay of 2.5, this is 2.5, 1.5 and then 0.5, so the change comes in
    // the third round.
    if (!next_.empty()) next = next_.front().delay > 0 ? next_.front().delay - earlier_ : clip_->length;

    while (event_ < clip_->events.size() && clip_->events[event_].at <= std::min(time_, next)) {
      onEvent(clip_->name, clip_->events[event_++].name);
      // The listener's Play or Stop has reset clip_ and event_, so this pass must not go on with
      // them.
      if (changes_ != changes) return;
    }
    if (!loop_ && !over_ && clip_->length <= std::min(time_, next)) {
      over_ = true;
      onEnd(clip_->name);
      if (changes_ != changes) return;
    }
    if (loop_ && clip_->length <= time_ && clip_->length < next) {
      time_ -= clip_->length;
      earlier_ += clip_->length;
      event_ = 0;
    } else if (next <= time_) {
      Next follows = next_.front();
      next_.erase(next_.begin());
      // A delay that was already over when it was queued leaves a large rest; the new clip still
      // starts no further in than this frame's seconds.
      Begin(follows.clip, follows.loop, std::min(time_ - next, seconds));
      changes = changes_;
    } else {
      return;
    }
  }
}

void ClipPlayer::Pose() {
  if (!figure) return;
  for (auto& part : figure->parts) part = {};
  if (!clip_) return;
  // With length 1 and phase 0.5, time 0.2 becomes -0.3 and wraps to 0.7. Events keep to time_ and
  // are not shifted.
  float time = loop_ ? time_ - phase : time_;
  while (time < 0) time += clip_->length;
  for (const ClipTrack& track : clip_->tracks) {
    auto& part = figure->parts[track.part];
    if (!track.move.empty()) {
      auto [at, x, y] = ValueAt(track.move, time, track.even);
      part.position = {x, y};
    }
    if (!track.turn.empty()) part.rotation = ValueAt(track.turn, time, track.even)[1];
    if (!track.scale.empty()) {
      auto [at, x, y] = ValueAt(track.scale, time, track.even);
      part.scale = {x, y};
    }
  }
}

}  // namespace engine
