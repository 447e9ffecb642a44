#pragma once
#include "engine/ui/UIButton.h"
#include "features/events/wheel/wheelViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// Explains the wheel event.
class WheelOfFortuneInfoView final : public BaseViewOf<Ptr<WheelOfFortuneInfoViewData>> {
public:
    Event<> OnClose;

    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    FIELDS_OF(BaseView, _closeButton)

private:
    void OnStart() override {
        _closeButton->clicks.Add(this, [this] { OnClose.Raise(); });
    }

    Ref<engine::UIButton> _closeButton;
};

}  // namespace Diza
