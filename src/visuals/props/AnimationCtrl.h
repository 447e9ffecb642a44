#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Animates an object of the battlefield that has no animator: a barrel, a mortar, a tree.
class AnimationCtrl : public engine::Component {
public:
    using Callback = std::function<void()>;

    virtual void ReceiveHit() = 0;
    virtual void Die(Callback onDeath) = 0;
    virtual void Spawn(Callback onFinish);

protected:
    /// The callback may be empty.
    void CallIfSetAfter(float seconds, Callback callback);
};

}  // namespace Diza
