#include "engine/ui/UIAtlas.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Stage.h"
#include "engine/drawing/madeup/pictures.h"

namespace engine {

UIAtlas::UIAtlas(bool isMadeUp) : _isMadeUp(isMadeUp) {}

UIAtlas::~UIAtlas() = default;

void UIAtlas::SetSprites(std::vector<Ptr<UISpriteData>> all) {
    sprites = std::move(all);
    MarkChanged();
}

const UISpriteData* UIAtlas::Find(std::string_view name) const {
    if (name.empty()) return nullptr;
    for (const Ptr<UISpriteData>& sprite : sprites)
        if (sprite && sprite->name == name) return sprite.Get();
    if (!_isMadeUp) return nullptr;
    auto made = Make<UISpriteData>(Pictures::Sprite(std::string(name) + (Name().ends_with("_Grey") ? "_Grey" : "")));
    made->name = name;
    return sprites.emplace_back(std::move(made)).Get();
}

Texture* UIAtlas::Texture() const { return texture.Get(); }

engine::Material& UIAtlas::Material() const {
    if (!_material) {
        _material = Make<engine::Material>(Shader::UI);
        _material->SetTexture("_MainTex", texture);
    }
    return *_material;
}

void UIAtlas::SetTexture(Ref<engine::Texture> value) {
    Material().SetTexture("_MainTex", value);
    Show(std::move(value));
    MarkChanged();
}

void UIAtlas::Show(Ref<engine::Texture> picture) {
    texture = std::move(picture);
    for (Ptr<UISpriteData>& sprite : sprites)
        if (sprite && sprite->page) {  // a generated sprite; it now shows the whole new texture
            sprite = Make<UISpriteData>(*sprite);
            sprite->page = nullptr;
            sprite->x = sprite->y = 0;
            sprite->width = texture ? texture->Width() : 0;
            sprite->height = texture ? texture->Height() : 0;
        }
    _isMadeUp = false;
}

void UIAtlas::MarkChanged() {
    if (_material && _material->Texture() != texture.Get()) Show(_material->Texture());
    ++_version;
    ++Stage::Current().atlasChanges;
}

Ptr<UIAtlas> UIAtlas::Copy() const {
    auto copy = Make<UIAtlas>(_isMadeUp);
    copy->SetName(Name());
    copy->texture = texture;
    copy->sprites = sprites;
    if (_material) copy->_material = _material->Copy();
    return copy;
}

}  // namespace engine
