#pragma once
#include "engine/web/WebCall.h"
#include <chrono>

namespace engine {

/// The real line: one thread that carries all requests. It runs no game code; its answers are
/// posted to the player that made it.
class WebNetwork final : public IWebLine {
public:
    /// A stepped game gets an answer with this header only after that many seconds of its frames.
    static constexpr const char* LateHeader = "X-STEPPED-DELAY";

    WebNetwork();
    /// Joins the thread; what is under way gets no answer.
    ~WebNetwork() override;

    void Start(std::shared_ptr<WebCall> call) override;
    /// Between two frames of a stepped game, whose clock would run away from the real network: waits for what is under
    /// way. While a request is slow, a frame takes its real time; one with a `LateHeader` takes none.
    void AwaitAnswers(double frameSeconds);

    /// For a game that knows its server: while this holds, a slow answer is a busy machine's fault and is waited for.
    std::function<bool()> isServerPrompt;

private:
    class Thread;
    void DeliverLateAnswers(double frameSeconds);

    std::unique_ptr<Thread> _thread;
    std::vector<std::pair<std::weak_ptr<WebCall>, std::chrono::steady_clock::time_point>> _underWay;  // when stepped
    std::vector<std::pair<std::shared_ptr<WebCall>, double>> _late;  // with the seconds left
};

}  // namespace engine
