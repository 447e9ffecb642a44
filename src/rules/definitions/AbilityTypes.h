#pragma once
#include "base/enums.h"

namespace BattleLogic {

/// The types of unit abilities. Their names are also used in text keys and in the configuration.
enum class AbilityTypes {
    PhysicalAttack,
    MagicalAttack,
    PushBack,
    LanceDance,
    LightningNova,
    RainOfFire,
    BattlefieldControl,
    Retribution,
    MortarAbility,
    ExplodeOnDeath,
    DualShot,
    CripplingShot,
    FuriousWhirlwind,
    Rush,
    Evasion,
    ProtectedFlanks,
    CounterShock,
    LightningAttack,
    MonsterSlayer,
    Lock,
    MasterOfPlains,
    OrcGadgeteer,
    HealingPresence,
    TreeOfHealing,
    Devour,
    Slam,
    DeviousStrike,
    Weakness,
    TreeOfCorruption,
    ThickSkin,
    DeviousStep,
    MagicalAura,
    BloodFrenzy,
    TaintingPresence,
    EmbraceThePain,
    Impale,
    Goblinschreck,
    PurifyingLight,
    BirdAttack,
    BreakingThrough,
    ThroughShot,
    RestlessMarch,
    SoulTrade,
    UnholyRegeneration,
    ReignInBlood,
    ReturnToDust,
    EternalServitude,
    EternalJavelin,
    WeAreLegion,
    UnholyRift,
    GraveSilence,
    IlluminatingCascade,
    DivinePresence,
    PiercingPassive,
    PiercingAttackAbility,
    PiercingDualShot,
    PullOfTheGrave,
    SandStorm,
    SunLance,
    ShieldOfLight,
    Slaughter,
    Scarab,
    DesecratedPlague,
    None,
    Last,  // the number of types, including None
};
ENUM_NAMES(AbilityTypes, PhysicalAttack, MagicalAttack, PushBack, LanceDance, LightningNova, RainOfFire,
           BattlefieldControl, Retribution, MortarAbility, ExplodeOnDeath, DualShot, CripplingShot, FuriousWhirlwind,
           Rush, Evasion, ProtectedFlanks, CounterShock, LightningAttack, MonsterSlayer, Lock, MasterOfPlains,
           OrcGadgeteer, HealingPresence, TreeOfHealing, Devour, Slam, DeviousStrike, Weakness, TreeOfCorruption,
           ThickSkin, DeviousStep, MagicalAura, BloodFrenzy, TaintingPresence, EmbraceThePain, Impale, Goblinschreck,
           PurifyingLight, BirdAttack, BreakingThrough, ThroughShot, RestlessMarch, SoulTrade, UnholyRegeneration,
           ReignInBlood, ReturnToDust, EternalServitude, EternalJavelin, WeAreLegion, UnholyRift, GraveSilence,
           IlluminatingCascade, DivinePresence, PiercingPassive, PiercingAttackAbility, PiercingDualShot,
           PullOfTheGrave, SandStorm, SunLance, ShieldOfLight, Slaughter, Scarab, DesecratedPlague, None, Last)

/// The class of an ability type, and the number of its icon.
template <AbilityTypes type>
struct AbilityClassOf;

/// ABILITY(SlamAbility, Slam, 23) below the class of an ability gives it its type and the icon "AB23". 0 is the icon of
/// an ordinary attack, -1 that of a magical one.
#define ABILITY(Class, type, iconNumber)        \
    template <>                                 \
    struct AbilityClassOf<AbilityTypes::type> { \
        using Ability = Class;                  \
        static constexpr int icon = iconNumber; \
    };

}  // namespace BattleLogic
