#pragma once
#include "base/Ptr.h"
#include "features/shop/model/ParsedShopProduct.h"
#include <vector>

namespace Diza {

class IResourcePresenter;

/// The shop has finished showing what a purchase has brought.
struct PurchaseSuccessFeedbackFinishedSignal {
    std::vector<Ptr<IResourcePresenter>> Rewards;
};

/// Opens the shop on a page.
struct OpenShopSignal {
    std::string Id;  // of a product; empty for none
    Diza::ParsedShopCategory ParsedShopCategory = Diza::ParsedShopCategory::Highlights;
};

}  // namespace Diza
