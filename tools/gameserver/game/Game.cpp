#include "gameserver/game/Game.h"
#include "base/text.h"
#include "gameserver/game/differ.h"
#include <openssl/rand.h>

namespace gameserver {

namespace {

constexpr int FirstPortalId = 1001;  // lower numbers belong to bots

/// A machine's clock outside of these years must be wrong: the game is younger, and its clients can't read dates after
/// January 2038. A world that begins under such a clock begins in 2026.
constexpr int64_t Year2024 = 1'704'067'200, Year2026 = 1'767'225'600, Year2036 = 2'082'758'400;

constexpr int64_t LongestAbsence = 365 * SecondsPerDay;  // a clock that has moved on by more must be wrong, too

/// Decisions that the server remembers from earlier runs. A device may repeat its last one days later, such as the
/// report of a battle.
constexpr int KeptDecisions = 1000;

/// The members of a payload that may identify a single decision of the player.
constexpr std::string_view DecisionIds[] = {"uuid", "txId", "redeemableId"};

/// The key under which a request that must be applied only once is stored. Empty for other requests.
std::string DecisionKey(const std::string& userId, const std::string& route, const Json& payload) {
    for (const std::string_view name : DecisionIds)
        if (const Json* id = Find(payload, name); id && id->is_string() && *id != "")
            return userId + "/" + route + "/" + id->get<std::string>();
    return {};
}

}  // namespace

std::string SecretDigits(size_t count) {
    std::string bytes(count / 2, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), static_cast<int>(bytes.size())) != 1)
        throw base::GameError("the machine gives no random bytes");
    return base::Hex(bytes);
}

Game::Game(GameSettings settings)
    : world(settings.content),
      files(world, rules),
      store(settings.data.empty() ? settings.data : settings.data / "game.sqlite"),
      _settings(std::move(settings)) {
    world.StartsUpTo(_settings.start);  // throws for an unknown start now, and not at the first registration
    if (const auto shared = store.Get("world", "shared")) _shared = ParseJson(*shared, "the shared document");
    if (const auto text = store.Get("world", "clock")) {
        const Json clock = ParseJson(*text, "the clock");
        files.worldBegan = clock.at("began");
        _clockOffset = clock.at("offset");
        _lastNow = clock.at("last");
        // While the machine's clock tells an impossible time, only its pace counts. Each start trusts it anew.
        const int64_t told = _settings.clock() + _clockOffset;
        const bool isPossible = _lastNow <= told && told <= _lastNow + LongestAbsence;
        _clockError = isPossible ? 0 : clock.value("error", int64_t{0});
    } else {
        const int64_t told = _settings.clock();
        _lastNow = told == std::clamp(told, Year2024, Year2036) ? told : Year2026;
        _clockError = told - _lastNow;
        files.worldBegan = _lastNow / SecondsPerDay * SecondsPerDay;
        if (!store.Get("world", "id")) store.Put({{"world", "id", SecretDigits(16)}});
    }
    store.KeepLatest("applied", KeptDecisions);
    _lastSequenceNumber = Now() * 1'000'000;  // clients may still echo the numbers of earlier runs, which were lower
}

int64_t Game::Now() {
    const int64_t told = _settings.clock() + _clockOffset;
    const int64_t latest = _lastNow + LongestAbsence;
    const int64_t paced = std::max(_lastNow, told - _clockError);
    const int64_t now = paced <= latest ? paced : std::clamp(told, _lastNow, latest);
    _clockError = told - now;
    return _lastNow = now;
}

void Game::MoveClock(int64_t seconds) {
    if (seconds < 0) throw base::GameError("the server's clock only moves forward");
    _clockOffset += seconds;
    _lastNow += seconds;
    store.Put({ClockRow()});
}

Store::Row Game::ClockRow() {
    const int64_t now = Now();
    return {"world", "clock",
            JsonText({{"began", files.worldBegan}, {"offset", _clockOffset}, {"error", _clockError}, {"last", now}})};
}

