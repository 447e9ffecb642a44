#pragma once

namespace base {

/// From now on, a crash tells this place and the call stack, as far as the damaged memory allows. The address sanitizer
/// prints a better report, so this does nothing beside it.
void TellCrashes(const char* (*place)());

}  // namespace base
