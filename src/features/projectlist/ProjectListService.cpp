#include "features/projectlist/ProjectListService.h"

#include "assets/settings/MasterAssetSettings.h"
#include "features/projectlist/ProjectListSettings.h"
#include "features/shop/products/IShopService.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "frame/features/IFeatureController.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/contracts/IBoosterService.h"
#include "model/map/DavorudadEventTypeExtensions.h"
#include "model/map/IEventService.h"
#include "model/state/subscriptionTypes.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IDailyOfferService.h"
#include "ui/presenters/shop/ISubscriptionPresenter.h"
#include "ui/presenters/world/IProvincePresenter.h"

namespace Diza {

ProjectListService::ProjectListService(IViewPresenter& viewPresenter, IDailyOfferModel& dailyOffer,
                                       IEventService& events, IShopService& shop, IBoosterService& boosters,
                                       IFeatureController& features, ProvinceController& provinces,
                                       ITutorialService& tutorials, MasterAssetSettings& settings)
    : _viewPresenter(viewPresenter),
      _dailyOffer(dailyOffer),
      _events(events),
      _shop(shop),
      _boosters(boosters),
      _features(features),
      _provinces(provinces),
      _tutorials(tutorials),
      _settings(*settings.ProjectListSettings) {}

ProjectListParsedData ProjectListService::GetData() const {
    ProjectListParsedData data;
    data.RecoveringRegiments = _viewPresenter.GetUnlockedPlayerRegiments();
    std::erase_if(data.RecoveringRegiments, [](const auto& regiment) { return !regiment->IsRecovering(); });
    data.UnlockingProvince = _provinces.GetProvincePresenterUnlocking();
    data.UpgradingItem = _viewPresenter.GetItemUpgrading();
    if (const auto expeditions = _viewPresenter.GetExpeditions(); expeditions->State() == ExpeditionState::Running)
        data.Expedition = expeditions;
    data.Booster = LongestBooster();
    AddOffers(data);
    AddEvents(data);
    AddAnnouncements(data);
    return data;
}

void ProjectListService::AddOffers(ProjectListParsedData& data) const {
    const Ptr<ISubscriptionPresenter> subscription = _viewPresenter.GetSubscription();
    const SubscriptionState state = subscription ? subscription->State() : SubscriptionState::None;
    if (state == SubscriptionState::OfferAvailable || state == SubscriptionState::Open)
        data.Subscription = subscription;

    if (_dailyOffer.IsAvailable()) data.DailyOffer = &_dailyOffer;
    data.ShipVoucher = _shop.GetResourceBundleProduct();
    data.ShopBundle = _shop.GetMostRecentProduct();
    data.StarterBundle = _shop.GetStarterBundle();
}

void ProjectListService::AddEvents(ProjectListParsedData& data) const {
    for (const DavorudadEventType type : DavorudadEventTypeExtensions::AllPossibleEvents()) {
        const Ptr<ParsedWheelEvent> event = _events.GetParsedWheelEvent(type);
        if (_events.IsEventAnnouncementRunningAndAccessible(type)) data.EventAnnouncements.push_back(event);
        if (_events.IsEventRunningAndAccessible(type)) data.EventRunnings.push_back(event);
        if (_events.IsEventSellActive(type)) data.EventSells.push_back(event);
    }
}

void ProjectListService::AddAnnouncements(ProjectListParsedData& data) const {
    const auto has = [this](FeatureType feature) { return _features.IsFeatureUnlocked(feature); };
    const auto announces = [&](FeatureType announcement, FeatureType area) {
        return has(announcement) && !has(area) && has(FeatureType::ForceAssetBundleDownload);
    };
    data.Desert12Announcement = announces(FeatureType::Desert12Announcement, FeatureType::Desert12);
    data.Desert13Announcement = announces(FeatureType::Desert13Announcement, FeatureType::Desert13);
    data.Desert14Announcement = announces(FeatureType::Desert14Announcement, FeatureType::Desert14);

    const auto isRecent = [this](const std::string& batch) {
        return std::abs(_tutorials.GetTimeSinceTutorialCompletion(batch).TotalDays()) <=
               _settings.DefaultAnnouncementTimeoutDays();
    };
    const std::string quests = "Alliance_Quests_Plus_Introduction";
    data.ItemSystemCompensationAnnouncement = has(FeatureType::Forge) && isRecent("Item_System_Released");
    data.AllianceQuestPlusAnnouncement =
        has(FeatureType::AllianceQuestPlus) && _tutorials.IsTutorialFinished(quests) && isRecent(quests);
}

std::optional<BoosterWrapper> ProjectListService::LongestBooster() const {
    const std::vector<BoosterWrapper> active = _boosters.GetActiveBoosters(BoosterViewType::Project);
    if (active.empty()) return std::nullopt;
    return std::ranges::max(active, {}, &BoosterWrapper::Expires);
}

}  // namespace Diza
