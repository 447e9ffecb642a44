#include "gameserver/GameServer.h"
#include "base/text.h"
#include "gameserver/game/Accounts.h"
#include "gameserver/game/PushChannel.h"
#include <set>

namespace gameserver {

namespace {

constexpr const char* SequenceHeader = "X-DIZA-SEQ";

/// A fault for the next requests of a route.
struct Mishap {
    Trouble trouble = Trouble::None;
    double delay = 0;
    int status = 0;
    std::optional<Refusal> refusal;
    std::optional<std::string> body;  // of an answer that looks like a success
    int times = 0;

    static Mishap Named(std::string_view how) {
        const std::string name(how.substr(0, how.find(':')));
        const std::string detail(how.substr(std::min(name.size() + 1, how.size())));
        Mishap mishap{.status = std::atoi(name.c_str())};
        if (name == "late")
            mishap.delay = std::atof(detail.c_str());
        else if (name == "answer")
            mishap.body = detail;
        else if (name.ends_with("Exception") || name == "UserIdNotAuthorized" || name == "RuleViolation")
            mishap.refusal = Refusal("the route was disturbed", name, detail);
        else if ((mishap.status < 200 || mishap.status > 599) && !base::Parse(name, mishap.trouble))
            throw base::GameError("there is no trouble of the name " + name);
        return mishap;
    }
};

Answer JsonAnswer(const Json& body, int status = 200) {
    return {status, JsonText(body), {{"Content-Type", "application/json"}}};
}

Answer RefusalAnswer(const Refusal& refusal) {
    return JsonAnswer({{"message", refusal.Message()},
                       {"classification", "game"},
                       {"type", refusal.type},
                       {"subType", refusal.subType}},
                      500);
}

/// Returns a part of the request's path: "/api/user/u1/login" has "u1" at place 3.
std::string PartOfPath(const Request& request, size_t place) {
    const std::vector<std::string> parts = base::Split(request.path, '/');
    return place < parts.size() ? parts[place] : "";
}

}  // namespace

class GameServer::Core {
public:
    explicit Core(const GameSettings& settings)
        : game(settings),
          push(game, settings.heartBeat),
          _oldestBuild(settings.oldestBuild),
          _lateHeader(settings.lateHeader),
          http(settings.port) {
        game.files.url = http.Url("/files/");
        Route("/api/user/register", 3, &Core::Register);
        Route("/user/check_authentication", 2, &Core::Authenticate);
        Route("/api/user/*", 4, &Core::Play);
        Route("/api/support/*", 2, &Core::Support);
        Route("/api/log/*", 2, &Core::Accept);
        Route("/track/*", 1, &Core::Accept);
        Route("/files/*", 2, &Core::File);
        Route("/help/*", 1, &Core::Help);
        http.Route("/ws/stomp", SocketRoute{.text =
                                                [this](const std::shared_ptr<Peer>& peer, const std::string& text) {
                                                    const std::lock_guard lock(mutex);
                                                    push.Receive(peer, text);
                                                },
                                            .closed =
                                                [this](const std::shared_ptr<Peer>& peer, int) {
                                                    const std::lock_guard lock(mutex);
                                                    push.Leave(peer);
                                                }});
    }

    std::mutex mutex;  // guards everything except `http`
    Game game;
    Accounts accounts{game};
    PushChannel push;
    std::map<std::string, Mishap> mishaps;
    std::map<std::string, int> counts;
    std::string lastUserId;

private:
    using Handler = Answer (Core::*)(const Request&);

    /// `namePlace` is the index of the path's part that contains the route's name.
    void Route(std::string path, size_t namePlace, Handler handler) {
        http.Route(std::move(path), [=, this](const Request& request) {
            const std::lock_guard lock(mutex);
            const std::string route = PartOfPath(request, namePlace);
            ++counts[route];
            Mishap mishap;
            const bool takesAny = handler == &Core::Play && mishaps["any"].times > 0;
            if (Mishap& planned = mishaps[takesAny ? "any" : route]; planned.times-- > 0)
                mishap = planned;
            else if (handler == &Core::Play && mishaps["each"].times > 0 && IsNew(request))
                mishap = mishaps["each"];
            Answer answer = mishap.status    ? Answer{mishap.status, "The route was disturbed"}
                            : mishap.refusal ? RefusalAnswer(*mishap.refusal)
                            : mishap.body    ? Answer{200, *mishap.body, {{"Content-Type", "application/json"}}}
                                             : Handle(request, handler);
            answer.trouble = mishap.trouble;
            if (mishap.delay > 0 && !_lateHeader.empty())
                answer.headers.emplace_back(_lateHeader, std::to_string(mishap.delay));
            else
                answer.delay = mishap.delay;
            // If a reply has no sequence number, the client forgets its own.
            const std::string echoed = request.Header(SequenceHeader);
            if (!echoed.empty() && !std::ranges::count(answer.headers, SequenceHeader, &Headers::value_type::first))
                answer.headers.emplace_back(SequenceHeader, echoed);
            return answer;
        });
    }

    /// A repeated request has the sequence number of the first one.
    bool IsNew(const Request& request) {
        return _seen.insert(request.path + request.Header(SequenceHeader) + request.Value("payload")).second;
    }

