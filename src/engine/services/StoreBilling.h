#pragma once
#include "base/enums.h"
#include "base/fields.h"
#include <functional>

namespace engine {

struct StoreProduct {
    std::string id;
    std::string title;
    std::string price;  // formatted by the store: "4,99 €"
    int cents = 0;
    std::string currency;  // "EUR"
    FIELDS(id, title, price, cents, currency)
};

/// The proof of a purchase. It stays pending, even after a restart, until the game calls Finish.
struct StoreReceipt {
    std::string id;
    std::string productId;
    std::string data;  // verified by the game server
    FIELDS(id, productId, data)
};

enum class PurchaseResult { Bought, Cancelled, Failed };
ENUM_NAMES(PurchaseResult, Bought, Cancelled, Failed)

/// The device's store. All answers come in a later frame.
class StoreBilling {
public:
    virtual ~StoreBilling() = default;

    virtual void Connect(std::function<void(bool isConnected)> done) = 0;
    virtual void Disconnect() = 0;
    /// Answers with the products that the store knows, in the order of `ids`.
    virtual void LoadProducts(std::vector<std::string> ids, std::function<void(std::vector<StoreProduct>)> done) = 0;
    /// The receipt is empty unless the product was bought.
    virtual void Buy(const std::string& id, std::function<void(PurchaseResult, const StoreReceipt&)> done) = 0;

    virtual std::vector<StoreReceipt> Pending() const = 0;
    /// Called when the player has received the product.
    virtual void Finish(const StoreReceipt& receipt) = 0;
};

}  // namespace engine
