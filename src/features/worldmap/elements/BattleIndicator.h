#pragma once
#include "assets/references/AssetReference.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Component.h"
#include "meta/presenters/observers.h"

namespace Diza {

class IBoosterService;

/// The row of battles in a shire that takes several. Won battles are ticked, and the next one is lit.
class ShireProgressBar final : public engine::Component {
public:
    /// The first mission is 1.
    void SetCurrentMission(int current);

    // Each list has one object for every battle.
    std::vector<Ref<engine::SceneObject>> Highlights;
    std::vector<Ref<engine::SceneObject>> Ticks;

    FIELDS(Highlights, Ticks)
};

/// The token that stands on a shire with a battle: the enemy's face, the difficulty, and how far the player has come.
class BattleIndicator final : public engine::Component, public IMissionDifficultyObserver {
public:
    void ShowMission(const Ptr<IMissionPresenter>& mission, bool showDifficulty);
    void OnMissionDifficultyChanged(const Ptr<IMissionPresenter>& mission) override;
    void ChangeFace(const std::string& materialId);
    void SetEnabledFlames(bool on);
    void OnDestroyed() override;

    Ref<engine::Renderer> IconMesh;
    std::vector<Ref<engine::SceneObject>> Stars;     // the first object shows one star, the second two
    std::vector<PrefabAssetReference> ProgressBars;  // the first bar is for a shire with two battles
    Ref<engine::SceneObject> Flames;
    Vec3 starsOffset{0, -0.087f, -0.147f};  // makes room for a long bar

    FIELDS(IconMesh, Stars, ProgressBars, Flames, starsOffset, _boosterIndicator)

private:
    struct Facts {
        int battle, battles;
        bool isBoosted;
        bool operator==(const Facts&) const = default;
    };

    void ShowFacts(const Facts& facts);
    void ShowStars(int amount, int missionsInShire);
    void ShowProgress(int current, int total);

    engine::Service<IBoosterService> _boosters{this};
    Ref<engine::SceneObject> _boosterIndicator;
    Ref<engine::SceneObject> _progressBar;
    Ptr<IMissionPresenter> _mission;
    bool _showsDifficulty = false;
    Subscription _factsFollowed;
};

}  // namespace Diza
