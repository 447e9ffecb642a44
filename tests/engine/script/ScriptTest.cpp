/*
 * Plays short scripts against a small stage and checks how taps, waits, screen records and the
 * screen check judge it. The Played fixture builds a panel with a text and a button; Play feeds
 * lines to the script, which writes to a shared stream, while a counter notes the clicks that
 * arrive. Faults steps the engine once and collects what the screen check finds. The later tests
 * use the same fixture under the name Checked: they start from a sound screen, spoil something on
 * it and expect the matching fault. One test of ErrorWatch stands apart and needs no stage.
 */
#include "engine/script/Script.h"
#include "engine/Errors.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/json/Json.h"
#include "engine/layout/LayoutBox.h"
#include "engine/script/ErrorWatch.h"
#include "engine/script/ScreenCheck.h"
#include "engine/script/ScreenLook.h"
#include "engine/storage/ScratchFolder.h"
#include "engine/storage/files.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UITexture.h"
#include "support/ErrorOf.h"
#include "support/UIStage.h"
#include <gmock/gmock.h>
#include <sstream>

using namespace engine;
using testing::AllOf;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;

namespace {

/// A panel with a text and a working button.
class Played : public UIStage {
protected:
    // The members below are already built when this body runs, so the button can be used here. The
    // caption carries markup, while scripts and messages use the bare word Buy.
    Played() {
        button.clicks.Add(&button, [this] { ++taps; });
        UIKit::AddLabel(button.Object(), "Caption", "[b]Buy[/b]", 100, 30);
        button.Transform().SetLocalPosition({0, -200, 0});
    }

    // The shade is larger than the screen and has a collider, so it both covers the stage and
    // catches fingers. Its panel has depth 5 to lie in front of the ground. What is returned is
    // the shade: a caller that destroys its object leaves the Popup panel itself in place.
    UISprite& AddPopup() {
        SceneObject& popup = Add("Popup");
        popup.AddComponent<UIPanel>().SetDepth(5);
        UISprite& shade = UIKit::AddSprite(popup, "Shade", "pixel", 2000, 2000);
        shade.SetColor({0, 0, 0, 0.7f});
        UIKit::AddCollider(&shade);
        return shade;
    }
    // Gives false when a line fails. The name passed here is what failure messages show in front
    // of the line number.
    bool Play(const std::string& text) {
        std::istringstream lines(text);
        return script.Play(lines, "test.play");
    }
    std::vector<std::string> Faults() {
        // Runs a frame first, so that changes a test has just made to the widgets count in the
        // check.
        engine.Step();
        std::vector<std::string> faults;
        for (const ScreenFault& fault : CheckScreen()) faults.push_back(fault.what);
        return faults;
    }

