#include "ui/presenters/stats/StatPresenter.h"
#include "base/numbers.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "ui/presenters/namesOfModel.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

int StatPresenter::Value() const { return RoundToInt(_isPercentage ? _value * 100 : _value); }

std::string StatPresenter::StringValue() const { return std::to_string(Value()) + (_isPercentage ? "%" : ""); }

std::string StatPresenter::IconName() const { return NamingConventions::Assets::StatsIcon(_type); }

std::string StatPresenter::ShortTitle() const {
    return StringUtils::GetLocalizedString(NamingConventions::Localization::StatTitle(_type));
}

std::string StatPresenter::TitleWith(const base::Value::List& parameters) const {
    return StringUtils::GetLocalizedStringWithFormat(NamingConventions::Localization::StatTitleWithParameters(_type),
                                                     parameters);
}

std::string StatPresenter::DescriptionWith(const base::Value::List& parameters) const {
    return StringUtils::GetLocalizedStringWithFormat(NamingConventions::Localization::StatDescription(_type),
                                                     parameters);
}

Ptr<IStatPresenter> StringStatPresenter::LightningRange(int min, int max) {
    constexpr StatType type = StatType::LightningBonusMinMax;
    return Make<StringStatPresenter>(type, StringUtils::SafeFormat("{0}-{1}", min, max),
                                     NamingConventions::Assets::StatsIcon(type), static_cast<float>(max), false);
}

std::string StringStatPresenter::Title() const {
    return _showParametersInTitle ? TitleWith({_stringValue}) : StringUtils::SafeFormat(ShortTitle(), _stringValue);
}

std::string DamageTypeStatPresenter::LocalizedDamageType() const {
    return StringUtils::GetLocalizedString("Stats_DamageType_" + StringValue());
}

std::string DualStatPresenter::Title() const {
    if (Type() == StatType::XP) return TitleWith({StringValue(), Truncate<int64_t>(_secondValue)});
    return TitleWith({StringValue(), _secondValue});
}

RegimentClassStatPresenter::RegimentClassStatPresenter(const IRegimentPresenter& regiment)
    : StatPresenter(StatType::ClassType, 0, false),
      _classIcon(regiment.ClassIcon()),
      _className(regiment.ClassName()) {}

std::string RegimentClassStatPresenter::Title() const { return StringUtils::GetLocalizedString(_className); }

std::string RegimentClassStatPresenter::Description() const {
    return StringUtils::GetLocalizedStringWithFormat(NamingConventions::Localization::ClassDescription(_className),
                                                     _className);
}

RegimentNameStatPresenter::RegimentNameStatPresenter(StatType type, const IRegimentPresenter& regiment)
    : StatPresenter(type, 0, false),
      _title(TitleWith({StringUtils::GetLocalizedString(regiment.Name())})),
      _description(StringUtils::GetLocalizedString(AboutKeyOf(regiment))) {}

}  // namespace Diza
