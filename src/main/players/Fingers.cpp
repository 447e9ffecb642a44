#include "main/players/Fingers.h"
#include "engine/drawing/Camera.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"
#include "main/launch/whereabouts.h"

namespace {

constexpr size_t RememberedActions = 24;

base::Vec2 MiddleOfList(const engine::UIScrollView& list) {
    const base::Vec3 middle = list.Transform().PointToWorld(base::Vec3(list.Panel()->Window().Center()));
    return engine::Camera::ForLayer(list.Object().Layer())->WorldToScreen(middle).XY();
}

}  // namespace

bool Fingers::Tap(std::string_view name) {
    return std::ranges::any_of(engine::SeenScreen::Named(name), [&](const auto* object) { return Tap(*object); });
}

bool Fingers::Tap(const engine::SceneObject& object) {
    const std::optional<base::Vec2> point = engine::SeenScreen::PointToTap(object);
    if (point) Tap(*point, object.Path());
    return point.has_value();
}

void Fingers::Tap(base::Vec2 point, const std::string& what) {
    Note("tap " + what);
    _script.Tap(point);
}

bool Fingers::TapCaption(std::string_view caption) {
    for (const auto* label : engine::FindComponents<engine::UILabel>())
        if (label->Text() == caption && label->Object().IsActiveInHierarchy() && Tap(label->Object())) return true;
    return false;
}

bool Fingers::TapOrScroll(const engine::SceneObject& object) {
    if (Tap(object)) return true;
    const auto* list = object.GetInParents<engine::UIScrollView>();
    const std::optional<base::Vec2> place = engine::SeenScreen::MiddleOf(object);
    return list && place && Scroll(object, MiddleOfList(*list) - *place);
}

bool Fingers::Scroll(const engine::SceneObject& row, base::Vec2 direction) {
    constexpr float Stroke = 180;  // pixels
    const auto* list = row.GetInParents<engine::UIScrollView>();
    if (!list) return false;
    Note("drag " + list->Object().Path());
    const base::Vec2 from = MiddleOfList(*list);
    const base::Vec2 stroke = list->CanMoveHorizontally() ? base::Vec2(std::copysign(Stroke, direction.x), 0)
                                                          : base::Vec2(0, std::copysign(Stroke, direction.y));
    _script.Drag(from, from + stroke);
    return true;
}

bool Fingers::Do(const std::string& line) {
    Note(line);
    _script.Run(line);
    return true;
}

std::string Fingers::LastActions() const {
    std::string lines;
    for (const std::string& action : _lastActions) lines += "\n  " + action;
    return lines;
}

void Fingers::Note(const std::string& action) {
    if (_lastActions.size() == RememberedActions) _lastActions.pop_front();
    _lastActions.push_back(ScreenName() + ": " + action);
}
