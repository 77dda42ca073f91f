/*
 * Runs the life of scene objects and their components: place, parents, activation and end.
 * Activation gathers the components of a whole tree in one buffer, then registers, creates and
 * enables them in three passes. Deactivation marks the tree first and runs the disabled hooks
 * afterwards. Destroyed things only have their references emptied and go to Life::buried, so hooks
 * further up the call can still touch their memory.
 */
#include "engine/core/Object.h"

#include <algorithm>

#include "engine/core/Life.h"
#include "engine/core/Log.h"

namespace engine {

// ---- Component

void Component::SetEnabled(bool on) {
  if (enabled_ == on) return;
  enabled_ = on;
  // Before creation only the flag changes; WakeFrom reads it when the component is created.
  if (object->IsActive() && created_) Switch(on);
}

void Component::Switch(bool live) {
  if (live_ == live) return;
  // Set before the hooks, so that one which asks for the same state again changes nothing.
  live_ = live;
  Life::MarkRunning(this);
  if (!live) {
    Guard("disabled", this, [this] { WhenDisabled(); });
    return StopRoutines();
  }
  if (!started_) Life::toStart.push_back(this);
  Guard("enabled", this, [this] { WhenEnabled(); });
}

RoutineRef Component::Start(Routine routine) { return Life::StartRoutine(this, std::move(routine)); }

void Component::StopRoutines() {
  if (routines_) Life::StopRoutines(this);
}

// ---- SceneObject: place

SceneObject::SceneObject(std::string_view name) : name(name), scene_(Life::current) {
  if (scene_) scene_->roots.push_back(this);
  // There is nothing to wake yet. Components added from now on come to life at once in Attach.
  active_ = true;
}

// Stays inactive, so components can be attached without running hooks until something activates
// it. Without a parent it needs a current scene.
SceneObject::SceneObject(Name name, SceneObject* parent) : name(name), parent_(parent), scene_(Life::current) {
  (parent ? parent->children_ : scene_->roots).push_back(this);
}

SceneObject::~SceneObject() = default;

Pose SceneObject::World() const {
  Pose pose = local;
  // Goes from the inside out: (1, 0) in a parent at (5, 0) turned by 90 degrees ends at (5, 1).
  for (const SceneObject* o = parent_; o; o = o->parent_) pose = o->local.Then(pose);
  return pose;
}

Vec2 SceneObject::Position() const {
  Vec2 position = local.position;
  for (const SceneObject* o = parent_; o; o = o->parent_) position = o->local.Apply(position);
  return position;
}

void SceneObject::SetPosition(Vec2 world) { local.position = parent_ ? parent_->ToLocal(world) : world; }

void SceneObject::SetRotation(float world) { local.rotation = world - (parent_ ? parent_->Rotation() : 0); }

// Leaves parent_ and scene_ as they are; whoever calls it links the object elsewhere or ends it.
void SceneObject::Unlink() {
  auto& siblings = parent_ ? parent_->children_ : scene_->roots;
  auto place = std::find(siblings.rbegin(), siblings.rend(), this);
  // A reverse iterator's base lies one element behind it, hence the step before the conversion.
  if (place != siblings.rend()) siblings.erase(std::next(place).base());
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace) {
  if (parent == parent_ || parent == this) return;
  for (SceneObject* o = parent; o; o = o->parent_)
    if (o == this) return LogError("{0} can't become a child of its own descendant {1}", Path(), parent->Path());
  // Measured before the parent changes, since World() goes through parent_.
  const Pose world = keepWorldPlace ? World() : Pose{};
  Unlink();
  parent_ = parent;
  // For a root, scene_ must name the scene whose list holds it, or Unlink would search the wrong
  // one.
  if (!parent) scene_ = Life::current;
  (parent ? parent->children_ : scene_->roots).push_back(this);
  if (keepWorldPlace) {
    Pose outside = parent ? parent->World() : Pose{};
    // In an unturned parent at (5, 0) with scale 2, world place (6, 4) becomes (0.5, 2) and scale
    // 1 becomes 0.5. An axis that the parent scales to 0 can't be undone and gets place 0 and
    // scale 1.
    local.position = outside.Undo(world.position);
    local.rotation = world.rotation - outside.rotation;
    local.scale = {outside.scale.x ? world.scale.x / outside.scale.x : 1,
                   outside.scale.y ? world.scale.y / outside.scale.y : 1};
  }
  // Only its own components are told, and before the new parent can switch them on or off.
  for (Component* c : components_) c->WhenReparented(keepWorldPlace);
  FollowParent();
}

int SceneObject::SiblingIndex() const {
  auto& siblings = parent_ ? parent_->children_ : scene_->roots;
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  auto& siblings = parent_ ? parent_->children_ : scene_->roots;
  auto from = siblings.begin() + SiblingIndex();
  auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  // Moving the first of A B C D to index 2 gives B C A D; the others keep their order.
  if (to > from) std::rotate(from, from + 1, to + 1);
  else std::rotate(to, from, from + 1);
}

// ---- SceneObject: life

void SceneObject::SetActive(bool on) {
  if (activeSelf_ == on) return;
  activeSelf_ = on;
  FollowParent();
}

void SceneObject::FollowParent() {
  // A dying object counts as inactive, so a hook can't wake it again.
  bool active = activeSelf_ && (!parent_ || parent_->active_) && !dying_;
  if (active == active_) return;
  active ? Activate() : Deactivate();
}

// One buffer serves all activations, also those inside of hooks: each works on its own end of it.
static std::vector<Component*> waking;

void SceneObject::GatherAwake() {
  // The whole tree is marked before the first hook runs, so hooks already see each other's objects
  // as active.
  active_ = true;
  waking.insert(waking.end(), components_.begin(), components_.end());
  for (SceneObject* child : children_)
    if (child->activeSelf_ && !child->dying_) child->GatherAwake();
}

void SceneObject::Activate() {
  size_t first = waking.size();
  GatherAwake();
  WakeFrom(first);
}

void SceneObject::WakeTogether(const std::vector<SceneObject*>& roots) {
  size_t first = waking.size();
  for (SceneObject* root : roots)
    if (root->activeSelf_) root->GatherAwake();
  WakeFrom(first);
}

void SceneObject::WakeFrom(size_t first) {
  // The end is fixed here. Hooks may activate more, which goes behind it and is cut off again
  // before they return. The buffer can move meanwhile, so it is read by index.
  size_t end = waking.size();
  for (size_t i = first; i < end; i++) {
    Component* c = waking[i];
    if (c->registered_) continue;
    c->registered_ = true;
    Guard("registered", c, [c] { c->WhenRegistered(); });
  }
  for (size_t i = first; i < end; i++) {
    Component* c = waking[i];
    // An earlier hook may have deactivated the object. Its component then stays uncreated until
    // the next activation.
    if (c->created_ || !c->object->active_) continue;
    c->created_ = true;
    // Done once, at creation, so the lists follow that order; resting components keep their slot.
    if (c->hooks_ & kEachFrame) c->frameSlot_ = Life::frames.Add(c);
    if (c->hooks_ & kEachStep) c->stepSlot_ = Life::steps.Add(c);
    Guard("created", c, [c] { c->WhenCreated(); });
  }
  for (size_t i = first; i < end; i++) {
    Component* c = waking[i];
    if (c->object->active_ && c->enabled_ && c->created_) c->Switch(true);
  }
  waking.resize(first);
}

void SceneObject::Deactivate() {
  size_t first = waking.size();
  auto collect = [](auto& self, SceneObject* object) -> void {
    object->active_ = false;
    waking.insert(waking.end(), object->components_.begin(), object->components_.end());
    for (SceneObject* child : object->children_)
      if (child->active_) self(self, child);
  };
  collect(collect, this);
  // A disabled hook may have activated an object again, whose components then must stay on.
  for (size_t i = first, end = waking.size(); i < end; i++)
    if (!waking[i]->object->active_) waking[i]->Switch(false);
  waking.resize(first);
}

// The object is known only from here on, not in the component's constructor. On an active object
// the created and enabled hooks run before this returns, so they don't see what the caller sets
// afterwards.
void SceneObject::Attach(Component* component, uint16_t hooks) {
  component->object = this;
  component->hooks_ = hooks;
  components_.push_back(component);
  if (!active_) return;
  waking.push_back(component);
  WakeFrom(waking.size() - 1);
}

void SceneObject::Remove(Component* component) {
  auto place = std::find(components_.begin(), components_.end(), component);
  if (place == components_.end()) return;
  // It stays in the list during its last hooks, so Get still finds it there. Those hooks may
  // change the list, so the erase below searches again instead of using `place`.
  component->Switch(false);
  if (component->created_) Guard("destroyed", component, [component] { component->WhenDestroyed(); });
  std::erase(components_, component);
  Life::frames.Remove(component->frameSlot_);
  Life::steps.Remove(component->stepSlot_);
  component->Mark().serial++;
  component->Mark().life++;
  Life::buried.push_back(component);
}

SceneObject* SceneObject::Find(std::string_view wanted) const {
  // A direct child wins over deeper ones; after that each branch is searched to its end before the
  // next.
  for (SceneObject* child : children_)
    if (child->name == wanted) return child;
  for (SceneObject* child : children_)
    if (SceneObject* found = child->Find(wanted)) return found;
  return nullptr;
}

std::string SceneObject::Path() const { return (parent_ ? parent_->Path() + "/" : "") + name.str(); }

// The list holds Refs, so an object that has ended by another way reads as empty there.
void SceneObject::Destroy() { Life::toDestroy.push_back(this); }

void SceneObject::DestroyNow() {
  if (dying_) return;
  // Set first, so that a hook which destroys it again gets no second round.
  dying_ = true;
  if (active_) Deactivate();
  // Only after the disabled hooks, which still find it among its siblings. Its parent_ stays for
  // the destroyed hooks.
  Unlink();
  Bury(this);
}

// Children end before their parent, so that a component can still reach up in its destroyed hook.
void SceneObject::Bury(SceneObject* object) {
  object->dying_ = true;
  // By index, since a hook may add to the list while it is walked.
  for (size_t i = 0; i < object->children_.size(); i++) Bury(object->children_[i]);
  for (size_t i = 0; i < object->components_.size(); i++) {
    Component* c = object->components_[i];
    if (c->created_) Guard("destroyed", c, [c] { c->WhenDestroyed(); });
    Life::frames.Remove(c->frameSlot_);
    Life::steps.Remove(c->stepSlot_);
    c->Mark().serial++;
    c->Mark().life++;
    Life::buried.push_back(c);
  }
  object->Mark().serial++;
  object->Mark().life++;
  Life::buried.push_back(object);
}

void SceneObject::KeepAlive() {
  if (parent_) SetParent(nullptr);
  // Must come before scene_ changes, as it looks for a root in that scene's list.
  Unlink();
  scene_ = Life::lasting;
  scene_->roots.push_back(this);
}

void SceneObject::EndLife() {
  // The serial stays, so a plain Ref still finds the object while it rests in its pool.
  Mark().life++;
  for (Component* c : components_) c->Mark().life++;
  for (SceneObject* child : children_) child->EndLife();
}

}  // namespace engine
