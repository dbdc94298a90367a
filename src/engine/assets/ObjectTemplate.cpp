/*
 * Turns the YAML content of a template into a tree of objects that can be copied.
 * ObjectTemplate::Read only stores the source; Build later hands it to a TemplateReader, which
 * walks the content from the root down. An included template is built first and copied, and the
 * entries beside it then change that copy or add to it. A problem in one entry is reported there,
 * and reading goes on with the next.
 */
#include "engine/assets/ObjectTemplate.h"

#include "engine/assets/Assets.h"
#include "engine/assets/TemplatePlace.h"
#include "engine/scene/Layers.h"

namespace engine {

REGISTER_ASSET(ObjectTemplate)

// Builds a template's tree in two steps: first all objects and components, then their values, which may refer
// to any of them.
class TemplateReader : public AssetSource {
 public:
  TemplateReader(const AssetSource& source) : AssetSource(source) {}

  SceneObject& Build() {
    SceneObject& root = MakeObject(Content(), Name(), nullptr);
    m_root = &root.GetTransform();
    // The readers hold references to nodes of the content, so it has to live until this loop is
    // done. They run in the order in which their components were met.
    for (const auto& read : m_values) read();
    return root;
  }

 protected:
  // Objects are named by their path from the component's own one, or from the template's root after a "/".
  std::string ReadReference(const std::string& text, void* reference, const TypeInfo& type) override {
    if (type.kind != TypeKind::ObjectReference) return AssetSource::ReadReference(text, reference, type);
    const bool fromRoot = text.starts_with('/');
    // "." becomes the empty path, and "/Wing/Handle" becomes "Wing/Handle", looked up from the
    // root.
    const std::string path = text == "." ? "" : text.substr(fromRoot ? 1 : 0);
    const Transform* found = (fromRoot ? m_root : m_place)->Find(path);
    if (!found) return "there is no object '" + text + "' here";
    // The object itself is tried first, then its components in order; the first that the reference
    // accepts is taken. An empty text means success.
    if (type.refer(reference, &found->Owner())) return "";
    for (Component* component : found->Owner().Components())
      if (type.refer(reference, component)) return "";
    return "'" + text + "' has no " + type.name;
  }

 private:
  SceneObject& MakeObject(const Yaml& content, const std::string& name, Transform* parent) {
    const SceneObject* original = FindTemplate(content);
    SceneObject& object = original ? SceneObject::CreateTemplate(name, *original, parent)
                          : parent ? SceneObject::Create(name, parent, TransformClassOf(content, parent))
                                   : SceneObject::CreateTemplate(name, TransformClassOf(content, parent));
    // The object's own entries come last, so that they win over what a copied original has set.
    ReadObject(object, content);
    return object;
  }

  const SceneObject* FindTemplate(const Yaml& content) {
    const Yaml* address = content.Find("template");
    if (!address) return nullptr;
    const auto found = Assets::Load<ObjectTemplate>(address->text);
    if (!found) return Report(*address, "there is no template '" + address->text + "'"), nullptr;
    // Builds the included template now if it still waits, so that there is a tree to copy. When A
    // includes B and B includes A, A's source is already taken and its root not yet set: the inner
    // call does nothing, the root is null, and B's object is made without an original.
    found->Build();
    if (!found->m_root) Report(*address, "'" + address->text + "' includes itself");
    return found->m_root;
  }

  // The one that the object names, or its parent's.
  static const ClassInfo& TransformClassOf(const Yaml& content, const Transform* parent) {
    // The transform's class must be known before the object is made, so the keys are searched
    // ahead of all other reading. The first that names one wins.
    for (const std::string& key : content.keys)
      if (const ClassInfo* info = FindClass(key); info && info->isTransform) return *info;
    return parent ? parent->Class() : ClassOf<Transform>();
  }

  void ReadObject(SceneObject& object, const Yaml& content) {
    if (content.kind != Yaml::Kind::Map && content.kind != Yaml::Kind::Empty)
      return Report(content, "expected an object's components and values");
    for (size_t i = 0; i < content.items.size(); ++i) ReadEntry(object, content.keys[i], content.items[i]);
  }

  void ReadEntry(SceneObject& object, const std::string& key, const Yaml& value) {
    Transform& transform = object.GetTransform();
    // Matters only while MakeObject creates the object; for one that exists already it has no
    // effect.
    if (key == "template") return;
    if (key == "children") return ReadChildren(transform, value);
    if (key == "name") return object.SetName(ValueOf(value, object.Name()));
    if (key == "tag") return object.SetTag(ValueOf(value, object.Tag()));
    if (key == "layer") return object.SetLayer(LayerNamed(value, object.Layer()));
    if (key == "active") return object.SetActive(ValueOf(value, true));
    // Position, rotation and scale start from neutral values, not from those of an included
    // template.
    if (key == "position") return transform.SetLocalPosition(ValueOf(value, Vec3()));
    if (key == "rotation") return transform.SetLocalRotation(ValueOf(value, Quat()));
    if (key == "scale") return transform.SetLocalScale(ValueOf(value, Vec3::One()));
    TemplatePlace* place = transform.As<TemplatePlace>();
    if (!place || !place->ReadPlace(key, *this, value)) ReadComponents(object, key, value);
  }

  template <class T>
  T ValueOf(const Yaml& content, T value) {
    YamlReader::Read(content, value);
    return value;
  }

