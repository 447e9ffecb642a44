#pragma once
#include "engine/ui/UISprite.h"
#include "ui/kit/Held.h"
#include "ui/pages/AmountPicker.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/popupRequests.h"

namespace Diza {

class ITutorialService;
class IUltraProgressionMediator;

/// Asks how many pieces of an inventory entry are to be converted to dust.
class ConvertItemPopup final : public PopupView {
public:
    static Held<IPopup> Open(const ConvertPopupRequest& request);

    void OnConfirmClicked();

    FIELDS_OF(PopupView, _icon, _name, _owned, _dust, _picker)
    ACTIONS(Close, OnConfirmClicked)

private:
    void Show(const ConvertPopupRequest& request);

    engine::Service<IUltraProgressionMediator> _paragon{this};
    engine::Service<ITutorialService> _tutorials{this};
    Ref<engine::UISprite> _icon;
    Ref<engine::UILabel> _name, _owned, _dust;
    Ref<AmountPicker> _picker;
    std::string _itemId;
    ConvertCallback _onConfirm;
};

}  // namespace Diza
