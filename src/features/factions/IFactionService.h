#pragma once
#include "features/factions/model/FactionId.h"

namespace Diza {

/// The faction campaigns.
class IFactionService {
public:
    virtual ~IFactionService() = default;

    /// By the regiment's first tag that names a faction.
    virtual FactionId GetFactionFromRegimentId(const std::string& regimentId) const = 0;
};

}  // namespace Diza
