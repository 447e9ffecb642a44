#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/UILabel.h"

namespace Diza {

class IAnimator;

/// Makes a model start idle: sets "Idle" and clears the other listed flags.
class MecanimeReset final : public engine::Component {
public:
    static constexpr std::string_view IDLE = "Idle";

    void SetTriggerList(std::vector<std::string> triggers) { _triggers = std::move(triggers); }
    void OnStarted() override;

private:
    std::vector<std::string> _triggers;
};
using AnimatorParameterReset = MecanimeReset;

/// Settings for models with special idle animations in the barracks.
class BarracksUnitAnimationConfig final : public engine::Component {
public:
    int SpecialIdleAmount = 2;
    int SpecialIdleChance = 10;  // percent

    FIELDS(SpecialIdleAmount, SpecialIdleChance)
};

/// Chooses the next idle animation of a model in the barracks whenever one ends.
class BarracksUnitAnimation final : public engine::Component {
public:
    void Init(Ptr<IAnimator> animator, int specialIdleAmount, int specialIdleChance);
    void PlayCurrentAnimationAtRandomTime();
    /// Does nothing while "IdleVariation" is -1.
    void PlayRandomAnimation();

    void OnAnimationEndEvent() { PlayRandomAnimation(); }
    void OnEnabled() override { PlayCurrentAnimationAtRandomTime(); }

    ACTIONS(OnAnimationEndEvent)

private:
    Ptr<IAnimator> _animator;
    int _specialIdleAmount = 0;
    int _specialIdleChance = 0;
};

/// A shadow that follows a unit horizontally and keeps its own height.
class UnitCommanderBlobShadow final : public engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;

    Ref<engine::SceneObject> topTransform;  // by default its parent

    FIELDS(topTransform)
};

/// Three labels above a boss. They appear together, and a clip hides them one by one.
class BossEmote final : public engine::Component {
public:
    void MakeEmote();
    void StopEmoteFirst() { Show(0, false); }
    void StopEmoteSecond() { Show(1, false); }
    void StopEmoteThird() { Show(2, false); }

    std::vector<Ref<engine::UILabel>> Emote;

    FIELDS(Emote)
    ACTIONS(MakeEmote, StopEmoteFirst, StopEmoteSecond, StopEmoteThird)

private:
    void Show(size_t index, bool shown);
};

}  // namespace Diza
