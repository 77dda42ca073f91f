/*
 * Compiles the JSON of a template once into a flat list of nodes, parents before children, each
 * with a master object that holds the values read, and builds copies from that list. Load adds all
 * nodes first and reads fields second, so that a field can refer to anything in the tree. Copies
 * are made in the same two steps: BuildNode creates objects and components, then FillFields copies
 * values and turns references to masters into references to the copy's own objects. The two steps
 * share the vector built, so its order must match that of the nodes.
 */
#include "engine/content/Template.h"

#include <nlohmann/json.hpp>

#include <set>

#include "engine/content/TreeReader.h"
#include "engine/core/Life.h"
#include "engine/ui/Layout.h"

namespace engine {
namespace {

std::unordered_map<std::string, std::unique_ptr<Template>>& Templates() {
  static auto* templates = new std::unordered_map<std::string, std::unique_ptr<Template>>;
  return *templates;
}

// Masters and prototypes stand here, out of sight of every search.
Scene& Shelf() {
  static auto* shelf = new Scene{"Content"};
  return *shelf;
}
// Loads can nest when one template refers to another, so each guard puts back the scene it found,
// on every way out of Load.
struct OnShelf {
  Scene* before = Life::current;
  OnShelf() { Life::current = &Shelf(); }
  ~OnShelf() { Life::current = before; }
};

}  // namespace

// Turns the JSON of a template into its compiled tree.
class TemplateReader : public TreeReader {
 public:
  TemplateReader(Template& to, const std::string& path) : TreeReader(path), template_(to) {}

  // A node's index is its position in nodes_, and its end is the index after its last descendant.
  // A root with children A and C, where A has a child B, gives root 0 to 4, A 1 to 3, B 2 to 3 and
  // C 3 to 4. So a subtree is one unbroken range, which building and copying rely on.
  int AddNode(const Json& node, SceneObject* parent, const std::string& fallbackName) {
    At(node);
    int index = static_cast<int>(template_.nodes_.size());
    // Each node is held by pointer, so the reference taken below stays valid while the children
    // make the vector grow.
    template_.nodes_.push_back(std::make_unique<CompiledNode>());
    CompiledNode& compiled = *template_.nodes_.back();
    auto* master = new SceneObject(Name(node.value("name", fallbackName)), parent);
    compiled.owner = &template_;
    compiled.index = index;
    compiled.master = master;
    master->source_ = &compiled;
    master->tag = node.value("tag", "");
    master->activeSelf_ = node.value("active", true);
    if (node.contains("pos")) ReadValue(master->local.position, node["pos"], *this);
    if (node.contains("rot")) ReadValue(master->local.rotation, node["rot"], *this);
    if (node.contains("scale")) ReadValue(master->local.scale, node["scale"], *this);
    template_.places_[master] = {index, -1};
    if (node.contains("nested")) nested_.insert(master);
    AddComponents(node, compiled);
    // Pushed before the children, so that sources_ runs parallel to nodes_. The pointers lead into
    // the caller's JSON, which must stay unchanged and alive until ReadAllFields is done.
    sources_.push_back(&node);
    if (node.contains("children"))
      for (const Json& child : node["children"]) AddNode(child, master, "object");
    compiled.end = static_cast<int>(template_.nodes_.size());
    return index;
  }

  void ReadAllFields() {
    for (size_t i = 0; i < sources_.size(); i++) {
      CompiledNode& node = *template_.nodes_[i];
      At(*sources_[i]);
      for (size_t c = 0; c < node.components.size(); c++) ReadFields(node, node.components[c], *sources_[i]);
    }
    // A scene has several roots, so those without a parent are placed as well as node 0.
    for (auto& node : template_.nodes_)
      if (node->index == 0 || !node->master->parent())
        if (Rect* rect = node->master->Get<Rect>()) rect->Place();
  }

  Entity* Reference(const Json& json, std::type_index type, bool (*fits)(Entity*)) override {
    const std::string* text = json.get_ptr<const std::string*>();
    if (!text || text->empty() || text->find_first_of("/:") != text->npos)
      return FileReading::Reference(json, type, fits);
    // "btnBuy.price" names the price inside of the shared piece btnBuy.
    const size_t dot = text->find('.');
    // Names are looked up below the object whose component is being read. Without a dot, npos + 1
    // wraps to 0 and the whole text is the name; with several dots only the first one splits.
    SceneObject* from = dot == text->npos ? reader_->object : FindObject(reader_->object, text->substr(0, dot));
    if (Entity* widget = from ? FindWidget(from, text->substr(dot + 1), fits) : nullptr) return widget;
    Wrong(json, Fmt("finds no fitting object named {0}", *text));
    return nullptr;
  }

