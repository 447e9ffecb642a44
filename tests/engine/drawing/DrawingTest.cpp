#include "engine/drawing/Drawing.h"
#include "engine/content/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Pages.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/madeup/Shape.h"
#include "engine/drawing/text/TextLayout.h"
#include "engine/storage/files.h"
#include "engine/ui/PopIn.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISprite.h"
#include "support/SteppedEngine.h"
#include <SDL2/SDL_events.h>
#include <fstream>
#include <gtest/gtest.h>
#include <random>
#include <unistd.h>

using namespace engine;

namespace {

constexpr Color Sky(0, 0, 1, 1);

/// A player that draws off-screen, with a camera at z = -10 that looks along +z.
class Drawn : public testing::Test {
protected:
    Drawn() {
        camera.SetMain(true);
        camera.SetBackground(Sky);
        camera.Transform().SetPosition({0, 0, -10});
    }

    MeshRenderer& AddBox(const Vec3& place, const Color& color, int layer = Layers::Default) {
        auto& filter = engine.Add<MeshFilter>("Box");
        filter.Object().SetLayer(layer);
        filter.Transform().SetPosition(place);
        Shape shape;
        shape.Box({}, {2, 2, 2}, Color::White);
        filter.SetMesh(shape.Finish("Box"));
        auto& renderer = filter.Object().AddComponent<MeshRenderer>();
        auto material = Make<Material>(Shader::Unlit, "Paint");
        material->SetColor(color);
        renderer.SetMaterial(material);
        return renderer;
    }

    Texture& Picture() {
        if (!picture) {
            const auto file =
                std::filesystem::path(testing::TempDir()) / ("drawing_test" + std::to_string(getpid()) + ".png");
            if (!engine.Player().TakePicture(file)) throw GameError("nothing is drawn");
            picture = Texture::Decode(*ReadFile(file));
            std::filesystem::remove(file);
        }
        return *picture;
    }
    /// The colour at a relative position (0 to 1) from the bottom left of the picture.
    Color ColorAt(float x, float y) {
        Picture();
        return picture->PixelAt(static_cast<int>(x * static_cast<float>(picture->Width())),
                                static_cast<int>(y * static_cast<float>(picture->Height())));
    }
    /// The name of this colour, such as "red" or "blue".
    std::string At(float x, float y) {
        const Color c = ColorAt(x, y);
        const auto isHigh = [](float value) { return value > 0.6f; };
        const int bits = isHigh(c.r) * 4 + isHigh(c.g) * 2 + isHigh(c.b);
        constexpr const char* Names[] = {"black", "blue", "green", "cyan", "red", "magenta", "yellow", "white"};
        return Names[bits];
    }
    void Step() {
        engine.Step();
        picture = nullptr;
    }

    SteppedEngine engine{{.display = Display::OffScreen, .width = 320, .height = 240}};
    Camera& camera = engine.Add<Camera>("Camera");
    Ptr<Texture> picture;
};

TEST_F(Drawn, OnlyAFrameThatDiffersIsDrawnAgain) {
    Drawing::Current().drawsChanges = true;
    MeshRenderer& box = AddBox({}, Color::White);
    auto& label = engine.Add<UILabel>("Label");
    label.SetText("One");
    const auto isDrawn = [&] {
        Step();
        return Drawing::Current().LastFigures().drawCalls > 0;
    };
    std::optional<Mesh> mesh;
    const auto showMesh = [&](float size) {
        mesh.emplace();
        mesh->vertices = {{}, {0, size, 0}, {size, 0, 0}};
        mesh->triangles = {0, 1, 2};
        mesh->SetBounds({{}, Vec3::One * 2});
        mesh->Upload();
        box.Get<MeshFilter>()->SetSharedMesh(*mesh);
    };
    std::optional<Texture> texture;
    const auto showTexture = [&](uint8_t red) {
        texture.emplace(1, 1, std::vector<Texture::Pixel>{{red, 0, 0, 255}});
        box.Material()->SetTexture("_MainTex", Ref<Texture>(*texture));
    };
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"the first frame", [] {}},
        {"a texture", [&] { showTexture(255); }},
        {"a texture at the address of the last one", [&] { showTexture(100); }},
        {"another mesh", [&] { showMesh(1); }},
        {"a mesh at the address of the last one", [&] { showMesh(0.5f); }},
        {"a move",
         [&] {
             box.Transform().SetPosition({1, 0, 0});
         }},
        {"a colour", [&] { box.Material()->SetColor(Sky); }},
        {"a text", [&] { label.SetText("Two"); }},
        {"the camera",
         [&] {
             camera.Transform().SetPosition({0, 1, -10});
         }},
        {"something hidden", [&] { box.Object().SetActive(false); }},
    };
    for (const auto& [what, change] : changes) {
        change();
        EXPECT_TRUE(isDrawn()) << what;
        EXPECT_FALSE(isDrawn()) << "after " << what;
    }
    Pages::Current().Add(1, 1, std::vector<Texture::Pixel>(1));
    EXPECT_FALSE(isDrawn()) << "a new letter beside those of the label";
}

TEST_F(Drawn, ARendererInSoftwareHasNoThreadsOfItsOwn) {
    Step();
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        std::string name;
        std::getline(std::ifstream(thread.path() / "comm"), name);
        EXPECT_FALSE(name.starts_with("llvmpipe")) << name;
    }
}

TEST_F(Drawn, NearThingsHideFarOnesAndLayersCount) {
    AddBox({0, 0, 5}, Color::Red);
    AddBox({0, 0, 0}, Color::Green);
    AddBox({-5, 0, 0}, Color::Red, Layers::Models);
    camera.SetLayerMask(Layers::Mask("Default"));
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green");
    EXPECT_EQ(At(0.05f, 0.5f), "blue") << "its layer is not drawn";

    camera.SetLayerMask(Layers::All);
    Step();
    EXPECT_EQ(At(0.07f, 0.5f), "red");
}

