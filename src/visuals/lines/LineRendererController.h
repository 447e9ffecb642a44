#pragma once
#include "engine/drawing/LineRenderer.h"
#include "visuals/lines/ILineRenderer.h"

namespace Diza {

/// Draws the outlines of a battle with lines that it makes once.
class LineRendererController final : public engine::Component, public ILineRenderer {
public:
    static constexpr int MaxSimultaneousOutlines = 3;

    void ShowOutline(OutlineType outlineType, const std::vector<std::vector<Vec3>>& positions) override;
    void HideOutline(OutlineType outlineType) override;

    void OnStarted() override;

    FIELDS(_lineRendererTemplate)

private:
    using Lines = std::vector<Ref<engine::LineRenderer>>;

    /// Makes them at the first need: an outline may be asked for before the start.
    const Lines& LinesOf(OutlineType outlineType);

    Ref<engine::LineRenderer> _lineRendererTemplate;
    std::array<Lines, static_cast<size_t>(OutlineType::Count)> _lineRenderers;
};

}  // namespace Diza
