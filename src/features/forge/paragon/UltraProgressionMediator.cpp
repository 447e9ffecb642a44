#include "features/forge/paragon/UltraProgressionMediator.h"
#include "frame/lookups.h"
#include "meta/forge/IUltraProgressionService.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedItemDustConfig.h"
#include "model/config/ParsedUltraProgression.h"
#include "model/config/economyRecords.h"
#include "model/state/allStateRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/MaterialPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {
namespace {

ConvertItemPopupViewData DescribeEntry(const Ptr<IMatchable>& entry) {
    if (const auto card = entry.As<IUpgradePresenter>())
        return {card->Id(), Localized(card->Name()), card->IconName(), card->Amount()};
    if (const auto potion = entry.As<IConsumablePresenter>())
        return {potion->Id(), potion->LocalizedName(), potion->SpriteName(), potion->Amount()};
    if (const auto material = entry.As<IMaterialPresenter>())
        return {material->Id(), material->LocalizedName(), material->SpriteName(), material->Amount()};
    if (const auto shards = entry.As<IResourcePresenter>())
        return {shards->Type(), Localized(shards->TypeName()), shards->IconName(), RoundToInt(shards->Amount())};
    return {};
}

}  // namespace

ConsumableViewData UltraProgressionMediator::GetConsumableViewData(const std::string& regimentId) const {
    const ParsedConfigFile& config = *_gameModel.Config().ConfigFile();
    const auto regiment = _gameModel.User().State()->regiments.Get(regimentId);

    ConsumableViewData data;
    data.HasUltraProgressionFeature = _service.IsActiveForPlayer();
    data.MaxRankReached = regiment && regiment->level >= config.vorgauntLevels.back()->level;
    data.CurrentLevel = regiment ? _service.GetLevelForDust(regiment->dust) : 0;
    data.ConfigMaximumLevel = config.ultra_progression ? config.ultra_progression->maxProgressionLevel : 0;
    data.MaxParagonReached = data.CurrentLevel > 0 && data.CurrentLevel >= data.ConfigMaximumLevel;
    data.BonusStacksize = _service.GetProgressionBonusStackSize(regimentId);
    return data;
}

Ptr<ConvertItemPopupViewData>
UltraProgressionMediator::GetConvertItemPopupViewData(const Ptr<IMatchable>& entry) const {
    const auto data = Make<ConvertItemPopupViewData>(DescribeEntry(entry));
    const auto& rules = _gameModel.Config().ConfigFile()->ultra_progression;
    const auto worth = rules ? FirstWith(rules->items, &ParsedItemDustConfig::itemId, data->ItemId) : nullptr;
    if (!worth) return nullptr;
    data->DustPerItem = worth->value;
    return data;
}

}  // namespace Diza