TEST_F(Drawn, AThingInTheSunCastsItsShadowOnTheGroundBehindIt) {
    const auto addLit = [&](const Vec3& place, const Vec3& scale) {
        MeshRenderer& box = AddBox(place, Color::White);
        box.SetMaterial(Make<Material>(Shader::Lit));
        box.Transform().SetLocalScale(scale);
    };
    addLit({0, -1, 0}, {10, 1, 10});  // the ground, whose surface is at height 0
    addLit({0, 1, 0}, {0.5f, 1, 0.5f});
    camera.Transform().SetPosition({0, 12, 0});
    camera.Transform().SetRotation(Quat::Euler(90, 0, 0));
    Step();
    const Color free = ColorAt(0.42f, 0.42f), shaded = ColorAt(0.57f, 0.57f);
    EXPECT_LT(shaded.r, free.r * 0.8f) << "away from the sun";
    EXPECT_NEAR(ColorAt(0.9f, 0.9f).r, free.r, 0.02f) << "beyond the shadow's end";
}

TEST_F(Drawn, SortingOrderComesBeforeTheRenderQueue) {
    const auto seeThrough = [&](float z, const Color& color, int order, int queue) {
        MeshRenderer& box = AddBox({0, 0, z}, color);
        box.SharedMaterial()->SetRenderQueue(queue);
        box.SetSortingOrder(order);
    };
    seeThrough(0, Color::Red, 1, 3000);
    seeThrough(0, Color::Green, 0, 3500);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red");
}

TEST_F(Drawn, AMeshOrAMaterialThatIsMissingStopsNothing) {
    engine.Add<MeshRenderer>("Without mesh");
    MeshRenderer& bare = AddBox({0, 0, 0}, Color::Red);
    bare.SetSharedMaterials({});
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "white") << "the plain material";
    auto& line = engine.Add<LineRenderer>("Line");
    line.SetPoints({{0, 0, 0}});
    auto broken = Make<Mesh>("Broken");
    broken->vertices = {{0, 0, 0}, {1, 0, 0}};
    broken->triangles = {0, 1, 7, 0};
    broken->Upload();
    EXPECT_TRUE(broken->triangles.empty());
    bare.Get<MeshFilter>()->SetMesh(broken);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "blue");
}

TEST_F(Drawn, TheMapTakesItsColoursFromTheLookUp) {
    auto& ground = AddBox({0, 0, 0}, Color::Red);
    ground.Material()->SetShader(Shader::MapGround);
    Scenes::SetAmbientLight(Color::White);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red") << "as it is";
    const auto lookUp = Make<Texture>(1, 1, std::vector<Texture::Pixel>{{0, 255, 0, 0}}, TextureFilter::Nearest);
    ground.Material()->SetTexture("_ShireLookupTex", lookUp);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "black") << "unreachable";
}

TEST_F(Drawn, OnlyTheLandWhosePixelInTheLookUpChangesIsDrawnAgain) {
    Drawing::Current().drawsChanges = true;
    Scenes::SetAmbientLight(Color::White);
    const auto lookUp = Make<Texture>(3, 1, TextureFilter::Nearest);
    const auto paint = Make<Material>(Shader::MapGround);
    paint->SetTexture("_ShireLookupTex", lookUp);
    paint->SetColor(Color::Red);
    for (const float side : {-1.0f, 1.0f}) {
        MeshRenderer& land = AddBox({side * 2, 0, 0}, Color::White);
        land.SetMaterial(paint);
        Mesh& mesh = *land.Get<MeshFilter>()->SharedMesh();
        mesh.uvs.assign(mesh.vertices.size(), {side < 0 ? 0.5f / 3 : 1.5f / 3, 0});
        mesh.Upload();
    }
    Step();
    for (const auto& [pixel, drawCalls] : {std::pair(1, 1), {2, 0}}) {
        lookUp->Write()[pixel] = {0, 255, 0, 0};
        lookUp->MarkChanged();
        Step();
        EXPECT_EQ(Drawing::Current().LastFigures().drawCalls, drawCalls) << "pixel " << pixel;
    }
    EXPECT_EQ(At(0.3f, 0.5f), "red");
    EXPECT_EQ(At(0.7f, 0.5f), "black");
}

TEST_F(Drawn, ACameraDrawsIntoATextureWhichAnotherOneShows) {
    AddBox({0, 0, 0}, Color::Green);
    const auto target = Make<RenderTexture>(64, 64);
    auto& inner = engine.Add<Camera>("Inner");
    inner.Transform().SetPosition({0, 0, -10});
    inner.SetTargetTexture(target);
    inner.SetEnabled(false);
    int told = 0;
    const Subscription before = inner.beforeDrawing.Listen([&](Camera&) { ++told; });
    const Subscription after = inner.afterDrawing.Listen([&](Camera&) { ++told; });
    inner.Render();
    EXPECT_EQ(told, 2);
    EXPECT_EQ(Graphics::ReadPixels(*target)->PixelAt(32, 32), Color::Green);

    const auto copy = Make<RenderTexture>(16, 16);
    Material half(Shader::Unlit);
    half.SetColor(Color(1, 0.5f, 1));
    Graphics::Copy(*target, *copy, &half);
    EXPECT_NEAR(Graphics::ReadPixels(*copy)->PixelAt(8, 8).g, 0.5f, 0.01f);

    Drawing::Current().drawsChanges = true;
    MeshRenderer& screen = AddBox({5, 0, 0}, Color::White);
    const auto isDrawnAgain = [&] {
        Step();
        inner.Render();
        Step();
        return Drawing::Current().LastFigures().drawCalls > 0;
    };
    EXPECT_FALSE(isDrawnAgain()) << "nothing shows the texture";
    screen.Material()->SetTexture("_MainTex", Ref<Texture>(*target));
    EXPECT_TRUE(isDrawnAgain());
}

