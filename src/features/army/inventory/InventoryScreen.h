#pragma once
#include "features/army/inventory/InventoryScreenView.h"
#include "features/forge/paragon/IUltraProgressionService.h"
#include "features/shop/pages/PageScreen.h"
#include "meta/economy/IResourceController.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "ui/Callback.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/popups/generic/confirmationPopups.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/traits.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/screens/IUIStateHandler.h"
#include "ui/screens/screenArguments.h"

namespace Diza {

/// What the player owns besides regiments. Cards are sold for gold here, and anything is ground to dust.
class InventoryScreen final : public PageScreen<InventoryScreenView>, public IUIStateHandler<AnimationInformation> {
public:
    InventoryScreen(IViewPresenter& presenter, IPopupFactory& popups, RegimentUpgradesController& upgrades,
                    IResourceController& resources, IUltraProgressionService& paragon)
        : _presenter(presenter), _popupFactory(popups), _upgrades(upgrades), _resources(resources), _paragon(paragon) {}

    void OnEntry() override;
    void OnEntryWithArguments(AnimationInformation) override { OnEntry(); }

private:
    using Entries = InventoryScreenView::Entries;

    Entries EntriesOf(InventoryTab tab) const;
    /// Shows the current tab anew, if the screen is still open by then.
    Callback Reloading();
    void SellUpgrade(const Ptr<IUpgradePresenter>& card);
    void ConvertItem(const Ptr<IMatchable>& entry);
    void AskAmountToConvert();
    void ConfirmMassAction(const Entries& entries, MassInventoryAction action);

    IViewPresenter& _presenter;
    IPopupFactory& _popupFactory;
    RegimentUpgradesController& _upgrades;
    IResourceController& _resources;
    IUltraProgressionService& _paragon;
    Ptr<IMatchable> _converting;
};

}  // namespace Diza
