#pragma once
#include "assets/references/AssetReference.h"
#include "ui/presenters/world/IMissionPresenter.h"

namespace Diza {

struct BrigandStrongholdBattleProgressViewData final : IViewDataContext {
    int CurrentLevel = 0;
    int NumBattles = 0;
    bool ShowAnimation = false;

    void Dispose() override {}
};

/// The data of the stronghold screen of a live event. Times are Unix seconds.
struct BrigandStrongholdViewData final : IViewDataContext {
    bool ShowsDifficultyIndicators = false;
    PrefabAssetReference RegimentPortraitIcon, RewardPortraitIcon;
    int NumBattles = 0;
    bool IsInInfoState = false;  // whether the event is only announced, or not accessible to the player
    int CurrentLevel = -1;       // the battles won in this series; -1 without a record
    int ResetsAt = -1;           // -1 without a record
    int EndsAt = 0;
    BrigandStrongholdBattleProgressViewData BattleProgress;
    std::string StrongholdInfoLocaKey;
    Ptr<IMissionPresenter> Mission;  // null when the series is won

    bool HasMission() const { return static_cast<bool>(Mission); }
    std::string BattleDescription() const { return Mission->LocalizedDescription(); }
    std::string BattleType() const { return Mission->BattleTypeIconName(); }
    std::vector<Ptr<IRegimentPresenter>> Enemies() const { return Mission->EnemyArmy(); }
    RewardPreviewPresenters Rewards() const { return Mission->StarRewardPreviews(); }
    int Difficulty() const { return Mission->Difficulty(); }

    // The first battle and every second one after it pay the event's currency.
    int CurrentlyCollectedResource() const { return (CurrentLevel + 1) / 2; }
    int MaxResourceToCollect() const { return (NumBattles + 1) / 2; }

    void Dispose() override {}
};

}  // namespace Diza
