#include "support/rules/Transcript.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"
#include "support/rules/SmallBattle.h"

namespace BattleLogic {

namespace {

std::string Place(Link<ITile> tile) {
    return tile ? " (" + std::to_string(tile->X()) + ',' + std::to_string(tile->Y()) + ')' : " nowhere";
}
std::string Place(Link<BaseUnit> unit) { return unit ? Place(unit->CurrentTile()) : " nobody"; }

std::string Parts(const DamagePartList& parts) {
    std::string text;
    for (const DamagePart& part : parts) {
        text += ' ' + std::string(NameOf(part.Type())) + '=';
        text += part.Percentage() == 0 ? std::to_string(part.Amount())
                                       : Format("{0}%", {std::lround(100 * part.Percentage())});
    }
    return text;
}

}  // namespace

void Transcript::Write(const IGameStateEvent& event, int depth) {
    _text += std::string(2 * depth, ' ') + ClassOf(event);

    std::vector<std::span<const Ptr<IGameStateEvent>>> inside;
    if (const auto* batch = dynamic_cast<const SequenceEvent*>(&event)) {
        inside.push_back(batch->Events);
    } else if (const auto* turn = dynamic_cast<const TurnChangedEvent*>(&event)) {
        inside.push_back(turn->Events->Events);
    } else if (const auto* shot = dynamic_cast<const ThroughShotEvent*>(&event)) {
        inside.push_back(shot->SequenceEvent->Events);
    } else if (const auto* lightning = dynamic_cast<const ChainLightingEvent*>(&event)) {
        inside.assign(lightning->Events.begin(), lightning->Events.end());
    } else if (const auto* moved = dynamic_cast<const UnitMovedEvent*>(&event)) {
        for (const Link<ITile> tile : moved->Path) _text += Place(tile);
    } else if (const auto* attacked = dynamic_cast<const UnitAttackedEvent*>(&event)) {
        _text += Place(attacked->Attacker) + Place(attacked->Defender) + ' ' + std::to_string(attacked->Damage) +
                 (attacked->DefenderDied ? " dead" : "") + Parts(attacked->DamageParts);
    } else if (const auto* received = dynamic_cast<const DamageReceivedEvent*>(&event)) {
        _text += Place(received->Defender) + ' ' + std::to_string(received->Damage) +
                 (received->DefenderDied ? " dead" : "") + Parts(received->DamageParts);
    } else if (const auto* healed = dynamic_cast<const HealEffectEvent*>(&event)) {
        _text += Place(healed->Unit) + ' ' + std::to_string(healed->Hitpoints) + ' ' + std::to_string(healed->Soldiers);
    } else if (const auto* removable = dynamic_cast<const IRemovableEvent*>(&event)) {
        _text += Place(removable->Tile());
    }
    _text += '\n';
    for (const auto batch : inside)
        for (const Ptr<IGameStateEvent>& inner : batch) Write(*inner, depth + 1);
}

}  // namespace BattleLogic
