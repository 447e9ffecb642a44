/*
 * Builds regiment definitions in two stages. The constructor reads the JSON once and stores for
 * each id a template id, statistics without numbers and a view. On request, getUnitDefinition
 * fetches the unit template at the wanted level and combines it with the stored parts in new
 * objects, so that shared definitions stay unchanged. The static functions don't touch that store;
 * SetAbilities chains three of them to turn an army's entry into statistics, with definitions from
 * whichever factory it is given.
 */
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/definitions/AbilitiesDefinition.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/parsers/ArmyFactoryJsonParser.h"
#include "rules/definitions/parsers/battleTexts.h"

namespace BattleLogic {

namespace {

// Leaves out Type, PortraitFrame and PortraitFrameRarity, because they depend on the unit template
// and level; getUnitDefinition fills them in. UnitSide is what IsPlayerRegiment and
// IsEnemyRegiment compare later.
Ptr<const IUnitViewDefinition> ViewOf(const NewParsedRegimentTemplate& from) {
    const Ptr<IUnitViewDefinition> view = Make<IUnitViewDefinition>();
    view->UnitId = from.id;
    view->UnitName = from.id;
    view->I18nTitle = from.i18nTitle;
    view->UnitSide = from.type;
    view->Specie = from.Species();
    view->HeadId = from.artHeadId;
    view->ArmorCategoryId = from.artArmorCategoryId;
    view->ArmorId = from.artArmorId;
    view->WeaponCategoryId = from.artWeaponCategoryId;
    view->WeaponId = from.artWeaponId;
    return view;
}

}  // namespace

DamageType BaseParsedRegiment::AttackType() const {
    // Every other name counts as physical, even a misspelt one.
    return defaultAbility == AbilitiesManager::MagicalAttack ? DamageType::Magical : DamageType::Physical;
}

RegimentsFactoryJsonParser::RegimentsFactoryJsonParser(std::string_view regimentsJson,
                                                       IUnitDefinitionFactory& templates,
                                                       Link<const IMetaGameUnitCollection> metaGameUnits)
    : _templates(templates), _metaGameUnits(metaGameUnits) {
    // Ids must be unique. The templateId isn't looked up here, so an unknown one shows only when
    // getUnitDefinition finds no base and returns null.
    for (const auto& from : ReadBattleText<std::vector<NewParsedRegimentTemplate>>("regiment templates", regimentsJson))
        if (!_regiments.TryAdd(from.id, {from.templateId, GetTemplateStats(from), ViewOf(from)}))
            throw GameError("regiment template \"" + from.id + "\" stands there twice");
}

Ptr<const IUnitDefinition> RegimentsFactoryJsonParser::getUnitDefinition(std::string_view id, int level,
                                                                         bool isHumanPlayer) {
    const Regiment* regiment = _regiments.Find(id);
    if (!regiment || (level < 1 && level != -1)) return {};
    const Ptr<const IUnitDefinition> base = _templates.getUnitDefinition(regiment->templateId, level, isHumanPlayer);
    if (!base) return {};

    // Other regiments may share the template's statistics, so the changes go to a copy. The
    // numbers stay those of the template.
    const Ptr<UnitStats> stats = Make<UnitStats>(*base->BattleDefinition());
    stats->SetTags(regiment->stats->Tags());
    stats->SetAbilities(regiment->stats->Abilities());
    stats->SetMovementType(regiment->stats->MovementType());

    const Ptr<const IUnitViewDefinition> baseView = base->ViewDefinition();
    const Ptr<IUnitViewDefinition> view = Make<IUnitViewDefinition>(*regiment->view);
    view->Type = baseView->Type;
    view->PortraitFrame = baseView->PortraitFrame;
    view->PortraitFrameRarity = baseView->PortraitFrameRarity;

    Ptr<const IMetaGameUnitContext> context;
    if (_metaGameUnits)
        context = isHumanPlayer ? _metaGameUnits->GetMetaGameUnitContextForPlayer(id)
                                : _metaGameUnits->GetMetaGameUnitContextForEnemy(id);
    return Make<UnitDefinition>(stats, view, context);
}

Ptr<const IUnitDefinition> RegimentsFactoryJsonParser::GetKnownUnitDefinition(IUnitDefinitionFactory& regiments,
                                                                              std::string_view id, int level,
                                                                              bool isHumanPlayer) {
    Ptr<const IUnitDefinition> definition = regiments.getUnitDefinition(id, level, isHumanPlayer);
    // Turns a factory's null into an error, so that callers such as SetAbilities can dereference
    // the result without a check.
    if (!definition)
        throw GameError("there is no regiment \"" + std::string(id) + "\" of level " + std::to_string(level));
    return definition;
}

void RegimentsFactoryJsonParser::CheckSoldiers(std::string_view id, const IUnitStats& stats, int fewest) {
    // The product needs 64 bits: 50,000 soldiers of 50,000 hit points make 2,500,000,000, which is
    // above the int32_t maximum of 2,147,483,647 and is rejected instead of overflowing. With
    // `fewest` 0, an empty stack passes.
    const int64_t hp = int64_t(stats.HP()) * stats.StackSize();
    if (stats.HP() < 1 || stats.StackSize() < fewest || hp > std::numeric_limits<int32_t>::max())
        throw GameError("regiment \"" + std::string(id) + "\" cannot have " + std::to_string(stats.StackSize()) +
                        " soldiers of " + std::to_string(stats.HP()) + " hit points");
}

Ptr<const IAbilitiesDefinition> RegimentsFactoryJsonParser::GetAbilities(std::vector<std::string> abilities,
                                                                         std::optional<AbilityTypes> attackType) {
    // The list is a copy, so the caller's own stays as it is. It isn't searched first: an attack
    // that it already names is passed on twice.
    if (attackType) abilities.emplace_back(NameOf(*attackType));
    return Make<AbilitiesDefinition>(abilities);
}

Ptr<UnitStats> RegimentsFactoryJsonParser::GetTemplateStats(const NewParsedRegimentTemplate& from) {
    const bool isMagical = from.AttackType() == DamageType::Magical;
    const Ptr<UnitStats> stats = Make<UnitStats>();
    stats->SetAbilities(
        GetAbilities(from.abilities, isMagical ? AbilityTypes::MagicalAttack : AbilityTypes::PhysicalAttack));
    stats->SetTags(from.tags);
    // Any name but the walking one means flying.
    stats->SetMovementType(from.movementType == AbilitiesManager::MovementTypeWalking ? MovementType::Walking
                                                                                      : MovementType::Flying);
    return stats;
}

Ptr<const IUnitDefinition> RegimentsFactoryJsonParser::SetAbilities(IUnitDefinitionFactory& regiments,
                                                                    const NewParsedArmyRegiment& regiment,
                                                                    bool isHumanPlayer, int level, UnitStats& stats) {
    if (!regiment.abilities) throw GameError("regiment \"" + regiment.regimentId + "\" of an army has no abilities");
    const auto definition = GetKnownUnitDefinition(regiments, regiment.regimentId, level, isHumanPlayer);
    stats = UnitStats(*definition->BattleDefinition());
    // The stack size must be set before the check, which would otherwise test the one from the
    // definition. If the check throws, `stats` has already been overwritten.
    stats.SetStackSize(regiment.stackSize);
    if (!regiment.isRaidBoss) CheckSoldiers(regiment.regimentId, stats, 1);  // a raid changes its boss's statistics

    // The regiment's own attack must be read before the army's abilities replace the list. Without
    // a list no attack is added; a list without the magical attack yields the physical one.
    std::optional<AbilityTypes> attack;
    if (const Ptr<const IAbilitiesDefinition> own = stats.Abilities())
        attack =
            own->Contains(AbilityTypes::MagicalAttack) ? AbilityTypes::MagicalAttack : AbilityTypes::PhysicalAttack;
    stats.SetAbilities(GetAbilities(*regiment.abilities, attack));
    // The returned definition keeps its original stack size and abilities; the army's values are
    // in `stats` alone.
    return definition;
}

}  // namespace BattleLogic
