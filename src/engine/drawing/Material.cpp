#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

Material::Material(engine::Shader shader, std::string name) : _shader(shader), _renderQueue(0) {
    SetName(std::move(name));
    SetShader(shader);
}

Ptr<Material> Material::Copy() const {
    auto copy = Make<Material>(_shader, Name());
    copy->_renderQueue = _renderQueue;
    copy->_slots = _slots;
    return copy;
}

void Material::SetShader(engine::Shader shader) {
    const auto old = PropertiesOf(_shader);
    std::vector<Slot> slots;
    for (const ShaderProperty& property : PropertiesOf(shader)) {
        Slot& slot = slots.emplace_back(Slot{property.initial});
        for (size_t place = 0; place < _slots.size(); ++place)  // properties that both shaders have keep their values
            if (old[place].name == property.name) slot = _slots[place];
    }
    _shader = shader;
    _renderQueue = RenderQueueOf(shader);
    _slots = std::move(slots);
}

int Material::Find(NameKey property) const {
    const auto all = PropertiesOf(_shader);
    for (size_t place = 0; place < all.size(); ++place)
        if (NameHash(all[place].name) == property.Hash()) return static_cast<int>(place);
    return -1;
}

float Material::Float(NameKey property) const {
    const int place = Find(property);
    return place < 0 ? 0 : _slots[place].value.r;
}

void Material::SetFloat(NameKey property, float value) {
    if (const int place = Find(property); place >= 0) _slots[place].value.r = value;
}

base::Color Material::Color(NameKey property) const {
    const int place = Find(property);
    return place < 0 ? base::Color::White : _slots[place].value;
}

void Material::SetColor(NameKey property, const base::Color& value) {
    if (const int place = Find(property); place >= 0) _slots[place].value = value;
}

Texture* Material::Texture(NameKey property) const {
    const int place = Find(property);
    return place < 0 ? nullptr : _slots[place].texture.Get();
}

void Material::SetTexture(NameKey property, Ref<engine::Texture> value) {
    if (const int place = Find(property); place >= 0) {
        _slots[place].texture = std::move(value);
        _slots[place].keep = nullptr;
    }
}

void Material::SetTexture(NameKey property, Ptr<engine::Texture> value) {
    if (const int place = Find(property); place >= 0) {
        _slots[place].texture = value;
        _slots[place].keep = std::move(value);
    }
}

Vec2 Material::TextureScale(NameKey property) const {
    const int place = Find(property);
    return place < 0 ? Vec2::One : _slots[place].scale;
}

void Material::SetTextureScale(NameKey property, Vec2 scale) {
    if (const int place = Find(property); place >= 0) _slots[place].scale = scale;
}

Vec2 Material::TextureOffset(NameKey property) const {
    const int place = Find(property);
    return place < 0 ? Vec2::Zero : _slots[place].offset;
}

void Material::SetTextureOffset(NameKey property, Vec2 offset) {
    if (const int place = Find(property); place >= 0) _slots[place].offset = offset;
}

}  // namespace engine
