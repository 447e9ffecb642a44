#pragma once
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/drawing/ChangedArea.h"
#include "engine/drawing/Gpu.h"
#include "engine/drawing/ShadowMap.h"
#include <unordered_map>
#include <vector>

namespace engine {

class Camera;
class Material;
class Mesh;
class PanelQuads;
class Renderer;
class Texture;
class UIGeometry;
class UIPanel;

/// Everything that one camera sees, sorted by sorting order, render queue and panel depth. After that, opaque items are
/// sorted by material and mesh, transparent ones from back to front. A renderer of the sorting layer "UI" is drawn in
/// front of the panel that it lives in, but behind panels that open later or are deeper.
///
/// For each picture, its operations are called in the order in which they stand here.
class DrawList {
public:
    void Begin(const Camera& camera, const ViewValues& view);

    // For renderers

    const Vec3& Eye() const { return _eye; }
    /// Returns false for a box that is out of sight; such things need not be added.
    bool Sees(const Bounds& world) const;
    void Add(const Renderer& renderer, const Mesh& mesh, int part, const Material& material, const Matrix& place);
    /// The corners are in world space, in the order bottom left, top left, top right, bottom right. With a null texture
    /// the material's own is used.
    void AddQuad(const Renderer& renderer, const Material& material, const Texture* texture,
                 const QuadVertex (&corners)[4]);
    void Add(const Renderer& renderer, const Material& material, const UIGeometry& geometry, const Matrix& place);
    /// For meshes that are drawn without a renderer.
    void Add(const Mesh& mesh, const Material& material, const Matrix& place);

    void Add(UIPanel& panel, PanelQuads& quads);
    /// Finds the place of each item in a picture. Must be called when everything has been added.
    void Arrange(const ChangedArea& picture, bool hasShadows);
    /// Adds the background and each item with its place.
    void AddTo(ChangedArea& picture);
    /// Finds the part of each item that the area needs.
    void Clip(const ChangedArea& area);
    /// Brings the shadow map up to date if any of these parts can have shadows. It binds another framebuffer.
    void DrawShadows();
    /// Draws these parts.
    void Draw(const ChangedArea& area);

private:
    struct Item {
        int sortingOrder = 0;
        int queue = 0;
        int depth = 0;       // of a panel; 0 for other items
        float distance = 0;  // along the camera's view
        uint32_t number = 0;
        const Material* material = nullptr;
        const Mesh* mesh = nullptr;
        int part = 0;
        Matrix place;
        const Texture* texture = nullptr;
        const Renderer* renderer = nullptr;
        size_t firstQuad = 0;
        size_t quads = 0;
        UIPanel* panel = nullptr;
        PanelQuads* panelQuads = nullptr;
        base::Bounds bounds;  // in the world
        PixelBox box;         // in the picture
        PixelBox shaded;      // the same, with the item's shadow
        size_t seen = 0;      // its number in the picture, for all but panels
        PixelBox needed;      // what must be drawn of its box
        bool castsShadow = false;

        bool IsOpaque() const { return queue < 2500; }
        bool operator<(const Item& other) const;
    };
    Item& Add(const Renderer* renderer, const Material& material, const Vec3& center);
    void PlaceAmongPanels(Item& item, const Renderer& renderer) const;
    static uint32_t NumberOf(const UIPanel& leader);
    float DistanceTo(const Vec3& place) const;
    base::Bounds BoundsOf(const Item& item) const;
    Fingerprint LookOf(const Item& item) const;
    /// Puts the chosen items into drawing order.
    template <class Condition>
    void Sort(const Condition& isChosen);
    void Upload();
    /// Counts the items from `first` on that share a mesh and a material, and so can be drawn in one call.
    size_t CountAlike(size_t first) const;
    size_t DrawQuads(size_t first, size_t quad);
    static void SetState(const Material& material);

    const Camera* _camera = nullptr;
    ViewValues _view;
    Vec3 _eye;
    Vec3 _forward;
    std::array<Plane, 5> _sides;  // the planes around the visible space; the far plane is left out
    std::vector<Item> _items;
    std::vector<uint32_t> _order;      // the chosen items, in drawing order
    std::vector<QuadVertex> _corners;  // in the order in which they were added
    std::vector<QuadVertex> _sorted;
    GpuQuads _quads;
    Instances _instances;
    ShadowMap _shadows;
    bool _hasShadows = false;
    Fingerprint _shownView;  // what would change all items
    float _wavesTime = 0;    // runs only while that changes
    float _lastTime = 0;
};

}  // namespace engine
