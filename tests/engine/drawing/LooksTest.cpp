/*
 * Checks how look tables in JSON turn the names of pictures, models, effects and sounds into
 * descriptions, and how pictures and sprites follow from these. Some tests write small tables into
 * a folder of their own and start an engine on it; the others use the tables that a plain engine
 * finds. Content is written before the engine starts, and the tables are then reached through
 * Looks::Current(). Declaring the folder ahead of the engine also makes it outlive the engine.
 */
#include "engine/drawing/madeup/Looks.h"
#include "base/text.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/madeup/SpritesAhead.h"
#include "engine/drawing/madeup/emoji.h"
#include "engine/drawing/madeup/figures/Figures.h"
#include "engine/drawing/madeup/models.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/drawing/madeup/symbols.h"
#include "engine/ui/UIAtlas.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"
#include <gmock/gmock.h>
#include <set>

namespace engine {
namespace {

TEST(Looks, TakeTheMostExactPatternAndWhatItIsLike) {
    const ContentFolder content;
    content.Write("looks/a.json", R"({"colors": {"rare": "#0000FF"}, "pictures": {
        "Icon_*": {"symbol": "star", "color": "{0}"}, "Icon_*_*": {"like": ["Icon_{0}", "None"], "caption": "{1}"},
        "Ok | Yes": {"like": "button_green"}, "Lost": {"like": "Nowhere"}, "Round": {"like": "Round"}}})");
    content.Write("looks/b.json", R"({"pictures": {"Icon_Gold": "coin"}})");
    SteppedEngine engine({.content = content.Folder()});
    // Calling value() makes a name without a look end the test with an exception instead of
    // comparing an empty result.
    const auto find = [](std::string_view name) { return Looks::Current().Find(LookKind::Picture, name).value(); };
    // The folder and the case of the name do not matter, and the entry spelled out in b.json wins
    // over "Icon_*" in a.json. Its plain string "coin" counts as the symbol.
    EXPECT_EQ(find("ui/icon_gold").Text("symbol"), "coin");
    // Both icon patterns fit, and "Icon_*_*" is the more exact. It fills {0} with "Rare" and {1}
    // with "3", so it is like "Icon_Rare". That name fits "Icon_*", whose color becomes "Rare",
    // which the colors table turns into #0000FF.
    EXPECT_EQ(find("Icon_Rare_3").Color("color", Color::Black), Color::Blue);
    EXPECT_EQ(find("Icon_Rare_3").Text("caption"), "3");
    // A look that is like itself has to end in an error, not in endless recursion.
    EXPECT_THROW(find("Round"), GameError);
    // "Yes" is the second name of an entry with two, and "Icon_Gold_Grey" is known through
    // "Icon_*_*". "panel_red" stands in neither table, so being known does not depend on an entry
    // there.
    for (const char* known : {"Icon_X", "Yes", "Icon_Gold_Grey", "panel_red"})
        EXPECT_TRUE(Pictures::IsKnown(known)) << known;
    // "Lost" has an entry, but what it is like leads nowhere, so the entry alone does not make it
    // known. "Icon" lacks the underscore that "Icon_*" asks for.
    for (const char* guessed : {"Icon", "Lost", "Shop_Background", "narrow"})
        EXPECT_FALSE(Pictures::IsKnown(guessed)) << guessed;
}

/// The table that content/README.md explains.
TEST(Looks, DescribePicturesModelsEffectsAndSounds) {
    const ContentFolder content;
    content.Write("looks/example.json", R"(
        { "colors":   { "rare": "#2E8BFF" },
          "pictures": { "Generic_Icon_Hitpoints": "❤",
                        "AB02 | Spell_Fire":      { "symbol": "🔥", "frame": "badge", "color": "orange" },
                        "ItemFrame_*":            { "frame": "hollow", "color": "{0}" },
                        "Generic_MenuButton":     { "like": "button_blue" } },
          "models":   { "head_01_02_03": { "head": "kettle", "weapon": "crossbow" }, "Watchtower": { "shape": "tower", "color": "red" } },
          "effects":  { "Generic_Heal_*": { "template": "fx/Rise", "color": "healing", "symbol": "plus" } },
          "sounds":   { "TileTap": "tap", "OrcDeath": { "tone": "death", "pitch": 0.7 } } })");
    SteppedEngine engine({.content = content.Folder()});
    const auto find = [](LookKind kind, std::string_view name) { return Looks::Current().Find(kind, name).value(); };
    EXPECT_EQ(find(LookKind::Picture, "Generic_Icon_Hitpoints").Text("symbol"), "❤");
    // Either name around the bar finds the entry, again whatever its case.
    EXPECT_EQ(find(LookKind::Picture, "spell_fire").Text("frame"), "badge");
    // Text gives the filled-in word "rare" as it stands; the hex value from the colors table is
    // not put in its place.
    EXPECT_EQ(find(LookKind::Picture, "ItemFrame_rare").Text("color"), "rare");
    EXPECT_EQ(find(LookKind::Model, "Watchtower").Text("shape"), "tower");
    EXPECT_EQ(find(LookKind::Effect, "Generic_Heal_02").Text("template"), "fx/Rise");
    // A plain string is short for the main field of its kind: the tone of a sound, but the symbol
    // of a picture.
    EXPECT_EQ(find(LookKind::Sound, "TileTap").Text("tone"), "tap");
}

