// The engine's basic work: objects with hooks, tweens, a popup from its template, and a small battle of objects.
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>

#include "Bench.h"
#include "engine/content/Content.h"
#include "engine/content/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "engine/draw/Visuals.h"
#include "framework/widgets/ButtonBase.h"

using namespace Vastel;

namespace {

constexpr float kFrame = 1 / 60.0f;

// ---- 10,000 objects that move and look at their neighbour

struct Walker : Component {
  Ref<Walker> neighbour;
  float speed = 1, seen = 0;
  void EachFrame() override {
    object->local.position.x += speed * Time::delta;
    seen = neighbour->object->local.position.x;
  }
};

// The walkers form a ring: the last one looks at the first. One frame runs before the clock
// starts, so work done only in the first is not counted.
void Objects() {
  std::vector<Walker*> walkers;
  for (int i = 0; i < 10000; i++) walkers.push_back((new SceneObject("walker"))->Add<Walker>());
  for (size_t i = 0; i < walkers.size(); i++) walkers[i]->neighbour = walkers[(i + 1) % walkers.size()];
  World::Frame(kFrame);
  Print("objects_10k_frame_us", Median(9, 50, [] { World::Frame(kFrame); }), "us");
  World::Clear();
}

void Tweens() {
  std::vector<SceneObject*> objects;
  // The 451 frames add up to about 7.5 seconds, so a tween with a length of 1e6 is still under way
  // in all of them.
  for (int i = 0; i < 10000; i++) MoveLocal(objects.emplace_back(new SceneObject("o")), {100, 100}, 1e6f);
  World::Frame(kFrame);
  Print("tweens_10k_frame_us", Median(9, 50, [] { World::Frame(kFrame); }), "us");
  World::Clear();
}

// A title, four lines and three buttons.
struct BenchPopup : Component {
  Ref<Text> title;
  Ref<ButtonBase> yes, no, later;
};

// The first child has no comma before it and the later ones bring their own, so the list stays
// valid JSON. The title and the buttons bear the names of BenchPopup's fields.
std::string PopupTemplate() {
  std::string children = R"({"name": "title", "Text": {"text": "LEAVING?"}})";
  for (int i = 0; i < 4; i++) children += Fmt(R"(, {"name": "line{0}", "Text": {"text": "A line of text"}})", i);
  for (const char* button : {"yes", "no", "later"}) children += Fmt(R"(, {"name": "{0}", "ButtonBase": {}})", button);
  return R"({"BenchPopup": {}, "children": [)" + children + "]}";
}

void Popup() {
  const auto folder = std::filesystem::temp_directory_path() / "ironvale-bench";
  std::filesystem::create_directories(folder);
  // The stream is a temporary and closes at the end of this line, so the file is complete before
  // the template is loaded.
  std::ofstream(folder / "Popup.json") << PopupTemplate();
  const std::string content = Assets::Folder();
  Assets::SetFolder(folder.string());
  // Loaded once, outside the clock. A timed round makes one copy, destroys it and runs a frame.
  SceneObject* popup = Assets::Template("Popup");
  Print("popup_us",
        Median(9, 200,
               [popup] {
                 Instantiate(popup)->DestroyNow();
                 World::Frame(kFrame);
               }),
        "us");
  World::Clear();
  Assets::SetFolder(content);
  std::filesystem::remove_all(folder);
}

// ---- The battle mix: 40 actors and 128 bullets on a board of 5 x 11 cells

constexpr double kDt = 1.0 / 60;
constexpr int kColumns = 5, kRows = 11, kCells = kColumns * kRows;

struct Actor;
struct Bullet;
// The state shared by actors and bullets. Actors 0 to 19 are team 0 and 20 to 39 are team 1; both
// searches for opponents rely on that order. A cell is numbered row * 5 + column, and is occupied
// from the moment an actor claims it, before it gets there.
struct Mix {
  std::vector<Actor*> actors;
  std::vector<Bullet*> bullets;
  std::vector<int> free;  // bullets, the last one is taken first
  bool occupied[kCells] = {};
  long shots = 0, kills = 0, searches = 0, live = 0;
  int flying = 0;
} mix;

struct Actor : Component {
  int team = 0, cell = 0, hp = 0, cool = 0;
  double x = 0, y = 0;

