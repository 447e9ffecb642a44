#pragma once
#include "engine/web/WebCall.h"

namespace engine {

/// The real line: one thread that carries all requests. It runs no game code; its answers are
/// posted to the player that made it.
class WebNetwork final : public IWebLine {
public:
    WebNetwork();
    /// Joins the thread; what is under way gets no answer.
    ~WebNetwork() override;

    void Start(std::shared_ptr<WebCall> call) override;

private:
    class Thread;
    std::unique_ptr<Thread> _thread;
};

}  // namespace engine
