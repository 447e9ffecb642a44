#include "engine/web/WebStandIn.h"
#include "engine/Player.h"

namespace engine {

WebStandIn::WebStandIn() { SetCurrent(this); }

WebStandIn::~WebStandIn() { SetCurrent(nullptr); }

void WebStandIn::Set(std::string url, Answer answer) {
    SetHandler(std::move(url), [answer = std::move(answer)](const Question&) { return answer; });
}

void WebStandIn::SetHandler(std::string url, std::function<Answer(const Question&)> answer) {
    _answers.Set(url, std::move(answer));
}

void WebStandIn::Start(std::shared_ptr<WebCall> call) {
    const Question question{call->url, call->method, call->headers, call->body};
    _asked.push_back(question);
    const auto* found = _answers.Find(call->url);
    if (!found) found = _answers.Find(std::string_view(call->url).substr(0, call->url.find('?')));
    const auto answer = found ? *found : nullptr;  // a copy, because a handler may replace itself
    Answer given = answer ? answer(question) : Answer{.networkError = "Couldn't resolve host name"};
    const double due = Player::Clock().UnscaledTime() + given.delay;
    _pending.push_back({std::move(call), std::move(given), due});
    if (!_frames.IsActive()) _frames = Player::Current().At(FrameStep::News).Listen([this] { Deliver(); });
}

void WebStandIn::Deliver() {
    const double now = Player::Clock().UnscaledTime();
    for (size_t i = 0; i < _pending.size();) {
        if (_pending[i].due > now) {
            ++i;
            continue;
        }
        const auto [call, answer, due] = std::move(_pending[i]);
        _pending.erase(_pending.begin() + static_cast<std::ptrdiff_t>(i));
        std::string error = answer.networkError;
        if (error.empty()) {
            call->status = answer.status;
            call->AddHeaderLine("HTTP/1.1 " + std::to_string(answer.status));
            for (const WebHeader& header : answer.headers) call->AddHeaderLine(header.name + ": " + header.value);
            try {
                call->AddBytes(answer.body);
            } catch (const std::exception& refusal) {
                error = refusal.what();
            }
        }
        call->End(std::move(error));
        call->isDone = true;
    }
}

}  // namespace engine