TEST_F(Drawn, AMeshDrawnByHandIsSeenInOneFrame) {
    Shape shape;
    shape.Box({}, {2, 2, 2}, Color::White);
    const Ptr<Mesh> box = shape.Finish("Box");
    Material red(Shader::Unlit);
    red.SetColor(Color::Red);
    auto& other = engine.Add<Camera>("Other");
    other.SetLayerMask(Layers::MaskOf(Layers::UI));
    other.SetEnabled(false);
    Graphics::DrawMesh(*box, Matrix(), red, Layers::Default);
    other.Render();
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red");
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "blue");
}

TEST_F(Drawn, LinesFaceTheCameraAndTrailsFollowTheirObject) {
    auto& line = engine.Add<LineRenderer>("Line");
    line.SetWidths(2, 2);
    line.SetColors(Color::Red, Color::Red);
    line.SetPoints({{-20, 0, 0}, {0, 0, 0}});
    line.Add({20, 0, 0});
    auto& trail = engine.Add<TrailRenderer>("Trail");
    trail.SetDuration(10);
    trail.SetWidths(2, 2);
    trail.SetColors(Color::Green, Color::Green);
    for (int i = 0; i < 5; ++i) {
        trail.Transform().SetPosition({0, 3 + static_cast<float>(i), -0.1f});
        Step();
    }
    EXPECT_EQ(At(0.2f, 0.5f), "red");
    EXPECT_EQ(At(0.5f, 0.9f), "green");
    EXPECT_EQ(At(0.2f, 0.9f), "blue");
    line.Clear();
    Step();
    EXPECT_EQ(At(0.2f, 0.5f), "blue");
}

TEST_F(Drawn, WhatFailsInEachFrameIsReportedOnce) {
    struct Faulty final : Renderer {
        base::Bounds Bounds() const override { return {}; }
        void Draw(DrawList&, const Camera&) override { throw GameError("a faulty renderer"); }
    };
    AddBox({0, 0, 0}, Color::Red);
    engine.Add<Faulty>("Faulty");
    engine.Expect("a faulty renderer");
    const Subscription faulty = camera.beforeDrawing.Listen([](Camera&) { throw GameError("a faulty listener"); });
    engine.Expect("a faulty listener");
    for (int i = 0; i < 3; ++i) {
        Step();
        EXPECT_EQ(At(0.5f, 0.5f), "red");
    }
}

/// A UI root with its camera, and one panel with a white square.
struct UI {
    explicit UI(SteppedEngine& engine) : root(engine.Add<UIRoot>("UI")) {
        root.Object().SetLayer(Layers::UI);
        auto& camera = SceneObject::Make("Camera", &root.Object()).AddComponent<Camera>();
        camera.SetLayerMask(Layers::Mask("UI"));
        camera.SetOrthographic(true);
        camera.SetOrthographicSize(1);
        camera.SetPlanes(-10, 100);
        camera.SetDepth(1);
        camera.SetClear(CameraClear::Depth);
    }
    UISprite& AddSprite(SceneObject& parent, const Color& color, int size) {
        auto& object = SceneObject::Make("Sprite", &parent);
        object.SetLayer(Layers::UI);
        object.Transform().SetLocalScale(Vec3::One);
        auto& sprite = object.AddComponent<UISprite>();
        sprite.SetAtlas(Assets::Load<UIAtlas>("ui/Common"));
        sprite.SetSpriteName("white");
        sprite.SetSize(size, size);
        sprite.SetColor(color);
        return sprite;
    }
    UIRoot& root;
};

TEST_F(Drawn, TheUIStandsOverTheSceneAndFollowsItsChanges) {
    AddBox({0, 0, 0}, Color::Red);
    camera.SetLayerMask(Layers::Mask("Default"));
    UI ui(engine);
    UISprite& sprite = ui.AddSprite(ui.root.Object(), Color::Green, 200);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green");
    EXPECT_EQ(At(0.05f, 0.95f), "blue");

    sprite.SetColor(Color::Yellow);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "yellow");
    sprite.Transform().SetLocalPosition({400, 0, 0});
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red");
    EXPECT_EQ(At(0.9f, 0.5f), "yellow");
    ui.root.Panel().SetAlpha(0);
    Step();
    EXPECT_EQ(At(0.9f, 0.5f), "blue");
}

/// A picture of one colour on a page.
struct Square {
    static constexpr int Size = 64;

    /// Sprites show all but the rim.
    explicit Square(const Texture::Pixel& color, int rim = 0)
        : place(Pages::Current().Add(Size, Size, std::vector<Texture::Pixel>(size_t{Size} * Size, color))) {
        const auto data = Make<UISpriteData>();
        data->name = "square";
        data->page = place.page;
        data->x = place.x + rim, data->y = place.y + rim, data->width = data->height = Size - 2 * rim;
        atlas->SetSprites({data});
    }
    void ShowIn(UISprite& sprite) const {
        sprite.SetAtlas(*atlas);
        sprite.SetSpriteName("square");
    }
    Pages::Place place;
    Ptr<UIAtlas> atlas = Make<UIAtlas>();
};

TEST_F(Drawn, ASmallPictureNeverShowsItsNeighbourOnThePage) {
    UI ui(engine);
    const Square square({255, 255, 255, 255});
    UISprite& sprite = ui.AddSprite(ui.root.Object(), Color::Green, 27);
    square.ShowIn(sprite);
    Step();
    const auto alone = Picture().Pixels();
    const std::vector before(alone.begin(), alone.end());
    ASSERT_EQ(At(0.5f, 0.5f), "green");
    ASSERT_EQ(Square({255, 255, 255, 255}).place.y, square.place.y) << "right beside it";
    Drawing::Current().drawsEachFrame = true;
    Step();
    EXPECT_TRUE(std::ranges::equal(before, Picture().Pixels()));
}

