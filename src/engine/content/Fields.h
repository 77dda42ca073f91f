#pragma once
// Names the content fields of a class and registers it. Include it in .cpp files only, and write one line for each
// class there, in the class's own namespace:
//   FIELDS(QuitPopup, TweenFrame, btnYes, btnNo, delay)     a component or data asset and its base
//   RECORD(ItemStack, id, amount)                           a plain struct used in fields
// Fields may be numbers, texts, enumerations (by name), Vec2 ([x, y]), Color ("gold"), Curve, Sprite, records,
// vectors and arrays of these, and references: to widgets and components ("name of a descendant"), to templates
// ("Prefabs/..."), to data assets ("Datas/..." or written in place).
#include <array>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/Tween.h"

namespace engine {

// Where a value is read from, so that a mistake can be reported with its place.
class Reading {
 public:
  virtual ~Reading() = default;
  virtual void Wrong(const Json& at, const std::string& what) = 0;  // logs file, line and what is wrong
  virtual Entity* Reference(const Json& json, std::type_index type, bool (*fits)(Entity*)) = 0;
  virtual void ReadRecord(void* record, const TypeInfo& type, const Json& json) = 0;
};
// Says what became of an entity of the compiled tree in the copy that is being built.
class Remap {
 public:
  virtual ~Remap() = default;
  virtual Entity* Copy(Entity* original) const = 0;
};

struct FieldKind {
  void (*read)(void* field, const Json& json, Reading& reading, const FieldKind& kind);
  void (*copy)(void* to, const void* from, const Remap& remap);
  size_t plainSize = 0;  // trivially copied without references; 0 otherwise
  // For references; those to widgets may be left out by a layout.
  enum Binding : uint8_t { None, Widget, OptionalWidget, WidgetList } binding = None;
  const std::type_info* target = &typeid(void);  // class of what it refers to
  bool (*fits)(Entity*) = nullptr;
};
struct Field {
  const char* name;
  void* (*at)(void* object);  // the field inside an object: an Entity* for classes, else the record itself
  const FieldKind* kind;
};

// "... V = {X::Name, X::Other, (X)2, ...}": the compiler's own list of an enumeration's values.
template <class E, E... V>
constexpr std::string_view EnumValues() {
  return __PRETTY_FUNCTION__;
}
std::vector<std::string_view> SplitEnumValues(std::string_view function);
constexpr int kEnumValues = 128;
// False for an enumeration of which the compiler has seen no value: its list is all "(X)0, (X)1, ...".
constexpr bool HasNames(std::string_view function) {
  int unnamed = 0;
  for (size_t i = 1; i < function.size(); i++)
    unnamed += function[i - 1] == ')' && function[i] >= '0' && function[i] <= '9';
  return unnamed < kEnumValues;
}
template <class E>
constexpr std::string_view ListEnum() {
  return []<int... I>(std::integer_sequence<int, I...>) { return EnumValues<E, static_cast<E>(I)...>(); }
  (std::make_integer_sequence<int, kEnumValues>{});
}
// The name of an enumeration's value, if it is under that, as written in the code; empty when there is none.
template <class E>
std::string_view EnumName(E value) {
  static_assert(HasNames(ListEnum<E>()), "only declared here: include the header that defines it");
  static const auto names = SplitEnumValues(ListEnum<E>());
  auto i = static_cast<size_t>(value);
  return i < names.size() ? names[i] : std::string_view{};
}

template <class T>
struct IsReference : std::false_type {};
template <class T, uint32_t EntityMark::*S>
struct IsReference<BasicRef<T, S>> : std::true_type {
  using Target = T;
};
template <class T>
struct IsReference<Optional<T>> : std::true_type {
  using Target = T;
};
template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {
  using Item = T;
};
template <class T>
struct IsArray : std::false_type {};
template <class T, size_t N>
struct IsArray<std::array<T, N>> : std::true_type {};

// JSON is looked into in one place, or every file with a FIELDS line would compile the library again.
bool GetBool(const Json& json, bool& value);
bool GetWhole(const Json& json, int64_t& value);
bool GetNumber(const Json& json, double& value);
const std::string* GetText(const Json& json);  // null when it is none
int CountOf(const Json& json);                 // items of a list; -1 when it is none
const Json& ItemOf(const Json& json, size_t index);
void ReadColor(Color& color, const Json& json, Reading& reading);
void ReadCurve(Curve& curve, const Json& json, Reading& reading);
void ReadVec2(Vec2& value, const Json& json, Reading& reading);

template <class T>
void ReadEnum(T& value, const Json& json, Reading& reading) {
  int64_t number;
  if (GetWhole(json, number) && number >= 0 && !EnumName(static_cast<T>(number)).empty()) {
    value = static_cast<T>(number);
    return;
  }
  if (const std::string* text = GetText(json))
    for (int i = 0; i < kEnumValues; i++)
      if (EnumName(static_cast<T>(i)) == *text) {
        value = static_cast<T>(i);
        return;
      }
  reading.Wrong(json, "is no value of this kind");
}

template <class T>
void ReadValue(T& value, const Json& json, Reading& reading) {
  if constexpr (std::is_same_v<T, bool>) {
    if (!GetBool(json, value)) reading.Wrong(json, "needs true or false");
  } else if constexpr (std::is_arithmetic_v<T>) {
    int64_t whole;
    double number;
    if (GetWhole(json, whole)) value = static_cast<T>(whole);
    else if (GetNumber(json, number)) value = static_cast<T>(number);
    else reading.Wrong(json, "needs a number");
  } else if constexpr (std::is_enum_v<T>) {
    ReadEnum(value, json, reading);
  } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, Name>) {
    if (const std::string* text = GetText(json)) value = *text;
    else reading.Wrong(json, "needs a text");
  } else if constexpr (std::is_same_v<T, Vec2>) {
    ReadVec2(value, json, reading);
  } else if constexpr (std::is_same_v<T, Color>) {
    ReadColor(value, json, reading);
  } else if constexpr (std::is_same_v<T, Curve>) {
    ReadCurve(value, json, reading);
  } else if constexpr (IsReference<T>::value) {
    using Target = typename IsReference<T>::Target;
    Entity* found =
        reading.Reference(json, typeid(Target), [](Entity* e) { return dynamic_cast<Target*>(e) != nullptr; });
    value = dynamic_cast<Target*>(found);
  } else if constexpr (IsVector<T>::value) {
    int count = CountOf(json);
    if (count < 0) return reading.Wrong(json, "needs a list");
    value.clear();
    value.reserve(count);
    for (int i = 0; i < count; i++) {
      typename IsVector<T>::Item read{};
      ReadValue(read, ItemOf(json, i), reading);
      value.push_back(std::move(read));
    }
  } else if constexpr (IsArray<T>::value) {
    int count = CountOf(json);
    if (count < 0 || count > static_cast<int>(value.size()))
      return reading.Wrong(json, Fmt("needs a list of {0}", value.size()));
    for (int i = 0; i < count; i++) ReadValue(value[i], ItemOf(json, i), reading);
  } else if constexpr (requires { value.ReadFrom(json, reading); }) {
    value.ReadFrom(json, reading);  // a value type with a notation of its own, such as Sprite
  } else {
    const TypeInfo* type = TypeInfo::Find(typeid(T));
    if (type) reading.ReadRecord(&value, *type, json);
    else reading.Wrong(json, "is of a kind that no RECORD line describes");
  }
}

