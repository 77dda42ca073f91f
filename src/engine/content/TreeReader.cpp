#include "engine/content/TreeReader.h"

#include <nlohmann/json.hpp>

#include <unordered_map>

#include "engine/ui/Layout.h"

namespace engine {
namespace {

// The trees of shared pieces, expanded once for all who use them.
std::unordered_map<std::string, Json>& Pieces() {
  static auto* pieces = new std::unordered_map<std::string, Json>;
  return *pieces;
}

// A copy that takes more keys in place: an object that outgrows its room copies all that is below it.
Json WithRoom(const Json& node, size_t moreKeys) {
  Json copy = Json::object();
  auto& keys = copy.get_ref<Json::object_t&>();
  keys.reserve(node.size() + moreKeys);
  for (const auto& item : node.get_ref<const Json::object_t&>()) keys.push_back(item);
  return copy;
}

// What a key of a node has to hold, in words, when it holds something else.
const char* Lack(const std::string& key, const Json& value) {
  // Null means that the value fits, or that the key has no rule here. A component may be null
  // because Merge reads that as its removal.
  constexpr int kMostRepeats = 1000;
  auto unless = [](bool fits, const char* words) { return fits ? nullptr : words; };
  auto allObjects = [&value] { return std::ranges::all_of(value, &Json::is_object); };
  if (key == "name" || key == "tag" || key == "use" || key == "anchor") return unless(value.is_string(), "a text");
  if (key == "active") return unless(value.is_boolean(), "true or false");
  // Negative numbers and fractions such as 2.5 are not unsigned and fail; 0 passes and makes no
  // child.
  if (key == "repeat") return unless(value.is_number_unsigned() && value <= kMostRepeats, "a number from 0 to 1000");
  if (key == "children" || key == "roots") return unless(value.is_array() && allObjects(), "a list of {...}");
  if (key == "set") return unless(value.is_object(), "{...}");
  return IsComponent(key) ? unless(value.is_object() || value.is_null(), "{...}") : nullptr;
}

// Looks at all direct children before going deeper, so a near "icon" wins over one inside an
// earlier sibling. The node itself is never a match.
Json* FindNode(Json& node, const std::string& name) {
  if (!node.contains("children")) return nullptr;
  for (Json& child : node["children"])
    if (child.value("name", "") == name) return &child;
  for (Json& child : node["children"])
    if (Json* found = FindNode(child, name)) return found;
  return nullptr;
}

// Components are merged field by field (null takes one away), children are added, everything else is replaced.
void Merge(Json& into, const Json& change) {
  if (into.contains("at") && change.contains("at") && !change.contains("anchor")) into.erase("anchor");
  for (auto& [key, value] : change.items()) {
    if (IsComponent(key) && value.is_null()) into.erase(key);
    else if (key == "children" && into.contains(key))
      for (const Json& child : value) into[key].push_back(child);
    else if (IsComponent(key) && into.contains(key))
      for (auto& [field, content] : value.items()) into[key][field] = content;
    else into[key] = value;
  }
}

// The same search as FindWidget's, before the objects exist. Without a type any object will do.
bool HasWidget(const Json& node, const std::string& name, const TypeInfo* type) {
  if (!node.contains("children")) return false;
  // A component fits when it is of the type or derived from it, which the walk up its bases finds;
  // "at" alone counts as a Rect.
  auto fits = [type](const Json& child) {
    if (!type || (type->type == typeid(Rect) && child.contains("at"))) return true;
    for (auto& [key, value] : child.items())
      for (const TypeInfo* t = IsComponent(key) ? TypeInfo::Find(key) : nullptr; t; t = t->Base())
        if (t == type) return true;
    return false;
  };
  // A nested child can match by itself, but what is inside it belongs to its own piece and is not
  // searched.
  for (const Json& child : node["children"])
    if ((child.value("name", "") == name && fits(child)) || (!child.contains("nested") && HasWidget(child, name, type)))
      return true;
  return false;
}

}  // namespace

Json TreeReader::ReadTree(const std::string& path) {
  Json tree = ReadMarkedJson(path);
  if (tree.is_object()) DropMisfits(tree);
  return tree;
}

Json TreeReader::Expand(Json node) {
  At(node);
  if (node.contains("use")) node = TakeShared(std::move(node));
  if (node.contains("children")) {
    Json children = Json::array();
    for (Json& child : node["children"]) {
      if (child.contains("repeat")) Repeat(child, children);
      else children.push_back(Expand(std::move(child)));
    }
    node["children"] = std::move(children);
  }
  std::vector<std::string> components;  // stand-ins are added to the node while they are read
  for (auto& [key, value] : node.items())
    if (IsComponent(key)) components.push_back(key);
  for (const std::string& component : components) AddStandIns(node, component);
  return node;
}

void TreeReader::DropMisfits(Json& node) {
  for (auto item = node.begin(); item != node.end();) {
    const std::string key = item.key();
    if (const char* lack = Lack(key, *item)) {
      At(node, key);
      Wrong(*item, Fmt("{0} needs {1}", key, lack));
      item = node.erase(item);
      continue;
    }
    if (key == "children" || key == "roots" || key == "set")
      for (Json& inner : *item)
        if (inner.is_object()) DropMisfits(inner);
    ++item;
  }
}

// "repeat": 5 makes five children of a node, named slot0 to slot4.
void TreeReader::Repeat(Json& child, Json& children) {
  int times = child["repeat"].get<int>();
  // Removed first so that the copies don't carry it; the child is then expanded once for all of
  // them.
  child.erase("repeat");
  Json one = Expand(std::move(child));
  for (int i = 0; i < times; i++) {
    children.push_back(one);
    children.back()["name"] = one.value("name", "") + std::to_string(i);
  }
}

// Hidden widgets in place of missing ones, so that code runs in full on a plain layout.
void TreeReader::AddStandIns(Json& node, const std::string& component) {
  const TypeInfo* owner = TypeInfo::Find(component);
  for (const TypeInfo* type = owner; type; type = type->Base())
    for (const Field& field : type->fields) {
      if (field.kind->binding != FieldKind::Widget || node[component].contains(field.name)) continue;
      const TypeInfo* target = TypeInfo::Find(*field.kind->target);
      bool anyObject = *field.kind->target == typeid(SceneObject);
      if (HasWidget(node, field.name, anyObject ? nullptr : target) || (!anyObject && (!target || !target->make)))
        continue;
      Json standIn = {{"name", field.name}, {"active", false}};
      if (node.contains("at")) standIn["at"] = {0, 0, 100, 100};
      if (!anyObject) standIn[target->name] = Json::object();
      // From here on HasWidget finds it, so a later field with the same name and a fitting type
      // shares it.
      node["children"].push_back(standIn);
      At(node, component);
      static std::set<std::string> told;
      if (told.insert(path_ + component + field.name).second)
        LogWarning("{0}: {1} has no {2}; a hidden one takes its place", Place(), component, field.name);
    }
}

// The pointer stays good while other pieces are added, since the map doesn't move its values, but
// not past Forget. A failed read isn't kept, so the next use tries again.
const Json* TreeReader::Piece(const std::string& path) {
  if (auto known = Pieces().find(path); known != Pieces().end()) return &known->second;
  Json tree = ReadTree(path);
  if (!tree.is_object()) return nullptr;
  tree = Expand(std::move(tree));
  return &(Pieces()[path] = std::move(tree));
}

Json TreeReader::TakeShared(Json node) {
  std::string path = node["use"].get<std::string>();
  // If B uses C and C uses B, the second B is still in the set; following it would never end.
  if (!open_.insert(path).second) {
    Wrong(node, Fmt("{0} uses itself", path));
    return node;
  }
  const Json* piece = Piece(path);
  open_.erase(path);
  if (!piece) {
    At(node, "use");
    Wrong(node, Fmt("uses {0}, which can't be read", path));
    node.erase("use");
    return node;
  }
  // Merge adds at most the keys of the node, and the room counted for its "use" is left for
  // "nested".
  Json whole = WithRoom(*piece, node.size());
  if (node.contains("set"))
    for (auto& [name, change] : node["set"].items()) {
      if (name == "#") continue;
      At(node["set"], name);
      // Only nodes of the piece can be set, for the node's own children join them later.
      Json* target = FindNode(whole, name);
      if (!target) Wrong(node, Fmt("sets {0}, which {1} does not have", name, path));
      else if (!change.is_object()) Wrong(change, Fmt("{0} needs {...}", name));
      else Merge(*target, change);
    }
  node.erase("use");
  node.erase("set");
  Merge(whole, node);
  whole["nested"] = true;
  return whole;
}

// The map outlives each reader, so a changed piece is read anew only after this.
void TreeReader::Forget() { Pieces().clear(); }

}  // namespace engine
