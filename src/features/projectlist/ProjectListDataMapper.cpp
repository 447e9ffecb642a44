#include "features/projectlist/ProjectListDataMapper.h"

#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/projectlist/ProjectListSettings.h"
#include "features/shop/products/IShopService.h"
#include "features/shop/products/ShopSettings.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/lotteryRecords.h"
#include "model/map/IEventService.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/Regiment.h"
#include "model/state/ParsedShopProduct.h"
#include "model/state/subscriptionTypes.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IDailyOfferService.h"
#include "ui/presenters/shop/ISubscriptionPresenter.h"
#include "ui/presenters/time/endTimes.h"

namespace Diza {

namespace {

class ProductTimes final : public base::Object, public IIdEndTime {
public:
    explicit ProductTimes(Ptr<ParsedShopProduct> product) : _product(std::move(product)) {}
    std::string Id() const override { return _product->id; }
    int EndTime() const override { return _product->timeEnd; }

private:
    Ptr<ParsedShopProduct> _product;
};

/// Adds an item that takes its id, icon and end time from the source, as far as the source has them.
template <class Item = BaseProjectListItem, class Source = SimpleEndTime>
Item& AddProject(ProjectListViewData& list, ProjectType type, const Ptr<Source>& source = {}) {
    const auto item = Make<Item>();
    item->ProjectType = type;
    item->OrderIndex = list.Settings->GetOrder(type);
    if constexpr (std::is_base_of_v<IId, Source>) item->Id = source;
    if constexpr (std::is_base_of_v<IIcon, Source>) item->Icon = source;
    item->EndTime = source;
    list.Items.push_back(item);
    return *item;
}

std::string ProjectPortraitOf(const Ptr<Regiment>& regiment) {
    return regiment ? ParsedRegimentExtensions::PortraitFileName(*regiment, false) : "";
}

}  // namespace

Ptr<ProjectListViewData> ProjectListDataMapper::MapData(const ProjectListParsedData& data) {
    const auto list = Make<ProjectListViewData>();
    list->Settings = *_settings.ProjectListSettings;
    list->ResourcesManager = _resourcesManager;

    if (data.UnlockingProvince) AddProject(*list, ProjectType::Province, data.UnlockingProvince);
    if (data.Expedition) AddProject(*list, ProjectType::Expedition, data.Expedition);
    AddEvents(*list, data);
    if (data.UpgradingItem)
        AddProject<UpgradingItem>(*list, ProjectType::Forge, data.UpgradingItem).Item = data.UpgradingItem;
    AddOffers(*list, data);
    if (data.Booster)
        AddProject(*list, ProjectType::Booster,
                   Make<SimpleEndTimeAndIcon>(_settings.LoadingConstantsSettings->BOOSTER_PROJECT_ICON,
                                              data.Booster->Expires));
    if (data.ItemSystemCompensationAnnouncement) AddProject(*list, ProjectType::ItemSystemCompensationAnnouncement);
    if (data.Desert12Announcement) AddProject(*list, ProjectType::Desert12Announcement);
    if (data.Desert13Announcement) AddProject(*list, ProjectType::Desert13Announcement);
    if (data.Desert14Announcement) AddProject(*list, ProjectType::Desert14Announcement);
    if (data.AllianceQuestPlusAnnouncement) AddProject(*list, ProjectType::AllianceQuestPlusAnnouncement);
    for (const Ptr<IRegimentPresenter>& regiment : data.RecoveringRegiments)
        AddProject<RecoveringRegimentItem>(*list, ProjectType::Recovery, regiment).RegimentPresenter = regiment;

    std::ranges::stable_sort(list->Items, [](const auto& a, const auto& b) { return a->ComesBefore(*b); });
    return list;
}

void ProjectListDataMapper::AddEvents(ProjectListViewData& list, const ProjectListParsedData& data) const {
    const auto add = [&](ProjectType type, const auto& events, auto endOf) {
        for (const Ptr<ParsedWheelEvent>& event : events)
            AddProject<EventProjectListItem>(list, type, Make<SimpleEndTime>((_events.*endOf)(event->id))).EventType =
                event->id;
    };
    add(ProjectType::EventAnnouncement, data.EventAnnouncements, &IEventService::GetEventStartTime);
    add(ProjectType::EventRunning, data.EventRunnings, &IEventService::GetEventEndTime);
    add(ProjectType::EventSell, data.EventSells, &IEventService::GetSellEndTime);
}

void ProjectListDataMapper::AddOffers(ProjectListViewData& list, const ProjectListParsedData& data) const {
    if (data.Subscription) {
        auto& item = AddProject<SubscriptionItem>(list, ProjectType::Subscription, data.Subscription);
        item.ShowEffect = data.Subscription->State() == SubscriptionState::OfferAvailable;
        const bool isWaiting = item.ShowEffect ? data.Subscription->EndTime() > 0  // or else it is always on offer
                                               : data.Subscription->RewardsRemaining() > 0;
        if (!isWaiting) item.EndTime = nullptr;
    }
    if (data.DailyOffer)
        AddProject(list, ProjectType::DailyOffer,
                   Make<SimpleEndTimeAndIcon>(ProjectPortraitOf(_regiments.GetRegiment(data.DailyOffer->RegimentId())),
                                              data.DailyOffer->Timer()->EndTime()));
    if (data.ShipVoucher) AddShipVoucher(list, *data.ShipVoucher);
    if (!data.ShopBundle) return;
    if (data.ShopBundle->uiType != ParsedShopItemType::StarterBundle)
        AddBundle(list, ProjectType::ShopBundle, data.ShopBundle);
    else if (data.StarterBundle)
        AddBundle(list, ProjectType::StarterBundle, data.StarterBundle);
}

void ProjectListDataMapper::AddShipVoucher(ProjectListViewData& list, const ParsedShopProduct& product) const {
    const std::string& sale = product.uiSalesType;
    if (sale.empty() || sale == "SaleGatcha_dazerud_event_currency" || sale == "SaleGatcha_zerud_event_currency")
        return;
    const SaleOfferConfig* offer = _settings.ShopSettings->GetSaleOfferConfigBy(sale);
    AddProject(list, ProjectType::ShipVoucher,
               Make<SimpleEndTimeAndIcon>(offer ? offer->ProjectScreenTextureName : "",
                                          _shop.GetShipVoucherSaleValidityEnd()));
}

void ProjectListDataMapper::AddBundle(ProjectListViewData& list, ProjectType type,
                                      const Ptr<ParsedShopProduct>& product) const {
    const auto source = Make<IdIconEndTime>(Make<ProductTimes>(product), BundleIcon(*product));
    AddProject<ShopBundleItem>(list, type, source).Product = product;
}

std::string ProjectListDataMapper::BundleIcon(const ParsedShopProduct& product) const {
    switch (product.uiType) {
    case ParsedShopItemType::BattleReadyBundle:
        for (const Ptr<Regiment>& regiment : _gameModel.Config().ConfigFile()->regiments)
            if (regiment->id == product.uiRegimentId) return ProjectPortraitOf(regiment);
        return {};
    case ParsedShopItemType::StarterBundle:
    case ParsedShopItemType::MarketingCampaignBundle:
        return _settings.LoadingConstantsSettings->STARTER_BUNDLE_PROJECT_ICON;
    case ParsedShopItemType::ScrollBundle:
        return _settings.LoadingConstantsSettings->SCROLL_BUNDLE_PROJECT_ICON;
    default:
        return {};
    }
}

}  // namespace Diza
