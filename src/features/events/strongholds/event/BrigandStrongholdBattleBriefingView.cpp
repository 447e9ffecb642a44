#include "features/events/strongholds/event/BrigandStrongholdBattleBriefingView.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "features/events/eventScreenParts.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/rewards/previews/RewardPreviewWidget.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"
#include "ui/widgets/skulls.h"

namespace Diza {

void BrigandStrongholdBattleBriefingView::OnStart() {
    _battleButton->clicks.Add(this, [this] { OnBattle.Raise(); });
    _infoButton->clicks.Add(this,
                            [this] { OnInfo.Raise(DataContext()->StrongholdInfoLocaKey, _infoButton->Transform()); });
    _difficultyTable->Reposition();
}

void BrigandStrongholdBattleBriefingView::OnDataContextUpdate(const Ptr<BrigandStrongholdViewData>& data) {
    if (data->HasMission()) {
        _battleDescriptionLabel->SetText(data->BattleDescription());
        _battleTypeSprite->SetSpriteName(data->BattleType());
        ShowEnemies(*data);
        ShowRewards(*data);
        ShowDifficulty(*data);
        _progressView->SetDataContext(data->BattleProgress);
    }
    ShowProgression(*data);
    StartResetCountdown(*_resetTimer, data->ResetsAt, data->EndsAt, "brigandstronghold_refresh",
                        Guard(this, [this] { OnStrongholdRefreshTimeout.Raise(); }));
}

void BrigandStrongholdBattleBriefingView::ShowEnemies(const BrigandStrongholdViewData& data) {
    DestroyChildren(_enemyRegimentsGrid->Object());
    for (const Ptr<IRegimentPresenter>& enemy : data.Enemies()) {
        const auto portrait = UiUtils::ResourcesManager().CreateInstanceFromPath<RegimentPortraitWidget>(
            data.RegimentPortraitIcon, _enemyRegimentsGrid->Object(), Vec3{});
        portrait->ShowEnemy(enemy);
        portrait->RegisterClickObserver(*this);
    }
    _enemyRegimentsGrid->Reposition();
}

void BrigandStrongholdBattleBriefingView::ShowRewards(const BrigandStrongholdViewData& data) {
    DestroyChildren(_rewardGrid->Object());
    for (const Ptr<IRewardPreviewPresenter>& reward : data.Rewards()) {
        const auto widget = UiUtils::ResourcesManager().CreateInstanceFromPath<RewardPreviewWidget>(
            data.RewardPortraitIcon, _rewardGrid->Object(), Vec3{});
        widget->Show(reward, "stars");
        if (auto* button = widget->Object().GetInChildren<engine::UIButton>())
            button->clicks.Add(this, [this, reward, widget] { OnRewardClicked.Raise(reward, widget->Transform()); });
    }
    _rewardGrid->Reposition();

    const auto& shown = _rewardGrid->Object().Children();
    if (shown.empty()) return;
    constexpr int margin = 8;
    _rewardBackground->leftAnchor = {*shown.front(), 0, -margin};
    _rewardBackground->rightAnchor = {*shown.back(), 1, margin};
    _rewardBackground->UpdateAnchors();
}

void BrigandStrongholdBattleBriefingView::ShowDifficulty(const BrigandStrongholdViewData& data) {
    SetActiveOf(_difficultyTable, data.ShowsDifficultyIndicators);
    if (!data.ShowsDifficultyIndicators) return;
    ShowSkulls(_difficultyIndicators, data.Difficulty());
    _difficultyTable->Reposition();
}

void BrigandStrongholdBattleBriefingView::ShowProgression(const BrigandStrongholdViewData& data) {
    _battleProgressionLabel->SetText(Localized("battle", Format("{0}/{1}", {data.CurrentLevel, data.NumBattles})));
    _resourceCollectedLabel->SetText(
        Format("{0}/{1}", {data.CurrentlyCollectedResource(), data.MaxResourceToCollect()}));
    _progressionTable->Reposition();
}

void BrigandStrongholdBattleBriefingView::BattleTypeTapped() {
    OnBattleTypeClicked.Raise(DataContext()->BattleType(), _battleTypeSprite->Transform());
}

void BrigandStrongholdBattleBriefingView::HandleOnClicked(RegimentPortraitWidget& portrait) {
    OnEnemyClicked.Raise(portrait.Regiment, portrait.Transform());
}

}  // namespace Diza
