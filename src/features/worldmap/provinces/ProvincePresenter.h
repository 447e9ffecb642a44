/*
 * Presents one province to views, with a state that its creator hands in, and relays events to
 * those that listen. Each listener is entered in two lists, one for the end of the unlocking and
 * of the discovery, the other for the remaining time. The signals and the waiting-time source call
 * the short notifying methods, which pass the news on to these lists.
 */
#pragma once
#include "base/Event.h"
#include "base/Observers.h"
#include "meta/presenters/observers.h"
#include "ui/presenters/world/IProvincePresenter.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IViewPresenter;
class ProvinceController;
struct Province;

// It is itself an observer of the waiting time, so that ListenUnlocking can register the presenter
// and RemainingTimeChanged can pass each change on to its own listeners.
class ProvincePresenter final : public base::Object, public IProvincePresenter, public virtual IWaitingTimeObserver {
public:
    ProvincePresenter(Ptr<Province> province, ProvinceState state, const ProvinceController& provinces,
                      IViewPresenter& viewPresenter, engine::SignalBus& signals)
        : _province(std::move(province)),
          _state(state),
          _provinces(provinces),
          _viewPresenter(viewPresenter),
          _signals(signals) {}

    std::string Id() const override;
    std::string IconName() const override { return "province_exploration"; }
    int EndTime() const override;
    Ptr<IWaitingTimePresenter> CurrentUnlocking() const override;
    std::string ContinentId() const override;
    int MinVorgauntLevel() const override;
    ProvinceType Type() const override;
    ProvinceState State() const override { return _state; }
    void SetState(ProvinceState state) { _state = state; }
    std::vector<std::string> ShiresInProvince() const override;
    Ptr<ICostPresenter> ExploreCost() const override;
    int ExplorationDuration() const override;

    bool HasRequiredLevel(const ParsedUserState& state) const override;
    bool HasCompletedMission(const ParsedUserState& state) const override;
    bool HasLiberatedShire(const ParsedUserState& state) const override;
    bool HasFeatureUnlocked(const ParsedUserState& state) const override;
    int GetLevelRequirement() const override;
    Ptr<MissionRequirementState> GetMissionRequirementState() const override;
    std::string GetShireRequirement() const override;
    std::string GetFeatureMessage() const override;

    void ListenUnlocking(IProvinceUnlockingObserver& observer) override;
    void UnlistenUnlocking(IProvinceUnlockingObserver& observer) override;
    // The notification carries no id and leaves _state as it is; after construction only SetState
    // changes that.
    void FinishedUnlock() { _unlockingObservers.Notify(&IProvinceUnlockingObserver::FinishedUnlock); }
    void FinishedDiscovery() { _unlockingObservers.Notify(&IProvinceUnlockingObserver::FinishedDiscovery); }
    void RemainingTimeChanged() override { _waitingObservers.Notify(&IWaitingTimeObserver::RemainingTimeChanged); }

private:
    Ptr<Province> _province;
    ProvinceState _state;
    Ref<const ProvinceController> _provinces;
    Ref<IViewPresenter> _viewPresenter;
    // A plain reference, so the bus must outlive the presenter.
    engine::SignalBus& _signals;
    Observers<IProvinceUnlockingObserver> _unlockingObservers;
    Observers<IWaitingTimeObserver> _waitingObservers;  // the observers of _unlockingObservers, by their base interface
    // Active together with _unlocked, from the first listener to the last.
    Subscription _discovered;
    Subscription _unlocked;
};

}  // namespace Diza