template <class T>
void CopyValue(T& to, const T& from, const Remap& remap) {
  if constexpr (IsReference<T>::value) {
    using Target = typename IsReference<T>::Target;
    to = static_cast<Target*>(remap.Copy(from.get()));
  } else if constexpr (IsVector<T>::value) {
    if constexpr (std::is_same_v<T, std::vector<bool>>) {
      to = from;
    } else {
      to.resize(from.size());
      for (size_t i = 0; i < from.size(); i++) CopyValue(to[i], from[i], remap);
    }
  } else if constexpr (std::is_class_v<T> && !std::is_same_v<T, std::string> && !IsArray<T>::value) {
    to = from;
    if (const TypeInfo* type = TypeInfo::Find(typeid(T)))
      for (const Field& f : type->fields)
        if (!f.kind->plainSize) f.kind->copy(f.at(&to), f.at(const_cast<T*>(&from)), remap);
  } else {
    to = from;
  }
}

// All references look alike in memory, so one set of functions serves them.
void ReadReference(void* field, const Json& json, Reading& reading, const FieldKind& kind);
void CopyReference(void* to, const void* from, const Remap& remap);
void ReadReferences(void* list, const Json& json, Reading& reading, const FieldKind& kind);
void CopyReferences(void* to, const void* from, const Remap& remap);
void BindReference(void* field, Entity* widget, const FieldKind& kind);  // sets it, or appends it to the list
Entity* GetReference(const void* field);

