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
    /// Where the picture lies, if not on the atlas's own texture.
    Ref<engine::Texture> page;
    /// Pixels of the picture for each unit of the UI.
    float pixels = 1;

    bool HasBorder() const { return borderLeft || borderRight || borderTop || borderBottom; }

    FIELDS(name, x, y, width, height, borderLeft, borderRight, borderTop, borderBottom)
};

/// Many small pictures on one texture. One that content names but does not have makes up each picture from its name,
/// when it is first asked for; in grey, if the atlas's own name ends in "_Grey".
class UIAtlas : public Asset {
public:
    explicit UIAtlas(bool isMadeUp = false);
    ~UIAtlas() override;

    /// In order; pictures that were made up stand where they were first asked for.
    const std::vector<Ptr<UISpriteData>>& Sprites() const { return sprites; }
    void SetSprites(std::vector<Ptr<UISpriteData>> all);
    /// Null for an unknown or empty name.
    const UISpriteData* Find(std::string_view name) const;

    engine::Texture* Texture() const;
    /// Without a texture nothing of the atlas is drawn.
    void SetTexture(Ref<engine::Texture> texture);
    /// With the texture; a private one for an atlas that was copied.
    engine::Material& Material() const;

    Ptr<UIAtlas> Copy() const;
    bool IsMadeUp() const { return _isMadeUp; }

    /// After a change of its sprites or of its material's texture: all that show it are filled anew.
    void MarkChanged();
    uint32_t Version() const { return _version; }

    FIELDS(texture, sprites)

private:
    void Show(Ref<engine::Texture> picture);

    Ref<engine::Texture> texture;
    mutable std::vector<Ptr<UISpriteData>> sprites;
    mutable Ptr<engine::Material> _material;  // none until somebody asks for it
    bool _isMadeUp = false;
    uint32_t _version = 1;
};

}  // namespace engine
