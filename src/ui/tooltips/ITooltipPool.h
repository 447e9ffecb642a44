#pragma once
#include "engine/container/lifecycle.h"
#include "engine/scene/Component.h"

namespace Diza {

class IAssetReference;

/// Shows one tooltip at a time. Creating one returns null when the tap only closes the tooltip of the same object. A
/// tooltip is a component that is an IDisposable.
class IAutoFitTooltipPool {
public:
    virtual ~IAutoFitTooltipPool() = default;

    virtual void HideCurrentTooltip() = 0;
    /// Creates the variant of T in the tooltip settings that extends least beyond the screen.
    template <class T>
    T* CreateAutoFitTooltip(const Vec3& position) {
        return static_cast<T*>(CreateAutoFit(engine::Class::Of<T>(), position));
    }
    template <class T>
    T* CreateAutoFitTooltip(const engine::Transform& transform) {
        return CreateAutoFitTooltip<T>(transform.Position());
    }

protected:
    virtual engine::Component* CreateAutoFit(const engine::Class& kind, const Vec3& position) = 0;
};

class ITooltipPool : public IAutoFitTooltipPool {
public:
    /// Stops watching taps, and destroys everything that the pool has on the screen.
    virtual void Destroy() = 0;

    /// Creates a tooltip from the template that is registered for T.
    template <class T>
    T* CreateTooltipIfNecessary(std::optional<Vec3> worldPosition = {}) {
        return static_cast<T*>(Create(engine::Class::Of<T>(), nullptr, worldPosition));
    }
    template <class T>
    T* CreateTooltipIfNecessary(const IAssetReference& path, const Vec3& worldPosition) {
        return static_cast<T*>(Create(engine::Class::Of<T>(), &path, worldPosition));
    }

protected:
    virtual engine::Component* Create(const engine::Class& kind, const IAssetReference* path,
                                      std::optional<Vec3> worldPosition) = 0;
};

}  // namespace Diza
