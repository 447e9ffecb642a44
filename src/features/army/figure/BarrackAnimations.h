#pragma once
#include "model/items/Slot.h"

namespace Diza {

/// The triggers of a model's animator in the barracks.
enum class BarrackAnimations { Barracks_Cheer, Barracks_WeapEquip, Barracks_ArmourEquip, Barracks_BannerEquip };
ENUM_NAMES(BarrackAnimations, Barracks_Cheer, Barracks_WeapEquip, Barracks_ArmourEquip, Barracks_BannerEquip)

struct BarrackAnimationsExtensions {
    static constexpr BarrackAnimations ToBarrackAnimations(Slot slot) {
        switch (slot) {
        case Slot::Weapon:
            return BarrackAnimations::Barracks_WeapEquip;
        case Slot::Armor:
            return BarrackAnimations::Barracks_ArmourEquip;
        case Slot::Banner:
            return BarrackAnimations::Barracks_BannerEquip;
        default:
            return BarrackAnimations::Barracks_Cheer;
        }
    }
};

}  // namespace Diza
