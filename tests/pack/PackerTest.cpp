#include "pack/Packer.h"
#include "pack/folders.h"
#include "pack/texts.h"
#include "support/ContentFolder.h"
#include <gtest/gtest.h>

TEST(Packer, WritesOnlyWhatHasChanged) {
    ContentFolder content;
    content.Write("assets/ui/Label.json", "{}");
    content.Write("assets/views/shop/ShopView.json", R"({"view": "ShopView"})");
    const auto pack = [&] { return pack::Pack(content.Folder(), content.Folder() / "Bundles"); };
    pack();
    EXPECT_EQ(pack().written, 0u);
    content.Write("assets/views/shop/ShopView.json", R"({"view": "ShopView", "popup": 600})");
    EXPECT_EQ(pack().written, 5u) << "one bundle and four manifests";
    EXPECT_EQ(pack::FilesBelow(content.Folder() / "Bundles").size(), 7u) << "the old versions are gone";

    content.Write("assets/views/forge/ShopView.json", "{}");
    EXPECT_THROW(pack(), base::GameError) << "two layouts of one name";
}

TEST(Packer, JoinsTextsAndFillsLanguagesFromEnglish) {
    ContentFolder content;
    content.Write("texts/en/army.json", R"({"Army_Title": "Army", "ok": "OK"})");
    content.Write("texts/en/shop.json", R"({"shop": "\"Shop\"", "OK": "OK"})");
    content.Write("texts/de/army.json", R"({"army_title": "Heer"})");
    content.Write("resources/Localization.fr.txt", "{}");
    EXPECT_EQ(pack::JoinTexts(content.Folder()), 3u);
    EXPECT_EQ(pack::ReadWhole(content.Folder() / "resources/Localization.de.txt"),
              "{\n\"army_title\":\"Heer\",\n\"ok\":\"OK\",\n\"shop\":\"\\\"Shop\\\"\"\n}\n");
    EXPECT_FALSE(exists(content.Folder() / "resources/Localization.fr.txt"));

    content.Write("texts/en/forge.json", R"({"Ok": "Fine"})");
    EXPECT_THROW(pack::JoinTexts(content.Folder()), base::GameError);
}
