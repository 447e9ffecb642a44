#include "engine/ui/UIButton.h"
#include "engine/Player.h"
#include "engine/ui/ButtonClicks.h"
#include "engine/ui/PannedContent.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"

namespace engine {

DESCRIBE(UIButton)

namespace {

constexpr float FadeTime = 0.1f;
constexpr float PressTime = 0.05f;
constexpr float SpringTime = 0.35f;
constexpr float PressedSize = 0.97f;

/// The caption is the button's texts with the icons beside them, or its only icon. Other pictures without a text may be
/// animated, such as an urn.
void DimCaption(const SceneObject& button, bool isDim) {
    const float alpha = isDim ? 0.6f : 1.0f;
    const auto labels = button.GetAllInChildren<UILabel>(Search::All);
    for (UILabel* label : labels) label->SetAlpha(alpha);
    for (const auto& child : button.Children())
        if (auto* icon = child->Get<UISprite>(); icon && (!labels.empty() || child->Name() == "Icon"))
            icon->SetAlpha(alpha);
}

}  // namespace

UIWidget* UIButton::Widget() const {
    if (!_widget) _widget = (target ? *target : Object()).Get<UIWidget>();
    return _widget.Get();
}

void UIButton::SetNormalSprite(std::string name) {
    normalSprite = std::move(name);
    auto* sprite = dynamic_cast<UISprite*>(Widget());
    if (!sprite || normalSprite.empty()) return;
    sprite->SetSpriteName(normalSprite);
    _colorful.clear();
    ShowSprite();
}

/// Replaces a generated sprite with a grey one while the button is disabled, because tinting can't remove the colour of
/// a picture.
void UIButton::ShowSprite() {
    constexpr std::string_view Grey = "button_grey";
    auto* sprite = dynamic_cast<UISprite*>(Widget());
    if (!sprite) return;
    if (_state == UIButtonState::Disabled) {
        if (sprite->Atlas() && sprite->Atlas()->IsMadeUp() && sprite->SpriteName().starts_with("button") &&
            sprite->SpriteName() != Grey) {
            _colorful = sprite->SpriteName();
            sprite->SetSpriteName(std::string(Grey));
        }
    } else if (!_colorful.empty()) {
        if (sprite->SpriteName() == Grey) sprite->SetSpriteName(_colorful);
        _colorful.clear();
    }
}

void UIButton::SetNormalColor(const Color& color) {
    normalColor = color;
    _tint = Color::White;
    ShowColor();
}

void UIButton::SetHoverColor(const Color& color) {
    hoverColor = color;
    ShowColor();
}

void UIButton::SetPressedColor(const Color& color) {
    pressedColor = color;
    ShowColor();
}

void UIButton::SetDisabledColor(const Color& color) {
    disabledColor = color;
    ShowColor();
}

const Color& UIButton::ColorOf(UIButtonState state) const {
    switch (state) {
    case UIButtonState::Hover:
        return hoverColor;
    case UIButtonState::Pressed:
        return pressedColor;
    case UIButtonState::Disabled:
        return disabledColor;
    default:
        return normalColor;
    }
}

void UIButton::SetClickable(bool clickable) {
    if (isClickable == clickable) return;
    isClickable = clickable;
    if (!clickable) Release();
    SetState(clickable ? UIButtonState::Normal : UIButtonState::Disabled);
}

const Color& UIButton::Tint() {
    if (!_tint) _tint = Widget() ? Widget()->Color() : Color::White;
    return *_tint;
}

void UIButton::SetState(UIButtonState state, bool immediate) {
    if (state != _state && Widget()) {
        _from = Widget()->Color();
        _fade = 0;
    }
    const bool isDisabled = state == UIButtonState::Disabled;
    if (isDisabled != (_state == UIButtonState::Disabled)) DimCaption(Object(), isDisabled);
    _state = state;
    ShowSprite();
    if (immediate || !IsActiveAndEnabled()) _fade = 1;
    if (_fade == 1) ShowColor();
}

void UIButton::ShowColor() {
    UIWidget* widget = Widget();
    if (!widget) return;
    const Color& state = ColorOf(_state);
    Color color = Lerp(_from, Tint() * state, _fade);
    if (state.a == normalColor.a)  // an animation may be fading the widget
        color.a = widget->Alpha();
    widget->SetColor(color);
}

void UIButton::OnClick() {
    if (!isClickable || !IsEnabled()) return;
    if (auto* all = Player::Current().FindPart<ButtonClicks>()) all->clicked.Raise(*this);
    clicks.Run(this);
}

void UIButton::OnPress(bool pressed) {
    if (!pressed) {
        Release();
        if (isClickable) SetState(UIButtonState::Normal);
        return;
    }
    if (!isClickable || !IsEnabled() || _isPressed) return;
    _isPressed = true;
    if (_sizeTime < 0) _scale = Transform().LocalScale();
    _sizeFrom = _size;
    _sizeTime = 0;
    SetState(UIButtonState::Pressed);
    presses.Raise(true);
}

void UIButton::Release() {
    if (!std::exchange(_isPressed, false)) return;
    _sizeFrom = _size;
    _sizeTime = 0;
    presses.Raise(false);
}

void UIButton::OnHover(bool over) {
    if (isClickable && !_isPressed) SetState(over ? UIButtonState::Hover : UIButtonState::Normal);
}

/// Releases a row when its list is dragged, and a name on the map when that is.
void UIButton::OnDrag(const Vec2&) {
    if (_isPressed && (Get<UIDragScrollView>() || Object().GetInParents<PannedContent>())) OnPress(false);
}

void UIButton::OnCreated() {
    UIKit::AddCollider(Get<UIWidget>());
    clicks.Bind(*this, onClick);
    Tint();
    if (!normalSprite.empty()) SetNormalSprite(normalSprite);
}

void UIButton::OnEnabled() { SetState(isClickable ? UIButtonState::Normal : UIButtonState::Disabled, true); }

void UIButton::OnDisabled() {
    Release();
    if (_sizeTime >= 0) Transform().SetLocalScale(_scale);
    _size = 1;
    _sizeTime = -1;
}

void UIButton::OnFrame() {
    if (_fade < 1) {
        _fade = std::min(_fade + static_cast<float>(Player::Clock().UnscaledDeltaTime()) / FadeTime, 1.0f);
        ShowColor();
    }
    if (_sizeTime >= 0) ShowSize();
}

/// The button shrinks while it is pressed, and springs back when it is released.
void UIButton::ShowSize() {
    _sizeTime += static_cast<float>(Player::Clock().UnscaledDeltaTime());
    float size = 1;
    if (_isPressed)
        size = Lerp(_sizeFrom, PressedSize, _sizeTime / PressTime);
    else if (_sizeTime < SpringTime)
        size = 1 + (_sizeFrom - 1) * std::exp(-_sizeTime * 11) * std::cos(_sizeTime * 24);
    if (size == _size && _isPressed) return;
    _size = size;
    Transform().SetLocalScale(_scale * size);
    if (!_isPressed && _sizeTime >= SpringTime) _sizeTime = -1;
}

}  // namespace engine
