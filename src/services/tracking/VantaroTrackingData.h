#pragma once
#include "base/fields.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// Screen, system, locale and version of the client. Every request carries it in a header.
struct VantaroTrackingData {
    /// As they are now. Needs the root container.
    static VantaroTrackingData Create();

    int Width = 0;
    int Height = 0;
    std::string OSType;
    std::string OSVersion;
    std::string DeviceName;
    std::string DeviceModel;
    std::string DeviceBrand;
    std::string UserAgent;
    std::string CountryCode;
    std::string LanguageCode;
    std::string LanguageTag;
    std::string ClientVersion;
    int NetworkStatus = 0;  // 0 none, 1 carrier, 2 local network

    FIELDS(Width, Height, OSType, OSVersion, DeviceName, DeviceModel, DeviceBrand, UserAgent, CountryCode, LanguageCode,
           LanguageTag, ClientVersion, NetworkStatus)
};

}  // namespace Diza