  // Takes the free cell nearest its team's end of the board: the first actor of team 0 gets cell
  // 54, which is x 4, y 10. The loop ends because 40 actors cannot fill 55 cells. Whoever calls
  // this for a fallen actor must free its old cell first.
  void Spawn() {
    int step = team == 0 ? -1 : 1;
    for (cell = team == 0 ? kCells - 1 : 0; mix.occupied[cell];) cell += step;
    mix.occupied[cell] = true;
    x = cell % kColumns;
    y = cell / kColumns;
    hp = 10;
  }
  void EachFrame() override;
  // Of opponents equally near, the one with the lowest index wins.
  Actor* Nearest() const {
    Actor* nearest = nullptr;
    double best = 1e9;
    for (int i = team == 0 ? 20 : 0, end = i + 20; i < end; i++) {
      Actor* a = mix.actors[i];
      double d = (a->x - x) * (a->x - x) + (a->y - y) * (a->y - y);
      if (d < best) best = d, nearest = a;
    }
    return nearest;
  }
  // The first step of the shortest way over empty cells, or -1.
  int Search(int goal) const {
    mix.searches++;
    int from[kCells], list[kCells], head = 0, tail = 0;
    // Holds the cell from which each cell was reached, -1 for not yet. The start points to itself,
    // so it is not entered again.
    std::fill(from, from + kCells, -1);
    from[cell] = cell;
    list[tail++] = cell;
    // Breadth first, so the first arrival at the goal is by a shortest way. A cell enters the list
    // once at most, so kCells places suffice.
    while (head < tail) {
      int c = list[head++], row = c / kColumns, column = c % kColumns;
      const int next[4] = {row > 0 ? c - kColumns : -1, row < kRows - 1 ? c + kColumns : -1, column > 0 ? c - 1 : -1,
                           column < kColumns - 1 ? c + 1 : -1};
      for (int n : next) {
        // The goal may be occupied, since the target stands on it; any other occupied cell blocks
        // the way.
        if (n < 0 || from[n] >= 0 || (mix.occupied[n] && n != goal)) continue;
        from[n] = c;
        if (n == goal) {
          while (from[n] != cell) n = from[n];
          // Walking back from the goal ends at the cell next to the start: with 0, 5, 10 it gives
          // 5. That cell is occupied only if it is the goal itself, and then there is no step to
          // take.
          return mix.occupied[n] ? -1 : n;
        }
        list[tail++] = n;
      }
    }
    return -1;
  }
};

struct Bullet : Component {
  int index = 0, team = 0, life = 0;
  double x = 0, y = 0, vx = 0, vy = 0;
  void EachFrame() override {
    x += vx * kDt;
    y += vy * kDt;
    life--;
    Actor* hit = nullptr;
    for (int i = team == 0 ? 20 : 0, end = i + 20; i < end; i++) {
      Actor* a = mix.actors[i];
      // A hit is within 0.3 of a cell, compared as squares. The first such opponent by index is
      // taken, not the nearest.
      if ((a->x - x) * (a->x - x) + (a->y - y) * (a->y - y) < 0.09) {
        hit = a;
        break;
      }
    }
    // A hit costs one point, and Spawn sets them back to 10 at once, so the count meets 0 exactly.
    if (hit && --hit->hp == 0) {
      mix.kills++;
      mix.occupied[hit->cell] = false;
      hit->Spawn();
    }
    if (!hit && life > 0) return;
    // A bullet in the free list must no longer run: with its life used up, it would put its index
    // in again each frame.
    mix.free.push_back(index);
    mix.flying--;
    SetEnabled(false);
  }
};

// At most 2 cells a second, or 1/30 of a cell a frame. The last, shorter step lands exactly on the
// goal, which the comparison with the cell's centre in Actor::EachFrame needs.
double Toward(double from, double to) { return from + std::clamp(to - from, -2 * kDt, 2 * kDt); }

// An actor away from the centre of its cell only walks there. Once there it shoots if its target
// is within 3 cells, or else claims the next cell. The wait between shots runs down in all three
// cases.
void Actor::EachFrame() {
  Actor* target = Nearest();
  cool--;
  const double cx = cell % kColumns, cy = cell / kColumns;
  const double dx = target->x - x, dy = target->y - y, distance2 = dx * dx + dy * dy;
  if (x != cx || y != cy) {
    x = Toward(x, cx);
    y = Toward(y, cy);
  } else if (distance2 <= 9) {
    if (cool > 0) return;
    cool = 18;
    Bullet* b = mix.bullets[mix.free.back()];
    mix.free.pop_back();
    mix.shots++;
    mix.flying++;
    // Scales the direction to a speed of 2: a target 3 cells to the right gives vx = 3 * 2 / 3 =
    // 2.
    const double k = 2 / std::sqrt(distance2);
    b->team = team;
    b->x = x;
    b->y = y;
    b->vx = dx * k;
    b->vy = dy * k;
    // 90 frames at 2 cells a second carry it 3 cells, just the range at which actors shoot.
    b->life = 90;
    b->SetEnabled(true);
  } else {
    const int dc = target->cell % kColumns - cell % kColumns, dr = target->cell / kColumns - cell / kColumns;
    // Steps along the longer distance, by rows if both are equal: from cell 2 to a target in 42
    // the next is 7. The full search runs only if that cell is taken.
    int next = std::abs(dr) >= std::abs(dc) ? cell + (dr > 0 ? kColumns : -kColumns) : cell + (dc > 0 ? 1 : -1);
    if (mix.occupied[next]) next = Search(target->cell);
    // With no way open the actor stands still and tries again in the next frame.
    if (next < 0) return;
    mix.occupied[cell] = false;
    mix.occupied[next] = true;
    cell = next;
  }
}

void BattleMix() {
  auto play = [] {
    World::Clear();
    mix = {};
    for (int i = 0; i < 128; i++) {
      mix.bullets.push_back((new SceneObject("bullet"))->Add<Bullet>());
      mix.bullets[i]->index = i;
      mix.free.push_back(i);
    }
    for (int i = 0; i < 40; i++) mix.actors.push_back((new SceneObject("actor"))->Add<Actor>());
    for (int i = 0; i < 40; i++) {
      mix.actors[i]->team = i / 20;
      // Spreads the first shots, so that a team does not fire all at once.
      mix.actors[i]->cool = i % 20;
      mix.actors[i]->Spawn();
    }
    for (Bullet* b : mix.bullets) b->SetEnabled(false);
    // Only the frames are timed, not the set-up above.
    return Microseconds([] {
      for (int frame = 0; frame < 3000; frame++) {
        World::Frame(static_cast<float>(kDt));
        mix.live += mix.flying;
      }
    });
  };
  std::vector<double> runs;
  for (int i = 0; i < 9; i++) runs.push_back(play() / 3000);
  std::sort(runs.begin(), runs.end());
  Print("mix_frame_us", runs[runs.size() / 2], "us");
  // These counts are of the last run, as play empties mix each time. A change in them shows that
  // the battle itself went differently, and its times are then no fair comparison.
  std::printf("mix_check %ld/%ld/%ld/%.3f shots/kills/searches/bullets\n", mix.shots, mix.kills, mix.searches,
              mix.live / 3000.0);
  World::Clear();
}

FIELDS(BenchPopup, Component, title, yes, no, later)

}  // namespace

// Times whole runs, as one round may be too short for the clock, and takes the middle one, so a
// few disturbed runs do not count. There must be at least one run and one round.
double Median(int runs, int rounds, const std::function<void()>& round) {
  std::vector<double> times;
  for (int i = 0; i < runs; i++)
    times.push_back(Microseconds([&] {
                      for (int r = 0; r < rounds; r++) round();
                    }) /
                    rounds);
  std::sort(times.begin(), times.end());
  return times[times.size() / 2];
}

void BenchEngine() {
  Objects();
  Popup();
  Tweens();
  BattleMix();
}
