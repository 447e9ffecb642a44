#pragma once
#include "features/forge/paragon/IUltraProgressionService.h"

namespace Diza {

class GameModel;
class IFeatureController;

class UltraProgressionService final : public IUltraProgressionService {
public:
    UltraProgressionService(GameModel& gameModel, IFeatureController& features)
        : _gameModel(gameModel), _features(features) {}

    bool IsActiveForPlayer() const override;
    bool IsActiveForPlayerRegiment(const std::string& regimentId) const override;
    int GetProgressionBonusStackSize(const std::string& regimentId) const override;
    int GetLevelForDust(int dust) const override;

    int GetUltraProgressionLevelSumForAllPlayerRegiments() const override;
    int GetUltraProgressionLevelSumForAllRegiments(
        const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments) const override;

private:
    GameModel& _gameModel;
    IFeatureController& _features;
};

}  // namespace Diza
