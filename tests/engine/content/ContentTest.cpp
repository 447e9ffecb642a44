#include "engine/content/Assets.h"
#include "engine/content/Resources.h"
#include "engine/content/SettingsAsset.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/references.h"
#include "engine/ui/UIButton.h"
#include "support/ContentFolder.h"
#include "support/SteppedEngine.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Caption : Component {
    std::string text = "default";
    int size = 20;
    FIELDS(text, size)
};

struct Frame {
    std::string caption;
    Color color;
    FIELDS(caption, color)
};

template <class T>
struct Counted {
    static inline int alive = 0;
    Counted() { ++alive; }
    Counted(const Counted&) { ++alive; }
    Counted& operator=(const Counted&) = default;
    ~Counted() { --alive; }
};

struct Notice : Component, Counted<Notice> {
    Ref<Caption> title;
    Ref<SceneObject> body;
    std::vector<Ref<Caption>> lines;
    std::vector<std::string> onClose;
    Frame frame;
    Ref<SceneObject> popup;
    int closed = 0;

    void OnCreated() override { SteppedEngine::Record("created " + Name()); }
    void Close() { ++closed; }
    FIELDS(title, body, lines, onClose, frame, popup)
    ACTIONS(Close)
};

struct Prices : SettingsAsset, Counted<Prices> {
    int gold = 7;
    std::vector<Frame> frames;
    Ref<Prices> other;
    Ref<Caption> label;
    int loaded = 0;
    void OnLoaded() override { loaded = gold; }
    FIELDS(gold, frames, other, label)
};

class Content : public testing::Test {
protected:
    Content() {
        Class::Of<Caption>();
        Class::Of<Notice>();
        Class::Of<Prices>();
        content.Write("assets/test/Caption.json", R"({"components": [{"type": "Caption", "text": "plain"}]})");
    }

    /// Returns the error of loading a template with this text.
    std::string FaultOf(const std::string& json) {
        content.Write("assets/bad/Bad.json", json);
        SteppedEngine engine(content.Settings());
        try {
            Assets::Load<SceneObject>("bad/Bad");
        } catch (const GameError& error) {
            return error.what();
        }
        return "no error";
    }

    ContentFolder content;
};

}  // namespace

TEST_F(Content, TemplatesAreWholeTreesWithTheirReferencesJoined) {
    content.Write("assets/test/Notice.json", R"({
        "name": "Notice", "layer": 8, "position": [0, 40, 0], "rotation": [0, 90, 0], "scale": [2, 2, 2],
        "components": [{"type": "Notice", "title": "#Header/Title", "body": "#Header", "onClose": ["#:Notice.Close"],
                        "lines": ["#Header/Title:Caption", "#Second"], "frame": "golden", "popup": "@test/Caption"}],
        "children": [
            {"name": "Header", "active": false, "children": [
                {"template": "test/Caption", "name": "Title", "set": {"Caption.text": "OK"}}]},
            {"template": "test/Caption", "name": "Second",
             "children": [{"name": "More", "components": [{"type": "Caption", "enabled": false}]}]}]})");
    SteppedEngine engine(content.Settings());
    const Ref<Notice> notice = Assets::Load<Notice>("test/Notice");
    ASSERT_TRUE(notice);
    const SceneObject& root = notice->Object();
    EXPECT_TRUE(root.IsTemplate());
    EXPECT_EQ(engine.Recorded(), "") << "no hook runs in a template";
    EXPECT_EQ(root.Layer(), 8);
    EXPECT_EQ(root.Transform().LocalPosition(), Vec3(0, 40, 0));
    EXPECT_EQ(root.Transform().Forward(), Vec3::Right);
    EXPECT_EQ(notice->title->text, "OK");
    EXPECT_EQ(notice->title->Object().Path(), "Notice/Header/Title");
    EXPECT_FALSE(notice->body->IsActive());
    ASSERT_EQ(notice->lines.size(), 2u);
    EXPECT_EQ(notice->lines[0], notice->title);
    EXPECT_EQ(notice->lines[1]->text, "plain");
    EXPECT_EQ(notice->frame.caption, "golden") << "a record as the text of its first field";
    EXPECT_EQ(notice->popup, Assets::Load<SceneObject>("test/Caption"));
    EXPECT_FALSE(root.Child("Second/More")->Get<Caption>()->IsEnabled());
    EXPECT_EQ(Assets::Load<SceneObject>("test/Notice").Get(), &root) << "the same object every time";

    Notice* copy = Instantiate(notice.Get());
    EXPECT_EQ(engine.Recorded(), "created Notice(Clone)");
    EXPECT_EQ(copy->title->Object().Path(), "Notice(Clone)/Header/Title");
    EXPECT_EQ(copy->popup, notice->popup);
    EXPECT_TRUE(FindAction(copy->Object(), copy->onClose[0]).Call());
    EXPECT_EQ(copy->closed, 1);
}

