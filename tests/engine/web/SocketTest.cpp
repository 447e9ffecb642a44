#include "Lines.h"
#include "base/text.h"
#include "engine/script/Script.h"
#include "engine/web/WebSocket.h"

using namespace engine;
using gameserver::Peer;

namespace {

/// Adds a WebSocket at /echo that returns each text. It closes on "close 1001 reason", "drop" and "reset".
void AddEcho(gameserver::Server& server) {
    server.Route("/echo", gameserver::SocketRoute{{}, [](const std::shared_ptr<Peer>& peer, const std::string& text) {
                                                      if (text == "drop" || text == "reset") {
                                                          peer->Drop(text == "reset");
                                                      } else if (text.starts_with("close")) {
                                                          const auto words = base::Split(text + "  ", ' ');
                                                          peer->Close(std::atoi(words[1].c_str()), words[2]);
                                                      } else {
                                                          peer->Send(text);
                                                      }
                                                  }});
}

/// Records all events of a socket.
struct Ear : base::Object {
    explicit Ear(const Ptr<WebSocket>& socket) {
        socket->opened.Add(this, &Ear::OnOpened);
        socket->text.Add(this, &Ear::OnText);
        socket->closed.Add(this, &Ear::OnClosed);
        socket->error.Add(this, &Ear::OnError);
    }
    void OnOpened() { heard += "opened "; }
    void OnText(const std::string& text) { heard += "\"" + text + "\" "; }
    void OnClosed(int code, const std::string&) {
        heard += "closed " + std::to_string(code);
        hasEnded = true;
    }
    void OnError(const std::string& why) {
        heard += "error";
        error = why;
        hasEnded = true;
    }

    std::string heard;
    std::string error;
    bool hasEnded = false;
};

class Socket : public Lines {
protected:
    Socket() { AddEcho(server); }

    /// Opens a socket and sends these texts. Returns what was received until it closed.
    std::string Hear(std::string_view path, std::initializer_list<const char*> texts = {}) {
        const auto socket = Make<WebSocket>(server.SocketUrl(path));
        Ear ear(socket);
        socket->Open();
        Await([&] { return socket->IsOpen() || ear.hasEnded; });
        for (const char* text : texts) socket->Send(text);
        Await([&] { return ear.hasEnded; });
        EXPECT_FALSE(socket->IsOpen());
        return ear.heard;
    }
    void OnOpened(std::string path, std::function<void(Peer&)> greet) {
        server.Route(std::move(path),
                     gameserver::SocketRoute{[greet = std::move(greet)](const std::shared_ptr<Peer>& peer,
                                                                        const gameserver::Request&) { greet(*peer); },
                                             {}});
    }
};

}  // namespace

TEST_F(Socket, CarriesTextsAndTellsHowItEnds) {
    EXPECT_EQ(Hear("/echo", {"hi", "\xC3\xA4", "close 1000"}), "opened \"hi\" \"\xC3\xA4\" closed 1000");
    EXPECT_EQ(Hear("/echo", {"close 4001 full"}), "opened closed 4001");
    EXPECT_EQ(Hear("/echo", {"close"}), "opened closed 1005") << "no code at all";
    EXPECT_EQ(Hear("/echo", {"drop"}), "opened closed 1006");
    EXPECT_EQ(Hear("/echo", {"reset"}), "opened closed 1006");
}

TEST_F(Socket, ClosesAfterWhatWasSent) {
    const auto socket = Make<WebSocket>(server.SocketUrl("/echo"));
    Ear ear(socket);
    socket->Open();
    Await([&] { return socket->IsOpen(); });
    socket->Send(std::string(100000, 'x'));
    socket->Close();
    Await([&] { return ear.hasEnded; });
    EXPECT_TRUE(ear.heard.ends_with("closed 1000")) << ear.heard.substr(ear.heard.size() - 20);
    EXPECT_THROW(socket->Send("late"), GameError);
}

TEST_F(Socket, SaysFarewellAlsoWhenItIsLetGo) {
    std::atomic<int> code{0};
    server.Route("/push", gameserver::SocketRoute{.closed = [&](const auto&, int given) { code = given; }});
    auto socket = Make<WebSocket>(server.SocketUrl("/push"));
    socket->Open();
    Await([&] { return socket->IsOpen(); });
    for (const int wrong : {0, 999, 1005, 1006, 5000, 70000}) EXPECT_THROW(socket->Close(wrong), GameError) << wrong;
    socket->Close(4001);
    socket = nullptr;
    Await([&] { return code != 0; });
    EXPECT_EQ(code, 4001);
}

