#include "engine/services/ReportFile.h"
#include "base/DateTime.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/storage/Folders.h"
#include <filesystem>
#include <fstream>

namespace engine {
namespace {

constexpr std::streamoff LongestFile = 4 << 20;

constexpr std::string_view Secrets[] = {"authorization", "cookie",    "token",   "secret", "password",  "credential",
                                        "signature",     "devicekey", "api-key", "apikey", "sessionkey"};

/// A range of characters in a text.
struct Span {
    size_t start = 0;
    size_t end = 0;
};

/// The name before a ":" or "=", in lower case.
std::string NameBefore(std::string_view text, size_t separator) {
    text = text.substr(0, text.find_last_not_of("\"' ", separator - 1) + 1);
    size_t start = text.size();
    while (start > 0 && (std::isalnum(static_cast<unsigned char>(text[start - 1])) || text[start - 1] == '_' ||
                         text[start - 1] == '-'))
        --start;
    return ToLower(text.substr(start));
}

/// The value after a ":" or "=". The value of a header extends to the end of the line.
Span ValueAfter(std::string_view text, size_t separator, bool isHeader) {
    size_t start = std::min(text.find_first_not_of(' ', separator + 1), text.size());
    const char first = start < text.size() ? text[start] : '\0';
    if (first != '"' && first != '\'') {
        const char* ends = first == '[' ? "]" : first == '{' ? "}" : isHeader ? "\r\n" : " \t\r\n,;&})]";
        return {start, std::min(text.find_first_of(ends, start), text.size())};
    }
    size_t end = ++start;
    while (end < text.size() && text[end] != first) end += text[end] == '\\' ? 2 : 1;
    return {start, std::min(end, text.size())};
}

/// "user:password" in "http://user:password@host/"; empty when there is none.
Span UserOf(std::string_view text, size_t start) {
    const size_t end = text.substr(0, text.find_first_of("/?#\"' \t\r\n", start)).rfind('@');
    return end == text.npos || end < start ? Span{} : Span{start, end};
}

}  // namespace

ReportFile::ReportFile() : _path(Folders::Persistent() + "/reports.log") {}

std::string ReportFile::WithoutSecrets(std::string_view text) {
    std::string safe;
    size_t copied = 0;
    for (size_t at = 0; (at = text.find_first_of(":=", std::max(at, copied))) != text.npos; ++at) {
        Span secret;
        if (text.substr(at).starts_with("://")) {
            secret = UserOf(text, at + 3);
        } else if (at > 0) {
            const std::string name = NameBefore(text, at);
            const auto holds = [&](std::string_view word) { return name.find(word) != name.npos; };
            if (std::ranges::any_of(Secrets, holds))
                secret = ValueAfter(text, at, text[at] == ':' && (holds("authorization") || holds("cookie")));
        }
        if (secret.start == 0) continue;
        safe += text.substr(copied, secret.start - copied);
        safe += "***";
        copied = secret.end;
    }
    return safe += text.substr(copied);
}

void ReportFile::Add(std::string_view kind, std::string_view text) {
    const std::string line = DateTime::FromTicks(Player::Clock().UtcTicks()).ToIso() + " " + std::string(kind) + " " +
                             ReplaceAll(WithoutSecrets(text), "\n", "\n    ") + "\n";
    const std::lock_guard lock(_mutex);
    std::ofstream file(_path, std::ios::app | std::ios::binary);
    file << line << std::flush;
    std::error_code error;
    if (file.tellp() > LongestFile) std::filesystem::rename(_path, _path + ".old", error);
}

}  // namespace engine
