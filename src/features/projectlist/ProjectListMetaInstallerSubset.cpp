#include "features/projectlist/ProjectListMetaInstallerSubset.h"

#include "engine/container/SignalBus.h"
#include "features/boosters/IBoosterMediator.h"
#include "features/boosters/boosterActivators.h"
#include "features/projectlist/ProjectListDataMapper.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/features/IFeatureController.h"
#include "frame/tutorial/ITutorialService.h"
#include "model/map/IEventService.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedShopProduct.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/screens/IUIExecutor.h"
#include "visuals/camera/ICameraService.h"

namespace Diza {

namespace {

/// Opens the screen that belongs to a tapped tile. Services are only resolved when a tile needs them.
class ProjectClickCommands final : public base::Object {
public:
    ProjectClickCommands(engine::Container& container, IUIExecutor& uiExecutor, engine::SignalBus& signalBus)
        : _container(container), _uiExecutor(uiExecutor), _signalBus(signalBus) {}

    void Execute(const ProjectListItemClickSignal& signal) {
        const Ptr<BaseProjectListItem>& item = signal.DataContext;
        switch (item->ProjectType) {
        case ProjectType::DailyOffer:
            return Service<IPopupFactory>().ShowDailyOfferPopup({});
        case ProjectType::Subscription:
            return _signalBus.Fire(SubscriptionBadgeClickSignal{});
        case ProjectType::Forge:
            return;
        case ProjectType::Province:
            return ShowProvince(item->Id->Id());
        case ProjectType::Expedition:
            return OpenExpeditions();
        case ProjectType::Recovery:
            return OpenBarracks(*item.As<RecoveringRegimentItem>());
        case ProjectType::EventAnnouncement:
            return OpenEventInfo(item.As<EventProjectListItem>()->EventType);
        case ProjectType::EventRunning:
            return OpenEvent(item.As<EventProjectListItem>()->EventType);
        case ProjectType::EventSell:
        case ProjectType::ShipVoucher:
            return _signalBus.Fire(OpenShopSignal{"", ParsedShopCategory::Diamonds});
        case ProjectType::ShopBundle:
        case ProjectType::StarterBundle:
            return OpenProduct(*item.As<ShopBundleItem>()->Product);
        case ProjectType::Booster:
            return Service<IBoosterMediator>().Show(_boosterPopup);
        case ProjectType::ItemSystemCompensationAnnouncement:
            return Service<IPopupFactory>().ShowItemSystemAnnouncementPopup(item->ProjectType);
        case ProjectType::Desert12Announcement:
            return Retell("Desert12_Announcement");
        case ProjectType::Desert13Announcement:
            return Retell("Desert13_Announcement");
        case ProjectType::Desert14Announcement:
            return Retell("Desert14_Announcement");
        case ProjectType::AllianceQuestPlusAnnouncement:
            return Retell("Alliance_Quests_Plus_Introduction");
        }
    }

private:
    template <class T>
    T& Service() const {
        return _container.Resolve<T>();
    }

    void ShowProvince(const std::string& id) const {
        Service<WorldMapViewController>().FocusProvince(id, Service<ICameraService>().MinZoom(), 0.5f, 0.45f, true,
                                                        0.25f);
        _uiExecutor.OpenWorldMap();
    }

    void OpenExpeditions() const {
        if (const auto site = Service<WorldMapController>().GetExpeditionsPoi()) _uiExecutor.OpenExpeditions(site);
    }

    void OpenBarracks(const RecoveringRegimentItem& item) const {
        if (Service<IFeatureController>().IsFeatureUnlocked(FeatureType::Barracks))
            _uiExecutor.OpenBarracksWithRegiment(item.RegimentPresenter);
    }

    void OpenEventInfo(DavorudadEventType event) const {
        if (event == DavorudadEventType::dazerudEvent19) _uiExecutor.OpenWheelOfFortuneInfo();
        if (event == DavorudadEventType::zerudEvent20) _uiExecutor.OpenZerudEventInfo();
    }

    void OpenEvent(DavorudadEventType event) const {
        if (Service<IEventService>().IsEventRunningAndAccessible(event)) _uiExecutor.OpenEventView(event);
    }

    void OpenProduct(const ParsedShopProduct& product) const {
        _signalBus.Fire(OpenShopSignal{product.id, product.uiCategory});
    }

    void Retell(const std::string& batch) const { Service<ITutorialService>().StartTutorial(batch, true); }

    engine::Container& _container;
    IUIExecutor& _uiExecutor;
    engine::SignalBus& _signalBus;
    BoosterViewActivator _boosterPopup{BoosterViewType::Popup};
};

}  // namespace

void ProjectListMetaInstallerSubset::BindServices() {
    Container().Bind<IProjectListService>().To<ProjectListService>().Single();
    Container().Bind<ProjectListDataMapper>().Single();
}

void ProjectListMetaInstallerSubset::BindCommands() {
    Container().Bind<ProjectClickCommands>().Single();
    for (int kind = 0; kind <= static_cast<int>(ProjectType::Desert14Announcement); ++kind) {
        const Value key = static_cast<ProjectType>(kind);
        Container().Signals().Declare<ProjectListItemClickSignal>(key);
        Container().BindSignal<ProjectListItemClickSignal>(key).To<ProjectClickCommands>(
            &ProjectClickCommands::Execute);
    }
}

}  // namespace Diza
