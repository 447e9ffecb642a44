#include "rules/abilities/attacks/PiercingDualShot.h"
#include "rules/abilities/attacks/PiercingShotAttackAction.h"
#include "rules/abilities/strikes/DualShot.h"
#include "rules/logic/actions/Forecast.h"
#include "rules/logic/units/SimpleRanged.h"

namespace BattleLogic {

Ptr<TileObjectAction> PiercingDualShot::BuildActionTo(ITile& from, const Tiles& to, Board& board) {
    ITile& target = *At(to, 0);
    const Link<ITile> end = TargetsFromCenter(from, target).back();
    Units first = GetAffectedUnits(from, *end, board);
    if (first.empty()) return {};
    SequenceAction::List attacks = AttacksOn(first, 1, Definition().DamageType);

    Units second;
    if (const Link<BaseUnit> unit = DualShot::SecondTarget(Ranged(), target, board)) {
        second = GetAffectedUnits(from, *TargetsFromCenter(from, *unit->CurrentTile()).back(), board);
        const SequenceAction::List more = AttacksOn(second, DamageMultiplier(), BattleLogic::DamageType::Physical);
        attacks.insert(attacks.end(), more.begin(), more.end());
    }
    return Make<PiercingShotAttackAction>(Ranged(), end, *this, Make<SequenceAction>(std::move(attacks), Ranged()),
                                          std::move(first), std::move(second), DamageMultiplier(),
                                          Definition().DamageType, true);
}

void PiercingDualShot::Foresee(Forecast& forecast, ITile& from, ITile& target, Board& board) {
    const auto shoot = [&](ITile& at, bool isCertain) {
        const auto shot = PiercingShotAbility::BuildActionTo(from, {at}, board).As<PiercingShotAttackAction>();
        if (shot) shot->ForeseeLine(forecast, shot->PrimaryTargets(), isCertain);
    };
    shoot(target, true);
    const auto others = DualShot::SecondTargets(Ranged(), target, board);
    for (const Link<BaseUnit> second : others) shoot(*second->CurrentTile(), others.size() == 1);
}

PiercingPassiveAbility::PiercingPassiveAbility(SimpleRanged& unit,
                                               Ptr<const IPiercingPassiveAbilityDefinition> definition,
                                               DizaBattleState&)
    : Ability(unit), DamageMultiplier(definition->DamageMultiplier) {}

}  // namespace BattleLogic
