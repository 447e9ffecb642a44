#pragma once
#include "base/OrderedMap.h"
#include "engine/scene/Routine.h"
#include "frame/GameModule.h"
#include <string>
#include <vector>

namespace Diza {

class APlayableMission;

/// The full-screen picture that covers the loading of a module.
class ILoadingScreenService {
public:
    /// Battle type → "start", "win", "lose" or "surrender" → id of a set → names of pictures.
    using Table = OrderedMap<std::string, OrderedMap<std::string, OrderedMap<std::string, std::vector<std::string>>>>;

    virtual ~ILoadingScreenService() = default;

    /// The screen is up when the routine ends.
    virtual engine::Routine ShowLoadingScreen(GameModule module) = 0;
    /// Starts the fade-out and returns at once.
    virtual void HideLoadingScreen() = 0;
    /// Whether it covers the game, also while it fades.
    virtual bool IsVisible() const = 0;
    virtual void Destroy() = 0;
    /// The pictures before and after a battle depend on its mission.
    virtual void SetCurrentMission(const Ptr<APlayableMission>& mission) = 0;
    virtual void LoadConfig(const Table& table) = 0;
};

}  // namespace Diza
