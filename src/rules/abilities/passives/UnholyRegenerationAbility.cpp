/*
 * Heals the owner by a share of the damage that its allies take. Initialize subscribes to units
 * joining the side and passes those already present through the same handler, which listens to the
 * damage of each ally. _allyUnits records these subscriptions, so that none is made twice and
 * OnDead can end them. ForeseeHit predicts the same healing for a forecast without changing the
 * battle.
 */
#include "rules/abilities/passives/UnholyRegenerationAbility.h"
#include "rules/abilities/AbilityAction.h"
#include "rules/events/EffectEvents.h"
#include "rules/logic/BaseDizaPlayer.h"
#include <algorithm>

namespace BattleLogic {

UnholyRegenerationAbility::UnholyRegenerationAbility(BaseUnit& unit,
                                                     Ptr<const IUnholyRegenerationDefinition> definition,
                                                     DizaBattleState& state)
    : Ability(unit), _definition(std::move(definition)) {
    PassiveAbilityExtensions::AddPassiveHook(
        unit, [this](DizaBattleState& started) { Initialize(started); }, state);
}

void UnholyRegenerationAbility::Initialize(DizaBattleState&) {
    BaseDizaPlayer& side = *Owner().Owner();
    side.OnUnitAdded.Add(this, &UnholyRegenerationAbility::OwnerOnUnitAdded);
    for (const Link<TileObject> unit : side.GetUnits()) OwnerOnUnitAdded(*unit);
    Owner().OnRemoveFromBoardEventHandler.AddAction(this, &UnholyRegenerationAbility::OnDead);
}

void UnholyRegenerationAbility::OwnerOnUnitAdded(TileObject& object) {
    const Link<BaseUnit> unit = object.AsUnit();
    // The owner's own damage doesn't heal it. The search keeps an ally from being subscribed
    // twice, which would double the healing.
    if (!unit || unit == &Owner() || std::find(_allyUnits.begin(), _allyUnits.end(), unit) != _allyUnits.end()) return;
    _allyUnits.push_back(unit);
    unit->OnAfterTakenDamage.Add(this, &UnholyRegenerationAbility::OnAllyDamaged);
}

void UnholyRegenerationAbility::OnAllyDamaged(BaseUnit&, int damage) {
    if (!Owner().ExistsOnBoard()) return;  // allies that joined after the owner's death
    Owner().Heal(HealedBy(damage));
    Owner().Report<UnholyRegenerationEvent>(_definition, Owner());
}

// Rounds down: a share of 0.25 heals 7 for 30 damage and nothing for 3. Shared by the real healing
// and the forecast so that both round alike.
int32_t UnholyRegenerationAbility::HealedBy(int32_t damage) const {
    const float healed = _definition->RegenPercentage * static_cast<float>(damage);
    return FloorToInt(healed);
}

void UnholyRegenerationAbility::ForeseeHit(Forecast& forecast, BaseUnit& victim, Link<BaseUnit>,
                                           const DamagePrediction& loss) {
    // The predicted loss is limited to the victim's HP, as a unit can't lose more than it has.
    // With a share of 0.25, a loss of 20 to 60 and a victim at 40 HP, the forecast is 5 to 10.
    if (std::ranges::count(_allyUnits, Link<BaseUnit>(victim)) && Owner().ExistsOnBoard())
        forecast.Heal(Owner(), HealedBy(std::min(loss.Min, victim.HP())), HealedBy(std::min(loss.Max, victim.HP())));
}

void UnholyRegenerationAbility::OnDead() {
    for (const Link<BaseUnit> unit : _allyUnits)
        unit->OnAfterTakenDamage.Remove(this, &UnholyRegenerationAbility::OnAllyDamaged);
    _allyUnits.clear();
}

}  // namespace BattleLogic