TEST_F(Drawn, AnEmojiInATextKeepsItsOwnColour) {
    UI ui(engine);
    auto& label = SceneObject::Make("Label", &ui.root.Object()).AddComponent<UILabel>();
    label.Object().SetLayer(Layers::UI);
    label.Transform().SetLocalScale(Vec3::One);
    label.SetSize(300, 200);
    label.SetAlignment(TextAlignment::Center);
    label.SetFontSize(80);
    label.SetColor(Color::Green);
    label.SetText("\u2764\uFE0F");  // a red heart, as phones type it
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red");
}

TEST_F(Drawn, AnAlphaOutsideItsRangeCountsAsTheNearestEnd) {
    struct Case {
        float own, above;
        const char* seen;
    };
    constexpr float NaN = std::numeric_limits<float>::quiet_NaN();
    UI ui(engine);
    UISprite& parent = ui.AddSprite(ui.root.Object(), Color::Blue, 200);
    UISprite& sprite = ui.AddSprite(parent.Object(), Color::Green, 200);
    for (const auto& [own, above, seen] : {Case{1e30f, 1, "green"},
                                           {1, 1e30f, "green"},
                                           {1e30f, 1e30f, "green"},
                                           {3, 1, "green"},
                                           {0.1f, 1e30f, "blue"},
                                           {-1, -1, "blue"},
                                           {NaN, 1, "blue"},
                                           {1, NaN, "blue"}}) {
        sprite.SetAlpha(own);
        parent.SetAlpha(above);
        Step();
        EXPECT_EQ(At(0.5f, 0.5f), seen) << own << " inside " << above;
    }
}

TEST_F(Drawn, APanelShowsWhatLiesInItsWindow) {
    UI ui(engine);
    auto& panel = SceneObject::Make("List", &ui.root.Object()).AddComponent<UIPanel>();
    panel.Object().SetLayer(Layers::UI);
    panel.Transform().SetLocalScale(Vec3::One);
    ui.AddSprite(panel.Object(), Color::Green, 700);
    panel.SetClipping(PanelClipping::Soft);
    panel.SetBaseRegion({-200, 0}, {400, 400});
    Step();
    EXPECT_EQ(At(0.4f, 0.5f), "green");
    EXPECT_EQ(At(0.6f, 0.5f), "blue");
    panel.SetClipOffset({400, 0});
    Step();
    EXPECT_EQ(At(0.4f, 0.5f), "blue");
    EXPECT_EQ(At(0.6f, 0.5f), "green");
}

TEST_F(Drawn, APanelThatPopsInGrowsWhileItsWidgetsStandWhereTheyWillBe) {
    UI ui(engine);
    auto& panel = SceneObject::Make("Popup", &ui.root.Object()).AddComponent<UIPanel>();
    panel.Object().SetLayer(Layers::UI);
    panel.Transform().SetLocalScale(Vec3::One);
    const UISprite& sprite = ui.AddSprite(panel.Object(), Color::Green, 700);
    panel.Object().AddComponent<PopIn>();
    const float edge = sprite.WorldCorners()[2].x;
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green");
    EXPECT_EQ(At(0.83f, 0.5f), "blue");
    EXPECT_EQ(sprite.WorldCorners()[2].x, edge);
    for (int frame = 0; frame < 30; ++frame) Step();
    EXPECT_EQ(At(0.83f, 0.5f), "green");

    panel.Object().SetActive(false);
    Step();
    panel.Object().SetActive(true);
    Step();
    EXPECT_EQ(At(0.83f, 0.5f), "blue") << "it grows each time";
}

TEST_F(Drawn, NothingIsLeftWhereNoCameraPaintsAnyLonger) {
    const MeshRenderer& box = AddBox({}, Color::Red);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red");
    camera.SetClear(CameraClear::Depth);
    box.Transform().SetPosition({3, 0, 0});
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "black");
}

TEST_F(Drawn, PanelsLieInOrderOfDepthAndWidgetsInThatOfTheTree) {
    UI ui(engine);
    const auto add = [&](const char* name, int depth, float z, const Color& color) -> UIPanel& {
        auto& panel = SceneObject::Make(name, &ui.root.Object()).AddComponent<UIPanel>();
        panel.Object().SetLayer(Layers::UI);
        panel.Transform().SetLocalScale(Vec3::One);
        panel.Transform().SetLocalPosition({0, 0, z});
        panel.SetDepth(depth);
        ui.AddSprite(panel.Object(), color, 100);
        return panel;
    };
    add("Near", 1, -250, Color::Red);
    UIPanel& far = add("Far", 1, 0, Color::Green);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red") << "among equals the nearer one is in front";
    far.SetDepth(2);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green");
    UISprite& behind = ui.AddSprite(far.Object(), Color::Yellow, 100);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "yellow") << "later in the tree";
    behind.Object().SetActive(false);
    ui.AddSprite(far.Object(), Color::Green, 100);
    Step();
    behind.Object().SetActive(true);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green") << "what was hidden returns to its place in the tree";
    behind.SetDepth(1);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "yellow");
    behind.SetDepth(-1);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green");
}

TEST_F(Drawn, ThingsInOnePanelKeepTheirOrderHoweverManyTheyAre) {
    UI ui(engine);
    for (int i = 0; i < 40; ++i) {
        MeshRenderer& box = AddBox({}, i < 39 ? Color::Red : Color::Green, Layers::UI);
        box.Object().SetParent(&ui.root.Object());
        box.Material()->SetRenderQueue(3000);
        box.SetSortingLayer("UI");
    }
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green");
}

