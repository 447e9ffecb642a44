#include "gameserver/game/World.h"
#include "base/GameError.h"
#include "engine/storage/files.h"

namespace gameserver {

bool World::Has(const std::string& name) const { return _files.contains(name) || exists(FileOf(name)); }

const Json& World::Data(const std::string& name) const {
    if (const auto known = _files.find(name); known != _files.end()) return known->second;
    const std::string file = FileOf(name).string();
    const std::optional<std::string> text = engine::ReadFile(file);
    if (!text) throw base::GameError("the world has no file " + file);
    return _files.emplace(name, ParseJson(*text, file)).first->second;
}

const Json& World::Derived(const std::string& name, const std::function<Json()>& make) const {
    const auto known = _derived.find(name);
    return known != _derived.end() ? known->second : _derived.emplace(name, make()).first->second;
}

Json World::Configuration() const {
    std::set<std::string> names;
    std::error_code noFolder;
    for (const auto& entry : std::filesystem::directory_iterator(_content / "world/configuration", noFolder))
        if (entry.path().extension() == ".json") names.insert(entry.path().stem().string());
    const std::string battleFile = (_content / "assets/battle/BattleConfig.txt").string();
    Json configuration = {{"battleconfig", ParseJson(engine::ReadFile(battleFile).value_or(""), battleFile)}};
    for (const std::string& name : names) configuration.update(Data("configuration/" + name), true);
    return configuration;
}

std::vector<std::string> World::StartsUpTo(const std::string& start) const {
    std::vector<std::string> starts;
    for (std::string name = start; !name.empty(); name = Data("starts/" + name).value("from", "")) {
        if (std::ranges::count(starts, name)) throw base::GameError("the start " + name + " comes from itself");
        starts.insert(starts.begin(), name);
    }
    return starts;
}

}  // namespace gameserver
