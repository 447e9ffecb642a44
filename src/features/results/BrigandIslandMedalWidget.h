#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "visuals/animation/AnimationInfo.h"

namespace engine {
class Animation;
class AudioClip;
class UIButton;
class UISprite;
}  // namespace engine

namespace Diza {

class BattleResultsInfo;
class GameModel;
class IPopupFactory;
class IRegimentPresenter;
class UIPlaySound;
struct FinishBattlePayload;

/// In this order: the medal is missed, has its regiment, or is earned and waits for a regiment.
enum class MedalDisplayState { off, pickedUp, needPickUp };

/// One medal at the end of an assault. Giving it to a regiment adds it to the battle's report.
class BrigandIslandMedalWidget final : public engine::Component {
public:
    void Show(Ptr<BattleResultsInfo> results, Ptr<FinishBattlePayload> payload, std::string medalName,
              MedalDisplayState state, Callback onPicked);
    void RegimentSelected(const IRegimentPresenter& regiment);
    const std::string& Name() const { return _medalName; }
    bool IsSelected() const { return _state != MedalDisplayState::needPickUp; }

    Ref<engine::UILabel> qualityLabel, CallToAction;
    Ref<engine::UISprite> Completed, Medal;
    Ref<engine::SceneObject> CollectButton;
    Ref<engine::UIButton> Button;
    Color FailedColor, BaseColor;
    Ref<UIPlaySound> PlaySound;
    Ref<engine::AudioClip> LockSound, UnLockedSound;

    FIELDS(qualityLabel, CallToAction, Completed, Medal, CollectButton, Button, FailedColor, BaseColor, PlaySound,
           LockSound, UnLockedSound)

private:
    void UpdateVisualState(MedalDisplayState state);
    static void ReportError(const std::string& key, const std::string& value);

    engine::Service<GameModel> _gameModel{this};
    engine::Service<IPopupFactory> _popups{this};
    Ptr<FinishBattlePayload> _payload;
    std::string _medalName;
    MedalDisplayState _state = MedalDisplayState::off;
    Callback _onPicked;
};

/// Reveals a medal, lets it sway, and then reveals the next one.
class BrigandIslandMedalAnimation final : public engine::Component {
public:
    void ShowMedal();
    void ShowNextMedal();
    void LoopAnimation() { Play(RewardLoopAnimation); }
    void PlayShakeAnimation();

    Ref<BrigandIslandMedalAnimation> NextMedal;
    Ref<engine::Animation> AnimationToPlay;
    std::vector<Ref<BrigandIslandMedalAnimation>> MedalGroup;
    AnimationInfo RewardRevealAnimation, RewardLoopAnimation, RewardShakeAnimation;

    FIELDS(NextMedal, AnimationToPlay, MedalGroup, RewardRevealAnimation, RewardLoopAnimation, RewardShakeAnimation)

private:
    engine::Routine WaitAFrameAndPlay();
    void Play(const AnimationInfo& clip);
};

}  // namespace Diza
