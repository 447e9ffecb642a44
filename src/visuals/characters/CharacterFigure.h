#pragma once
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Gives the common skeleton of all regiments the meshes, size and way of fighting that the table of looks has for a
/// unit id. The skeleton's joints are named after engine::FigurePart.
class CharacterFigure final : public engine::Component {
public:
    void Dress(const std::string& unitId);
    /// Blue or red. Until then it has the colour of its species' usual side.
    void SetSide(engine::FigureSide side);
    /// Shapes an attached weapon after its name; the figure's own one gives way.
    void Wield(engine::SceneObject& weapon, const std::string& weaponName);

    void OnCreated() override;
    void OnFrame() override;

    FIELDS(_unitId, _size, _rider)

private:
    void ShowParts();

    std::string _unitId;              // authored where nobody calls Dress
    Ref<engine::SceneObject> _size;   // scales the whole figure
    Ref<engine::SceneObject> _rider;  // lifted onto the mount, and shaped by the species
    std::optional<engine::FigureSide> _side;
    int _moves = 0;  // the animator's "Moves"
};

}  // namespace Diza