    // The order of these members matters: the text and the button are made as children of the
    // ground, and the script keeps writing to the stream declared before it.
    UISprite& ground = UIKit::AddSprite(root.Object(), "Ground", "panel", 900, 600);
    UILabel& text = UIKit::AddLabel(ground.Object(), "Text", "Welcome home", 300, 30);
    UIButton& button =
        UIKit::AddSprite(ground.Object(), "Buy_7", "button_blue", 160, 60).Object().AddComponent<UIButton>();
    int taps = 0;
    std::ostringstream out;
    Script script{out};
};

TEST_F(Played, TapsByNameCaptionAndPlace) {
    // The button lies 200 below the middle of a screen 768 high, so its place is 384 + 200 = 584.
    // The name matches without its ending "_7", the quoted word matches the caption, and a tap on
    // the caption reaches the button behind it. The last tap lands off the button, so five taps
    // give four clicks, and a tap on a bare place passes all the same.
    EXPECT_TRUE(Play("tap Buy\n\n# a comment\ntap \"Buy\"  # another\nstep 0.4\ntap 512 584\ntap Ground/Caption\ntap "
                     "50% 10%\nbuttons"));
    EXPECT_EQ(taps, 4);
    EXPECT_EQ(out.str(), "  Buy_7  \"Buy\"  512 584\n");
}

TEST_F(Played, TapsWhatIsInsideOneOfSeveralCards) {
    std::string tapped;
    // Both cards hold the same names, so the number alone tells them apart; the right card, made
    // second, is Card#2.
    for (const float x : {-300.f, 300.f}) {
        SceneObject& card = UIKit::AddSprite(ground.Object(), "Card", "panel", 200, 200).Object();
        card.Transform().SetLocalPosition({x, 0, 0});
        for (const std::string name : {"Info", "Buy"}) {
            auto& thing = UIKit::AddSprite(card, name, "button_blue", 80, 40).Object().AddComponent<UIButton>();
            // The buttons are 40 high with centres 60 apart, so they don't overlap and a tap can't
            // reach the wrong one.
            thing.Transform().SetLocalPosition({0, name == "Buy" ? -60.f : 0.f, 0});
            thing.clicks.Add(&thing, [&tapped, name, x] { tapped += name + (x > 0 ? "2 " : "1 "); });
        }
    }
    EXPECT_TRUE(Play("tap Card#2/Buy\nstep 0.4\ntap Card#1/Buy\nstep 0.4\ntap Card#2/Info"));
    EXPECT_EQ(tapped, "Buy2 Buy1 Info2 ");
}

TEST_F(Played, TapsAgainWhatAPopupHasCoveredBeforeTheFingerLifted) {
    int popups = 0;
    // Puts the popup up during the first touch, between the finger going down and lifting. That
    // touch yields no click; the popup is gone a second later, and the script's next try makes the
    // single click. The counter rises only while a finger is down.
    const Subscription opening = script.stepped.Listen([&] {
        if (script.IsTouching() && popups++ == 0) AddPopup().Object().DestroyAfter(1);
    });
    EXPECT_TRUE(Play("tap Buy"));
    EXPECT_EQ(taps, 1);
}

TEST_F(Played, AFailedLineEndsTheScriptAndTellsWhatWasToBeSeen) {
    UIKit::AddLabel(AddPopup().Object(), "Notice", "Wait a moment", 300, 30);
    EXPECT_FALSE(Play("step 1\n\n# The sale goes on.\ntap Buy\ntexts"));
    EXPECT_EQ(taps, 0);
    EXPECT_EQ(out.str(), "test.play:4: tap Buy\nFAILED: a finger on UI/Ground/Buy_7 meets UI/Popup/Shade\n"
                         "What the script did:\n  # The sale goes on.\n  tap Buy\n"
                         "On the screen:\n  \"Wait a moment\"  Notice\n");
}

TEST_F(Played, WaitsForWhatCanBeSeenAndGivesUpAfterAMinute) {
    SceneObject& shade = AddPopup().Object();
    shade.DestroyAfter(20);
    // The first wait is met at once. "Welcome" is on the stage from the start but covered, so that
    // wait lasts until the shade goes at 20 seconds, and the last line then passes right away.
    EXPECT_TRUE(Play("wait Shade\nwait \"Welcome\"\ngone Shade"));
    EXPECT_NEAR(Player::Clock().Time(), 20, 0.2);
    EXPECT_FALSE(Play("wait \"Farewell\""));
    // The wait in vain takes 60 seconds of game time, from 20 to 80.
    EXPECT_NEAR(Player::Clock().Time(), 80, 0.3);
}

TEST_F(Played, AWaitInVainTellsWhyNothingCouldBeSeen) {
    SceneObject& window = Add("Window", ground.Object());
    UIKit::AddLabel(window, "Notice", "Sold out", 100, 30);
    window.SetActive(false);
    UIKit::AddLabel(ground.Object(), "Far", "Far away", 100, 30).Transform().SetLocalPosition({2000, 0, 0});
    button.SetClickable(false);
    // Cuts the report before its list of script lines, so that EndsWith can compare the end of the
    // reason. The stream is emptied first because it still holds the earlier reports.
    const auto whyNot = [&](const char* lines) {
        out.str("");
        EXPECT_FALSE(Play(lines)) << lines;
        return out.str().substr(0, out.str().find("\nWhat the script did"));
    };
    // Tapping a grey button doesn't fail by itself. A later wait in vain mentions it, as the
    // likely reason why nothing came.
    const std::string grey = "; Buy, which was tapped before, is grey";
    EXPECT_THAT(whyNot("wait \"Sold\""), EndsWith("for Sold: it is hidden with UI/Ground/Window"));
    EXPECT_THAT(whyNot("wait Window"), EndsWith("for Window: UI/Ground/Window is hidden"));
    EXPECT_THAT(whyNot("wait Far"), EndsWith("for Far: it is off the screen"));
    EXPECT_THAT(whyNot("gone Ground/Buy"), EndsWith("for Ground/Buy to go: it is still UI/Ground/Buy_7"));
    EXPECT_THAT(whyNot("tap Buy\nwait Thanks"), EndsWith("for Thanks: nothing has this name" + grey));
    // Added last, because the shade would cover the ground and so change the reasons expected
    // above.
    AddPopup();
    EXPECT_THAT(whyNot("wait \"Welcome\""), HasSubstr("for Welcome: it is covered by UI/Popup/Shade"));
}

TEST_F(Played, TwoLooksTellWhatDiffersButNotWhatMoves) {
    struct Case {
        const char *before, *now;
        std::vector<std::string> differences;
    };
    // Ten seconds pass between the looks. A countdown that lost 10 seconds, or 5 as from 2h to 1h
    // 59m 55s, counts as the same text. One that jumped from 1h to 9h differs, and so does a plain
    // number such as 12 that became 40.
    const Case cases[] = {
        {"Ready in 1h 10m 20s", "Ready in 1h 10m 10s", {}},  // ten seconds later
        {"Ready in 2h", "Ready in 1h 59m 55s", {}},
        {"Ready in 1h 10m 20s", "Ready in 9h 10m 10s", {"\"Ready in 1h 10m 20s\" \"Ready in 9h 10m 10s\""}},
        {"12 soldiers", "40 soldiers", {"\"12 soldiers\" \"40 soldiers\""}},
        {"12 soldiers", "", {"\"12 soldiers\" "}},
    };
    for (const Case& one : cases) {
        text.SetColor(Color::White);
        ScreenLook before, now;
        text.SetText(one.before);
        // The first look sees the ground at both strengths and the second at 0.4 alone, which must
        // not be told as a difference.
        for (const float alpha : {1.0f, 0.4f}) {  // the ground blinks
            ground.SetAlpha(alpha);
            before.Add(false);
        }
        script.Step(10);
        text.SetText(one.now);
        now.Add(false);
        std::vector<std::string> differences;
        // A text that is gone leaves the other side empty, which is why the last case expects a
        // trailing space.
        for (const auto& [place, here, there] : before.DifferencesTo(now)) differences.push_back(here + ' ' + there);
        EXPECT_EQ(differences, one.differences) << one.before;
    }
}

TEST_F(Played, ACoveredThingStandsInForOneMissingThingHoweverOftenItIsLookedAt) {
    std::vector<SceneObject*> rows;
    for (const char* name : {"row_1", "row_2"})
        rows.push_back(&UIKit::AddLabel(ground.Object(), name, "12 soldiers", 200, 30).Object());
    // Moved away so that the two rows don't lie on each other. Their places count as the same one,
    // because the numbers at the end of their names are dropped.
    rows[1]->Transform().SetLocalPosition({0, 100, 0});
    ScreenLook before, now;
    before.Add(false);
    rows[1]->SetActive(false);
    AddPopup().SetColor(Color::Black);
    // Row 1 is merely covered, while row 2 is really gone. The covered row may excuse one missing
    // row, so one remains to be told; counted anew at each look, it would excuse both.
    for (int look = 0; look < 3; ++look) now.Add(false);
    std::vector<std::string> missing;
    for (const auto& difference : before.DifferencesTo(now))
        if (difference.place.ends_with("/row")) missing.push_back(difference.here);
    EXPECT_THAT(missing, ElementsAre(HasSubstr("12 soldiers")));
}

TEST_F(Played, RowsThatDifferOnlyInTheirTimesMayStandInAnotherOrder) {
    // The list is destroyed after the look, so the next call doesn't find the old rows beside its
    // own.
    const auto look = [&](const char* first, const char* second) {
        SceneObject& list = UIKit::AddSprite(ground.Object(), "List", "panel", 400, 200).Object();
        for (const char* time : {first, second}) UIKit::AddLabel(list, "Row", time, 200, 30);
        ScreenLook rows;
        rows.Add(false);
        list.Destroy();
        return rows;
    };
    const ScreenLook before = look("20m", "1h");
    EXPECT_TRUE(before.DifferencesTo(look("1h", "20m")).empty());
    // The 1h rows pair up wherever they stand, which leaves 20m against 3h as the single
    // difference; no time has passed that could explain it.
    EXPECT_EQ(before.DifferencesTo(look("1h", "3h")).size(), 1u);
}

TEST_F(Played, ARecordTellsWhatLooksOtherwiseThanBefore) {
    const ScratchFolder folder;
    const std::filesystem::path file = folder.Path() / "test.record";
    const auto play = [&](ScreenRecord::Use use, const char* second, const char* spared = "") {
        // A new record for each run, so that comparing starts again at the first check in the
        // file.
        script.record = ScreenRecord(file, use);
        script.record.SpareLines(spared);
        text.SetText("Free in 1m 20s");
        const bool passes = Play("tap Buy\nstep 1\ncheck");
        text.SetText(second);
        // End is reached only when both checks have passed, because && stops at the first failure.
        return passes && Play("check") && ErrorOf([&] { script.record.End(); }) == "none";
    };
    EXPECT_TRUE(play(ScreenRecord::Use::Write, "8 hours"));
    // The first check writes down the whole screen and the second just what changed, so the button
    // appears once. The heading repeats the latest tap, and the seconds of the countdown are left
    // out.
    EXPECT_EQ(ReadFile(file),
              "> tap Buy\n+ \"Free in 1m\"\n+ Buy \"Buy\"\n> tap Buy\n- \"Free in 1m\"\n+ \"8 hours\"\n");
    EXPECT_TRUE(play(ScreenRecord::Use::Compare, "8 hours"));
    EXPECT_FALSE(play(ScreenRecord::Use::Compare, "480 hours"));
    EXPECT_THAT(out.str(), HasSubstr("no longer there: \"8 hours\"\n  new: \"480 hours\""));
    // The pattern fits both "8 hours" in the file and "480 hours" on the screen, so neither line
    // counts. The runs that compare leave the file as it was written.
    EXPECT_TRUE(play(ScreenRecord::Use::Compare, "480 hours", R"("\d+ hours")"));

    // Ends without having played a check, so those in the file are left over and End throws.
    script.record = ScreenRecord(file, ScreenRecord::Use::Compare);
    EXPECT_THAT(ErrorOf([&] { script.record.End(); }), HasSubstr("holds more checks"));
}

TEST_F(Played, ARecordTellsHowCodeHasChangedTheLookOfALayout) {
    const ScratchFolder folder;
    // Notes the look before the code below changes it; the record then names what differs from it,
    // such as the colour or the faintness. The list's type is spelled out because the two pointers
    // have different types.
    for (UIWidget* widget : std::initializer_list<UIWidget*>{&ground, &text})
        widget->Object().AddComponent<LayoutBox>().NoteLook();
    const auto recorded = [&] {
        script.record = ScreenRecord(folder.Path() / "test.record", ScreenRecord::Use::Write);
        Play("check");
        script.record.End();
        return ReadFile(folder.Path() / "test.record").value_or("");
    };
    EXPECT_THAT(recorded(), HasSubstr("+ \"Welcome home\"\n"));
    text.SetColor(Color::Red);
    EXPECT_THAT(recorded(), HasSubstr("+ \"Welcome home\" (red)\n"));
    text.SetAlpha(0.3f);
    ground.SetSpriteName("card");
    EXPECT_THAT(recorded(), AllOf(HasSubstr("+ \"Welcome home\" (red, faint)\n"), HasSubstr("+ card")));
}

TEST_F(Played, ALineThatCannotBeReadIsAnError) {
    const std::pair<const char*, const char*> cases[] = {{"tip Buy", "did you mean \"tap\""},
                                                         {"step soon", "is no number"},
                                                         {"drag 1 2 3", "needs more words"},
                                                         {"wait \"Open", "closing quote"}};
    // Run gets the line directly, so what it throws reaches ErrorOf. The capture gives the line a
    // new name, which hides the fixture's own text inside the lambda.
    for (const auto& [line, fault] : cases)
        EXPECT_THAT(ErrorOf([&, text = line] { script.Run(text); }), HasSubstr(fault));
}

TEST(ErrorWatch, TellsOfUnexpectedErrorsAndOfExpectedOnesThatNeverCame) {
    // An expected error is matched by a part of its message: "no gold" is found in "there is no
    // gold left" and so isn't a fault. The warning doesn't count either. That leaves two
    // unexpected errors in the order they came, followed by the expected one that never did.
    ErrorWatch errors;
    errors.Expect("no gold");
    errors.Expect("no ships");
    Log::WriteException(GameError("there is no gold left"));
    Log::Write(LogType::Warning, nullptr, "only a warning");
    Log::Write(LogType::Error, nullptr, "{0} is broken", "it");
    // The document ends after its opening brace, so parsing throws. Try catches this and reports
    // it, with the type that threw it named in the fault.
    Errors::Try(nullptr, [] { JsonDocument("{", "the ships"); });
    EXPECT_THAT(errors.Faults(),
                ElementsAre("it is broken",
                            AllOf(HasSubstr("the ships"), HasSubstr(", thrown in engine::JsonDocument")),
                            HasSubstr("\"no ships\" never came")));
}

// The check of a screen

using Checked = Played;

TEST_F(Checked, PassesASoundScreenAndWhatLiesBehindAPopup) {
    // These come close to what counts as raw text: dots between words, a capital inside a name,
    // markup, and a word in braces. They must pass.
    for (const char* words : {"Welcome home", "Level 3... 1.5 h, e.g. at McAllister's", "[FFCC00]Gold[-] {gold}"}) {
        text.SetText(words);
        EXPECT_THAT(Faults(), ElementsAre()) << words;
    }
    // A raw key and a button that calls nothing are both faults on an open screen, but here they
    // lie behind the popup.
    text.SetText("raw_key");
    button.clicks.Clear();
    AddPopup();
    EXPECT_THAT(Faults(), ElementsAre());
}

TEST_F(Checked, FindsTypeThatIsSmallOrHasBeenShrunkOrScaled) {
    text.SetFontSize(12);
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("type of only 12")));
    text.SetFontSize(20);
    // The type is set to 20, but the box is too small for the words at that size, so the check
    // judges the size after shrinking.
    text.SetSize(70, 14);
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("type of only")));
    text.SetSize(300, 30);
    // The box has its room back, so the scale alone is at work: 20 * 0.5 gives the 10 in the
    // message.
    text.Transform().SetLocalScale(Vec3::One * 0.5f);
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("type of only 10")));
}

