#include "features/forge/paragon/UltraProgressionService.h"
#include "features/forge/paragon/ParsedUltraProgression.h"
#include "meta/features/IFeatureController.h"
#include "model/GameModel.h"
#include "model/config/allConfigRecords.h"
#include "model/state/allStateRecords.h"

namespace Diza {

bool UltraProgressionService::IsActiveForPlayer() const {
    const ParsedConfigFile& configuration = *_gameModel.Config().ConfigFile();
    return configuration.ultra_progression && _features.IsFeatureUnlocked(FeatureType::UltraProgression) &&
           _gameModel.User().State()->player->vorgauntLevel == configuration.vorgauntLevels.back()->level;
}

bool UltraProgressionService::IsActiveForPlayerRegiment(const std::string& regimentId) const {
    const ParsedUserState& state = *_gameModel.User().State();
    const Ptr<ParsedStatefulRegiment> regiment = state.regiments.Get(regimentId);
    return regiment && IsActiveForPlayer() && regiment->level >= state.player->vorgauntLevel;
}

int UltraProgressionService::GetProgressionBonusStackSize(const std::string& regimentId) const {
    if (!IsActiveForPlayerRegiment(regimentId)) return 0;
    const int level = GetLevelForDust(_gameModel.User().State()->regiments.At(regimentId)->dust);
    for (const auto& progression : _gameModel.Config().ConfigFile()->ultra_progression->regimentProgression)
        if (progression->regimentId == regimentId) return level * progression->stackSizePerLevel;
    return 0;
}

int UltraProgressionService::GetLevelForDust(int dust) const {
    const Ptr<ParsedUltraProgression>& rules = _gameModel.Config().ConfigFile()->ultra_progression;
    if (!rules) return 0;
    int level = 0;
    for (const std::vector<double>& point : rules->levelCurve)
        if (dust >= point.at(1)) level = static_cast<int>(point.at(0));
    return std::min(level, rules->maxProgressionLevel);
}

int UltraProgressionService::GetUltraProgressionLevelSumForAllPlayerRegiments() const {
    return GetUltraProgressionLevelSumForAllRegiments(_gameModel.User().State()->regiments);
}

int UltraProgressionService::GetUltraProgressionLevelSumForAllRegiments(
    const OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>& regiments) const {
    int sum = 0;
    for (const auto& [id, regiment] : regiments) sum += GetLevelForDust(regiment->dust);
    return sum;
}

}  // namespace Diza
