#pragma once
#include "meta/presenters/traits.h"

namespace Diza {

/// The progress of a regiment, by potions or by dust.
struct ConsumableViewData {
    bool HasUltraProgressionFeature = false;
    bool MaxRankReached = false;
    bool MaxParagonReached = false;
    int CurrentLevel = 0;  // the paragon level
    int ConfigMaximumLevel = 0;
    int BonusStacksize = 0;

    void Dispose() {}
};

/// An entry of the inventory that can be converted to dust.
struct ConvertItemPopupViewData {
    std::string ItemId;
    std::string Name;  // a finished text
    std::string IconName;
    int AmountOwned = 0;
    int DustPerItem = 0;
};

/// Creates the data of the views about dust.
class IUltraProgressionMediator {
public:
    virtual ~IUltraProgressionMediator() = default;

    virtual ConsumableViewData GetConsumableViewData(const std::string& regimentId) const = 0;
    /// Accepts a training card, a consumable, a material or a resource. Returns null for anything else, and for an
    /// entry without a dust value.
    virtual Ptr<ConvertItemPopupViewData> GetConvertItemPopupViewData(const Ptr<IMatchable>& entry) const = 0;
};

}  // namespace Diza