TEST_F(Checked, FindsTextThatIsCutOffOffTheScreenOrOnOtherText) {
    // The screen reaches 512 to the side and 384 up from the middle, so a text centred at 500
    // sticks out over the edge and one at 450 lies beyond it.
    for (const Vec3 place : {Vec3(500, 0, 0), Vec3(0, 450, 0)}) {
        text.Transform().SetLocalPosition(place);
        EXPECT_THAT(Faults(), ElementsAre(HasSubstr("is off the screen")));
    }
    // Five above the button's centre, so the text runs into the caption.
    text.Transform().SetLocalPosition({0, -195, 0});
    text.SetDepth(2);
    EXPECT_THAT(Faults(), ElementsAre("\"Welcome home\" lies on \"Buy\""));

    auto& window = Add("Window", ground.Object()).AddComponent<UIPanel>();
    window.SetClipping(PanelClipping::Soft);
    // The window shows a width of 80, less than the words need. The label must be told of its new
    // parent below, as it now belongs to another panel.
    window.SetBaseRegion({}, {80, 100});
    text.Object().SetParent(&window.Object());
    text.Transform().SetLocalPosition({});
    text.ParentChanged();
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("is cut off")));
}

TEST_F(Checked, FindsTextThatIsLostInItsBackground) {
    // The colour comes from markup inside the text, so the check has to weigh the colour of the
    // letters and not just that of the label. The same dark letters are lost on the panel and
    // clear on the parchment; the label's own colour is the other way round, and a shadow doesn't
    // save it.
    text.SetText("[3F3934]Welcome home[-]");
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("can't be told from its background")));
    ground.SetSpriteName("parchment");
    EXPECT_THAT(Faults(), ElementsAre());
    text.SetText("Welcome home");
    text.SetEffect(LabelEffect::Shadow);
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("can't be told from its background")));
}

