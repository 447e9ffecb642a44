#include "engine/container/Installer.h"
#include "engine/content/Resources.h"
#include "engine/scene/Builder.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

struct Carried {
    Installer* installer;
    Ptr<Container> container;
};
std::vector<Carried> carried;  // the containers of scene objects, oldest first

std::vector<Ref<Container>> forScreens;  // those that UseForScreens was given, oldest first

/// The arguments of a factory, for the Inject of the component that it is making.
struct Handed {
    const Object* component = nullptr;
    const described::InScene* wanted = nullptr;
    void* const* given = nullptr;
};
Handed handed;

/// The components of the scene that is being opened while installers run. FromScene searches them.
std::span<Component* const> opened;

/// Sets a variable until the end of the block.
template <class T>
class During {
public:
    During(T& variable, T value) : _variable(variable), _before(std::exchange(variable, value)) {}
    During(const During&) = delete;
    During& operator=(const During&) = delete;
    ~During() { _variable = _before; }

private:
    T& _variable;
    T _before;
};

const Carried* FindCarried(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent())
        for (const Carried& one : carried)
            if (&one.installer->Object() == at) return &one;
    return nullptr;
}

Container* Root() { return carried.empty() ? nullptr : carried.front().container.Get(); }

Container* ForScreens() {
    std::erase_if(forScreens, [](const Ref<Container>& one) { return !one || one->HasEnded(); });
    return forScreens.empty() ? Root() : forScreens.back().Get();
}

/// The container that injects a new object: one inside its own tree if there is one, else that of its maker.
Container* ContainerFor(const SceneObject* object, std::span<Component* const> made, Container* from) {
    const Carried* nearest = object ? FindCarried(*object) : nullptr;
    if (nearest && (!from || std::ranges::find(made, nearest->installer) != made.end()))
        return nearest->container.Get();
    return from;
}

void Inject(Component& component, Container& container) {
    described::ServicePlace::FillAll(component, container);
    if (handed.component == &component && handed.wanted->inject)
        handed.wanted->inject(component, container, handed.given);
    else if (const auto inject = component.GetClass().Inject())
        inject(component, container);
}

void End(size_t place) {
    const Ptr<Container> container = carried[place].container;
    carried.erase(carried.begin() + static_cast<std::ptrdiff_t>(place));
    container->End();
}

}  // namespace

void InstallContainers(std::span<Component* const> made, Container* from) {
    std::vector<Installer*> installers;
    for (Component* component : made)
        if (auto* installer = dynamic_cast<Installer*>(component)) installers.push_back(installer);
    if (installers.empty()) return;

    const During now(opened, made);
    try {
        for (Installer* installer : installers) {
            if (installer->IsDestroyed()) continue;  // an earlier installer has destroyed it
            SceneObject& object = installer->Object();
            const Carried* before = FindCarried(object);
            if (before && &before->installer->Object() == &object) {  // the installers of an object share a container
                installer->_services = before->container;
            } else {
                Container* parent = ContainerFor(object.Parent(), made, from);
                installer->_services = Make<Container>(parent ? parent : Root());
                carried.push_back({installer, installer->_services});
            }
            if (!object.Parent()) object.KeepAcrossScenes();
            Inject(*installer, *installer->_services);
            installer->InstallBindings(*installer->_services);
            installer->_services->Complete();
        }
    } catch (...) {
        EndContainers(made);
        throw;
    }
}

void InjectAll(std::span<Component* const> made, Container* from) {
    for (Component* component : made) {
        if (component->IsDestroyed() || dynamic_cast<Installer*>(component)) continue;
        const bool hasInject = component->GetClass().Inject() || handed.component == component;
        if (!hasInject && !described::ServicePlace::IsIn(*component)) continue;
        Container* container = ContainerFor(&component->Object(), made, from);
        if (!container) container = ForScreens();
        if (container)
            Inject(*component, *container);
        else if (hasInject)
            throw ResolveError("there is no container yet for what " + std::string(component->ClassName()) + " needs");
    }
}

