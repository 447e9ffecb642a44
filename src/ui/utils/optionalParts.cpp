#include "ui/utils/optionalParts.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Diza {

void SetTextOf(const Ref<engine::UILabel>& label, std::string text) {
    if (label) label->SetText(std::move(text));
}

void SetSpriteOf(const Ref<engine::UISprite>& sprite, std::string name) {
    if (sprite) sprite->SetSpriteName(std::move(name));
}

}  // namespace Diza