TEST_F(Socket, SendsItsHeadersWithTheHandshake) {
    std::string token;
    server.Route("/push", gameserver::SocketRoute{[&](const auto& peer, const gameserver::Request& request) {
                                                      token = request.Header("X-Token") + request.query;
                                                      peer->Close(1000);
                                                  },
                                                  {}});
    const auto socket = Make<WebSocket>(server.SocketUrl("/push?user=1"));
    socket->SetHeader("X-Token", "17");
    Ear ear(socket);
    socket->Open();
    Await([&] { return ear.hasEnded; });
    EXPECT_EQ(ear.heard, "opened closed 1000");
    EXPECT_EQ(token, "17user=1");
    EXPECT_EQ(socket->HandshakeStatus(), 101);
}

TEST_F(Socket, AFailedOpeningIsOneError) {
    server.Route("/no", gameserver::Answer{403, "no"});
    const auto refused = Make<WebSocket>(server.SocketUrl("/no"));
    Ear ear(refused);
    refused->Open();
    EXPECT_EQ(ear.heard, "") << "never inside the call";
    Await([&] { return ear.hasEnded; });
    EXPECT_EQ(ear.heard, "error");
    EXPECT_EQ(refused->HandshakeStatus(), 403);

    const int port = [] { return gameserver::Server().Port(); }();  // the port is free again
    for (const std::string& url : {"ws://127.0.0.1:" + std::to_string(port), server.Url("/echo"), std::string("ws://"),
                                   std::string("wss://127.0.0.1:") + std::to_string(server.Port()) + "/echo"}) {
        const auto socket = Make<WebSocket>(url);
        Ear each(socket);
        socket->Open();
        Await([&] { return each.hasEnded; });
        EXPECT_EQ(each.heard, "error") << url;
        EXPECT_FALSE(each.error.empty());
    }
}

TEST_F(Socket, ABrokenHandshakeIsAnErrorToo) {
    using gameserver::Trouble;
    for (const Trouble trouble : {Trouble::Garbage, Trouble::Close, Trouble::CloseInHeaders, Trouble::Reset,
                                  Trouble::EndlessHeaders, Trouble::EndlessBody}) {
        const std::string path = "/" + std::string(NameOf(trouble));
        server.Disturb(path, trouble);
        EXPECT_EQ(Hear(path), "error") << path;
    }
}

TEST_F(Socket, ASilentServerTimesOut) {
    server.Disturb("/silent", gameserver::Trouble::Silence);
    const auto socket = Make<WebSocket>(server.SocketUrl("/silent"));
    socket->SetRequestTimeout(50);
    Ear ear(socket);
    socket->Open();
    Await([&] { return ear.hasEnded; });
    EXPECT_EQ(ear.heard, "error");
    EXPECT_TRUE(Contains(ear.error, "timed out"));
}

TEST_F(Socket, AScriptsNextFrameHasTheAnswerAndASilentServerIsGivenUp) {
    std::ostringstream out;
    Script script(out);
    const auto socket = Make<WebSocket>(server.SocketUrl("/echo"));
    Ear ear(socket);
    socket->Open();
    for (const char* heard : {"opened ", "opened \"hi\" ", "opened \"hi\" \"hi\" "}) {
        script.Step();
        EXPECT_EQ(ear.heard, heard);
        socket->Send("hi");
    }

    server.Route("/mute", gameserver::SocketRoute{});
    const auto mute = Make<WebSocket>(server.SocketUrl("/mute"));
    mute->Open();
    script.Step();
    mute->Send("hi");
    const auto asked = std::chrono::steady_clock::now();
    script.Step(2);
    EXPECT_LT(std::chrono::steady_clock::now() - asked, std::chrono::seconds(20)) << "each frame waits anew";
}

TEST_F(Socket, WhatAServerMayNotSendClosesIt) {
    OnOpened("/bad-text", [](Peer& peer) { peer.Send("\xFF\xFE"); });
    OnOpened("/binary", [](Peer& peer) { peer.SendBinary("abc"); });
    OnOpened("/bad-frame", [](Peer& peer) { peer.SendRaw(std::string("\x8F\x00", 2)); });
    OnOpened("/too-long",
             [](Peer& peer) { peer.SendRaw(std::string("\x81\x7F\x00\x00\x00\xFF\x00\x00\x00\x00", 10)); });
    EXPECT_EQ(Hear("/bad-text"), "opened closed 1007");
    EXPECT_EQ(Hear("/binary"), "opened closed 1003");
    EXPECT_EQ(Hear("/bad-frame"), "opened closed 1002");
    EXPECT_EQ(Hear("/too-long"), "opened closed 1009");

    OnOpened("/pieces", [](Peer& peer) {
        peer.SendRaw(std::string("\x01\x02"
                                 "a\xC3"
                                 "\x89\x00"
                                 "\x80\x01\xA4",
                                 9));  // with a ping between the frames
        peer.Close(1000);
    });
    OnOpened("/bad-code", [](Peer& peer) { peer.SendRaw("\x88\x02\x03\xE7"); });  // the invalid code 999
    OnOpened("/cut-code", [](Peer& peer) { peer.SendRaw("\x88\x01\x03"); });
    EXPECT_EQ(Hear("/pieces"), "opened \"a\xC3\xA4\" closed 1000");
    EXPECT_EQ(Hear("/bad-code"), "opened closed 1002");
    EXPECT_EQ(Hear("/cut-code"), "opened closed 1002");
}