std::string Game::NewPlayer() {
    Call call(*this, "u" + SecretDigits(12), world.Data("player"), nullptr);
    const int portalId = call.Shared().value("lastPortalId", FirstPortalId - 1) + 1;
    call.Shared()["lastPortalId"] = portalId;
    call.state["player"]["portalId"] = portalId;
    call.state["transientState"]["chatUserToken"] = call.userId + "." + SecretDigits(32);
    call.state["server"].update({{"seed", _settings.seed + portalId}, {"lastId", 0}, {"createdAt", call.now}});
    for (const std::string& start : world.StartsUpTo(_settings.start)) {
        call.state.merge_patch(world.Data("starts/" + start));
        call.state.erase("from");
        for (const Rules::Step& step : rules.starts[start]) step(call);
    }
    if (!_settings.hasTutorials)
        for (const Rules::Step& step : rules.starts[Rules::WithoutTutorials]) step(call);
    Keep(call, {});
    return call.userId;
}

Game::Player* Game::FindPlayer(const std::string& userId) {
    if (const auto known = _players.find(userId); known != _players.end()) return &known->second;
    const auto text = store.Get("player", userId);
    if (!text) return nullptr;
    Json state = world.Data("player");  // a player of an earlier version lacks the newest sections
    state.update(ParseJson(*text, "the player " + userId), true);
    Player player{std::make_shared<const Json>(std::move(state))};
    return &(_players[userId] = std::move(player));
}

Game::Player& Game::PlayerOf(const std::string& userId) {
    Player* player = FindPlayer(userId);
    if (!player) throw Refusal("there is no player " + userId);
    return *player;
}

const Json* Game::FindState(const std::string& userId) { return KeepState(userId).get(); }

std::shared_ptr<const Json> Game::KeepState(const std::string& userId) {
    const Player* player = FindPlayer(userId);
    return player ? player->state : nullptr;
}

const Json* Game::FindToldState(const std::string& userId) {
    const Player* player = FindPlayer(userId);
    return player && !player->clients.empty() ? player->clients.back().rbegin()->second.known.get() : nullptr;
}

Call Game::Settled(const std::string& userId, Json payload) {
    Call call(*this, userId, *PlayerOf(userId).state, std::move(payload));
    for (const Rules::Step& settle : rules.settling) settle(call);
    return call;
}

/// What a feature, an alliance, a promotion or training brings, such as offers or quests, comes and goes with the same
/// reply.
void Game::Handle(Call& call, const Rules::Step& step) const {
    const auto standing = [&] {
        std::vector<std::pair<int, size_t>> schooling;  // stars, and sets that are open or finished
        for (const Json& regiment : call.state.at("regiments"))
            schooling.emplace_back(regiment.at("starLevel"), regiment.at("upgradeSetStates").size());
        return std::tuple(call.state.at("unlocks").at("features"), call.state.at("player").at("allianceId"),
                          call.state.at("inventory").at("regimentUpgrades"), schooling);
    };
    const auto before = standing();
    step(call);
    if (standing() == before) return;
    for (const Rules::Step& settle : rules.settling) settle(call);
}

/// The player agrees to the price that he sees: the one for the state that his client knows. Another device may have
/// used up what made the order cheap since, such as a free voyage, or gold in place of diamonds.
void Game::RefuseRisenPrice(const Call& call, const State& known, const Rules::Step& step) {
    if (call.spent.empty() || *known == *FindState(call.userId)) return;
    Call seen(*this, call.userId, *known, call.payload);
    try {
        for (const Rules::Step& settle : rules.settling) settle(seen);
        Handle(seen, step);
    } catch (const Refusal&) {
        return;  // only what has happened since makes the order possible
    }
    for (const auto& [resource, amount] : call.spent)
        Require(amount <= seen.spent[resource], "the player has seen a lower price in " + resource);
}

/// The player orders by what his client knows, and it may show the result ahead. Returns that result if the order does
/// nothing because of another device, and null otherwise.
Game::State Game::ShownInVain(const std::string& userId, const Json& payload, const State& known,
                              const Rules::Step& order) {
    if (*known == *FindState(userId)) return nullptr;
    Call call = Settled(userId, payload);
    call._told = known;
    const Json before = call.state;
    try {
        Handle(call, order);
        RefuseRisenPrice(call, known, order);
        if (call.state != before) return nullptr;
    } catch (const Refusal&) {
    }
    Call seen(*this, userId, *known, payload);
    try {
        for (const Rules::Step& settle : rules.settling) settle(seen);
        Handle(seen, order);
    } catch (const Refusal&) {
        return nullptr;
    }
    return std::make_shared<const Json>(std::move(seen.state));
}

