#include "Lines.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "engine/web/WebStandIn.h"
#include "support/ContentFolder.h"

using namespace engine;
using gameserver::Answer;
using gameserver::Trouble;

namespace {

using Web = Lines;

}  // namespace

TEST_F(Web, SendsExactlyWhatItWasGiven) {
    std::string body = "a=1&b=\xC3\xA4&c=";
    body += std::string("\0\x01\xFF", 3);
    const auto request = Make<WebRequest>(server.Url("/api/login?x=1"), "POST");
    request->SetHeader("X-First", "1");
    request->SetHeader("Content-Type", "application/x-www-form-urlencoded");
    request->SetHeader("X-Empty", "");
    request->SetHeader("x-first", "2");
    request->SetBody(body);
    Sent(request);

    const auto asked = server.Asked();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].method, "POST");
    EXPECT_EQ(asked[0].path + "?" + asked[0].query, "/api/login?x=1");
    EXPECT_EQ(asked[0].body, body);
    EXPECT_EQ(asked[0].Header("X-First"), "2");
    std::string names;
    for (const auto& [name, value] : asked[0].headers)
        if (name.starts_with("X-") || name == "Content-Type") names += name + " ";
    EXPECT_EQ(names, "X-First Content-Type X-Empty ");
}

TEST_F(Web, UsesTheMethodThatWasAsked) {
    struct Case {
        const char* method;
        const char* body;
    };
    for (const auto& [method, body] : {Case{"GET", ""}, {"POST", ""}, {"PUT", "x"}, {"DELETE", ""}, {"HEAD", ""}}) {
        server.Forget();
        const auto request = Make<WebRequest>(server.Url("/"), method);
        request->SetBody(body);
        Sent(request);
        ASSERT_EQ(server.Asked().size(), 1u) << method;
        EXPECT_EQ(server.Asked()[0].method, method);
        EXPECT_EQ(server.Asked()[0].body, body);
    }
}

TEST_F(Web, ReadsStatusLineHeadersAndCookies) {
    server.Route(
        "/",
        Answer{200, "hello", {{"Set-Cookie", "a=1; Path=/"}, {"X-Diza-Seq", "17"}, {"set-cookie", "b=2; HttpOnly"}}});
    const auto request = Get("/");
    EXPECT_FALSE(request->Failed());
    EXPECT_EQ(request->Status(), 200);
    EXPECT_EQ(request->Text(), "hello");
    EXPECT_EQ(request->DownloadedBytes(), 5);
    EXPECT_EQ(request->Header("status"), "HTTP/1.1 200 OK");
    EXPECT_EQ(request->Header("x-dIZA-seq"), "17");
    EXPECT_EQ(request->Header("SET-COOKIE"), "a=1; Path=/\nb=2; HttpOnly");
    EXPECT_TRUE(request->Headers().Has("SET-COOKIE"));

    Get("/");
    EXPECT_EQ(server.Asked().back().Header("Cookie"), "") << "there is no store of cookies";
}

TEST_F(Web, TellsHttpErrorsFromNetworkErrors) {
    server.Route("/broken", Answer{500, R"({"type":"NoSessionException"})"});
    const auto answered = Get("/broken");
    EXPECT_TRUE(answered->IsHttpError());
    EXPECT_FALSE(answered->IsNetworkError());
    EXPECT_EQ(answered->Status(), 500);
    EXPECT_EQ(answered->ErrorText(), "500 Internal Server Error");
    EXPECT_EQ(answered->Text(), R"({"type":"NoSessionException"})") << "the body is readable after an error";

    // A label with more than 63 letters isn't a valid host name, so no name server is asked.
    const auto unknown = Sent(Make<WebRequest>("http://" + std::string(70, 'x') + ".invalid/"));
    EXPECT_TRUE(unknown->IsNetworkError());
    EXPECT_EQ(unknown->Status(), 0);
    EXPECT_TRUE(Contains(unknown->ErrorText(), "Couldn't resolve host")) << unknown->ErrorText();

    const auto redirected = [&] {
        server.Route("/from", Answer{302, "", {{"Location", "/broken"}}});
        return Get("/from");
    }();
    EXPECT_EQ(redirected->Status(), 302) << "redirects are not followed";
}

TEST_F(Web, EveryBrokenWordOfAServerIsAnError) {
    for (const Trouble trouble :
         {Trouble::Garbage, Trouble::Silence, Trouble::Stall, Trouble::Close, Trouble::CloseInHeaders,
          Trouble::CloseInBody, Trouble::Reset, Trouble::EndlessHeaders, Trouble::EndlessBody}) {
        const std::string path = "/" + std::string(NameOf(trouble));  // a late answer can't be confused with the next
        server.Disturb(path, trouble);
        const auto request = Make<WebRequest>(ReplaceAll(server.Url(path), "://", "://player:opensesame@"));
        request->SetHeader("Authorization", "Bearer opensesame");
        request->SetStallTimeout(0.1);
        request->SetSizeLimit(1 << 20);
        Sent(request);
        EXPECT_TRUE(request->IsNetworkError()) << NameOf(trouble);
        EXPECT_FALSE(request->ErrorText().empty()) << NameOf(trouble);
        EXPECT_FALSE(Contains(request->ErrorText(), "opensesame")) << NameOf(trouble);
        EXPECT_LE(request->DownloadedBytes(), 2 << 20) << NameOf(trouble);
    }
    EXPECT_FALSE(Get("/")->IsNetworkError()) << "the next request works again";
}

