/*
 * Maps each kind of ability to the C++ class that implements it, and creates abilities from that
 * map. A single constant table holds, for each listed kind, the class, whether it is active,
 * whether it takes parameters of its own, and a function that constructs it. Queries read the
 * table; creation looks up the kind, checks it against the request, and then runs the function,
 * which checks the unit and the parameters before it makes anything. Broken rules are reported as
 * DizaGameModelException, while some of the queries answer with null, false or None instead.
 */
#include "battle/abilities/AbilitiesManager.h"
#include "battle/abilities/attacks/AttackAbility.h"
#include "battle/abilities/attacks/AttackAndSpawnAbility.h"
#include "battle/abilities/attacks/LightningAttackAbility.h"
#include "battle/abilities/attacks/MortarAbility.h"
#include "battle/abilities/attacks/PiercingAttackAbility.h"
#include "battle/abilities/attacks/PiercingDualShot.h"
#include "battle/abilities/attacks/ThroughShotAbility.h"
#include "battle/abilities/auras/DivinePresenceAbility.h"
#include "battle/abilities/auras/HealingPresence.h"
#include "battle/abilities/auras/SandStormAbility.h"
#include "battle/abilities/auras/TaintingPresenceAbility.h"
#include "battle/abilities/auras/TileAuraAbility.h"
#include "battle/abilities/passives/BirdAttackAbility.h"
#include "battle/abilities/passives/CounterShockAbility.h"
#include "battle/abilities/passives/DamagePassives.h"
#include "battle/abilities/passives/DesecratedPlagueAbility.h"
#include "battle/abilities/passives/ExplodeOnDeath.h"
#include "battle/abilities/passives/MovementPassives.h"
#include "battle/abilities/passives/OrcGadgeteer.h"
#include "battle/abilities/passives/ReignInBloodAbility.h"
#include "battle/abilities/passives/ScarabAbility.h"
#include "battle/abilities/passives/ShieldOfLightAbility.h"
#include "battle/abilities/passives/UnholyRegenerationAbility.h"
#include "battle/abilities/spells/IlluminatingCascadeAbility.h"
#include "battle/abilities/spells/Nova.h"
#include "battle/abilities/spells/PlantTreeAbility.h"
#include "battle/abilities/spells/PullOfTheGraveAbility.h"
#include "battle/abilities/spells/PurifyingLightAbility.h"
#include "battle/abilities/spells/RainOfFire.h"
#include "battle/abilities/spells/ReturnToDustAbility.h"
#include "battle/abilities/spells/SoulTradeAbility.h"
#include "battle/abilities/spells/SunLanceAbility.h"
#include "battle/abilities/spells/UnholyRiftAbility.h"
#include "battle/abilities/strikes/CripplingShotAbility.h"
#include "battle/abilities/strikes/DeviousStrikeAbility.h"
#include "battle/abilities/strikes/DevourAbility.h"
#include "battle/abilities/strikes/DualShot.h"
#include "battle/abilities/strikes/EternalJavelinAbility.h"
#include "battle/abilities/strikes/FuriousWhirlwindAbility.h"
#include "battle/abilities/strikes/ImpaleAbility.h"
#include "battle/abilities/strikes/LanceDance.h"
#include "battle/abilities/strikes/LockAbility.h"
#include "battle/abilities/strikes/MonsterSlayerAbility.h"
#include "battle/abilities/strikes/PushBack.h"
#include "battle/abilities/strikes/Retribution.h"
#include "battle/abilities/strikes/SlamAbility.h"
#include "battle/abilities/strikes/SlaughterAbility.h"
#include "battle/abilities/strikes/WeaknessAbility.h"
#include "battle/logic/DizaGameModelException.h"