void Game::Change(const std::string& userId, const Rules::Step& step, Json payload) {
    Call call = Settled(userId, std::move(payload));
    Handle(call, step);
    Keep(call, {});
}

/// Finds the client that has received this reply. 0 stands for a new client.
Game::Replies& Game::RepliesTo(Player& player, int64_t received, bool isAppliedOnce) {
    constexpr size_t MostClients = 8;
    std::list<Replies>& clients = player.clients;
    const auto client =
        std::ranges::find_if(clients, [&](const Replies& replies) { return replies.contains(received); });
    if (received != 0 && client != clients.end()) {
        clients.splice(clients.end(), clients, client);
        return clients.back();
    }
    // The request may have been applied already: it was on its way for long, or the server has been restarted.
    if (received != 0 && !isAppliedOnce) throw Refusal("the client has to log in again", "NoSessionException");
    if (clients.size() == MostClients) clients.pop_front();
    return clients.emplace_back(Replies{{received, {player.state}}});
}

Game::State Game::KnownAfter(Replies& replies, int64_t echoed) {
    const GivenReply& received = replies.at(echoed);
    const bool isConfirmedNow = received.outcome.has_value();
    for (auto& [number, reply] : replies) {
        if (number >= echoed) reply.isLost = number > echoed;
        // Until now, an equal request was a repetition. From now on it is another decision.
        if (isConfirmedNow && reply.route == received.route && reply.payload == received.payload) reply.outcome.reset();
    }
    std::erase_if(replies, [&](const auto& entry) {
        return entry.first < echoed && !(entry.second.isLost && entry.second.outcome);
    });
    return received.known;
}

/// The tokens of a reply tell which rewards to show. The document keeps them until the client confirms that reply with
/// its next request, since the reply may be lost, and the game may end before it shows them.
void Game::KeepTokens(Call& call, const Json& tokens, int64_t confirmed) const {
    Json& kept = call.state["server"]["unconfirmedTokens"];  // by the reply's number
    if (kept.is_null()) kept = Json::object();
    kept.erase(std::to_string(confirmed));
    if (tokens.empty()) return;
    kept.get_ref<Json::object_t&>().remove_if([&](const auto& lost) { return lost.second == tokens; });
    kept[std::to_string(_lastSequenceNumber + 1)] = tokens;
}

void Game::TellTokensAgain(Call& call) {
    const Json kept = std::exchange(call.state["server"]["unconfirmedTokens"], Json::object());
    if (call._tokens.is_null()) call._tokens = Json::object();
    for (const auto& [number, tokens] : kept.items())
        for (const auto& [key, token] : tokens.items()) {
            // A lost login and a call that was repeated after it both hold the same one.
            const auto isSame = [&](const auto& told) { return told.first.starts_with(key) && told.second == token; };
            if (std::ranges::any_of(call._tokens.get_ref<const Json::object_t&>(), isSame)) continue;
            call._tokens[call._tokens.contains(key) ? key + "-" + number : key] = token;
        }
}

