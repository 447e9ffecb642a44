#include "rules/abilities/AbilitiesManager.h"
#include "rules/abilities/attacks/AttackAbility.h"
#include "rules/abilities/attacks/AttackAndSpawnAbility.h"
#include "rules/abilities/attacks/LightningAttackAbility.h"
#include "rules/abilities/attacks/MortarAbility.h"
#include "rules/abilities/attacks/PiercingAttackAbility.h"
#include "rules/abilities/attacks/PiercingDualShot.h"
#include "rules/abilities/attacks/ThroughShotAbility.h"
#include "rules/abilities/auras/DivinePresenceAbility.h"
#include "rules/abilities/auras/HealingPresence.h"
#include "rules/abilities/auras/SandStormAbility.h"
#include "rules/abilities/auras/TaintingPresenceAbility.h"
#include "rules/abilities/auras/TileAuraAbility.h"
#include "rules/abilities/passives/BirdAttackAbility.h"
#include "rules/abilities/passives/CounterShockAbility.h"
#include "rules/abilities/passives/DamagePassives.h"
#include "rules/abilities/passives/DesecratedPlagueAbility.h"
#include "rules/abilities/passives/ExplodeOnDeath.h"
#include "rules/abilities/passives/MovementPassives.h"
#include "rules/abilities/passives/OrcGadgeteer.h"
#include "rules/abilities/passives/ReignInBloodAbility.h"
#include "rules/abilities/passives/ScarabAbility.h"
#include "rules/abilities/passives/ShieldOfLightAbility.h"
#include "rules/abilities/passives/UnholyRegenerationAbility.h"
#include "rules/abilities/spells/IlluminatingCascadeAbility.h"
#include "rules/abilities/spells/Nova.h"
#include "rules/abilities/spells/PlantTreeAbility.h"
#include "rules/abilities/spells/PullOfTheGraveAbility.h"
#include "rules/abilities/spells/PurifyingLightAbility.h"
#include "rules/abilities/spells/RainOfFire.h"
#include "rules/abilities/spells/ReturnToDustAbility.h"
#include "rules/abilities/spells/SoulTradeAbility.h"
#include "rules/abilities/spells/SunLanceAbility.h"
#include "rules/abilities/spells/UnholyRiftAbility.h"
#include "rules/abilities/strikes/CripplingShotAbility.h"
#include "rules/abilities/strikes/DeviousStrikeAbility.h"
#include "rules/abilities/strikes/DevourAbility.h"
#include "rules/abilities/strikes/DualShot.h"
#include "rules/abilities/strikes/EternalJavelinAbility.h"
#include "rules/abilities/strikes/FuriousWhirlwindAbility.h"
#include "rules/abilities/strikes/ImpaleAbility.h"
#include "rules/abilities/strikes/LanceDance.h"
#include "rules/abilities/strikes/LockAbility.h"
#include "rules/abilities/strikes/MonsterSlayerAbility.h"
#include "rules/abilities/strikes/PushBack.h"
#include "rules/abilities/strikes/Retribution.h"
#include "rules/abilities/strikes/SlamAbility.h"
#include "rules/abilities/strikes/SlaughterAbility.h"
#include "rules/abilities/strikes/WeaknessAbility.h"
#include "rules/definitions/AbilityTypes.h"
#include "rules/logic/DizaGameModelException.h"

