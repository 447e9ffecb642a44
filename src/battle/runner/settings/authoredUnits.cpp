#include "battle/runner/settings/authoredUnits.h"
#include "battle/runner/context/BattleInstaller.h"
#include "model/items/weaponCategories.h"
#include "model/missions/playerConfigurations.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/UnitStats.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"

namespace Diza {

Ptr<const BattleLogic::IAbilitiesDefinition> AbilitiesSOConfig::Definition() const {
    const auto abilities = Make<BattleLogic::AbilitiesDefinition>();
    for (const Ref<BattleLogic::BaseAbilitySOConfig>& ability : _abilities)
        abilities->AddAbility(ability->Definition());
    return abilities;
}

Ptr<const BattleLogic::IUnitDefinition> UnitSOConfig::Definition() const {
    const auto regiment = BattleLogic::RegimentsFactoryJsonParser::GetKnownUnitDefinition(
        BattleInstaller::Resolve<BattleLogic::IUnitDefinitionFactory>(), _regimentId, _level, true);
    const auto stats = Make<BattleLogic::UnitStats>(*regiment->BattleDefinition());
    stats->SetAbilities(_abilities ? _abilities->Definition() : nullptr);
    stats->SetStackSize(_stackSize);

    const auto view = Make<BattleLogic::IUnitViewDefinition>(*regiment->ViewDefinition());
    view->PortraitFrameRarity.clear();
    view->WeaponId = 1;
    view->WeaponCategoryId = WeaponCategoryOf(BattleLogic::ToUnitType(view->Type));

    const auto context = Make<BattleLogic::IMetaGameUnitContext>();
    context->StarLevel = 1;
    context->FullStackSize = _stackSize;  // critical hits scale with the remaining share of the stack
    return Make<BattleLogic::UnitDefinition>(stats, view, context, regiment->X(), regiment->Y());
}

Ptr<MonoPlayerConfiguration> PlayerSOConfig::Definition() const {
    const auto player = Make<MonoPlayerConfiguration>();
    player->Type = _type;
    player->Placement = _placement;
    for (const Ref<UnitSOConfig>& unit : _units) player->Units.push_back(unit->Definition());
    return player;
}

}  // namespace Diza