TEST_F(Drawn, AKeptPictureStaysForOneFrameAndNeverForLong) {
    Drawing::Current().drawsChanges = true;
    const auto shown = [&](const Color& background) {
        camera.SetBackground(background);
        Step();
        return At(0.5f, 0.5f);
    };
    EXPECT_EQ(shown(Color::Red), "red");
    Drawing::Current().KeepPicture();
    EXPECT_EQ(shown(Color::Green), "red");
    EXPECT_EQ(shown(Color::Green), "green");

    const Subscription kept = Drawing::Current().KeepPictureMeanwhile();
    EXPECT_EQ(shown(Color::Red), "green");
    for (int i = 0; i < 60; ++i) Step();
    EXPECT_EQ(shown(Color::Red), "red") << "somebody waits for ever";
}

TEST_F(Drawn, WhatMovesBehindSomethingOpaqueIsNotDrawn) {
    Drawing::Current().drawsChanges = true;
    UI ui(engine);
    auto& panel = SceneObject::Make("Page", &ui.root.Object()).AddComponent<UIPanel>();
    panel.Object().SetLayer(Layers::UI);
    panel.Transform().SetLocalScale(Vec3::One);
    UISprite& page = ui.AddSprite(panel.Object(), Color::Green, 600);
    auto& second = engine.Add<Camera>("Second");
    second.SetDepth(0.5f);
    second.SetLayerMask(Layers::Mask("Models"));
    second.SetEnabled(false);
    const MeshRenderer& box = AddBox({}, Color::Red);
    const auto isSeen = [&] {
        Step();
        box.Transform().SetPosition({box.Transform().Position().x > 0 ? 0 : 0.1f, 0, 0});
        Step();
        return Drawing::Current().LastFigures().drawCalls > 0;
    };
    EXPECT_FALSE(isSeen());

    const UISprite& mark = ui.AddSprite(panel.Object(), Color::Yellow, 100);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "yellow");
    mark.Object().SetActive(false);
    for (int i = 0; i < 3; ++i) AddBox({}, Color::Red);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "green") << "what lay on the page is gone, also when more lies behind it now";

    const std::tuple<const char*, std::function<void()>, std::function<void()>> glimpses[] = {
        {"half transparent", [&] { page.SetAlpha(0.5f); }, [&] { page.SetAlpha(1); }},
        {"fading", [&] { panel.SetAlpha(0.99f); }, [&] { panel.SetAlpha(1); }},
        {"a glow", [&] { page.SetSpriteName("glow"); }, [&] { page.SetSpriteName("window"); }},
        {"with a hole", [&] { page.SetWidth(100); }, [&] { page.SetWidth(600); }},
        {"turned", [&] { page.Transform().SetLocalRotation(Quat::Euler(0, 0, 45)); },
         [&] { page.Transform().SetLocalRotation({}); }},
        {"soft", [&] { panel.SetClipping(PanelClipping::Soft); }, [&] { panel.SetClipping(PanelClipping::None); }},
        {"gone", [&] { panel.Object().SetActive(false); }, [&] { second.SetEnabled(true); }},
    };
    for (const auto& [what, open, close] : glimpses) {
        open();
        EXPECT_TRUE(isSeen()) << what;
        close();
        EXPECT_FALSE(isSeen()) << "after " << what;
    }
    EXPECT_EQ(At(0.5f, 0.5f), "black") << "the background of the second camera";

    UISprite& veil = ui.AddSprite(ui.root.Object(), Color(0, 0, 0, 0.5f), 3000);
    Step();
    veil.Transform().SetLocalScale(Vec3::One * 1.1f);
    Step();
    EXPECT_EQ(Drawing::Current().LastFigures().drawCalls, 0) << "it still covers everything";
    const Square white({255, 255, 255, 255}, 1), black({0, 0, 0, 255}, 1);
    veil.SetColor(Color::White);
    for (const auto& [square, seen] : {std::pair(&white, "white"), {&black, "black"}}) {
        square->ShowIn(veil);
        Step();
        EXPECT_EQ(At(0.5f, 0.5f), seen);
    }
    veil.Object().SetActive(false);
    second.SetEnabled(false);
    Step();
    EXPECT_EQ(At(0.5f, 0.5f), "red");
}

TEST_F(Drawn, APictureOfManyChangesIsTheSameAsOneThatIsDrawnAtOnce) {
    Drawing::Current().drawsChanges = true;
    UI ui(engine);
    std::mt19937 random(1);
    const auto below = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
    const auto anywhere = [&] {
        return Vec3(static_cast<float>(below(9) - 4), static_cast<float>(below(3)), static_cast<float>(below(9) - 4));
    };
    camera.Transform().SetPosition({0, 9, -9});
    camera.Transform().SetRotation(Quat::Euler(45, 0, 0));
    std::vector<MeshRenderer*> boxes;
    std::vector<UISprite*> sprites;
    const Color colors[] = {Color::Red, Color::Green, {1, 1, 0, 0.5f}};
    for (int i = 0; i < 12; ++i) {
        MeshRenderer& box = AddBox(anywhere(), Color::White);
        box.SetMaterial(Make<Material>(i % 4 ? Shader::Lit : Shader::Line));  // every fourth is transparent
        box.Material()->SetColor(colors[i % 3]);
        box.Transform().SetLocalScale(i == 1 ? Vec3(9, 0.1f, 9) : Vec3::One * 0.4f);
        if (i > 8) {  // the last ones are drawn in one call with the ground
            box.Get<MeshFilter>()->SetSharedMesh(boxes[1]->Get<MeshFilter>()->SharedMesh());
            box.SetSharedMaterial(boxes[1]->SharedMaterial());
            box.Transform().SetLocalScale({2, 0.2f, 1});
        }
        boxes.push_back(&box);
        sprites.push_back(&ui.AddSprite(ui.root.Object(), colors[i % 3], i == 11 ? 2000 : 40 + i * 20));
    }
    ui.root.Panel().SetBaseRegion({}, Vec2::One * 1e6f);
    const auto change = [&] {
        MeshRenderer& box = *boxes[below(12)];
        UISprite& sprite = *sprites[below(12)];
        const std::function<void()> changes[] = {
            [&] { box.Transform().SetPosition(anywhere()); },
            [&] { box.Object().SetActive(!box.Object().IsActive()); },
            [&] { box.SharedMaterial()->SetColor(colors[below(3)]); },
            [&] { sprite.SetDepth(below(12)); },
            [&] { sprite.Transform().SetLocalPosition(anywhere() * 30); },
            [&] { sprite.Object().SetActive(!sprite.Object().IsActive()); },
            [&] { sprite.Transform().SetLocalRotation(Quat::Euler(0, 0, static_cast<float>(below(4)) * 30)); },
            [&] { sprite.SetSpriteName(below(2) ? "white" : "panel"); },
        };
        changes[below(std::size(changes))]();
    };
    for (int round = 0; round < 60; ++round) {
        for (int count = below(4); count >= 0; --count) change();
        Step();
        const auto changed = Picture().Pixels();
        const std::vector drawnByParts(changed.begin(), changed.end());
        // Nothing in a panel with a window hides what lies behind it.
        Drawing::Current().drawsEachFrame = true;
        ui.root.Panel().SetClipping(PanelClipping::Soft);
        Step();
        Drawing::Current().drawsEachFrame = false;
        ui.root.Panel().SetClipping(PanelClipping::None);
        ASSERT_TRUE(std::ranges::equal(drawnByParts, Picture().Pixels())) << "round " << round;
        Step();
    }
}

