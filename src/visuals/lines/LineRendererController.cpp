#include "visuals/lines/LineRendererController.h"
#include "frame/naming/Assets.h"

namespace Diza {

void LineRendererController::OnStarted() {
    for (const OutlineType type : {OutlineType::Friend, OutlineType::Enemy, OutlineType::AreaOfEffect}) LinesOf(type);
}

const LineRendererController::Lines& LineRendererController::LinesOf(OutlineType outlineType) {
    Lines& lines = At(_lineRenderers, static_cast<int>(outlineType));
    const int wanted = outlineType == OutlineType::AreaOfEffect ? MaxSimultaneousOutlines : 1;
    while (std::ssize(lines) < wanted) {
        // The alpha is set to 1, because the friendly colour has an alpha of 0 and would be invisible.
        const Color color = NamingConventions::Assets::BattlefieldOutlineColor(outlineType).WithAlpha(1);
        engine::LineRenderer* line = engine::Instantiate(&*_lineRendererTemplate, &Object());
        line->Transform().SetPosition({});
        line->Object().SetName("LineRenderer " + std::string(NameOf(outlineType)));
        line->SetColors(color, color);
        lines.emplace_back(line);
    }
    return lines;
}

void LineRendererController::ShowOutline(OutlineType outlineType, const std::vector<std::vector<Vec3>>& positions) {
    const Lines& lines = LinesOf(outlineType);
    for (size_t i = 0; i < std::min(lines.size(), positions.size()); ++i) {
        lines[i]->SetPoints(positions[i]);
        lines[i]->Object().SetActive(true);
    }
}

void LineRendererController::HideOutline(OutlineType outlineType) {
    for (const Ref<engine::LineRenderer>& line : LinesOf(outlineType)) line->Object().SetActive(false);
}

}  // namespace Diza
