#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

/// Marks something that takes each half of a double click, such as a "+" or a speech that is skipped. Whatever else is
/// in the UI acts once: the player hasn't seen yet what the first half has bought, opened or changed.
class FastTaps final : public Component {
public:
    FIELDS()
};
DESCRIBED_ONCE(FastTaps)

}  // namespace engine
