#pragma once
#include "engine/web/WebCall.h"
#include <chrono>

namespace engine {

/// The real network: one thread that carries all requests. It runs no game code and posts its answers to the player
/// that made it.
class WebNetwork final : public IWebLine {
public:
    /// A stepped game gets an answer with this header only after that number of seconds in game frames.
    static constexpr const char* LateHeader = "X-STEPPED-DELAY";

    WebNetwork();
    /// Joins the thread. Pending requests get no answer.
    ~WebNetwork() override;

    void Start(std::shared_ptr<WebCall> call) override;
    /// Something that a WebSocket's server should say. It has been said once nobody keeps the returned object.
    std::shared_ptr<void> Expect();
    /// Called between two frames of a stepped game. Its clock could run much faster than the real network, so this
    /// waits for pending requests and WebSockets. While a request is slow, a frame takes as long as in real time. A
    /// WebSocket's server that stays silent is soon given up. Answers with a `LateHeader` aren't waited for.
    void AwaitAnswers(double frameSeconds);
    /// Whether a stepped game waits for no answer.
    bool IsIdle() const { return _underWay.empty() && _late.empty(); }

    /// Set for a game whose server always answers promptly. While it returns true, a slow answer is blamed on a busy
    /// machine, and the game waits for it.
    std::function<bool()> isServerPrompt;

private:
    class Thread;
    void DeliverLateAnswers(double frameSeconds);

    std::unique_ptr<Thread> _thread;
    std::vector<std::pair<std::weak_ptr<WebCall>, std::chrono::steady_clock::time_point>> _underWay;  // if stepped
    std::vector<std::pair<std::weak_ptr<void>, std::chrono::steady_clock::time_point>> _expected;     // if stepped
    std::vector<std::pair<std::shared_ptr<WebCall>, double>> _late;  // with the remaining seconds
};

}  // namespace engine