TEST_F(Content, TemplatesCannotTakeAllStackOrMemory) {
    const auto copyOf = [](const std::string& name, int number) {
        return R"({"template": "bad/)" + name + std::to_string(number) + R"("})";
    };
    for (int i = 0; i < 150; ++i)
        content.Write("assets/bad/Chain" + std::to_string(i) + ".json", copyOf("Chain", i + 1));
    for (int i = 0; i < 24; ++i)
        content.Write("assets/bad/Twice" + std::to_string(i) + ".json",
                      R"({"children": [)" + copyOf("Twice", i + 1) + "," + copyOf("Twice", i + 1) + "]}");
    content.Write("assets/bad/Twice24.json", R"({"children": []})");
    SteppedEngine engine(content.Settings());
    EXPECT_THAT([] { Assets::Load<SceneObject>("bad/Chain0"); },
                testing::ThrowsMessage<GameError>(testing::HasSubstr("bad/Chain100 ends too long a chain")));
    EXPECT_THAT([] { Assets::Load<SceneObject>("bad/Twice0"); },
                testing::ThrowsMessage<GameError>(testing::ContainsRegex("Twice9.json.*too many objects")));
}

TEST_F(Content, FaultsNameFileAndPlace) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {R"({"components": [{"type": "Nothing"}]})",
         R"(/assets/bad/Bad.json:1:26: components[0].type: there is no class "Nothing")"},
        {R"({"components": [{"type": "Prices"}]})", "Prices is no component"},
        {"{\"components\": [\n {\"type\": \"Caption\", \"colour\": 1}]}",
         R"(Bad.json:2:32: components[0].colour: Caption has no field "colour")"},
        {R"({"components": [{"type": "Notice", "frame": {"colr": 1}}]})", R"(Frame has no field "colr")"},
        {R"({"components": [{"type": "Caption", "size": "big"}]})",
         "components[0].size: expected a whole number, found a text"},
        {R"({"components": [{"type": "Notice", "title": "#Titel"}]})", R"(nothing stands at "Titel" seen from Bad)"},
        {R"({"components": [{"type": "Notice", "title": "#"}]})", "Bad has no Caption"},
        {R"({"components": [{"type": "Notice", "onClose": ["#:Notice.Cloze"]}]})",
         R"(there is no action "#:Notice.Cloze")"},
        {R"({"children": [{"template": "test/Missing"}]})",
         R"(children[0].template: there is no template "test/Missing")"},
        {R"({"children": [{"template": "bad/Bad"}]})", "itself"},
        {R"({"children": [{"template": "test/Caption", "set": {"Caption.txt": ""}}]})",
         R"(Caption has no field "txt")"},
        {R"({"children": [{"template": "test/Caption", "set": {"Notice.title": ""}}]})", "has no Notice"},
        {R"({"layer": "Cellar"})", "no such layer"},
        {R"({"childs": []})", R"(an object has no "childs")"},
        {R"({"name": "x" "active": true})", "1:14: expected ',' or '}'"},
        {R"({"kind": "thing"})", "no such kind"},
        {R"([1, 2])", "expected an object"},
        {"", "the text ends too early"},
        {R"({"components": {"type": "Caption"}})", "components: expected a list"},
        {R"({"components": [{}]})", "a component needs its"},
        {R"({"children": [{"template": "test/Prices"}]})", "there is no template"},
    };
    for (const auto& [json, fault] : cases) {
        const std::string found = FaultOf(std::string(json));
        EXPECT_NE(found.find(fault), std::string::npos) << json << "\n  " << found;
    }
}

TEST_F(Content, TheGameGoesOnAfterBadContent) {
    content.Write("assets/bad/Circle.json", R"({"children": [{"template": "bad/Round"}]})");
    content.Write("assets/bad/Round.json", R"({"children": [{"template": "bad/Circle"}]})");
    content.Write("assets/bad/Lost.json",
                  R"({"components": [{"type": "Notice", "title": "@test/Nobody", "onClose": ["a"]}]})");
    SteppedEngine engine(content.Settings());
    for (int i = 0; i < 2; ++i)  // the second attempt fails in the same way
        EXPECT_THROW(Assets::Load<SceneObject>("bad/Circle"), GameError);
    EXPECT_FALSE(Assets::Load<SceneObject>("../resources/Secret"));
    EXPECT_FALSE(Assets::Load<SceneObject>("test/Nobody"));
    EXPECT_FALSE(Assets::Load<Notice>("test/Caption")) << "a template without such a component";

    engine.Expect(R"(Lost.json:1:45: components[0].title: there is no Caption "@test/Nobody")");
    const Ref<Notice> lost = Assets::Load<Notice>("bad/Lost");
    EXPECT_FALSE(lost->title);
    EXPECT_EQ(lost->onClose.size(), 1u) << "the rest can be used";
    engine.Step(2);
}

TEST_F(Content, TemplatesMayReferToEachOther) {
    content.Write("assets/a/One.json", R"({"components": [{"type": "Notice", "popup": "@a/Two"}]})");
    content.Write("assets/a/Two.json", R"({"components": [{"type": "Notice", "popup": "@a/One"}]})");
    SteppedEngine engine(content.Settings());
    const auto one = Assets::Load<Notice>("a/One");
    EXPECT_EQ(one->popup->Get<Notice>()->popup, &one->Object());
}

TEST_F(Content, SettingsComeBackAsTheyWere) {
    content.Write("assets/set/Base.json",
                  R"({"kind": "data", "type": "Prices", "name": "Cheap", "guid": "5d41402abc4b"})");
    content.Write("resources/Shop/Prices.json", R"({"kind": "data", "type": "Prices", "gold": 12,
        "frames": [{"color": "#FF8000"}, "second"], "other": "@5d41402abc4b", "label": "@test/Caption"})");
    SteppedEngine engine(content.Settings());
    const Ref<Prices> prices = Resources::Load<Prices>("Shop/Prices");
    ASSERT_TRUE(prices);
    EXPECT_EQ(prices, Resources::Load<Prices>("Shop/Prices"));
    EXPECT_FALSE(Resources::Load<Prices>("Shop/Missing"));
    EXPECT_FALSE(Resources::Load<TextAsset>("Shop/Missing"));
    EXPECT_EQ(prices->loaded, 12);
    EXPECT_EQ(prices->Name(), "Prices");
    EXPECT_EQ(prices->other->Name(), "Cheap");
    EXPECT_EQ(prices->other->gold, 7) << "what is left out keeps the constructor's value";
    EXPECT_EQ(prices->frames.at(1).caption, "second");

    const std::string json = Json::Write(*prices);
    const auto back = Make<Prices>();
    Json::Read(json, *back);
    EXPECT_EQ(Json::Write(*back), json);
    EXPECT_EQ(back->other, prices->other);
    EXPECT_EQ(back->label, prices->label);
}

