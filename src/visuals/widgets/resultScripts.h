#pragma once
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/ui/UITexture.h"

/// Small components for the result and reward scenes.
namespace Diza {

/// Draws 3D objects between the panels of the UI.
class BattleResult3DSort final : public engine::Component {
public:
    void OnEnabled() override;

    std::vector<Ref<engine::SceneObject>> SortedObjects;
    int RenderQueue = 0;
    int SortingOrder = 6;

    FIELDS(SortedObjects, RenderQueue, SortingOrder)
};

/// Draws particles between the panels of the UI.
class BattleRewardParticleSort final : public engine::Component {
public:
    void OnStarted() override;

    std::vector<Ref<engine::ParticleSystem>> ParticleList;
    int RenderQueue = 0;
    bool UseSortOrder = false;
    int SortOrder = 0;

    FIELDS(ParticleList, RenderQueue, UseSortOrder, SortOrder)
};

/// Starts an animator at a random time of its current state.
class BattleResultAnimationOffset final : public engine::Component {
public:
    void OnStarted() override;

    Ref<engine::Animator> Control;

    FIELDS(Control)
};

/// Passes on the events of the clip for a portrait's level-up.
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
    Ref<engine::SceneObject> Portrait;  // the object with the portrait widget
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
    /// Takes a copy, because the callback may replace the original.
    static void Run(Callback callback);
};

/// Hides its object, despite the names.
class BattleRewardActivateCrack final : public engine::Component {
public:
    void ActivateObject() { ObjectToActivate->SetActive(false); }

    Ref<engine::SceneObject> ObjectToActivate;

    FIELDS(ObjectToActivate)
    ACTIONS(ActivateObject)
};

/// Brightens the picture of the loot wagon. It stays bright.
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
