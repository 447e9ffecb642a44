#pragma once
#include "base/fields.h"
#include "model/state/ParsedUserState.h"

namespace Diza {

/// Where the client fetches its content. Hashes are MD5, in lower-case hexadecimal digits.
struct ParsedConfigSetup {
    std::string config_file_url;
    std::string config_file_hash;
    std::vector<std::string> shop_iap_ids;
    std::string asset_file_url;
    std::string asset_file_manifest;
    std::string asset_file_hash;
    std::vector<std::string> asset_sources;
    std::string localization_file_url;
    std::string localization_file_hash;
    int serverTime = 0;

    FIELDS(config_file_url, config_file_hash, shop_iap_ids, asset_file_url, asset_file_manifest, asset_file_hash,
           asset_sources, localization_file_url, localization_file_hash, serverTime)
};

struct ParsedAnnouncementReward {
    std::string id;
    int amount = 0;

    FIELDS(id, amount)
};

/// News that the world map shows in a popup.
struct ParsedAnnouncement {
    std::string id;
    std::string theme = "default";
    std::vector<Ptr<ParsedAnnouncementReward>> reward;
    std::string title;
    std::string text;
    std::string buttonText;
    std::string linkText;
    std::string link;

    FIELDS(id, theme, reward, title, text, buttonText, linkText, link)
};

/// The server's answer to a login.
struct ParsedUserSession {
    Ptr<ParsedUserState> user;
    Ptr<ParsedConfigSetup> setup;
    std::vector<Ptr<ParsedAnnouncement>> announcements;

    FIELDS(user, setup, announcements)
};

}  // namespace Diza
