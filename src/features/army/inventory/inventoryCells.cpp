#include "features/army/inventory/inventoryCells.h"
#include "frame/naming/Assets.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "ui/tooltips/ITooltipManager.h"

namespace Diza {

void ItemsTableCell::ShowWidget(ItemSlotWidget& widget, const Ptr<IItemPresenter>& presenter) {
    widget.ShowGroup(presenter, {.NewItem = NewItemEffect::NoEffect, .ShowCounter = true});
}

void ItemsTableCell::ShowAnimationForItem(const Ptr<IMatchable>& presenter) {
    ActionOnMatchedItem(presenter, &ItemSlotWidget::Animate);
}

void UpgradesTableCell::ShowWidget(TrainingCardPortraitWidget& widget, const Ptr<IUpgradePresenter>& presenter) {
    widget.ShowGroup(presenter, {.ShowCounter = true, .NewCard = NewCardEffect::NoEffect});
    widget.SetSmallUpgradeIndicatorStatus(_upgrades->CanUpgradeBeUsedByAnyRegiment(presenter->Id()));
}

void ConsumablesTableCell::ShowWidget(ConsumableWidget& widget, const Ptr<IConsumablePresenter>& presenter) {
    widget.Init(presenter, {}, [this](const auto&, ConsumableWidget& tapped) { HandleOnClicked(tapped); });
}

void MaterialsTableCell::ShowWidget(MaterialWidget& widget, const Ptr<IMaterialPresenter>& presenter) {
    widget.Init(presenter, [this](MaterialWidget& tapped) { HandleOnClicked(tapped); });
}

void ShardsTableCell::InitWidget(RewardResourceWidget& widget) {
    widget.OnClick = [this](RewardResourceWidget& tapped) { HandleOnClicked(tapped); };
}

void ShardsTableCell::ShowWidget(RewardResourceWidget& widget, const Ptr<IResourcePresenter>& presenter) {
    widget.Show(nullptr, presenter, "");
    widget.Sprite->SetSpriteName(NamingConventions::Assets::RewardIconPrefix(presenter->Type()));
}

}  // namespace Diza
