#pragma once
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"

namespace Diza {

/// The moving meshes that take the colour of their shire.
class SkinnedMeshRendererShireMapping final : public engine::Component {
public:
    using Renderers = std::vector<Ref<engine::SkinnedMeshRenderer>>;

    struct Entry {
        std::string _shireId;
        Renderers _renderers;

        FIELDS(_shireId, _renderers)
    };

    Renderers GetRenderersForShire(std::string_view shireId) const;

    std::vector<Entry> Entries;

    FIELDS((Entries, "_entries"))
};

/// Lets the object of a shire light up and fade again. A negative time means TimeToPulse.
class WorldMapShireFeedback final : public engine::Component {
public:
    void PulseOverbrightOnShire(float customTimeToPulse);
    void ReturnOverbrightOnShire(float customTimeToPulse);

    float TimeToPulse = 0.15f;
    float OverbrightValue = 1.5f;
    float ReturnBrightness = 1;
    float StartBrightnessValue = 1;

    FIELDS(TimeToPulse, OverbrightValue, ReturnBrightness, StartBrightnessValue)
    ACTIONS(PulseOverbrightOnShire, ReturnOverbrightOnShire)

private:
    engine::Routine Fade(float from, float to, float time, bool returns);
};

}  // namespace Diza
