#pragma once
#include "base/Color.h"
#include "engine/drawing/UIGeometry.h"

namespace engine {

class Camera;
class SceneObject;
class UILabel;
class UIPanel;
class UIWidget;

/// The UI as a player sees it at this moment. Positions are pixels from the bottom left. It needs no display, and is
/// valid until the next frame.
class SeenScreen {
public:
    struct Widget {
        UIWidget* widget;
        UILabel* label;  // the widget as a label, or null
        const Camera* camera;
        Rect box;     // for a label, the area of its printed text
        Rect window;  // the area to which its panels clip it
    };

    struct Button {
        const SceneObject* object;
        Vec2 point;  // a point where a finger reaches the button
    };

    /// Panels for which `isAbsent` returns true are left out, as if they weren't there.
    explicit SeenScreen(const std::function<bool(const UIPanel&)>& isAbsent = {});

    static Rect Screen();
    /// All widgets in drawing order, including covered ones.
    const std::vector<Widget>& Widgets() const { return _widgets; }
    /// Whether the widget's centre is on the screen, inside its list's window, and not covered by a picture or a
    /// popup's shade.
    bool IsVisible(const Widget& widget) const;
    bool IsCovered(const Widget& widget) const { return CoverOf(widget) != nullptr; }
    /// What is drawn over the widget's centre and hides it, or null.
    const Widget* CoverOf(const Widget& widget) const;
    /// Whether the widget draws something at this point that can't be seen through.
    static bool Hides(const Widget& widget, Vec2 point) { return ColorAt(widget, point).a > 0.5f; }
    /// All labels that can be read.
    std::vector<const Widget*> Texts() const;
    /// The colour that the UI has drawn at a point before this widget. Its alpha tells how much of the 3D scene is
    /// hidden.
    Color GroundAt(const Widget& widget, Vec2 point) const;
    /// Whether a part of the object is visible. An object without widgets only has to be active.
    bool Shows(const SceneObject& object) const;

    /// All reachable objects that take taps, including disabled buttons.
    static std::vector<Button> Buttons();
    /// A point where a finger reaches the object, an object inside it, or the button that contains it.
    static std::optional<Vec2> PointToTap(const SceneObject& object);
    static std::optional<Vec2> MiddleOf(const SceneObject& object);
    /// The active objects with this name or path. "Cell" also finds "Cell(Clone)" and "Cell_3".
    static std::vector<SceneObject*> Named(std::string_view name);
    /// Tells what keeps a player from seeing an object, or from seeing a text that holds these words.
    std::string WhyUnseen(std::string_view wanted, bool isText) const;
    static Vec2 OnScreen(const Widget& widget, Vec2 local);

private:
    static Color ColorAt(const Widget& widget, Vec2 point);
    std::string WhyUnseen(const SceneObject& object) const;

    std::vector<Widget> _widgets;
};

bool IsWithin(const Rect& rect, Vec2 point);

}  // namespace engine
