#pragma once
#include "features/events/lottery/lotteryViewData.h"

namespace Diza {

struct WheelDataContext final : IViewDataContext {
    BindableField<int> SpinCost;
    BindableField<int> RefreshAndSpinCost;
    WheelRewards Rewards;   // by sector
    int WheelResetsAt = 0;  // in Unix seconds
    int EventEndsAt = 0;

    void Dispose() override {
        SpinCost.UnBindAll();
        RefreshAndSpinCost.UnBindAll();
    }
};

struct WheelOfFortuneViewData final : IViewDataContext {
    BindableField<int> EventCurrency;
    Ptr<::Diza::WheelDataContext> WheelDataContext;
    Ptr<WheelProgressDataContext> ProgressData;

    void Dispose() override {
        EventCurrency.UnBindAll();
        ProgressData->Dispose();
    }
};

struct WheelOfFortuneInfoViewData final : IViewDataContext {
    void Dispose() override {}
};

}  // namespace Diza