TEST_F(Content, OnlyWhatNobodyRefersToIsUnloaded) {
    content.Write("assets/set/A.json", R"({"kind": "data", "type": "Prices", "other": "@set/B"})");
    content.Write("assets/set/B.json", R"({"kind": "data", "type": "Prices"})");
    content.Write("assets/test/Notice.json", R"({"components": [{"type": "Notice", "body": "#"}]})");
    content.Write("assets/test/Cart.json", R"({"children": [{"template": "models/Wagon"}]})");
    SteppedEngine engine(content.Settings());
    const auto unload = [&] {
        const auto operation = Resources::UnloadUnused();
        engine.StepUntil([&] { return operation->IsDone(); });
    };
    Ref<Prices> a = Assets::Load<Prices>("set/A");
    Ref<SceneObject> notice = Assets::Load<SceneObject>("test/Notice");  // the template also refers to itself
    const Ref<SceneObject> cart = Assets::Load<SceneObject>("test/Cart");
    unload();
    EXPECT_EQ(Prices::alive, 2) << "the second is held by the first";
    EXPECT_TRUE(notice);
    EXPECT_TRUE(cart->GetInChildren<MeshFilter>(Search::All)->SharedMesh()) << "only its copy refers to the wagon";
    a = nullptr;
    unload();
    EXPECT_EQ(Prices::alive, 0);
    EXPECT_EQ(Notice::alive, 1);
    notice = nullptr;
    unload();
    EXPECT_EQ(Notice::alive, 0);
    EXPECT_TRUE(Assets::Load<SceneObject>("test/Notice"));
}

TEST_F(Content, ScenesOfTheProgramAndOfBundlesOpenByPath) {
    content.Write("scenes/First.json", R"({"kind": "scene", "ambient": "#808080", "objects": [
        {"name": "A", "components": [{"type": "Notice", "title": "#Title"}],
         "children": [{"template": "test/Caption", "name": "Title"}]},
        {"name": "Kept", "keep": true, "components": [{"type": "Notice"}]}]})");
    content.Write("assets/scenes/Second.json", R"({"kind": "scene", "objects": [{"name": "B"}]})");
    content.Write("scenes/Broken.json", R"({"kind": "scene", "objects": [{"name": "C"}, {"nam": "D"}]})");
    PlayerSettings settings = content.Settings();
    settings.firstScene = "First";
    SteppedEngine engine(settings);
    engine.Step();
    EXPECT_EQ(engine.Recorded(), "created A, created Kept");
    EXPECT_EQ(Scenes::AmbientLight(), Color::FromPacked(0x808080FF));
    EXPECT_TRUE(SceneObject::Find("A")->Get<Notice>()->title);
    EXPECT_TRUE(HasScene("First"));
    EXPECT_FALSE(HasScene("scenes/Second"));

    engine.Load("scenes/Second.tessan");
    EXPECT_EQ(Scenes::Active().Name(), "Second");
    EXPECT_FALSE(SceneObject::Find("A"));
    EXPECT_TRUE(SceneObject::Find("B"));
    EXPECT_TRUE(SceneObject::Find("Kept"));

    engine.Expect(R"(Broken.json:1:54: objects[1].nam: an object has no "nam")");
    const auto broken = Scenes::LoadAsync("Broken", true);
    engine.StepUntil([&] { return broken->IsDone(); });
    EXPECT_TRUE(broken->Failed());
    EXPECT_FALSE(SceneObject::Find("C"));
}

