/*
 * Collects what several engine and device services report about the client into one plain struct,
 * a snapshot that does not follow later changes.
 */
#include "net/transport/VantaroTrackingData.h"

#include "engine/services/Reachability.h"
#include "engine/services/Screen.h"
#include "frame/composition/MetaData.h"
#include "frame/device/DeviceInfoService.h"
#include "frame/device/LocaleHelper.h"

namespace Diza {

VantaroTrackingData VantaroTrackingData::Create(const engine::Screen& screen, DeviceInfoService& device,
                                                const engine::Reachability& reachability, const MetaData& build) {
    const Ptr<DeviceInfoVO> info = device.ReadDeviceInfo(false);
    const Ptr<DeviceInfoExtrasVO> extras = device.GetDeviceInfoExtras(false);
    const Locale locale = LocaleHelper::GetLocale();
    // Designated initializers must keep the order in which the struct declares its fields, and a
    // field left out here keeps its default. The cast of the network status relies on Reach()
    // counting as the header says: 0 none, 1 mobile, 2 local network.
    return {
        .Width = screen.Width(),
        .Height = screen.Height(),
        .OSType = info->OSType,
        .OSVersion = info->OSVersion,
        .DeviceName = extras->HumanReadableDeviceName,
        .DeviceModel = info->DeviceModelIdentifier,
        .DeviceBrand = extras->DeviceBrand,
        .UserAgent = info->UserAgent,
        .CountryCode = locale.CountryCode,
        .LanguageCode = locale.LanguageCode,
        .LanguageTag = locale.LanguageTag(),
        .ClientVersion = build.AppVersion,
        .NetworkStatus = static_cast<int>(reachability.Reach()),
    };
}

}  // namespace Diza
