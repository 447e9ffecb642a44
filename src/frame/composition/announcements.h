#pragma once
#include "engine/container/Container.h"

namespace Diza {

/// Declares signals that may be fired even when nobody listens.
template <class... Signals>
void DeclareAnnouncements(engine::Container& container) {
    (container.Signals().Declare<Signals>().Optional(), ...);
}

}  // namespace Diza
