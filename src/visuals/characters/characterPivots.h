#pragma once
#include "engine/scene/Component.h"

namespace Diza {

class WeaponModelConfiguration;

enum class CharacterPivots { None = -1, Torso, Weapon, Base };
ENUM_NAMES(CharacterPivots, None, Torso, Weapon, Base)

enum class CharacterWeaponPivotPoint { BasePlate, LeftHand, RightHand };
ENUM_NAMES(CharacterWeaponPivotPoint, BasePlate, LeftHand, RightHand)

/// The points of a model to which effects are attached.
class CharacterParticlesPivots final : public engine::Component {
public:
    engine::SceneObject* GetTorso() const { return GetPivotPoint(CharacterPivots::Torso); }
    /// Returns null if the model doesn't have this pivot.
    engine::SceneObject* GetPivotPoint(CharacterPivots pivot) const;
    /// Logs every error in the pivots.
    bool Validate() const;

    bool UseSmoothCurves = false;
    bool hasWeaponAttach = true;
    bool isHuman = true;

    FIELDS(_pivotPoints, UseSmoothCurves, hasWeaponAttach, isHuman)

private:
    std::vector<Ref<engine::SceneObject>> _pivotPoints;  // in the order torso, weapon, base
};

/// The points of a model to which weapons are attached.
class CharacterWeaponPivots final : public engine::Component {
public:
    /// Returns null if the model lacks the pivot for this weapon.
    engine::SceneObject* GetAttachmentpoint(const WeaponModelConfiguration& weapon) const;
    /// The weapon keeps its local position and rotation.
    void AttachWeapon(WeaponModelConfiguration& weapon) const;
    bool Validate() const;

    Ref<engine::SceneObject> BasePlatePivot;
    Ref<engine::SceneObject> LeftHandPivot;
    Ref<engine::SceneObject> RightHandPivot;

    FIELDS(BasePlatePivot, LeftHandPivot, RightHandPivot)
};

}  // namespace Diza
