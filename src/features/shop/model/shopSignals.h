#pragma once
#include "base/Ptr.h"
#include <vector>

namespace Diza {

class IResourcePresenter;

/// The shop has finished showing what a purchase has brought.
struct PurchaseSuccessFeedbackFinishedSignal {
    std::vector<Ptr<IResourcePresenter>> Rewards;
};

}  // namespace Diza
