#pragma once
#include "rules/definitions/IItemDefinition.h"
#include "rules/definitions/IUnitFactories.h"
#include "rules/definitions/IUnitViewDefinition.h"
#include "rules/definitions/ItemConfiguration.h"
#include "rules/definitions/ParsedRegimentEquipment.h"
#include "rules/definitions/UnitStats.h"

namespace BattleLogic {

/// The default attack of a regiment and the names of its abilities.
struct ParsedRegimentAbilities {
    std::string defaultAbility;
    std::optional<std::vector<std::string>> abilities;

    FIELDS(defaultAbility, abilities)
};

/// The individual statistics of a regiment. Undefined values are taken from its template.
struct NewParsedStats {
    static constexpr int UNDEFINED_INT = -123456;
    static constexpr double UNDEFINED_DOUBLE = -123456.0;

    int armor = UNDEFINED_INT;
    int criticalBonus = UNDEFINED_INT;
    int hp = UNDEFINED_INT;
    int minA = UNDEFINED_INT;
    int maxA = UNDEFINED_INT;
    int move = UNDEFINED_INT;
    int range = UNDEFINED_INT;
    int resistance = UNDEFINED_INT;
    int attackRating = UNDEFINED_INT;
    int stackSize = UNDEFINED_INT;
    double criticalChance = UNDEFINED_DOUBLE;
    double decimate = UNDEFINED_DOUBLE;

    FIELDS(armor, criticalBonus, hp, minA, maxA, move, range, resistance, attackRating, stackSize, criticalChance,
           decimate)

    /// Values up to 1 above the mark also count as undefined.
    static bool IsDefined(double value) { return value - 1 > UNDEFINED_DOUBLE; }
};

/// A regiment in the format of the player's state.
struct NewParsedUserRegiment : ParsedRegimentAbilities, IParsedUserRegiment {
    std::vector<std::string> items;  // item ids; may be empty
    Ptr<NewParsedStats> stats;       // required
    int stackSize = NewParsedStats::UNDEFINED_INT;
    int level = 1;
    int64_t availableAt = 0;  // when all soldiers have recovered, in Unix seconds
    int recoveryPerUnit = 0;  // in seconds
    int64_t availableInRaidAt = 0;
    std::string name;  // regiment id
    Ptr<ParsedRegimentEquipment> equipment;

    FIELDS_OF(ParsedRegimentAbilities, items, stats, stackSize, level, availableAt, recoveryPerUnit, availableInRaidAt,
              name, equipment)

    NewParsedUserRegiment() = default;
    explicit NewParsedUserRegiment(const ParsedRegimentAbilities& from) : ParsedRegimentAbilities(from) {}

    const std::string& Name() const override { return name; }
    Ptr<const ParsedRegimentEquipment> Equipment() const override { return equipment; }
};

struct NewParsedItemState {
    std::string itemId;
    int level = 0;

    FIELDS(itemId, level)
};

struct NewParsedItemDetails {
    std::string id;
    std::string itemSlot;
    int artPackageId = 0;
    std::string artCategoryId;
    std::vector<ParsedItemStats> stats;  // begins with level 1

    FIELDS(id, itemSlot, artPackageId, artCategoryId, stats)
};

/// The part of a player's state that a battle needs.
struct ParsedUserState {
    OrderedMap<std::string, NewParsedUserRegiment> regiments;
    OrderedMap<std::string, NewParsedItemState> itemStates;
    std::vector<NewParsedItemDetails> itemDetails;

    FIELDS(regiments, itemStates, itemDetails)
};

struct ParsedUserSession {
    Ptr<ParsedUserState> user;

    FIELDS(user)
};

/// A player's regiment: its template with individual statistics and items, and without the soldiers that haven't
/// recovered yet.
class UserRegiment final : public IRegimentDefinition {
public:
    /// `timestamp` is the current time in Unix seconds.
    UserRegiment(const NewParsedUserRegiment& from, Ptr<IItemFactory> items, IUnitDefinitionFactory& regiments,
                 bool isHumanPlayer, int64_t timestamp);
    UserRegiment(std::string_view regimentJson, Ptr<IItemFactory> items, IUnitDefinitionFactory& regiments,
                 int64_t timestamp);

    /// Computed at the first call, like ViewDefinition. Later changes of the items have no effect.
    Ptr<const IUnitStats> BattleDefinition() const override;
    Ptr<const IUnitViewDefinition> ViewDefinition() const override;
    Ptr<const IMetaGameUnitContext> MetaGameUnitContext() const override { return _metaGameUnitContext; }
    int X() const override { return 0; }
    int Y() const override { return 0; }
    std::vector<Ptr<const IItemDefinition>> Items() const override;

private:
    int32_t Recovered(int32_t stackSize) const;

    Ptr<IItemFactory> _itemFactory;
    std::vector<std::string> _itemIds;
    Ptr<const IUnitStats> _baseStats;
    Ptr<const IUnitViewDefinition> _baseView;
    Ptr<const IMetaGameUnitContext> _metaGameUnitContext;
    int64_t _timestamp;
    int64_t _availableAt;
    int _recoveryPerUnit;
    mutable Ptr<const IUnitStats> _finalStats;
    mutable Ptr<const IUnitViewDefinition> _finalView;
};

struct PlayerJsonParser {
    /// Returns the regiments in the order of the map. The keys have no meaning.
    static std::vector<Ptr<const IRegimentDefinition>>
    ParseRegiments(const OrderedMap<std::string, NewParsedUserRegiment>& regiments, const Ptr<IItemFactory>& items,
                   IUnitDefinitionFactory& regimentFactory, bool isHumanPlayer, int64_t timestamp);
};

}  // namespace BattleLogic
