#include "battle/ui/portraits/portraitWrappers.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/amounts/UnitViewStackSize.h"
#include "frame/naming/Assets.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

namespace {

constexpr int WholeSoldier = 10;  // hit points per soldier; any value works, since portraits have no health bar

}  // namespace

void ARegimentPortraitWidgetWrapper::Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
                                          std::string category) {
    Category = std::move(category);
    if (_portrait) _portrait->Dispose();
    Regiment = std::move(regiment);
    _portrait = UiUtils::ResourcesManager().GetInstance<RegimentPortraitWidget>(Container, Vec3());
    _portrait->Show(Regiment, displayOptions, UpdateBorderOnInit());
    _portrait->RegisterClickObserver(*this);
    if (AmountFontSize > 0) _portrait->amountLabel->SetFontSize(AmountFontSize);
    if (auto* animator = Get<UnitViewStackSizeAnimator>())
        animator->Init(Regiment->CurrentStackSize(), WholeSoldier, *_portrait->amountLabel,
                       _portrait->amountLabel->Object());
}

void ARegimentPortraitWidgetWrapper::AnimateStackSize(int newStackSize) {
    if (auto* animator = Get<UnitViewStackSizeAnimator>()) animator->UpdateStackSize(newStackSize, WholeSoldier);
}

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

void RegimentRewardPortraitWidget::HandleOnClicked(RegimentPortraitWidget& widget) {
    ARegimentPortraitWidgetWrapper::HandleOnClicked(widget);
    _tooltipManager->CreateTooltipIfNecessary(Regiment, _portrait->Transform().Position());
}

}  // namespace Diza
