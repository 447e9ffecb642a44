#include "features/army/figure/Regiment3dBackgroundWidget.h"
#include "engine/drawing/Layers.h"

namespace Diza {

void Regiment3dBackgroundWidget::PositionModels(engine::SceneObject& model, const Vec3& position) {
    Object().SetActive(true);
    if (model.Parent() != RegimentSpawn.Get()) model.SetParent(RegimentSpawn.Get(), engine::Keep::Local);
    WidgetRoot->Transform().SetPosition(position);
    RegimentSpawn->SetLayer(engine::Layers::Models, true);
    RegimentSpawn->SetActive(true);
    model.SetActive(true);

    // Whatever the player has spun, the model faces the camera again.
    WidgetRoot->Reset();
    RegimentSpawn->Transform().SetRotation({});
    model.Transform().SetRotation({});
}

void Regiment3dBackgroundWidget::ClearRegiment() {
    for (engine::SceneObject* child : std::vector(RegimentSpawn->Children())) child->Destroy();
}

}  // namespace Diza
