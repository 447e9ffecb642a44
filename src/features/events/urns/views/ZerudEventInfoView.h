#pragma once
#include "engine/ui/UIButton.h"
#include "features/events/urns/urnViewData.h"
#include "ui/kit/BaseView.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

/// Explains the urn event, and counts down to its start or its end.
class ZerudEventInfoView final : public BaseViewOf<ZerudEventInfoViewData> {
public:
    Event<> OnClose;

    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

    FIELDS_OF(BaseView, _closeButton, _timerHeader, _timerWidget)

private:
    void OnStart() override;
    void OnDataContextUpdate(const ZerudEventInfoViewData& data) override;

    Ref<engine::UIButton> _closeButton;
    Ref<engine::UILabel> _timerHeader;
    Ref<TimerWidget> _timerWidget;
};

}  // namespace Diza
