#pragma once
#include "engine/web/WebRequest.h"
#include "gameserver/Server.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

/// A player and a server that communicate over this machine's real network.
class Lines : public testing::Test {
protected:
    /// Steps until the condition holds. The network needs real time, so the number of frames varies.
    void Await(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition()) {
            ASSERT_LT(std::chrono::steady_clock::now(), end) << "nothing happened for 20 seconds";
            engine.Step(1, 0.001);
            std::this_thread::yield();
        }
    }
    base::Ptr<engine::WebRequest> Sent(base::Ptr<engine::WebRequest> request) {
        request->Send();
        EXPECT_FALSE(request->IsDone()) << "an answer never arrives inside the asking call";
        Await([&] { return request->IsDone(); });
        return request;
    }
    base::Ptr<engine::WebRequest> Get(std::string_view path) {
        return Sent(base::Make<engine::WebRequest>(server.Url(path)));
    }

    gameserver::Server server;
    SteppedEngine engine;
};
