/*
 * Finds the points of a model where effects and weapons are attached, and checks that content has
 * set them up. Lookups return null for a missing point and leave the reaction to the caller, while
 * the Validate methods log what is wrong.
 */
#include "visuals/characters/characterPivots.h"
#include "base/text.h"
#include "engine/Log.h"
#include "visuals/characters/WeaponModelConfiguration.h"

namespace Diza {

engine::SceneObject* CharacterParticlesPivots::GetPivotPoint(CharacterPivots pivot) const {
    // None is -1 and becomes the largest size_t, so the range check below rejects it as well.
    const auto index = static_cast<size_t>(pivot);
    return index < _pivotPoints.size() ? _pivotPoints[index].Get() : nullptr;
}

bool CharacterParticlesPivots::Validate() const {
    bool isValid = true;
    // The component's name always comes last. It fills {0} in a plain message, but {1} in the
    // message about the number, where {0} is the count.
    const auto fail = [&](const char* fault, const auto&... args) {
        engine::Log::Write(engine::LogType::Error, this, std::string("CharacterParticlesPivots: ") + fault, args...,
                           Name());
        isValid = false;
    };
    if (_pivotPoints.empty()) {
        fail("Pivotpoints are null {0}");
        return false;
    }
    if (isHuman && _pivotPoints.size() != 3)
        fail("Number of pivotpoints should be three but was {0} for {1}", static_cast<int>(_pivotPoints.size()));
    for (const Ref<engine::SceneObject>& pivot : _pivotPoints)
        if (!pivot) fail("Some pivotpoints are null {0}");
    // Only humans need exactly three pivots with fixed names. Other models may have any number
    // above zero.
    if (!isHuman) return isValid;

    constexpr std::pair<CharacterPivots, const char*> Misnamed[] = {
        {CharacterPivots::Torso, "First pivot needs to be torso {0}"},
        {CharacterPivots::Weapon, "Second pivot needs to be weapon  {0}"},
        {CharacterPivots::Base, "Third pivot needs to be base  {0}"},
    };
    // A missing pivot is skipped, because the checks above have already logged it.
    for (const auto& [kind, fault] : Misnamed)
        if (const engine::SceneObject* pivot = GetPivotPoint(kind); pivot && !Contains(pivot->Name(), NameOf(kind)))
            fail(fault);
    return isValid;
}

engine::SceneObject* CharacterWeaponPivots::GetAttachmentpoint(const WeaponModelConfiguration& weapon) const {
    switch (weapon.CharacterAttachmentPoint) {
    case CharacterWeaponPivotPoint::BasePlate:
        return BasePlatePivot.Get();
    case CharacterWeaponPivotPoint::LeftHand:
        return LeftHandPivot.Get();
    case CharacterWeaponPivotPoint::RightHand:
        return RightHandPivot.Get();
    }
    // Reached only if the stored value is none of the named points.
    return nullptr;
}

void CharacterWeaponPivots::AttachWeapon(WeaponModelConfiguration& weapon) const {
    weapon.Object().SetParent(GetAttachmentpoint(weapon), engine::Keep::Local);
}

// Only the base plate is required. A model may lack the pivots for the hands.
bool CharacterWeaponPivots::Validate() const {
    if (!BasePlatePivot) engine::Log::Write(engine::LogType::Error, this, "BasePlatePivot in {0} is missing", Name());
    return static_cast<bool>(BasePlatePivot);
}

}  // namespace Diza