void InitializeContainers(std::span<Component* const> made) {
    if (carried.empty()) return;
    std::vector<Ptr<Container>> fresh;  // a copy, because initialisables may make and end containers
    for (const Carried& one : carried)
        if (std::ranges::find(made, one.installer) != made.end()) fresh.push_back(one.container);
    for (const Ptr<Container>& container : fresh) container->Initialize();
}

void TickContainers() {
    static std::vector<Ptr<Container>> all;  // static, so that its memory is reused in the next frame
    for (const Carried& one : carried) all.push_back(one.container);
    for (const Ptr<Container>& container : all) container->Tick();
    all.clear();
}

void EndContainers(std::span<Component* const> ended) {
    for (size_t place = carried.size(); place > 0;) {
        --place;
        if (std::ranges::find(ended, carried[place].installer) == ended.end()) continue;
        End(place);
        place = carried.size();  // ending this container may have ended others
    }
}

std::vector<SceneObject*> ObjectsWithContainers() {
    std::vector<SceneObject*> objects;
    for (auto one = carried.rbegin(); one != carried.rend(); ++one) objects.push_back(&one->installer->Object());
    return objects;
}

void UseForScreens(Container& container) { forScreens.emplace_back(container); }

Container* NearestContainer(const SceneObject& object) {
    const Carried* nearest = FindCarried(object);
    return nearest ? nearest->container.Get() : Root();
}

// Copies with services from a container

SceneObject* Container::Instantiate(const SceneObject* source, SceneObject* parent) {
    return InstantiateWith(source, parent, this);
}

Component* Container::InstantiateComponent(const Component* source, SceneObject* parent) {
    return InstantiateWith(source, parent, this);
}

namespace described {
namespace {

Placed FindAmong(std::span<Component* const> components, const InScene& wanted) {
    for (Component* component : components)
        if (void* thing = wanted.find(*component)) return {component, thing};
    return {};
}

Placed FindBelow(const SceneObject& object, const InScene& wanted) {
    Placed found;
    object.Walk(Search::All, [&](const SceneObject& one) {
        found = FindAmong(one.Components(), wanted);
        return !found.thing;
    });
    return found;
}

}  // namespace

Placed FindInScene(const InScene& wanted) {
    Placed found = FindAmong(opened, wanted);
    if (!found.thing && World::Find())
        VisitActive([&](const SceneObject& object) {
            found = FindAmong(object.Components(), wanted);
            return !found.thing;
        });
    if (found.thing) static_cast<Component*>(found.component)->Object().KeepAcrossScenes();
    return found;
}

Placed MakeInScene(Container& container, const InScene& wanted, const Ref<Object>& source, void* const* given,
                   bool isKept) {
    World& world = World::Current();
    Builder builder(isKept ? &world.KeptScene() : &world.ActiveScene(), &container);
    SceneObject* made = nullptr;
    Placed placed;
    if (Object* original = source.Get()) {
        const auto* component = dynamic_cast<const Component*>(original);
        const auto* object = component ? &component->Object() : dynamic_cast<const SceneObject*>(original);
        if (!object) throw ResolveError(original->Name() + " is neither a template nor a component of one");
        made = &builder.AddCopy(*object);
        made->SetName(made->Name() + "(Clone)");
        placed = FindBelow(*made, wanted);
        if (!placed.thing && !wanted.which)
            throw ResolveError("the template " + object->Name() + " lacks the component that it is bound for");
    } else if (wanted.which) {
        made = &builder.Add(wanted.which().Name());
    } else {
        throw ResolveError("a template that is bound is missing");
    }
    if (!placed.thing) {
        placed.component = &builder.Add(*made, wanted.which());
        placed.thing = wanted.find(*placed.component);
    }
    const During now(handed, {placed.component, &wanted, given});
    builder.Finish();
    return placed;
}

Placed FindResource(const InScene& wanted, const std::string& path) {
    Asset* asset = Resources::Load(path);
    return {asset, asset ? wanted.find(*asset) : nullptr};
}

void DestroyInScene(Object& component) { static_cast<Component&>(component).Object().Destroy(); }

void DestroyCarrier(const Container& container) {
    const auto one = std::ranges::find(carried, &container, [](const Carried& any) { return any.container.Get(); });
    if (one != carried.end()) one->installer->Object().Destroy();
}

}  // namespace described
}  // namespace engine