namespace BattleLogic {

namespace {

struct AbilityClass {
    int icon;
    const std::type_info* type;
    bool isActive;
    bool needsParameters;
    IAbility& (*make)(BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state);
};

[[noreturn]] void Refuse(const std::type_info& ability, const std::string& reason) {
    throw DizaGameModelException(ReadableName(ability.name()) + " " + reason);
}

std::string ClassOf(const IAbilityDefinition& definition) { return ReadableName(typeid(definition).name()); }

/// An ability that its constructor makes from a unit, parameters and the battle's state: its class, the class of its
/// unit and the class of its parameters.
template <class A, class Unit, class Definition>
AbilityClass Made(int icon) {
    return {icon, &typeid(A), std::is_base_of_v<IActiveAbility, A>, !std::is_same_v<Definition, IAbilityDefinition>,
            [](BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition, DizaBattleState& state) -> IAbility& {
                const Link<Unit> owner = Link<BaseUnit>(unit).As<Unit>();
                if (!owner) Refuse(typeid(A), "cannot belong to " + unit.ToString());
                Ptr<const Definition> parameters = definition.As<const Definition>();
                if (definition && !parameters) Refuse(typeid(A), "cannot use " + ClassOf(*definition));
                A& ability = unit.Objects().Make<A>(*owner, std::move(parameters), state);
                ability.SetParameters(definition);
                return ability;
            }};
}

/// An ability that needs further constructor arguments. Only the battle factory or other abilities can make it.
template <class A>
AbilityClass MadeElsewhere(int icon) {
    return {icon, &typeid(A), std::is_base_of_v<IActiveAbility, A>, true, nullptr};
}

/// Each ability: its class, what it needs, and the number of its icon.
const OrderedMap<AbilityTypes, AbilityClass>& Classes() {
    static const OrderedMap<AbilityTypes, AbilityClass> classes = {
        {AbilityTypes::PhysicalAttack, Made<AttackAbility, SimpleRanged, IAbilityDefinition>(0)},
        {AbilityTypes::MagicalAttack, Made<MagicalAttackAbility, SimpleRanged, IAbilityDefinition>(-1)},
        {AbilityTypes::PushBack, Made<PushBack, SimpleRanged, IAbilityDefinition>(4)},
        {AbilityTypes::LanceDance, Made<LanceDance, SimpleRanged, IAbilityDefinition>(6)},
        {AbilityTypes::LightningNova, Made<Nova, BaseUnit, INovaDefinition>(5)},
        {AbilityTypes::RainOfFire, Made<RainOfFire, SimpleRanged, IAbilityDefinition>(2)},
        {AbilityTypes::BattlefieldControl, Made<ZoneOfControl, SimpleRanged, IAbilityDefinition>(7)},
        {AbilityTypes::Retribution, Made<Retribution, SimpleRanged, IRetributionDefinition>(1)},
        {AbilityTypes::MortarAbility, Made<MortarAbility, BaseUnit, IMortarDefinition>(0)},
        {AbilityTypes::ExplodeOnDeath, Made<ExplodeOnDeath, BaseUnit, IExplodeOnDeathDefinition>(0)},
        {AbilityTypes::DualShot, Made<DualShot, SimpleRanged, IDualShotDefinition>(8)},
        {AbilityTypes::CripplingShot, Made<CripplingShotAbility, SimpleRanged, ICripplingShotDefinition>(9)},
        {AbilityTypes::FuriousWhirlwind, Made<FuriousWhirlwindAbility, BaseUnit, IFuriousWhirlwindDefinition>(10)},
        {AbilityTypes::Rush, Made<RushAbility, BaseUnit, IRushDefinition>(11)},
        {AbilityTypes::Evasion, Made<EvasionAbility, BaseUnit, IEvasionDefinition>(12)},
        {AbilityTypes::ProtectedFlanks, Made<ProtectedFlanksAbility, BaseUnit, IProtectedFlanksDefinition>(14)},
        {AbilityTypes::CounterShock, Made<CounterShockAbility, BaseUnit, ICounterShockDefinition>(13)},
        {AbilityTypes::LightningAttack, Made<LightningAttackAbility, SimpleRanged, ILightningAttackDefinition>(0)},
        {AbilityTypes::MonsterSlayer, Made<MonsterSlayerAbility, SimpleRanged, IMonsterSlayerDefinition>(15)},
        {AbilityTypes::Lock, Made<LockAbility, SimpleRanged, ILockDefinition>(16)},
        {AbilityTypes::MasterOfPlains, Made<MasterOfPlains, BaseUnit, IMasterOfPlainsDefinition>(17)},
        {AbilityTypes::OrcGadgeteer, Made<OrcGadgeteer, BaseUnit, IOrcGadgeteerDefinition>(33)},
        {AbilityTypes::HealingPresence, Made<HealingPresence, BaseUnit, IHealingPresenceDefinition>(18)},
        {AbilityTypes::TreeOfHealing, Made<TreeOfHealingAbility, SimpleRanged, ITreeOfHealingDefinition>(19)},
        {AbilityTypes::Devour, Made<DevourAbility, BaseUnit, IDevourDefinition>(24)},
        {AbilityTypes::Slam, Made<SlamAbility, BaseUnit, ISlamDefinition>(23)},
        {AbilityTypes::DeviousStrike, Made<DeviousStrikeAbility, BaseUnit, IDeviousStrikeDefinition>(21)},
        {AbilityTypes::Weakness, Made<WeaknessAbility, BaseUnit, IWeaknessDefinition>(29)},
        {AbilityTypes::TreeOfCorruption, Made<TreeOfCorruptionAbility, SimpleRanged, ITreeOfCorruptionDefinition>(26)},
        {AbilityTypes::ThickSkin, Made<ThickSkinAbility, BaseUnit, IThickSkinDefinition>(22)},
        {AbilityTypes::DeviousStep, Made<DeviousStepAbility, BaseUnit, IDeviousStepDefinition>(20)},
        {AbilityTypes::MagicalAura, Made<MagicalAuraAbility, BaseUnit, IMagicalAuraDefinition>(28)},
        {AbilityTypes::BloodFrenzy, Made<BloodFrenzyAbility, BaseUnit, IBloodFrenzyDefinition>(25)},
        {AbilityTypes::TaintingPresence, Made<TaintingPresenceAbility, BaseUnit, ITaintingPresenceDefinition>(27)},
        {AbilityTypes::EmbraceThePain, Made<EmbraceThePain, BaseUnit, IEmbraceThePainDefinition>(31)},
        {AbilityTypes::Impale, Made<ImpaleAbility, BaseUnit, IImpaleDefinition>(30)},
        {AbilityTypes::Goblinschreck, MadeElsewhere<GoblinschreckAbility>(32)},
        {AbilityTypes::PurifyingLight, Made<PurifyingLightAbility, BaseUnit, IPurifyingLightDefinition>(39)},
        {AbilityTypes::BirdAttack, Made<BirdAttackAbility, BaseUnit, IBirdAttackDefinition>(34)},
        {AbilityTypes::BreakingThrough, Made<BreakingThroughAbility, BaseUnit, IAbilityDefinition>(36)},
        {AbilityTypes::ThroughShot, Made<ThroughShotAbility, BaseUnit, IThroughShotDefinition>(47)},
        {AbilityTypes::RestlessMarch, Made<RestlessMarchAbility, BaseUnit, IAbilityDefinition>(41)},
        {AbilityTypes::SoulTrade, Made<SoulTradeAbility, SimpleRanged, ISoulTradeDefinition>(44)},
        {AbilityTypes::UnholyRegeneration,
         Made<UnholyRegenerationAbility, BaseUnit, IUnholyRegenerationDefinition>(35)},
        {AbilityTypes::ReignInBlood, Made<ReignInBloodAbility, BaseUnit, IReignInBloodDefinition>(38)},
        {AbilityTypes::ReturnToDust, Made<ReturnToDustAbility, SimpleRanged, IReturnToDustDefinition>(42)},
        {AbilityTypes::EternalServitude, Made<EternalServitudeAbility, BaseUnit, IEternalServitudeDefinition>(37)},
        {AbilityTypes::EternalJavelin, Made<EternalJavelinAbility, SimpleRanged, IEternalJavelinDefinition>(49)},
        {AbilityTypes::WeAreLegion, Made<WeAreLegionAbility, BaseUnit, IWeAreLegionDefinition>(48)},
        {AbilityTypes::UnholyRift, MadeElsewhere<UnholyRiftAbility>(40)},
        {AbilityTypes::GraveSilence, Made<GraveSilenceAbility, BaseUnit, IPurifyingLightDefinition>(43)},
        {AbilityTypes::IlluminatingCascade,
         Made<IlluminatingCascadeAbility, SimpleRanged, IIlluminatingCascadeDefinition>(50)},
        {AbilityTypes::DivinePresence, Made<DivinePresenceAbility, BaseUnit, IDivinePresenceDefinition>(51)},
        {AbilityTypes::PiercingPassive,
         Made<PiercingPassiveAbility, SimpleRanged, IPiercingPassiveAbilityDefinition>(52)},
        {AbilityTypes::PiercingAttackAbility,
         Made<PiercingAttackAbility, SimpleRanged, IPiercingPassiveAbilityDefinition>(0)},
        {AbilityTypes::PiercingDualShot, Made<PiercingDualShot, SimpleRanged, IPiercingPassiveAbilityDefinition>(8)},
        {AbilityTypes::PullOfTheGrave, Made<PullOfTheGraveAbility, SimpleRanged, IPullOfTheGraveDefinition>(53)},
        {AbilityTypes::SandStorm, Made<SandStormAbility, BaseUnit, ISandStormDefinition>(54)},
        {AbilityTypes::SunLance, Made<SunLanceAbility, SimpleRanged, ISunLanceDefinition>(56)},
        {AbilityTypes::ShieldOfLight, Made<ShieldOfLightAbility, BaseUnit, IShieldOfLightDefinition>(55)},
        {AbilityTypes::Slaughter, MadeElsewhere<SlaughterAbility>(57)},
        {AbilityTypes::Scarab, MadeElsewhere<ScarabAbility>(58)},
        {AbilityTypes::DesecratedPlague, MadeElsewhere<DesecratedPlagueAbility>(58)},
    };
    return classes;
}

const AbilityClass& Get(AbilityTypes type) {
    if (const AbilityClass* found = Classes().Find(type)) return *found;
    throw DizaGameModelException("There is no ability of kind " + std::to_string(static_cast<int>(type)) + " " +
                                 std::string(NameOf(type)));
}

IAbility& Create(AbilityTypes type, bool active, BaseUnit& unit, const Ptr<const IAbilityDefinition>& definition,
                 DizaBattleState& state) {
    const AbilityClass& ability = Get(type);
    if (ability.isActive != active) Refuse(*ability.type, active ? "is not an active ability" : "is not passive");
    if (!ability.make) Refuse(*ability.type, "needs more than parameters");
    return ability.make(unit, definition, state);
}

}  // namespace

std::vector<AbilityTypes> AbilitiesManager::GetAllAbilitiyTypes() {
    std::vector<AbilityTypes> types;
    for (int value = 0; value < static_cast<int>(AbilityTypes::Last); ++value)
        types.push_back(static_cast<AbilityTypes>(value));
    return types;
}

const std::type_info* AbilitiesManager::GetAbilityType(AbilityTypes ability) {
    const AbilityClass* found = Classes().Find(ability);
    return found ? found->type : nullptr;
}

std::optional<int> AbilitiesManager::IconNumber(AbilityTypes ability) {
    const AbilityClass* found = Classes().Find(ability);
    return found ? std::optional(found->icon) : std::nullopt;
}

AbilityTypes AbilitiesManager::GetAbilityEnum(const std::type_info& abilityClass) {
    for (const auto& [kind, ability] : Classes())
        if (*ability.type == abilityClass) return kind;
    return AbilityTypes::None;
}

bool AbilitiesManager::CanCreate(AbilityTypes abilityType) {
    const AbilityClass* found = Classes().Find(abilityType);
    return found && found->make;
}

bool AbilitiesManager::IsActiveAbility(AbilityTypes abilityType) { return Get(abilityType).isActive; }

bool AbilitiesManager::NeedsParameters(AbilityTypes abilityType) { return Get(abilityType).needsParameters; }

IActiveAbility& AbilitiesManager::CreateActiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                      const Ptr<const IAbilityDefinition>& definition,
                                                      DizaBattleState& state) {
    return dynamic_cast<IActiveAbility&>(Create(abilityType, true, unit, definition, state));
}

IPassiveAbility& AbilitiesManager::CreatePassiveAbility(AbilityTypes abilityType, BaseUnit& unit,
                                                        const Ptr<const IAbilityDefinition>& definition,
                                                        DizaBattleState& state) {
    return dynamic_cast<IPassiveAbility&>(Create(abilityType, false, unit, definition, state));
}

}  // namespace BattleLogic
