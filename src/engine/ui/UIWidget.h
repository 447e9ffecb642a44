#pragma once
#include "base/Color.h"
#include "base/Event.h"
#include "engine/drawing/UIGeometry.h"
#include "engine/ui/UIRect.h"

namespace engine {

class BoxCollider;

/// The point of a widget that stands at its object's position.
enum class UIPivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
ENUM_NAMES(UIPivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
/// Returns (0, 0) for the bottom left and (1, 1) for the top right.
Vec2 PlaceOf(UIPivot pivot);

/// The base of everything that the UI draws. A plain UIWidget is invisible: it reserves a rectangle, or takes touches
/// through a collider on its object.
class UIWidget : public UIRect {
public:
    /// Raised when the size or the displayed text has changed.
    Event<> resized;

    int Width() const { return width; }
    void SetWidth(int value) { SetSize(value, height); }
    int Height() const { return height; }
    void SetHeight(int value) { SetSize(width, value); }
    /// The widget never becomes smaller than its minimum size.
    virtual void SetSize(int newWidth, int newHeight);
    virtual int MinWidth() const { return 2; }
    virtual int MinHeight() const { return 2; }

    UIPivot Pivot() const { return pivot; }
    /// Changing the pivot moves the object so that the widget stays where it is on the screen.
    void SetPivot(UIPivot value);
    /// Within a panel, widgets of higher depth are drawn in front.
    int Depth() const { return depth; }
    void SetDepth(int value);

    const base::Color& Color() const { return color; }
    virtual void SetColor(const base::Color& value);
    float Alpha() const override { return color.a; }
    void SetAlpha(float alpha) override { SetColor(color.WithAlpha(alpha)); }

    /// The nearest panel above the widget; null while there is none.
    UIPanel* Panel() const { return _panel.Get(); }

    Corners LocalCorners() const override;
    Vec3 LocalCenter() const;
    Vec3 WorldCenter() const;
    Rect ParentRect() const override;
    void SetRect(float left, float bottom, float newWidth, float newHeight) override;
    void ParentChanged() override;

    /// Gives the collider the widget's size, now and after each change.
    void FitCollider(BoxCollider& collider);

    /// Has the geometry rebuilt before the next drawing. Every setter calls this, and so must code that writes a
    /// described field directly, as animation clips do.
    void MarkChanged();

    // For the panel and its drawing

    /// True when the widget is enabled, active and not wholly transparent.
    bool IsShown() const;
    /// The widget's geometry in its own space, with its colours but without inherited alpha. It is rebuilt after a
    /// change.
    const UIGeometry& Geometry();

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS_OF(UIRect, width, height, pivot, depth, color)

protected:
    /// Subclasses add their geometry here, within LocalCorners.
    virtual void Fill([[maybe_unused]] UIGeometry& geometry) {}
    /// Whether something that the widget shows, such as its atlas, has changed without a call of MarkChanged.
    virtual bool IsStale() const { return false; }
    /// The widget's rectangle in its own space.
    Rect LocalRect() const;

private:
    friend class UIPanel;

    int width = 100;
    int height = 100;
    UIPivot pivot = UIPivot::Center;
    int depth = 0;
    base::Color color;

    void FitCollider();

    Ref<BoxCollider> _collider;  // the collider that follows its size
    Ref<UIPanel> _panel;
    UIGeometry _geometry;
    bool _isChanged = true;

    // Kept by its panel

    uint32_t _place = 0;  // its index in the panel's list
    uint32_t _order = 0;  // its position in the order of the scene tree
    uint32_t _moves = 0;  // the sum of Transform::OwnChanges from here up to the panel
    float _alpha = -1;    // the alpha that it was last drawn with
    bool _isBoxKnown = false;
    bool _isInShown = false;
    Rect _box;  // its bounds in the panel's space
};
DESCRIBED_ONCE(UIWidget)

}  // namespace engine