TEST_F(Socket, AFloodThatNobodyHearsEndsIt) {
    std::atomic<bool> hasLost{false};
    server.Route("/flood", gameserver::SocketRoute{.opened =
                                                       [](const auto& peer, const auto&) {
                                                           for (int i = 0; i < 50; ++i)
                                                               peer->Send(std::string(1 << 20, 'x'));
                                                       },
                                                   .closed = [&](const auto&, int) { hasLost = true; }});
    const auto socket = Make<WebSocket>(server.SocketUrl("/flood"));
    Ear ear(socket);
    socket->Open();
    engine.Player().SetPaused(true);
    Await([&] { return bool(hasLost); });
    EXPECT_EQ(ear.heard, "");
    engine.Player().SetPaused(false);
    Await([&] { return ear.hasEnded; });
    EXPECT_TRUE(ear.heard.ends_with("closed 1009"));
    EXPECT_LT(ear.heard.size(), size_t{40} << 20);
}

TEST_F(Socket, AServerOutlastsItsHandlersFaultsAndItsPeersOutlastIt) {
    std::shared_ptr<Peer> kept;
    {
        gameserver::Server another;
        another.Route("/push", gameserver::SocketRoute{[&](const auto& peer, const gameserver::Request&) {
                                                           kept = peer;
                                                           throw GameError("the test's own");
                                                       },
                                                       {}});
        const auto socket = Make<WebSocket>(another.SocketUrl("/push"));
        Ear ear(socket);
        socket->Open();
        testing::internal::CaptureStderr();
        Await([&] { return ear.hasEnded; });
        EXPECT_TRUE(Contains(testing::internal::GetCapturedStderr(), "the test's own"));
        EXPECT_EQ(ear.heard, "opened closed 1006");
        const auto request = Sent(Make<WebRequest>(another.Url("/")));
        EXPECT_EQ(request->Status(), 404);
    }
    kept->Send("nobody hears this");
}

TEST(Player, MayEndWithLinesUnderWay) {
    gameserver::Server server;
    AddEcho(server);
    server.Disturb("/silent", gameserver::Trouble::Silence);
    server.Disturb("/endless", gameserver::Trouble::EndlessBody);
    const auto request = Make<WebRequest>(server.Url("/endless"));
    const auto opening = Make<WebSocket>(server.SocketUrl("/silent")),
               open = Make<WebSocket>(server.SocketUrl("/echo"));
    {
        SteppedEngine engine;
        request->Send();
        opening->Open();
        open->Open();
        engine.StepUntil([&] { return open->IsOpen() && request->DownloadedBytes() > 0; }, 10'000'000);
        open->Send("hi");
        open->Close();
    }
    EXPECT_FALSE(request->IsDone());
}

TEST_F(Socket, MayBeDroppedInsideItsOwnEvent) {
    OnOpened("/greeting", [](Peer& peer) {
        peer.Send("one");
        peer.Send("two");
        peer.Close(1000);
    });
    auto socket = Make<WebSocket>(server.SocketUrl("/greeting"));
    std::string heard;
    const auto first = socket->text.Listen([&](const std::string& text) {
        heard += text;
        socket = nullptr;
    });
    const auto second = socket->closed.Listen([&](int, const std::string&) { heard += " closed"; });
    socket->Open();
    Await([&] { return !socket; });
    for (int i = 0; i < 100; ++i) engine.Step();
    EXPECT_EQ(heard, "one");
}

TEST_F(Socket, AnAbortedOneIsSilent) {
    const auto socket = Make<WebSocket>(server.SocketUrl("/echo"));
    Ear ear(socket);
    socket->Open();
    Await([&] { return socket->IsOpen(); });
    socket->Send("hi");
    socket->Abort();
    EXPECT_FALSE(socket->IsOpen());
    for (int i = 0; i < 100; ++i) engine.Step();
    EXPECT_EQ(ear.heard, "opened ");
}
