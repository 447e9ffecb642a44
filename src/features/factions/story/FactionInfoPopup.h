#pragma once
#include "engine/ui/UISprite.h"
#include "features/factions/screens/ClosableView.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

/// Explains the campaigns with their medals, farming and coins.
class FactionInfoPopup final : public ClosableView {
public:
    void SetFactionCoinIcon(const std::string& spriteName) {
        _factionCoinIcon->SetSpriteName(spriteName);
        SetSpriteOf(_factionCoinIconShadow, spriteName);
    }

    FIELDS_OF(ClosableView, _factionCoinIcon, _factionCoinIconShadow)

private:
    Ref<engine::UISprite> _factionCoinIcon;
    Ref<engine::UISprite> _factionCoinIconShadow;  // may be null
};

}  // namespace Diza
