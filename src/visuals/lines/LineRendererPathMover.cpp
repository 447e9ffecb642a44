#include "visuals/lines/LineRendererPathMover.h"
#include "base/numbers.h"
#include "engine/Player.h"

namespace Diza {

engine::Routine LineRendererPathMover::MoveOverPath(Ref<engine::SceneObject> animated,
                                                    std::vector<Vec3> pointsToTraverse, float totalTime,
                                                    std::function<void()> onAnimationStart,
                                                    std::function<void()> onFinishAnimation) {
    const size_t count = pointsToTraverse.size();
    if (count < 2) co_return;
    animated->Transform().SetLocalPosition(pointsToTraverse.front());
    if (onAnimationStart) onAnimationStart();

    for (size_t next = 1; count > 2 && next < count; ++next) {
        const Vec3 start = pointsToTraverse[next - 1], end = pointsToTraverse[next];
        const float segmentTime = totalTime / static_cast<float>(count - 2);
        bool hasReachedDestination = start == end;
        for (float time = 0; !hasReachedDestination;) {
            const float share = segmentTime > 0 ? Clamp01(time / segmentTime) : 1;
            time += static_cast<float>(engine::Player::Clock().DeltaTime());
            animated->Transform().SetLocalPosition(Lerp(start, end, share));
            hasReachedDestination = share >= 1;
            co_yield engine::NextFrame{};
        }
    }
    if (onFinishAnimation) onFinishAnimation();
}

}  // namespace Diza
