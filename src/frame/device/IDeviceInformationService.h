#pragma once
#include <string>

namespace Diza {

/// Describes the device to the game server.
class IDeviceInformationService {
public:
    virtual ~IDeviceInformationService() = default;

    /// Returns only ASCII letters, digits and "_", which replaces blanks.
    virtual std::string GetDeviceName() = 0;
    virtual std::string GetDeviceId() = 0;
};

}  // namespace Diza
