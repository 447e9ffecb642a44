#pragma once
#include "engine/container/Container.h"

namespace Diza {

/// Declares signals that may be fired whether or not somebody listens.
template <class... Signals>
void DeclareAnnouncements(engine::Container& container) {
    (container.Signals().Declare<Signals>().Optional(), ...);
}

}  // namespace Diza
