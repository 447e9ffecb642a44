/*
 * Classifies the parts of a damage computation by kind and by the way they enter the total, and
 * packs a group of kinds into one 64-bit mask. Building a group sets one bit for each kind, so
 * duplicates do no harm and a membership test is a single AND.
 */
#pragma once
#include "base/enums.h"
#include <cstdint>
#include <initializer_list>

namespace BattleLogic {

enum class DamagePartApplyType { AdditiveAmount, AdditivePercentage, PostMultiplicative, PostAdditive, NotApply };
ENUM_NAMES(DamagePartApplyType, AdditiveAmount, AdditivePercentage, PostMultiplicative, PostAdditive, NotApply)

enum class DamagePartType {
    Base,
    Critical,
    Final,
    Class,
    Forest,
    Downhill,
    SwampDamage,
    Capped,
    Evasion,
    ProtectedFlanks,
    Rush,
    Lightning,
    Lock,
    MasterOfPlains,
    BloodFrenzy,
    ThickSkin,
    DeviousStep,
    MagicalAura,
    Weakness,
    EmbraceThePain,
    Battlecraft,
    ReignInBlood,
    EternalServitude,
    WeAreLegion,
    DivinePresence,
    SandStorm,
    SunLance,
    ShieldOfLight,
    Other,
};
ENUM_NAMES(DamagePartType, Base, Critical, Final, Class, Forest, Downhill, SwampDamage, Capped, Evasion,
           ProtectedFlanks, Rush, Lightning, Lock, MasterOfPlains, BloodFrenzy, ThickSkin, DeviousStep, MagicalAura,
           Weakness, EmbraceThePain, Battlecraft, ReignInBlood, EternalServitude, WeAreLegion, DivinePresence,
           SandStorm, SunLance, ShieldOfLight, Other)

/// A set of part types.
class DamagePartTypes {
public:
    constexpr DamagePartTypes() = default;
    // An empty list gives the same empty set as the default constructor.
    constexpr DamagePartTypes(std::initializer_list<DamagePartType> types) {
        for (const DamagePartType type : types) _bits |= Bit(type);
    }
    constexpr bool Has(DamagePartType type) const { return _bits & Bit(type); }
    constexpr bool IsEmpty() const { return _bits == 0; }

private:
    static constexpr uint64_t Bit(DamagePartType type) {
        // Other is the last enumerator, so checking it covers the ones before it. A shift by 64 or
        // more would be undefined. Critical, for example, has the value 1 and gets the mask 2.
        static_assert(static_cast<unsigned>(DamagePartType::Other) < 64);
        return uint64_t{1} << static_cast<unsigned>(type);
    }

    uint64_t _bits = 0;
};

}  // namespace BattleLogic
