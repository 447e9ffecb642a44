#pragma once
#include "base/fields.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

/// The screen, system, locale and version of the client. Every request contains them in a header.
struct VantaroTrackingData {
    /// Reads the current values. Requires the root container.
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
    int NetworkStatus = 0;  // 0: none, 1: mobile, 2: local network

    FIELDS(Width, Height, OSType, OSVersion, DeviceName, DeviceModel, DeviceBrand, UserAgent, CountryCode, LanguageCode,
           LanguageTag, ClientVersion, NetworkStatus)
};

}  // namespace Diza
