#pragma once
#include "base/Ptr.h"
#include "engine/ui/UIWidget.h"

namespace engine {

class Material;
class Texture;

/// A whole texture, or what a material makes of it.
class UITexture : public UIWidget {
public:
    engine::Texture* Texture() const { return texture.Get(); }
    void SetTexture(Ref<engine::Texture> value);
    engine::Material* Material() const { return material.Get(); }
    void SetMaterial(Ref<engine::Material> value);
    void SetMaterial(Ptr<engine::Material> own);
    /// Takes the size of the texture.
    void MakePixelPerfect();

    void OnCreated() override;

    FIELDS_OF(UIWidget, texture, material)

protected:
    void Fill(UIGeometry& geometry) override;

private:
    Ref<engine::Texture> texture;
    Ref<engine::Material> material;
    Ptr<engine::Material> _own;
    std::shared_ptr<void> _kept;  // the private one of what this is a copy of
};
DESCRIBED_ONCE(UITexture)

}  // namespace engine
