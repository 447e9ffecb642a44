#include "ui/widgets/small/displayWidgets.h"
#include "meta/economy/ISupplyController.h"

namespace Diza {

void ResourceAmountDisplay::OnEnabled() {
    const auto show = [this] { label->SetText(std::to_string(_supplies->GetAmountOfSupply(supplyType))); };
    _changes = _supplies->OnSupplyChanged.Listen(show);
    show();
}

void CollapsePortraitBar::ToggleVisibility() {
    Tween->Play(!_isCollapsed);
    Arrow->SetFlip(_isCollapsed ? engine::UIFlip::Vertical : engine::UIFlip::None);
    _isCollapsed = !_isCollapsed;
}

void StatsItem::SetValueText(std::string value) {
    _description->SetText(std::move(value));
    Show();
}

void StatsItem::SetChangedValueText(std::string changedValue) {
    _change->SetText(std::move(changedValue));
    Show();
}

void StatsItem::SetIcon(std::string spriteName) {
    _icon->SetSpriteName(std::move(spriteName));
    Show();
}

void PanelSizeReference::UpdateSize() {
    if (!Sprite) return;
    Transform().SetLocalScale({RelativeScale.x * static_cast<float>(Sprite->Width()), 0,
                               RelativeScale.y * static_cast<float>(Sprite->Height())});
}

}  // namespace Diza
