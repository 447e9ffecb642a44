#include "engine/Errors.h"
#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/layout/Layouts.h"
#include "foundation/Foundation.h"
#include "main/classes.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Paths below a folder of content/, without extension.
std::vector<std::string> FilesIn(const std::filesystem::path& folder) {
    std::vector<std::string> files;
    std::error_code none;  // the folder may be missing
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, none))
        if (entry.is_regular_file())
            files.push_back(entry.path().lexically_relative(folder).replace_extension().string());
    std::ranges::sort(files);
    return files;
}

}  // namespace

TEST(Content, EverythingThatShipsWithTheGameCanBeLoaded) {
    ListClasses();
    SteppedEngine engine;
    const auto check = [](const std::string& file, bool isThere) { EXPECT_TRUE(isThere) << file; };
    for (const std::string& guid : FilesIn("content/assets"))
        if (guid.find('/') != guid.npos)  // others belong to no bundle: they tell how to pack
            Errors::Try(nullptr, [&] {
                check(guid, Assets::Load(Layouts::GuidOfPath(guid), AssetKind::Any) || BuildScene(guid));
            });
    for (const std::string& path : FilesIn("content/resources"))
        Errors::Try(nullptr, [&] { check(path, Resources::Load(path)); });
}

TEST(Content, EveryClassThatContentMayNameHasItsOwnName) {
    ListClasses();
    for (const Class* listed : Class::Listed()) EXPECT_EQ(Class::Find(listed->Name()), listed) << listed->FullName();
}

TEST(Content, TheFirstSceneLeadsToTheOthersAndTheyLeadBack) {
    ListClasses();
    const Diza::Foundation foundation;  // the scene leads all lines through its logger
    PlayerSettings settings;
    settings.firstScene = "Boot";
    SteppedEngine engine(settings);
    engine.Step(3);
    const auto awaitScene = [&](std::string_view name) {
        engine.StepUntil([&] { return Scenes::Active().Name() == name; });
        engine.Step(3);
    };
    for (const auto& [button, scene] : {std::pair("Play", "Meadow"), std::pair("Gallery", "gallery")}) {
        SceneObject* found = SceneObject::Find("Title/UI/Screen/" + std::string(button));
        ASSERT_TRUE(found) << button;
        Touches::Tap(*found);
        awaitScene(scene);
        Keys::Press(Key::Escape);
        awaitScene("Title");
    }
    EXPECT_EQ(Scenes::Loaded().back()->Roots().size(), 2u) << "the services and who runs their routines, each once";
    Keys::Press(Key::Escape);
    engine.Step();
    EXPECT_TRUE(engine.Player().IsQuitting());
}
