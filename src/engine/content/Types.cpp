/*
 * Keeps the registry of types and turns JSON into the values of their fields. RegisterType fills
 * the registry, the Find functions search it by name or by C++ type, and FindField goes from a
 * class up through Base. The readers of vectors, colours and lists report a value of the wrong
 * shape to the Reading and leave the field as it was. References are resolved by the Reading when
 * they are read and by a Remap when they are copied.
 */
#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/content/Fields.h"

#include "engine/draw/Palette.h"

namespace engine {
namespace {

// A name or type that is registered twice keeps its first entry in the maps, while the list holds
// both.
struct Registry {
  std::vector<const TypeInfo*> all;
  std::unordered_map<std::string_view, const TypeInfo*> byName;
  std::unordered_map<std::type_index, const TypeInfo*> byType;
};
// Made on the first call, so types can register during static initialisation in any order.
Registry& Types() {
  static auto* types = new Registry;
  return *types;
}

}  // namespace

// The new TypeInfo is never freed, since the registry and the callers of Find hold plain pointers
// to it.
int RegisterType(TypeInfo info) {
  auto* type = new TypeInfo(std::move(info));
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

// The class comes before its bases, so its field hides one of the same name further up.
const Field* TypeInfo::FindField(std::string_view name) const {
  for (const TypeInfo* type = this; type; type = type->Base())
    for (const Field& field : type->fields)
      if (name == field.name) return &field;
  return nullptr;
}

// Looked up at each call, so a base may be registered after its derived classes. An unregistered
// base ends the chain.
const TypeInfo* TypeInfo::Base() const { return base ? Find(*base) : nullptr; }

// Like the two getters below, leaves the value alone and returns false when the JSON holds another
// kind.
bool GetBool(const Json& json, bool& value) {
  if (json.is_boolean()) value = json.get<bool>();
  return json.is_boolean();
}
bool GetWhole(const Json& json, int64_t& value) {
  if (json.is_number_integer()) value = json.get<int64_t>();
  return json.is_number_integer();
}
bool GetNumber(const Json& json, double& value) {
  if (json.is_number()) value = json.get<double>();
  return json.is_number();
}
const std::string* GetText(const Json& json) { return json.get_ptr<const std::string*>(); }
// Here -1 tells what is no list from an empty list.
int CountOf(const Json& json) { return json.is_array() ? static_cast<int>(json.size()) : -1; }
const Json& ItemOf(const Json& json, size_t index) { return json[index]; }

void ReadVec2(Vec2& value, const Json& json, Reading& reading) {
  double x, y;
  // One number fills both parts: 2 gives {2, 2}.
  if (GetNumber(json, x)) value = Vec2{1, 1} * static_cast<float>(x);
  else if (CountOf(json) == 2 && GetNumber(json[0], x) && GetNumber(json[1], y))
    value = {static_cast<float>(x), static_cast<float>(y)};
  else reading.Wrong(json, "needs [x, y]");
}

// From "[with auto V = {Kind::A, (Kind)7}]" come "A" and an empty name: a value without a name is
// printed as a cast number, and its empty entry keeps the later ones at their index. The names are
// views into the given text, which has to outlive them.
std::vector<std::string_view> SplitEnumValues(std::string_view function) {
  std::string_view list = function.substr(function.find("V = ") + 5);  // g++ puts it in {}, clang++ in <>
  std::vector<std::string_view> names;
  for (bool more = true; more;) {
    const size_t comma = list.find(", ");
    more = comma != list.npos;
    std::string_view value = list.substr(0, more ? comma : list.find_last_of("}>", list.find(';')));
    value.remove_prefix(value.find_last_of(":)") + 1);
    names.push_back(std::isdigit(static_cast<unsigned char>(value[0])) ? std::string_view{} : value);
    if (more) list.remove_prefix(comma + 2);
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

void ReadReference(void* field, const Json& json, Reading& reading, const FieldKind& kind) {
  *static_cast<AnyRef*>(field) = Referred(json, reading, kind);
}
void CopyReference(void* to, const void* from, const Remap& remap) {
  *static_cast<AnyRef*>(to) = remap.Copy(*static_cast<const AnyRef*>(from));
}
// "Datas/Cards" lists all that this file holds.
void ReadReferences(void* list, const Json& json, Reading& reading, const FieldKind& kind) {
  const std::string* file = GetText(json);
  const Json items = file && file->starts_with("Datas/") ? Json(Assets::Entries(*file)) : json;
  // Checked before the list is cleared, so a wrong value leaves the old entries in place.
  if (!items.is_array()) return reading.Wrong(json, "needs a list");
  auto& refs = *static_cast<AnyRefs*>(list);
  refs.clear();
  for (const Json& item : items) refs.push_back(Referred(item, reading, kind));
}
void CopyReferences(void* to, const void* from, const Remap& remap) {
  auto& refs = *static_cast<AnyRefs*>(to);
  // Both lists have to be different ones, or this would empty the source.
  refs.clear();
  for (const AnyRef& ref : *static_cast<const AnyRefs*>(from)) refs.push_back(remap.Copy(ref));
}
void BindReference(void* field, Entity* widget, const FieldKind& kind) {
  if (kind.binding == FieldKind::WidgetList) static_cast<AnyRefs*>(field)->push_back(widget);
  else *static_cast<AnyRef*>(field) = widget;
}
Entity* GetReference(const void* field) { return *static_cast<const AnyRef*>(field); }

namespace {

std::optional<uint32_t> HexOf(std::string_view digits, size_t length) {
  uint32_t value = 0;
  const char* end = digits.data() + digits.size();
  // All of the text has to be hex: "8g" stops at the g, short of the end, and is refused.
  if (digits.size() != length || std::from_chars(digits.data(), end, value, 16).ptr != end) return std::nullopt;
  return value;
}

// "gold", "gold/80", "#ffc93c", "#ffc93c80".
std::optional<Color> ColorOf(std::string_view text) {
  const bool hex = text.starts_with('#');
  const size_t end = std::min(hex ? 7 : text.find('/'), text.size());
  // Alpha is two hex digits and no percentage: "gold/80" gives 128 of 255, about half. "gold/" has
  // no digits and fails.
  const std::optional<uint32_t> alpha = end == text.size() ? 255 : HexOf(text.substr(hex ? end : end + 1), 2);
  if (!alpha) return std::nullopt;
  if (const auto rgb = hex ? HexOf(text.substr(1, 6), 6) : std::nullopt) return Color::Hex(*rgb, *alpha / 255.0f);
  for (const auto& [name, color] : Palette::kByName)
    if (name == text.substr(0, end)) return color.WithAlpha(*alpha / 255.0f);
  return std::nullopt;
}

}  // namespace

void ReadColor(Color& color, const Json& json, Reading& reading) {
  const std::string* text = json.get_ptr<const std::string*>();
  if (const std::optional<Color> read = text ? ColorOf(*text) : std::nullopt) color = *read;
  else reading.Wrong(json, "needs a colour such as \"gold\" or \"#ffc93c\"; with alpha \"gold/80\" or \"#ffc93c80\"");
}

void ReadCurve(Curve& curve, const Json& json, Reading& reading) { ReadValue(curve.points, json, reading); }

// These explicit instantiations put the code for the plain kinds into this unit, where others can
// link to it.
template const FieldKind* KindOf<bool>();
template const FieldKind* KindOf<int>();
template const FieldKind* KindOf<float>();
template const FieldKind* KindOf<std::string>();
template const FieldKind* KindOf<Vec2>();
template const FieldKind* KindOf<Color>();
template const FieldKind* KindOf<std::vector<int>>();
template const FieldKind* KindOf<std::vector<float>>();

}  // namespace engine
