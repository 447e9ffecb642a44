#pragma once
#include "engine/container/Container.h"
#include "engine/scene/Component.h"

namespace engine {

/// Makes a container for its object and says what is bound there. The first one is the root; each other is a child of
/// the container that made its object, else of the nearest one above it, else of the root. It ends with its object.
class Installer : public Component {
public:
    virtual void InstallBindings(Container& container) = 0;

    /// The container that this installer has filled. Asking before that is an error.
    Container& Services() const { return *_services; }

private:
    friend void InstallContainers(std::span<Component* const> made, Container* from);

    Ptr<Container> _services;
};

// The steps of the world that concern containers. `made` holds all new components of one scene or copy, parents first;
// `from` is the container that makes them, if one does.

/// Before anything else is injected: the new installers are, each from its own container, and fill it. Errors escape;
/// the new containers have ended by then.
void InstallContainers(std::span<Component* const> made, Container* from);
/// Calls the public Inject(…) of all components but the installers, with what the nearest container has. Errors escape.
void InjectAll(std::span<Component* const> made, Container* from);
/// After OnCreated and OnEnabled of all: runs the initialisables of the new containers.
void InitializeContainers(std::span<Component* const> made);
/// Once a frame: the root first, then the others by age.
void TickContainers();

/// After the hooks of what is being destroyed, while references into it still work: ends the containers of its
/// installers, innermost first.
void EndContainers(std::span<Component* const> ended);
/// The objects that carry containers, innermost first: at quit they outlast all others and are destroyed in this order.
std::vector<SceneObject*> ObjectsWithContainers();

/// The container on this object or above it, else the root; null when there is none.
Container* NearestContainer(const SceneObject& object);

namespace described {

/// A component that a binding takes from the scene.
struct Placed {
    Object* component = nullptr;
    void* thing = nullptr;  // the same as the class that was asked for
};
/// None when no scene has it. What is found outlasts its scene.
Placed FindInScene(const InScene& wanted);
/// In a copy of the template or, without one, on a new object. A factory's arguments come as pointers.
Placed MakeInScene(Container& container, const InScene& wanted, const Ref<Object>& source, void* const* given,
                   bool isKept);
Placed FindResource(const InScene& wanted, const std::string& path);
void DestroyInScene(Object& component);
/// Destroys the object that carries this container, if one does.
void DestroyCarrier(const Container& container);

}  // namespace described
}  // namespace engine
