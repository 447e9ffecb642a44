#include "engine/Assets.h"
#include "engine/Resources.h"
#include "main/classes.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Paths below a folder of content/, without extension.
std::vector<std::string> FilesIn(const std::filesystem::path& folder) {
    std::vector<std::string> files;
    std::error_code none; // the folder may be missing
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
        if (entry.is_regular_file())
            files.push_back(entry.path().lexically_relative(folder).replace_extension().string());
    std::ranges::sort(files);
    return files;
}

} // namespace

TEST(Content, EverythingThatShipsWithTheGameCanBeLoaded) {
    ListClasses();
    SteppedEngine engine;
    for (const std::string& guid : FilesIn("content/assets"))
        EXPECT_NO_THROW(EXPECT_TRUE(Assets::Load(guid, AssetKind::Any) || BuildScene(guid)) << guid);
    for (const std::string& path : FilesIn("content/resources"))
        EXPECT_NO_THROW(EXPECT_TRUE(Resources::Load(path)) << path);
}

TEST(Content, EveryClassThatContentMayNameHasItsOwnName) {
    ListClasses();
    for (const Class* listed : Class::Listed())
        EXPECT_EQ(Class::Find(listed->Name()), listed) << listed->FullName();
}

TEST(Content, TheProgramOpensItsFirstScene) {
    ListClasses();
    PlayerSettings settings;
    settings.firstScene = "Boot";
    SteppedEngine engine(settings);
    engine.Step(3);
    EXPECT_EQ(Scenes::Active().Name(), "Boot");
    EXPECT_TRUE(SceneObject::Find("UI/Screen/Card/Title"));
}
