#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "features/army/figure/SpringRotateWidget.h"

namespace Diza {

/// The stand on which a regiment's model is shown.
class Regiment3dBackgroundWidget final : public engine::Component {
public:
    std::string RegimentClass;
    Ref<engine::SceneObject> RegimentSpawn;  // the parent of the model
    Ref<SpringRotateWidget> WidgetRoot;

    /// Puts the model on the stand, and moves the stand to a place of the world.
    void PositionModels(engine::SceneObject& model, const Vec3& position);
    void ClearRegiment();

    FIELDS(RegimentClass, RegimentSpawn, WidgetRoot)
};

}  // namespace Diza
