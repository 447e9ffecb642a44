#pragma once
#include <exception>
#include <string>

namespace Diza {

/// Records a fault that doesn't stop the game, for its makers. The name is a tag of the sender, such as
/// "[Notifications]". Does nothing before the game has a recorder.
void RecordFault(const std::string& name, const std::string& reason, const std::exception* exception = nullptr);

}  // namespace Diza
