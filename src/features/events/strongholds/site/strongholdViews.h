#pragma once
#include "features/briefing/map/PointOfInterestScreenView.h"
#include "features/briefing/missions/NormalBattleBriefingWidget.h"

namespace Diza {

struct StrongholdBattleBriefingViewData final : IViewData {
    int ResetCost = 0;
    bool CanReset = false;  // false before the first victory
    Color UiFrameColorTint = Color::White;
    std::string NextBattleLabelText, BattlesWonLabelText;
};

/// The briefing of a stronghold's next battle, with the state of its series and the button to restart it.
class StrongholdBattleBriefingWidget final : public NormalBattleBriefingWidget {
public:
    Callback OnRefreshButton;

    /// The data is shown by the next Show.
    void UpdateViewData(StrongholdBattleBriefingViewData data) { _data = std::move(data); }
    void Show(Ptr<IMissionPresenter> mission, bool showDifficulty) override;
    void SetTimerLabel(std::string text) { _refreshTimerLabel->SetText(std::move(text)); }
    engine::SceneObject& HeadlineAnchor() const { return *_headlineAnchor; }
    engine::SceneObject& BestResultAnchor() const { return *_bestResultAnchor; }

    void OnRefreshButtonClick() { CallIfSet(OnRefreshButton); }

    FIELDS_OF(NormalBattleBriefingWidget, _refreshTimerLabel, _headlineAnchor, _bestResultAnchor,
              _nextBattleButtonLabel, _battlesWonLabel, _refreshButton)
    ACTIONS(HandleOnStartBattleClicked, HandleOnReplaceTargetClicked, ShowFactionTooltip, OnRefreshButtonClick)

private:
    void UpdateTitle() override {}  // each stronghold has its own title view

    Ref<engine::UILabel> _refreshTimerLabel, _nextBattleButtonLabel, _battlesWonLabel;
    Ref<engine::SceneObject> _headlineAnchor, _bestResultAnchor;
    Ref<ButtonWithCostWidget> _refreshButton;
    StrongholdBattleBriefingViewData _data;
};

/// Holds the briefing and the picture of a stronghold.
class StrongholdMissionView final : public engine::Component, public IPointOfInterestView {
public:
    void Initialize() override {}
    void UpdateViewData(PointOfInterestViewData data) override { _data = std::move(data); }
    void Show() override { Object().SetActive(true); }
    void Hide() override { Object().SetActive(false); }
    bool IsAlive() const override { return !IsDestroyed(); }
    engine::Transform& Transform() const override { return Component::Transform(); }
    Callback OnClose() const override { return _onClose; }
    void SetOnClose(Callback onClose) override { _onClose = std::move(onClose); }
    engine::SceneObject& SettingsWidgetAnchor() const { return *_settingsWidgetAnchor; }

    void OnCloseClicked() { CallIfSet(_onClose); }

    FIELDS(_settingsWidgetAnchor)
    ACTIONS(OnCloseClicked)

private:
    Ref<engine::SceneObject> _settingsWidgetAnchor;
    PointOfInterestViewData _data;
    Callback _onClose;
};

/// The panel of a site, with a place for its title. No stronghold uses it at present.
class PoiMainView final : public engine::Component {
public:
    Event<> OnClose;

    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }
    engine::SceneObject& HeadlineAnchor() const { return *_headlineAnchor; }
    void OnCloseClicked() { OnClose.Raise(); }

    FIELDS(_headlineAnchor)
    ACTIONS(OnCloseClicked)

private:
    Ref<engine::SceneObject> _headlineAnchor;
};

/// The name of a stronghold.
class StrongholdTitleView final : public engine::Component {
public:
    void SetTitle(std::string text) { _titleLabel->SetText(std::move(text)); }

    FIELDS(_titleLabel)

private:
    Ref<engine::UILabel> _titleLabel;
};

}  // namespace Diza
