#include "gameserver/game/Call.h"
#include "gameserver/game/Game.h"

namespace gameserver {

Call::Call(Game& game, std::string userId, Json state, Json payload)
    : userId(std::move(userId)), now(game.Now()), state(std::move(state)), payload(std::move(payload)), _game(game) {}

const Json& Call::Member(std::string_view name, bool (Json::*isOfKind)() const noexcept) const {
    const Json* member = Find(payload, name);
    if (!member || !(member->*isOfKind)()) throw Refusal("the payload has no proper \"" + std::string(name) + "\"");
    return *member;
}

std::string Call::Text(std::string_view name) const { return Member(name, &Json::is_string); }

int Call::Int(std::string_view name) const {
    const double number = Member(name, &Json::is_number_integer);
    Require(std::abs(number) <= std::numeric_limits<int>::max(), "a number of the payload is too large");
    return static_cast<int>(number);
}

bool Call::Flag(std::string_view name) const { return Member(name, &Json::is_boolean); }

std::vector<std::string> Call::Texts(std::string_view name) const {
    const Json& list = Member(name, &Json::is_array);
    Require(std::ranges::all_of(list, &Json::is_string), "a list of the payload holds more than texts");
    return list;
}

const Json& Call::Configuration() const { return _game.files.Configuration(now); }

const World& Call::World() const { return _game.world; }

Json& Call::Shared() {
    if (!_shared) _shared.emplace(_game.Shared());
    return *_shared;
}

bool Call::IsNews(std::string_view path) const {
    if (!_told) return false;
    const Json *told = Find(*_told, path), *present = Find(state, path);
    return told && present ? *told != *present : told != present;
}

const Json* Call::OtherPlayer(const std::string& otherUserId) const { return _game.FindState(otherUserId); }

int Call::Random(int count) {
    if (count <= 0) throw base::GameError("there is nothing to draw from");
    return static_cast<int>(Fraction() * count);
}

double Call::Fraction() {
    // The SplitMix64 generator.
    Json& seed = state["server"]["seed"];
    uint64_t bits = seed.get<uint64_t>() + 0x9E3779B97F4A7C15;
    seed = bits;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return static_cast<double>((bits ^ bits >> 31) >> 11) * 0x1p-53;
}

std::string Call::NewId(std::string_view kind) {
    Json& last = state["server"]["lastId"];
    last = last.get<int>() + 1;
    return std::string(kind) + "-" + std::to_string(last.get<int>());
}

Json& Call::FileToken(const std::string& key, Json rewards) {
    if (rewards.is_null()) rewards = Json::array();
    return _tokens[key] = {{"rewardTableId", ""},
                           {"created", now},
                           {"used", false},
                           {"quality", ""},
                           {"rewards", std::move(rewards)}};
}

void Call::Reply(Json record, Json taken) {
    _shape = Shape::Record;
    _record = record.empty() ? NoChange() : std::move(record);
    _taken = std::move(taken);
}

void Call::ReplyWithInventory(Json sections) {
    _shape = Shape::RecordWithInventory;
    _taken = sections;
    _record = std::move(sections);
}

void Call::ReplyWithDiff(Json record) {
    _shape = Shape::RecordWithDiff;
    _record = std::move(record);
}

void Call::ReplyWithState(Json record) {
    _shape = Shape::State;
    _record = std::move(record);
}

const Rules& Call::Rules() const { return _game.rules; }

Json Call::Setup() const { return _game.files.Setup(state.at("settings").value("matchedLocale", ""), now); }

bool Call::HasTexts(const std::string& locale) const { return _game.files.HasTexts(locale); }

Json Call::TextsIn(const std::string& locale) const { return _game.files.TextsIn(locale); }

std::string Call::FileUrl(const std::string& path) const { return _game.files.url + path; }

bool Call::IsConnected(const std::string& otherUserId) const {
    return _game.isConnected && _game.isConnected(otherUserId);
}

Json NoChange() { return {{"ok", true}}; }

}  // namespace gameserver
