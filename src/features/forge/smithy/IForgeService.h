#pragma once
#include "battle/definitions/ParsedRegimentEquipment.h"
#include "ui/Callback.h"
#include "ui/presenters/items/Slot.h"

namespace Diza {

/// What one trade takes of one material and gives of another.
struct MaterialTrade {
    std::string FromId, ToId;
    int Takes = 1, Gives = 1;
};

/// The rules of the forge. A level takes materials of the piece's rarity, and gold for each; they may be put in bit by
/// bit. The last level of a rarity is left with reforge materials.
class IForgeService {
public:
    using Equipment = BattleLogic::ParsedRegimentEquipmentState;

    virtual ~IForgeService() = default;

    /// Some piece can gain a level with what the player has.
    virtual bool ShouldShowGreenForgeImprovementIcon() const = 0;
    /// For some piece the player has the materials, whatever about the gold.
    virtual bool ShouldShowYellowForgeImprovementIcon() const = 0;
    /// False for a locked regiment, and while the forge is locked.
    virtual bool CanImprove(const std::string& regimentId, Slot slot) const = 0;

    virtual std::string GetOptimalMaterialIdForImprovement(const Equipment& equipment) const = 0;
    virtual bool HasEnoughMaterialsToFinishImprovement(const Equipment& equipment,
                                                       const std::string& materialId) const = 0;
    virtual bool NextImprovementIsRarityUpgrade(const Equipment& equipment) const = 0;
    /// The materials from this level to the next; 0 at the last.
    virtual int GetMaterialCost(int level) const = 0;
    /// The gold for putting in so many materials, less what a booster takes off.
    virtual int GetGoldCost(int level, int materials) const = 0;
    virtual int GetStock(const std::string& resource) const = 0;
    /// Between materials of one type and neighbouring rarities.
    virtual MaterialTrade GetTrade(const std::string& fromId, const std::string& toId) const = 0;

    virtual void Improve(const std::string& regimentId, Slot slot, int materials, Callback onFinish) = 0;
    virtual void Trade(const MaterialTrade& trade, int times, Callback onFinish) = 0;
};

/// What can be improved may have changed.
struct ForgeStateUpdateSignal {};

}  // namespace Diza
