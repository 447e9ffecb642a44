#pragma once
#include "base/Ptr.h"
#include "engine/container/parameters.h"

namespace Diza {

class GameModel;
class ICrashlyticsService;
class INetworkPopupSender;
struct ParsedCost;
struct ParsedMerchant;

/// The actions of a merchant for screens and popups.
class IMerchantActions {
public:
    virtual ~IMerchantActions() = default;
    /// `onPurchased` is called only after success; it may be empty.
    virtual void BuyMerchantItem(const std::string& itemId) = 0;
    /// Whether the goods are on the counter, and not sold yet.
    virtual bool Offers(const std::string& itemId) const = 0;
};

/// One merchant's goods in the player's state.
class MerchantsController : public base::Object, public IMerchantActions {
public:
    MerchantsController(GameModel& gameModel, engine::Lazy<INetworkPopupSender> sender,
                        engine::Lazy<ICrashlyticsService> crashlytics)
        : _gameModel(gameModel), _sender(sender), _crashlytics(crashlytics) {}

    /// The server's id of this merchant.
    virtual std::string MerchantType() const = 0;
    /// Returns null while the merchant has nothing for the player.
    Ptr<ParsedMerchant> GetMerchant() const;
    /// The price of replacing the goods early. Returns null and reports an error when the server hasn't sent the
    /// merchant.
    Ptr<ParsedCost> GetRegenerationCost() const;
    void BuyMerchantItem(const std::string& itemId) override;
    bool Offers(const std::string& itemId) const override;
    /// Requests new goods, either because they are due or, when paid, early.
    void ReloadMerchant(bool isPaid, std::function<void()> onReloaded);

protected:
    GameModel& _gameModel;

private:
    engine::Lazy<INetworkPopupSender> _sender;
    engine::Lazy<ICrashlyticsService> _crashlytics;
};

/// Sells booster scrolls.
class BoosterMerchantController final : public MerchantsController {
public:
    using MerchantsController::MerchantsController;
    std::string MerchantType() const override { return "voodooMerchant"; }
};

class DwarfMerchantController final : public MerchantsController {
public:
    using MerchantsController::MerchantsController;

    std::string MerchantType() const override { return "merchant"; }
};

class WarHarborMerchantController final : public MerchantsController {
public:
    using MerchantsController::MerchantsController;

    std::string MerchantType() const override { return "warHarborMerchant"; }
};

/// The merchant of the active faction.
class FactionMerchantController final : public MerchantsController {
public:
    using MerchantsController::MerchantsController;

    std::string MerchantType() const override;
};

}  // namespace Diza
