#include "foundation/logging/faults.h"
#include "foundation/Foundation.h"

namespace Diza {

void RecordFault(const std::string& name, const std::string& reason, const std::exception* exception) {
    if (const auto& recorder = Foundation::Current().exceptionRecorder)
        recorder->RecordException(name, reason, exception);
}

}  // namespace Diza
