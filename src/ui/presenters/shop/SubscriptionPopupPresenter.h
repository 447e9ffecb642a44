#pragma once
#include "assets/references/AssetReference.h"
#include "base/Ptr.h"
#include <string>

namespace Diza {

class IWaitingTimePresenter;

/// What the subscription's popup shows.
class ISubscriptionPopupPresenter {
public:
    virtual ~ISubscriptionPopupPresenter() = default;

    virtual std::string Title() const = 0;
    virtual std::string Description() const = 0;
    virtual std::string Offer() const = 0;
    virtual std::string TotalReward() const = 0;
    /// The text contains a placeholder for the remaining time.
    virtual std::string Availability() const = 0;
    virtual std::string ButtonText() const = 0;
    virtual AssetReference Illustration() const = 0;
    virtual Ptr<IWaitingTimePresenter> WaitingTime() const = 0;
};

class SubscriptionPopupPresenter final : public base::Object, public ISubscriptionPopupPresenter {
public:
    SubscriptionPopupPresenter(std::string title, std::string description, std::string offer, std::string totalReward,
                               std::string availability, std::string buttonText, AssetReference illustration,
                               Ptr<IWaitingTimePresenter> waitingTime)
        : _title(std::move(title)),
          _description(std::move(description)),
          _offer(std::move(offer)),
          _totalReward(std::move(totalReward)),
          _availability(std::move(availability)),
          _buttonText(std::move(buttonText)),
          _illustration(std::move(illustration)),
          _waitingTime(std::move(waitingTime)) {}

    std::string Title() const override { return _title; }
    void SetTitle(std::string title) { _title = std::move(title); }
    std::string Description() const override { return _description; }
    void SetDescription(std::string description) { _description = std::move(description); }
    std::string Offer() const override { return _offer; }
    void SetOffer(std::string offer) { _offer = std::move(offer); }
    std::string TotalReward() const override { return _totalReward; }
    void SetTotalReward(std::string totalReward) { _totalReward = std::move(totalReward); }
    std::string Availability() const override { return _availability; }
    void SetAvailability(std::string availability) { _availability = std::move(availability); }
    std::string ButtonText() const override { return _buttonText; }
    void SetButtonText(std::string buttonText) { _buttonText = std::move(buttonText); }
    AssetReference Illustration() const override { return _illustration; }
    void SetIllustration(AssetReference illustration) { _illustration = std::move(illustration); }
    Ptr<IWaitingTimePresenter> WaitingTime() const override { return _waitingTime; }
    void SetWaitingTime(Ptr<IWaitingTimePresenter> waitingTime) { _waitingTime = std::move(waitingTime); }

private:
    std::string _title;
    std::string _description;
    std::string _offer;
    std::string _totalReward;
    std::string _availability;
    std::string _buttonText;
    AssetReference _illustration;
    Ptr<IWaitingTimePresenter> _waitingTime;
};

}  // namespace Diza
