/*
 * Maintains the tree of scene objects, with its searches, activity and destruction. Each object is
 * listed either in its parent's children or in its scene's roots, and a move takes it out of the
 * old list before the parent or scene changes, because Siblings finds the list through those two
 * fields. Whether an object is active in the hierarchy is cached, so changes of parent or of an
 * active flag end in RefreshActivity. New objects and components go through a Builder, whose
 * Finish comes before they are returned.
 */
#include "engine/scene/SceneObject.h"
#include "engine/scene/Builder.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

/// Removes the first name from a path such as "Arrow/Sprite" and returns it. A final "/" is ignored.
std::string_view TakeName(std::string_view& path) {
    // "Arrow/Sprite" returns "Arrow" and leaves "Sprite". "Arrow/" leaves an empty path, just as
    // "Arrow" does.
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    path = slash == path.npos ? std::string_view() : path.substr(slash + 1);
    return name;
}

SceneObject* FindBelow(const SceneObject& object, std::string_view path, Search search) {
    const std::string_view name = TakeName(path);
    for (SceneObject* child : object.Children()) {
        if (child->Name() != name || (search == Search::Active && !child->IsActive())) continue;
        if (path.empty()) return child;
        // A failed branch doesn't end the search. If the first of two children called "Arrow" has
        // no "Sprite", the second is tried.
        if (SceneObject* found = FindBelow(*child, path, search)) return found;
    }
    return nullptr;
}

// Visits parents before children. False means that the whole walk was stopped, and it is passed up
// through all levels. The starting object is visited even if it is inactive.
bool Visit(const SceneObject& object, Search search, const std::function<bool(const SceneObject&)>& visit) {
    if (!visit(object)) return false;
    // The index and size are read anew each time, so a visit that adds children doesn't leave an
    // invalid iterator.
    for (size_t i = 0; i < object.Children().size(); ++i) {
        const SceneObject& child = *object.Children()[i];
        if ((search == Search::All || child.IsActive()) && !Visit(child, search, visit)) return false;
    }
    return true;
}

void Collect(SceneObject& object, std::vector<SceneObject*>& objects, std::vector<Component*>& components) {
    objects.push_back(&object);
    components.insert(components.end(), object.Components().begin(), object.Components().end());
    for (SceneObject* child : object.Children()) Collect(*child, objects, components);
}

}  // namespace

SceneObject& SceneObject::Make(std::string name, SceneObject* parent) {
    Builder builder(parent ? parent->_scene : &World::Current().ActiveScene());
    SceneObject& made = builder.Add(std::move(name), parent);
    builder.Finish();
    return made;
}

std::string SceneObject::Path() const { return _parent ? _parent->Path() + '/' + _name : _name; }

std::string SceneObject::SceneName() const { return _scene ? _scene->Name() : std::string(); }

void SceneObject::SetLayer(int layer, bool recursive) {
    _layer = layer;
    if (recursive)
        for (SceneObject* child : _children) child->SetLayer(layer, true);
}

// Hierarchy

std::vector<SceneObject*>* SceneObject::Siblings() const {
    // The parent comes first: an object below the root has a scene too, but isn't among its roots.
    if (_parent) return &_parent->_children;
    return _scene ? &_scene->_roots : nullptr;
}

// Leaves _parent and _scene unchanged. A caller that keeps the object must set them and add it to
// its new list.
void SceneObject::Detach() {
    _transform.OrderChanged();
    if (auto* siblings = Siblings()) std::erase(*siblings, this);
}

void SceneObject::MoveTo(engine::Scene* scene) {
    // The early return relies on a whole subtree sharing one scene. The lists of roots are left to
    // the caller.
    if (_scene == scene) return;
    _scene = scene;
    for (SceneObject* child : _children) child->MoveTo(scene);
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    if (_isEnding || (parent && parent->_isEnding)) return;
    // An object counts as inside itself, so this also refuses to make it its own parent.
    if (parent && parent->IsInside(*this)) throw GameError(Path() + " can't be put below itself");
    // Without a parent a template is refused as well: it has no scene, so Siblings() would return
    // null below.
    if (parent ? parent->IsTemplate() != IsTemplate() : IsTemplate())
        throw GameError(Path() + " can't be moved between a template and a scene: copy it");

    // Read before the move, since the world transform depends on the old parent.
    const Vec3 position = _transform.Position();
    const Quat rotation = _transform.Rotation();
    const Vec3 scale = _transform.WorldScale();

    Detach();
    _parent = parent;
    if (parent) MoveTo(parent->_scene);
    // With a null parent the scene is unchanged, so this adds the object to the roots of its
    // present scene.
    Siblings()->push_back(this);
    _transform.OrderChanged();
    _transform.Moved();
    if (keep == Keep::World) {
        _transform.SetPosition(position);
        _transform.SetRotation(rotation);
        _transform.SetWorldScale(scale);
    }
    // Comes last, so that components refreshed by it find the object at its final place and
    // transform.
    RefreshActivity();
}

