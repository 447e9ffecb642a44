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

/// A component that draws something in the scene. Cameras sort by sorting order, then by render queue.
class Renderer : public Component {
public:
    ~Renderer() override;

    /// In world space.
    virtual base::Bounds Bounds() const = 0;
    /// Adds what is visible now to the list. Called for each camera that draws the object's layer.
    virtual void Draw(DrawList& list, const Camera& camera) = 0;

    /// Returns a copy of the list. Changes to it take effect through SetSharedMaterials.
    std::vector<Ref<engine::Material>> SharedMaterials() const { return materials; }
    void SetSharedMaterials(std::vector<Ref<engine::Material>> shared);
    engine::Material* SharedMaterial() const { return materials.empty() ? nullptr : materials[0].Get(); }
    void SetSharedMaterial(Ref<engine::Material> shared);

    /// Private copies of the materials, made by the first call. Null where there is no material.
    engine::Material* Material();
    std::vector<engine::Material*> Materials();
    /// Shows a material that was made at run time, and keeps it alive.
    void SetMaterial(Ptr<engine::Material> own);

    const std::string& SortingLayer() const { return sortingLayer; }
    void SetSortingLayer(std::string name) { sortingLayer = std::move(name); }
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order) { sortingOrder = order; }

    // These settings are stored but change nothing visible. All scenes are lit by the ambient colour and one sun, and
    // every opaque object casts a shadow.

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
    /// Returns the material for a part of the mesh, or a plain one if there is none.
    const engine::Material& MaterialAt(size_t place) const;
    /// Adds each part of the mesh with its material, if the mesh is in sight.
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
    std::vector<Ptr<engine::Material>> _own;   // private copies, and materials passed to SetMaterial
    std::vector<std::shared_ptr<void>> _kept;  // run-time materials of the renderer that this one was copied from
};

}  // namespace engine