 private:
  void AddComponents(const Json& node, CompiledNode& compiled) {
    // The Rect is attached before the components that the loop below finds, as Template::Copy
    // looks for it only in the first place.
    if (node.contains("at")) {
      auto* rect = static_cast<Rect*>(AddComponent(compiled, "Rect"));
      if (rect && node.contains("pivot")) ReadValue(rect->pivot, node["pivot"], *this);
      if (rect) rect->ReadPlace(node["at"], node.value("anchor", "tl"), *this);
    }
    static const std::set<std::string> known = {"name", "tag",    "active", "pos",      "rot",    "scale",
                                                "at",   "anchor", "pivot",  "children", "nested", "#"};
    for (auto& [key, value] : node.items()) {
      At(node, key);
      if (IsComponent(key)) AddComponent(compiled, key);
      else if (!known.contains(key)) Wrong(value, Fmt("an object has no {0}", key));
    }
  }

  Component* AddComponent(CompiledNode& node, const std::string& name) {
    const TypeInfo* type = TypeInfo::Find(name);
    // A record or abstract class has no make, and a data asset is made but is no component; both
    // end in the same message, and the asset is deleted.
    Entity* made = type && type->make ? type->make() : nullptr;
    auto* component = dynamic_cast<Component*>(made);
    if (!component) {
      delete made;
      Wrong(nullptr, Fmt("{0} is no component", name));
      return nullptr;
    }
    node.master->Attach(component, type->hooks);
    // The pair is node and component index; -1 as the second number stands for the object itself.
    // CopyRemap finds the counterpart in a copy by it.
    template_.places_[component] = {node.index, static_cast<int>(node.components.size())};
    node.components.push_back({type, component, type->type == typeid(Rect), {}});
    return component;
  }

  // Fields come from the file first, then references that it leaves out are bound by name, through
  // the base classes too. Only fields that got a value in one of these ways are compiled; the
  // others keep in a copy what the constructor gave them.
  void ReadFields(CompiledNode& node, CompiledComponent& component, const Json& source) {
    reader_ = component.master;
    where_ = node.master->name.str() + "." + component.type->name;
    std::set<const Field*> read;
    if (source.contains(component.type->name)) {
      const Json& fields = source[component.type->name];
      for (auto& [name, value] : fields.items()) {
        if (name == "#") continue;
        At(fields, name);
        const Field* field = component.type->FindField(name);
        if (!field) Wrong(value, Fmt("has no field {0}", name));
        else if (ReadField(static_cast<Entity*>(component.master), *component.type, name, value)) read.insert(field);
      }
    }
    for (const TypeInfo* type = component.type; type; type = type->Base())
      for (const Field& field : type->fields)
        if (!read.contains(&field) && field.kind->binding && Bind(node, component, field)) read.insert(&field);
    for (const Field* field : read) component.fields.push_back(Compile(component, *field));
    where_.clear();
  }

  // Fills a reference that the file leaves out with the descendant of its name.
  bool Bind(CompiledNode& node, CompiledComponent& component, const Field& field) {
    const FieldKind& kind = *field.kind;
    void* at = field.at(static_cast<Entity*>(component.master));
    // A list is filled from the children of the object that has the field's name, in their order
    // and one widget from each child that fits. It counts as bound even when no child fits.
    if (kind.binding == FieldKind::WidgetList) {
      SceneObject* holder = FindObject(node.master, field.name);
      if (!holder) return false;
      for (SceneObject* child : holder->children())
        if (Entity* widget = Fitting(child, kind.fits)) BindReference(at, widget, kind);
      return true;
    }
    Entity* widget = FindWidget(node.master, field.name, kind.fits);
    if (widget) BindReference(at, widget, kind);
    return widget != nullptr;
  }

  // Looks up the target of a single reference once, so that FillFields can go straight to its
  // place. Lists have many targets and are left to the copy function of their kind.
  CompiledField Compile(const CompiledComponent& component, const Field& field) {
    CompiledField place{&field};
    if (!field.kind->binding || field.kind->binding == FieldKind::WidgetList) return place;
    auto found = template_.places_.find(GetReference(field.at(static_cast<Entity*>(component.master))));
    if (found != template_.places_.end()) std::tie(place.node, place.component) = found->second;
    return place;
  }

