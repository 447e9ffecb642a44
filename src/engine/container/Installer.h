#pragma once
#include "engine/container/Container.h"
#include "engine/scene/Component.h"

namespace engine {

/// A component that makes a container for its object and declares its bindings. The first container is the root. The
/// parent of any other is the container that made its object, else the nearest one above it, else the root. A container
/// ends with its object.
class Installer : public Component {
public:
    virtual void InstallBindings(Container& container) = 0;

    /// The container that this installer has filled. Throws if it isn't filled yet.
    Container& Services() const { return *_services; }

private:
    friend void InstallContainers(std::span<Component* const> made, Container* from);

    Ptr<Container> _services;
};

// What the World calls to manage containers. `made` holds all new components of one scene or copy, parents first;
// `from` is the container that makes them, or null.

/// Injects the new installers and lets them fill their containers, before anything else is injected. On an error the
/// new containers are ended and the error is passed on.
void InstallContainers(std::span<Component* const> made, Container* from);
/// Fills the Service members of all components except installers, then calls their public Inject(…), each with the
/// nearest container, or else with the one that UseForScreens has named last. Exceptions are passed on.
void InjectAll(std::span<Component* const> made, Container* from);
/// Runs the initialisables of the new containers, after OnCreated and OnEnabled of all components.
void InitializeContainers(std::span<Component* const> made);
/// Ticks all containers once a frame: the root first, then the others, oldest first.
void TickContainers();

/// Ends the containers of the installers that are being destroyed, innermost first. It runs after the components'
/// hooks, while references to them still work.
void EndContainers(std::span<Component* const> ended);
/// The objects that carry containers, innermost first. At quit they are destroyed after all others, in this order.
std::vector<SceneObject*> ObjectsWithContainers();

/// Screens, and the scenes of other files, have no container above them. From now on this one injects them, until it
/// ends; then the one before it does again.
void UseForScreens(Container& container);

/// The container on this object or above it, else the root. Returns null if there is none.
Container* NearestContainer(const SceneObject& object);

namespace described {

/// A component that a binding takes from the scene.
struct Placed {
    Object* component = nullptr;
    void* thing = nullptr;  // the component, cast to the class that was asked for
};
/// Finds the component in the loaded scenes, and keeps its object across scenes. Returns an empty result if no scene
/// has it.
Placed FindInScene(const InScene& wanted);
/// Makes the component in a copy of the template or, if `source` is null, on a new object. `given` points to a
/// factory's arguments.
Placed MakeInScene(Container& container, const InScene& wanted, const Ref<Object>& source, void* const* given,
                   bool isKept);
Placed FindResource(const InScene& wanted, const std::string& path);
void DestroyInScene(Object& component);
/// Destroys the object that carries this container, if one does.
void DestroyCarrier(const Container& container);

}  // namespace described
}  // namespace engine
