#pragma once
#include "features/forge/equipment/EquipmentViewData.h"

namespace Diza {

class GameModel;
class IEquipmentRarityService;
class IEquipmentService;
class IForgeService;

class EquipmentViewDataMapper final : public base::Object {
public:
    EquipmentViewDataMapper(GameModel& gameModel, IEquipmentService& equipment, IEquipmentRarityService& rarities,
                            IForgeService& forge)
        : _gameModel(gameModel), _equipment(equipment), _rarities(rarities), _forge(forge) {}

    EquipmentViewData MapData(const EquipmentStateData& state) const;
    /// Returns the piece at its present level, with its level and its improvement mark.
    EquipmentViewData MapCurrent(const std::string& regimentId, Slot slot) const;
    /// The current pieces in the order of EquipmentSlots.
    std::vector<EquipmentViewData> MapAll(const std::string& regimentId) const;

private:
    std::vector<EquipmentStatViewData> StatsOf(const EquipmentStateData& state) const;

    GameModel& _gameModel;
    IEquipmentService& _equipment;
    IEquipmentRarityService& _rarities;
    IForgeService& _forge;
};

}  // namespace Diza
