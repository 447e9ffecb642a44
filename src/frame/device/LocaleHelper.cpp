#include "frame/device/LocaleHelper.h"

#include "engine/Log.h"
#include "engine/native/NativeBridge.h"

namespace Diza {

Locale LocaleHelper::GetDeviceLocale() {
    try {
        const auto locale = engine::NativeClass("java.util.Locale").CallStatic<engine::NativeObject>("getDefault");
        return {locale.Call<std::string>("getCountry"), locale.Call<std::string>("getLanguage")};
    } catch (const std::exception& error) {
        engine::Log::WriteException(error);
        return Locale::Default();
    }
}

}  // namespace Diza
