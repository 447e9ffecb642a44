#include "features/army/inventory/InventoryScreen.h"
#include "app/composition/MetaGameInstaller.h"
#include "engine/container/parameters.h"
#include "engine/scene/Routine.h"
#include "features/army/helpers/RegimentHelper.h"
#include "features/forge/paragon/IUltraProgressionMediator.h"
#include "features/forge/paragon/ShardTradeConfirmationPopup.h"
#include "features/forge/smithy/ForgeAssetSettings.h"
#include "foundation/SortingHelper.h"
#include "meta/consumables/ConsumableType.h"
#include "services/tracking/records/trackingRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/MaterialPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/resources/ICostPresenter.h"
#include "ui/presenters/resources/IUserResourcePresenter.h"

namespace Diza {

void InventoryScreen::OnEntry() {
    InventoryScreenView& view = ShowView();
    view.OnTabSelected = Guard(this, [this](InventoryTab tab) { _view->ShowTab(tab, EntriesOf(tab)); });
    view.OnSellUpgrade = Guard(this, [this](Ptr<IMatchable> entry) { SellUpgrade(entry.As<IUpgradePresenter>()); });
    view.OnConvertItem = Guard(this, [this](Ptr<IMatchable> entry) { ConvertItem(entry); });
    view.OnMassAction = Guard(this, [this](Entries entries, MassInventoryAction action, int copies, int preview) {
        _popupFactory.ShowGenericPopup<MassInventoryActionPopup>().Init(
            Guard(this, [this, entries, action] { ConfirmMassAction(entries, action); }), action, copies, preview);
    });
    view.OnUpgradesTab();
}

InventoryScreen::Entries InventoryScreen::EntriesOf(InventoryTab tab) const {
    Entries entries;
    const auto addOwned = [&](const auto& presenters) {
        for (const auto& presenter : presenters)
            if (presenter->Amount() > 0) entries.push_back(presenter);
    };
    switch (tab) {
    case InventoryTab::Upgrades:
        addOwned(SortingHelper::SortUpgrades(_presenter.GetGroupedUpgrades()));
        break;
    case InventoryTab::Consumables:
        addOwned(_presenter.GetConsumables(ConsumableType::All));
        break;
    case InventoryTab::Shards: {
        std::vector<Ptr<IUserResourcePresenter>> shards = _presenter.GetPlayerResources();
        std::erase_if(shards, [](const auto& resource) { return !RegimentHelper::IsShard(resource->Type()); });
        addOwned(SortingHelper::SortResources(shards));
        break;
    }
    case InventoryTab::Materials:
        for (const auto type : {ForgeMaterialType::UpgradeMaterial, ForgeMaterialType::ReforgeMaterial})
            for (const std::string& id : ForgeMaterialSettings::Materials(type))
                addOwned(std::array{Make<MaterialPresenter>(
                    id, _resources.GetAvailableAmount(id), ForgeMaterialSettings::GetIconNameForMaterial(id),
                    ForgeMaterialSettings::GetRarityForMaterial(id), _resources.GetDustCostPresenter(id))});
    }
    return entries;
}

Callback InventoryScreen::Reloading() {
    return Guard(this, [this] {
        if (_view) _view->ShowTab(_view->CurrentTab(), EntriesOf(_view->CurrentTab()));
    });
}

void InventoryScreen::SellUpgrade(const Ptr<IUpgradePresenter>& card) {
    _popupFactory.ShowSellCardPopup(card,
                                    Guard(this,
                                          [this](Ptr<IUpgradePresenter> sold) {
                                              Make<TrackSellData>(*sold)->send();
                                              _upgrades.SellUpgradeCommand(sold->Id(), sold->SellAmount());
                                              Reloading()();
                                          }),
                                    [] {});
}

void InventoryScreen::ConvertItem(const Ptr<IMatchable>& entry) {
    _converting = entry;
    const auto shards = entry.As<IResourcePresenter>();
    const Ptr<IRegimentPresenter> regiment =
        shards ? _presenter.GetRegiment(RegimentHelper::GetRegimentIdFromShardId(shards->Type())) : nullptr;
    if (!regiment || !regiment->HasNextStarLevel()) return AskAmountToConvert();

    auto& warning = _popupFactory.ShowGenericPopup<ShardTradeConfirmationPopup>();
    warning.SetDescription(Localized("ultra_progression_shard_trade_description", Localized(regiment->Name())));
    warning.OnConfirmation.Add(this, &InventoryScreen::AskAmountToConvert);
}

void InventoryScreen::AskAmountToConvert() {
    const ConvertCallback convert = Guard(
        this, [this](const std::string& id, int amount) { _paragon.ConvertInventoryItem(id, amount, Reloading()); });
    _popupFactory.ShowConvertPopup(_converting, convert, [] {});
}

void InventoryScreen::ConfirmMassAction(const Entries& entries, MassInventoryAction action) {
    const bool sells = action == MassInventoryAction::SellForGold;
    std::vector<std::string> ids;
    for (const auto& entry : entries) {
        if (sells)
            ids.push_back(entry.As<IUpgradePresenter>()->Id());
        else if (const auto data =
                     MetaGameInstaller::Resolve<IUltraProgressionMediator>().GetConvertItemPopupViewData(entry))
            ids.push_back(data->ItemId);
    }
    sells ? _upgrades.MassSellUpgradeCommand(ids, Reloading()) : _paragon.MassConvertInventoryItems(ids, Reloading());
}

}  // namespace Diza
