#pragma once
#include "base/fields.h"
#include "rules/definitions/IItemDefinition.h"

namespace BattleLogic {

/// The bonuses of an item at one level, in the format of the game's configuration.
struct ParsedItemStats {
    int move = 0;
    int range = 0;
    int stackSize = 0;
    int lightningBonusMin = 0;
    int lightningBonusMax = 0;
    double attackRating = 0;
    double hp = 0;
    double minA = 0;
    double maxA = 0;
    double armor = 0;
    double resistance = 0;
    double decimate = 0;
    double criticalBonus = 0;
    double criticalChance = 0;
    double lightningJumpChance = 0;

    FIELDS(move, range, stackSize, lightningBonusMin, lightningBonusMax, attackRating, hp, minA, maxA, armor,
           resistance, decimate, criticalBonus, criticalChance, lightningJumpChance)

    /// Rounds the values. Throws if a number is too large for a unit.
    Ptr<const IUnitStats> ToUnitStats() const;
};

/// An item whose bonuses depend on its level. Armour and weapons also change the look.
class ItemConfiguration final : public IItemDefinition {
public:
    ItemConfiguration(std::string slot, int artId, std::string artCategoryId, int level,
                      std::vector<Ptr<const IUnitStats>> stats)
        : Level(level),
          _slot(std::move(slot)),
          _artId(artId),
          _artCategoryId(std::move(artCategoryId)),
          _stats(std::move(stats)) {}

    int Level;  // begins with 1; above the highest level there is no bonus

    Ptr<const IUnitStats> Apply(const Ptr<const IUnitStats>& stats) const override;
    Ptr<const IUnitViewDefinition> Apply(const Ptr<const IUnitViewDefinition>& view) const override;

private:
    std::string _slot;
    int _artId;
    std::string _artCategoryId;
    std::vector<Ptr<const IUnitStats>> _stats;  // begins with level 1
};

}  // namespace BattleLogic
