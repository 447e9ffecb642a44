#pragma once
#include "gameserver/game/Call.h"

// Each alliance has one channel. Its users are identified by their portal id, and its history is in the shared
// document.

namespace gameserver {

/// Returns "alliance_<id>".
std::string ChannelOfAlliance(const std::string& allianceId);
/// The channel of the player's alliance, or an empty text if there is none.
std::string ChannelOf(const Json& state);
/// The stored data of a channel: {"users": {portal id: {"userId", "name"}}, "messages": […]}.
Json& RoomOf(Call& call, const std::string& channel);
/// Sends a message to every connected member of the channel.
void TellChannel(Call& call, const std::string& channel, const std::string& method, const Json& body,
                 const std::string& uuid = {});
/// Tells the members' games that something about the alliance has changed for which the history has no line.
void TellOfChange(Call& call, const std::string& allianceId);
/// Notifies all members, including the one who leaves. That one gets no further messages.
void LeaveChannel(Call& call, const std::string& channel, const std::string& userId, int portalId);
/// Adds a line of a player or a bot to the history, and sends it to all members.
void SayInChannel(Call& call, const std::string& channel, int portalId, const std::string& name,
                  const std::string& text, const Json& customData = Json::object());
/// Adds a system line to the channel of the player's alliance.
void AnnounceInAlliance(Call& call, const char* messageType, Json details = Json::object());

}  // namespace gameserver