int SceneObject::SiblingIndex() const {
    const auto* siblings = Siblings();
    return siblings ? static_cast<int>(std::ranges::find(*siblings, this) - siblings->begin()) : 0;
}

void SceneObject::SetSiblingIndex(int index) {
    auto* siblings = Siblings();
    if (!siblings || _isEnding) return;
    std::erase(*siblings, this);
    // The index is clamped to the list without this object. In A, B, C, moving A to 5 leaves two
    // siblings, so it is inserted at 2, giving B, C, A. A negative index puts it first.
    siblings->insert(siblings->begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(*siblings)), this);
    _transform.OrderChanged();
}

void SceneObject::DetachChildren() {
    // Iterates over a copy, because each SetParent removes a child from _children.
    for (SceneObject* child : std::vector(_children)) child->SetParent(nullptr);
}

SceneObject& SceneObject::Root() {
    SceneObject* object = this;
    while (object->_parent) object = object->_parent;
    return *object;
}

bool SceneObject::IsInside(const SceneObject& ancestor) const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if (object == &ancestor) return true;
    return false;
}

SceneObject* SceneObject::Child(std::string_view path) const { return FindBelow(*this, path, Search::All); }

void SceneObject::Walk(Search search, const std::function<bool(const SceneObject&)>& visit) const {
    Visit(*this, search, visit);
}

// Components

Component& SceneObject::AddComponent(std::string_view className) {
    const Class* which = Class::Find(className);
    if (!which) throw GameError("no single class is called " + std::string(className));
    return AddComponent(*which);
}

Component& SceneObject::AddComponent(const Class& which) {
    Builder builder(_scene);
    Component& made = builder.Add(*this, which);
    builder.Finish();
    return made;
}

// Life

void SceneObject::SetActive(bool active) {
    if (_isActive == active) return;
    _isActive = active;
    RefreshActivity();
}

void SceneObject::RefreshActivity() {
    // The object's own flag isn't enough: below an inactive parent SetActive(true) changes nothing
    // here until the parent becomes active.
    const bool active = _isActive && !_isEnding && (!_parent || _parent->_isActiveInHierarchy);
    if (active == _isActiveInHierarchy) return;
    std::vector<Component*> changed;
    // The flags of the whole subtree are set before any component is called, so no component sees
    // a half-updated tree.
    SetActiveInHierarchy(active, changed);
    if (!active)
        for (Component* component : changed) component->StopAllRoutines();
    for (Component* component : changed) component->Refresh();
}

void SceneObject::SetActiveInHierarchy(bool active, std::vector<Component*>& changed) {
    _isActiveInHierarchy = active;
    changed.insert(changed.end(), _components.begin(), _components.end());
    // A child that is switched off itself was inactive in the hierarchy before and stays so, and
    // with it everything below it.
    for (SceneObject* child : _children)
        if (child->_isActive) child->SetActiveInHierarchy(active, changed);
}

void SceneObject::Destroy() {
    if (_isEnding) return;
    std::vector<SceneObject*> objects;
    std::vector<Component*> components;
    // Collected while the tree is whole, with parents before their descendants. Detaching first
    // means that the old parent no longer lists the object when World::End runs.
    Collect(*this, objects, components);
    Detach();
    World::End(objects, components);
}

void SceneObject::DestroyAfter(double seconds) {
    if (!_isEnding && !IsTemplate()) World::Current().DestroyAfter(seconds, *this);
}

void SceneObject::KeepAcrossScenes() {
    SceneObject& root = Root();  // the whole tree is kept, since children of a kept object outlast the scene too
    // For a template this is null and equals its root's scene, so the next line returns before
    // `kept` is used.
    engine::Scene* kept = IsTemplate() ? nullptr : &World::Current().KeptScene();
    if (_isEnding || root._scene == kept) return;
    // Must precede MoveTo: afterwards Siblings() would give the roots of the kept scene, and the
    // old scene would still list the object.
    root.Detach();
    root.MoveTo(kept);
    kept->_roots.push_back(&root);
}

// All loaded scenes

void VisitActive(const std::function<bool(const SceneObject&)>& visit) {
    const auto& scenes = World::Current().LoadedScenes();
    // Skipping inactive roots here and inactive children in Visit leaves just the objects that are
    // active in the hierarchy.
    for (size_t i = 0; i < scenes.size(); ++i)
        for (size_t root = 0; root < scenes[i]->Roots().size(); ++root)
            if (scenes[i]->Roots()[root]->IsActive() && !Visit(*scenes[i]->Roots()[root], Search::Active, visit))
                return;
}

SceneObject* SceneObject::Find(std::string_view nameOrPath) {
    std::string_view rest = nameOrPath;
    const std::string_view name = TakeName(rest);
    SceneObject* found = nullptr;
    VisitActive([&](const SceneObject& object) {
        // If the rest of the path isn't found below this object, `found` stays null and the walk
        // goes on to the next object of that name.
        if (object._name == name)
            found = rest.empty() ? const_cast<SceneObject*>(&object) : FindBelow(object, rest, Search::Active);
        return !found;
    });
    return found;
}

}  // namespace engine
