#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// Animates an object on the battlefield that has no animator, such as a barrel, a mortar or a tree.
class AnimationCtrl : public engine::Component {
public:
    using Callback = std::function<void()>;

    virtual void ReceiveHit() = 0;
    virtual void Die(Callback onDeath) = 0;
    virtual void Spawn(Callback onFinish);

protected:
    /// `callback` may be empty.
    void CallIfSetAfter(float seconds, Callback callback);
};

}  // namespace Diza
