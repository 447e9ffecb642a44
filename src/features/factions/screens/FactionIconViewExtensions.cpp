#include "features/factions/screens/FactionIconViewExtensions.h"
#include "assets/settings/FactionAssetSettings.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UISprite.h"

namespace Diza {

void FactionIconViewExtensions::SetFactionIcon(const IFactionButtonView& view, FactionId factionId,
                                               const FactionAssetSettings& settings) {
    const Color color = settings.GetFactionColor(factionId);
    view.FactionBanner().SetSpriteName(std::string(NameOf(factionId)));
    Tint(&view.FactionBannerBackground(), &view.FactionButton(), color,
         settings.GetFactionStageHighlightColor(factionId));
    if (engine::UISprite* bar = view.FactionProgressBar()) bar->SetColor(color);
}

void FactionIconViewExtensions::Tint(engine::UISprite* banner, engine::UIButton* button, const Color& color,
                                     const Color& highlight) {
    // A button multiplies its own colour with that of its widget. If the banner is that widget, it must stay white.
    if (banner && (!button || button->Widget() != banner)) banner->SetColor(color);
    if (!button) return;
    button->SetNormalColor(color);
    button->SetPressedColor(color);
    button->SetDisabledColor(color);
    button->SetHoverColor(highlight);
}

}  // namespace Diza
