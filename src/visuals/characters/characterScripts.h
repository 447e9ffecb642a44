#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/UILabel.h"

namespace Diza {

class IAnimator;

/// Lets a model begin idle: at its start "Idle" is set and the other listed flags are cleared.
class MecanimeReset final : public engine::Component {
public:
    static constexpr std::string_view IDLE = "Idle";

    void SetTriggerList(std::vector<std::string> triggers) { _triggers = std::move(triggers); }
    void OnStarted() override;

private:
    std::vector<std::string> _triggers;
};
using AnimatorParameterReset = MecanimeReset;

/// Authored on a model that has special idles in the barracks.
class BarracksUnitAnimationConfig final : public engine::Component {
public:
    int SpecialIdleAmount = 2;
    int SpecialIdleChance = 10;  // percent

    FIELDS(SpecialIdleAmount, SpecialIdleChance)
};

/// Draws the next idle of a model in the barracks at the end of each one.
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

/// A shadow that follows a unit over the ground, at its own height.
class UnitCommanderBlobShadow final : public engine::Component {
public:
    void OnStarted() override;
    void OnFrame() override;

    Ref<engine::SceneObject> topTransform;  // none: its parent

    FIELDS(topTransform)
};

/// Three labels over a boss, shown together and hidden one by one by its clip.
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
