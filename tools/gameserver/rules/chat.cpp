#include "gameserver/rules/chat.h"

namespace gameserver {

namespace {

constexpr size_t KeptChatLines = 100;

}  // namespace

std::string ChannelOfAlliance(const std::string& allianceId) { return "alliance_" + allianceId; }

std::string ChannelOf(const Json& state) {
    const std::string alliance = state.at("player").value("allianceId", "");
    return alliance.empty() ? "" : ChannelOfAlliance(alliance);
}

Json& RoomOf(Call& call, const std::string& channel) {
    Json& room = call.Shared()["chat"][channel];
    if (room.is_null()) room = {{"users", Json::object()}, {"messages", Json::array()}};
    return room;
}

void TellChannel(Call& call, const std::string& channel, const std::string& method, const Json& body,
                 const std::string& uuid) {
    for (const Json& user : RoomOf(call, channel)["users"]) {
        const std::string userId = user.value("userId", "");  // empty for a bot
        const Json* state = userId == call.userId ? &call.state : call.OtherPlayer(userId);
        if (state && ChannelOf(*state) == channel) call.Send({userId, "chat", method, channel, body, uuid});
    }
}

void TellOfChange(Call& call, const std::string& allianceId) {
    const std::string channel = ChannelOfAlliance(allianceId);
    Json& room = RoomOf(call, channel);
    room["changes"] = room.value("changes", 0) + 1;
    TellChannel(call, channel, "update-channel-metadata", {{"metadata", {{"changes", room["changes"]}}}});
}

void LeaveChannel(Call& call, const std::string& channel, const std::string& userId, int portalId) {
    const Json who = {{"userIds", Json::array({portalId})}};
    RoomOf(call, channel)["users"][std::to_string(portalId)].erase("userId");
    TellChannel(call, channel, "user-left", who);
    call.Send({userId, "chat", "user-left", channel, who});
}

void SayInChannel(Call& call, const std::string& channel, int portalId, const std::string& name,
                  const std::string& text, const Json& customData) {
    Json& room = RoomOf(call, channel);
    room["users"][std::to_string(portalId)]["name"] = name;
    const std::string uuid = call.NewId(call.userId);
    Json& messages = room["messages"];
    // Clients sort lines and find the unread ones by their time, so each line needs a different one.
    const int64_t previous = messages.empty() ? 0 : messages.back().at("timestamp").get<int64_t>();
    const int64_t timestamp = std::max(call.now * 1000, previous + 1);
    messages.push_back(
        {{"user", portalId}, {"text", text}, {"uuid", uuid}, {"timestamp", timestamp}, {"customData", customData}});
    if (messages.size() > KeptChatLines) messages.erase(messages.begin());
    TellChannel(call, channel, "send",
                {{"user", portalId}, {"message", text}, {"timestamp", timestamp}, {"customData", customData}}, uuid);
}

void AnnounceInAlliance(Call& call, const char* messageType, Json details) {
    const Json& player = call.state.at("player");
    details.update({{"systemMessage", "true"}, {"messageType", messageType}});
    SayInChannel(call, ChannelOf(call.state), player.at("portalId"), player.at("name"), "", details);
}

}  // namespace gameserver
