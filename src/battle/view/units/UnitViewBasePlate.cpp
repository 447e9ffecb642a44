#include "battle/view/units/UnitViewBasePlate.h"

#include "engine/drawing/Material.h"

namespace Diza {

namespace {

engine::Renderer* InitBaseplate(const Ref<engine::SceneObject>& source, engine::SceneObject& parent) {
    engine::SceneObject& plate = *engine::Instantiate(&*source, &parent);
    plate.Transform().SetLocalPosition(Vec3::Zero);
    plate.Transform().SetLocalScale(parent.Transform().LocalScale());
    return plate.GetInChildren<engine::Renderer>();
}

}  // namespace

UnitViewBasePlate::UnitViewBasePlate(Template defaultBasePlate, Template selectedBasePlate, Template raidBossBasePlate,
                                     engine::SceneObject& parent)
    : _defaultBasePlate(InitBaseplate(defaultBasePlate, parent)),
      _selectedBasePlate(InitBaseplate(selectedBasePlate, parent)),
      _raidBossBasePlate(InitBaseplate(raidBossBasePlate, parent)) {
    _raidBossBasePlate->SetEnabled(false);
    Selected(false);
}

void UnitViewBasePlate::Selected(bool select) {
    _selectedBasePlate->SetEnabled(select);
    _defaultBasePlate->SetEnabled(!select);
}

void UnitViewBasePlate::SetState(bool isActive) { _defaultBasePlate->Material()->SetFloat("_lumin", isActive ? 0 : 1); }

}  // namespace Diza
