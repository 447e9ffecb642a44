#include "engine/Player.h"
#include "engine/animation/Tween.h"
#include "engine/animation/springs.h"
#include "engine/view.h"

namespace engine {
namespace {

template <class... T>
void List() {
    (Class::List(Class::Of<T>()), ...);
}

} // namespace

void OpenAnimation(Player& player) {
    List<AlphaTween, ColorTween, ScaleTween, PositionTween, RotationTween, TransformTween, PositionSpring, PanelSpring>();
    player.At(FrameStep::Motion).Add(&player.Part<Motion>(), &Motion::Run);
}

} // namespace engine
