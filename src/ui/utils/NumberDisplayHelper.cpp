#include "ui/utils/NumberDisplayHelper.h"
#include "base/format.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

namespace {

std::string InPlayersLanguage(std::string number) {
    const size_t point = number.find('.');
    return point == number.npos
               ? number
               : number.replace(point, 1, LocalizationManager::GetLocalizedString("Decimal_Separator", "."));
}

}  // namespace

std::string NumberDisplayHelper::KiloFormat(int number) {
    if (number < 1000) return std::to_string(number);
    if (number >= 100000) return std::to_string(number / 1000) + "k";
    return InPlayersLanguage(ToText(static_cast<float>(number) / 1000, number < 10000 ? "0.##" : "0.#") + "k");
}

std::string NumberDisplayHelper::HumanReadableByteCount(int64_t bytes) {
    if (bytes < 1024) return std::to_string(bytes) + " B";
    const int power = (std::bit_width(static_cast<uint64_t>(bytes)) - 1) / 10;
    return InPlayersLanguage(
        Format("{0:0.0} {1}B", {std::ldexp(static_cast<double>(bytes), -10 * power), "kMGTPE"[power - 1]}));
}

}  // namespace Diza
