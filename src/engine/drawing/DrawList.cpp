#include "engine/drawing/DrawList.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Fingerprint.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/PanelQuads.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Stage.h"
#include "engine/drawing/UIGeometry.h"
#include "engine/ui/UIPanel.h"

namespace engine {
namespace {

constexpr int PanelQueue = 3000;
constexpr uint32_t PanelFollowers = 16;  // the deepest nesting of panels that follow their parent

}  // namespace

bool DrawList::Item::operator<(const Item& other) const {
    if (sortingOrder != other.sortingOrder) return sortingOrder < other.sortingOrder;
    if (queue != other.queue) return queue < other.queue;
    if (depth != other.depth) return depth < other.depth;
    if (IsOpaque()) {
        if (material != other.material) return std::less<>()(material, other.material);
        if (mesh != other.mesh) return std::less<>()(mesh, other.mesh);
        if (part != other.part) return part < other.part;
    } else if (distance != other.distance) {
        return distance > other.distance;
    }
    if (number != other.number) return number < other.number;
    return this < &other;  // the one that was added first
}

void DrawList::Begin(const Camera& camera, const ViewValues& view) {
    _camera = &camera;
    _view = view;
    _eye = view.eye;
    _forward = camera.Transform().Forward();
    _items.clear();
    _corners.clear();
    const Matrix& m = view.viewProjection;
    const auto side = [&](int row, float sign) {
        Plane plane;
        plane.normal = {m(3, 0) + sign * m(row, 0), m(3, 1) + sign * m(row, 1), m(3, 2) + sign * m(row, 2)};
        plane.distance = m(3, 3) + sign * m(row, 3);
        const float length = std::max(plane.normal.Length(), 1e-12f);
        plane.normal /= length;
        plane.distance /= length;
        return plane;
    };
    _sides = {side(0, 1), side(0, -1), side(1, 1), side(1, -1), side(2, 1)};
}

bool DrawList::Sees(const Bounds& world) const {
    const float radius = world.extents.Length();
    return std::ranges::all_of(_sides, [&](const Plane& side) { return side.DistanceTo(world.center) > -radius; });
}

/// Returns 0 for a place that isn't finite, because the sort needs numbers that can be compared.
float DrawList::DistanceTo(const Vec3& place) const {
    const float distance = Dot(place - _eye, _forward);
    return std::isfinite(distance) ? distance : 0;
}

DrawList::Item& DrawList::Add(const Renderer* renderer, const Material& material, const Vec3& center) {
    Item& item = _items.emplace_back();
    item.sortingOrder = renderer ? renderer->SortingOrder() : 0;
    item.queue = material.RenderQueue();
    item.distance = DistanceTo(center);
    item.number = static_cast<uint32_t>(_items.size());
    item.material = &material;
    item.renderer = renderer;
    if (renderer && renderer->SortingLayer() == "UI") PlaceAmongPanels(item, *renderer);
    return item;
}

/// Puts a renderer right in front of its own panel, or further up if its sorting order is the depth of higher panels.
void DrawList::PlaceAmongPanels(Item& item, const Renderer& renderer) const {
    item.sortingOrder = 0;
    item.queue = PanelQueue;
    item.depth = renderer.SortingOrder();
    item.distance = std::numeric_limits<float>::lowest();
    const auto* own = renderer.Object().GetInParents<UIPanel>();
    const UIPanel* leader = own ? own->Leader().first : nullptr;
    if (!leader || leader->DrawnDepth() < item.depth) return;
    item.depth = leader->DrawnDepth();
    item.distance = DistanceTo(leader->Transform().Position());
    item.number = NumberOf(*leader) + PanelFollowers - 1;
}

void DrawList::Add(const Renderer& renderer, const Mesh& mesh, int part, const Material& material,
                   const Matrix& place) {
    Item& item = Add(&renderer, material, place.Position());
    item.mesh = &mesh;
    item.part = part;
    item.place = place;
}

void DrawList::Add(const Mesh& mesh, const Material& material, const Matrix& place) {
    Item& item = Add(nullptr, material, place.Position());
    item.mesh = &mesh;
    item.place = place;
}

void DrawList::AddQuad(const Renderer& renderer, const Material& material, const Texture* texture,
                       const QuadVertex (&corners)[4]) {
    Item* last = _items.empty() ? nullptr : &_items.back();
    if (!last || !last->quads || last->renderer != &renderer || last->material != &material ||
        last->texture != texture) {
        const Vec3 center = renderer.Transform().Position();
        last = &Add(&renderer, material, center);
        last->texture = texture;
        last->firstQuad = _corners.size() / 4;
    }
    ++last->quads;
    _corners.insert(_corners.end(), corners, corners + 4);
}

void DrawList::Add(const Renderer& renderer, const Material& material, const UIGeometry& geometry,
                   const Matrix& place) {
    for (const UIGeometry::Piece& piece : geometry.Pieces())
        for (size_t quad = piece.firstQuad; quad < piece.firstQuad + piece.quads; ++quad) {
            QuadVertex corners[4];
            for (size_t corner = 0; corner < 4; ++corner) {
                const UIGeometry::Vertex& from = geometry.Vertices()[quad * 4 + corner];
                const Vec3 world = place.Point({from.x, from.y, 0});
                corners[corner] = {world.x, world.y, world.z, from.u, from.v, from.color};
            }
            AddQuad(renderer, material, piece.texture.Get(), corners);
        }
}

uint32_t DrawList::NumberOf(const UIPanel& leader) {
    constexpr uint32_t FirstPanelNumber = 1u << 24;  // panels come after everything else of the same queue and distance
    const std::vector<UIPanel*>& panels = Stage::Current().panels;
    return FirstPanelNumber +
           static_cast<uint32_t>(std::ranges::find(panels, &leader) - panels.begin()) * PanelFollowers;
}

void DrawList::Add(UIPanel& panel, PanelQuads& quads) {
    const auto [leader, nesting] = panel.Leader();
    Item& item = _items.emplace_back();
    item.queue = PanelQueue;
    item.depth = leader->DrawnDepth();
    item.distance = DistanceTo(leader->Transform().Position());
    item.number = NumberOf(*leader) + static_cast<uint32_t>(nesting);
    item.panel = &panel;
    item.panelQuads = &quads;
}

template <class Condition>
void DrawList::Sort(const Condition& isChosen) {
    _order.clear();
    for (uint32_t place = 0; place < _items.size(); ++place)
        if (isChosen(_items[place])) _order.push_back(place);
    std::ranges::sort(_order, [this](uint32_t a, uint32_t b) { return _items[a] < _items[b]; });
}

Bounds DrawList::BoundsOf(const Item& item) const {
    if (item.mesh) return ToWorld(item.mesh->Bounds(), item.place);
    return BoundsAround(std::span(_corners).subspan(item.firstQuad * 4, item.quads * 4));
}

void DrawList::Arrange(const ChangedArea& picture, bool hasShadows) {
    std::optional<Bounds> casters;
    for (Item& item : _items) {
        if (item.panel) continue;
        item.bounds = BoundsOf(item);
        item.castsShadow = hasShadows && item.mesh && item.IsOpaque() && ShadowMap::IsCastBy(*item.material);
        if (!item.castsShadow) continue;
        if (!casters) casters = item.bounds;
        casters->Include(item.bounds);
    }
    _hasShadows = casters && _shadows.Cover(_view.viewProjection, *casters);
    if (_hasShadows) _shadows.AddTo(_view);

    for (Item& item : _items) {
        const auto boxAround = [&](const auto& points) { return picture.BoxAround(_view.viewProjection, points); };
        item.box = item.panel ? picture.Whole() : boxAround(CornersOf(item.bounds));
        item.shaded = _hasShadows && item.castsShadow ? boxAround(_shadows.PointsAround(item.bounds)) : item.box;
    }
}

Fingerprint DrawList::LookOf(const Item& item) const {
    Fingerprint look;
    look.Add(item.sortingOrder, item.queue, item.depth, item.distance);
    if (item.panel) return look;
    look.AddLook(item.material, item.texture, item.mesh);
    if (item.mesh)
        look.Add(item.mesh, item.mesh->Version(), item.part, item.place);
    else
        look.AddBytes(std::as_bytes(std::span(_corners).subspan(item.firstQuad * 4, item.quads * 4)));
    return look;
}

void DrawList::AddTo(ChangedArea& picture) {
    Fingerprint view;
    view.Add(_view.viewProjection, _view.ambient, _view.toShadows);
    // A long rest must not pass in the first frame after it.
    constexpr float LongestFrame = 0.1f;
    const float passed = _view.time - std::exchange(_lastTime, _view.time);
    if (std::exchange(_shownView, view) != view) _wavesTime += std::clamp(passed, 0.0f, LongestFrame);
    _view.wavesTime = _wavesTime;
    Sort([](const Item&) { return true; });
    Fingerprint background;
    background.Add(_camera->Clear(), _camera->Background());
    if (_camera->Clear() == CameraClear::Color) picture.Cover(picture.Whole());
    picture.See(background, picture.Whole());
    for (const uint32_t place : _order) {
        Item& item = _items[place];
        Fingerprint look = LookOf(item);
        look.Add(view);
        if (item.panel)
            item.panelQuads->AddTo(picture, *item.panel, look, _view.viewProjection);
        else
            item.seen = picture.See(look, item.shaded);
    }
}

void DrawList::SetState(const Material& material) {
    const bool isOpaque = material.RenderQueue() < 2500 && material.Shader() != Shader::Particle;
    Gpu::SetBlend(material.Shader() == Shader::Particle ? Gpu::Blend::Glow
                  : isOpaque                            ? Gpu::Blend::None
                                                        : Gpu::Blend::Alpha);
    Gpu::SetDepth(true, isOpaque);
}

/// Uploads the places and the quads of the sorted items, each in one go.
void DrawList::Upload() {
    _instances.Clear();
    _sorted.clear();
    for (const uint32_t place : _order) {
        const Item& item = _items[place];
        if (item.mesh)
            _instances.Add(item.place, item.box, item.needed);
        else if (item.quads)
            _sorted.insert(_sorted.end(), _corners.begin() + static_cast<ptrdiff_t>(item.firstQuad * 4),
                           _corners.begin() + static_cast<ptrdiff_t>((item.firstQuad + item.quads) * 4));
    }
    _instances.Upload();
    if (!_sorted.empty()) _quads.Fill(_sorted);
}

void DrawList::Clip(const ChangedArea& area) {
    for (Item& item : _items)
        if (!item.panel) item.needed = area.PartOf(item.box, item.seen);
}

void DrawList::DrawShadows() {
    if (!_hasShadows || std::ranges::all_of(_items, [](const Item& item) { return item.needed.IsEmpty(); })) return;
    std::vector<ShadowMap::Caster> casters;
    for (const Item& item : _items)
        if (item.castsShadow) casters.push_back({item.mesh, item.part, item.place, item.bounds});
    _shadows.Draw(std::move(casters));
}

void DrawList::Draw(const ChangedArea& area) {
    Sort([](const Item& item) { return item.panel || !item.needed.IsEmpty(); });
    Upload();
    Gpu::SetView(_view);
    size_t instance = 0;
    size_t quad = 0;
    for (size_t next = 0; next < _order.size();) {
        const Item& item = _items[_order[next]];
        if (item.panel) {
            item.panelQuads->Draw(*item.panel, area, _view.viewProjection);
            ++next;
        } else if (item.mesh) {
            const size_t count = CountAlike(next);
            Gpu::Use(*item.material);
            SetState(*item.material);
            _instances.Draw(*item.mesh, item.part, instance, count);
            instance += count;
            next += count;
        } else {
            const size_t count = DrawQuads(next, quad);
            for (size_t i = next; i < next + count; ++i) quad += _items[_order[i]].quads;
            next += count;
        }
    }
}

size_t DrawList::CountAlike(size_t first) const {
    const Item& item = _items[_order[first]];
    size_t end = first + 1;
    while (end < _order.size()) {
        const Item& next = _items[_order[end]];
        if (next.mesh != item.mesh || next.material != item.material || next.part != item.part) break;
        ++end;
    }
    return end - first;
}

size_t DrawList::DrawQuads(size_t first, size_t quad) {
    const Item& item = _items[_order[first]];
    size_t end = first;
    size_t quads = 0;
    while (end < _order.size()) {
        const Item& next = _items[_order[end]];
        if (next.mesh || next.panel || next.material != item.material || next.texture != item.texture) break;
        quads += next.quads;
        ++end;
    }
    Gpu::Use(*item.material, item.texture);
    SetState(*item.material);
    Gpu::Draw(_quads, quad, quads, Matrix());
    return end - first;
}

}  // namespace engine
