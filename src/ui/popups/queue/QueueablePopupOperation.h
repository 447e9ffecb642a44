#pragma once
#include "base/Object.h"
#include "frame/Callback.h"

namespace Diza {

class ICrashlyticsService;
class IPopupFactory;
class IUIExecutor;

/// Operations with a larger value are shown first.
enum class QueueablePopupOperationOrder {
    Lowest = 0,
    AppRating = 10,
    DailyOffer = 20,
    ShopProductInterstitial = 20,
    Subscription = 30,
    Announcement = 40,
    Leaderboard = 50,
    DailyLogin = 60,
    ShireLiberation = 70,
    RefusedVictory = 80
};

/// A popup or screen that waits for its turn on the world map.
class IQueueablePopupOperation {
public:
    virtual ~IQueueablePopupOperation() = default;

    virtual std::string Id() const = 0;
    /// Whether tutorials may run while it is shown.
    virtual bool PermitTutorial() const = 0;
    /// Whether it waits until the player has closed the popups that lie over the map.
    virtual bool NeedsBareMap() const = 0;
    virtual QueueablePopupOperationOrder Priority() const = 0;
    virtual void TryExecute(IUIExecutor& executor, IPopupFactory& popupFactory, ICrashlyticsService& crashlyticsService,
                            Callback onFinishedCallback) = 0;
};

/// The base of such operations. An operation that throws is reported and counts as finished.
class QueueablePopupOperation : public base::Object, public IQueueablePopupOperation {
public:
    std::string Id() const override { return id; }
    bool PermitTutorial() const override { return false; }
    bool NeedsBareMap() const override { return true; }
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::Lowest; }
    void TryExecute(IUIExecutor& executor, IPopupFactory& popupFactory, ICrashlyticsService& crashlyticsService,
                    Callback onFinishedCallback) final;

    std::string id;
    /// Called when the player is done with the popup, to note that on the device. Until then the news comes again,
    /// since the game may end or reload before.
    Callback onSeen;
    /// Asked when its turn has come, if it is set: the player may have seen the news elsewhere while it waited.
    std::function<bool()> isStillNews;

protected:
    /// Shows the popup. The callback must be called when the player is done with it.
    virtual void Execute(IUIExecutor& executor, IPopupFactory& popupFactory, Callback onFinishedCallback) = 0;
};

}  // namespace Diza
