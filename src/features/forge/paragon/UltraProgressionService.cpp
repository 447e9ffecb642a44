#include "features/forge/paragon/UltraProgressionService.h"
#include "features/forge/forgeRequests.h"
#include "frame/features/IFeatureController.h"
#include "frame/lookups.h"
#include "model/GameModel.h"
#include "model/config/ParsedItemDustConfig.h"
#include "model/config/ParsedUltraProgression.h"
#include "model/config/allConfigRecords.h"
#include "model/state/allStateRecords.h"
#include "net/INetworkPopupSender.h"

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

int UltraProgressionService::GetDustToNextLevel(const std::string& regimentId) const {
    const int dust = _gameModel.User().State()->regiments.At(regimentId)->dust;
    for (const std::vector<double>& point : _gameModel.Config().ConfigFile()->ultra_progression->levelCurve)
        if (dust < point.at(1)) return static_cast<int>(point.at(1)) - dust;
    return 0;
}

void UltraProgressionService::ApplyDust(const std::string& regimentId, int amount, Callback onFinish) {
    _sender->SendWithDiff(Make<Network::ApplyDust>(regimentId, amount), _gameModel, std::move(onFinish));
}

std::string UltraProgressionService::DustTypeOf(const std::string& itemId) const {
    const auto worth =
        FirstWith(_gameModel.Config().ConfigFile()->ultra_progression->items, &ParsedItemDustConfig::itemId, itemId);
    if (!worth) throw GameError("\"" + itemId + "\" has no dust value");
    return worth->type;
}

void UltraProgressionService::ConvertInventoryItem(const std::string& itemId, int amount, Callback onFinish) {
    _sender->SendWithDiff(Make<Network::ConvertItemToDust>(itemId, DustTypeOf(itemId), amount), _gameModel,
                          std::move(onFinish));
}

void UltraProgressionService::MassConvertInventoryItems(const std::vector<std::string>& itemIds, Callback onFinish) {
    if (itemIds.empty()) return;
    _sender->SendWithDiff(Make<Network::MassConvertItemToDust>(itemIds, DustTypeOf(itemIds.front())), _gameModel,
                          std::move(onFinish));
}

}  // namespace Diza
