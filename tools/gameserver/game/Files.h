#pragma once
#include "gameserver/Server.h"
#include "gameserver/game/Rules.h"

namespace gameserver {

/// The files that the client downloads: the configuration, the texts and the bundles.
class Files {
public:
    Files(const World& world, const Rules& rules)
        : bundles(world.Content() / "Bundles"), _world(world), _rules(rules) {}

    std::string url;                // the address of these files, with "/" at its end
    int64_t worldBegan = 0;         // Unix seconds; always a midnight
    std::filesystem::path bundles;  // the folder of the released bundles

    /// The configuration with the calendar of this day.
    const Json& Configuration(int64_t now);
    bool HasTexts(const std::string& locale) const;
    /// The texts of this language, or else the English ones, by their keys in small letters.
    Json TextsIn(const std::string& locale) const;
    /// One of these texts for a browser.
    Answer Page(const std::string& locale, const std::string& key) const;
    /// The addresses and digests of the files, for the answer to a login.
    Json Setup(const std::string& locale, int64_t now);
    /// Answers a request for a path below `url`: "configuration/<MD5>", "texts/<language>", "bundles/…/<file>",
    /// "news/<language>/<announcement>" or "reachable".
    Answer Serve(std::string_view path);

private:
    std::filesystem::path TextsFile(const std::string& locale) const;

    const World& _world;
    const Rules& _rules;
    int64_t _day = -1;  // the day for which _configuration was made
    Json _configuration;
    std::string _hash;
    std::map<std::string, std::string> _textsByHash;  // also of earlier days, since clients may still ask for them
};

}  // namespace gameserver