TEST_F(Content, WhatIsMissingIsMadeUpByThoseWhoCan) {
    struct Film : Asset {};
    SteppedEngine engine(content.Settings());
    Assets::Know({.kind = AssetKind::Movie, .type = &typeid(Film), .makeUp = [](const std::string&) -> Ptr<Asset> {
                      return Make<Film>();
                  }});
    const Ref<Film> film = Assets::Load<Film>("movies/Fanfare");
    ASSERT_TRUE(film);
    EXPECT_EQ(film->Name(), "Fanfare");
    EXPECT_EQ(film, Assets::Load<Film>("movies/Fanfare"));
    EXPECT_FALSE(Assets::Load<TextAsset>("texts/Fanfare"));
}

namespace {
struct Receiver : Component {
    std::string got;
    void Ring() { got += "ring "; }
    void Paint(const std::string& color) { got += color + " "; }
    void Fail() { throw GameError("failed on purpose"); }
    void End() { Object().Destroy(); }
    ACTIONS(Ring, Paint, Fail, End)
};
}  // namespace

TEST(Actions, AreSentToAllComponentsThatListThem) {
    SteppedEngine engine;
    Receiver& first = engine.Add<Receiver>();
    SceneObject& object = first.Object();
    Receiver& second = object.AddComponent<Receiver>();
    second.SetEnabled(false);

    EXPECT_EQ(object.Send("Ring", 5), 2) << "one without parameter takes any value";
    EXPECT_EQ(object.Send("Paint", "red"), 2);
    EXPECT_EQ(object.Send("Paint", 5), 2);
    EXPECT_EQ(first.got + second.got, "ring red ring red ");
    EXPECT_EQ(engine.Notices().size(), 2u) << "a warning for each that wants another kind of value";
    EXPECT_EQ(object.Send("Unknown"), 0);
    engine.Expect("failed on purpose");
    engine.Expect("failed on purpose");
    EXPECT_EQ(object.Send("Fail"), 2);
    object.SetActive(false);
    EXPECT_EQ(object.Send("Ring"), 0);
    object.SetActive(true);
    EXPECT_EQ(object.Send("End"), 1) << "the second receiver ended with the object";
}
