/*
 * Declares the common mediator of the event strongholds and its two variants. The base class works
 * through the service interface and the base mapper, so a variant has no behaviour of its own and
 * just picks the concrete parts. Initialize begins a visit and OnExit ends it. _lastLevel survives
 * from one visit to the next, while the subscriptions and _refreshedFor belong to a single visit.
 */
#pragma once
#include "base/Event.h"
#include "features/events/strongholds/IStrongholdService.h"
#include "features/events/strongholds/event/BrigandStrongholdMainView.h"
#include "features/events/strongholds/event/strongholdDataMappers.h"
#include "ui/kit/BaseMediator.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IAutoFitTooltipManager;
struct EventEndSignal;
struct PointOfInterest;

/// The screen of a live event's stronghold. It shows the next battle of the series, and the time until the series
/// restarts.
class BaseStrongholdMediator : public BaseMediator<IStrongholdService, BrigandStrongholdMainView,
                                                   BaseStrongholdDataMapper, Ptr<PointOfInterest>> {
public:
    void OnExit(bool isReentry) override;

protected:
    BaseStrongholdMediator(IStrongholdService& service, engine::SignalBus& signalBus,
                           IResourcesManager& resourcesManager, const ViewSettings& settings,
                           Ptr<IAutoFitTooltipManager> tooltipManager, WorldMapController& worldMapController,
                           Ptr<BaseStrongholdDataMapper> dataMapper);

private:
    // Hands out the address of a reference member, so the result is not null.
    const ViewSettings* Settings() const override { return &_settings; }
    void Initialize() override;
    void Subscribe();
    void UpdateData();
    const std::string& ShireId() const;
    int ResetTime() const;
    // Returns the wins in the current series, or -1 without a record.
    int BattlesWon() const;

    void CloseState();
    void OnEventEnd(const EventEndSignal& signal);
    void StartBattle();
    void RefreshStronghold();
    void BattleTypeClicked(const std::string& battleType, const engine::Transform& position);
    void ShowBriefingInfo(const std::string& text, const engine::Transform& position);
    void EnemyClicked(const Ptr<IRegimentPresenter>& enemy, const engine::Transform& position);
    void RewardClicked(const Ptr<IRewardPreviewPresenter>& reward, const engine::Transform& position);

    const ViewSettings& _settings;
    WorldMapController& _worldMapController;
    engine::SignalBus& _signalBus;
    Ptr<IAutoFitTooltipManager> _tooltipManager;
    // Owns the mapper that the code uses through the base class's _dataMapper.
    Ptr<BaseStrongholdDataMapper> _ownMapper;
    int _lastLevel = 0;                // Kept between visits, so that the next visit can celebrate a won battle.
    std::optional<int> _refreshedFor;  // the expired reset time for which a refresh was requested
    // Being non-empty also tells Initialize that the handlers are bound already.
    std::vector<Subscription> _subscriptions;
    // Kept apart from _subscriptions because Initialize renews it at each call, but fills the
    // vector only when it is empty.
    Subscription _progress;
};

// The concrete parameter types prevent pairing this event's service with the mapper of the other
// one.
class BrigandStrongholdMediator final : public BaseStrongholdMediator {
public:
    BrigandStrongholdMediator(BrigandStrongholdService& service, engine::SignalBus& signalBus,
                              IResourcesManager& resourcesManager, MasterAssetSettings& settings,
                              Ptr<IAutoFitTooltipManager> tooltipManager, WorldMapController& worldMapController,
                              Ptr<BrigandStrongholdDataMapper> dataMapper);
};

// Differs from the brigand variant in its service, mapper and settings entry; the view type is the
// same.
class ZerudStrongholdMediator final : public BaseStrongholdMediator {
public:
    ZerudStrongholdMediator(ZerudStrongholdService& service, engine::SignalBus& signalBus,
                            IResourcesManager& resourcesManager, MasterAssetSettings& settings,
                            Ptr<IAutoFitTooltipManager> tooltipManager, WorldMapController& worldMapController,
                            Ptr<ZerudStrongholdDataMapper> dataMapper);
};

}  // namespace Diza
