#pragma once
#include "engine/scene/Component.h"

namespace Diza {

class WeaponModelConfiguration;

enum class CharacterPivots { None = -1, Torso, Weapon, Base };
ENUM_NAMES(CharacterPivots, None, Torso, Weapon, Base)

enum class CharacterWeaponPivotPoint { BasePlate, LeftHand, RightHand };
ENUM_NAMES(CharacterWeaponPivotPoint, BasePlate, LeftHand, RightHand)

/// Where effects attach to a model.
class CharacterParticlesPivots final : public engine::Component {
public:
    engine::SceneObject* GetTorso() const { return GetPivotPoint(CharacterPivots::Torso); }
    /// Null for one that the model doesn't have.
    engine::SceneObject* GetPivotPoint(CharacterPivots pivot) const;
    /// Logs each mistake.
    bool Validate() const;

    bool UseSmoothCurves = false;
    bool hasWeaponAttach = true;
    bool isHuman = true;

    FIELDS(_pivotPoints, UseSmoothCurves, hasWeaponAttach, isHuman)

private:
    std::vector<Ref<engine::SceneObject>> _pivotPoints;  // torso, weapon, base
};

/// Where weapons attach to a model.
class CharacterWeaponPivots final : public engine::Component {
public:
    /// Null when the model lacks the pivot that the weapon wants.
    engine::SceneObject* GetAttachmentpoint(const WeaponModelConfiguration& weapon) const;
    /// The weapon keeps its local place.
    void AttachWeapon(WeaponModelConfiguration& weapon) const;
    bool Validate() const;

    Ref<engine::SceneObject> BasePlatePivot;
    Ref<engine::SceneObject> LeftHandPivot;
    Ref<engine::SceneObject> RightHandPivot;

    FIELDS(BasePlatePivot, LeftHandPivot, RightHandPivot)
};

}  // namespace Diza
