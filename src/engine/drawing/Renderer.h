#pragma once
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/vectors.h"
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

class Camera;
class DrawList;
class Material;
class Mesh;

/// A component that draws something in space. A camera sorts what it draws by sorting order, then by render queue.
class Renderer : public Component {
public:
    ~Renderer() override;

    /// In the world.
    virtual base::Bounds Bounds() const = 0;
    /// Adds what is seen now. Called for each camera that draws the object's layer.
    virtual void Draw(DrawList& list, const Camera& camera) = 0;

    /// A copy of the list, to assign back.
    std::vector<Ref<engine::Material>> SharedMaterials() const { return materials; }
    void SetSharedMaterials(std::vector<Ref<engine::Material>> shared);
    engine::Material* SharedMaterial() const { return materials.empty() ? nullptr : materials[0].Get(); }
    void SetSharedMaterial(Ref<engine::Material> shared);

    /// Private copies, made at the first request; null where there is no material.
    engine::Material* Material();
    std::vector<engine::Material*> Materials();
    /// Takes one that was made at run time and keeps it.
    void SetMaterial(Ptr<engine::Material> own);
    void SetMaterials(std::vector<Ptr<engine::Material>> own);

    const std::string& SortingLayer() const { return sortingLayer; }
    void SetSortingLayer(std::string name) { sortingLayer = std::move(name); }
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order) { sortingOrder = order; }

    // Accepted, and nothing visible changes: light is the ambient colour and one sun, which casts the shadow of every
    // opaque thing.

    void SetLightmapIndex(int index) { lightmapIndex = index; }
    int LightmapIndex() const { return lightmapIndex; }
    void SetLightmapScaleOffset(Vec2 scale, Vec2 offset) { _lightmapScale = scale, _lightmapOffset = offset; }
    void SetCastsShadows(bool casts) { _castsShadows = casts; }
    void SetReceivesShadows(bool receives) { _receivesShadows = receives; }
    void SetUsesLightProbes(bool uses) { _usesLightProbes = uses; }
    void SetUsesReflectionProbes(bool uses) { _usesReflectionProbes = uses; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(materials, sortingLayer, sortingOrder, lightmapIndex)

protected:
    /// The material of a part, and the plain one where there is none.
    const engine::Material& MaterialAt(size_t place) const;
    /// Each part with its material, when it is in sight.
    void DrawMesh(DrawList& list, const Mesh& mesh) const;

private:
    std::vector<Ref<engine::Material>> materials;
    std::string sortingLayer;
    int sortingOrder = 0;
    int lightmapIndex = -1;
    Vec2 _lightmapScale = Vec2::One;
    Vec2 _lightmapOffset;
    bool _castsShadows = true;
    bool _receivesShadows = true;
    bool _usesLightProbes = true;
    bool _usesReflectionProbes = true;
    std::vector<Ptr<engine::Material>> _own;   // private ones
    std::vector<std::shared_ptr<void>> _kept;  // private ones of what this is a copy of
};

}  // namespace engine
