#include "features/worldmap/view/shireParts.h"

#include "engine/Player.h"
#include "engine/drawing/Material.h"
#include "engine/scene/SceneObject.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

SkinnedMeshRendererShireMapping::Renderers
SkinnedMeshRendererShireMapping::GetRenderersForShire(std::string_view shireId) const {
    const auto entry = std::ranges::find(Entries, shireId, &Entry::_shireId);
    return entry == Entries.end() ? Renderers() : entry->_renderers;
}

void WorldMapShireFeedback::PulseOverbrightOnShire(float customTimeToPulse) {
    if (Object().IsActiveInHierarchy())
        StartRoutine(Fade(StartBrightnessValue, OverbrightValue, customTimeToPulse, true));
}

void WorldMapShireFeedback::ReturnOverbrightOnShire(float customTimeToPulse) {
    if (Object().IsActiveInHierarchy()) StartRoutine(Fade(OverbrightValue, ReturnBrightness, customTimeToPulse, false));
}

engine::Routine WorldMapShireFeedback::Fade(float from, float to, float time, bool returns) {
    engine::Renderer* renderer = Get<engine::Renderer>();
    const Ref<engine::Material> material = renderer ? renderer->Material() : nullptr;
    if (!material) {
        DebugLog::Warning("Missing Material on {0}", Object().Path());
        co_return;
    }
    const float duration = time < 0 ? TimeToPulse : time;
    float elapsed = 0;
    material->SetFloat("_Brightness", from);
    do {
        co_yield engine::NextFrame{};
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        material->SetFloat("_Brightness", elapsed < duration ? Lerp(from, to, elapsed / duration) : to);
    } while (elapsed < duration);
    if (returns) ReturnOverbrightOnShire(time);
}

}  // namespace Diza
