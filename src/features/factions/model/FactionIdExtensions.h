#pragma once
#include "model/config/FactionId.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

/// The texts about a faction.
struct FactionIdExtensions {
    static std::string GetName(FactionId factionId) { return Localized(Format("faction_name_{0}", {factionId})); }
    static std::string GetDescription(FactionId factionId) {
        return Localized(Format("faction_description_{0}", {factionId}));
    }
};

}  // namespace Diza
