/*
 * Converts the drawn maps of a content folder one after the other, each into four files, and lists
 * them in one settings file. That list is written last, so a map that is refused leaves the old
 * list in place, though the files of the maps before it are already written.
 */
#include "engine/storage/files.h"
#include "maps/DrawnMap.h"
#include <iostream>
#include <set>

namespace {

void WriteIfChanged(const std::filesystem::path& file, const std::string& text) {
    // If ReadFile returns nothing, the comparison is unequal for any text, so the file is written.
    if (engine::ReadFile(file) != text) engine::WriteFile(file, text);
}

}  // namespace

/// maps CONTENT: converts each CONTENT/maps/<Name>.map into the texts and the scene that a battle loads.
int main(int argc, char** argv) {
    if (argc != 2 || !std::filesystem::is_directory(argv[1])) {
        std::cerr << "maps CONTENT: makes the battle maps of the content folder\n";
        return 2;
    }
    const std::filesystem::path content = argv[1], made = content / "assets/maps";
    try {
        // The set sorts the paths, because a directory has no fixed order and the entries should
        // come out the same each time.
        std::set<std::filesystem::path> files(std::filesystem::directory_iterator(content / "maps"), {});
        std::string entries;
        for (const std::filesystem::path& file : files) {
            if (file.extension() != ".map") continue;
            const std::string name = file.stem();
            const maps::DrawnMap map(name, engine::ReadFile(file).value());
            WriteIfChanged(made / (name + ".txt"), map.Tiles());
            WriteIfChanged(made / (name + "_SpawnData.txt"), map.SpawnData());
            WriteIfChanged(made / (name + "_ItemData.txt"), map.ItemData());
            WriteIfChanged(made / "scenes" / (name + ".json"), map.Scene());
            entries += (entries.empty() ? "" : ",\n") + map.SceneEntry();
        }
        WriteIfChanged(content / "resources/Settings/SceneSettings/maps.json",
                       "{\"BattleEntries\": [\n" + entries + "]}\n");
    } catch (const std::exception& error) {
        std::cerr << "maps: " << error.what() << "\n";
        return 1;
    }
}
