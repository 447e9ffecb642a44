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

/// What the stronghold screen of a live event shows. Times are Unix seconds.
struct BrigandStrongholdViewData final : IViewDataContext {
    bool ShowsDifficultyIndicators = false;
    PrefabAssetReference RegimentPortraitIcon, RewardPortraitIcon;
    int NumBattles = 0;
    bool IsInInfoState = false;  // the event is only announced, or not open to the player
    int CurrentLevel = -1;       // battles won in this series; -1 without a record
    int ResetsAt = -1;           // -1 without a record
    int EndsAt = 0;
    BrigandStrongholdBattleProgressViewData BattleProgress;
    std::string StrongholdInfoLocaKey;
    Ptr<IMissionPresenter> Mission;  // none when the series is won

    bool HasMission() const { return static_cast<bool>(Mission); }
    std::string BattleDescription() const { return Mission->LocalizedDescription(); }
    std::string BattleType() const { return Mission->BattleTypeIconName(); }
    std::vector<Ptr<IRegimentPresenter>> Enemies() const { return Mission->EnemyArmy(); }
    RewardPreviewPresenters Rewards() const { return Mission->StarRewardPreviews(); }
    int Difficulty() const { return Mission->Difficulty(); }

    // Every other battle, from the first, pays the event's currency.
    int CurrentlyCollectedResource() const { return (CurrentLevel + 1) / 2; }
    int MaxResourceToCollect() const { return (NumBattles + 1) / 2; }

    void Dispose() override {}
};

}  // namespace Diza
