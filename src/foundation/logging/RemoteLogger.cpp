#include "foundation/logging/RemoteLogger.h"

#include "foundation/Foundation.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/credentials.h"

namespace Diza {

int RemoteLogger::LoggingVerbosity() { return Foundation::Current().loggingVerbosity; }

void RemoteLogger::SetVerbosity(int verbosity) { Foundation::Current().loggingVerbosity = verbosity; }

void RemoteLogger::Log(std::string_view message, LogSeverity severity, const Value::List& args) {
    if (static_cast<int>(severity) >= LoggingVerbosity()) return;
    Foundation::OnMainThread([text = WithoutCredentials(StringUtils::SafeFormat(message, args))] {
        if (const auto& transport = Foundation::Current().logTransport) transport->SendMessageToPapertrail(text, false);
    });
}

}  // namespace Diza
