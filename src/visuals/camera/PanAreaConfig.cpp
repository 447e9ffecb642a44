#include "visuals/camera/PanAreaConfig.h"
#include "engine/drawing/Graphics.h"
#include "engine/input/Collider.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

Bounds PanAreaAspectConfig::Bounds() const { return Ref(Get<engine::BoxCollider>())->Bounds(); }

Bounds PanAreaConfig::Bounds() const {
    const float aspect =
        static_cast<float>(engine::Graphics::ScreenWidth()) / static_cast<float>(engine::Graphics::ScreenHeight());
    for (const Ref<PanAreaAspectConfig>& area : BoundsList)
        if (area->MinAspect < aspect && aspect < area->MaxAspect) {
            DebugLog::Info("Found matching Bounds for aspect:{0} : {1}", aspect, area->Name());
            return area->Bounds();
        }
    const Ref<PanAreaAspectConfig>& first = At(BoundsList, 0);
    DebugLog::Info("Found no matching Bounds for aspect:{0}. Taking default {1}", aspect, first->Name());
    return first->Bounds();
}

}  // namespace Diza
