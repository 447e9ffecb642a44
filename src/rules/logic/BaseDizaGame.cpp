#include "rules/logic/BaseDizaGame.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaGameModelException.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

Link<BaseDizaPlayer> KillThemAllDizaGame::Winner() const {
    Link<BaseDizaPlayer> alive;
    for (const Link<BaseDizaPlayer> player : Players()) {
        if (player->GetUnits().empty()) continue;
        if (alive) return {};
        alive = player;
    }
    return alive ? alive : Link<BaseDizaPlayer>(CurrentState().CurrentPlayer());
}

Link<SimpleMelee> ProtectUnit::Protegee() const {
    for (const Link<BaseDizaPlayer> player : Players())
        for (const Link<TileObject> unit : player->GetUnits())
            if (const Link<SimpleMelee> melee = unit.As<SimpleMelee>(); melee && melee->Name() == ProtegeeName)
                return melee;
    return {};
}

Link<BaseDizaPlayer> ProtectUnit::Winner() const {
    const Link<SimpleMelee> protegee = Protegee();
    if (!protegee || protegee->DamageSystem().IsDead()) {
        if (Players().size() < 2) throw DizaGameModelException("Nobody is left to win against the protected unit");
        return Players()[1];
    }
    if (CurrentState().CurrentTurn() < TurnsToSurvive) return KillThemAllDizaGame::Winner();
    return protegee->Owner();
}

double GameResult::MatchValue() const {
    if (IterationsLeft == 0) return 0;
    const double value = 1 - 1.0 / IterationsLeft;
    return Won ? value : -value;
}

}  // namespace BattleLogic
