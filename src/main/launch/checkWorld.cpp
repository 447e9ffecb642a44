#include "main/launch/checkWorld.h"
#include "base/text.h"
#include "engine/storage/files.h"
#include "foundation/json/unknownMembers.h"
#include "model/config/ParsedConfigFile.h"

void CheckWorld(const std::filesystem::path& content) {
    std::vector<std::string> unknown;
    std::error_code noFolder;
    for (const auto& file : std::filesystem::directory_iterator(content / "world/configuration", noFolder))
        if (file.path().extension() == ".json")
            for (std::string& place : Diza::UnknownMembers<Diza::ParsedConfigFile>(
                     engine::ReadFile(file.path()).value_or(""), file.path().string()))
                unknown.push_back(std::move(place));
    if (!unknown.empty()) throw base::GameError("the configuration has no such field:\n" + base::Join(unknown, "\n"));
}
