#include "foundation/logging/CoreLoggerUdpHandler.h"

#include <arpa/inet.h>
#include <cstring>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "base/format.h"
#include "base/text.h"
#include "foundation/logging/credentials.h"

namespace Diza {

namespace {

constexpr size_t largestDatagram = 65507;

}  // namespace

CoreLoggerUdpHandler::CoreLoggerUdpHandler(const std::string& ip, uint16_t port) : _port(htons(port)) {
    if (inet_pton(AF_INET, ip.c_str(), &_address) != 1) throw GameError("no IPv4 address: " + ip);
    if (const auto settings = LoggerSettingsSO::Instance()) _tags = TagTable(settings->LoggerCategories);
}

void CoreLoggerUdpHandler::Write(LoggerLevel level, const LoggerTag& tag, const Value& message, const engine::Object*) {
    Send(level, tag, ToText(message));
}

void CoreLoggerUdpHandler::WriteFormat(LoggerLevel level, const LoggerTag& tag, std::string_view message,
                                       const Value::List& args, const engine::Object*) {
    Send(level, tag, Format(message, args));
}

void CoreLoggerUdpHandler::WriteException(const LoggerTag& tag, const std::exception& exception,
                                          const engine::Object*) {
    Send(LoggerLevel::Exception, tag, exception.what());
}

void CoreLoggerUdpHandler::Send(LoggerLevel level, const LoggerTag& tag, const std::string& content) {
    const TagSettings* settings = _tags.Find(tag);
    const Color color = settings ? settings->Color : CoreLoggerTessanHelpers::GetDefaultColor();
    std::string text = Format("[Level]:{0}|[Category]:{1}|[Tag]:{2}|[Color]:{3}|[Content]:{4}|[Stacktrace]:{5}|",
                              {ToLower(NameOf(level)), tag.Name(), tag.TypeFullName(),
                               Format("RGBA({0:F3}, {1:F3}, {2:F3}, {3:F3})", {color.r, color.g, color.b, color.a}),
                               content, CurrentCallStack()});
    text = WithoutCredentials(std::move(text));
    text.resize(std::min(text.size(), largestDatagram));

    sockaddr_in to{};
    to.sin_family = AF_INET;
    to.sin_addr.s_addr = _address;
    to.sin_port = _port;
    const int datagrams = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    const ssize_t sent =
        sendto(datagrams, text.data(), text.size(), 0, reinterpret_cast<const sockaddr*>(&to), sizeof to);
    const int error = errno;
    if (datagrams >= 0) close(datagrams);
    if (sent < 0) throw GameError(std::string("can't send a log line: ") + std::strerror(error));
}

}  // namespace Diza
