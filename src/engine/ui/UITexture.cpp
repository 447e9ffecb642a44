#include "engine/ui/UITexture.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

DESCRIBE(UITexture)

void UITexture::SetTexture(Ref<engine::Texture> value) {
    texture = std::move(value);
    MarkChanged();
}

void UITexture::SetMaterial(Ref<engine::Material> value) {
    material = std::move(value);
    MarkChanged();
}

void UITexture::SetMaterial(Ptr<engine::Material> own) {
    _own = std::move(own);
    SetMaterial(Ref<engine::Material>(_own));
}

void UITexture::MakePixelPerfect() {
    if (const engine::Texture* shown = texture ? texture.Get() : material ? material->Texture() : nullptr)
        SetSize(shown->Width(), shown->Height());
}

/// Keeps a material that was made at run time alive, even if the widget that this one was copied from is destroyed.
void UITexture::OnCreated() {
    UIWidget::OnCreated();
    if (material && material->Guid().empty()) _kept = material->KeepAlive();
}

void UITexture::Fill(UIGeometry& geometry) {
    engine::Texture* shown = texture ? texture.Get() : material ? material->Texture() : nullptr;
    if (!shown) return;
    geometry.Use(shown, material.Get());
    geometry.Quad(LocalRect(), {0, 0, 1, 1}, Color());
}

}  // namespace engine
