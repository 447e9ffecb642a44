#pragma once
#include "battle/runner/IUnitVisualInfo.h"
#include "rules/definitions/IUnitDefinition.h"
#include "rules/logic/BaseDizaGame.h"

namespace Diza {

/// Computes each answer from the current state of the battle.
class UnitVisualInfoQuery : public IUnitVisualInfo {
public:
    static constexpr int AMOUNT_STARS = 5;

    /// The statistics must be those that the unit was built from.
    UnitVisualInfoQuery(BattleLogic::BaseDizaGame& game, BattleLogic::BaseUnit& unit,
                        Ptr<const BattleLogic::IUnitStats> statsDef, bool isSpawnedFromAbility)
        : game(game), unit(unit), statsDef(std::move(statsDef)), _isSpawnedFromAbility(isSpawnedFromAbility) {}

    const Ptr<const BattleLogic::IUnitStats>& StatsDefinition() const { return statsDef; }

    int ResidualHP() const override;
    int StackSize() const override;
    float AverageDamage() const override;
    float GetDamageMeter(float maxDamage) const final;
    bool IsHindered() const override;
    std::vector<BuffTypes> Buffs() const override;
    BattleLogic::Tiles MovementTiles() const override;
    virtual BattleLogic::Tiles MovementTilesPlusCurrentTile() const;
    Generator<Attackable> AttackableTargets() const override;
    Generator<Invalid> InvalidTargets() const override;
    std::vector<Link<BattleLogic::IActiveAbility>> AllAbilities() const override;
    std::vector<Link<BattleLogic::IPassiveAbility>> PassiveAbilities() const override;
    std::vector<Link<BattleLogic::IActiveAbility>> ActiveAbilities() const override;
    std::vector<Link<BattleLogic::BaseUnit>> DecimateUnits() const override;
    BattleLogic::Tiles BattlefieldControlTiles() const override;
    Predictions GetDamagePredictionTargets(Link<BattleLogic::IActiveAbility> ability, Link<BattleLogic::ITile> tile,
                                           Link<BattleLogic::ITile> targetTile) const override;
    Predictions GetCombinedDamagePredictionTargets(Link<BattleLogic::IActiveAbility> ability,
                                                   Link<BattleLogic::ITile> targetTile) const override;
    BattleLogic::DamagePrediction GetSelfDamagePrediction(Link<BattleLogic::ITile> tile) const override;
    BattleLogic::Tiles ZoneOfTerror() const override;
    bool IsSpawnedFromAbility() const override { return _isSpawnedFromAbility; }
    void SetIsSpawnedFromAbility(bool isSpawned) { _isSpawnedFromAbility = isSpawned; }

protected:
    BattleLogic::BaseDizaGame& game;
    BattleLogic::BaseUnit& unit;
    Ptr<const BattleLogic::IUnitStats> statsDef;

    BattleLogic::Board& Board() const { return game.CurrentState().Board(); }

private:
    bool _isSpawnedFromAbility;
};

/// A snapshot of the numbers and buffs of one moment. Movement, targets and predictions are still computed from the
/// current state of the battle.
class UnitVisualInfo final : public UnitVisualInfoQuery {
public:
    UnitVisualInfo(const IUnitVisualInfo& copyFrom, BattleLogic::BaseDizaGame& game, BattleLogic::BaseUnit& unit,
                   Ptr<const BattleLogic::IUnitStats> statsDef);

    void CopyFrom(const IUnitVisualInfo& copyFrom);

    int ResidualHP() const override { return _residualHP; }
    int StackSize() const override { return _stackSize; }
    float AverageDamage() const override { return _averageDamage; }
    bool IsHindered() const override { return _isHindered; }
    std::vector<BuffTypes> Buffs() const override { return _buffs; }
    Generator<Attackable> AttackableTargets() const override;
    Generator<Invalid> InvalidTargets() const override;
    BattleLogic::Tiles BattlefieldControlTiles() const override { return _battlefieldControlTiles; }
    BattleLogic::Tiles ZoneOfTerror() const override { return Now().ZoneOfTerror(); }

private:
    UnitVisualInfoQuery Now() const { return {game, unit, statsDef, IsSpawnedFromAbility()}; }

    int _residualHP = 0;
    int _stackSize = 0;
    float _averageDamage = 0;
    bool _isHindered = false;
    std::vector<BuffTypes> _buffs;
    BattleLogic::Tiles _battlefieldControlTiles;
};

}  // namespace Diza
