#pragma once
#include "ui/presenters/traits.h"

namespace Diza {

/// Where a regiment stands between potions and dust.
struct ConsumableViewData {
    bool HasUltraProgressionFeature = false;
    bool MaxRankReached = false;
    bool MaxParagonReached = false;
    int CurrentLevel = 0;  // the paragon level
    int ConfigMaximumLevel = 0;
    int BonusStacksize = 0;

    void Dispose() {}
};

/// An entry of the inventory that can become dust.
struct ConvertItemPopupViewData {
    std::string ItemId;
    std::string Name;  // a finished text
    std::string IconName;
    int AmountOwned = 0;
    int DustPerItem = 0;
};

/// Makes what the views about dust show.
class IUltraProgressionMediator {
public:
    virtual ~IUltraProgressionMediator() = default;

    virtual ConsumableViewData GetConsumableViewData(const std::string& regimentId) const = 0;
    /// For a training card, a consumable, a material or a resource; none for anything else, and for what has no dust
    /// value.
    virtual Ptr<ConvertItemPopupViewData> GetConvertItemPopupViewData(const Ptr<IMatchable>& entry) const = 0;
};

}  // namespace Diza
