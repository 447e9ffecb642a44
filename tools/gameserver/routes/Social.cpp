#include "gameserver/game/Rules.h"

// A platform's account is linked to one player. This server trusts the client about the platform's sign-in.

namespace gameserver {

namespace {

/// The user id that the payload's platform account is linked to, or null.
Json& LinkOf(Call& call) {
    const std::string network = call.Text("socialNetwork");
    const std::string account = call.Text("socialNetworkId");
    Require(!account.empty(), "nobody has signed in");
    return call.Shared()["socialLinks"][network][account];
}

Json PublicProfileOf(const Json& state) {
    Json regiments = Json::array();
    for (const Json& regiment : state.at("regiments"))
        regiments.push_back({{"regimentId", regiment.at("name")},
                             {"level", regiment.value("level", 0)},
                             {"starLevel", regiment.value("starLevel", 0)},
                             {"stackSize", regiment.value("stackSize", 0)},
                             {"itemIds", regiment.value("items", Json::array())}});
    return {{"regiments", regiments}};
}

void SocialLogin(Call& call) {
    Json& link = LinkOf(call);
    const Json* other = link.is_null() || link == call.userId ? nullptr : call.OtherPlayer(link);
    if (!other) {
        link = call.userId;
        return call.Reply({{"status", "connected"}});
    }
    Json reply = {{"status", "conflict"}, {"etag", call.NewId("etag")}};
    reply["userIds"][link.get<std::string>()] = PublicProfileOf(*other);
    call.state["server"]["socialEtag"] = reply["etag"];
    call.Reply(reply);
}

void SocialLogout(Call& call) {
    for (Json& link : call.Shared()["socialLinks"][call.Text("socialNetwork")])
        if (link == call.userId) link = nullptr;
    call.Reply({{"status", "disconnected"}});
}

void SocialSwitch(Call& call) {
    const std::string other = call.Text("newUserId");
    if (LinkOf(call) != other || call.state["server"]["socialEtag"] != call.Text("etag"))
        return call.Reply({{"status", "outdated"}});
    call.MoveDeviceTo(other);
    call.Reply({{"status", "switched"}});
}

}  // namespace

void AddSocial(Rules& rules) {
    rules.Route("SocialLogin", SocialLogin);
    rules.Route("SocialLogout", SocialLogout);
    rules.Route("SocialSwitch", SocialSwitch);
}

}  // namespace gameserver
