#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/described.h"

namespace engine {

/// Marks a button that comes without being asked for, such as "End turn" where another one has just been. Until the
/// player has had time to notice it, his taps are meant for what was there before, and the button takes none.
class ComesUnasked final : public Component {
public:
    bool IsNoticed() const;
    void OnEnabled() override;

    FIELDS()

private:
    double _cameAt = 0;  // in unscaled time
};
DESCRIBED_ONCE(ComesUnasked)

}  // namespace engine
