#pragma once
#include "gameserver/game/Json.h"
#include <filesystem>
#include <functional>
#include <map>

namespace gameserver {

/// The data in content/world/. Each file is read once, at its first use. A missing or broken file throws an error that
/// names it.
class World {
public:
    explicit World(std::filesystem::path content) : _content(std::move(content)) {}

    const std::filesystem::path& Content() const { return _content; }

    bool Has(const std::string& name) const;
    /// The content of content/world/<name>.json.
    const Json& Data(const std::string& name) const;
    /// What follows from the data alone, such as the army of a made-up commander. It is made once, at its first use.
    const Json& Derived(const std::string& name, const std::function<Json()>& make) const;
    /// The game's configuration without the calendar: the files of content/world/configuration/, merged in the order of
    /// their names, and the parameters of battle.
    Json Configuration() const;
    /// The names of the starts that lead to this one, beginning with the earliest. A start's file may name the previous
    /// one in "from".
    std::vector<std::string> StartsUpTo(const std::string& start) const;

private:
    std::filesystem::path FileOf(const std::string& name) const { return _content / "world" / (name + ".json"); }

    std::filesystem::path _content;
    mutable std::map<std::string, Json> _files, _derived;
};

}  // namespace gameserver
