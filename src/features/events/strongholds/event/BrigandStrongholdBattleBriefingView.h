#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITable.h"
#include "features/events/strongholds/event/BrigandStrongholdBattleProgressView.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/widgets/time/TimerWidget.h"

namespace Diza {

/// The next battle of an event's series, with its enemies, rewards and difficulty, and the player's progress.
class BrigandStrongholdBattleBriefingView final : public BaseViewOf<Ptr<BrigandStrongholdViewData>>,
                                                  public IWidgetClickObserver<RegimentPortraitWidget> {
public:
    Event<> OnBattle;
    Event<const std::string&, const engine::Transform&> OnInfo, OnBattleTypeClicked;
    Event<const Ptr<IRegimentPresenter>&, const engine::Transform&> OnEnemyClicked;
    Event<const Ptr<IRewardPreviewPresenter>&, const engine::Transform&> OnRewardClicked;
    Event<> OnStrongholdRefreshTimeout;

    void BattleTypeTapped();
    void HandleOnClicked(RegimentPortraitWidget& portrait) override;

    FIELDS_OF(BaseView, _battleButton, _infoButton, _battleTypeSprite, _battleDescriptionLabel, _enemyRegimentsGrid,
              _rewardGrid, _rewardBackground, _difficultyTable, _difficultyIndicators, _battleProgressionLabel,
              _resourceCollectedLabel, _progressionTable, _resetTimer, _progressView)
    ACTIONS(BattleTypeTapped)

private:
    void OnStart() override;
    void OnDataContextUpdate(const Ptr<BrigandStrongholdViewData>& data) override;
    void ShowEnemies(const BrigandStrongholdViewData& data);
    void ShowRewards(const BrigandStrongholdViewData& data);
    void ShowDifficulty(const BrigandStrongholdViewData& data);
    void ShowProgression(const BrigandStrongholdViewData& data);

    Ref<engine::UIButton> _battleButton, _infoButton;
    Ref<engine::UISprite> _battleTypeSprite;
    Ref<engine::UILabel> _battleDescriptionLabel, _battleProgressionLabel, _resourceCollectedLabel;
    Ref<engine::UIGrid> _enemyRegimentsGrid, _rewardGrid;
    Ref<engine::UIWidget> _rewardBackground;
    Ref<engine::UITable> _difficultyTable, _progressionTable;
    std::vector<Ref<engine::UISprite>> _difficultyIndicators;
    Ref<TimerWidget> _resetTimer;
    Ref<BrigandStrongholdBattleProgressView> _progressView;
};

}  // namespace Diza
