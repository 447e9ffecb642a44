#include "base/text.h"
#include "gameserver/game/Rules.h"
#include "gameserver/rules/resources.h"
#include "gameserver/rules/rewards.h"

namespace gameserver {

namespace {

/// Whether the announcement stands in that list of the server's section.
bool IsIn(const Call& call, const std::string& list, const Json& announcement) {
    const Json* ids = Find(call.state.at("server"), list);
    return ids && std::ranges::count(*ids, announcement.at("id"));
}

/// What a login has announced stays news until the player has accepted it, whatever ends the game before.
bool IsNews(Call& call, const Json& announcement, int64_t daysAway) {
    if (IsIn(call, "acceptedAnnouncements", announcement)) return false;
    if (IsIn(call, "toldAnnouncements", announcement)) return true;
    if (daysAway < announcement.value("daysAway", 0)) return false;
    if (announcement.contains("feature") && !HasFeature(call, announcement.at("feature"))) return false;
    call.state["server"]["toldAnnouncements"].push_back(announcement.at("id"));
    return true;
}

/// Adds the announcement's texts, which stand in content/texts under its id, in the player's language.
void Word(const Call& call, Json& announcement) {
    const std::string id = base::ToLower(announcement.at("id").get<std::string>());  // as in the keys of texts
    const std::string language = call.state.at("settings").at("matchedLocale");
    const Json texts = call.TextsIn(language);
    for (const std::string part : {"title", "text", "buttonText", "linkText"})
        announcement[part] = texts.value(id + "_" + base::ToLower(part), "");
    if (texts.contains(id + "_page")) announcement["link"] = call.FileUrl("news/" + language + "/" + id);
}

void Login(Call& call) {
    if (!call.state["settings"].contains("matchedLocale")) {
        const std::string language = call.Text("language");
        call.state["settings"]["matchedLocale"] = call.HasTexts(language) ? language : "en";
    }
    const int64_t lastLogin = call.state.value("lastLogin", int64_t(0));
    const int64_t daysAway = lastLogin > 0 ? (call.now - lastLogin) / (24 * 60 * 60) : 0;
    for (const Rules::Step& step : call.Rules().atLogin) step(call);
    for (Json* record : {&call.state, &call.state["metaData"]})
        (*record)["lastLogin"] = (*record)["lastUpdate"] = call.now;

    Json announcements = Json::array();
    for (Json announcement : call.World().Data("announcements")) {
        if (!IsNews(call, announcement, daysAway)) continue;
        Word(call, announcement);
        announcements.push_back(std::move(announcement));
    }
    call.ReplyWithState({{"setup", call.Setup()}, {"announcements", announcements}});
}

void AcceptAnnouncement(Call& call) {
    const Json* announcement = FindEntry(call.World().Data("announcements"), call.Text("announcementId"));
    Require(announcement, "there is no such announcement");
    if (IsIn(call, "acceptedAnnouncements", *announcement)) return;
    call.state["server"]["acceptedAnnouncements"].push_back(announcement->at("id"));
    for (const Json& reward : announcement->value("reward", Json::array()))
        AddToStock(call, reward.at("id"), reward.at("amount"));
}

void UpdatePlayerName(Call& call) {
    const auto refuse = [](const char* why) {
        throw Refusal("the name is refused", "UpdatePlayerNameFailedException", why);
    };
    const std::string name(base::Trim(call.Text("name")));
    const auto isMarkup = [](unsigned char letter) { return letter < ' ' || letter == '[' || letter == ']'; };
    const Json& limits = call.Configuration().at("gameconfig");
    if (base::Length(name) < limits.at("minimumPlayerNameLength").get<size_t>() ||
        base::Length(name) > limits.at("maximumPlayerNameLength").get<size_t>() || std::ranges::any_of(name, isMarkup))
        refuse("NOT_ALLOWED");

    Json& owners = call.Shared()["names"];  // by the name in lower case
    const std::string key = base::ToLower(name);
    if (owners.contains(key) && owners[key] != call.userId) refuse("TAKEN");
    Json& player = call.state["player"];
    if (const std::string old = base::ToLower(player.value("name", ""));
        owners.contains(old) && owners[old] == call.userId)
        owners.erase(old);
    owners[key] = call.userId;
    player["name"] = name;
}

void SwitchLocale(Call& call) {
    const std::string locale = call.Text("locale");
    Require(call.HasTexts(locale), "there are no texts in this language");
    call.state["settings"]["matchedLocale"] = locale;
}

void AppRatingDecision(Call& call) {
    Json& decision = call.state["player"]["appRatingDecision"];
    const int shown = decision.value("showCount", 0) + call.Flag("increaseCount");
    decision = {{"lastActionTimestamp", call.now}, {"lastChoice", call.Text("decision")}, {"showCount", shown}};
}

void ActivateMarketingCampaign(Call& call) {
    Json& campaigns = call.state["marketingCampaigns"];
    const Json id = call.Text("campaignId");
    if (!std::ranges::count(campaigns, id)) campaigns.push_back(id);
    call.Reply(NoChange());  // the client doesn't apply the diff of this reply
}

Json& TutorialOf(Call& call) {
    Json& tutorial = call.state["tutorialStates"][call.Text("tutorialId")];
    if (tutorial.is_null()) tutorial = {{"lastStep", ""}, {"finishedAt", 0}};
    return tutorial;
}

void FinishTutorialStep(Call& call) { TutorialOf(call)["lastStep"] = call.Text("stepId"); }

void FinishTutorial(Call& call) {
    Json& finishedAt = TutorialOf(call)["finishedAt"];
    if (finishedAt == 0) finishedAt = call.now;
}

}  // namespace

void AddAccount(Rules& rules) {
    rules.Route("Login", Login);
    rules.Route("State", [](Call& call) { call.ReplyWithState(); });
    rules.Route("AcceptAnnouncement", AcceptAnnouncement);
    rules.Route("UpdatePlayerName", UpdatePlayerName);
    rules.Route("SwitchLocale", SwitchLocale);
    rules.Route("AppRatingDecision", AppRatingDecision);
    rules.Route("ActivateMarketingCampaign", ActivateMarketingCampaign);
    rules.Route("FinishTutorialStep", FinishTutorialStep);
    rules.Route("FinishTutorial", FinishTutorial);
}

}  // namespace gameserver
