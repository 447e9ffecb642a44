#include "battle/ui/portraits/portraitWrappers.h"
#include "frame/naming/Assets.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

void RegimentCoreGamePortraitWidget::SetPlayerIndex(int playerIndex) {
    if (playerIndex > 0) _portrait->LookLikeEnemy();
    _portrait->SetBackgroundSprite(NamingConventions::Assets::UnitPortraitInactiveBackgroundSpriteName(playerIndex));
    _portrait->SetSelectedBackgroundSprite(
        NamingConventions::Assets::UnitPortraitActiveBackgroundSpriteName(playerIndex));
}

void RegimentCoreGamePortraitWidget::UpdateStackSize(int stackSize) {
    _portrait->SetStackSize(stackSize);
    AnimateStackSize(stackSize);
    if (stackSize > 0) return;
    PortraitDiePositionTween->PlayForward();
    PortraitDieRotationTween->PlayForward();
}

void RegimentArmySetupPortraitWidget::Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
                                           std::string category) {
    ARegimentPortraitWidgetWrapper::Show(std::move(regiment), displayOptions, std::move(category));
    _portrait->Object().SetName("PortraitButton_" + Regiment->Id());
    if (!CanFight()) ShowAsDisabled();
}

void RegimentArmySetupPortraitWidget::MarkAsPlacedOnBattlefield(bool isPlaced) {
    _isPlacedOnBattlefield = isPlaced;
    _portrait->SetDisabled(isPlaced);
}

bool RegimentArmySetupPortraitWidget::CanFight() const {
    return Regiment->CurrentStackSize() > 0 && !Regiment->OnExpedition();
}

}  // namespace Diza
