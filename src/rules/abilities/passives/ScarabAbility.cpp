/*
 * Drives a scarab that depends on the unit that spawned it, its caster. One turn event selects a
 * scarab, and the following one makes each scarab vanish, transform or heal its caster.
 * Transforming removes the scarab and spawns a regiment on its tile, with its kind and size
 * derived from the units of the caster's side. The removal handler ends the turn subscriptions and
 * reports the cause stored in _dyingCause, so the cause has to be set before the unit is removed.
 */
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/abilities/regiments.h"
#include "rules/definitions/IMetaGameUnitContext.h"
#include "rules/logic/BaseDizaPlayer.h"
#include "rules/logic/DizaBattleState.h"
#include "rules/logic/actions/SpawnActions.h"

namespace BattleLogic {

ScarabAbility::ScarabAbility(BaseUnit& unit, BaseUnit& caster, DizaBattleState& state,
                             Ptr<const IScarabAbilityDefinition> definition, IUnitDefinitionFactory& definitionFactory,
                             IBattleUnitFactory& unitFactory, Ptr<const IBattleConfig> config)
    : Ability(unit),
      _caster(caster),
      _state(state),
      _definition(std::move(definition)),
      _definitionFactory(definitionFactory),
      _unitFactory(unitFactory),
      _config(std::move(config)) {}

void ScarabAbility::Initialize() {
    _state.OnTurnChangedEventHandler.AddAction(this, &ScarabAbility::OnTurnChanged);
    _state.OnTurnWillChangeEventHandler.AddAction(this, &ScarabAbility::OnTurnWillChange);
    Owner().OnRemoveFromBoardEventHandler.AddAction(this, &ScarabAbility::OnDead);
}

bool ScarabAbility::IsItsTurn(const DizaBattleState& state) const {
    return Owner().ExistsOnBoard() && _caster.Owner() == &state.CurrentPlayer();
}

// Selects in a separate, earlier event because OnTurnChanged removes scarabs. If each scarab
// selected there, the list could shrink between two of them and they would disagree.
void ScarabAbility::OnTurnWillChange(DizaBattleState& state) {
    if (!IsItsTurn(state)) return;
    // Each scarab computes the same choice.
    std::vector<Link<BaseUnit>> scarabs;
    // Takes in every scarab of the side, whichever caster it serves.
    for (const Link<TileObject> object : Owner().Owner()->GetUnits())
        if (const Link<BaseUnit> unit = object->AsUnit(); unit && unit->FindAbility<ScarabAbility>())
            scarabs.push_back(unit);
    // On turn 7 with three scarabs, 7 % 3 = 1 selects the second one.
    _selectedUnit = scarabs[static_cast<size_t>(state.CurrentTurn()) % scarabs.size()];
}

void ScarabAbility::OnTurnChanged(DizaBattleState& state) {
    if (!IsItsTurn(state)) return;
    // A scarab doesn't outlive its caster: this check comes first, so even the selected scarab
    // vanishes without transforming.
    if (_caster.HP() < 1)
        Owner().RemoveUnit();
    else if (_selectedUnit == &Owner() && !_definition->SpawnDefinitions.empty())
        Transform();
    else
        Heal();
}

void ScarabAbility::OnDead() {
    _state.OnTurnChangedEventHandler.RemoveAction(this, &ScarabAbility::OnTurnChanged);
    _state.OnTurnWillChangeEventHandler.RemoveAction(this, &ScarabAbility::OnTurnWillChange);
    // The caster reports the event, as the scarab itself is leaving the board.
    _caster.Report<ScarabEvent>(Owner(), _definition, _dyingCause, Link<BaseUnit>());
}

// The connection event and the events of the healing are collected in one batch and emitted
// together as a fork. Without a dispatcher the healing still takes place, only unreported.
void ScarabAbility::Heal() {
    const Link<GameStateEventDispatcher> dispatcher = _state.EventDispatcher();
    const BatchGuard guard(dispatcher);
    if (dispatcher) {
        dispatcher->StartBatching();
        dispatcher->Emit<ScarabEvent>(Owner(), _definition, ScarabEvent::EventType::HealConnection, _caster);
    }
    HealByShare(_caster, _definition->HealingPercentage, dispatcher);
    if (dispatcher) dispatcher->Emit<ForkEvent>(dispatcher->StopBatching()->Events, 0.3f);
}

// The spawned regiment

void ScarabAbility::Transform() {
    // The tile is read while the scarab still stands on it, and the scarab is removed before the
    // spawn so that the tile is free. This ability must outlive the removal, because the spawn
    // action calls back into it.
    ITile& tile = *Owner().CurrentTile();
    _dyingCause = ScarabEvent::EventType::Transform;
    Owner().RemoveUnit();
    SpawnUnitAction(
        *_caster.Owner(), [this] { return InstantiateNewUnit(); }, tile, *this)
        .Apply(_state);
}

// The modifier scales the computed stack size, the fraction is dropped and at least 1 remains. A
// modifier of 0.5 turns a size of 5 into 2.5 and then 2, and a size of 1 into 0.5, 0 and finally
// 1.
Link<BaseUnit> ScarabAbility::InstantiateNewUnit() {
    const ISpawnedRegimentDefinition& chosen = ChooseRegiment();
    const float stack = _definition->SpawnStackSizeModifier *
                        static_cast<float>(CalculateStackSize(*_caster.Owner(), chosen.BaseScore));
    // Kept in a member so that UnitDefinition can return it from now on.
    _unitDefinition = Resized(*_definitionFactory.getUnitDefinition(chosen.RegimentId, chosen.RegimentLevel, true),
                              std::max(Truncate(stack), 1), chosen.RegimentLevel);
    BaseUnit& unit = _unitFactory.GetUnit({}, _state, {}, _unitDefinition, _config, _state.EventDispatcher());
    unit.FinishTurn();
    return unit;
}

// Prefers regiments whose star level equals the side's average and falls back to the whole list if
// none does. The result refers to an entry of _definition, so it is valid as long as that is.
const ISpawnedRegimentDefinition& ScarabAbility::ChooseRegiment() const {
    const auto& regiments = _definition->SpawnDefinitions;
    const int starLevel = CalculateAverageStarLevel(*_caster.Owner());
    std::vector<const ISpawnedRegimentDefinition*> choices;
    for (const ISpawnedRegimentDefinition& regiment : regiments)
        if (regiment.StarLevel == starLevel) choices.push_back(&regiment);
    DetRNG chance = _state.RNG;  // a copy: the choice is the same in a replay, and draws nothing from the battle
    if (choices.empty()) return regiments[chance.Next(static_cast<int>(regiments.size()))];
    return *choices[chance.Next(static_cast<int>(choices.size()))];
}

// Star levels 2, 3 and 3 average 2.67 and give 3. The caster counts here, unlike in
// CalculateStackSize. A side without units gives 0.
int ScarabAbility::CalculateAverageStarLevel(const BaseDizaPlayer& player) const {
    int sum = 0, count = 0;
    for (const Link<TileObject> object : player.GetUnits()) {
        const Link<BaseUnit> unit = object->AsUnit();
        if (!unit) continue;
        sum += StarLevelOf(*unit);
        ++count;
    }
    if (count == 0) return 0;
    const float average = static_cast<float>(sum) / static_cast<float>(count);
    return RoundToInt(average);
}

// Finds how many units of the base score match the average score of the caster's allies, rounded
// up. Scores of 300 and 500 average 400, and with a base score of 150 that is 2.67, so the size is
// 3.
int ScarabAbility::CalculateStackSize(const BaseDizaPlayer& player, float baseScore) const {
    double sum = 0;
    int count = 0;
    for (const Link<TileObject> object : player.GetUnits()) {
        const Link<BaseUnit> unit = object->AsUnit();
        if (!unit || unit == &_caster) continue;
        sum += ScoreOf(*unit);
        ++count;
    }
    // Avoids a division by zero when the caster has no allies or the base score isn't positive.
    if (count == 0 || baseScore <= 0) return 1;
    const float size = static_cast<float>(sum) / static_cast<float>(count) / baseScore;
    return std::max(CeilToInt(size), 1);
}

}  // namespace BattleLogic
