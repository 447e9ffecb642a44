/*
 * Links the service members of a component into a list as they are constructed, and later fills
 * each from a container with a thing and the Life that tells whether it still lasts.
 */
#include "engine/scene/Service.h"
#include "engine/container/Container.h"
#include "engine/scene/Component.h"

namespace engine::described {

ServicePlace::ServicePlace(Component& owner, TypeKey declaredIn, TypeKey type) : _declaredIn(declaredIn), _type(type) {
    // Appending at the tail keeps the order of declaration, with members of base classes first,
    // since these are constructed first.
    ServicePlace** last = &owner._services;
    while (*last) last = &(*last)->_next;
    *last = this;
}

bool ServicePlace::IsIn(const Component& component) { return component._services != nullptr; }

void ServicePlace::FillAll(Component& component, Container& container) {
    for (ServicePlace* place = component._services; place; place = place->_next) {
        Lent lent = container.Lend({container, place->_declaredIn}, place->_type);
        place->_thing = std::move(lent.thing);
        place->_life = std::move(lent.life);
    }
}

void ServicePlace::ThrowMissing() const {
    // An empty Life means that nothing was lent; otherwise the service was there and has ended.
    throw ResolveError(TypeNameOf(_type) + (_life.IsNone() ? " is not bound" : " has ended") + "; needed by " +
                       TypeNameOf(_declaredIn));
}

}  // namespace engine::described
