#pragma once
#include "base/Color.h"
#include "engine/drawing/UIGeometry.h"

namespace engine {

class Camera;
class SceneObject;
class UILabel;
class UIWidget;

/// What the UI shows at this moment, as a player sees it. Places are pixels from the bottom left. It needs no display,
/// and is good until the next frame.
class SeenScreen {
public:
    struct Widget {
        UIWidget* widget;
        UILabel* label;  // the same, if it is one
        const Camera* camera;
        Rect box;     // of a label: what is printed
        Rect window;  // that its panels clip it to
    };

    struct Button {
        const SceneObject* object;
        Vec2 point;  // where a finger reaches it
    };

    SeenScreen();

    static Rect Screen();
    /// In drawing order, covered ones included.
    const std::vector<Widget>& Widgets() const { return _widgets; }
    /// Its middle is on the screen, within its list's window, and not behind a picture or a popup's shade.
    bool IsVisible(const Widget& widget) const;
    bool IsCovered(const Widget& widget) const;
    /// Labels that can be read.
    std::vector<const Widget*> Texts() const;
    /// What the UI has drawn at a point before this widget. Its alpha says how much of the scene is hidden.
    Color GroundAt(const Widget& widget, Vec2 point) const;
    /// Something of it can be seen. An object without widgets only has to be active.
    bool Shows(const SceneObject& object) const;

    /// All that takes taps and can be reached, grey or not.
    static std::vector<Button> Buttons();
    /// A point where a finger reaches the object, something in it or the button that it is a part of.
    static std::optional<Vec2> PointToTap(const SceneObject& object);
    static std::optional<Vec2> MiddleOf(const SceneObject& object);
    /// The active objects of this name or path. "Cell" also means "Cell(Clone)" and "Cell_3".
    static std::vector<SceneObject*> Named(std::string_view name);
    static Vec2 OnScreen(const Widget& widget, Vec2 local);

private:
    static Color ColorAt(const Widget& widget, Vec2 point);

    std::vector<Widget> _widgets;
};

bool IsWithin(const Rect& rect, Vec2 point);

}  // namespace engine