Game::Reply Game::Ask(const std::string& userId, const std::string& route, const Json& payload, int64_t echoed,
                      const std::string& deviceId) {
    const auto handler = rules.routes.find(route);
    if (handler == rules.routes.end()) throw Refusal("there is no route " + route);
    Player& player = PlayerOf(userId);
    if (route == "login") echoed = 0;  // the client doesn't repeat earlier requests
    const std::string decision = DecisionKey(userId, route, payload);
    Replies& replies = RepliesTo(player, echoed, !decision.empty());
    const State known = KnownAfter(replies, echoed);

    const auto lost = std::ranges::find_if(replies, [&](const auto& entry) {
        const GivenReply& reply = entry.second;
        return reply.isLost && reply.outcome && reply.route == route && reply.payload == payload;
    });
    std::optional<Outcome> outcome = lost != replies.end() ? lost->second.outcome : AppliedOutcome(decision);
    const bool isRepeated = outcome.has_value();

    Call call = Settled(userId, payload);
    call._told = known;
    std::vector<Store::Row> rows;
    State shownInVain;
    if (!isRepeated) {
        if (route == "login") TellTokensAgain(call);
        if (rules.orders.contains(route)) shownInVain = ShownInVain(userId, payload, known, handler->second);
        if (!shownInVain) {
            Handle(call, handler->second);
            RefuseRisenPrice(call, known, handler->second);
        }
        outcome = Outcome{call._shape, std::move(call._record), std::move(call._tokens), std::move(call._taken)};
        if (!decision.empty())
            rows.push_back(
                {"applied", decision, JsonText(Json::array({outcome->shape, outcome->record, outcome->tokens}))});
        if (!call._movesDeviceTo.empty()) rows.push_back({"device.user", deviceId, call._movesDeviceTo});
    }
    KeepTokens(call, outcome->tokens, echoed);
    Json body = BodyOf(*outcome, *known, call.state);
    if (shownInVain) AddDiff(body, Diff(*shownInVain, call.state));
    const bool hasChanged = Keep(call, std::move(rows));

    GivenReply& given = replies[++_lastSequenceNumber];
    given = {KnownFrom(*outcome, known, player.state), route, payload};
    // An order that did nothing is judged anew if its reply is lost.
    if ((hasChanged && !shownInVain) || isRepeated) given.outcome = std::move(outcome);
    return {std::move(body), _lastSequenceNumber};
}

std::optional<Game::Outcome> Game::AppliedOutcome(const std::string& key) const {
    const auto text = key.empty() ? std::nullopt : store.Get("applied", key);
    if (!text) return {};
    const Json kept = ParseJson(*text, key);
    return Outcome{kept.at(0), kept.at(1), kept.at(2)};
}

/// The player's state as the client knows it after this reply.
Game::State Game::KnownFrom(const Outcome& outcome, const State& known, const State& present) {
    const bool tellsInventory = outcome.shape == Call::Shape::RecordWithInventory;
    if (outcome.shape != Call::Shape::Record && !tellsInventory) return present;
    if (outcome.taken.empty() && !tellsInventory) return known;
    Json told = *known;
    told.merge_patch(outcome.taken);
    if (tellsInventory) told["inventory"] = present->at("inventory");
    return std::make_shared<const Json>(std::move(told));
}

Json Game::BodyOf(const Outcome& outcome, const Json& known, const Json& present) {
    if (outcome.shape == Call::Shape::Record) return outcome.record;
    if (outcome.shape == Call::Shape::RecordWithInventory) {
        Json body = outcome.record;
        if (const Json diff = Diff(known, present); diff.contains("inventory"))
            body["inventory"] = diff.at("inventory");
        return body;
    }
    const bool isWhole = outcome.shape == Call::Shape::State;
    Json told = isWhole ? present : Diff(known, present);
    told.erase("server");
    if (!outcome.tokens.empty()) told["redeemables"] = outcome.tokens;
    if (told.empty()) told = NoChange();
    if (outcome.shape != Call::Shape::RecordWithDiff && outcome.record.is_null()) return told;
    Json body = outcome.record;
    body[isWhole ? "user" : "stateDiff"] = std::move(told);
    return body;
}

/// Stores the changes of a call. Returns false if there are none.
bool Game::Keep(Call& call, std::vector<Store::Row> rows) {
    const Json* before = FindState(call.userId);
    const bool changesPlayer = !before || *before != call.state;
    const bool changesShared = call._shared && *call._shared != _shared;
    if (changesPlayer) rows.push_back({"player", call.userId, JsonText(call.state)});
    if (changesShared) rows.push_back({"world", "shared", JsonText(*call._shared)});
    const bool hasChanged = !rows.empty();
    if (hasChanged) {
        rows.push_back(ClockRow());
        store.Put(rows);
    }
    if (changesPlayer) _players[call.userId].state = std::make_shared<const Json>(std::move(call.state));
    if (changesShared) _shared = std::move(*call._shared);
    if (push) std::ranges::for_each(call._pushes, push);
    return hasChanged;
}

}  // namespace gameserver
