#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class ISupplyController;

/// An arrow. Its look is defined by its layout.
class ArrowWidget final : public UIWidget<ArrowWidget> {};

/// A label that shows how much of one resource the player has.
class ResourceAmountDisplay final : public engine::Component {
public:
    std::string supplyType;
    Ref<engine::UILabel> label;

    void OnEnabled() override;
    void OnDisabled() override { _changes.End(); }

    FIELDS(supplyType, label)

private:
    engine::Service<ISupplyController> _supplies{this};
    Subscription _changes;
};

/// Collapses and expands the bar of portraits.
class CollapsePortraitBar final : public engine::Component {
public:
    Ref<engine::Tween> Tween;
    Ref<engine::UISprite> Arrow;

    void ToggleVisibility();

    FIELDS(Tween, Arrow)
    ACTIONS(ToggleVisibility)

private:
    bool _isCollapsed = false;
};

/// One line of stats. Setting any of its parts shows it.
class StatsItem final : public engine::Component {
public:
    void SetValueText(std::string value);
    void SetChangedValueText(std::string changedValue);
    void SetIcon(std::string spriteName);
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    FIELDS((_icon, "_Icon"), (_description, "_Description"), (_change, "_Change"))

private:
    Ref<engine::UISprite> _icon;
    Ref<engine::UILabel> _description;
    Ref<engine::UILabel> _change;
};

/// Gives a flat plane of the 3D scene the size of a sprite.
class PanelSizeReference final : public engine::Component {
public:
    Ref<engine::UISprite> Sprite;
    Vec2 RelativeScale = {1, 1};

    void UpdateSize();
    void OnStarted() override { UpdateSize(); }

    FIELDS(Sprite, RelativeScale)
};

}  // namespace Diza
