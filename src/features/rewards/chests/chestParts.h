#pragma once
#include "engine/animation/Animator.h"
#include "engine/drawing/Renderer.h"
#include "features/rewards/chests/GatchaRewardAnimation.h"
#include "ui/cards/items/ItemStatWidget.h"
#include "visuals/behaviours/alphaScripts.h"

namespace Diza {

class IRewardPresenter;

// Components that are called by the clips of a chest.

class GatchaFullScreenFlash final : public engine::Component {
public:
    void StartFullScreenFlash() { Ref(Get<engine::Animator>())->SetTrigger("Flash"); }

    ACTIONS(StartFullScreenFlash)
};

/// Starts and opens its chest, and reports each event of the chest's clip to the screen once.
class GatchaTriggerRewardAnim final : public engine::Component {
public:
    Ref<GatchaRewardAnimation> MultiGatchaRewardAnimation;
    Ref<GatchaFullScreenFlash> FullScreenFlashAnimation;
    Ref<engine::Animator> ChestAnimator;

    void ResetSequence();
    void StartAnimation() { ChestAnimator->SetTrigger("Start"); }
    void Open() { ChestAnimator->SetBool("OpenChest", true); }
    void Skip() { MultiGatchaRewardAnimation->Skip(); }
    void TriggerRewardAnimation();
    void TriggerAlphaOffAnimation();
    void TriggerFullScreenFlash();
    void DisableContainer() {}

    FIELDS(ChestAnimator)
    ACTIONS(TriggerRewardAnimation, TriggerAlphaOffAnimation, TriggerFullScreenFlash, DisableContainer)

private:
    bool _flashed = false;
    bool _triggeredReward = false;
    bool _triggeredAlpha = false;
};

class GatchaWhiteFlash final : public engine::Component {
public:
    Ref<AlphaPingPong> Flash;

    void StartFlash() { Flash->StartWhiteFlash(); }

    FIELDS(Flash)
    ACTIONS(StartFlash)
};

class GatchaScreenAlphaOverTime final : public engine::Component {
public:
    std::vector<Ref<AlphaChangeOverTime>> Fades;

    void AlphaChestOut();

    FIELDS(Fades)
    ACTIONS(AlphaChestOut)
};

class GatchaScreenFrameHighlight final : public engine::Component {
public:
    Ref<engine::SceneObject> Highlight;

    void ShowFrameHighlight() { Highlight->SetActive(true); }
    void HideFrameHighlight() { Highlight->SetActive(false); }

    FIELDS(Highlight)
    ACTIONS(ShowFrameHighlight, HideFrameHighlight)
};

/// Plays the effect for the chest's rarity.
class GatchaScreenParticleFire final : public engine::Component {
public:
    std::vector<Ref<engine::SceneObject>> ParticleList;  // from common to legendary
    Ref<engine::SceneObject> ParticleLocation;
    std::string SortingLayer = "UI";
    int ParticleType = 0;

    void StarParticle_1();

    FIELDS(ParticleList, ParticleLocation, SortingLayer, ParticleType)
    ACTIONS(StarParticle_1)
};

/// Makes the inside of the chest glow in the colour of its rarity.
class GatchaSetInnerChestGlow final : public engine::Component {
public:
    Ref<GatchaScreenParticleFire> ParticleFire;
    std::vector<Ref<engine::Renderer>> Renderers;
    std::vector<Ref<engine::UIWidget>> Pictures;  // for a chest that is not a 3D model
    std::vector<Color> ListOfColorsToSet;

    void SetInnerChestGlowColor();

    FIELDS(ParticleFire, Renderers, Pictures, ListOfColorsToSet)
    ACTIONS(SetInnerChestGlowColor)
};

class Chest3DWidget final : public engine::Component {
public:
    Ref<GatchaScreenParticleFire> FireParticle;
    Callback OnMapRewardReveal;

    void SetRarity(int rarity) {
        if (FireParticle) FireParticle->ParticleType = rarity;
    }
    void MapRewardReveal() { CallIfSet(OnMapRewardReveal); }

    FIELDS(FireParticle)
    ACTIONS(MapRewardReveal)
};

/// Describes a reward of a chest.
class GatchaGeneralDescriptionWidget : public DizaUIWidget {
public:
    Ref<engine::UILabel> Title, Subtitle, Description;

    void Show(const IRewardPresenter& reward);

    FIELDS_OF(DizaUIWidget, Title, Subtitle, Description)
};

/// Shows statistics instead of the description.
class GatchaItemDescriptionWidget final : public GatchaGeneralDescriptionWidget {
public:
    std::vector<Ref<ItemStatWidget>> Stats;

    void Show(const IRewardPresenter& reward, const StatPresenters& stats);

    FIELDS_OF(GatchaGeneralDescriptionWidget, Stats)
};

}  // namespace Diza