  // A component wins over its object, and the first that fits wins over later ones.
  static Entity* Fitting(SceneObject* object, bool (*fits)(Entity*)) {
    for (Component* c : object->components())
      if (fits(c)) return c;
    return fits(object) ? object : nullptr;
  }

  // The first descendant of that name, not looking into shared pieces below.
  template <class F>
  SceneObject* Search(SceneObject* from, std::string_view name, F accept) {
    // All direct children are tried before anything deeper, so a child named "price" wins over a
    // grandchild of that name even if it stands later. A shared piece can be found itself, but its
    // inside is searched only when the search starts from it.
    for (SceneObject* child : from->children())
      if (child->name == name && accept(child)) return child;
    for (SceneObject* child : from->children())
      if (!nested_.contains(child))
        if (SceneObject* found = Search(child, name, accept)) return found;
    return nullptr;
  }
  SceneObject* FindObject(SceneObject* from, std::string_view name) {
    return Search(from, name, [](SceneObject*) { return true; });
  }
  Entity* FindWidget(SceneObject* from, std::string_view name, bool (*fits)(Entity*)) {
    SceneObject* found = Search(from, name, [fits](SceneObject* o) { return Fitting(o, fits) != nullptr; });
    return found ? Fitting(found, fits) : nullptr;
  }

  Template& template_;
  Component* reader_ = nullptr;
  std::vector<const Json*> sources_;  // of the nodes, inside the tree that is being read
  std::set<const SceneObject*> nested_;
};

// ---- Building

namespace {

// The objects of the copies that are being built, one behind the other when building one copy starts another.
std::vector<SceneObject*> built;

class CopyRemap : public Remap {
 public:
  CopyRemap(const std::unordered_map<const Entity*, std::pair<int, int>>& places, size_t base, int first, int end)
      : places_(places), base_(base), first_(first), end_(end) {}
  Entity* Copy(Entity* original) const override {
    // What has no place in the tree, such as a data asset or an object of another template, is
    // shared by the copy and stays as it is; so does null.
    auto found = places_.find(original);
    return found == places_.end() ? original : At(found->second.first, found->second.second);
  }
  // What stands at a place of the tree in the copy; nothing when only a part without it is copied.
  Entity* At(int node, int component) const {
    if (node < first_ || node >= end_) return nullptr;
    // When nodes 3 to 5 are copied with base 10, node 4 stands at built[11].
    SceneObject* object = built[base_ + node - first_];
    return component < 0 ? static_cast<Entity*>(object) : object->components()[component];
  }