TEST_F(Drawn, ADraftOfMuchMovementIsReplacedOnceItIsCalm) {
    Drawing& drawing = Drawing::Current();
    drawing.drawsChanges = drawing.makesDrafts = true;
    for (const float height : {0.0f, 2.0f}) {
        MeshRenderer& box = AddBox({0, height, 0}, Color::White);
        box.SetMaterial(Make<Material>(Shader::Lit));
        box.Transform().SetLocalScale(height ? Vec3::One : Vec3(9, 0.1f, 9));
    }
    camera.Transform().SetPosition({0, 9, -9});
    Step();
    camera.Transform().SetRotation(Quat::Euler(45, 3, 0));
    Step();
    const auto pixels = [this] {
        const auto shown = Picture().Pixels();
        return std::vector(shown.begin(), shown.end());
    };
    const auto draft = pixels();
    for (int i = 0; i < 30; ++i) Step();
    EXPECT_EQ(drawing.LastFigures().drawCalls, 0) << "nothing is left to do";
    SDL_Event mouseLeaves{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_LEAVE}};
    SDL_PushEvent(&mouseLeaves);
    Step();
    EXPECT_EQ(drawing.LastFigures().drawCalls, 0) << "the picture is still there";
    const auto calm = pixels();
    drawing.makesDrafts = false;
    drawing.drawsEachFrame = true;
    Step();
    const auto smooth = pixels();
    EXPECT_TRUE(draft != smooth);
    EXPECT_TRUE(calm == smooth);

    drawing.drawsEachFrame = false;
    drawing.makesDrafts = true;
    for (const float turn : {0.0f, 3.0f}) {
        camera.Transform().SetRotation(Quat::Euler(45, turn, 0));
        Step();
    }
    Step();
    EXPECT_TRUE(pixels() == draft);
    drawing.makesDrafts = false;
    drawing.drawsEachFrame = true;
    Step();
    EXPECT_TRUE(pixels() == smooth) << "a frame without changes doesn't leave the next one a draft";
}

TEST_F(Drawn, TheSeaRestsWithItsCameraWhateverOthersComeAndGo) {
    Drawing::Current().drawsEachFrame = true;
    MeshRenderer& bottom = AddBox({0, -2, 0}, Color::White);
    bottom.SetMaterial(Make<Material>(Shader::MapSea));
    bottom.Transform().SetLocalScale({9, 1, 9});
    camera.Transform().SetRotation(Quat::Euler(90, 0, 0));
    for (int i = 0; i < 20; ++i) {
        camera.Transform().SetPosition({0, 8 + static_cast<float>(i) * 0.1f, 0});
        Step();
    }
    const auto still = Picture().Pixels();
    const std::vector before(still.begin(), still.end());
    engine.Add<Camera>("Other").SetDepth(-1);
    Step();
    EXPECT_TRUE(std::ranges::equal(before, Picture().Pixels()));
}

TEST_F(Drawn, ManyWidgetsAreFewCalls) {
    Drawing::Current().drawsEachFrame = true;
    UI ui(engine);
    for (int i = 0; i < 100; ++i) {
        ui.AddSprite(ui.root.Object(), Color::White, 20).SetSpriteName(i % 2 ? "panel" : "button_red");
        auto& label = SceneObject::Make("Label", &ui.root.Object()).AddComponent<UILabel>();
        label.Object().SetLayer(Layers::UI);
        label.SetText("Text");
    }
    Step();
    EXPECT_LE(Drawing::Current().LastFigures().drawCalls, 2);
}

TEST_F(Drawn, TheGameIsPausedWhileItsWindowIsMinimised) {
    const auto isPausedAfter = [&](SDL_WindowEventID what) {
        SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(what)}};
        SDL_PushEvent(&event);
        Step();
        return engine.Player().IsPaused();
    };
    EXPECT_FALSE(isPausedAfter(SDL_WINDOWEVENT_FOCUS_LOST));
    for (const auto back : {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MAXIMIZED, SDL_WINDOWEVENT_FOCUS_GAINED}) {
        EXPECT_TRUE(isPausedAfter(SDL_WINDOWEVENT_MINIMIZED));
        EXPECT_FALSE(isPausedAfter(back));
    }
}

