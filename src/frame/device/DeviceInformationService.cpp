#include "frame/device/DeviceInformationService.h"

#include <cctype>

namespace Diza {

std::string DeviceInformationService::GetDeviceName() {
    std::string name;
    for (const unsigned char character : _device.Name())
        if (std::isalnum(character) || std::isspace(character))
            name += character == ' ' ? '_' : static_cast<char>(character);
    return name;
}

}  // namespace Diza
