#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/drawing/Gpu.h"
#include "engine/drawing/ShadowMap.h"
#include <unordered_map>
#include <vector>

namespace engine {

class Camera;
class Fingerprint;
class Material;
class Mesh;
class Renderer;
class Texture;
class UIGeometry;
class UIPanel;

/// A panel's quads on the graphics card, built anew when the panel says that something has changed.
class PanelQuads {
public:
    void Update(UIPanel& panel);
    void Draw(const UIPanel& panel, bool isInScene) const;
    void AddTo(Fingerprint& print, const UIPanel& panel) const;
    bool IsOf(const UIPanel& panel) const { return _panel == &panel; }
    bool IsOver() const { return !_panel; }

private:
    struct Piece {
        Ref<engine::Texture> texture;
        Ref<engine::Material> material;
        size_t first;
        size_t count;
    };
    Ref<UIPanel> _panel;
    uint32_t _version = 0;
    std::vector<Piece> _pieces;
    GpuQuads _quads;
};

/// What one camera sees, in the order in which it is drawn: sorting order, render queue, panel depth; then opaque
/// things by material and mesh, see-through ones from the back to the front.
class DrawList {
public:
    void Begin(const Camera& camera, const ViewValues& view);

    // For renderers

    const Vec3& Eye() const { return _eye; }
    /// False: out of sight, and nothing need be added.
    bool Sees(const Bounds& world) const;
    void Add(const Renderer& renderer, const Mesh& mesh, int part, const Material& material, const Matrix& place);
    /// Corners in the world, in the order bottom left, top left, top right, bottom right. Null: the material's texture.
    void AddQuad(const Renderer& renderer, const Material& material, const Texture* texture,
                 const QuadVertex (&corners)[4]);
    void Add(const Renderer& renderer, const Material& material, const UIGeometry& geometry, const Matrix& place);
    /// Without a renderer.
    void Add(const Mesh& mesh, const Material& material, const Matrix& place);

    void Add(UIPanel& panel, PanelQuads& quads);
    /// Comes before the drawing: sorts, and hands everything to the graphics card.
    void Prepare();
    /// For cameras in the sun. It draws into a frame of its own.
    void DrawShadows();
    void Draw();
    /// In place of drawing: all that would decide the picture.
    void AddTo(Fingerprint& print) const;

private:
    struct Item {
        int sortingOrder = 0;
        int queue = 0;
        int depth = 0;       // of a panel
        float distance = 0;  // along the camera's view
        uint32_t number = 0;
        const Material* material = nullptr;
        const Mesh* mesh = nullptr;
        int part = 0;
        Matrix place;
        const Texture* texture = nullptr;
        size_t firstQuad = 0;
        size_t quads = 0;
        UIPanel* panel = nullptr;
        PanelQuads* panelQuads = nullptr;

        bool IsOpaque() const { return queue < 2500; }
        bool CastsShadow() const;
        bool operator<(const Item& other) const;
    };
    Item& Add(int sortingOrder, const Material& material, const Vec3& center);
    float DistanceTo(const Vec3& place) const;
    /// How many follow each other with one mesh and material, and go in one call.
    size_t CountAlike(size_t first) const;
    void DrawMeshes(size_t first, size_t count, size_t instance);
    size_t DrawQuads(size_t first, size_t quad);
    static void SetState(const Material& material);

    const Camera* _camera = nullptr;
    ViewValues _view;
    Vec3 _eye;
    Vec3 _forward;
    std::array<Plane, 5> _sides;  // what lies behind any of them is not seen
    std::vector<Item> _items;
    std::vector<uint32_t> _order;
    std::vector<QuadVertex> _corners;  // as they were added
    std::vector<QuadVertex> _sorted;
    std::vector<Matrix> _places;
    GpuQuads _quads;
    GpuThing _matrices{GpuThing::Kind::Buffer};
    ShadowMap _shadows;
};

}  // namespace engine
