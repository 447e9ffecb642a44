#pragma once
#include "gameserver/game/Call.h"

// An alliance has one channel. Its users go by their portal id; its history stands in the shared document.

namespace gameserver {

/// "alliance_<id>"
std::string ChannelOfAlliance(const std::string& allianceId);
/// Empty for a player without an alliance.
std::string ChannelOf(const Json& state);
/// {"users": {portal id: {"userId", "name"}}, "messages": […]}
Json& RoomOf(Call& call, const std::string& channel);
/// To every member of the channel who is connected.
void TellChannel(Call& call, const std::string& channel, const std::string& method, const Json& body,
                 const std::string& uuid = {});
/// Tells the members and the one who goes. No more lines are pushed to that one.
void LeaveChannel(Call& call, const std::string& channel, const std::string& userId, int portalId);
/// A line of a player or of a bot: kept in the history, and pushed to all members.
void SayInChannel(Call& call, const std::string& channel, int portalId, const std::string& name,
                  const std::string& text, const Json& customData = Json::object());
/// A system line in the channel of the player's alliance.
void AnnounceInAlliance(Call& call, const char* messageType, Json details = Json::object());

}  // namespace gameserver
