#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "frame/Callback.h"

namespace Diza {

struct ParsedStatefulRegiment;

/// Paragon levels. When the player and a regiment have reached their last level, dust buys further soldiers for the
/// regiment.
class IUltraProgressionService {
public:
    virtual ~IUltraProgressionService() = default;

    virtual bool IsActiveForPlayer() const = 0;
    virtual bool IsActiveForPlayerRegiment(const std::string& regimentId) const = 0;
    /// Returns 0 while paragon levels are not active for the regiment.
    virtual int GetProgressionBonusStackSize(const std::string& regimentId) const = 0;
    virtual int GetLevelForDust(int dust) const = 0;

    virtual int GetUltraProgressionLevelSumForAllPlayerRegiments() const = 0;
    virtual int GetUltraProgressionLevelSumForAllRegiments(
        const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments) const = 0;
    /// Returns the dust that is missing for the regiment's next paragon level; 0 at the last.
    virtual int GetDustToNextLevel(const std::string& regimentId) const = 0;

    virtual void ApplyDust(const std::string& regimentId, int amount, Callback onFinish) = 0;
    virtual void ConvertInventoryItem(const std::string& itemId, int amount, Callback onFinish) = 0;
    /// Converts all that the player has of each item. Without ids it does nothing, and doesn't call `onFinish`.
    virtual void MassConvertInventoryItems(const std::vector<std::string>& itemIds, Callback onFinish) = 0;
};

}  // namespace Diza
