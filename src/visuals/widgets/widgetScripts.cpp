#include "visuals/widgets/widgetScripts.h"
#include "visuals/behaviours/ownMaterial.h"

namespace Diza {

engine::Routine ColliderToWidgetSizeAdjustment::Adjust() {
    co_yield engine::EndOfFrame{};
    _collider->SetSize({static_cast<float>(_widget->Width()), static_cast<float>(_widget->Height()), 0});
}

void UIMeshUVScroll::OnEnabled() {
    engine::Material* material = OwnMaterialOf(*this);
    if (!material) return;
    material->SetFloat("_WaveSpeed", WaveSpeed);
    material->SetColor(AdditiveColor);
}

}  // namespace Diza
