#pragma once
#include "features/events/lottery/lotteryViewData.h"

namespace Diza {

struct EventCurrencyViewData final : IViewDataContext {
    std::string EventCurrencyId;
    BindableField<int> EventCurrency;

    void Dispose() override { EventCurrency.UnBindAll(); }
};

struct ZerudEventUrnsViewData final : IViewDataContext {
    BindableField<std::vector<int>> ClaimedPositions;  // the opened urns

    void Dispose() override { ClaimedPositions.UnBindAll(); }
};

/// The data of the urn screen. Times are Unix seconds.
struct ZerudEventViewData final : IViewDataContext {
    Ptr<EventCurrencyViewData> EventCurrency = Make<EventCurrencyViewData>();
    WheelRewards Rewards;
    Ptr<WheelProgressDataContext> ProgressData;
    Ptr<ZerudEventUrnsViewData> UrnsData = Make<ZerudEventUrnsViewData>();
    int ResetsAt = 0;
    int EndsAt = 0;

    void Dispose() override {
        EventCurrency->Dispose();
        ProgressData->Dispose();
        UrnsData->Dispose();
    }
};

struct ZerudEventInfoViewData final : IViewDataContext {
    bool EventIsRunning = false;
    bool EventAnnouncementIsRunning = false;
    DateTime TargetTime;  // the event's end while it runs, otherwise its start

    void Dispose() override {}
};

}  // namespace Diza
