#include "net/push/StompMessage.h"

namespace Diza {

namespace {

/// Removes the first line from the text, with its line end of any kind, and returns it.
std::string_view TakeLine(std::string_view& text) {
    const std::string_view line = text.substr(0, text.find_first_of("\r\n"));
    text.remove_prefix(line.size());
    text.remove_prefix(text.starts_with("\r\n") ? 2 : !text.empty());
    return line;
}

}  // namespace

StompMessage StompMessage::FromMessage(std::string_view text) {
    StompMessage frame{std::string(TakeLine(text))};
    for (std::string_view line = TakeLine(text); !line.empty(); line = TakeLine(text))
        if (const size_t colon = line.find(':'); colon != line.npos)
            frame._headers.TryAdd(line.substr(0, colon), std::string(line.substr(colon + 1)));
    while (!text.empty()) {
        const std::string_view line = TakeLine(text);
        if (line.ends_with('\0')) {
            frame._body += line.substr(0, line.size() - 1);
            break;
        }
        frame._body.append(line).push_back('\n');
    }
    return frame;
}

bool StompMessage::TryGetHeader(std::string_view key, std::string& value) const {
    value = _headers.Get(key);
    return HasHeader(key);
}

std::optional<std::string> StompMessage::operator[](std::string_view key) const {
    return HasHeader(key) ? std::optional(_headers.At(key)) : std::nullopt;
}

std::string StompMessage::ToString() const {
    std::string text = _command + '\n';
    for (const auto& [name, value] : _headers) text.append(name).append(":").append(value).push_back('\n');
    text.append("\n").append(_body).push_back('\0');
    return text;
}

}  // namespace Diza