TEST_F(Web, OneSendIsOneRequestAlsoWhenAKeptConnectionEnds) {
    Get("/");
    server.Disturb("/buy", Trouble::Close);
    EXPECT_TRUE(Sent(Make<WebRequest>(server.Url("/buy"), "POST"))->IsNetworkError());
    EXPECT_EQ(server.Count("/buy"), 1);
}

TEST_F(Web, TheLocalServerKeepsToItsMachineAndItsFolder) {
    const ContentFolder folder;
    folder.Write("served/inside.txt", "in");
    folder.Write("outside.txt", "out");
    std::filesystem::create_symlink(folder.Folder() / "outside.txt", folder.Folder() / "served/link.txt");
    gameserver::Server files(0, folder.Folder() / "served");
    const auto get = [&](const char* path, const char* host) {
        const auto request = Make<WebRequest>(files.Url(path));
        request->SetHeader("Host", host);
        return Sent(request);
    };
    EXPECT_EQ(get("/inside.txt", "localhost")->Text(), "in");
    EXPECT_EQ(get("/link.txt", "localhost")->Status(), 404);
    EXPECT_EQ(get("/inside.txt", "example.com")->Status(), 403);
}

TEST_F(Web, ReadsWhatIsSoundInAnOddAnswer) {
    const std::string good = "HTTP/1.1 200 OK\r\nConnection: close\r\n",
                      chunked = good + "Transfer-Encoding: chunked\r\n\r\n";
    struct Case {
        std::string answer;
        const char* text;  // null if the request fails
    };
    for (const auto& [answer, text] : {
             Case{chunked + "2\r\nok\r\n0\r\nX-Late: 1\r\nSet-Cookie: late=1\r\n\r\n", "ok"},
             {"HTTP/1.1 103 Early Hints\r\nX-Late: 1\r\n\r\n" + good + "Content-Length: 2\r\n\r\nok", "ok"},
             {good + "Content-Length: 2\r\n\r\nok and more", "ok"},
             {good + "Status: 500\r\nContent-Length: 2\r\n\r\nok", "ok"},
             {good + "\r\nok", "ok"},
             {good + "Content-Length: 3\r\n\r\nok", nullptr},
             {good + "Content-Length: 2\r\nContent-Length: 2\r\n\r\nok", "ok"},
             {good + "Content-Encoding: gzip\r\n\r\n" + *FromHex("1f8b0800000000000003cbcf060047dddc7902000000"), "ok"},
             {good + "Content-Length: 1\r\nContent-Length: 2\r\n\r\nok", nullptr},
             {good + "Content-Length: 99999999999999999999\r\n\r\nok", nullptr},
             {good + "Content-Length: -2\r\n\r\nok", nullptr},
             {chunked + "2\r\nok\r\n", nullptr},
             {chunked + "FFFFFFFFFFFFFFFFF\r\nok", nullptr},
             {chunked + "no number\r\nok", nullptr},
             {good + "Content-Length: 2\r\n", nullptr},
             {"HTTP/1.1 abc\r\n\r\nok", nullptr},
         }) {
        server.Route("/odd", Answer{.body = answer, .trouble = Trouble::Raw});
        const auto request = Get("/odd");
        EXPECT_EQ(request->IsNetworkError(), !text) << answer;
        if (!text) continue;
        EXPECT_EQ(request->Text(), text) << answer;
        EXPECT_EQ(request->Header("STATUS"), "HTTP/1.1 200 OK") << answer;
        EXPECT_EQ(request->Header("X-Late") + request->Header("Set-Cookie"), "") << answer;
    }

    // If the client returned this cookie unchanged, every later request would be malformed.
    server.Route("/odd", Answer{.body = good + "Set-Cookie: a=1\x01\x0B;b\r\n\r\n", .trouble = Trouble::Raw});
    const auto next = Make<WebRequest>(server.Url("/next"));
    next->SetHeader("COOKIE", Get("/odd")->Header("Set-Cookie"));
    EXPECT_FALSE(Sent(next)->IsNetworkError());
    EXPECT_EQ(server.Asked().back().Header("Cookie"), "a=1  ;b");
}

