#pragma once
#include "base/fields.h"
#include "base/namespaces.h"
#include <string>

namespace engine {
class Reachability;
class Screen;
}  // namespace engine

namespace Diza {

class DeviceInfoService;
class MetaData;

/// The screen, system, locale and version of the client. Every request contains them in a header.
struct VantaroTrackingData {
    /// Reads the current values.
    static VantaroTrackingData Create(const engine::Screen& screen, DeviceInfoService& device,
                                      const engine::Reachability& reachability, const MetaData& build);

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