TEST_F(Checked, FindsTextBehindABadge) {
    UISprite& badge = UIKit::AddSprite(ground.Object(), "Badge", "button_red", 40, 40);
    badge.SetDepth(3);
    // The badge spans 50 to 90 across and -5 to 35 up, so it overlaps the right part of the text
    // line, and its depth puts it in front.
    badge.Transform().SetLocalPosition({70, 15, 0});
    EXPECT_THAT(Faults(), ElementsAre("\"Welcome home\" is partly hidden by UI/Ground/Badge"));
    badge.Object().AddComponent<UIPanel>().SetDepth(5);  // a tooltip may cover a text
    badge.ParentChanged();
    EXPECT_THAT(Faults(), ElementsAre());
}

TEST_F(Checked, FindsAButtonForWhichACardHasNoRoom) {
    auto& card = ground.Object().AddComponent<LayoutBox>();
    card.size = {900, 600};
    auto& place = button.Object().AddComponent<LayoutBox>();
    place.size = {160, 60};
    // Half the card's height is 300; less the 200 down to the button's centre and 30 for half its
    // height, 70 remain. A padding of 70 just fits, and one of 100 doesn't.
    card.padBottomRight = {16, 70};  // the button ends 70 above the lower edge
    EXPECT_THAT(Faults(), ElementsAre());
    card.padBottomRight = {16, 100};
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("has no room on its card")));
    place.at = UIPivot::Bottom;  // what floats may lie on the edge
    EXPECT_THAT(Faults(), ElementsAre());
}

