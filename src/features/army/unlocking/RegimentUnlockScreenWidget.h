#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/army/stats/statRows.h"
#include "features/shop/pages/PageScreen.h"
#include "features/shop/pages/PopupView.h"
#include "ui/Held.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

/// Welcomes a regiment that has joined the army.
class RegimentUnlockScreenWidget final : public PopupView {
public:
    static Held<IPopup> Open(const UnlockUnitPopupRequest& request) {
        const auto popup = CreateView<RegimentUnlockScreenWidget>();
        popup->_onClosed = request.onClosed;
        popup->_name->SetText(Localized(request.regiment->Name()));
        popup->_story->SetText(Localized(request.regiment->Narrative()));
        popup->_illustration->SetSpriteName(IllustrationOf(*request.regiment));
        return popup;
    }

    FIELDS_OF(PopupView, _name, _story, _illustration)

private:
    Ref<engine::UILabel> _name, _story;
    Ref<engine::UISprite> _illustration;
};

}  // namespace Diza
