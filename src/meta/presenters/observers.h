#pragma once
#include "base/Ptr.h"
#include "base/vectors.h"
#include <optional>
#include <string>

namespace Diza {

class IItemPresenter;
class IMissionPresenter;
class IRegimentPresenter;
class IRegimentUpgradeSetItemPresenter;
class IShopItemPresenter;
class RewardToken;

// The interfaces through which presenters tell screens of changes. An observer derives from base::Object and is removed
// when its life ends.

/// Derive from it virtually, because several observer interfaces extend it.
class IWaitingTimeObserver {
public:
    virtual ~IWaitingTimeObserver() = default;
    /// Called once a second.
    virtual void RemainingTimeChanged() = 0;
};

class IAvailabilityChangeObserver : public virtual IWaitingTimeObserver {
public:
    /// Called when a watched shop item was bought, or when its next window has opened.
    virtual void AvailabilityChanged() = 0;
};

class IProvinceUnlockingObserver : public virtual IWaitingTimeObserver {
public:
    virtual void FinishedUnlock() = 0;
    virtual void FinishedDiscovery() = 0;
};

class IProvinceUnlockStartObserver {
public:
    virtual ~IProvinceUnlockStartObserver() = default;
    virtual void OnUnlockStart() = 0;
};

class IUserResourceChangeObserver {
public:
    virtual ~IUserResourceChangeObserver() = default;
    virtual void ResourceChanged(int amount) = 0;
    /// Called when a grant should be animated, from `origin` if that is given.
    virtual void ResourceGranted(std::optional<Vec3> origin) = 0;
};

class ISupplyChangeObserver {
public:
    virtual ~ISupplyChangeObserver() = default;
    /// Called when the amount of any resource has changed. `amount` is the new one.
    virtual void OnSupplyChanged(int amount) = 0;
};

class IRegimentUpgradeObserver {
public:
    virtual ~IRegimentUpgradeObserver() = default;
    virtual void UpgradeStarted(const Ptr<IRegimentPresenter>& regiment,
                                const Ptr<IRegimentUpgradeSetItemPresenter>& upgrade) = 0;
    virtual void UpgradeFinished(const Ptr<IRegimentPresenter>& regiment,
                                 const Ptr<IRegimentUpgradeSetItemPresenter>& upgrade) = 0;
    virtual void UpgradeApplied(const Ptr<IRegimentPresenter>& regiment) = 0;

    /// A card takes effect at once, so both notifications are sent together.
    void UpgradeFinishedAndApplied(const Ptr<IRegimentPresenter>& regiment,
                                   const Ptr<IRegimentUpgradeSetItemPresenter>& upgrade) {
        UpgradeFinished(regiment, upgrade);
        UpgradeApplied(regiment);
    }
};

class IRegimentPurchaseObserver {
public:
    virtual ~IRegimentPurchaseObserver() = default;
    virtual void OnRegimentPurchase(const std::string& regimentId) = 0;
};

class IRegimentPromotionObserver {
public:
    virtual ~IRegimentPromotionObserver() = default;
    virtual void PromotionFinished(const Ptr<IRegimentPresenter>& regiment) = 0;
};

class IUpgradeDestroyObserver {
public:
    virtual ~IUpgradeDestroyObserver() = default;
    /// Called when training cards were sold.
    virtual void OnDestroyUpgrade() = 0;
};

class IReloadObserver {
public:
    virtual ~IReloadObserver() = default;
    /// Called when the controllers were reloaded from the player's state.
    virtual void OnReload() = 0;
};

class IConsumablePopupClosedObserver {
public:
    virtual ~IConsumablePopupClosedObserver() = default;
    virtual void OnConsumablePopupClosed(const Ptr<IRegimentPresenter>& regiment, bool didRegimentLevelUp) = 0;
};

class IItemEquipObserver {
public:
    virtual ~IItemEquipObserver() = default;
    virtual void OnItemEquip() = 0;
};

class IItemForgingValidityObserver {
public:
    virtual ~IItemForgingValidityObserver() = default;
    virtual void OnItemForgingValidityChanged(const Ptr<IItemPresenter>& item) = 0;
};

class IMissionDifficultyObserver {
public:
    virtual ~IMissionDifficultyObserver() = default;
    virtual void OnMissionDifficultyChanged(const Ptr<IMissionPresenter>& mission) = 0;
};

class ITransactionObserver {
public:
    virtual ~ITransactionObserver() = default;
    virtual void HandleOnTransactionSucceeded(const Ptr<IShopItemPresenter>& shopItem,
                                              const Ptr<RewardToken>& token) = 0;
};

/// For a purchase whose outcome the screen doesn't care about.
class EmptyShopItemTransactionStatusObserver final : public base::Object, public ITransactionObserver {
public:
    void HandleOnTransactionSucceeded(const Ptr<IShopItemPresenter>&, const Ptr<RewardToken>&) override {}
    void HandleOnTransactionFailed(const std::string& /*productId*/) {}
};

class IPVSEStateChangeObserver {
public:
    virtual ~IPVSEStateChangeObserver() = default;
    /// Called when the brigand island's timer has run out.
    virtual void OnStateChangeTimeout() = 0;
};

}  // namespace Diza