TEST(Looks, NameThePlaceOfAMistake) {
    const ContentFolder content;
    content.Write("looks/shop.json", "{\"pictures\": {\n\"Bag\": {\"colour\": \"red\"}}}");
    SteppedEngine engine({.content = content.Folder()});
    // The engine has already started with the faulty table, so the mistake comes to light when the
    // looks are first asked for.
    EXPECT_THAT([] { Looks::Current(); }, testing::ThrowsMessage<GameError>(testing::HasSubstr("shop.json:2")));
}

TEST(Looks, OfTheGameNameOnlySymbolsAndPiecesThatExist) {
    SteppedEngine engine;
    for (const std::string& pattern : Looks::Current().Patterns(LookKind::Picture)) {
        // A pattern is no name by itself, so each star becomes "1" to get one that fits. The look
        // is kept in a variable because the views taken from it below must not outlive it.
        const Look look = Looks::Current().Find(LookKind::Picture, ReplaceAll(pattern, "*", "1")).value();
        for (const std::string_view symbol : {look.Text("symbol"), look.Text("mark")})
            EXPECT_TRUE(symbol.empty() || DrawEmoji(symbol) || FindSymbol(symbol)) << pattern;
    }
    for (const std::string& pattern : Looks::Current().Patterns(LookKind::Model)) {
        // Stars become "01" here, so that a pattern for numbered parts is tried with a two-digit
        // number.
        EXPECT_FALSE(Models::MakeMesh(ReplaceAll(pattern, "*", "01"))->vertices.empty()) << pattern;
        const Look look = Looks::Current().Find(LookKind::Model, pattern).value();
        const std::string_view shape = look.Text("shape");
        // Entries without a shape, those that ask for a figure and patterns with a star are left
        // out, since a figure may be right for them.
        if (!shape.empty() && shape != "figure" && !Contains(pattern, "*"))
            EXPECT_FALSE(Models::IsFigure(pattern)) << pattern << ": an unknown shape would show a soldier";
    }
}

TEST(Looks, TellClassesSpeciesAndStatesApart) {
    SteppedEngine engine;
    std::vector<std::string> names{"S01_C01_H01_Grey",
                                   "S01_C01_H02",
                                   "ClassIcon_C02a",
                                   "ClassIcon_C02b",
                                   "ItemFrame_rare",
                                   "ItemFrame_epic",
                                   "Generic_Icon_UnitRank_03",
                                   "Generic_Icon_UnitRank_04",
                                   "Background_Enemy_Active",
                                   "Background_Enemy_Inactive",
                                   "Background_Friendly_Active"};
    // Adds 30 names, five species times six classes; '3' is left out of the classes.
    for (const char species : {'1', '2', '3', '4', '5'})
        for (const char unitClass : {'1', '2', '4', '5', '6', '7'})
            names.push_back(std::string("S0") + species + "_C0" + unitClass + "_H01");
    // Holds the pixels of each picture so far. A picture that looks just like an earlier one is
    // not inserted, so the name that repeats it is reported.
    std::set<std::vector<Texture::Pixel>> seen;
    for (const std::string& name : names) {
        const Ptr<Texture> picture = Pictures::Icon(name);
        // The order matters: an unknown name fails before its picture enters the set, so it cannot
        // make a later name fail too.
        EXPECT_TRUE(Pictures::IsKnown(name) && seen.emplace(picture->Pixels().begin(), picture->Pixels().end()).second)
            << name;
    }
}

TEST(Looks, AtlasesShareASpriteThatOneOfThemHasPainted) {
    SteppedEngine engine;
    // Both atlases are alive at once, so equal places mean shared painting, not space used again
    // after one has gone.
    const UIAtlas one(true), other(true);
    const auto place = [](const UISpriteData* sprite) { return std::pair(sprite->x, sprite->y); };
    EXPECT_EQ(place(one.Find("icon_star")), place(other.Find("icon_star")));
    // Without this, the line above would also pass if every sprite were given the same place.
    EXPECT_NE(place(one.Find("icon_star")), place(other.Find("icon_lock")));
}

TEST(Looks, SpritesArePaintedAheadOnlyWhileFramesAreDrawn) {
    const ContentFolder content;
    content.Write("looks/a.json", R"({"ahead": ["circle"]})");
    // Each round starts a new engine, so that a sprite painted in the first round does not decide
    // the second.
    for (const bool isDrawn : {false, true}) {
        SteppedEngine engine({.content = content.Folder()});
        // Set before the step, as the step is when sprites may be painted ahead.
        Drawing::Current().drawsChanges = isDrawn;
        Player::Current().Part<SpritesAhead>();
        Player::Current().Step();
        // Asking for "dot" paints it, so it must come before "circle" is asked for. If the step
        // has painted "circle", that lies to the left of "dot"; otherwise it is painted on the
        // next line and lands to the right.
        const int later = Pictures::Sprite("dot").x;  // each shelf of the atlas is filled from left to right
        EXPECT_EQ(Pictures::Sprite("circle").x < later, isDrawn);
    }
}

TEST(Looks, KnowEachSpriteThatTheGamePaintsAhead) {
    SteppedEngine engine;
    // An empty list would let the loop below pass without checking anything.
    ASSERT_FALSE(Looks::Current().SpritesAhead().empty());
    for (const std::string& name : Looks::Current().SpritesAhead()) EXPECT_TRUE(Pictures::IsKnown(name)) << name;
}

}  // namespace
}  // namespace engine
