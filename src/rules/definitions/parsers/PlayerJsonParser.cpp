/*
 * Creates the regiments of a player from their JSON records. A UserRegiment starts with the known
 * definition for its name and level, replaces the stats and abilities that the record specifies,
 * and keeps the result as its base. Items are applied to that base only when the battle or view
 * definition is first requested, and the results are stored. An unknown item is therefore reported
 * at that time, not during construction.
 */
#include "rules/definitions/parsers/PlayerJsonParser.h"
#include "rules/abilities/AbilitiesManager.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/definitions/UnitDefinition.h"
#include "rules/definitions/parsers/RegimentsFactoryJsonParser.h"
#include "rules/definitions/parsers/battleTexts.h"

namespace BattleLogic {

namespace {

// Other names give no value rather than an error, so the caller passes on that there is no known
// attack.
std::optional<AbilityTypes> AttackOf(std::string_view defaultAbility) {
    if (defaultAbility == AbilitiesManager::PhysicalAttack || defaultAbility == AbilitiesManager::PhysicalAttackArcher)
        return AbilityTypes::PhysicalAttack;
    if (defaultAbility == AbilitiesManager::MagicalAttack) return AbilityTypes::MagicalAttack;
    return {};
}

// Overwrites only values that the record defines; the others keep those of the regiment's
// definition. The stats of the record must not be null, which the constructor checks beforehand.
void ApplyOwn(UnitStats& stats, const NewParsedUserRegiment& from) {
    const auto apply = [&](auto value, auto set) {
        if (NewParsedStats::IsDefined(value)) (stats.*set)(value);
    };
    const NewParsedStats& own = *from.stats;
    apply(own.attackRating, &UnitStats::SetAttack);
    apply(own.criticalChance, &UnitStats::SetCriticalHitChance);
    apply(own.criticalBonus, &UnitStats::SetCriticalHitBonusDamage);
    apply(own.maxA, &UnitStats::SetDamageMax);
    apply(own.minA, &UnitStats::SetDamageMin);
    apply(own.armor, &UnitStats::SetDefense);
    apply(own.hp, &UnitStats::SetHP);
    apply(own.move, &UnitStats::SetMovement);
    apply(own.range, &UnitStats::SetRange);
    apply(own.resistance, &UnitStats::SetResist);
    // The stack size may occur in two places, and the later call wins: with 50 in the regiment and
    // 40 in its stats, the result is 40.
    apply(from.stackSize, &UnitStats::SetStackSize);
    apply(own.stackSize, &UnitStats::SetStackSize);
    apply(own.decimate, &UnitStats::SetDecimateBonus);
}

}  // namespace

UserRegiment::UserRegiment(const NewParsedUserRegiment& from, Ptr<IItemFactory> items,
                           IUnitDefinitionFactory& regiments, bool isHumanPlayer, int64_t timestamp)
    : _itemFactory(std::move(items)),
      _itemIds(from.items),
      _timestamp(timestamp),
      _availableAt(from.availableAt),
      _recoveryPerUnit(from.recoveryPerUnit) {
    if (!from.stats) throw GameError("regiment \"" + from.name + "\" of a player has no stats");
    if (!from.abilities) throw GameError("regiment \"" + from.name + "\" of a player has no abilities");

    const auto definition =
        RegimentsFactoryJsonParser::GetKnownUnitDefinition(regiments, from.name, from.level, isHumanPlayer);
    // Works on a copy, so the definition from the factory stays unchanged for other regiments.
    const Ptr<UnitStats> stats = Make<UnitStats>(*definition->BattleDefinition());
    ApplyOwn(*stats, from);
    stats->SetAbilities(RegimentsFactoryJsonParser::GetAbilities(*from.abilities, AttackOf(from.defaultAbility)));
    _baseStats = stats;
    _baseView = Make<UnitViewWithLevel>(*definition->ViewDefinition(), from.level);
    _metaGameUnitContext = definition->MetaGameUnitContext();
}

// Regiments read from a single text always count as those of a human player.
UserRegiment::UserRegiment(std::string_view regimentJson, Ptr<IItemFactory> items, IUnitDefinitionFactory& regiments,
                           int64_t timestamp)
    : UserRegiment(ReadBattleText<NewParsedUserRegiment>("regiment", regimentJson), std::move(items), regiments, true,
                   timestamp) {}

std::vector<Ptr<const IItemDefinition>> UserRegiment::Items() const {
    std::vector<Ptr<const IItemDefinition>> items;
    for (const std::string& id : _itemIds) {
        // Keeps the order of the ids, which is also the order in which the items are applied.
        items.push_back(_itemFactory->GetItem(id));
        if (!items.back())
            throw GameError("regiment \"" + _baseView->UnitId + "\" wears an unknown item \"" + id + "\"");
    }
    return items;
}

Ptr<const IUnitStats> UserRegiment::BattleDefinition() const {
    if (_finalStats) return _finalStats;
    Ptr<const IUnitStats> worn = _baseStats;
    // Each item gets the result of the previous one, so their effects build on each other.
    for (const auto& item : Items()) worn = item->Apply(worn);
    const Ptr<UnitStats> stats = Make<UnitStats>(*worn);
    // Losses are deducted after the items, from the stack size that these leave.
    stats->SetStackSize(Recovered(stats->StackSize()));
    RegimentsFactoryJsonParser::CheckSoldiers(_baseView->UnitId, *stats, 0);
    // Stored only after the check, so a call that throws leaves nothing behind and the next one
    // starts again.
    return _finalStats = stats;
}

Ptr<const IUnitViewDefinition> UserRegiment::ViewDefinition() const {
    if (_finalView) return _finalView;
    Ptr<const IUnitViewDefinition> view = _baseView;
    for (const auto& item : Items()) view = item->Apply(view);
    return _finalView = view;
}

// Deducts the soldiers that haven't recovered at the time of the battle. With 100 units of time
// left and 30 per soldier, 3.33 is rounded up to 4, so 10 soldiers become 6. The result doesn't
// fall below 0 for a stack that wasn't negative already. A recovery time below 1 means no
// deduction, which also avoids a division by zero.
int32_t UserRegiment::Recovered(int32_t stackSize) const {
    if (_recoveryPerUnit < 1 || _availableAt < _timestamp) return stackSize;
    const auto wait = static_cast<float>(_availableAt - _timestamp);
    const int64_t missing = CeilToInt<int32_t>(wait / static_cast<float>(_recoveryPerUnit));
    return static_cast<int32_t>(std::min<int64_t>(stackSize, std::max<int64_t>(0, stackSize - missing)));
}

std::vector<Ptr<const IRegimentDefinition>>
PlayerJsonParser::ParseRegiments(const OrderedMap<std::string, NewParsedUserRegiment>& regiments,
                                 const Ptr<IItemFactory>& items, IUnitDefinitionFactory& regimentFactory,
                                 bool isHumanPlayer, int64_t timestamp) {
    std::vector<Ptr<const IRegimentDefinition>> parsed;
    // The keys are ignored and the order of the map is kept. One invalid regiment makes the whole
    // call throw.
    for (const auto& [key, regiment] : regiments)
        parsed.push_back(Make<UserRegiment>(regiment, items, regimentFactory, isHumanPlayer, timestamp));
    return parsed;
}

}  // namespace BattleLogic
