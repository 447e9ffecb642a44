/*
 * Builds trees of objects in two phases, so that hooks don't meet a half-made tree. The Add
 * methods construct and link objects and note the components in order; AddCopy does this for a
 * whole source tree and then fills in the fields. Finish works through that list, while Drop
 * destroys what was made when Finish isn't reached or can't go on. The Instantiate functions wrap
 * these steps for callers who want one copy.
 */
#include "engine/scene/Builder.h"
#include "engine/Errors.h"
#include "engine/container/Installer.h"
#include "engine/scene/World.h"
#include "engine/scene/copying.h"

namespace engine {
namespace {

struct Copied {
    const Component* source;
    Component* copy;
};

/// Copies an object and runs the hooks. `prepare` is called with the copy before any hook runs.
template <class Prepare>
SceneObject* Copy(const SceneObject* source, SceneObject* parent, Container* container, Prepare prepare) {
    if (!source || source->IsDestroyed()) return nullptr;
    Builder builder(parent ? parent->Scene() : &World::Current().ActiveScene(), container);
    SceneObject& copy = builder.AddCopy(*source, parent);
    // Only the top object gets the suffix: "Coin" becomes "Coin(Clone)", and its children keep
    // their names.
    copy.SetName(copy.Name() + "(Clone)");
    prepare(copy);
    builder.Finish();
    return &copy;
}

}  // namespace

Builder::~Builder() { Drop(); }

SceneObject& Builder::Add(std::string name, SceneObject* parent) {
    // Checked before the allocation, so nothing leaks: object 50,001 throws, and the destructor
    // can destroy the 50,000 before it.
    if (++_objectCount > MostObjects) throw GameError("too many objects in one tree, at " + name);
    auto* made = new SceneObject(std::move(name));
    made->_parent = parent;
    made->_scene = parent ? parent->_scene : _scene;
    made->_isActiveInHierarchy = !parent || parent->_isActiveInHierarchy;
    // In this case the object is still made, so the caller gets a valid reference, but it isn't
    // linked to any siblings.
    const bool isLost = parent ? parent->_isEnding : _scene && _scene->_isEnded;
    if (auto* siblings = made->Siblings(); siblings && !isLost) siblings->push_back(made);
    // An object below the latest top is left out, since destroying that top takes it along.
    if (!parent || _tops.empty() || !parent->IsInside(*_tops.back())) _tops.push_back(made);
    _isLost |= isLost;
    return *made;
}

Component& Builder::Add(SceneObject& object, const Class& which) {
    if (!which.IsComponent()) throw GameError(which.Name() + " is no component");
    Component* made = which.AsComponent(*which.New());
    made->_object = &object;
    made->_class = &which;
    // The object doesn't list the component then, but _components does, so Drop still reaches it.
    if (object._isEnding)
        _isLost = true;
    else
        object._components.push_back(made);
    _components.push_back(made);
    return *made;
}

SceneObject& Builder::AddCopy(const SceneObject& source, SceneObject* parent) {
    FieldCopier copier;
    std::vector<Copied> components;
    const SceneObject* top = nullptr;
    // The first pass goes depth first and pairs each object and component with its source. Parents
    // come before children, which gives _components its hook order.
    const auto copy = [&](auto& self, const SceneObject& from, SceneObject* below) -> SceneObject& {
        SceneObject& made = Add(from._name, below);
        if (!top) top = &made;
        made._layer = from._layer;
        made._isActive = from._isActive;
        // Add has set this from the parent, so the copy ends up active only if the parent is
        // active too.
        made._isActiveInHierarchy &= from._isActive;
        const engine::Transform& place = from._transform;
        made._transform.SetLocal(place.LocalPosition(), place.LocalRotation(), place.LocalScale());
        copier.Pair(from, made);
        made._components.reserve(from._components.size());
        for (const Component* component : from._components) {
            Component& copied = Add(made, *component->_class);
            copied._isEnabled = component->_isEnabled;
            copier.Pair(*component, copied);
            components.push_back({component, &copied});
        }
        made._children.reserve(from._children.size());
        // Copying A under its own child B puts the new A among B's children before the walk
        // reaches B. Without the test, the walk would go on copying its own result.
        for (size_t i = 0; i < from._children.size(); ++i)
            if (from._children[i] != top)  // the copy may be a descendant of its source
                self(self, *from._children[i], &made);
        return made;
    };
    SceneObject& made = copy(copy, source, parent);
    // Fields wait for this second pass because a reference may point anywhere in the source, and
    // the copier knows all pairs only after the walk.
    for (const auto& [from, to] : components) {
        const Class& which = *to->_class;
        copier.Copy(which, which.Self(*to), which.Self(const_cast<Component&>(*from)));
    }
    return made;
}

void Builder::Finish() {
    if (_isLost) {
        Drop();
        return;
    }
    World* world = _scene ? &World::Current() : nullptr;
    if (!world) {
        // The lists are emptied so that the destructor leaves the template to the caller.
        _tops.clear();
        _components.clear();
        return;
    }
    const std::vector<Component*>& made = _components;
    for (Component* component : made) world->Enter(*component);
    // If these throw, the destructor destroys the tree.
    InstallContainers(made, _container);
    InjectAll(made, _container);

    _tops.clear();
    const std::vector<Component*> finished = std::move(_components);
    _components.clear();
    for (Component* component : finished) {
        // An OnCreated that ran earlier in this loop may have destroyed this component.
        if (component->_isEnding) continue;
        component->_isCreated = true;
        Errors::Try(component, [&] { component->OnCreated(); });
    }
    // Refresh does nothing before this flag is set, so an OnCreated that enables another component
    // can't cause an early OnEnabled. A separate loop makes the whole tree ready before the first
    // OnEnabled.
    for (Component* component : finished) component->_isReady = true;
    for (Component* component : finished) component->Refresh();
    InitializeContainers(finished);
}

void Builder::Drop() {
    // The exchange empties the list first, so a later Drop from the destructor finds nothing.
    for (SceneObject* top : std::exchange(_tops, {})) top->Destroy();
    for (Component* component : std::exchange(_components, {}))  // components added to objects that existed before
        component->Destroy();
}

// Copies whose hooks run

SceneObject* Instantiate(const SceneObject* source, SceneObject* parent) {
    return Copy(source, parent, nullptr, [](SceneObject&) {});
}

SceneObject* Instantiate(const SceneObject* source, const Vec3& position, const Quat& rotation, SceneObject* parent) {
    return Copy(source, parent, nullptr, [&](SceneObject& copy) {
        copy.Transform().SetPosition(position);
        copy.Transform().SetRotation(rotation);
    });
}

Component* InstantiateWith(const Component* source, SceneObject* parent) {
    return InstantiateWith(source, parent, nullptr);
}

SceneObject* InstantiateWith(const SceneObject* source, SceneObject* parent, Container* container) {
    return Copy(source, parent, container, [](SceneObject&) {});
}

Component* InstantiateWith(const Component* source, SceneObject* parent, Container* container) {
    if (!source || source->IsDestroyed()) return nullptr;
    const auto& components = source->Object().Components();
    // The copy gets its components in the same order, so the component at index 2 has its partner
    // at index 2. The lambda reads it before hooks can remove components and shift the places.
    const auto place = std::ranges::find(components, source) - components.begin();
    if (place == std::ssize(components)) return nullptr;  // it was just removed from its object
    Component* copied = nullptr;
    Copy(&source->Object(), parent, container, [&](SceneObject& copy) { copied = copy.Components()[place]; });
    return copied;
}

}  // namespace engine
