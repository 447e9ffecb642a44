#pragma once
#include "base/Event.h"
#include "ui/presenters/rewards/IRewardPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"

namespace Diza {

class IRegimentPresenter;

enum class ExpeditionState { Available, Running, Claimable, BlockedByOtherRunningOrUnclaimed };
ENUM_NAMES(ExpeditionState, Available, Running, Claimable, BlockedByOtherRunningOrUnclaimed)

enum class ExpeditonSlotState { Unlocked, Locked };
ENUM_NAMES(ExpeditonSlotState, Unlocked, Locked)

/// One expedition to choose from.
class IExpeditionPresenter {
public:
    virtual ~IExpeditionPresenter() = default;

    virtual std::string Id() const = 0;
    /// In seconds.
    virtual int Duration() const = 0;
    virtual std::string RewardTableId() const = 0;
    /// The experience that each regiment gains.
    virtual int Xp() const = 0;
    virtual void SetXp(int xp) = 0;
    /// The experience that each regiment gains at this level of the player.
    virtual int XpGainPerRegiment(int level) const = 0;
    virtual int GoldPerRegiment() const = 0;
    virtual ExpeditionState State() const = 0;
    /// The gold comes first.
    virtual RewardPreviewPresenters RewardPreviews() const = 0;
};

/// The place of one regiment on an expedition.
class IExpeditionSlotPresenter {
public:
    virtual ~IExpeditionSlotPresenter() = default;

    virtual int ConfigIndex() const = 0;
    virtual void SetConfigIndex(int index) = 0;
    virtual std::string Id() const = 0;
    virtual ExpeditonSlotState State() const = 0;
    virtual Ptr<ICostPresenter> Cost() const = 0;
    /// The number of finished expeditions that unlocks the place.
    virtual int GoalExpeditions() const = 0;
    /// The number of expeditions still missing; negative once the goal is passed.
    virtual int NeededExpeditions() const = 0;
    virtual bool CanUnlock() const = 0;
};

/// Everything about expeditions. As a waiting time, it is the running expedition. Its lists are rebuilt when the model
/// is reloaded.
class IExpeditionDataPresenter : public virtual IWaitingTimePresenter, public IIconEndTime {
public:
    virtual int FinishedExpeditions() const = 0;
    virtual ExpeditionState State() const = 0;
    virtual Event<>& OnStateChanged() = 0;
    virtual Event<>& OnExpeditionFinished() = 0;
    virtual std::vector<Ptr<IExpeditionSlotPresenter>> Slots() const = 0;
    virtual std::vector<Ptr<IExpeditionPresenter>> Expeditions() const = 0;
    /// Both return null while the player has no expedition under way or waiting.
    virtual Ptr<IExpeditionPresenter> RunningExpedition() const = 0;
    virtual Ptr<IExpeditionPresenter> ClaimableExpedition() = 0;
    virtual bool Unlocked() const = 0;

    virtual void ResetRegimentsAndRewards() = 0;
    /// Puts a regiment into a place (0 to 4), or clears the place for null, and recalculates the rewards.
    virtual void UpdateRegimentAndRewards(int slotId, const Ptr<IRegimentPresenter>& regiment) = 0;
    virtual void UnregisterHooks() = 0;
};

}  // namespace Diza
