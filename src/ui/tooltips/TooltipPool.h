#pragma once
#include "ui/tooltips/ITooltipPool.h"

namespace Diza {

/// Owns the tooltip that is shown, and closes it at a tap on anything else, or when a popup comes over it.
class TooltipPool final : public base::Object, public ITooltipPool {
public:
    TooltipPool();
    ~TooltipPool() override;

    /// Hides the tooltip that is shown, whichever pool owns it. Returns false if there is none.
    static bool HideAny();

    /// The parent of this pool's tooltips.
    engine::SceneObject& TooltipContainer();
    void HideCurrentTooltip() override;
    void Destroy() override;

private:
    engine::Component* Create(const engine::Class& kind, const IAssetReference* path,
                              std::optional<Vec3> worldPosition) override;
    engine::Component* CreateAutoFit(const engine::Class& kind, const Vec3& position) override;
    engine::Component* Show(const engine::SceneObject* source, const engine::Class& kind,
                            std::optional<Vec3> worldPosition);

    /// Returns true when the tooltip belonged to the tapped object.
    bool CleanupExistingTooltip();
    bool IsTooltipForObjectHitAlreadyVisible() const;
    void HandleOnUITapped();

    Ref<engine::SceneObject> _objectCausingTooltip;
    Ref<engine::IDisposable> _currentTooltip;
    Ref<engine::SceneObject> _tooltipContainer;
};

}  // namespace Diza