    Answer Handle(const Request& request, Handler handler) {
        try {
            return (this->*handler)(request);
        } catch (const Refusal& refusal) {
            if (refusal.type == "RuleViolation") Complain(request, refusal);
            return RefusalAnswer(refusal);
        } catch (const std::exception& fault) {
            Complain(request, fault);
            return RefusalAnswer(Refusal(fault.what(), "ServerFault"));
        }
    }

    /// Prints the reason of an error. The client only shows a popup.
    static void Complain(const Request& request, const std::exception& error) {
        std::cerr << "gameserver: " << request.path << ": " << error.what() << "\n";
    }

    void CheckBuild(const Request& request) const {
        if (std::atoi(request.Header("buildNumber").c_str()) < _oldestBuild)
            throw Refusal("the game is too old", "UpdateMandatoryException", std::to_string(_oldestBuild));
    }

    Answer Register(const Request& request) {
        CheckBuild(request);
        Require(request.method == "POST", "a registration is a POST");
        return JsonAnswer(accounts.Register());
    }

    Answer Authenticate(const Request& request) {
        CheckBuild(request);
        const Json credentials = accounts.Authenticate(request);
        lastUserId = credentials.at("userId");
        return JsonAnswer(credentials);
    }

    Answer Play(const Request& request) {
        CheckBuild(request);
        const Accounts::Session& session = accounts.Check(request, PartOfPath(request, 3));
        lastUserId = session.userId;
        const Game::Reply reply =
            game.Ask(session.userId, PartOfPath(request, 4), ParseJson(request.Value("payload"), "the payload"),
                     std::atoll(request.Header(SequenceHeader).c_str()), session.deviceId);
        Answer answer = JsonAnswer(reply.body);
        answer.headers.emplace_back(SequenceHeader, std::to_string(reply.sequenceNumber));
        answer.headers.emplace_back("X-DIZA-SERVERTIME", std::to_string(game.Now()));
        return answer;
    }

    Answer Support(const Request& request) {
        const Accounts::Session& session = accounts.Check(request, PartOfPath(request, 3));
        const Json& settings = game.FindState(session.userId)->at("settings");
        const std::string language = "?language=" + settings.value("matchedLocale", "");
        return JsonAnswer({{"link", http.Url("/help/support" + language)},
                           {"privacy_management", http.Url("/help/privacy" + language)},
                           {"sid", SecretDigits(16)}});
    }

    /// The game's links name its language. Browsers tell theirs first in a header, such as "de-AT,de;q=0.9,en;q=0.8".
    Answer Help(const Request& request) {
        const std::string language = request.Value("language");
        return game.files.Page(language.empty() ? request.Header("Accept-Language").substr(0, 2) : language,
                               "help_page");
    }

    Answer Accept(const Request&) { return {}; }

    Answer File(const Request& request) { return game.files.Serve(request.path.substr(std::strlen("/files/"))); }

    const int _oldestBuild;
    const std::string _lateHeader;
    std::set<std::string> _seen;  // requests, while each one is disturbed

public:
    Server http;  // last, so that its thread ends before the members that the handlers use
};

GameServer::GameServer(GameSettings settings) : _core(std::make_unique<Core>(settings)) {}

GameServer::~GameServer() = default;

int GameServer::Port() const { return _core->http.Port(); }

std::string GameServer::Url() const { return _core->http.Url(""); }

std::string GameServer::WorldId() const {
    const std::lock_guard lock(_core->mutex);
    return _core->game.store.Get("world", "id").value_or("");
}

Server& GameServer::Http() { return _core->http; }

void GameServer::With(const std::function<void(Game&)>& action) {
    const std::lock_guard lock(_core->mutex);
    action(_core->game);
}

void GameServer::Release(const std::filesystem::path& bundles) {
    With([&](Game& game) { game.files.bundles = bundles; });
}

void GameServer::MoveClock(int64_t seconds) {
    With([&](Game& game) { game.MoveClock(seconds); });
}

void GameServer::Disturb(std::string_view route, std::string_view how, int times) {
    const std::lock_guard lock(_core->mutex);
    if (route == "push") return how == "twice" ? _core->push.Repeat() : _core->push.Drop();
    Mishap mishap = Mishap::Named(how);
    mishap.times = times;
    _core->mishaps[RouteName(route)] = std::move(mishap);
}

int GameServer::Count(std::string_view route) const {
    const std::lock_guard lock(_core->mutex);
    return _core->counts[RouteName(route)];
}

std::string GameServer::LastUserId() const {
    const std::lock_guard lock(_core->mutex);
    return _core->lastUserId;
}

std::string GameServer::ValueOf(std::string_view path) const {
    const std::lock_guard lock(_core->mutex);
    const Json* state = _core->game.FindState(_core->lastUserId);
    const Json* value = state ? Find(*state, path) : nullptr;
    return !value ? "null" : value->is_string() ? value->get<std::string>() : JsonText(*value);
}

void GameServer::SetValue(std::string_view path, std::string_view json) {
    const std::lock_guard lock(_core->mutex);
    _core->game.Change(_core->lastUserId, [&](Call& call) {
        const std::vector<std::string> steps = base::Split(path, '.');
        Json *place = &call.state, *parent = nullptr;
        for (const std::string& step : steps) {
            const Json* found = Find(*(parent = place), step);
            place = found ? const_cast<Json*>(found) : &(*place)[step];
        }
        *place = ParseJson(json, path);
        if (place->is_null() && parent->is_object()) parent->erase(steps.back());
    });
}

}  // namespace gameserver