TEST_F(Web, RefusesWhatWouldBreakTheRequestApart) {
    const auto withLineBreak = Make<WebRequest>(server.Url("/"));
    withLineBreak->SetHeader("X-Name", "a\r\nX-Admin: 1");
    for (const auto& request : {withLineBreak, Make<WebRequest>(""), Make<WebRequest>("file:///etc/passwd"),
                                Make<WebRequest>(server.Url("/ HTTP/1.1\r\nX-Admin: 1"))})
        EXPECT_TRUE(Sent(request)->IsNetworkError()) << request->Url();
    EXPECT_TRUE(server.Asked().empty());
}

TEST_F(Web, TimesOutAsAWholeAndBySilence) {
    server.Route("/slow", Answer{.body = "late", .delay = 0.05});
    const auto patient = Get("/slow");
    EXPECT_EQ(patient->Text(), "late");
    const auto hasty = Make<WebRequest>(server.Url("/slow"));
    hasty->SetTimeout(0.01);
    EXPECT_TRUE(Sent(hasty)->IsNetworkError());
}

TEST_F(Web, AbortsWhenAskedAndWhenNobodyHoldsIt) {
    server.Disturb("/", Trouble::Silence);
    const auto request = Make<WebRequest>(server.Url("/"));
    request->Send();
    request->Abort();
    EXPECT_FALSE(request->IsDone());
    Await([&] { return request->IsDone(); });
    EXPECT_TRUE(request->IsNetworkError());

    server.Disturb("/dropped", Trouble::EndlessBody);
    auto dropped = Make<WebRequest>(server.Url("/dropped"));
    dropped->Send();
    Await([&] { return dropped->DownloadedBytes() > 0; });
    dropped = nullptr;
    EXPECT_EQ(Get("/other")->Status(), 404);
}

TEST_F(Web, ReadsLocalFilesByTheirPath) {
    const std::string file = Folders::Persistent() + "/AssetsVersionFile.json";
    WriteFile(file, "\xEF\xBB\xBF{\"Hash\":\"\xFF\"}");
    const auto request = Sent(Make<WebRequest>(file));
    EXPECT_FALSE(request->Failed());
    EXPECT_EQ(request->Text(), "{\"Hash\":\"\xEF\xBF\xBD\"}") << "broken text reads as such, and the mark is left out";
    EXPECT_EQ(request->Bytes().size(), 15u);

    for (const std::string& wrong : {file + "x", Folders::Persistent(), std::string("/dev/zero")})
        EXPECT_TRUE(Sent(Make<WebRequest>(wrong))->IsNetworkError()) << wrong;
}

TEST_F(Web, ManyRequestsAtOnce) {
    server.Route("/number/*", [](const gameserver::Request& request) { return Answer{200, request.path.substr(8)}; });
    std::vector<Ptr<WebRequest>> requests;
    for (int i = 0; i < 200; ++i) {
        requests.push_back(Make<WebRequest>(server.Url("/number/" + std::to_string(i))));
        requests.back()->Send();
    }
    Await([&] { return std::ranges::all_of(requests, [](const auto& request) { return request->IsDone(); }); });
    for (size_t i = 0; i < requests.size(); ++i) EXPECT_EQ(requests[i]->Text(), std::to_string(i));
}

TEST_F(Web, AStandInAnswersFromATable) {
    {
        WebStandIn web;
        web.Set("http://game/api/state", {.body = "{}", .headers = {{"X-Diza-Seq", "1"}}, .delay = 0.5});
        web.Set("http://game/api/error", {.status = 503});
        web.Set("http://game/api/lost", {.networkError = "Couldn't connect to server"});

        const auto slow = Make<WebRequest>("http://game/api/state?user=1", "POST");
        slow->SetBody("x");
        slow->Send();
        engine.Step(10, 0.04);
        EXPECT_FALSE(slow->IsDone());
        engine.Step(4, 0.04);
        EXPECT_TRUE(slow->IsDone());
        EXPECT_EQ(slow->Text(), "{}");
        EXPECT_EQ(slow->Header("x-diza-seq"), "1");
        EXPECT_EQ(slow->Header("STATUS"), "HTTP/1.1 200");
        ASSERT_EQ(web.Asked().size(), 1u);
        EXPECT_EQ(web.Asked()[0].body, "x");

        EXPECT_TRUE(Sent(Make<WebRequest>("http://game/api/error"))->IsHttpError());
        EXPECT_EQ(Sent(Make<WebRequest>("http://game/api/lost"))->ErrorText(), "Couldn't connect to server");
        EXPECT_TRUE(Contains(Sent(Make<WebRequest>("http://game/none"))->ErrorText(), "Couldn't resolve host"));
        EXPECT_TRUE(server.Asked().empty());

        web.SetHandler("http://game/once", [&](const WebStandIn::Question& question) {
            web.Set(question.url, {.status = 410});
            return WebStandIn::Answer{.body = question.method};
        });
        EXPECT_EQ(Sent(Make<WebRequest>("http://game/once"))->Text(), "GET") << "a handler may replace itself";
        EXPECT_EQ(Sent(Make<WebRequest>("http://game/once"))->Status(), 410);
    }
    EXPECT_EQ(Get("/")->Status(), 404) << "the network is back";
}
