#include "gameserver/rules/chat.h"
#include "base/text.h"
#include "gameserver/game/Rules.h"

namespace gameserver {

namespace {

int OwnPortalId(const Call& call) { return call.state.at("player").at("portalId"); }

std::string OwnName(const Call& call) { return call.state.at("player").value("name", ""); }

Json ChatUser(int portalId, const std::string& name) {
    return {{"id", portalId}, {"metadata", {{"public_name", name}}}};
}

/// The room of the message's topic, with the player among its users. Refuses players who aren't members.
Json& OwnRoom(Call& call) {
    Require(!call.topic.empty() && call.topic == ChannelOf(call.state), "the player is not in this channel");
    Json& room = RoomOf(call, call.topic);
    room["users"][std::to_string(OwnPortalId(call))].update({{"userId", call.userId}, {"name", OwnName(call)}});
    return room;
}

void AnswerInChat(Call& call, const std::string& plugin, const std::string& method, Json payload) {
    call.Send({call.userId, plugin, method, call.topic, {{"payload", std::move(payload)}}});
}

void GreetSubscriber(Call& call) {
    const Json user = ChatUser(OwnPortalId(call), OwnName(call));
    call.topic = ChannelOf(call.state);
    Json channels = Json::object();
    if (!call.topic.empty()) channels[call.topic]["metadata"] = Json::object();
    call.Send({call.userId, "chat", "connected", "", {{"userMetadata", user["metadata"]}, {"channels", channels}}});
    if (call.topic.empty()) return;
    OwnRoom(call);
    TellChannel(call, call.topic, "user-joined", {{"users", Json::array({user})}});
}

void SeeOffSubscriber(Call& call) {
    if (const std::string channel = ChannelOf(call.state); !channel.empty())
        TellChannel(call, channel, "user-left", {{"userIds", Json::array({OwnPortalId(call)})}});
}

void SendChatLine(Call& call) {
    OwnRoom(call);
    const std::string text = base::ReplaceAll(call.Text("message"), "\\\\", "\\");  // clients double each backslash
    Json customData = Json::object();  // the rest of it is the server's, and marks system lines
    if (const Json* own = Find(call.payload, "customData.customJsonDataString"))
        customData["customJsonDataString"] = *own;
    SayInChannel(call, call.topic, OwnPortalId(call), OwnName(call), text, customData);
}

Json UsersWhoAre(Call& call, bool connected) {
    Json ids = Json::array();
    for (const auto& [id, user] : OwnRoom(call)["users"].items())
        if (call.IsConnected(user.value("userId", "")) == connected) ids.push_back(std::stoi(id));
    return ids;
}

void TellWhoIsThere(Call& call) { AnswerInChat(call, "chat", "who", {{"userIds", UsersWhoAre(call, true)}}); }

/// Tells a client which users are offline. It assumes that all users whose names it knows are online.
void TellWhoIsAway(Call& call) {
    if (const Json ids = UsersWhoAre(call, false); !ids.empty())
        call.Send({call.userId, "chat", "user-left", call.topic, {{"userIds", ids}}});
}

void TellHistory(Call& call) {
    Json& room = OwnRoom(call);
    Json users = Json::array();
    for (const auto& [id, user] : room["users"].items()) users.push_back(ChatUser(std::stoi(id), user.at("name")));
    const Json& all = room["messages"];
    const int count = std::clamp(call.Int("maxMessages"), 0, static_cast<int>(all.size()));
    const int64_t lastSeen = call.state["server"].value("chatLastSeen", int64_t{-1});
    AnswerInChat(call, "chat/rpc", "get-history",
                 {{"users", users}, {"messages", Json(all.end() - count, all.end())}, {"lastSeen", lastSeen}});
    TellWhoIsAway(call);
}

void TellUserMetadata(Call& call) {
    const int id = call.Int("userId");
    const Json* name = Find(OwnRoom(call), "users." + std::to_string(id) + ".name");
    AnswerInChat(call, "chat/rpc", "get-user-metadata", ChatUser(id, name ? name->get<std::string>() : ""));
    TellWhoIsAway(call);
}

}  // namespace

void AddChat(Rules& rules) {
    rules.Listen("", "subscribe", GreetSubscriber);
    rules.Listen("", "leave", SeeOffSubscriber);
    rules.Listen("chat", "send", SendChatLine);
    rules.Listen("chat", "who", TellWhoIsThere);
    rules.Listen("chat/rpc", "get-history", TellHistory);
    rules.Listen("chat/rpc", "get-user-metadata", TellUserMetadata);
    rules.Listen("chat/markasread", "update",
                 [](Call& call) { call.state["server"]["chatLastSeen"] = call.now * 1000; });
}

}  // namespace gameserver
