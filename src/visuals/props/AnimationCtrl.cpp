#include "visuals/props/AnimationCtrl.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

void AnimationCtrl::Spawn(Callback onFinish) {
    DebugLog::Info("Unit {0} AnimationCtrl does not have a Spawn() implemented", Name());
    if (onFinish) onFinish();
}

void AnimationCtrl::CallIfSetAfter(float seconds, Callback callback) {
    if (callback) CallAfter(seconds, std::move(callback));
}

}  // namespace Diza
