#include "engine/drawing/Fingerprint.h"
#include "engine/Player.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Pages.h"

namespace engine {

void Fingerprint::AddBytes(std::span<const std::byte> bytes) {
    const std::string_view view(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    _hash = _hash * 0x9E3779B97F4A7C15 + std::hash<std::string_view>()(view);
}

void Fingerprint::AddLook(const Material* material, const Texture* texture, const Mesh* mesh) {
    if (const auto* page = dynamic_cast<const PageTexture*>(texture))
        Add(texture, page->FirstVersion());
    else if (texture)
        Add(texture, texture->Version());
    if (!material) return;
    Add(material->Shader(), material->RenderQueue());
    const Texture* lookUp = mesh ? material->Texture("_ShireLookupTex") : nullptr;
    for (const Material::Slot& slot : material->Slots()) {
        Add(slot.value, slot.scale, slot.offset);
        if (slot.texture.Get() != lookUp) AddLook(nullptr, slot.texture.Get());
    }
    if (lookUp) {
        const auto [least, greatest] = mesh->RangeOfU();
        const auto width = static_cast<float>(lookUp->Width());
        for (int pixel = static_cast<int>(least * width); pixel <= static_cast<int>(greatest * width); ++pixel)
            Add(lookUp->PixelAt(pixel, 0));
    }
    if (material->Float("_WaveSpeed") != 0) Add(Player::Clock().Time());  // the shader animates the picture
}

}  // namespace engine
