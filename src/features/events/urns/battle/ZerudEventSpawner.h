#pragma once
#include "base/Object.h"
#include "base/Ptr.h"
#include "battle/runner/IBattleReinforcement.h"

namespace BattleLogic {
class BaseUnit;
class Board;
class ITile;
class IUnitDefinition;
class IUnitDefinitionFactory;
struct IBattleDefinition;
}  // namespace BattleLogic

namespace Diza {

class BattleRunner;
class IBattleFactory;
class IStartNewBattleService;
class MasterAssetSettings;
class ZerudEventAbilityConfig;

/// Places the urn event's support unit beside the player's army in battles at the event's shire.
class ZerudEventSpawner final : public base::Object, public IBattleReinforcement {
public:
    ZerudEventSpawner(IStartNewBattleService& startNewBattleService,
                      BattleLogic::IUnitDefinitionFactory& definitionFactory, IBattleFactory& battleFactory,
                      MasterAssetSettings& settings);

    /// Without a free tile beside the army, there is no support unit.
    void Spawn(BattleRunner& runner, const BattleLogic::IBattleDefinition& battleDefinition) override;

private:
    using Army = std::vector<Link<BattleLogic::BaseUnit>>;

    bool ShouldSpawn() const;
    Ptr<const BattleLogic::IUnitDefinition> GetUnitDefinition(const Army& army) const;
    static Link<BattleLogic::ITile> GetSpawnTile(const Army& army, const BattleLogic::Board& board);

    IStartNewBattleService& _startNewBattleService;
    BattleLogic::IUnitDefinitionFactory& _definitionFactory;
    IBattleFactory& _battleFactory;
    const ZerudEventAbilityConfig& _zerudEventAbilityConfig;
};

}  // namespace Diza
