#include "base/text.h"
#include "engine/Errors.h"
#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/input/Keys.h"
#include "engine/input/Touches.h"
#include "engine/layout/Layouts.h"
#include "engine/storage/files.h"
#include "engine/ui/UISprite.h"
#include "foundation/Foundation.h"
#include "main/classes.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// The paths of all files in a folder of content/, without extension.
std::vector<std::string> FilesIn(const std::filesystem::path& folder) {
    std::vector<std::string> files;
    std::error_code none;  // ignored, since the folder may be missing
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
        if (guid.find('/') != guid.npos)  // files without a folder aren't bundled; they configure the packing
            Errors::Try(nullptr, [&] {
                check(guid, Assets::Load(Layouts::GuidOfPath(guid), AssetKind::Any) || BuildScene(guid));
            });
    for (const std::string& path : FilesIn("content/resources"))
        if (!path.starts_with("Settings/") || std::ranges::count(path, '/') == 1)  // deeper files are parts of these
            Errors::Try(nullptr, [&] { check(path, Resources::Load(path)); });
}

/// The check in journeys only sees visible pictures. Layouts also contain pictures that are rarely shown.
TEST(Content, EveryPictureOfALayoutHasItsLook) {
    ListClasses();
    SteppedEngine engine;
    for (const std::string& file : FilesIn("content/assets/views")) {
        const auto view = Assets::Load<SceneObject>(Layouts::GuidOfPath("views/" + file));
        for (const UISprite* sprite : view->GetAllInChildren<UISprite>(Search::All))
            EXPECT_TRUE(sprite->SpriteName().empty() || Pictures::IsKnown(sprite->SpriteName()))
                << file << ": " << sprite->SpriteName();
    }
}

TEST(Content, EverySoundHasItsTone) {
    SteppedEngine engine;
    for (const std::string& file : FilesIn("content"))
        for (const std::string& text : Split(ReadFile("content/" + file + ".json").value_or(""), '"'))
            if (Contains(text, "sounds/") || Contains(text, "music/"))
                EXPECT_TRUE(Looks::Current().Find(LookKind::Sound, text)) << file << ": " << text;
}

/// With this rule, styles.json can change the look of the whole game.
TEST(Content, LayoutsNameTheirColoursAndFontSizes) {
    for (const std::string& file : FilesIn("content/assets/views")) {
        const std::string layout = ReadFile("content/assets/views/" + file + ".json").value();
        EXPECT_FALSE(Contains(layout, "\"fontSize\"")) << file;
        for (const std::string& text : Split(layout, '"'))
            if (Color color; text.starts_with('#') && Color::TryParseHtml(text, color))
                ADD_FAILURE() << file << ": " << text;
    }
}

TEST(Content, EveryClassThatContentMayNameHasItsOwnName) {
    ListClasses();
    for (const Class* listed : Class::Listed()) EXPECT_EQ(Class::Find(listed->Name()), listed) << listed->FullName();
}
