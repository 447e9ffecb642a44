#include "features/army/figure/Regiment3dBackgroundWidget.h"
#include "engine/drawing/Layers.h"
#include "ui/utils/teardown.h"

namespace Diza {

void Regiment3dBackgroundWidget::PositionModels(engine::SceneObject& model, const Vec3& position) {
    Object().SetActive(true);
    if (model.Parent() != RegimentSpawn.Get()) model.SetParent(RegimentSpawn.Get(), engine::Keep::Local);
    WidgetRoot->Transform().SetPosition(position);
    RegimentSpawn->SetLayer(engine::Layers::Models, true);
    RegimentSpawn->SetActive(true);
    model.SetActive(true);

    // Undo the player's rotation, so that the model faces the camera again.
    WidgetRoot->Reset();
    RegimentSpawn->Transform().SetRotation({});
    model.Transform().SetRotation({});
}

void Regiment3dBackgroundWidget::ClearRegiment() { DestroyChildren(*RegimentSpawn); }

}  // namespace Diza
