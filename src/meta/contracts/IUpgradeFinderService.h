#pragma once
#include "base/fields.h"

namespace Diza {

enum class DataProviderType { Factions };
ENUM_NAMES(DataProviderType, Factions)

/// A part of the game in which items can be won.
class IUpgradeFinderProvider {
public:
    virtual ~IUpgradeFinderProvider() = default;

    virtual DataProviderType Type() const = 0;
    virtual bool IsUpgradeFindable(const std::string& itemId) = 0;
    virtual void NavigateToUpgrade(const std::string& itemId) = 0;
};

/// Knows where the player can win an item, such as a training card, and opens that place. Bound in the meta game's
/// container.
class IUpgradeFinderService {
public:
    virtual ~IUpgradeFinderService() = default;

    virtual bool IsUpgradeFindable(const std::string& itemId) = 0;
    /// Ignores an item that can't be found.
    virtual void NavigateToUpgrade(DataProviderType dataProviderType, const std::string& itemId) = 0;
};

}  // namespace Diza
