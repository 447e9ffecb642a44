#include "features/forge/smithy/ForgeService.h"
#include "features/forge/forgeRequests.h"
#include "features/forge/smithy/ForgeAssetSettings.h"
#include "meta/contracts/IBoosterService.h"
#include "meta/economy/resourceTypes.h"
#include "meta/features/FeaturesUnlockController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/equipmentRecords.h"
#include "model/items/EquipmentItemFactory.h"
#include "model/items/IEquipmentRarityService.h"
#include "model/state/allStateRecords.h"
#include "net/INetworkPopupSender.h"

namespace Diza {

ForgeService::ForgeService(GameModel& gameModel, IEquipmentRarityService& rarities, FeaturesUnlockController& features,
                           engine::Lazy<IBoosterService> boosters, engine::Lazy<INetworkPopupSender> sender,
                           engine::SignalBus& signals)
    : _gameModel(gameModel),
      _rarities(rarities),
      _features(features),
      _boosters(boosters),
      _sender(sender),
      _signals(signals) {
    gameModel.User().RegisterObserverForKeyPath(*this, "user.resources.");
}

bool ForgeService::AnyPiece(bool (ForgeService::*test)(const Equipment&) const) const {
    for (const auto& [id, regiment] : _gameModel.User().State()->regiments)
        for (const Slot slot : EquipmentSlots)
            if ((this->*test)(*EquipmentIn(*regiment->equipment, slot))) return true;
    return false;
}

bool ForgeService::HasMaterialsFor(const Equipment& equipment) const {
    return _features.IsFeatureUnlocked(FeatureType::Forge) && GetMaterialCost(equipment.level) > 0 &&
           HasEnoughMaterialsToFinishImprovement(equipment, GetOptimalMaterialIdForImprovement(equipment));
}

bool ForgeService::CanPayFor(const Equipment& equipment) const {
    const int missing = GetMaterialCost(equipment.level) - equipment.upgradeProgress;
    return HasMaterialsFor(equipment) && GetStock(ResourceTypes::Gold) >= GetGoldCost(equipment.level, missing);
}

bool ForgeService::CanImprove(const std::string& regimentId, Slot slot) const {
    const auto regiment = _gameModel.User().State()->regiments.Get(regimentId);
    return regiment && CanPayFor(*EquipmentIn(*regiment->equipment, slot));
}

std::string ForgeService::GetOptimalMaterialIdForImprovement(const Equipment& equipment) const {
    const auto type = NextImprovementIsRarityUpgrade(equipment) ? ForgeMaterialType::ReforgeMaterial
                                                                : ForgeMaterialType::UpgradeMaterial;
    return ForgeMaterialSettings::MaterialId(type, _rarities.GetRarity(equipment.level));
}

bool ForgeService::HasEnoughMaterialsToFinishImprovement(const Equipment& equipment,
                                                         const std::string& materialId) const {
    return GetStock(materialId) >= GetMaterialCost(equipment.level) - equipment.upgradeProgress;
}

bool ForgeService::NextImprovementIsRarityUpgrade(const Equipment& equipment) const {
    return _rarities.RarityHasChanged(equipment.level, equipment.level + 1);
}

int ForgeService::GetMaterialCost(int level) const {
    const auto& costs = _gameModel.Config().ConfigFile()->regimentItemLevelCosts;
    return level > std::ssize(costs) ? 0 : costs.at(level - 1)->materialCost;
}

int ForgeService::GetGoldCost(int level, int materials) const {
    const int each = _gameModel.Config().ConfigFile()->regimentItemLevelCosts.at(level - 1)->resourceCostPerMaterial;
    const double factor = _boosters->HasActiveForgeGoldBooster()
                              ? _boosters->GetBoosterFactor(IBoosterService::ForgeGoldCostBooster, 1)
                              : 1;
    return RoundToInt(each * factor) * materials;
}

int ForgeService::GetStock(const std::string& resource) const {
    const auto held = _gameModel.User().State()->resources.Get(resource);
    return held ? held->stock : 0;
}

MaterialTrade ForgeService::GetTrade(const std::string& fromId, const std::string& toId) const {
    const ParsedRegimentItemRaritiesConfig& rates = *_gameModel.Config().ConfigFile()->regimentItemRarities;
    if (ForgeMaterialSettings::GetRarityForMaterial(fromId) < ForgeMaterialSettings::GetRarityForMaterial(toId))
        return {fromId, toId, rates.combineTakes, 1};
    return {fromId, toId, 1, rates.separateGives};
}

void ForgeService::Improve(const std::string& regimentId, Slot slot, int materials, Callback onFinish) {
    const auto equipment = EquipmentIn(*_gameModel.User().State()->regiments.At(regimentId)->equipment, slot);
    const auto finish = [this, onFinish] {
        _signals.Fire(ForgeStateUpdateSignal{});
        CallIfSet(onFinish);
    };
    _sender->SendWithDiff(Make<Network::ImproveEquipment>(regimentId, ToLower(NameOf(slot)),
                                                          GetOptimalMaterialIdForImprovement(*equipment), materials),
                          _gameModel, Guard(this, finish));
}

void ForgeService::Trade(const MaterialTrade& trade, int times, Callback onFinish) {
    _sender->SendWithDiff(Make<Network::TradeMaterials>(trade.FromId, trade.ToId, times), _gameModel,
                          std::move(onFinish));
}

}  // namespace Diza
