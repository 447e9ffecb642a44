#pragma once

namespace Diza {

/// A state diff has brought the first active faction, or another one.
struct ActiveFactionChangedSignal {};

}  // namespace Diza
