#include "features/army/abilities/AbilityPresenter.h"
#include "assets/settings/MasterAssetSettings.h"
#include "battle/runner/settings/BattleConfigSettings.h"
#include "foundation/StringUtils.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/definitions/AbilityTypes.h"

namespace Diza {
AbilityPresenter::AbilityPresenter(std::string id, Ptr<const BattleLogic::IAbilitiesDefinition> battleConfig,
                                   bool locked, const MasterAssetSettings& settings)
    : _id(std::move(id)),
      _locked(locked),
      _abilitiesConfig(settings.BattleSettings().ComputeAbilitiesDefinition(std::move(battleConfig))) {}

std::string AbilityPresenter::Icon() const {
    return NamingConventions::Assets::AbilityIcon(NamingConventions::Assets::AbilityNumber(_id));
}

std::string AbilityPresenter::Name() const { return NamingConventions::Localization::AbilityTitle(_id); }

std::string AbilityPresenter::Description() const {
    const std::string text = StringUtils::GetLocalizedString(NamingConventions::Localization::AbilityDescription(_id));
    const auto type = StringExtension::ToEnum(_id, BattleLogic::AbilityTypes::None);
    const auto definition = _abilitiesConfig ? _abilitiesConfig->GetAbility(type) : nullptr;
    return BattleLogic::DescribeAbility(text, definition.Get());
}

std::string UnknownAbilityPresenter::Description() const {
    return StringUtils::GetLocalizedString("Ability_ComingSoon_description");
}

}  // namespace Diza
