#include "battle/view/board/TileView.h"

#include "visuals/particles/AParticle.h"

namespace Diza {

Vec3 Tile3dView::RelativeEdgeCorner(TileCornerDirection direction) const {
    constexpr float e = EDGE_LENGTH, h = HEX_HEIGHT;
    static constexpr Vec3 Corners[] = {{e / 2, 0, h},   {e, 0, 0},  {e / 2, 0, -h},
                                       {-e / 2, 0, -h}, {-e, 0, 0}, {-e / 2, 0, h}};
    return Corners[static_cast<int>(direction)];
}

void Tile3dView::AddOverlay(TileViewOverlay type, Ref<engine::SceneObject> source) {
    if (!source) throw GameError(Format("the overlay {0} has no template", {type}));
    if (_overlays.Has(type)) throw GameError(Format("{0} has the overlay {1} already", {Name(), type}));
    _overlays[type].source = source;
}

void Tile3dView::ActivateOverlay(TileViewOverlay type, bool activate) {
    Overlay* overlay = _overlays.Find(type);
    if (!overlay) throw GameError(Format("{0} has no overlay {1}", {Name(), type}));
    if (!overlay->object) {
        if (!activate) return;
        overlay->object = engine::Instantiate(overlay->source.Get(), &Object());
        overlay->object->Transform().SetLocalPosition(Vec3::Zero);
        overlay->object->Transform().SetLocalScale(Transform().LocalScale());
    }
    overlay->object->SetActive(activate);
}

bool Tile3dView::ShowsOverlay(TileViewOverlay type) const {
    const Overlay* overlay = _overlays.Find(type);
    return overlay && overlay->object && overlay->object->IsActive();
}

void Tile3dView::DeactivateOverlays() {
    for (const auto& [type, overlay] : _overlays)
        if (overlay.object) overlay.object->SetActive(false);
}

Vec3 TileView::AbsoluteCornerPositionOfEdgeClockwise(BattleLogic::EdgeDirection edge) const {
    return Position() + _view->RelativeEdgeCorner(TileCornerDirectionHelper::CornerClockwise(edge));
}

Vec3 TileView::AbsoluteCornerPositionOfEdgeCounterClockwise(BattleLogic::EdgeDirection edge) const {
    return Position() + _view->RelativeEdgeCorner(TileCornerDirectionHelper::CornerCounterClockwise(edge));
}

void TileView::AddParticle(const std::string& name, Ptr<AParticle> particle) {
    if (_particles.Has(name)) return;
    _particles[name] = particle;
    particle->Load(GetTransform(), false);
}

void TileView::RemoveParticle(const std::string& name) {
    if (const Ptr<AParticle> particle = _particles.Get(name)) particle->Destroy();
    _particles.Remove(name);
}

void TileView::Destroy() {
    _tile = nullptr;
    _view = nullptr;
}

}  // namespace Diza
