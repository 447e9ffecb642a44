#pragma once
#include "base/Ptr.h"
#include "engine/ui/UIWidget.h"

namespace engine {

class Material;
class Texture;

/// A widget that shows a whole texture, directly or through a material.
class UITexture : public UIWidget {
public:
    engine::Texture* Texture() const { return texture.Get(); }
    void SetTexture(Ref<engine::Texture> value);
    engine::Material* Material() const { return material.Get(); }
    void SetMaterial(Ref<engine::Material> value);
    void SetMaterial(Ptr<engine::Material> own);
    /// Gives the widget the size of its texture.
    void MakePixelPerfect();

    void OnCreated() override;

    FIELDS_OF(UIWidget, texture, material)

protected:
    void Fill(UIGeometry& geometry) override;

private:
    Ref<engine::Texture> texture;
    Ref<engine::Material> material;
    Ptr<engine::Material> _own;
    std::shared_ptr<void> _kept;  // keeps a private material alive when this widget is a copy of its owner
};
DESCRIBED_ONCE(UITexture)

}  // namespace engine
