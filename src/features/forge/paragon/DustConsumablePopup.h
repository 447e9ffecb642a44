#pragma once
#include "engine/ui/UIProgressBar.h"
#include "ui/kit/Held.h"
#include "ui/pages/PopupView.h"
#include "ui/popups/popupRequests.h"
#include "ui/widgets/cost/ButtonWithCostWidget.h"

namespace Diza {

class IPurchaseService;
class IUltraProgressionMediator;
class IUltraProgressionService;
class IViewPresenter;

/// Buys a regiment its paragon levels, one at a time.
class DustConsumablePopup final : public PopupView {
public:
    static Held<IPopup> Open(const DustApplicationPopupRequest& request);

    FIELDS_OF(PopupView, _portrait, _name, _level, _bonus, _progress, _next, _applyButton)

private:
    void Refresh();
    void Apply();

    engine::Service<IUltraProgressionService> _paragon{this};
    engine::Service<IUltraProgressionMediator> _paragonViews{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IPurchaseService> _purchases{this};
    Ref<engine::UISprite> _portrait;
    Ref<engine::UILabel> _name, _level, _bonus, _next;
    Ref<engine::UIProgressBar> _progress;
    Ref<ButtonWithCostWidget> _applyButton;
    std::string _regimentId;
    bool _isWaiting = false;
    std::shared_ptr<bool> _hasGrown = std::make_shared<bool>(false);  // the close action reads it after destruction
};

}  // namespace Diza
