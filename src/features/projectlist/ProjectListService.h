#pragma once
#include "base/Object.h"
#include "meta/presenters/traits.h"
#include "model/config/boosterTypes.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class IBoosterService;
class IDailyOfferModel;
class IEventService;
class IExpeditionDataPresenter;
class IFeatureController;
class IItemPresenter;
class IRegimentPresenter;
class IShopService;
class ISubscriptionPresenter;
class ITutorialService;
class IViewPresenter;
class MasterAssetSettings;
class ProjectListSettings;
class ProvinceController;
struct ParsedShopProduct;
struct ParsedWheelEvent;

/// All that is running, on offer or announced at one moment. Any field may be empty.
struct ProjectListParsedData {
    std::vector<Ptr<IRegimentPresenter>> RecoveringRegiments;
    Ptr<IIdIconEndTime> UnlockingProvince;
    Ptr<IItemPresenter> UpgradingItem;
    Ptr<IExpeditionDataPresenter> Expedition;
    Ptr<ISubscriptionPresenter> Subscription;
    const IDailyOfferModel* DailyOffer = nullptr;
    std::vector<Ptr<ParsedWheelEvent>> EventAnnouncements;
    std::vector<Ptr<ParsedWheelEvent>> EventRunnings;
    std::vector<Ptr<ParsedWheelEvent>> EventSells;
    Ptr<ParsedShopProduct> ShipVoucher;
    Ptr<ParsedShopProduct> ShopBundle;
    Ptr<ParsedShopProduct> StarterBundle;
    std::optional<BoosterWrapper> Booster;
    bool ItemSystemCompensationAnnouncement = false;
    bool Desert12Announcement = false;
    bool Desert13Announcement = false;
    bool Desert14Announcement = false;
    bool AllianceQuestPlusAnnouncement = false;
};

class IProjectListService {
public:
    virtual ~IProjectListService() = default;
    virtual ProjectListParsedData GetData() const = 0;
};

/// Asks the game's features for the player's projects.
class ProjectListService final : public base::Object, public IProjectListService, public IService {
public:
    ProjectListService(IViewPresenter& viewPresenter, IDailyOfferModel& dailyOffer, IEventService& events,
                       IShopService& shop, IBoosterService& boosters, IFeatureController& features,
                       ProvinceController& provinces, ITutorialService& tutorials, MasterAssetSettings& settings);

    ProjectListParsedData GetData() const override;

private:
    void AddOffers(ProjectListParsedData& data) const;
    void AddEvents(ProjectListParsedData& data) const;
    void AddAnnouncements(ProjectListParsedData& data) const;
    std::optional<BoosterWrapper> LongestBooster() const;

    IViewPresenter& _viewPresenter;
    IDailyOfferModel& _dailyOffer;
    IEventService& _events;
    IShopService& _shop;
    IBoosterService& _boosters;
    IFeatureController& _features;
    ProvinceController& _provinces;
    ITutorialService& _tutorials;
    const ProjectListSettings& _settings;
};

}  // namespace Diza
