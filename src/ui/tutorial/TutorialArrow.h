#pragma once
#include "engine/drawing/UIGeometry.h"
#include "engine/scene/Component.h"

namespace Diza {

class FreeRoom;

/// Keeps the tip of a tutorial's arrow at the edge of its target. Hides the arrow while the target is missing, for
/// example after the back key has closed its popup. Behind a popup that the player has opened, the message hides, too.
class TutorialArrow final : public engine::Component {
public:
    /// The message may be null.
    void Init(engine::SceneObject& target, std::string name, Ref<engine::SceneObject> message);

    /// Points from another side if the arrow would hide less there.
    void TurnTo(const FreeRoom& room);
    /// Whether the target, or another in its place, can be pointed at.
    bool HasTarget() const { return FindTarget(); }
    /// False if the target stands in the scene, where it moves.
    bool PointsAtUI() const { return _target && _target->Layer() == Object().Layer(); }
    /// Whether a popup covers the target, which stands in the UI.
    bool IsBehindPopup() const;
    /// The part of the screen that it speaks of, from its end to the middle of its target.
    engine::Rect Place() const;

    /// A tap on an arrow is meant for its target, not for what the arrow covers. Returns the target's place on the
    /// screen, or the tapped point itself if no arrow is there.
    static Vec2 MeantBy(Vec2 tapped);
    /// Lets all arrows jump, because a tap went elsewhere.
    static void Beckon();

    void OnFrame() override;

private:
    /// A foe on the map stands on a place of the same name, which is empty once he is gone.
    engine::SceneObject* FindTarget() const;
    bool Covers(Vec2 point) const;
    engine::Rect PlaceAtRest() const;
    void LeaveTargetInSight();
    /// Returns the target's outline in the arrow's own space.
    Bounds Outline() const;
    /// Returns where the widgets of this type are drawn, in the arrow's own space. Nothing if none is.
    template <class Widget>
    std::optional<Bounds> DrawnPart(const engine::SceneObject& object) const;

    Ref<engine::SceneObject> _target;
    std::string _name;
    bool _isEmptyPlace = false;
    Vec3 _asked;  // the rotation that the lesson asks for
    Ref<engine::SceneObject> _message;
    float _height = 0;  // of what stands on a target in the scene, such as a regiment on its tile
};

}  // namespace Diza
