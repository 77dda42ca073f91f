#pragma once
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/content/Content.h"
#include "engine/core/World.h"

namespace engine {

struct Field;
class Template;

// A field that content sets on one component, and for a reference the place of its target in the same tree.
struct CompiledField {
  const Field* field;
  int node = -1, component = -1;  // target; component -1 is the object itself
};
struct CompiledComponent {
  const TypeInfo* type;
  Component* master;  // holds the values; never lives itself
  bool isRect;
  std::vector<CompiledField> fields;
};
// One object of a template's tree as copies are built from it.
struct CompiledNode {
  Template* owner;
  int index;  // in the order of the tree
  int end;    // first index behind its descendants
  SceneObject* master;
  std::vector<CompiledComponent> components;
};

// A tree of objects, components and fields from a JSON file, compiled once.
class Template {
 public:
  static SceneObject* Prototype(std::string_view path);
  static std::string SceneName(int index);
  static void BuildScene(Scene& scene);
  static SceneObject* Copy(const CompiledNode& node, SceneObject* parent);
  static void Clear();

 private:
  friend class TemplateReader;
  static Template* Load(const std::string& path);
  SceneObject* BuildNode(const CompiledNode& node, SceneObject* parent);
  void FillFields(int first, int end, size_t base);

  std::vector<std::unique_ptr<CompiledNode>> nodes_;
  std::unordered_map<const Entity*, std::pair<int, int>> places_;  // of masters, for references inside of lists
  SceneObject* prototype_ = nullptr;
  std::vector<int> roots_;  // of a scene
};

}  // namespace engine
