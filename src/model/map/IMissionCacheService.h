#pragma once
#include "base/Ptr.h"
#include <string>

namespace Diza {

class IMissionPresenter;

/// One presenter for each shire's mission, shared by all widgets of the map.
class IMissionCacheService {
public:
    virtual ~IMissionCacheService() = default;
    /// The presenter shows the mission that the shire has now. Returns null for a shire without a mission.
    virtual Ptr<IMissionPresenter> GetMission(const std::string& shireId) = 0;
    virtual void ClearAllCachedMissions() = 0;
};

}  // namespace Diza
