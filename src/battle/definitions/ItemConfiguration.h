#pragma once
#include "base/fields.h"
#include "battle/definitions/IItemDefinition.h"

namespace BattleLogic {

/// What an item adds at one of its levels, as the game's configuration writes it.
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

    /// Rounded; an error where a number is too big for a unit.
    Ptr<const IUnitStats> ToUnitStats() const;
};

/// An item that adds statistics by its level. Armour and weapons also change the look.
class ItemConfiguration final : public IItemDefinition {
public:
    ItemConfiguration(std::string slot, int artId, std::string artCategoryId, int level,
                      std::vector<Ptr<const IUnitStats>> stats)
        : Level(level),
          _slot(std::move(slot)),
          _artId(artId),
          _artCategoryId(std::move(artCategoryId)),
          _stats(std::move(stats)) {}

    int Level;  // from 1; above the last one it adds nothing

    Ptr<const IUnitStats> Apply(const Ptr<const IUnitStats>& stats) const override;
    Ptr<const IUnitViewDefinition> Apply(const Ptr<const IUnitViewDefinition>& view) const override;

private:
    std::string _slot;
    int _artId;
    std::string _artCategoryId;
    std::vector<Ptr<const IUnitStats>> _stats;  // that of level 1 first
};

}  // namespace BattleLogic
