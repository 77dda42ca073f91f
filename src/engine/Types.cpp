/*
 * Keeps a registry of reflected classes and turns JSON values into their fields. RegisterType
 * files each TypeInfo by name, by type and in a list, and the lookups of TypeInfo read from there.
 * The Read functions parse one value into a field and report bad input through Reading, while the
 * Copy and Bind functions fill reference fields from other objects.
 */
#include <nlohmann/json.hpp>

#include "engine/Fields.h"

namespace engine {
namespace {

struct Registry {
  std::vector<const TypeInfo*> all;
  std::unordered_map<std::string_view, const TypeInfo*> byName;
  std::unordered_map<std::type_index, const TypeInfo*> byType;
};
// Created on first use and never deleted, so types can be registered and found whatever the order
// of static construction and destruction.
Registry& Types() {
  static auto* types = new Registry;
  return *types;
}

}  // namespace

int RegisterType(TypeInfo info) {
  auto* type = new TypeInfo(std::move(info));
  // A second class of the same name is logged and the name keeps leading to the first, but the
  // newcomer still goes into the list. The keys are views, so the text behind the name has to stay
  // alive.
  if (!Types().byName.emplace(type->name, type).second) LogError("two classes are registered as {0}", type->name);
  Types().byType.emplace(type->type, type);
  Types().all.push_back(type);
  return 0;
}

const TypeInfo* TypeInfo::Find(std::string_view name) {
  auto found = Types().byName.find(name);
  return found == Types().byName.end() ? nullptr : found->second;
}

const TypeInfo* TypeInfo::Find(std::type_index type) {
  auto found = Types().byType.find(type);
  return found == Types().byType.end() ? nullptr : found->second;
}

const std::vector<const TypeInfo*>& TypeInfo::All() { return Types().all; }

// Own fields come before those of the base, so a derived field hides one of the same name further
// up.
const Field* TypeInfo::FindField(std::string_view name) const {
  for (const TypeInfo* type = this; type; type = type->Base())
    for (const Field& field : type->fields)
      if (name == field.name) return &field;
  return nullptr;
}

// Looked up by type on each call, so a base may be registered after the classes derived from it.
const TypeInfo* TypeInfo::Base() const { return base ? Find(*base) : nullptr; }

bool GetBool(const Json& json, bool& value) {
  if (json.is_boolean()) value = json.get<bool>();
  return json.is_boolean();
}
// Refuses 3.0, which the parser keeps as a floating-point number; GetNumber takes both. On false
// the value is left as it was.
bool GetWhole(const Json& json, int64_t& value) {
  if (json.is_number_integer()) value = json.get<int64_t>();
  return json.is_number_integer();
}
bool GetNumber(const Json& json, double& value) {
  if (json.is_number()) value = json.get<double>();
  return json.is_number();
}
const std::string* GetText(const Json& json) { return json.get_ptr<const std::string*>(); }
int CountOf(const Json& json) { return json.is_array() ? static_cast<int>(json.size()) : -1; }
const Json& ItemOf(const Json& json, size_t index) { return json[index]; }

// A single number fills both axes: 2 gives (2, 2). After wrong input the old value stays.
void ReadVec2(Vec2& value, const Json& json, Reading& reading) {
  double x, y;
  if (GetNumber(json, x)) value = Vec2{1, 1} * static_cast<float>(x);
  else if (CountOf(json) == 2 && GetNumber(json[0], x) && GetNumber(json[1], y))
    value = {static_cast<float>(x), static_cast<float>(y)};
  else reading.Wrong(json, "needs [x, y]");
}

// From a text such as "V = {E::A, E::B, (E)2}" this gives A, B and an empty name. The empty one
// holds its place, so that positions still match the listed values. The names are views into the
// given text and live no longer than it does.
std::vector<std::string_view> SplitEnumValues(std::string_view function) {
  std::vector<std::string_view> names;
  size_t at = function.find('{', function.find("V = ")) + 1, end = function.find('}', at);
  for (size_t next; at < end; at = next + 1) {
    next = std::min(function.find(',', at), end);
    std::string_view value = function.substr(at, next - at);
    size_t colon = value.rfind(':');
    bool named = colon != value.npos && value.find('(') == value.npos;  // else it is "(X)2"
    names.push_back(named ? value.substr(colon + 1) : std::string_view{});
  }
  return names;
}

namespace {
using AnyRef = Ref<Entity>;
using AnyRefs = std::vector<Ref<Entity>>;
Entity* Referred(const Json& json, Reading& reading, const FieldKind& kind) {
  return reading.Reference(json, *kind.target, kind.fits);
}
}  // namespace

// The field arrives without its type and is used as a Ref<Entity>, so what lies behind the pointer
// must have that layout.
void ReadReference(void* field, const Json& json, Reading& reading, const FieldKind& kind) {
  *static_cast<AnyRef*>(field) = Referred(json, reading, kind);
}
void CopyReference(void* to, const void* from, const Remap& remap) {
  *static_cast<AnyRef*>(to) = remap.Copy(*static_cast<const AnyRef*>(from));
}
void ReadReferences(void* list, const Json& json, Reading& reading, const FieldKind& kind) {
  if (!json.is_array()) return reading.Wrong(json, "needs a list");
  auto& refs = *static_cast<AnyRefs*>(list);
  refs.clear();
  // Whatever Reference returns is added, null included, so positions match those in the JSON list.
  for (const Json& item : json) refs.push_back(Referred(item, reading, kind));
}
void CopyReferences(void* to, const void* from, const Remap& remap) {
  auto& refs = *static_cast<AnyRefs*>(to);
  // Cleared before the source is read, so the two must be different lists.
  refs.clear();
  for (const AnyRef& ref : *static_cast<const AnyRefs*>(from)) refs.push_back(remap.Copy(ref));
}
void BindReference(void* field, Entity* widget, const FieldKind& kind) {
  if (kind.binding == FieldKind::WidgetList) static_cast<AnyRefs*>(field)->push_back(widget);
  else *static_cast<AnyRef*>(field) = widget;
}
Entity* GetReference(const void* field) { return *static_cast<const AnyRef*>(field); }

void ReadColor(Color& color, const Json& json, Reading& reading) {
  const std::string* text = json.get_ptr<const std::string*>();
  char* end = nullptr;
  // The end pointer stays null unless there is a text of at least two characters, so the check
  // below also catches values that are no text.
  unsigned long value = text && text->size() > 1 ? std::strtoul(text->c_str() + 1, &end, 16) : 0;
  if (!end || *end || (*text)[0] != '#' || (text->size() != 7 && text->size() != 9))
    return reading.Wrong(json, "needs a colour such as \"#ffc93c\" or, with alpha, \"#ffc93c80\"");
  // In #ffc93c80 the last two digits are alpha: 0x80 is 128, and 128 / 255 is about 0.5. The shift
  // leaves ffc93c.
  if (text->size() == 9) color = Color::Hex(static_cast<uint32_t>(value >> 8), (value & 255) / 255.0f);
  else color = Color::Hex(static_cast<uint32_t>(value));
}

void ReadCurve(Curve& curve, const Json& json, Reading& reading) { ReadValue(curve.points, json, reading); }

template const FieldKind* KindOf<bool>();
template const FieldKind* KindOf<int>();
template const FieldKind* KindOf<float>();
template const FieldKind* KindOf<std::string>();
template const FieldKind* KindOf<Vec2>();
template const FieldKind* KindOf<Color>();
template const FieldKind* KindOf<std::vector<int>>();
template const FieldKind* KindOf<std::vector<float>>();

}  // namespace engine
