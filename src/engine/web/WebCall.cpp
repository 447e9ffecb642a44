/*
 * Takes in an answer piece by piece: AddHeaderLine fills answerHeaders, AddBytes passes the body
 * to the sink or collects it in bytes, and End settles the outcome. Headers should come before the
 * body, since AddBytes reads the announced length from them.
 */
#include "engine/web/WebCall.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/web/WebNetwork.h"

namespace engine {
namespace {

IWebLine* inPlace = nullptr;

bool IsControl(char c) { return (static_cast<unsigned char>(c) < ' ' && c != '\t') || c == '\x7F'; }

}  // namespace

bool WebHeader::IsWellFormed() const {
    return !name.empty() && name.find_first_of(":; \t") == std::string::npos && std::ranges::none_of(name, IsControl) &&
           std::ranges::none_of(value, IsControl);
}

IWebLine& IWebLine::Current() { return inPlace ? *inPlace : Player::Current().Part<WebNetwork>(); }

void IWebLine::SetCurrent(IWebLine* line) { inPlace = line; }

void WebCall::AddHeaderLine(std::string_view line) {
    line = TrimEnd(line);
    // A status line starts a fresh set, so headers of an earlier answer, such as a redirect, do
    // not mix with the next.
    if (line.starts_with("HTTP/")) {
        answerHeaders.Clear();
        answerHeaders.Set("STATUS", std::string(line));
        return;
    }
    const size_t colon = line.find(':');
    if (colon == line.npos || colon == 0) return;
    const std::string name = ToUpper(line.substr(0, colon));
    std::string value(Trim(line.substr(colon + 1)));
    // Control characters become spaces, so a line break in a joined SET-COOKIE value can only be
    // the separator added below.
    std::ranges::replace_if(value, IsControl, ' ');
    if (name == "STATUS")  // reserved for the status line
        return;
    if (std::string* earlier = answerHeaders.Find(name))
        *earlier += (name == "SET-COOKIE" ? "\n" : ", ") + value;
    else
        answerHeaders.Set(name, std::move(value));
}

void WebCall::AddBytes(std::string_view piece) {
    downloaded += static_cast<int64_t>(piece.size());
    // With status 400 or above the body is collected in bytes, even if there is a sink.
    if (sink && status < 400) {
        sink->Write(piece);
        return;
    }
    if (static_cast<int64_t>(bytes.size() + piece.size()) > sizeLimit) throw GameError("The answer is too long");
    if (bytes.empty()) {  // reserves the whole length if it is known, since growing would need twice the memory
        const std::string announced = answerHeaders.Get("CONTENT-LENGTH");
        const int64_t length = std::strtoll(announced.c_str(), nullptr, 10);
        if (length > 0 && length <= sizeLimit) bytes.reserve(static_cast<size_t>(length));
    }
    bytes += piece;
}

void WebCall::End(std::string error) {
    // Finish runs only after a success; if it throws, its message becomes the call's error and the
    // sink is dropped.
    if (error.empty() && sink && status < 400 && !isAborted) {
        try {
            sink->Finish();
        } catch (const std::exception& refusal) {
            error = refusal.what();
        }
    }
    if (!error.empty() || status >= 400) sink = nullptr;
    networkError = std::move(error);
}

}  // namespace engine
