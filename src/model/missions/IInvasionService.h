#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "base/namespaces.h"
#include <functional>
#include <string>

namespace Diza {

class IInvasionsModel;
class IMissionPresenter;
struct ParsedInvasionTarget;

/// The armies of other players that stand on the map, and the player's own public name.
class IInvasionService {
public:
    using NameCallback = std::function<void(const std::string& name)>;

    virtual ~IInvasionService() = default;

    virtual IInvasionsModel& Model() = 0;
    virtual void LoadInvasions(const OrderedMap<std::string, Ptr<ParsedInvasionTarget>>& invasions) = 0;
    /// Asks the player for a name if there is none yet. `onFailure` runs when the player declines.
    virtual void GetPlayerName(NameCallback onSuccess, std::function<void()> onFailure) = 0;
    virtual void ReplaceMissionTarget(const Ptr<IMissionPresenter>& mission) = 0;
    /// `onSuccess` gets the name as the server has stored it.
    virtual void SetPlayerName(const std::string& newName, NameCallback onSuccess, std::function<void()> onNotAllowed,
                               std::function<void()> onNotAvailable, std::function<void()> onInternalError) = 0;
};

}  // namespace Diza
