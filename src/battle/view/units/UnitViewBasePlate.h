#pragma once

#include "engine/drawing/Renderer.h"

namespace Diza {

/// The ring under a unit, in the colour of its side.
class UnitViewBasePlate {
public:
    using Template = Ref<engine::SceneObject>;

    UnitViewBasePlate(Template defaultBasePlate, Template selectedBasePlate, Template raidBossBasePlate,
                      engine::SceneObject& parent);

    void Selected(bool select);
    /// Shows the plate in grey if `isActive` is false, which means that the unit has acted.
    void SetState(bool isActive);
    void SetRaidBossPlate() { _raidBossBasePlate->SetEnabled(true); }

private:
    Ref<engine::Renderer> _defaultBasePlate;
    Ref<engine::Renderer> _selectedBasePlate;
    Ref<engine::Renderer> _raidBossBasePlate;
};

}  // namespace Diza
