#pragma once
#include <string>

namespace Diza {

struct Locale {
    static Locale Default() { return {"US", "en"}; }

    std::string CountryCode;
    std::string LanguageCode;

    /// "en-US"
    std::string LanguageTag() const { return LanguageCode + "-" + CountryCode; }
};

class LocaleHelper {
public:
    static Locale GetLocale() { return GetDeviceLocale(); }
    /// The default locale when the platform fails to tell.
    static Locale GetDeviceLocale();
};

}  // namespace Diza
