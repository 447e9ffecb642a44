/*
 * Dresses a shared skeleton as one particular unit. The unit id and the side are stored, and each
 * change of either looks the figure up again and reapplies its meshes, sizes and joints. The
 * animator's value waits for the first frame.
 */
#include "visuals/characters/CharacterFigure.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"

namespace Diza {

void CharacterFigure::OnCreated() {
    if (!_unitId.empty()) Dress(_unitId);
}

void CharacterFigure::Dress(const std::string& unitId) {
    _unitId = unitId;
    ShowParts();
}

void CharacterFigure::SetSide(engine::FigureSide side) {
    _side = side;
    ShowParts();
}

// Uses the stored unit id, so the id must be known before SetSide is called.
void CharacterFigure::ShowParts() {
    const engine::Figure& figure = engine::Figures::Current().Get(_unitId, _side);
    _size->Transform().SetLocalScale(Vec3::One * figure.size);
    _rider->Transform().SetLocal(figure.seat, {}, figure.build);
    // Kept for OnFrame, so the unit has to be set before the first frame for its value to reach
    // the animator.
    _moves = static_cast<int>(figure.moves);
    for (auto* renderer : _size->GetAllInChildren<engine::SkinnedMeshRenderer>(engine::Search::All)) {
        engine::FigurePart part;
        // Renderers that aren't named after a figure part keep their own mesh and position.
        if (!Parse(renderer->Name(), part)) continue;
        renderer->SetSharedMesh(figure.MeshOf(part));
        renderer->Transform().SetLocalPosition(engine::Figure::JointOf(part));
    }
}

void CharacterFigure::Wield(engine::SceneObject& weapon, const std::string& weaponName) {
    auto* renderer = weapon.Get<engine::SkinnedMeshRenderer>();
    // A weapon that brings its own mesh keeps it.
    if (renderer && !renderer->SharedMesh())
        renderer->SetSharedMesh(engine::Figures::Current().GetWeapon(weaponName, _unitId));
    // The new weapon hangs from the same parent, so the name decides which of the children are
    // hidden.
    for (const engine::SceneObject* held : weapon.Parent()->Children())
        if (engine::FigurePart part; Parse(held->Name(), part)) held->Get<engine::Renderer>()->SetEnabled(false);
}

/// Runs only in the first frame. Before that the animator may get another controller or be reset.
void CharacterFigure::OnFrame() {
    if (auto* animator = Get<engine::Animator>()) animator->SetInt("Moves", _moves);
    SetEnabled(false);
}

}  // namespace Diza
