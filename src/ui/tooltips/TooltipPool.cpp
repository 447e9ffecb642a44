#include "ui/tooltips/TooltipPool.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/TooltipSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/input/Touches.h"
#include "engine/input/UICamera.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/UIKit.h"
#include "frame/composition/MainGameInstaller.h"
#include "ui/tooltips/TooltipUtilities.h"

namespace Diza {

namespace {

std::vector<TooltipPool*> pools;

Ref<engine::SceneObject> ObjectUnderFinger() {
    const auto* touch = engine::UICamera::CurrentTouch();
    return touch ? touch->object : nullptr;
}

}  // namespace

TooltipPool::TooltipPool() {
    pools.push_back(this);
    engine::UICamera::OnAnyClick().Add(this, &TooltipPool::HandleOnUITapped);
    engine::PopIn::OnAnyAppeared().Add(this, &TooltipPool::HideCurrentTooltip);
}

TooltipPool::~TooltipPool() {
    std::erase(pools, this);
    // Without its pool, a tooltip could no longer be closed.
    UiUtils::Destroy(_tooltipContainer.Get());
}

bool TooltipPool::HideAny() {
    const auto owner = std::ranges::find_if(pools, [](const TooltipPool* pool) { return !!pool->_currentTooltip; });
    if (owner == pools.end()) return false;
    (*owner)->HideCurrentTooltip();
    return true;
}

void TooltipPool::Destroy() {
    engine::UICamera::OnAnyClick().Remove(this, &TooltipPool::HandleOnUITapped);
    engine::PopIn::OnAnyAppeared().Remove(this, &TooltipPool::HideCurrentTooltip);
    HideCurrentTooltip();
    UiUtils::Destroy(_tooltipContainer.Get());
}

engine::SceneObject& TooltipPool::TooltipContainer() {
    if (!_tooltipContainer)
        _tooltipContainer = UiUtils::DuplicateIntoUIRoot(
            *UiUtils::ResourcesManager().Load<engine::SceneObject>(UiUtils::Templates().TOOLTIP_CONTAINER));
    return *_tooltipContainer;
}

void TooltipPool::HideCurrentTooltip() {
    _objectCausingTooltip = nullptr;
    if (const auto tooltip = std::exchange(_currentTooltip, nullptr)) tooltip->Dispose();
}

bool TooltipPool::IsTooltipForObjectHitAlreadyVisible() const {
    return _objectCausingTooltip && _objectCausingTooltip == ObjectUnderFinger();
}

void TooltipPool::HandleOnUITapped() {
    if (!IsTooltipForObjectHitAlreadyVisible()) HideCurrentTooltip();
}

bool TooltipPool::CleanupExistingTooltip() {
    const bool wasOfThisObject = IsTooltipForObjectHitAlreadyVisible();
    HideCurrentTooltip();
    return wasOfThisObject;
}

engine::Component* TooltipPool::Create(const engine::Class& kind, const IAssetReference* path,
                                       std::optional<Vec3> worldPosition) {
    if (CleanupExistingTooltip()) return nullptr;
    IResourcesManager& resources = UiUtils::ResourcesManager();
    const auto source = path ? resources.Load<engine::SceneObject>(*path)
                             : resources.Load<engine::SceneObject>(UiUtils::Templates().UI.GetPath(kind.Type()));
    return Show(source.Get(), kind, worldPosition);
}

engine::Component* TooltipPool::CreateAutoFit(const engine::Class& kind, const Vec3& position) {
    if (CleanupExistingTooltip()) return nullptr;
    const engine::SceneObject* best = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const Ref<engine::SceneObject>& variant :
         MainGameInstaller::Resolve<MasterAssetSettings>().TooltipSettings->Tooltips) {
        if (!variant || !ComponentOf(*variant, kind)) continue;
        const float distance =
            TooltipUtilities::DistanceFromViewport(*variant, TooltipContainer().Transform(), position);
        if (distance >= least) continue;
        least = distance;
        best = variant.Get();
    }
    return Show(best, kind, position);
}

engine::Component* TooltipPool::Show(const engine::SceneObject* source, const engine::Class& kind,
                                     std::optional<Vec3> worldPosition) {
    if (!source) return nullptr;
    if (!ComponentOf(*source, kind)) throw GameError("no " + kind.Name() + " in the tooltip " + source->Name());
    engine::Component* tooltip = ComponentOf(*engine::UIKit::AddChild(TooltipContainer(), source), kind);
    _objectCausingTooltip = ObjectUnderFinger();
    _currentTooltip = dynamic_cast<engine::IDisposable&>(*tooltip);
    if (worldPosition) tooltip->Transform().SetPosition(*worldPosition);
    return tooltip;
}

}  // namespace Diza
