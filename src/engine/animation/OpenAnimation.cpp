/*
 * Makes the animation classes known, tells Assets how to read clips and controllers or make them
 * up from PlainEvents, and adds Motion to the frame.
 */
#include "engine/Player.h"
#include "engine/animation/Animation.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/PlainEvents.h"
#include "engine/animation/Timeline.h"
#include "engine/animation/Tween.h"
#include "engine/animation/clipReaders.h"
#include "engine/animation/springs.h"
#include "engine/content/Assets.h"
#include "engine/subsystems.h"

namespace engine {
namespace {

Ptr<Asset> MakeClip(const std::string& guid) {
    // "ui/Open" gives "Open". Without a slash, rfind returns npos, which wraps to 0 when 1 is
    // added, so the whole text is the name.
    return PlainEvents::Current().MakeClip(guid.substr(guid.rfind('/') + 1));
}

Ptr<Asset> MakeController(const std::string&) {
    auto controller = Make<AnimatorController>();
    controller->isPlain = true;
    controller->parameters = PlainEvents::Current().Parameters();
    return controller;
}

}  // namespace

void OpenAnimation(Player& player) {
    ListClasses<AlphaTween, ColorTween, ScaleTween, PositionTween, RotationTween, TransformTween, PositionSpring,
                PanelSpring, Animator, Animation, Timeline, PlainEvents>();
    Assets::Know({.kind = AssetKind::Clip, .type = &typeid(AnimationClip), .read = ReadClip, .makeUp = MakeClip});
    Assets::Know({.kind = AssetKind::Controller,
                  .type = &typeid(AnimatorController),
                  .read = ReadController,
                  .makeUp = MakeController});
    // Motion::Current takes its Motion from the current player in the same way, so this runs the
    // lists that StartMoving fills.
    player.At(FrameStep::Motion).Add(&player.Part<Motion>(), &Motion::Run);
}

}  // namespace engine
