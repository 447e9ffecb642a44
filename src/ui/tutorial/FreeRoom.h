#pragma once
#include "engine/drawing/UIGeometry.h"

namespace engine {
class SceneObject;
class UIPanel;
class UIWidget;
}  // namespace engine

namespace Diza {

/// The room that the open screen leaves for a lesson, so that the lesson hides nothing that can be read or tapped.
/// Signs that follow the scene don't count, because they move. Rectangles are in units of the UI, from the bottom left
/// of the screen. It is valid until the next frame.
class FreeRoom {
public:
    FreeRoom();

    /// From now on, this place counts as one that must stay in sight.
    void Keep(const engine::Rect& place);
    /// How much of the screen a view would hide here.
    float HiddenBy(const engine::Rect& place) const;
    static bool IsOnScreen(const engine::Rect& place);
    /// Moves a message to where it hides least: near its arrow if it has one, else near where it stands. `foot` is the
    /// height of what hangs below it.
    void Settle(engine::UIWidget& message, const std::optional<engine::Rect>& arrow, float foot = 0) const;

    /// Whether the panel shows a part of a lesson, such as its message or its arrow.
    static bool BelongsToLesson(const engine::UIPanel& panel);
    static engine::Rect PlaceOf(const engine::UIWidget& widget);
    /// The place of a rectangle in an object's own space.
    static engine::Rect PlaceOf(const engine::Rect& own, const engine::SceneObject& object);
    static Vec2 PointOf(const engine::SceneObject& object);

private:
    struct Piece {
        engine::Rect place;
        float worth;  // of each square unit
    };

    std::vector<Piece> _pieces;
};

}  // namespace Diza