 private:
  const std::unordered_map<const Entity*, std::pair<int, int>>& places_;
  // An index and not a pointer, as built may move in memory when it grows.
  size_t base_;
  int first_, end_;
};

}  // namespace

SceneObject* Template::BuildNode(const CompiledNode& node, SceneObject* parent) {
  auto* object = new SceneObject(node.master->name, parent);
  object->tag = node.master->tag;
  object->local = node.master->local;
  object->activeSelf_ = node.master->activeSelf_;
  object->source_ = &node;
  object->components_.reserve(node.components.size());
  // Made in the order of the compiled components, so that a component index means the same in
  // master and copy.
  for (const CompiledComponent& c : node.components)
    object->Attach(static_cast<Component*>(c.type->make()), c.type->hooks);
  // Pushed before the children, which gives built the order of nodes_.
  built.push_back(object);
  object->children_.reserve(node.master->children_.size());
  // Jumps from child to child: the end of one subtree is the index of the next sibling, and
  // grandchildren are left to the recursion.
  for (int i = node.index + 1; i < node.end; i = nodes_[i]->end) BuildNode(*nodes_[i], object);
  return object;
}

// Needs the whole range in built already, since a field may refer to an object that comes later in
// the tree.
void Template::FillFields(int first, int end, size_t base) {
  CopyRemap remap(places_, base, first, end);
  for (int i = first; i < end; i++) {
    const std::vector<CompiledComponent>& components = nodes_[i]->components;
    for (size_t c = 0; c < components.size(); c++) {
      Component* to = built[base + i - first]->components_[c];
      Component* from = components[c].master;
      // The place of a Rect was read from "at" and "anchor" and not through a field, so it is
      // taken over separately.
      if (components[c].isRect) static_cast<Rect*>(to)->TakePlace(*static_cast<Rect*>(from));
      for (const CompiledField& f : components[c].fields) {
        void* target = f.field->at(static_cast<Entity*>(to));
        const void* source = f.field->at(static_cast<Entity*>(from));
        if (f.field->kind->plainSize) std::memcpy(target, source, f.field->kind->plainSize);
        else if (f.node >= 0) BindReference(target, remap.At(f.node, f.component), *f.field->kind);
        else f.field->kind->copy(target, source, remap);
      }
    }
  }
}

// Copies any node with all below it, not only a root; the range from index to end covers just that
// part.
SceneObject* Template::Copy(const CompiledNode& node, SceneObject* parent) {
  size_t base = built.size();
  Template& from = *node.owner;
  SceneObject* copy = from.BuildNode(node, parent);
  from.FillFields(node.index, node.end, base);
  // Cuts off only this copy's objects, so that an outer copy still being built finds its own at
  // their old indices.
  built.resize(base);
  if (!node.components.empty() && node.components[0].isRect) static_cast<Rect*>(copy->components_[0])->Place();
  copy->FollowParent();
  return copy;
}

// Copies what the content says and not the object's present state: a copy that was changed in play
// still leads to its compiled node, and that is what is built again.
SceneObject* Instantiate(SceneObject* original, SceneObject* parent) {
  if (!original) return nullptr;
  if (original->source()) return Template::Copy(*original->source(), parent);
  LogError("{0} can't be copied: it does not come from content", original->Path());
  return nullptr;
}

Template* Template::Load(const std::string& path) {
  auto found = Templates().find(path);
  if (found != Templates().end()) return found->second.get();
  // The reference survives other templates being added meanwhile, as an unordered_map does not
  // move its elements.
  auto& slot = Templates()[path];  // stays empty for a broken file, so that it is reported once
  auto fresh = std::make_unique<Template>();
  Template* made = fresh.get();
  TemplateReader reader(*made, path);
  Json json = reader.ReadTree(path);
  if (!json.is_object()) return nullptr;
  slot = std::move(fresh);  // known before its fields are read: templates may refer to each other
  OnShelf shelf;
  bool scene = json.contains("roots");
  // The roots are put under one object so that Expand gets a single tree; the wrapper itself
  // becomes no node.
  if (scene) json = Json{{"children", std::move(json["roots"])}};
  json = reader.Expand(std::move(json));
  if (scene) {
    for (const Json& root : json["children"]) made->roots_.push_back(reader.AddNode(root, nullptr, "object"));
    reader.ReadAllFields();
    return made;
  }
  // The root is named after the last part of the path unless the file names it:
  // "Prefabs/Ui/Button" gives "Button".
  reader.AddNode(json, nullptr, path.substr(path.rfind('/') + 1));
  size_t base = built.size();
  // Built before the fields are read, so that a template which refers back to this one already
  // finds its prototype. The values follow in FillFields below, into the same object.
  made->prototype_ = made->BuildNode(*made->nodes_[0], nullptr);
  reader.ReadAllFields();
  made->FillFields(0, made->nodes_[0]->end, base);
  built.resize(base);
  return made;
}

SceneObject* Template::Prototype(std::string_view path) {
  Template* found = Load(std::string(path));
  return found ? found->prototype_ : nullptr;
}

std::string Template::SceneName(int index) {
  Json names = Assets::ReadJson("Scenes/Index");
  // CountOf is -1 when the index is no list, so then every number is refused before names is
  // looked into.
  if (index >= 0 && index < CountOf(names) && names[index].is_string()) return names[index].get<std::string>();
  LogError("there is no scene {0}", index);
  return "";
}

void Template::BuildScene(Scene& scene) {
  Template* from = scene.name.empty() ? nullptr : Load("Scenes/" + scene.name);
  if (!from) return;
  Scene* before = Life::current;
  Life::current = &scene;
  size_t base = built.size();
  std::vector<SceneObject*> roots;
  for (int root : from->roots_) roots.push_back(from->BuildNode(*from->nodes_[root], nullptr));
  // One call for all roots together, so that references from one root to another are found too.
  // The roots cover nodes_ without gaps, so node i is built[base + i].
  from->FillFields(0, static_cast<int>(from->nodes_.size()), base);
  built.resize(base);
  // Objects are woken only when all of them have their fields, and while the new scene is still
  // the current one.
  SceneObject::WakeTogether(roots);
  Life::current = before;
}

void Template::Clear() {
  // Goes through a copy of the list, which may shrink as roots are destroyed. The masters go
  // before Templates(), as they point to compiled nodes that it owns.
  for (SceneObject* root : std::vector<SceneObject*>(Shelf().roots)) root->DestroyNow();
  Life::FreeBuried();
  Templates().clear();
  TreeReader::Forget();
}

}  // namespace engine
