#pragma once
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace engine {

// The marks in front of every entity. They lie outside the object, in memory that is never given back, so that a
// reference can be asked long after its object is gone.
struct EntityMark {
  uint32_t serial = 0;  // changes when the entity is destroyed
  uint32_t life = 0;    // changes when it is destroyed or goes back to its pool
  uint64_t block = 0;   // size class of the memory
};

// What a reference can point to: scene objects, components and data assets. Always the first base of its class.
class Entity {
 public:
  Entity() = default;
  Entity(const Entity&) = delete;
  Entity& operator=(const Entity&) = delete;
  virtual ~Entity() = default;

  static void* operator new(size_t size);
  static void operator delete(void* memory);

  EntityMark& Mark() const { return MarkOf(this); }
  static EntityMark& MarkOf(const Entity* maybeGone) {
    return *(reinterpret_cast<EntityMark*>(const_cast<Entity*>(maybeGone)) - 1);
  }
};

struct EmptyReference : std::runtime_error {
  using std::runtime_error::runtime_error;
};
[[noreturn]] void ThrowEmptyReference(const char* type);

// What empty references point to, so that reading one needs a single test: its marks never match.
struct NothingThere {
  EntityMark mark;
  void* body = nullptr;
};
inline constinit NothingThere nothingThere;

template <class T, uint32_t EntityMark::*Stamp>
class BasicRef {
 public:
  BasicRef() : entity_(reinterpret_cast<Entity*>(&nothingThere.body)), stamp_(1) {}
  BasicRef(std::nullptr_t) : BasicRef() {}
  BasicRef(T* target) : BasicRef() {
    if (!target) return;
    entity_ = const_cast<std::remove_const_t<T>*>(target);
    stamp_ = entity_->Mark().*Stamp;
  }
  template <class U>
  requires std::is_convertible_v<U*, T*> BasicRef(const BasicRef<U, Stamp>& other)
      : entity_(other.entity_), stamp_(other.stamp_) {}
  template <class U, uint32_t EntityMark::*Other>
  requires(Other != Stamp && std::is_convertible_v<U*, T*>) BasicRef(const BasicRef<U, Other>& other)
      : BasicRef(static_cast<T*>(other.get())) {}

  explicit operator bool() const { return Entity::MarkOf(entity_).*Stamp == stamp_; }
  T* get() const { return *this ? static_cast<T*>(entity_) : nullptr; }
  operator T*() const { return get(); }
  T* operator->() const {
    if (!*this) [[unlikely]]
      ThrowEmptyReference(__PRETTY_FUNCTION__);
    return static_cast<T*>(entity_);
  }
  T& operator*() const { return *operator->(); }

 private:
  template <class, uint32_t EntityMark::*>
  friend class BasicRef;
  Entity* entity_;
  uint32_t stamp_;
};

// Reads as empty once its object is destroyed.
template <class T>
using Ref = BasicRef<T, &EntityMark::serial>;
// Also reads as empty once its object went back to its pool: for targets, causers and everything delayed.
template <class T>
using LifeRef = BasicRef<T, &EntityMark::life>;

// A content field that may stay empty: a widget that its layout leaves out gets no stand-in.
template <class T>
struct Optional : Ref<T> {
  using Ref<T>::Ref;
  Optional(const Ref<T>& other) : Ref<T>(other) {}
};

}  // namespace engine
