#pragma once
#include "features/events/strongholds/event/BrigandStrongholdBattleBriefingView.h"
#include "ui/kit/SemaphoreButtonListener.h"

namespace Diza {

/// Replaces the briefing when the series is won.
class BrigandStrongholdAllBattlesWonView final : public BaseView {
public:
    Event<> OnStrongholdRefreshTimeout;

    void UpdateResetTimer(int resetsAt, int endsAt);

    FIELDS_OF(BaseView, _resetTimer)

private:
    Ref<TimerWidget> _resetTimer;
};

/// Shows one of three panels: the next battle, the won series, or information about the coming event.
class BrigandStrongholdMainView final : public BaseViewOf<Ptr<BrigandStrongholdViewData>> {
public:
    Event<> OnClose;
    Event<const std::string&, const engine::Transform&> OnBattleTypeClick;
    Event<> OnStartBattle;
    Event<const std::string&, const engine::Transform&> OnInfo;  // the first argument is the key of a text
    Event<const Ptr<IRegimentPresenter>&, const engine::Transform&> OnEnemyClick;
    Event<const Ptr<IRewardPreviewPresenter>&, const engine::Transform&> OnRewardClick;
    Event<> OnStrongholdRefreshTimeout;

    FIELDS_OF(BaseView, _closeButton, _battleBriefing, _allBattlesWonView, _infoPanel)

private:
    void OnStart() override;
    void OnReleaseResources() override { _forwards.clear(); }
    void OnDataContextUpdate(const Ptr<BrigandStrongholdViewData>& data) override;

    Ref<SemaphoreButtonListener> _closeButton;
    Ref<BrigandStrongholdBattleBriefingView> _battleBriefing;
    Ref<BrigandStrongholdAllBattlesWonView> _allBattlesWonView;
    Ref<engine::SceneObject> _infoPanel;
    std::vector<Subscription> _forwards;
};

}  // namespace Diza
