#pragma once
#include "base/Ptr.h"
#include "base/fields.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Object.h"
#include <vector>

namespace engine {

class Material;

/// One picture of an atlas, in its pixels from the bottom left. Borders keep their size when the sprite is stretched.
struct UISpriteData {
    std::string name;
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
    int borderLeft = 0;
    int borderRight = 0;
    int borderTop = 0;
    int borderBottom = 0;
    /// The texture that holds the picture, when it isn't the atlas's own.
    Ref<engine::Texture> page;
    /// Pixels of the picture for each unit of the UI.
    float pixels = 1;

    bool HasBorder() const { return borderLeft || borderRight || borderTop || borderBottom; }

    FIELDS(name, x, y, width, height, borderLeft, borderRight, borderTop, borderBottom)
};

/// Many small pictures on one texture. An atlas that content names but doesn't ship generates each picture from its
/// name when it is first asked for; in grey if the atlas's name ends in "_Grey".
class UIAtlas : public Asset {
public:
    explicit UIAtlas(bool isMadeUp = false);
    ~UIAtlas() override;

    /// All sprites. Generated ones are appended when they are first asked for.
    const std::vector<Ptr<UISpriteData>>& Sprites() const { return sprites; }
    void SetSprites(std::vector<Ptr<UISpriteData>> all);
    /// Null for an unknown or empty name.
    const UISpriteData* Find(std::string_view name) const;

    engine::Texture* Texture() const;
    /// Without a texture nothing of the atlas is drawn.
    void SetTexture(Ref<engine::Texture> texture);
    /// The material that draws the atlas's texture. A copied atlas has its own.
    engine::Material& Material() const;

    Ptr<UIAtlas> Copy() const;
    bool IsMadeUp() const { return _isMadeUp; }

    /// Call this after changing the sprites or the material's texture: every widget that shows the atlas is rebuilt.
    void MarkChanged();
    uint32_t Version() const { return _version; }

    FIELDS(texture, sprites)

private:
    void Show(Ref<engine::Texture> picture);

    Ref<engine::Texture> texture;
    mutable std::vector<Ptr<UISpriteData>> sprites;
    mutable Ptr<engine::Material> _material;  // made at first use
    bool _isMadeUp = false;
    uint32_t _version = 1;
};

}  // namespace engine
