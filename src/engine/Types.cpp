#include "engine/Fields.h"

namespace engine {
namespace {

struct Registry {
  std::vector<const TypeInfo*> all;
  std::unordered_map<std::string_view, const TypeInfo*> byName;
  std::unordered_map<std::type_index, const TypeInfo*> byType;
};
Registry& Types() {
  static auto* types = new Registry;
  return *types;
}

}  // namespace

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

const Field* TypeInfo::FindField(std::string_view name) const {
  for (const TypeInfo* type = this; type; type = type->Base())
    for (const Field& field : type->fields)
      if (name == field.name) return &field;
  return nullptr;
}

const TypeInfo* TypeInfo::Base() const { return base ? Find(*base) : nullptr; }

void ReadColor(Color& color, const Json& json, Reading& reading) {
  const std::string* text = json.get_ptr<const std::string*>();
  char* end = nullptr;
  unsigned long value = text && text->size() > 1 ? std::strtoul(text->c_str() + 1, &end, 16) : 0;
  if (!end || *end || (*text)[0] != '#' || (text->size() != 7 && text->size() != 9))
    return reading.Wrong(json, "needs a colour such as \"#ffc93c\" or, with alpha, \"#ffc93c80\"");
  if (text->size() == 9) color = Color::Hex(static_cast<uint32_t>(value >> 8), (value & 255) / 255.0f);
  else color = Color::Hex(static_cast<uint32_t>(value));
}

void ReadCurve(Curve& curve, const Json& json, Reading& reading) { ReadValue(curve.points, json, reading); }

}  // namespace engine
