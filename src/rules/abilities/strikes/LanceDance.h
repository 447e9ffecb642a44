#pragma once
#include "rules/abilities/AbilityAction.h"
#include "rules/abilities/strikes/StrikeAbility.h"
#include "rules/definitions/AbilitySOConfig.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/AttackActions.h"
#include "rules/logic/board/MovementBFS.h"
#include "rules/logic/board/TerrainHelpers.h"
#include "rules/logic/board/TileHelpers.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

class LanceDanceSOConfig final : public AbilitySOConfig<IAbilityDefinition, AbilityTypes::LanceDance> {};

/// Swaps places with an enemy and attacks it.
class LanceDance final : public StrikeAbility, public INonCastable {
public:
    LanceDance(SimpleRanged& unit, Ptr<const IAbilityDefinition> definition, DizaBattleState&)
        : StrikeAbility(unit, definition->DamageType), RangedUnit(unit), _attackStrategy(unit) {}

    AbilityTypes Type() const override { return AbilityTypes::LanceDance; }
    std::vector<Link<ITargetable>> ValidCastTiles(ITile& tile, Board& board) override {
        Tiles tiles =
            TileHelpers::AttackableBy(_attackStrategy.Start(tile, RangedUnit.Range(), board), RangedUnit, board);
        std::erase_if(tiles, [&](Link<ITile> reached) { return !reached->GetContent(board)->CanBeRelocated(); });
        return TileHelpers::ContentsOf(tiles, board);
    }
    Tiles ZoneOfTerror(ITile& tile, Board&) override { return {tile.Neighbors().begin(), tile.Neighbors().end()}; }
    Ptr<TileObjectAction> BuildActionTo(ITile&, const Tiles& on, Board& board) override {
        ITile& target = *At(on, 0);
        const Link<BaseUnit> unit = TileHelpers::UnitOn(target, board);
        if (!unit) return {};
        return Cast(target, {Make<SwapAction>(Owner(), *unit), Make<AttackAction>(Owner(), unit, 0, 1, 0, damageType)});
    }
    Predictions AllMinDamagePredictionsOn(ITile& casterTile, Board& board, Link<ITile>) override {
        return PredictEach(ValidCastTiles(casterTile, board), [&](BaseUnit& unit) {
            return Owner().DamagePrediction(unit, {.DamageType = damageType}, unit.CurrentTile(),
                                            Owner().CurrentTile());
        });
    }
    /// Returns the neighbours that can't be moved.
    std::vector<InvalidAction> InvalidCastsFrom(ITile& tile, Board& board) override {
        std::vector<InvalidAction> locked;
        for (int direction = 0; direction < 6; ++direction) {
            const Link<ITile> next = TileHelpers::NeighbourInDirection(tile, static_cast<EdgeDirection>(direction));
            const Link<TileObject> content = next ? next->GetContent(board) : Link<TileObject>();
            if (content && !content->CanBeRelocated()) locked.push_back(InvalidAction::Locked(*next));
        }
        return locked;
    }
    Ptr<IGameStateEvent> EmitEvent(AbilityAction&) override { return EmitWithBatch<LanceDancedEvent>(Owner()); }
    /// Recommends the cast if the unit's position is better than its target's afterwards.
    std::optional<float> ComputeFitness(AbilityAction& action, ITile&, DizaBattleState& state) override {
        const Ptr<SwapAction> swap = At(action.Action->Actions, 0).As<SwapAction>();
        const Ptr<AttackAction> attack = At(action.Action->Actions, 1).As<AttackAction>();
        if (attack->Target->AsEnvironmentUnit()) return {};
        ITile& landing = *swap->With->CurrentTile();
        ITile& origin = *swap->Source->CurrentTile();
        const int32_t damage = attack->MyDamagePrediction(landing, {}).ExpectedValue();
        const float theirs = TerrainHelpers::BenefitOfPosition(origin, state.Board(), attack->Target, damage);
        const float ours = TerrainHelpers::BenefitOfPosition(landing, state.Board(), attack->Attacker, 0);
        if (ours <= theirs) return {};
        return TerrainHelpers::BenefitOfPosition(landing, state.Board(), attack->Target, damage);
    }

private:
    SimpleRanged& RangedUnit;
    AttackBFS _attackStrategy;
};
ABILITY(LanceDance, LanceDance, 6)

}  // namespace BattleLogic
