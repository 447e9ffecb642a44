#pragma once
#include "battle/view/BattleEventVisualizer.h"
#include "battle/view/abilities/AbilityViewConfig.h"
#include "rules/definitions/AbilityDefinitions.h"
#include "rules/events/AbilityAttackEvents.h"
#include "rules/events/AreaEvents.h"
#include "rules/events/AttackSkillEvents.h"
#include "rules/events/CaptureEvents.h"
#include "rules/events/ChoreographyEvents.h"
#include "rules/events/EffectEvents.h"
#include "rules/events/IlluminatingCascadeEvent.h"
#include "rules/events/MortarEvent.h"
#include "rules/events/PassiveAuraEvent.h"
#include "rules/events/TreeEvents.h"
#include "rules/events/TurnEvents.h"
#include "rules/events/UnitEvents.h"
#include "rules/logic/units/BaseUnit.h"

/// Shows the events of a battle. A handler runs while the rules act, and queues steps that run later. The steps are
/// destroyed together with the visualizer, so their callbacks may hold it, and any view, by reference.
namespace Diza::ShownEvents {

using namespace BattleLogic;
using Visualizer = BattleEventVisualizer;
using GameEvent = Ptr<IGameStateEvent>;
using GameEvents = std::vector<GameEvent>;

// turnEvents.cpp
void Show(const Ptr<SequenceEvent>& event, Visualizer& visualizer);
void Show(const Ptr<GenericEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ForkEvent>& event, Visualizer& visualizer);
void Show(const Ptr<TurnChangedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<CheckGameEndEvent>& event, Visualizer& visualizer);
void Show(const Ptr<GameEndedEvent>& event, Visualizer& visualizer);

// unitEvents.cpp
void Show(const Ptr<UnitMovedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<UnitAddedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<UnitRemovedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<UnitSpawnedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<CollectItemEvent>& event, Visualizer& visualizer);
void Show(const Ptr<TreePlantedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<TreeHealedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<TreeCorruptedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<MortarEvent>& event, Visualizer& visualizer);

// effectEvents.cpp
void Show(const Ptr<DamageReceivedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<HealEffectEvent>& event, Visualizer& visualizer);
void Show(const Ptr<FireEffectActivatedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<FireEffectDeactivatedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<RainOfFireEvent>& event, Visualizer& visualizer);
void Show(const Ptr<BuffChangedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<BonusPostMultiplierChangedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<UnitVfxWithDurationEvent>& event, Visualizer& visualizer);
void Show(const Ptr<UnitHitVfxQueuingEvent>& event, Visualizer& visualizer);
void Show(const Ptr<VfxTriggerEvent>& event, Visualizer& visualizer);

// attackEvents.cpp
void Show(const Ptr<UnitAttackedEvent>& event, Visualizer& visualizer);
void Show(const Ptr<CounteredEvent>& event, Visualizer& visualizer);
void Show(const Ptr<VfxAttackEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ChainLightingEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ImpaleEvent>& event, Visualizer& visualizer);
void Show(const Ptr<MonsterSlayerEvent>& event, Visualizer& visualizer);
void Show(const Ptr<DeviousStrikeEvent>& event, Visualizer& visualizer);
void Show(const Ptr<WeaknessEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ReturnToDustEvent>& event, Visualizer& visualizer);
void Show(const Ptr<LockEvent>& event, Visualizer& visualizer);
void Show(const Ptr<DevourEvent>& event, Visualizer& visualizer);
void Show(const Ptr<CripplingShotEvent>& event, Visualizer& visualizer);
void Show(const Ptr<DualShotEvent>& event, Visualizer& visualizer);
void Show(const Ptr<RetributionEvent>& event, Visualizer& visualizer);
void Show(const Ptr<PushedBackEvent>& event, Visualizer& visualizer);
void Show(const Ptr<LanceDancedEvent>& event, Visualizer& visualizer);

// areaEvents.cpp
void Show(const Ptr<SlamEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ExplodeEvent>& event, Visualizer& visualizer);
void Show(const Ptr<FuriousWhirlwindEvent>& event, Visualizer& visualizer);
void Show(const Ptr<NovaEvent>& event, Visualizer& visualizer);
void Show(const Ptr<MultiTargetsAttackEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ThroughShotEvent>& event, Visualizer& visualizer);

// spellEvents.cpp
void Show(const Ptr<CastSpellEvent>& event, Visualizer& visualizer);
void Show(const Ptr<PurifyingLightEvent>& event, Visualizer& visualizer);
void Show(const Ptr<PullOfTheGraveEvent>& event, Visualizer& visualizer);
void Show(const Ptr<UnholyRiftEvent>& event, Visualizer& visualizer);
void Show(const Ptr<SoulTradeEvent>& event, Visualizer& visualizer);
void Show(const Ptr<IlluminatingCascadeEvent>& event, Visualizer& visualizer);

// passiveEvents.cpp
void Show(const Ptr<PassiveAuraEvent>& event, Visualizer& visualizer);
void Show(const Ptr<WeAreLegionEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ReignInBloodEvent>& event, Visualizer& visualizer);
void Show(const Ptr<SunLanceEvent>& event, Visualizer& visualizer);
void Show(const Ptr<ScarabEvent>& event, Visualizer& visualizer);
void Show(const Ptr<DesecratedPlagueEvent>& event, Visualizer& visualizer);
void Show(const Ptr<UnholyRegenerationEvent>& event, Visualizer& visualizer);
void Show(const Ptr<EternalServitudeEvent>& event, Visualizer& visualizer);
void Show(const Ptr<BloodFrenzyActivatedEvent>& event, Visualizer& visualizer);

// Helpers that several handlers use

/// The values of the animator parameter "InteractionType".
enum Interaction { PlainBlow = 0, SpecialBlow = 2, Cast = 3, SkillBlow = 5 };

void QueueAction(Visualizer& visualizer, Callback action);
/// Queues an action, which is skipped if the unit has no view by then.
void QueueOnView(Visualizer& visualizer, Link<BaseUnit> unit, std::function<void(UnitView&)> action);
void QueueWait(Visualizer& visualizer, float seconds);

/// Shows the events of a batch in order, except those in `shown`, which the caller has shown itself.
void ShowRest(Visualizer& visualizer, const SequenceEvent& batch, const GameEvents& shown = {});
/// Does the same as ShowRest, but skips changes of buffs. It serves abilities that show only their own blows. The
/// consequences of those blows, such as explosions and counters, must still be shown: otherwise their victims would
/// stay on the board.
void ShowConsequences(Visualizer& visualizer, const SequenceEvent& batch, const GameEvents& shown);

template <class E>
GameEvents AllOf(const SequenceEvent& batch) {
    const std::vector<Ptr<E>> found = batch.All<E>();
    return {found.begin(), found.end()};
}

/// Shows the name of an ability as a floating text, now or when its turn in the queue comes.
void AnnounceAbility(UnitView& view, AbilityTypes ability);
void QueueAnnouncement(Visualizer& visualizer, Link<BaseUnit> unit, AbilityTypes ability);
/// Returns a step in which the caster turns to a tile, shows the ability's name and casts. The step is not queued.
Visualizer::Step CastStep(Visualizer& visualizer, Link<BaseUnit> caster, TileView* lookAt, AbilityTypes ability);

IAbilityViewConfig* FindViewConfig(Visualizer& visualizer, const Ptr<const IAbilityDefinition>& definition);
void ReportViewConfig(const IAbilityDefinition& definition, const std::type_info& kind);

/// Returns null and logs an error if the ability has no view configuration of this class. The handler should then show
/// the plain batch, so that the battle goes on.
template <class Config>
const Config* ViewConfig(Visualizer& visualizer, const Ptr<const IAbilityDefinition>& definition) {
    const auto* config = dynamic_cast<const Config*>(FindViewConfig(visualizer, definition));
    if (!config) ReportViewConfig(*definition, typeid(Config));
    return config;
}

}  // namespace Diza::ShownEvents
