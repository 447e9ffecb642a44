#include "engine/drawing/Renderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Stage.h"

namespace engine {

Renderer::~Renderer() = default;

void Renderer::SetSharedMaterials(std::vector<Ref<engine::Material>> shared) {
    materials = std::move(shared);
    std::erase_if(_own, [this](const Ptr<engine::Material>& own) {  // drops own materials that are no longer shown
        return std::ranges::none_of(materials, [&](const Ref<engine::Material>& one) { return one == own.Get(); });
    });
}

void Renderer::SetSharedMaterial(Ref<engine::Material> shared) {
    std::vector<Ref<engine::Material>> all = materials;
    all.resize(std::max<size_t>(all.size(), 1));
    all[0] = std::move(shared);
    SetSharedMaterials(std::move(all));
}

Material* Renderer::Material() {
    const std::vector<engine::Material*> all = Materials();
    return all.empty() ? nullptr : all[0];
}

std::vector<Material*> Renderer::Materials() {
    std::vector<engine::Material*> all;
    for (Ref<engine::Material>& shown : materials) {
        const bool isOwn = std::ranges::any_of(_own, [&](const auto& own) { return shown == own.Get(); });
        if (shown && !isOwn) {
            Ptr<engine::Material> own = shown->Copy();
            own->SetName(own->Name() + " (Instance)");
            shown = own;
            _own.push_back(std::move(own));
        }
        all.push_back(shown.Get());
    }
    return all;
}

void Renderer::SetMaterial(Ptr<engine::Material> own) {
    if (own) _own.push_back(own);
    SetSharedMaterial(own);
}

const Material& Renderer::MaterialAt(size_t place) const {
    static const engine::Material& plain = *new engine::Material(Shader::Lit, "Plain");
    const engine::Material* shown = place < materials.size() ? materials[place].Get()
                                    : materials.empty()      ? nullptr
                                                             : materials.back().Get();
    return shown ? *shown : plain;
}

/// Keeps materials made at run time alive, even if the renderer that this one was copied from is destroyed.
void Renderer::OnCreated() {
    for (const Ref<engine::Material>& shown : materials)
        if (shown && shown->Guid().empty()) _kept.push_back(shown->KeepAlive());
}

void Renderer::OnEnabled() { Stage::Enter(Stage::Current().renderers, this); }

void Renderer::OnDisabled() { Stage::Leave(Stage::Current().renderers, this); }

}  // namespace engine
