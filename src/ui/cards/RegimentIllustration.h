#pragma once
#include "engine/drawing/Texture.h"
#include "engine/ui/UISprite.h"

namespace Diza {

class AssetReference;
class IRegimentPresenter;

/// Shows the picture of a regiment on a sprite. Every sprite has its own atlas, so that open screens don't overwrite
/// each other's pictures.
struct RegimentIllustration {
    using Loaded = std::function<void(Ref<engine::Texture> texture)>;

    static void ShowPlaceholder(engine::UISprite& sprite);
    /// Shows the placeholder and loads a texture. `onLoaded` receives null when that fails. It isn't called when the
    /// sprite has been destroyed or shows something else by then.
    static void Load(engine::UISprite& sprite, const AssetReference& texture, Loaded onLoaded);
    /// Replaces the placeholder. Null leaves the sprite empty.
    static void ShowTexture(engine::UISprite& sprite, Ref<engine::Texture> texture);

    /// Loads the regiment's picture, and activates the sprite with it. A missing sprite is reported with `tag`. A
    /// failed load is reported with `tag` and `failure`, in which {0} is the picture's path; the generic picture is
    /// tried next.
    static void Show(const Ref<engine::UISprite>& sprite, const IRegimentPresenter& regiment, std::string tag,
                     std::string failure);
};

}  // namespace Diza
