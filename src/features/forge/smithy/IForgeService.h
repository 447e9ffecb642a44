#pragma once
#include "frame/Callback.h"
#include "model/items/Slot.h"
#include "rules/definitions/ParsedRegimentEquipment.h"

namespace Diza {

/// The amounts that one trade takes and gives.
struct MaterialTrade {
    std::string FromId, ToId;
    int Takes = 1, Gives = 1;
};

/// The rules of the forge. A level takes materials of the piece's rarity, and gold for each of them; they can be put in
/// one by one. At the last level of a rarity, reforge materials are needed instead.
class IForgeService {
public:
    using Equipment = BattleLogic::ParsedRegimentEquipmentState;

    virtual ~IForgeService() = default;

    /// Whether the player can improve any piece by a level now.
    virtual bool ShouldShowGreenForgeImprovementIcon() const = 0;
    /// Whether the player has the materials to improve any piece, regardless of the gold.
    virtual bool ShouldShowYellowForgeImprovementIcon() const = 0;
    /// Returns false for a locked regiment, and while the forge is locked.
    virtual bool CanImprove(const std::string& regimentId, Slot slot) const = 0;

    virtual std::string GetOptimalMaterialIdForImprovement(const Equipment& equipment) const = 0;
    virtual bool HasEnoughMaterialsToFinishImprovement(const Equipment& equipment,
                                                       const std::string& materialId) const = 0;
    virtual bool NextImprovementIsRarityUpgrade(const Equipment& equipment) const = 0;
    /// Returns the number of materials from this level to the next; 0 at the last level.
    virtual int GetMaterialCost(int level) const = 0;
    /// Returns the gold for putting in this number of materials, with the discount of an active booster.
    virtual int GetGoldCost(int level, int materials) const = 0;
    virtual int GetStock(const std::string& resource) const = 0;
    /// Returns the trade between two materials of one type and neighbouring rarities.
    virtual MaterialTrade GetTrade(const std::string& fromId, const std::string& toId) const = 0;

    virtual void Improve(const std::string& regimentId, Slot slot, int materials, Callback onFinish) = 0;
    virtual void Trade(const MaterialTrade& trade, int times, Callback onFinish) = 0;
};

/// Fired when the set of possible improvements may have changed.
struct ForgeStateUpdateSignal {};

}  // namespace Diza
