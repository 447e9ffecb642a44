#pragma once
#include "base/Color.h"
#include "base/Event.h"
#include "base/enums.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/Handlers.h"

namespace engine {

class UIWidget;

enum class UIButtonState { Normal, Hover, Pressed, Disabled };
ENUM_NAMES(UIButtonState, Normal, Hover, Pressed, Disabled)

/// A button: it takes taps on its object's collider, and changes colour and size while it is pressed.
class UIButton : public Component {
public:
    /// Called by a tap.
    Handlers clicks;
    /// Raised when a finger goes down (true) and when it lifts (false).
    Event<bool> presses;

    /// A button that isn't clickable is grey and ignores taps. This is independent of the component's enabled flag.
    bool IsClickable() const { return isClickable; }
    void SetClickable(bool clickable);

    UIButtonState State() const { return _state; }
    void SetState(UIButtonState state, bool immediate = false);

    /// The widget that the button tints. By default it is the one on the target object, or else on the button's own.
    UIWidget* Widget() const;
    /// The sprite of the button at rest. When it is empty, the widget keeps its own sprite.
    void SetNormalSprite(std::string name);
    /// The colour of each state is multiplied with the widget's own colour.
    void SetNormalColor(const Color& color);
    void SetHoverColor(const Color& color);
    void SetPressedColor(const Color& color);
    void SetDisabledColor(const Color& color);

    // Sent by the UICamera that draws the button.

    void OnClick();
    void OnPress(bool pressed);
    void OnHover(bool over);
    void OnDrag(const Vec2& delta);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

    FIELDS(target, onClick, isClickable, normalSprite, normalColor, hoverColor, pressedColor, disabledColor)
    ACTIONS(OnClick, OnPress, OnHover, OnDrag)

private:
    const Color& ColorOf(UIButtonState state) const;
    void Release();
    /// The widget's own colour, as it is before the button first changes it.
    const Color& Tint();
    void ShowColor();
    void ShowSize();
    void ShowSprite();

    Ref<SceneObject> target;
    std::vector<std::string> onClick;  // "#..:ShopView.OnConfirmClick"
    bool isClickable = true;
    std::string normalSprite;  // if empty, the widget keeps its own sprite
    Color normalColor = Color::White;
    Color hoverColor = Color::FromPacked(0xF2F2F2FF);
    Color pressedColor = Color::FromPacked(0xBFC4CCFF);
    Color disabledColor = Color::FromPacked(0x7D828CFF);

    mutable Ref<UIWidget> _widget;
    std::string _colorful;  // the sprite to restore when the button is no longer grey
    UIButtonState _state = UIButtonState::Normal;
    std::optional<Color> _tint;
    Color _from;      // the colour at the last change of state
    float _fade = 1;  // progress from _from to the state's colour, 0 to 1
    bool _isPressed = false;

    Vec3 _scale;           // the object's scale at rest
    float _size = 1;       // share of the scale at rest
    float _sizeFrom = 1;   // _size when the finger went down or lifted
    float _sizeTime = -1;  // seconds since the finger went down or lifted; below 0 at rest
};
DESCRIBED_ONCE(UIButton)

}  // namespace engine