namespace BattleLogic {

namespace {

// One row of the table. It keeps a pointer because std::type_info can't be copied; the objects
// that typeid refers to live until the program ends. A null make marks a class that can't be built
// from a unit, parameters and state alone.
struct AbilityClass {
    const std::type_info* type;
    bool isActive;
    bool needsParameters;
    IAbility& (*make)(BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state);
};

// Puts the readable class name in front of the reason, so reasons are written as the rest of a
// sentence. Being [[noreturn]], it lets the code after a failed check rely on that check.
[[noreturn]] void Refuse(const std::type_info& ability, const std::string& reason) {
    throw DizaGameModelException(ReadableName(ability.name()) + " " + reason);
}

// Applied to a reference to a polymorphic class, typeid gives the class of the object itself, so
// the message can name the parameters that were really passed.
std::string ClassOf(const IAbilityDefinition& definition) { return ReadableName(typeid(definition).name()); }

/// An ability that its constructor makes from a unit, parameters and the battle's state: its class, the class of its
/// unit and the class of its parameters.
template <class A, class Unit, class Definition>
AbilityClass Made() {
    // The flags follow from the types, so a row can't contradict its class. Naming plain
    // IAbilityDefinition means that the ability has no parameters of its own: PhysicalAttack gets
    // needsParameters = false, LightningNova with INovaDefinition gets true. The lambda captures
    // nothing, which lets it be stored as a plain function pointer; the three classes are fixed in
    // it by the template.
    return {&typeid(A), std::is_base_of_v<IActiveAbility, A>, !std::is_same_v<Definition, IAbilityDefinition>,
            [](BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state) -> IAbility& {
                // The table's function has one signature for all abilities, so the specific unit
                // class must be recovered here. RainOfFire, for example, asks for a SimpleRanged
                // and refuses a unit that isn't one.
                const Link<Unit> owner = Link<BaseUnit>(unit).As<Unit>();
                if (!owner) Refuse(typeid(A), "cannot belong to " + unit.ToString());
                Ptr<const Definition> parameters = definition.As<const Definition>();
                // Refuses parameters of the wrong class. A null definition passes and reaches the
                // constructor as null parameters, even if needsParameters is true; callers can ask
                // NeedsParameters beforehand.
                if (definition && !parameters) Refuse(typeid(A), "cannot use " + ClassOf(*definition));
                // Reached after both checks, so a refused request leaves no half-made ability
                // among the unit's objects.
                return unit.Objects().Make<A>(*owner, std::move(parameters), state);
            }};
}

/// An ability that needs further constructor arguments. Only the battle factory or other abilities can make it.
template <class A>
AbilityClass MadeElsewhere() {
    // The row still serves the queries by kind and by class, but its null make has Create refuse
    // it and CanCreate return false. The flag for parameters is simply true, since no definition
    // class is named here.
    return {&typeid(A), std::is_base_of_v<IActiveAbility, A>, true, nullptr};
}

// To add a kind of ability, include its header above and add a row: typeid and std::is_base_of_v
// need the complete class. The unit class in the row must be the one that the ability's
// constructor accepts.
const OrderedMap<AbilityTypes, AbilityClass>& Classes() {
    // Built on the first call, so it doesn't depend on the order in which other global objects are
    // initialised. It is never changed afterwards, which keeps references and pointers to its rows
    // valid.
    static const OrderedMap<AbilityTypes, AbilityClass> classes = {
        {AbilityTypes::PhysicalAttack, Made<AttackAbility, SimpleRanged, IAbilityDefinition>()},
        {AbilityTypes::MagicalAttack, Made<MagicalAttackAbility, SimpleRanged, IAbilityDefinition>()},
        {AbilityTypes::PushBack, Made<PushBack, SimpleRanged, IAbilityDefinition>()},
        {AbilityTypes::LanceDance, Made<LanceDance, SimpleRanged, IAbilityDefinition>()},
        {AbilityTypes::LightningNova, Made<Nova, BaseUnit, INovaDefinition>()},
        {AbilityTypes::RainOfFire, Made<RainOfFire, SimpleRanged, IAbilityDefinition>()},
        {AbilityTypes::BattlefieldControl, Made<ZoneOfControl, SimpleRanged, IAbilityDefinition>()},
        {AbilityTypes::Retribution, Made<Retribution, SimpleRanged, IRetributionDefinition>()},
        {AbilityTypes::MortarAbility, Made<MortarAbility, BaseUnit, IMortarDefinition>()},
        {AbilityTypes::ExplodeOnDeath, Made<ExplodeOnDeath, BaseUnit, IExplodeOnDeathDefinition>()},
        {AbilityTypes::DualShot, Made<DualShot, SimpleRanged, IDualShotDefinition>()},
        {AbilityTypes::CripplingShot, Made<CripplingShotAbility, SimpleRanged, ICripplingShotDefinition>()},
        {AbilityTypes::FuriousWhirlwind, Made<FuriousWhirlwindAbility, BaseUnit, IFuriousWhirlwindDefinition>()},
        {AbilityTypes::Rush, Made<RushAbility, BaseUnit, IRushDefinition>()},
        {AbilityTypes::Evasion, Made<EvasionAbility, BaseUnit, IEvasionDefinition>()},
        {AbilityTypes::ProtectedFlanks, Made<ProtectedFlanksAbility, BaseUnit, IProtectedFlanksDefinition>()},
        {AbilityTypes::CounterShock, Made<CounterShockAbility, BaseUnit, ICounterShockDefinition>()},
        {AbilityTypes::LightningAttack, Made<LightningAttackAbility, SimpleRanged, ILightningAttackDefinition>()},
        {AbilityTypes::MonsterSlayer, Made<MonsterSlayerAbility, SimpleRanged, IMonsterSlayerDefinition>()},
        {AbilityTypes::Lock, Made<LockAbility, SimpleRanged, ILockDefinition>()},
        {AbilityTypes::MasterOfPlains, Made<MasterOfPlains, BaseUnit, IMasterOfPlainsDefinition>()},
        {AbilityTypes::OrcGadgeteer, Made<OrcGadgeteer, BaseUnit, IOrcGadgeteerDefinition>()},
        {AbilityTypes::HealingPresence, Made<HealingPresence, BaseUnit, IHealingPresenceDefinition>()},
        {AbilityTypes::TreeOfHealing, Made<TreeOfHealingAbility, SimpleRanged, ITreeOfHealingDefinition>()},
        {AbilityTypes::Devour, Made<DevourAbility, BaseUnit, IDevourDefinition>()},
        {AbilityTypes::Slam, Made<SlamAbility, BaseUnit, ISlamDefinition>()},
        {AbilityTypes::DeviousStrike, Made<DeviousStrikeAbility, BaseUnit, IDeviousStrikeDefinition>()},
        {AbilityTypes::Weakness, Made<WeaknessAbility, BaseUnit, IWeaknessDefinition>()},
        {AbilityTypes::TreeOfCorruption, Made<TreeOfCorruptionAbility, SimpleRanged, ITreeOfCorruptionDefinition>()},
        {AbilityTypes::ThickSkin, Made<ThickSkinAbility, BaseUnit, IThickSkinDefinition>()},
        {AbilityTypes::DeviousStep, Made<DeviousStepAbility, BaseUnit, IDeviousStepDefinition>()},
        {AbilityTypes::MagicalAura, Made<MagicalAuraAbility, BaseUnit, IMagicalAuraDefinition>()},
        {AbilityTypes::BloodFrenzy, Made<BloodFrenzyAbility, BaseUnit, IBloodFrenzyDefinition>()},
        {AbilityTypes::TaintingPresence, Made<TaintingPresenceAbility, BaseUnit, ITaintingPresenceDefinition>()},
        {AbilityTypes::EmbraceThePain, Made<EmbraceThePain, BaseUnit, IEmbraceThePainDefinition>()},
        {AbilityTypes::Impale, Made<ImpaleAbility, BaseUnit, IImpaleDefinition>()},
        {AbilityTypes::Goblinschreck, MadeElsewhere<GoblinschreckAbility>()},
        {AbilityTypes::PurifyingLight, Made<PurifyingLightAbility, BaseUnit, IPurifyingLightDefinition>()},
        {AbilityTypes::BirdAttack, Made<BirdAttackAbility, BaseUnit, IBirdAttackDefinition>()},
        {AbilityTypes::BreakingThrough, Made<BreakingThroughAbility, BaseUnit, IAbilityDefinition>()},
        {AbilityTypes::ThroughShot, Made<ThroughShotAbility, BaseUnit, IThroughShotDefinition>()},
        {AbilityTypes::RestlessMarch, Made<RestlessMarchAbility, BaseUnit, IAbilityDefinition>()},
        {AbilityTypes::SoulTrade, Made<SoulTradeAbility, SimpleRanged, ISoulTradeDefinition>()},
        {AbilityTypes::UnholyRegeneration, Made<UnholyRegenerationAbility, BaseUnit, IUnholyRegenerationDefinition>()},
        {AbilityTypes::ReignInBlood, Made<ReignInBloodAbility, BaseUnit, IReignInBloodDefinition>()},
        {AbilityTypes::ReturnToDust, Made<ReturnToDustAbility, SimpleRanged, IReturnToDustDefinition>()},
        {AbilityTypes::EternalServitude, Made<EternalServitudeAbility, BaseUnit, IEternalServitudeDefinition>()},
        {AbilityTypes::EternalJavelin, Made<EternalJavelinAbility, SimpleRanged, IEternalJavelinDefinition>()},
        {AbilityTypes::WeAreLegion, Made<WeAreLegionAbility, BaseUnit, IWeAreLegionDefinition>()},
        {AbilityTypes::UnholyRift, MadeElsewhere<UnholyRiftAbility>()},
        {AbilityTypes::GraveSilence, Made<GraveSilenceAbility, BaseUnit, IPurifyingLightDefinition>()},
        {AbilityTypes::IlluminatingCascade,
         Made<IlluminatingCascadeAbility, SimpleRanged, IIlluminatingCascadeDefinition>()},
        {AbilityTypes::DivinePresence, Made<DivinePresenceAbility, BaseUnit, IDivinePresenceDefinition>()},
        {AbilityTypes::PiercingPassive,
         Made<PiercingPassiveAbility, SimpleRanged, IPiercingPassiveAbilityDefinition>()},
        {AbilityTypes::PiercingAttackAbility,
         Made<PiercingAttackAbility, SimpleRanged, IPiercingPassiveAbilityDefinition>()},
        {AbilityTypes::PiercingDualShot, Made<PiercingDualShot, SimpleRanged, IPiercingPassiveAbilityDefinition>()},
        {AbilityTypes::PullOfTheGrave, Made<PullOfTheGraveAbility, SimpleRanged, IPullOfTheGraveDefinition>()},
        {AbilityTypes::SandStorm, Made<SandStormAbility, BaseUnit, ISandStormDefinition>()},
        {AbilityTypes::SunLance, Made<SunLanceAbility, SimpleRanged, ISunLanceDefinition>()},
        {AbilityTypes::ShieldOfLight, Made<ShieldOfLightAbility, BaseUnit, IShieldOfLightDefinition>()},
        {AbilityTypes::Slaughter, MadeElsewhere<SlaughterAbility>()},
        {AbilityTypes::Scarab, MadeElsewhere<ScarabAbility>()},
        {AbilityTypes::DesecratedPlague, MadeElsewhere<DesecratedPlagueAbility>()},
    };
    return classes;
}

// The strict lookup, for callers that can't go on without a row. The message has the number as
// well as the name, which helps when a value was cast from an integer. Functions that treat a
// missing kind as a normal answer call Find themselves.
const AbilityClass& Get(AbilityTypes type) {
    if (const AbilityClass* found = Classes().Find(type)) return *found;
    throw DizaGameModelException("There is no ability of kind " + std::to_string(static_cast<int>(type)) + " " +
                                 std::string(NameOf(type)));
}

// Shared by the two public creation functions; `active` says which of them is asking. The checks
// run from the general to the specific: the kind must be listed, be of the requested sort and have
// a make function. Unit and parameters are checked last, inside make.
IAbility& Create(AbilityTypes type, bool active, BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition,
                 DizaBattleState& state) {
    const AbilityClass& ability = Get(type);
    // Compared before anything is built, so asking for a passive ability through
    // CreateActiveAbility throws without adding an object to the unit.
    if (ability.isActive != active) Refuse(*ability.type, active ? "is not an active ability" : "is not passive");
    // Kinds listed with MadeElsewhere, such as Scarab or Slaughter, stop here. Calling their null
    // function pointer would be undefined behaviour.
    if (!ability.make) Refuse(*ability.type, "needs more than parameters");
    return ability.make(unit, definition, state);
}

}  // namespace

// Counts through the enum's values and not through the table, so a kind in the result need not
// have a row. Ask CanCreate or GetAbilityType before passing one to a function that throws for
// unlisted kinds.
std::vector<AbilityTypes> AbilitiesManager::GetAllAbilitiyTypes() {
    std::vector<AbilityTypes> types;
    // Relies on the enum's values running from 0 without gaps up to Last, which is itself left
    // out.
    for (int value = 0; value < static_cast<int>(AbilityTypes::Last); ++value)
        types.push_back(static_cast<AbilityTypes>(value));
    return types;
}

// Returns null for a kind without a row. Kinds that are made elsewhere do have a class here, so a
// result that isn't null doesn't mean that CreateActiveAbility or CreatePassiveAbility can make
// it.
const std::type_info* AbilitiesManager::GetAbilityType(AbilityTypes ability) {
    const AbilityClass* found = Classes().Find(ability);
    return found ? found->type : nullptr;
}

// The reverse lookup, which walks through the rows and compares exact classes: a class derived
// from a listed one isn't recognised as its base and gives None. If two rows shared a class, the
// first one met would win, so give each kind a class of its own.
AbilityTypes AbilitiesManager::GetAbilityEnum(const std::type_info& abilityClass) {
    for (const auto& [kind, ability] : Classes())
        if (*ability.type == abilityClass) return kind;
    return AbilityTypes::None;
}

// True if the row has a make function. It doesn't promise success: creation can still throw for
// the wrong sort of ability, an unsuitable unit or parameters of another class.
bool AbilitiesManager::CanCreate(AbilityTypes abilityType) {
    const AbilityClass* found = Classes().Find(abilityType);
    return found && found->make;
}

// Throws for a kind without a row, unlike CanCreate, which returns false. Check it first when the
// kind may be unlisted, to choose between the two creation functions.
bool AbilitiesManager::IsActiveAbility(AbilityTypes abilityType) { return Get(abilityType).isActive; }

// Also throws for an unlisted kind. True means that the row names a definition class of its own,
// or that the ability is made elsewhere.
bool AbilitiesManager::NeedsParameters(AbilityTypes abilityType) { return Get(abilityType).needsParameters; }

IActiveAbility& AbilitiesManager::CreateActiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                      const Ptr<const IAbilityDefinition>& definition,
                                                      DizaBattleState& state) {
    // Create has already compared isActive, which was derived from IActiveAbility, so this cast
    // fits the object. The ability was made through unit.Objects(), and the caller gets a
    // reference to it, not ownership.
    return dynamic_cast<IActiveAbility&>(Create(abilityType, true, unit, definition, state));
}

IPassiveAbility& AbilitiesManager::CreatePassiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                        const Ptr<const IAbilityDefinition>& definition,
                                                        DizaBattleState& state) {
    // isActive = false merely says that the class isn't an IActiveAbility. A listed class must
    // therefore derive from IPassiveAbility if it isn't active; otherwise this cast throws
    // std::bad_cast after the object has been made.
    return dynamic_cast<IPassiveAbility&>(Create(abilityType, false, unit, definition, state));
}

}  // namespace BattleLogic
