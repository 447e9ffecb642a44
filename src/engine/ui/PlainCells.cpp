#include "engine/ui/PlainCells.h"
#include "engine/ui/Style.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UITable.h"

namespace engine {

DESCRIBE(PlainCells)

void PlainCells::OnCreated() { _scale = Transform().LocalScale(); }

void PlainCells::OnEnabled() {
    if (area) area->SetEnabled(true);
}

void PlainCells::OnDisabled() {
    if (area) area->SetEnabled(false);
}

void PlainCells::OnLateFrame() {
    std::vector<SceneObject*> cells;
    const auto& children = Object().Children();
    const auto active = static_cast<size_t>(std::ranges::count_if(children, &SceneObject::IsActive));
    if (children.size() == _count && active == _active) return;
    _count = children.size();
    _active = active;
    for (SceneObject* child : children)
        if (child->IsActive()) cells.push_back(child);
    if (!cells.empty() && area) Arrange(cells);
}

void PlainCells::Arrange(const std::vector<SceneObject*>& cells) {
    Vec2 cell(8, 8);
    for (const SceneObject* child : cells) {
        const Vec3 size = Scale(UIKit::BoundsOf(*child, *child).Size(), child->Transform().LocalScale());
        cell = {std::max(cell.x, size.x), std::max(cell.y, size.y)};
    }
    cell += Vec2(Style::Gap, Style::Gap);

    // As many in a line as let them be largest.
    const int count = static_cast<int>(cells.size());
    const Vec2 room(static_cast<float>(area->Width() - Style::Gap), static_cast<float>(area->Height() - Style::Gap));
    int perLine = 1;
    float scale = 0;
    for (int n = 1; n <= count; ++n) {
        const float fits = std::min({1.0f, room.x / (cell.x * static_cast<float>(n)),
                                     room.y / (cell.y * static_cast<float>((count + n - 1) / n))});
        if (fits > scale) {
            scale = fits;
            perLine = n;
        }
    }
    Transform().SetLocalScale(_scale * scale);
    if (auto* grid = Get<UIGrid>()) {
        grid->SetCellWidth(cell.x);
        grid->SetCellHeight(cell.y);
        grid->SetMaxPerLine(perLine);
        grid->SetPivot(UIPivot::Center);
        grid->SetSmooth(false);
    } else if (auto* table = Get<UITable>()) {
        table->SetColumns(perLine);
        table->SetPivot(UIPivot::Center);
    }
    if (auto* layout = Get<UILayout>()) layout->Reposition();
}

}  // namespace engine
