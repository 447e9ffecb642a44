#pragma once
#include "engine/container/Container.h"
#include "features/forge/smithy/IForgeService.h"
#include "model/IModelObserver.h"

namespace Diza {

class FeaturesUnlockController;
class GameModel;
class IBoosterService;
class IEquipmentRarityService;
class INetworkPopupSender;

class ForgeService final : public base::Object, public IForgeService, public IModelObserver {
public:
    ForgeService(GameModel& gameModel, IEquipmentRarityService& rarities, FeaturesUnlockController& features,
                 engine::Lazy<IBoosterService> boosters, engine::Lazy<INetworkPopupSender> sender,
                 engine::SignalBus& signals);

    bool ShouldShowGreenForgeImprovementIcon() const override { return AnyPiece(&ForgeService::CanPayFor); }
    bool ShouldShowYellowForgeImprovementIcon() const override { return AnyPiece(&ForgeService::HasMaterialsFor); }
    bool CanImprove(const std::string& regimentId, Slot slot) const override;

    std::string GetOptimalMaterialIdForImprovement(const Equipment& equipment) const override;
    bool HasEnoughMaterialsToFinishImprovement(const Equipment& equipment,
                                               const std::string& materialId) const override;
    bool NextImprovementIsRarityUpgrade(const Equipment& equipment) const override;
    int GetMaterialCost(int level) const override;
    int GetGoldCost(int level, int materials) const override;
    int GetStock(const std::string& resource) const override;
    MaterialTrade GetTrade(const std::string& fromId, const std::string& toId) const override;

    void Improve(const std::string& regimentId, Slot slot, int materials, Callback onFinish) override;
    void Trade(const MaterialTrade& trade, int times, Callback onFinish) override;

    void OnModelReloaded(IModel&) override {}
    void OnValueChanged(const std::string&, const Value&) override { _signals.Fire(ForgeStateUpdateSignal{}); }

private:
    bool AnyPiece(bool (ForgeService::*test)(const Equipment&) const) const;
    bool HasMaterialsFor(const Equipment& equipment) const;
    bool CanPayFor(const Equipment& equipment) const;

    GameModel& _gameModel;
    IEquipmentRarityService& _rarities;
    FeaturesUnlockController& _features;
    engine::Lazy<IBoosterService> _boosters;
    engine::Lazy<INetworkPopupSender> _sender;
    engine::SignalBus& _signals;
};

}  // namespace Diza
