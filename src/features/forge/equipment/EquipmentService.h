#pragma once
#include "engine/container/parameters.h"
#include "model/items/IEquipmentService.h"

namespace Diza {

class GameModel;
class IRegimentsModel;
struct ParsedStatefulRegiment;

/// Reads equipment from the player's state, and its statistics from the configuration's "regimentItems". The art
/// changes with every sixth level.
class EquipmentService final : public base::Object, public IEquipmentService {
public:
    EquipmentService(GameModel& gameModel, engine::Lazy<IRegimentsModel> regiments)
        : _gameModel(gameModel), _regiments(regiments) {}

    Ptr<BattleLogic::ParsedRegimentEquipmentState> GetCurrentEquipment(const std::string& regimentId,
                                                                       Slot slot) const override;
    Ptr<const BattleLogic::IUnitStats> GetRegimentAndItemsStats(const std::string& regimentId) const override;
    Ptr<const BattleLogic::IUnitStats> WithWornItems(const std::string& regimentId,
                                                     Ptr<const BattleLogic::IUnitStats> stats) const override;
    Ptr<const BattleLogic::IItemDefinition> GetItem(const std::string& regimentId, Slot slot, int level) const override;

    std::string GetItemId(const std::string& regimentId, Slot slot, int level) const override;
    int GetArtPackageId(const std::string& regimentId, Slot slot, int level) const override;
    std::string GetArtCategoryId(const std::string& regimentId, Slot slot, int level) const override;
    int GetArtPackageIdByStarLevel(const std::string& regimentId, Slot slot, int starLevel) const override;
    std::string GetArtCategoryIdByStarLevel(const std::string& regimentId, Slot slot, int starLevel) const override;

private:
    /// Returns the regiment's record, whether it is owned or still locked.
    const ParsedStatefulRegiment& StoredRegiment(const std::string& regimentId) const;

    GameModel& _gameModel;
    engine::Lazy<IRegimentsModel> _regiments;
};

}  // namespace Diza