TEST_F(Drawn, APageGrowsWithItsPicturesAlsoAfterItWasDrawn) {
    constexpr int Rim = PageTexture::Rim, Width = Pages::Size - 2 * Rim;
    const auto add = [](int height, Texture::Pixel pixel) -> Texture& {
        return *Pages::Current().Add(Width, height, std::vector(size_t(Width * height), pixel)).page;
    };
    RenderTexture copy(64, 64);
    const auto drawnAt = [&](Texture& page, int y) {
        Graphics::Copy(page, copy);
        return Graphics::ReadPixels(copy)->PixelAt(32, y);
    };
    Texture& page = add(512, {255, 0, 0, 255});
    EXPECT_EQ(drawnAt(page, 8), Color::Red);

    ASSERT_EQ(&add(1024, {0, 255, 0, 255}), &page);
    EXPECT_EQ(drawnAt(page, 8), Color::Red);
    EXPECT_EQ(drawnAt(page, 32), Color::Green);

    const auto& kept = dynamic_cast<PageTexture&>(page);
    const Color blank = Color::White.WithAlpha(0);
    constexpr int Top = Rim + 512, Next = Top + 2 * Rim;  // of the first picture, and where the second begins
    const std::tuple<int, int, Color> places[] = {
        {Rim, Rim, Color::Red},     {Rim - 1, Rim, blank}, {Rim + Width, Rim, blank}, {Rim, Rim - 1, blank},
        {Rim, Top - 1, Color::Red}, {Rim, Top, blank},     {Rim, Next - 1, blank},    {Rim, Next, Color::Green}};
    for (const auto& [x, y, color] : places) EXPECT_EQ(kept.PatchAt(x, y)->ColorAt(x, y), color) << x << ' ' << y;
    EXPECT_EQ(kept.PatchAt(0, 2000), nullptr);
}

// Tests without a display

TEST(Camera, ConvertsPointsBothWays) {
    SteppedEngine engine({.width = 800, .height = 400});
    auto& camera = engine.Add<Camera>("Camera");
    camera.Transform().SetPosition({1, 2, 3});
    camera.Transform().SetEulerAngles({10, 30, 5});
    for (const bool isOrthographic : {false, true}) {
        camera.SetOrthographic(isOrthographic);
        const Vec3 middle = camera.ScreenToWorld({400, 200, 7});
        EXPECT_EQ(middle, camera.Transform().Position() + camera.Transform().Forward() * 7);
        for (const Vec3& screen : {Vec3(0, 0, 1), Vec3(799, 20, 50), Vec3(123, 399, 3)}) {
            const Vec3 back = camera.WorldToScreen(camera.ScreenToWorld(screen));
            EXPECT_LT(Distance(back, screen), 0.02f);
            const Ray ray = camera.ScreenRay(screen);
            const Vec3 point = camera.ScreenToWorld(screen);
            EXPECT_LT(Distance(ray.At(Dot(point - ray.origin, ray.direction)), point), 0.01f);
        }
    }
}

TEST(Camera, IsFoundByItsFlagAndByLayer) {
    SteppedEngine engine;
    EXPECT_EQ(Camera::Main(), nullptr);
    auto& popups = engine.Add<Camera>("Popups");
    popups.SetDepth(50);
    popups.SetLayerMask(Layers::Mask("UI"));
    auto& ui = engine.Add<Camera>("UI");
    ui.SetDepth(10);
    ui.SetLayerMask(Layers::Mask("UI"));
    auto& scene = engine.Add<Camera>("Scene");
    scene.SetLayerMask(Layers::Mask("Default"));
    scene.SetMain(true);
    EXPECT_EQ(Camera::ForLayer(Layers::UI), &ui);
    EXPECT_EQ(Camera::Main(), &scene);
    EXPECT_EQ(Camera::All(), (std::vector<Camera*>{&scene, &ui, &popups}));
    scene.Object().SetActive(false);
    EXPECT_EQ(Camera::Main(), nullptr);
    EXPECT_EQ(Camera::ForLayer(Layers::Default), nullptr);
}

TEST(Renderer, SharesItsMaterialsUntilItIsAskedForItsOwn) {
    SteppedEngine engine;
    const auto shared = Make<Material>(Shader::Lit, "Ground");
    auto& first = engine.Add<MeshRenderer>("First");
    auto& second = engine.Add<MeshRenderer>("Second");
    first.SetSharedMaterial(shared);
    second.SetSharedMaterial(shared);
    Material* own = first.Material();
    EXPECT_NE(own, shared.Get());
    EXPECT_EQ(first.Material(), own);
    EXPECT_NE(own->Name().find("Ground"), std::string::npos);
    own->SetColor(Color::Red);
    EXPECT_EQ(second.SharedMaterial(), shared.Get());
    EXPECT_EQ(shared->Color(), Color::White);

    auto list = second.SharedMaterials();
    const auto snow = Make<Material>(Shader::Lit, "Snow");
    list[0] = snow;
    EXPECT_EQ(second.SharedMaterial(), shared.Get()) << "a copy, to assign back";
    second.SetSharedMaterials(list);
    EXPECT_EQ(second.SharedMaterial(), snow.Get());
}

TEST(Renderer, ACopyKeepsItsLookWhenTheOriginalHasGone) {
    SteppedEngine engine;
    auto& original = engine.Add<MeshRenderer>("Original");
    const auto shared = Make<Material>(Shader::Lit, "Ground");
    original.SetSharedMaterial(shared);
    original.Material()->SetColor(Color::Red);
    original.Object().AddComponent<MeshFilter>().SetMesh(Make<Mesh>("Made"));
    auto& copy = *Instantiate(&original);
    original.Object().Destroy();
    engine.Step(2);
    ASSERT_TRUE(copy.SharedMaterial());
    EXPECT_EQ(copy.SharedMaterial()->Color(), Color::Red);
    ASSERT_TRUE(copy.Get<MeshFilter>()->SharedMesh());
    EXPECT_EQ(copy.Get<MeshFilter>()->SharedMesh()->Name(), "Made");
}