TEST_F(Checked, FindsWhatIsNoText) {
    // An underscore, capitals within a sentence, a capital inside a word, dotted parts and an
    // unfilled number in braces each give the text away as raw.
    for (const char* raw : {"shop_title", "Buy BATTLE_START", "titleLabel", "shop.title.long", "Level {0}"}) {
        text.SetText(raw);
        EXPECT_THAT(Faults(), ElementsAre(HasSubstr("not a text"))) << raw;
    }
}

TEST_F(Checked, FindsAPictureThatIsOnlyGuessed) {
    // No picture has this name, so a guessed one is drawn and the check tells of it. The script's
    // own check fails for the same reason, unless the object is named as an exception.
    UIKit::AddSprite(ground.Object(), "Icon", "Zq77x", 40, 40).Transform().SetLocalPosition({0, 200, 0});
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("doesn't know the picture \"Zq77x\"")));
    EXPECT_FALSE(Play("check"));
    EXPECT_TRUE(Play("check except Icon"));
}

TEST_F(Checked, FindsATextureThatIsOnlyGuessed) {
    auto& picture = AddWidget<UITexture>(Add("Picture", 0, 200), 80, 80);
    // Pairs a texture with the number of faults it should give. A texture made by hand has no
    // picture name that could be guessed. The array also keeps the textures alive while the widget
    // is given a bare pointer.
    const std::pair<Ptr<Texture>, size_t> cases[] = {{Pictures::Picture("Zq77x"), 1},
                                                     {Pictures::Icon("Zq77x"), 1},
                                                     {Pictures::Icon("icon_star"), 0},
                                                     {Make<Texture>(4, 4), 0}};
    for (const auto& [texture, faults] : cases) {
        picture.SetTexture(texture.Get());
        EXPECT_THAT(Faults(), testing::AllOf(testing::SizeIs(faults), testing::Each(HasSubstr("\"Zq77x\""))));
    }
}

TEST_F(Checked, FindsAButtonThatCannotBeHitOrCallsNothing) {
    // The glass draws nothing, but its collider of 300 by 100 lies over the whole button. It is
    // destroyed before the second half so that the missing click is the one fault left.
    auto& glass = AddWidget<UIWidget>(Add("Glass", 0, -200), 300, 100);
    UIKit::AddCollider(&glass);
    EXPECT_THAT(Faults(), ElementsAre(HasSubstr("can't be hit: UI/Glass")));
    glass.Object().Destroy();
    button.clicks.Clear();
    EXPECT_THAT(Faults(), ElementsAre("the button calls nothing"));
}

}  // namespace
