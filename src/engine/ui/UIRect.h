#pragma once
#include "base/enums.h"
#include "base/fields.h"
#include "engine/drawing/UIGeometry.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include <array>

namespace engine {

class UIPanel;

/// Ties one edge of a rectangle to a position on a target: a widget, a panel, or a camera's picture.
struct UIAnchor {
    Ref<SceneObject> target;  // null for a free edge
    float relative = 0;       // 0 is the target's left or bottom edge, 1 its right or top one
    int absolute = 0;         // units further to the right or up

    FIELDS(target, relative, absolute)
};

enum class AnchorUpdate { OnEnabled, EachFrame };
ENUM_NAMES(AnchorUpdate, OnEnabled, EachFrame)

/// In the order bottom left, top left, top right, bottom right.
using Corners = std::array<Vec3, 4>;

/// The base of widgets and panels: a rectangle that can be anchored, and an alpha that its descendants inherit.
class UIRect : public Component {
public:
    UIAnchor leftAnchor, rightAnchor, bottomAnchor, topAnchor;
    AnchorUpdate updateAnchors = AnchorUpdate::EachFrame;

    bool IsAnchored() const;
    /// Anchors each edge to the same edge of the target, with offset 0. Null removes the anchors.
    void AnchorTo(SceneObject* target);
    /// Applies the anchors now, without waiting for the frame's layout step.
    void UpdateAnchors();

    virtual float Alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
    /// Its alpha times that of every widget and panel above it, from 0 to 1.
    float FinalAlpha() const;

    virtual Corners LocalCorners() const = 0;
    Corners WorldCorners() const;
    /// The rectangle in the parent's space. It ignores the object's own scale, so that the scale animations of buttons
    /// and popups don't disturb anchors.
    virtual Rect ParentRect() const = 0;
    virtual void SetRect(float left, float bottom, float width, float height) = 0;

    /// Call this after reparenting when the change must show at once. Otherwise the next frame notices it.
    virtual void ParentChanged();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    FIELDS(leftAnchor, rightAnchor, bottomAnchor, topAnchor, updateAnchors)

protected:
    /// Finds the nearest UIRect above again if the chain of ancestors has changed, and returns whether it had.
    bool FindAbove();

private:
    friend class LayoutStep;

    UIRect* NearestAbove() const;
    /// Tells the widgets below that this one was added above them, or is being removed.
    void TellBelow(Search search);

    size_t _layoutPlace = 0;  // its index in the LayoutStep's list
    bool _isFollowing = false;
    Ref<UIRect> _above;
    size_t _way = 0;  // a hash of the ancestors' addresses, to notice reparenting
};
DESCRIBED_ONCE(UIRect)

}  // namespace engine