template <class Target>
FieldKind ReferenceKind(FieldKind::Binding binding) {
  constexpr bool widget = std::is_base_of_v<Component, Target> || std::is_same_v<SceneObject, Target>;
  return {ReadReference, CopyReference, 0, widget ? binding : FieldKind::None, &typeid(Target), [](Entity* e) {
            return dynamic_cast<Target*>(e) != nullptr;
          }};
}

template <class T>
struct KindMaker {
  static FieldKind Make() {
    constexpr bool plain = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, Vec2> ||
                           std::is_same_v<T, Color> || std::is_same_v<T, Name>;
    return {[](void* f, const Json& j, Reading& r, const FieldKind&) { ReadValue(*static_cast<T*>(f), j, r); },
            [](void* to, const void* from, const Remap& r) {
              CopyValue(*static_cast<T*>(to), *static_cast<const T*>(from), r);
            },
            plain ? sizeof(T) : 0};
  }
};
template <class T>
struct KindMaker<Ref<T>> {
  static FieldKind Make() { return ReferenceKind<T>(FieldKind::Widget); }
};
template <class T>
struct KindMaker<Optional<T>> {
  static FieldKind Make() { return ReferenceKind<T>(FieldKind::OptionalWidget); }
};
template <class T>
struct KindMaker<std::vector<Ref<T>>> {
  static FieldKind Make() {
    FieldKind kind = ReferenceKind<T>(FieldKind::WidgetList);
    kind.read = ReadReferences;
    kind.copy = CopyReferences;
    return kind;
  }
};

template <class T>
const FieldKind* KindOf() {
  static const FieldKind kind = KindMaker<T>::Make();
  return &kind;
}

template <class T>
struct MemberOf;
template <class C, class M>
struct MemberOf<M C::*> {
  using Class = C;
  using Type = M;
};

template <class Owner, auto Member>
Field MakeField(const char* name) {
  using M = MemberOf<decltype(Member)>;
  return {name,
          [](void* object) -> void* {
            if constexpr (std::is_base_of_v<Entity, Owner>)
              return &(static_cast<Owner*>(static_cast<Entity*>(object))->*Member);
            else return &(static_cast<Owner*>(object)->*Member);
          },
          KindOf<typename M::Type>()};
}

int RegisterType(TypeInfo info);
// The usual kinds are compiled once, in Types.cpp.
extern template const FieldKind* KindOf<bool>();
extern template const FieldKind* KindOf<int>();
extern template const FieldKind* KindOf<float>();
extern template const FieldKind* KindOf<std::string>();
extern template const FieldKind* KindOf<Vec2>();
extern template const FieldKind* KindOf<Color>();
extern template const FieldKind* KindOf<std::vector<int>>();
extern template const FieldKind* KindOf<std::vector<float>>();

template <class T, class Base>
int RegisterClass(const char* name, std::vector<Field> fields) {
  static const std::type_index base = typeid(Base);
  Entity* (*make)() = nullptr;
  if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>) make = []() -> Entity* { return new T; };
  uint16_t hooks = 0;
  if constexpr (std::is_base_of_v<Component, T>) hooks = HooksOf<T>();
  return RegisterType({name, typeid(T), &base, make, hooks, std::move(fields)});
}
template <class T>
int RegisterRecord(const char* name, std::vector<Field> fields) {
  return RegisterType({name, typeid(T), nullptr, nullptr, 0, std::move(fields)});
}

#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_EACH(macro, T, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_EACH_STEP(macro, T, __VA_ARGS__)))
#define ENGINE_EACH_STEP(macro, T, a, ...) \
  macro(T, a) __VA_OPT__(ENGINE_EACH_AGAIN ENGINE_PARENS(macro, T, __VA_ARGS__))
#define ENGINE_EACH_AGAIN() ENGINE_EACH_STEP
#define ENGINE_FIELD(T, member) engine::MakeField<T, &T::member>(#member),

#define FIELDS(T, Base, ...)                      \
  [[maybe_unused]] static const int fieldsOf##T = \
      engine::RegisterClass<T, Base>(#T, {ENGINE_EACH(ENGINE_FIELD, T __VA_OPT__(, ) __VA_ARGS__)});
#define RECORD(T, ...)                            \
  [[maybe_unused]] static const int fieldsOf##T = \
      engine::RegisterRecord<T>(#T, {ENGINE_EACH(ENGINE_FIELD, T __VA_OPT__(, ) __VA_ARGS__)});

}  // namespace engine
