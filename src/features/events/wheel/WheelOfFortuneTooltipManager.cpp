/*
 * Opens a tooltip for a reward, with one overload for each kind of presenter. Each overload first
 * checks a shared flag that EnableTooltipSignal switches, then gets a widget and fills it from the
 * presenter. When no widget is available, nothing is shown.
 */
#include "features/events/wheel/WheelOfFortuneTooltipManager.h"
#include "engine/container/SignalBus.h"
#include "features/events/lottery/lotterySignals.h"
#include "features/events/wheel/WheelOfFortuneSettings.h"
#include "meta/presenters/ICostPresenter.h"
#include "ui/cards/items/ItemTooltipWidget.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/rewards/tooltips/RewardPreviewTooltipWidget.h"
#include "ui/rewards/tooltips/RewardTooltipWidget.h"
#include "ui/tooltips/contents/tooltipDisplays.h"

namespace Diza {

// The subscription made here lasts until Dispose ends it.
WheelOfFortuneTooltipManager::WheelOfFortuneTooltipManager(Ptr<ITooltipPool> pool,
                                                           const WheelOfFortuneSettings& settings,
                                                           engine::SignalBus& signalBus)
    : BaseTooltipManager(std::move(pool)),
      _settings(settings),
      _enableTooltip(signalBus.Subscribe<EnableTooltipSignal>(this, &WheelOfFortuneTooltipManager::OnEnableTooltip)) {}

// Affects only tooltips requested from now on; one that is already open is not closed here.
void WheelOfFortuneTooltipManager::OnEnableTooltip(const EnableTooltipSignal& signal) {
    _canShowTooltip = signal.Enable;
}

void WheelOfFortuneTooltipManager::Dispose() {
    // Ended before the base is disposed, so that no signal reaches a manager that is already torn
    // down.
    _enableTooltip.End();
    BaseTooltipManager::Dispose();
}

void WheelOfFortuneTooltipManager::CreateTooltipIfNecessary(Ptr<IConsumablePresenter> consumable, Vec3 worldPosition,
                                                            std::string category) {
    // Checked before Open, so that no widget is requested while tooltips are off.
    if (!_canShowTooltip) return;
    if (auto* tooltip = Open<RewardTooltipWidget>(_settings.ConsumablePopup, worldPosition))
        ConsumableTooltipDisplay(*consumable, *tooltip, category);
}

// The item presenter is handed over to the display, whereas the other overloads only lend theirs
// for the call.
void WheelOfFortuneTooltipManager::CreateTooltipIfNecessary(Ptr<IItemPresenter> item, Vec3 worldPosition,
                                                            std::string category) {
    if (!_canShowTooltip) return;
    if (auto* tooltip = Open<ItemTooltipWidget>(_settings.ItemPopup, worldPosition))
        ItemRewardTooltipDisplay(std::move(item), *tooltip, category);
}

void WheelOfFortuneTooltipManager::CreateTooltipIfNecessary(Ptr<IUpgradePresenter> upgrade, Vec3 worldPosition,
                                                            std::string category) {
    if (!_canShowTooltip) return;
    // Upgrades have no template of their own and share the consumable one.
    if (auto* tooltip = Open<RewardTooltipWidget>(_settings.ConsumablePopup, worldPosition))
        UpgradeRewardTooltipDisplay(*upgrade, *tooltip, category);
}

void WheelOfFortuneTooltipManager::CreateTooltipIfNecessary(Ptr<IResourcePresenter> resource, Vec3 worldPosition,
                                                            std::string category) {
    if (!_canShowTooltip) return;
    // Unlike the other overloads, this one asks the pool by widget type instead of passing a
    // template from the settings, and so sets the layer itself.
    auto* tooltip = tooltipPool->CreateAutoFitTooltip<RewardPreviewTooltipWidget>(worldPosition);
    if (!tooltip) return;
    tooltip->Object().SetLayer(Layer(), true);
    // The resource type is part of the localization key: a type Gold gives
    // Rewards_Tooltip_Resource_Gold_Amount_Preview. A new type therefore needs its own text, into
    // which the amount is passed.
    tooltip->SetText(
        Localized(Format("Rewards_Tooltip_Resource_{0}_Amount_Preview", {resource->Type()}), resource->Amount()));
    tooltip->SetSource(category);
}

}  // namespace Diza