TEST(Particles, AreBornRunOutAndStop) {
    SteppedEngine engine;
    auto& fire = engine.Add<ParticleSystem>("Fire");
    auto& smoke = SceneObject::Make("Smoke", &fire.Object()).AddComponent<ParticleSystem>();
    fire.SetMaximum(5);
    int most = 0;  // one runs out now and then before the next is born
    for (int frame = 0; frame < 60; ++frame) {
        engine.Step();
        most = std::max(most, fire.Count());
    }
    EXPECT_EQ(most, 5);
    EXPECT_GT(smoke.Count(), 5);
    EXPECT_GT(fire.Particles()[0].position.y, 0);

    fire.StopEmitting(false);
    engine.Step(60);
    EXPECT_FALSE(fire.IsPlaying());
    EXPECT_TRUE(fire.IsAlive()) << "the smoke below it";
    fire.Stop();
    EXPECT_FALSE(fire.IsAlive());

    fire.SetLoop(false);
    fire.SetDuration(0.5f);
    fire.Play(false);
    engine.Step(20);
    EXPECT_FALSE(fire.IsEmitting());
    EXPECT_GT(fire.Count(), 0);
    engine.Step(60);
    EXPECT_FALSE(fire.IsPlaying());
}

TEST(Material, HasWhatItsShaderReads) {
    Material lit(Shader::Lit);
    EXPECT_TRUE(lit.Has("_Color"));
    EXPECT_TRUE(lit.Has(NameHash("_StateColor")));
    EXPECT_FALSE(lit.Has("_DisolveAmount"));
    lit.SetFloat("_DisolveAmount", 1);
    EXPECT_EQ(lit.Float("_DisolveAmount"), 0);
    Material dissolve(Shader::Dissolve);
    dissolve.SetFloat("_DisolveAmount", 1.5f);
    EXPECT_EQ(dissolve.Copy()->Float("_DisolveAmount"), 1.5f);
}

TEST(Text, BreaksShrinksAndReadsItsMarkup) {
    SteppedEngine engine;
    TextLayout layout;
    TextStyle style;
    layout.Set("one two three", style);
    EXPECT_EQ(layout.Lines(), 1);
    const float whole = layout.Width();
    layout.Set("[FF0000]one[-] [b]two[/b] three", style);
    EXPECT_NEAR(layout.Width(), whole, whole * 0.1f) << "marks take no room";
    layout.Set("[[b] [nonsense]", style);
    EXPECT_GT(layout.Width(), whole * 0.8f) << "what is no mark is text";
    layout.Set("王小明王小明王小明王", style);
    EXPECT_NEAR(layout.Width(), 10 * style.size, style.size) << "a box for an unknown letter is narrower";

    struct Case {
        const char* text;
        float width;
        int lines;
    };
    for (const Case& one : {Case{"one two three", whole * 0.75f, 2},
                            {"one\ntwo\n", 0, 3},
                            {"", 50, 0},
                            {"incomprehensibilities", whole * 0.5f, 4},
                            {"one 王小明王小明王小明", 6.5f * style.size, 2}}) {
        layout.Set(one.text, style, one.width);
        EXPECT_EQ(layout.Lines(), one.lines) << one.text;
        if (one.width > 0) {
            EXPECT_LE(layout.Width(), one.width) << one.text;
        }
    }
    layout.Set("https://example.com/invitation", style);
    layout.Set("https://example.com/invitation", style, layout.Width() * 0.9f);
    EXPECT_EQ(layout.PointAt(20), Vec2(0, -2 * layout.LineHeight())) << "an address breaks between its parts";

    layout.Set("one two three", style, whole / 2, 24, true);
    EXPECT_LT(layout.Size(), style.size);
    EXPECT_LE(layout.Width(), whole / 2 + 0.5f);
    EXPECT_LE(layout.Height(), 24.5f);

    layout.Set("one two three", style);
    for (const size_t place : {0u, 4u, 8u, 13u})
        EXPECT_EQ(layout.PlaceAt(layout.PointAt(place) + Vec2(0.1f, 1)), place);
    layout.Set("one\n", style);
    EXPECT_EQ(layout.PointAt(4), Vec2(0, -2 * layout.LineHeight())) << "the cursor after a line end";
}

TEST(Text, DigitsInAHeadingAreAsHighAsItsCapitals) {
    SteppedEngine engine;
    const Font& font = Font::Heading();
    EXPECT_NEAR(font.GlyphOf('0', 40).height, font.GlyphOf('O', 40).height, 1);
}

TEST(MadeUp, PicturesAndModelsComeFromTheirNames) {
    SteppedEngine engine;
    const Ref<UIAtlas> atlas = Assets::Load<UIAtlas>("ui/Missing");
    ASSERT_TRUE(atlas);
    EXPECT_EQ(atlas->Find(""), nullptr);
    const UISpriteData* panel = atlas->Find("shop_panel");
    ASSERT_TRUE(panel);
    EXPECT_TRUE(panel->HasBorder());
    EXPECT_EQ(atlas->Find("shop_panel"), panel);
    EXPECT_FALSE(atlas->Find("StrengthPotion")->HasBorder());
    EXPECT_EQ(Assets::Load<Texture>("map/Missing")->Width(), 512);
    EXPECT_TRUE(Assets::Load<SceneObject>("fx/FireHit")->Get<ParticleSystem>());
    EXPECT_FALSE(Assets::Load<SceneObject>("ui/Missing")) << "a view is none";
    const Ref<Mesh> mesh = Assets::Load<Mesh>("units/Archer");
    ASSERT_TRUE(mesh);
    EXPECT_GT(mesh->Bounds().Size().y, 0.5f);
    auto* model = Assets::Load("units/Archer", AssetKind::Model);
    ASSERT_TRUE(model);
    const SceneObject* copy = Instantiate(&static_cast<Template*>(model)->Root());
    EXPECT_TRUE(copy->Get<MeshRenderer>());
    EXPECT_TRUE(copy->Get<MeshFilter>()->SharedMesh());
}

}  // namespace
