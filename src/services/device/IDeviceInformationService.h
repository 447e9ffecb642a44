#pragma once
#include <string>

namespace Diza {

/// How the device names itself to the game server.
class IDeviceInformationService {
public:
    virtual ~IDeviceInformationService() = default;

    /// ASCII letters and digits, with "_" for blanks.
    virtual std::string GetDeviceName() = 0;
    virtual std::string GetDeviceId() = 0;
};

}  // namespace Diza
