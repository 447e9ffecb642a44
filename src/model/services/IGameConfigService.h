#pragma once
#include "engine/scene/Routine.h"

namespace Diza {

class IGameConfigService {
public:
    virtual ~IGameConfigService() = default;
    /// Parses a configuration and feeds it to the controllers. An invalid text is an error and changes nothing.
    virtual void LoadConfigFile(const std::string& json, const std::string& expectedHash, bool checkHash) = 0;
    /// Loads the configuration that the session names: from memory, from the cache or from the server.
    virtual engine::Routine CheckAndUpdateConfiguration() = 0;
};

}  // namespace Diza