  int LayerNamed(const Yaml& content, int layer) {
    // Names go first; text that names no layer is read as a number.
    const int named = Layers::Find(content.text);
    return named < 0 ? ValueOf(content, layer) : named;
  }

  // A list stands for several components of one class.
  void ReadComponents(SceneObject& object, const std::string& className, const Yaml& value) {
    const ClassInfo* info = FindClass(className);
    if (!info || !info->create) return Report(value, "there is no component '" + className + "'");
    if (value.kind != Yaml::Kind::List) return ReadComponent(object, *info, 0, value);
    // The position in the list counts components of this class, so the second entry changes the
    // second one that the object has, or adds it.
    for (size_t i = 0; i < value.items.size(); ++i) ReadComponent(object, *info, i, value.items[i]);
  }

  // An included template may have the component already: then its values are changed.
  void ReadComponent(SceneObject& object, const ClassInfo& info, size_t index, const Yaml& values) {
    Component* component = nullptr;
    // The index falls only at components of exactly this class. With index 1 and two of them, the
    // first lowers it to 0 and the second is taken; with just one, none is found.
    for (Component* candidate : object.Components())
      if (&candidate->Class() == &info && index-- == 0) component = candidate;
    if (!component && info.isTransform)
      return Report(values,
                    "the object has another kind of transform: " + object.GetTransform().Class().shortName);
    if (!component) component = &object.Add(info);
    m_values.push_back([this, component, &values] { ReadValues(*component, values); });
  }

  void ReadValues(Component& component, const Yaml& values) {
    const TypeGetter type = component.Class().type;
    if (values.kind == Yaml::Kind::Text && type && type().fields.size() == 1)  // its only value
      return Read(values, type().fields[0].In(dynamic_cast<void*>(&component)), type().fields[0].type());
    if (values.kind != Yaml::Kind::Map && values.kind != Yaml::Kind::Empty)
      return Report(values, "expected the values of " + component.Class().shortName);
    m_place = &component.GetTransform();
    for (size_t i = 0; i < values.items.size(); ++i) {
      const std::string& name = values.keys[i];
      // dynamic_cast to void* gives the address of the complete object, not of its Component part.
      // Fields come before "enabled", so a class's own field of that name takes precedence.
      if (type && ReadField(values.items[i], dynamic_cast<void*>(&component), type(), name)) continue;
      if (name == "enabled")
        component.SetEnabled(ValueOf(values.items[i], true));
      else
        Report(values.items[i], component.Class().shortName + " has no field '" + name + "'");
    }
  }

  // A map from names to objects, or a list of such maps when names repeat.
  void ReadChildren(Transform& parent, const Yaml& children) {
    // Taken before anything is added, so that new children are not mistaken for included ones.
    // With two included children "Wheel", a list of three maps with that name changes the first
    // and the second and creates a third.
    const std::vector<Transform*> included = parent.Children();
    std::vector<bool> changed(included.size());
    const auto read = [&](const Yaml& map) {
      if (map.kind != Yaml::Kind::Map && map.kind != Yaml::Kind::Empty)
        return Report(map, "expected children by name");
      for (size_t i = 0; i < map.items.size(); ++i) {
        if (SceneObject* child = FindIncluded(included, changed, map.keys[i]))
          ReadObject(*child, map.items[i]);
        else
          ReadDescendant(parent, map.keys[i], map.items[i]);
      }
    };
    if (children.kind != Yaml::Kind::List) return read(children);
    for (const Yaml& map : children.items) read(map);
  }

  // Of a path such as "Wing/Handle", only the last part may be new.
  void ReadDescendant(Transform& ancestor, const std::string& path, const Yaml& content) {
    const size_t slash = path.rfind('/');
    if (slash == std::string::npos) return void(MakeObject(content, path, &ancestor));
    // "Wing/Handle" changes that object if it exists; otherwise "Wing" must exist and gets a new
    // child "Handle".
    if (Transform* known = ancestor.Find(path)) return ReadObject(known->Owner(), content);
    Transform* parent = ancestor.Find(path.substr(0, slash));
    if (!parent) return Report(content, "there is no object '" + path.substr(0, slash) + "' here");
    MakeObject(content, path.substr(slash + 1), parent);
  }

  // The first child of this name that the included template has and that hasn't been changed yet.
  static SceneObject* FindIncluded(const std::vector<Transform*>& included, std::vector<bool>& changed,
                                   const std::string& name) {
    for (size_t i = 0; i < included.size(); ++i) {
      if (changed[i] || included[i]->Owner().Name() != name) continue;
      changed[i] = true;
      return &included[i]->Owner();
    }
    return nullptr;
  }

  std::vector<std::function<void()>> m_values;
  Transform* m_root = nullptr;
  Transform* m_place = nullptr;  // of the component whose values are being read
};

void ObjectTemplate::Release() {
  if (m_root) SceneObject::DeleteTemplate(std::exchange(m_root, nullptr));
}

// Templates may refer to each other in a circle, but not include each other in one. So each waits until all
// are read, unless another one includes it.
void ObjectTemplate::Read(AssetSource& source) { m_source = std::make_unique<AssetSource>(source); }

void ObjectTemplate::Build() {
  // Taking the source makes further calls do nothing until the next Read, even one made while this
  // one still runs.
  const auto source = std::move(m_source);
  if (source) m_root = &TemplateReader(*source).Build();
}

}  // namespace engine
