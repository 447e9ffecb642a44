#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/ui/UITexture.h"

/// The small scripts of the result and reward scenes.
namespace Diza {

/// Sorts 3D objects among the panels of the UI.
class BattleResult3DSort final : public engine::Component {
public:
    void OnEnabled() override;

    std::vector<Ref<engine::SceneObject>> SortedObjects;
    int RenderQueue = 0;
    int SortingOrder = 6;

    FIELDS(SortedObjects, RenderQueue, SortingOrder)
};

/// Sorts particles among the panels of the UI.
class BattleRewardParticleSort final : public engine::Component {
public:
    void OnStarted() override;

    std::vector<Ref<engine::ParticleSystem>> ParticleList;
    int RenderQueue = 0;
    bool UseSortOrder = false;
    int SortOrder = 0;

    FIELDS(ParticleList, RenderQueue, UseSortOrder, SortOrder)
};

/// Starts an animator at a random moment of its state.
class BattleResultAnimationOffset final : public engine::Component {
public:
    void OnStarted() override;

    Ref<engine::Animator> Control;

    FIELDS(Control)
};

/// Hands the events of a portrait's level-up clip on to its owner.
class BattleResultsAnimEvent final : public engine::Component {
public:
    using Callback = std::function<void()>;

    void UnitLevelUpParticle() { Run(OnUnitLevelUpParticleCallback); }
    void UnitLevelUpSwapFrame() { Run(OnUnitLevelUpSwapFrameCallback); }
    void UnitLevelUpAlphaRank() { Run(OnUnitLevelUpAlphaRankCallback); }
    void UnitLevelUpShowRank() { Run(OnUnitLevelUpShowRankCallback); }
    void UnitLevelUpFinish() { Run(OnUnitLevelUpFinishCallback); }

    void OnStarted() override;

    Ref<engine::ParticleSystem> PortraitParticle;
    Ref<engine::SceneObject> Portrait;  // carries the result's portrait widget
    int RenderQueueValue = 3500;
    int SortingOrderValue = 20;
    Ref<engine::AlphaTween> RankReverse;

    Callback OnUnitLevelUpParticleCallback;
    Callback OnUnitLevelUpSwapFrameCallback;
    Callback OnUnitLevelUpAlphaRankCallback;
    Callback OnUnitLevelUpShowRankCallback;
    Callback OnUnitLevelUpFinishCallback;
    std::string _newRarity;
    std::string _newBorder;
    std::string _newRank;

    FIELDS(PortraitParticle, Portrait, RenderQueueValue, SortingOrderValue, RankReverse)
    ACTIONS(UnitLevelUpParticle, UnitLevelUpSwapFrame, UnitLevelUpAlphaRank, UnitLevelUpShowRank, UnitLevelUpFinish)

private:
    /// By value: a callback may replace itself.
    static void Run(Callback callback);
};

/// Hides its object, whatever the names say.
class BattleRewardActivateCrack final : public engine::Component {
public:
    void ActivateObject() { ObjectToActivate->SetActive(false); }

    Ref<engine::SceneObject> ObjectToActivate;

    FIELDS(ObjectToActivate)
    ACTIONS(ActivateObject)
};

/// Brightens the picture of the loot wagon, and leaves it so.
class BattleRewardLootWagonOverbight final : public engine::Component {
public:
    void StartOverbright();
    void OnFrame() override;

    Ref<engine::UITexture> FXLootWagonUITexture;
    float AnimationTime = 1;
    float MaxOverbright = 5;

    FIELDS(FXLootWagonUITexture, AnimationTime, MaxOverbright)
    ACTIONS(StartOverbright)

private:
    void SetOverbright(float value);

    bool _isStarted = false;
    float _progress = 0;
};

class BattleRewardOpenChest final : public engine::Component {
public:
    void OpenChest() { InternalReward->SetActive(true); }

    Ref<engine::SceneObject> InternalReward;

    FIELDS(InternalReward)
    ACTIONS(OpenChest)
};

class BattleReward_EnableFlags final : public engine::Component {
public:
    void EnableFlags();

    std::vector<Ref<engine::SceneObject>> Flags;

    FIELDS(Flags)
    ACTIONS(EnableFlags)
};

}  // namespace Diza
