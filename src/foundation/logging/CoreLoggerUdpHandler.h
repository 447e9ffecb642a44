#pragma once
#include "foundation/logging/LoggerSink.h"

namespace Diza {

/// Sends every line as one datagram, with its tag, colour and call stack, to a log viewer.
class CoreLoggerUdpHandler final : public LoggerSink {
public:
    /// The address as "127.0.0.1"; another text is an error.
    CoreLoggerUdpHandler(const std::string& ip, uint16_t port);

private:
    void Write(LoggerLevel level, const LoggerTag& tag, const Value& message, const engine::Object* context) override;
    void WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message, const Value::List& args,
                     const engine::Object* context) override;
    void WriteException(const LoggerTag& tag, const std::exception& exception, const engine::Object* context) override;

    void Send(LoggerLevel level, const LoggerTag& tag, const std::string& content);

    uint32_t _address = 0;  // address and port are in network byte order
    uint16_t _port = 0;
    TagTable _tags;
};

}  // namespace Diza
