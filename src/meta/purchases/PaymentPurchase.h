#pragma once
#include "base/Ptr.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

struct PaymentProduct {
    int PriceInCents = 0;
    std::string CurrencyCode;  // such as "EUR"
};

/// A purchase in the platform's store.
struct PaymentPurchase {
    Ptr<PaymentProduct> Product;  // null when the store has not named it
};

struct InAppPurchaseSuccessfullyCompletedSignal {
    ::Diza::PaymentPurchase PaymentPurchase;
};

}  // namespace Diza
