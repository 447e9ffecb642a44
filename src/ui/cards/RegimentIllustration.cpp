/*
 * Puts a regiment's picture on a sprite in stages: a placeholder at once, then the loaded texture,
 * or the generic texture if that load fails. Show drives the sequence, and Load guards each
 * result, so that a late one doesn't land on a sprite that has moved on.
 */
#include "ui/cards/RegimentIllustration.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIAtlas.h"
#include "foundation/logging/faults.h"
#include "frame/naming/Paths.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "visuals/LoadOrNone.h"

namespace Diza {

void RegimentIllustration::ShowPlaceholder(engine::UISprite& sprite) {
    sprite.SetAtlas(UiUtils::ResourcesManager().Load<engine::UIAtlas>(UiUtils::Templates().REGIMENT_GENERIC_ATLAS));
    sprite.SetSpriteName(NamingConventions::Paths::RegimentGenericSprite());
}

void RegimentIllustration::Load(engine::UISprite& sprite, const AssetReference& texture, Loaded onLoaded) {
    ShowPlaceholder(sprite);
    // Taken after the placeholder, because setting that replaces the sprite's atlas. The callback
    // compares against this atlas to tell whether the sprite still shows the same request.
    const Ref<engine::UIAtlas> own = sprite.OwnAtlas();
    LoadOrNone<engine::Texture>(UiUtils::ResourcesManager(), texture,
                                [target = Ref(&sprite), own, onLoaded](Ref<engine::Texture> loaded) {
                                    if (target && own && target->Atlas() == own.Get()) onLoaded(loaded);
                                });
}

void RegimentIllustration::ShowTexture(engine::UISprite& sprite, Ref<engine::Texture> texture) {
    // Sprite() also generates missing artwork, which an atlas can do only until it has a texture.
    if (sprite.Sprite()) sprite.OwnAtlas()->SetTexture(std::move(texture));
}

void RegimentIllustration::Show(const Ref<engine::UISprite>& sprite, const IRegimentPresenter& regiment,
                                std::string tag, std::string failure) {
    if (!sprite) return RecordFault(tag, "RegimentBackground is null");

    const AssetReference path = regiment.RegimentAtlasPath();
    // Captures copies, because the load may finish after Show has returned; the regiment itself
    // isn't captured.
    Load(*sprite, path, [=](Ref<engine::Texture> texture) {
        if (texture) {
            sprite->Object().SetActive(true);
            return ShowTexture(*sprite, texture);
        }
        RecordFault(tag, Format(failure, {path.ToString()}));
        // Starts again with the placeholder, which stays if this load fails too. There is no third
        // attempt.
        Load(*sprite, UiUtils::Templates().REGIMENT_GENERIC_ATLAS, [sprite](Ref<engine::Texture> generic) {
            if (generic) ShowTexture(*sprite, generic);
        });
    });
}

}  // namespace Diza
