#pragma once
#include "engine/drawing/LineRenderer.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza {

/// Draws the outlines in a battle. The lines are created once and reused.
class LineRendererController final : public engine::Component, public ILineRenderer {
public:
    static constexpr int MaxSimultaneousOutlines = 3;

    void ShowOutline(OutlineType outlineType, const std::vector<std::vector<Vec3>>& positions) override;
    void HideOutline(OutlineType outlineType) override;

    void OnStarted() override;

    FIELDS(_lineRendererTemplate)

private:
    using Lines = std::vector<Ref<engine::LineRenderer>>;

    /// Returns the lines for a type, and creates them at the first call. That may happen before OnStarted.
    const Lines& LinesOf(OutlineType outlineType);

    Ref<engine::LineRenderer> _lineRendererTemplate;
    std::array<Lines, static_cast<size_t>(OutlineType::Count)> _lineRenderers;
};

}  // namespace Diza
