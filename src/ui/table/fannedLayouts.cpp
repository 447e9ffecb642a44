#include "ui/table/fannedLayouts.h"
#include "engine/ui/UIKit.h"

namespace Diza {

void UIGridRotation::ResetPosition(const std::vector<engine::SceneObject*>& children) {
    float degrees = static_cast<float>(children.size() / 2) * cellRotation;
    for (engine::SceneObject* child : children) {
        child->Transform().SetEulerAngles({0, 0, degrees});
        degrees -= cellRotation;
    }
    UIGrid::ResetPosition(children);
}

void UITableOffset::RepositionVariableSize(const std::vector<engine::SceneObject*>& children) {
    // The arch is measured from the table's left edge, so the pivot is applied last.
    const engine::UIPivot authored = Pivot();
    SetPivot(engine::UIPivot::TopLeft);
    UITable::RepositionVariableSize(children);
    SetPivot(authored);

    const auto count = static_cast<float>(children.size());
    for (engine::SceneObject* child : children) {
        engine::Transform& place = child->Transform();
        const float width = engine::UIKit::BoundsOf(*child, *child, !HidesInactive()).Size().x * place.LocalScale().x;
        const float span = width * static_cast<float>(childCount - 1);
        const float fromMiddle = width / 2 * count - 1 - place.LocalPosition().x;
        const float share =
            children.size() < 2 || span == 0 ? 1 : std::cos(std::numbers::pi_v<float> * fromMiddle / span);
        place.SetLocalPosition(place.LocalPosition() + Vec3(0, static_cast<float>(childOffset) * share, 0));
    }
    if (authored == engine::UIPivot::TopLeft) return;

    const Vec3 size = engine::UIKit::BoundsOf(Object(), Object()).Size();
    const Vec2 pivotAt = engine::PlaceOf(authored);
    const Vec3 shift(size.x * pivotAt.x, size.y * (pivotAt.y - 1), 0);
    for (engine::SceneObject* child : Object().Children())
        child->Transform().SetLocalPosition(child->Transform().LocalPosition() - shift);
}

}  // namespace Diza
