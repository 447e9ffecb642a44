/*
 * Drives small behaviours of character models: animator flags and idle choice, the position of a
 * shadow, and a set of labels. The components work independently and share no state.
 * BarracksUnitAnimation does nothing until Init has given it an animator; afterwards the end event
 * of a clip leads to the next choice of idle.
 */
#include "visuals/characters/characterScripts.h"
#include "base/Random.h"
#include "visuals/animation/AnimationUtils.h"
#include "visuals/animator/IAnimator.h"
#include "visuals/motion.h"

namespace Diza {

void MecanimeReset::OnStarted() {
    auto* animator = Get<engine::Animator>();
    if (!animator) return;
    if (!animator->IsInitialized()) animator->Rebind();
    // "Idle" is set only if the list itself contains it, and an empty list changes no flag.
    for (const std::string& name : _triggers) animator->SetBool(name, name == IDLE);
}

void BarracksUnitAnimation::Init(Ptr<IAnimator> animator, int specialIdleAmount, int specialIdleChance) {
    _animator = std::move(animator);
    _specialIdleAmount = specialIdleAmount;
    _specialIdleChance = specialIdleChance;
}

void BarracksUnitAnimation::PlayCurrentAnimationAtRandomTime() {
    if (_animator) AnimationUtils::PlayCurrentAnimationAtRandomTime(*_animator);
}

void BarracksUnitAnimation::PlayRandomAnimation() {
    constexpr std::string_view Variation = "IdleVariation";
    if (!_animator || _animator->GetInt(Variation) == -1) return;
    const bool isSpecial = Random::Range(0, 100) <= _specialIdleChance;
    _animator->SetInt(Variation, isSpecial ? Random::Range(1, _specialIdleAmount + 1) : 0);
}

void UnitCommanderBlobShadow::OnStarted() {
    // An object assigned beforehand takes precedence over the parent.
    if (!topTransform) topTransform = Object().Parent();
}

void UnitCommanderBlobShadow::OnFrame() {
    if (!topTransform) return;
    const Vec3 top = PositionOf(topTransform);
    Transform().SetPosition({top.x, Transform().Position().y, top.z});
}

void BossEmote::MakeEmote() {
    for (size_t i = 0; i < 3; ++i) Show(i, true);
}

void BossEmote::Show(size_t index, bool shown) {
    // A list with fewer than three labels or with unset entries is accepted; the gaps are skipped.
    if (index < Emote.size() && Emote[index]) Emote[index]->Object().SetActive(shown);
}

}  // namespace Diza
