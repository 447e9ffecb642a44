#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"
#include "engine/ui/UIWidget.h"

namespace engine {

/// In plain templates: whatever a grid or a table gets while the game runs is arranged so that all of it stands, side
/// by side, within an area.
class PlainCells : public Component {
public:
    void SetArea(Ref<UIWidget> widget) { area = std::move(widget); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

    FIELDS(area)

private:
    void Arrange(const std::vector<SceneObject*>& cells);

    Ref<UIWidget> area;
    Vec3 _scale;  // the layout's own one
    size_t _count = 0;
    size_t _active = 0;
};
DESCRIBED_ONCE(PlainCells)

}  // namespace engine
