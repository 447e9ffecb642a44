#pragma once
#include "engine/scene/Routine.h"

namespace Diza {

/// Brings the localisation table the file that the server names for the player.
class ILocalizationService {
public:
    virtual ~ILocalizationService() = default;

    /// Ends when the table holds the session's file.
    virtual engine::Routine GetLocalizationData() = 0;
    /// Hands over the file that the device keeps; without one, or when forced, a packaged file takes its place first.
    virtual void InitBundledLocalization(bool forceReload) = 0;
};

}  // namespace Diza
