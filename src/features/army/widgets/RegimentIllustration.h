#pragma once
#include "engine/drawing/Texture.h"
#include "engine/ui/UISprite.h"

namespace Diza {

class AssetReference;
class IRegimentPresenter;

/// Puts the picture of a regiment on a sprite. Every sprite gets an atlas of its own, so that open screens don't
/// overwrite each other's pictures.
struct RegimentIllustration {
    using Loaded = std::function<void(Ref<engine::Texture> texture)>;

    static void ShowPlaceholder(engine::UISprite& sprite);
    /// Shows the placeholder and loads a texture; `onLoaded` gets none when that fails. It isn't called once the sprite
    /// has ended or has begun to show something else.
    static void Load(engine::UISprite& sprite, const AssetReference& texture, Loaded onLoaded);
    /// Replaces the placeholder; none leaves the sprite empty.
    static void ShowTexture(engine::UISprite& sprite, Ref<engine::Texture> texture);

    /// Loads the regiment's picture and activates the sprite with it. A missing sprite is reported under the screen's
    /// tag; so is a failed load, with `failure` and the picture's path as its {0}, and the generic picture is tried.
    static void Show(const Ref<engine::UISprite>& sprite, const IRegimentPresenter& regiment, std::string tag,
                     std::string failure);
};

}  // namespace Diza
