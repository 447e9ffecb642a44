#include "engine/ui/UITable.h"
#include "engine/ui/UIKit.h"

namespace engine {

DESCRIBE(UITable)

void UITable::Reposition() {
    RepositionVariableSize(Children());
    Repositioned();
}

void UITable::RepositionVariableSize(const std::vector<SceneObject*>& children) {
    if (children.empty()) return;
    const size_t perRow = columns > 0 ? static_cast<size_t>(columns) : children.size();
    std::vector<Bounds> sizes;
    std::vector<float> widths(std::min(perRow, children.size())), heights((children.size() - 1) / perRow + 1);
    for (size_t i = 0; i < children.size(); ++i) {
        const SceneObject& child = *children[i];
        Bounds box = UIKit::BoundsOf(child, child, !HidesInactive());
        const Vec3& scale = child.Transform().LocalScale();
        box = Bounds::FromMinMax(Scale(box.Min(), scale), Scale(box.Max(), scale));
        widths[i % perRow] = std::max(widths[i % perRow], box.Size().x);
        heights[i / perRow] = std::max(heights[i / perRow], box.Size().y);
        sizes.push_back(box);
    }

    const auto sum = [](const std::vector<float>& sizes, float padding) {
        return std::accumulate(sizes.begin(), sizes.end(), 0.0f) + 2 * padding * static_cast<float>(sizes.size());
    };
    const float width = sum(widths, padding.x), height = sum(heights, padding.y);
    const bool isUp = direction == TableDirection::Up;
    const Vec2 cell = PlaceOf(cellAlignment), pivotAt = PlaceOf(pivot);
    float left = -width * pivotAt.x;
    float edge = isUp ? (pivotAt.y == 0.5f ? -height / 2 : 0) : height * (1 - pivotAt.y);  // start of the current row
    const float start = left;
    for (size_t i = 0; i < children.size(); ++i) {
        const Bounds& box = sizes[i];
        const size_t column = i % perRow, row = i / perRow;
        if (column == 0 && i > 0) {
            left = start;
            edge += (heights[row - 1] + 2 * padding.y) * (isUp ? 1.0f : -1.0f);
        }
        const float low = isUp ? edge + padding.y : edge - padding.y - heights[row];
        engine::Transform& place = children[i]->Transform();
        const Vec3 to(left + padding.x + (widths[column] - box.Size().x) * cell.x - box.Min().x,
                      low + (heights[row] - box.Size().y) * cell.y - box.Min().y, place.LocalPosition().z);
        if (to != place.LocalPosition()) place.SetLocalPosition(to);
        left += widths[column] + 2 * padding.x;
    }
}

}  // namespace engine
