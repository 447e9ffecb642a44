#pragma once
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/scene/Component.h"

namespace Diza {

/// Gives the skeleton that all regiments share the meshes, size and fighting style of a unit, as described in the table
/// of looks. The joints of the skeleton have the names of engine::FigurePart.
class CharacterFigure final : public engine::Component {
public:
    void Dress(const std::string& unitId);
    /// Sets the colour of the unit's side. The default is the usual side of its species.
    void SetSide(engine::FigureSide side);
    /// Gives an attached weapon the shape for its name, and hides the figure's own weapon.
    void Wield(engine::SceneObject& weapon, const std::string& weaponName);

    void OnCreated() override;
    void OnFrame() override;

    FIELDS(_unitId, _size, _rider)

private:
    void ShowParts();

    std::string _unitId;              // set by content where no code calls Dress
    Ref<engine::SceneObject> _size;   // scales the whole figure
    Ref<engine::SceneObject> _rider;  // raised onto the mount, and scaled by the species
    std::optional<engine::FigureSide> _side;
    int _moves = 0;  // the animator's "Moves"
};

}  // namespace Diza
