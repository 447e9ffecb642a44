#pragma once
#include <string>

namespace Diza {

struct Locale {
    static Locale Default() { return {"US", "en"}; }

    std::string CountryCode;
    std::string LanguageCode;

    /// Returns a tag such as "en-US".
    std::string LanguageTag() const { return LanguageCode + "-" + CountryCode; }
};

class LocaleHelper {
public:
    static Locale GetLocale() { return GetDeviceLocale(); }
    /// Returns the default locale if the platform doesn't provide one.
    static Locale GetDeviceLocale();
};

}  // namespace Diza
