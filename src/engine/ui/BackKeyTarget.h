#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

/// Marks a button that closes a popup or leads back, so that the device's back key can press it.
class BackKeyTarget final : public Component {
public:
    /// Presses the topmost such button that a finger could reach. Returns false if there is none.
    static bool Press();

    FIELDS()
};
DESCRIBED_ONCE(BackKeyTarget)

}  // namespace engine
