/*
 * Turns the batch of a mortar shot into a list of hits, one for each attacked unit or empty tile.
 * Other events stay in the batch only.
 */
#include "rules/events/MortarEvent.h"
#include "rules/events/AttackEvents.h"
#include "rules/logic/units/BaseUnit.h"

namespace BattleLogic {

MortarEvent::MortarEvent(BaseUnit& caster, ITile& target, Ptr<SequenceEvent> events, bool waitsForReload)
    : Events(std::move(events)), Attacker(&caster), Target(&target), WaitsForReload(waitsForReload) {
    // Reads the member, since the parameter events has been moved from.
    for (const Ptr<IGameStateEvent>& event : Events->Events) {
        if (Ptr<UnitAttackedEvent> attack = event.As<UnitAttackedEvent>()) {
            // The tile is the defender's at this moment. Without one the hit is still listed, but
            // never as the main hit.
            const Link<ITile> tile = attack->Defender->CurrentTile();
            const bool isMainHit = tile && tile->IsSamePlace(target);
            // The main hit goes to the front and the rest keep their order: a side hit A, the main
            // hit M and a miss E become M, A, E.
            Hits.insert(isMainHit ? Hits.begin() : Hits.end(), {tile, std::move(attack)});
        } else if (const Ptr<AttackedEmptyTileEvent> miss = event.As<AttackedEmptyTileEvent>()) {
            Hits.push_back({miss->Tile, {}});
        }
    }
}

}  // namespace BattleLogic
