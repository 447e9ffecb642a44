#pragma once
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/ui/UILabel.h"
#include "features/events/lottery/views/CurrencyCounter.h"
#include "features/events/urns/urnViewData.h"
#include "ui/kit/BaseView.h"

namespace Diza {

/// Shows the player's event currency, and counts to each new amount.
class EventCurrencyWidget final : public BaseViewOf<Ptr<EventCurrencyViewData>> {
public:
    void OnFrame() override { _counter.Update(static_cast<float>(engine::Player::Clock().DeltaTime())); }

    FIELDS_OF(BaseView, _currencyLabel, _changePivot, _valueCurve, _scaleCurve)

private:
    void OnDataContextUpdate(const Ptr<EventCurrencyViewData>& data) override {
        data->EventCurrency.Bind(this, &EventCurrencyWidget::OnCurrencyChanged, true);
    }
    void OnCurrencyChanged(const int& amount, const int& oldAmount) {
        _counter.Count(*_currencyLabel, _valueCurve, _scaleCurve, DataContext()->EventCurrencyId, amount, oldAmount,
                       _changePivot.Get());
    }

    Ref<engine::UILabel> _currencyLabel;
    Ref<engine::SceneObject> _changePivot;  // above the counter, since the navigation bar is right below it
    Curve _valueCurve, _scaleCurve;
    CurrencyCounter _counter;
};

}  // namespace Diza
