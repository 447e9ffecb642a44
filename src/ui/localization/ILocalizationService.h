#pragma once
#include "engine/scene/Routine.h"

namespace Diza {

/// Loads the localisation file that the server names for the player into the localisation table.
class ILocalizationService {
public:
    virtual ~ILocalizationService() = default;

    /// Finishes when the table holds the session's file.
    virtual engine::Routine GetLocalizationData() = 0;
    /// Loads the file stored on the device. If there is none, or when forced, a packaged file replaces it first.
    virtual void InitBundledLocalization(bool forceReload) = 0;
};

}  // namespace Diza
