#pragma once
#include "model/items/IEquipmentRarityService.h"

namespace Diza {

class GameModel;

/// Reads the configuration's "regimentItemRarities".
class EquipmentRarityService final : public IEquipmentRarityService {
public:
    explicit EquipmentRarityService(GameModel& gameModel) : _gameModel(gameModel) {}

    Rarity GetRarity(int level) const override;
    bool RarityHasChanged(int previousLevel, int currentLevel) const override {
        return GetRarity(previousLevel) != GetRarity(currentLevel);
    }

private:
    GameModel& _gameModel;
};

}  // namespace Diza
