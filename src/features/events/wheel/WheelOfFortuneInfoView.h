#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "features/events/wheel/wheelViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

class IEventService;

/// Explains the wheel event, and says when an announced one begins.
class WheelOfFortuneInfoView final : public BaseViewOf<Ptr<WheelOfFortuneInfoViewData>> {
public:
    Event<> OnClose;

    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    FIELDS_OF(BaseView, _closeButton, _timeToStart)

private:
    void OnStart() override;
    int SecondsToStart() const;
    void ShowTimeToStart(int seconds);

    engine::Service<IEventService> _events{this};
    Ref<engine::UIButton> _closeButton;
    Ref<engine::UILabel> _timeToStart;
};

}  // namespace Diza
