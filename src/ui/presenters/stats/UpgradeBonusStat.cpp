#include "ui/presenters/stats/UpgradeBonusStat.h"
#include "base/numbers.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"

namespace Diza {

int UpgradeBonusStat::Value() const { return RoundToInt(_isPercentage ? _value * 100 : _value); }

std::string UpgradeBonusStat::Description() const {
    if (_type == RegimentUpgradeType::None) return {};
    const std::string text = StringUtils::GetLocalizedStringWithFormat(
        NamingConventions::Localization::RegimentUpgradeBonusDescription(_type), StringValue());
    return StringUtils::SafeFormat("[{0}]{1} [-]", NamingConventions::Assets::COLOR_GREEN, text);
}

}  // namespace Diza
