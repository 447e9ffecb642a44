#pragma once
#include "meta/presenters/ICostPresenter.h"
#include "ui/cards/ConsumableWidget.h"
#include "ui/cards/TrainingCardPortraitWidget.h"
#include "ui/cards/items/ItemSlotWidget.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/items/MaterialPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/rewards/widgets/MaterialWidget.h"
#include "ui/rewards/widgets/RewardResourceWidget.h"
#include "ui/table/BaseInventoryTableCell.h"

namespace Diza {

class RegimentUpgradesController;

class ItemsTableCell final : public BaseInventoryTableCell<ItemsTableCell, ItemSlotWidget, IItemPresenter> {
public:
    void ShowAnimationForItem(const Ptr<IMatchable>& presenter);

private:
    void InitWidget(ItemSlotWidget& widget) override { widget.RegisterClickObserver(*this); }
    void ShowWidget(ItemSlotWidget& widget, const Ptr<IItemPresenter>& presenter) override;
};

class UpgradesTableCell final
    : public BaseInventoryTableCell<UpgradesTableCell, TrainingCardPortraitWidget, IUpgradePresenter> {
    void InitWidget(TrainingCardPortraitWidget& widget) override { widget.RegisterClickObserver(*this); }
    void ShowWidget(TrainingCardPortraitWidget& widget, const Ptr<IUpgradePresenter>& presenter) override;

private:
    engine::Service<RegimentUpgradesController> _upgrades{this};
};

class ConsumablesTableCell final
    : public BaseInventoryTableCell<ConsumablesTableCell, ConsumableWidget, IConsumablePresenter> {
    void ShowWidget(ConsumableWidget& widget, const Ptr<IConsumablePresenter>& presenter) override;
};

class MaterialsTableCell final : public BaseInventoryTableCell<MaterialsTableCell, MaterialWidget, IMaterialPresenter> {
    void ShowWidget(MaterialWidget& widget, const Ptr<IMaterialPresenter>& presenter) override;
};

class ShardsTableCell final : public BaseInventoryTableCell<ShardsTableCell, RewardResourceWidget, IResourcePresenter> {
    void InitWidget(RewardResourceWidget& widget) override;
    void ShowWidget(RewardResourceWidget& widget, const Ptr<IResourcePresenter>& presenter) override;
};

}  // namespace Diza
