#pragma once
#include "gameserver/Server.h"
#include "gameserver/game/Rules.h"

namespace gameserver {

/// What the client downloads: the configuration, the texts and the bundles.
class Files {
public:
    Files(const World& world, const Rules& rules)
        : bundles(world.Content() / "Bundles"), _world(world), _rules(rules) {}

    std::string url;                // under which they are served, with "/" at its end
    int64_t worldBegan = 0;         // Unix seconds; a midnight
    std::filesystem::path bundles;  // the packed content that is released

    /// With the calendar of that day.
    const Json& Configuration(int64_t now);
    bool HasTexts(const std::string& locale) const;
    /// The addresses and digests that a login names.
    Json Setup(const std::string& locale, int64_t now);
    /// For a path below `url`: "configuration/<MD5>", "texts/<language>", "bundles/…/<file>" or "reachable".
    Answer Serve(std::string_view path);

private:
    std::filesystem::path TextsFile(const std::string& locale) const;

    const World& _world;
    const Rules& _rules;
    int64_t _day = -1;  // of _configuration
    Json _configuration;
    std::string _hash;
    std::map<std::string, std::string> _textsByHash;  // also of earlier days: a client may still ask for one
};

}  // namespace gameserver
