#include "engine/drawing/Camera.h"
#include "engine/Player.h"
#include "engine/input/Touches.h"
#include "engine/storage/KeyValueStore.h"
#include "support/game/VisualsStage.h"
#include "visuals/camera/gestures/Repo.h"
#include "visuals/camera/strategies/CoreGameCamera.h"
#include "visuals/scenery/InstanceMeshGroup.h"

namespace Diza {
namespace {

using engine::Touches;

class CameraOfAScene : public VisualsStage {
protected:
    /// Opens a camera that is limited to a rectangle of 50 × 50, like that of the world map.
    void OpenRectangle() {
        root.CameraSettings = root.Object().AddComponent<CameraSettings>();
        engine.Step();
    }
    /// Opens a camera that is limited to a flat field of hexes.
    void OpenBattlefield(int columns = 31, int rows = 25) {
        root.Load();
        MeshTypeGroup& tiles = scenery.GetGroupForMesh(nullptr, {}, scenery.Object());
        for (int x = -columns / 2; x <= columns / 2; ++x)
            for (int z = -rows / 2; z <= rows / 2; ++z)
                tiles.GroupInstancesList.push_back({.Position = Vec3(static_cast<float>(x), 0, static_cast<float>(z))});
        Run(scenery.PlaceMeshes());
    }
    Vec3 GroundAt(Vec2 screen) { return services.Resolve<IGridUtility>().ScreenToWorldPosition(screen); }
    void Drag(Vec2 from, Vec2 step, int frames) {
        Touches::Down(0, from);
        for (int i = 1; i <= frames; ++i) {
            engine.Step();
            Touches::Move(0, from + step * static_cast<float>(i));
        }
        engine.Step();
    }

    /// Turns the wheel at this zoom. Returns how far the ground moves from one frame to the next, in screens.
    float FarthestJumpAt(float zoom, float steps) {
        camera.SetZoomPosition(zoom);
        Vec2 seen(0.25f, 0.25f);
        const Vec3 place = GroundAt({256, 192});
        Touches::Scroll({512, 384}, steps);
        float farthest = 0;
        for (int frame = 0; frame < 30; ++frame) {
            engine.Step();
            const Vec2 before = std::exchange(seen, engine::Camera::Main()->WorldToViewport(place).XY());
            farthest = std::max(farthest, Distance(seen, before));
        }
        return farthest;
    }

    RootSystems& root = AddCamera();
    CameraService& camera = services.Resolve<CameraService>();
    InstanceMeshGroup& scenery = engine.Add<InstanceMeshGroup>();
};

TEST_F(CameraOfAScene, KeepsItsZoomBetweenTheSnapLimits) {
    OpenRectangle();
    EXPECT_FLOAT_EQ(camera.ZoomPosition(), -4.5f);
    for (const auto& [wanted, zoom, level] :
         {std::array{0.0f, -2.5f, -1 / 12.0f}, {-3, -3, 0}, {-9, -9, 1}, {-100, -10.5f, 1.25f}}) {
        camera.SetZoomPosition(wanted);
        EXPECT_FLOAT_EQ(camera.ZoomPosition(), zoom);
        EXPECT_NEAR(camera.GetZoomLevel(), level, 1e-5);
        EXPECT_EQ(camera.IsOutOfZoomBounce(), level < 0 || level > 1);
    }
}

TEST_F(CameraOfAScene, KeepsTheGroundUnderTheFingerThenGlidesToRest) {
    OpenRectangle();
    const Vec3 held = GroundAt({500, 400});
    Drag({500, 400}, {-20, 10}, 5);
    EXPECT_LT(Distance(GroundAt({400, 450}), held), 0.01f);
    const Vec2 lifted = camera.GetPanPosition();
    Touches::Up(0, {400, 450});
    Wait(3);
    EXPECT_GT(camera.GetPanPosition().x, lifted.x + 0.1f);
    EXPECT_FALSE(Repo::Core().Has<DragGestureComponent>());
}

TEST_F(CameraOfAScene, SpringsBackIntoItsBoundary) {
    OpenRectangle();
    camera.SetPanPosition({22.5f, 0});
    Drag({900, 400}, {-80, 0}, 10);
    EXPECT_TRUE(camera.IsCameraViewPortOutOfBoundary());
    Touches::Up(0, {100, 400});
    Wait(5);
    EXPECT_FALSE(camera.IsCameraViewPortOutOfBoundary());
    EXPECT_LT(GroundAt({1024, 0}).x, 25.01f);
}

TEST_F(CameraOfAScene, SpringsBackFromAZoomThatWentTooFar) {
    OpenRectangle();
    for (const auto& [zoom, from, to] : {std::array{-3.0f, 50.0f, 300.0f}, {-9, 300, 50}}) {
        camera.SetZoomPosition(zoom);
        Touches::Down(0, {512 - from, 400});
        Touches::Down(1, {512 + from, 400});
        for (int i = 1; i <= 10; ++i) {
            engine.Step();
            const float apart = from + (to - from) * static_cast<float>(i) / 10;
            Touches::Move(0, {512 - apart, 400});
            Touches::Move(1, {512 + apart, 400});
        }
        engine.Step();
        EXPECT_TRUE(camera.IsOutOfZoomBounce());
        Touches::Up(0, {512 - to, 400});
        Touches::Up(1, {512 + to, 400});
        Wait(5);
        EXPECT_NEAR(camera.ZoomPosition(), zoom, 0.15f);
        EXPECT_FALSE(Repo::Core().Has<PinchGestureComponent>()) << "the map still moves";
    }
}

TEST_F(CameraOfAScene, ZoomsAroundTheFingersOfAPinch) {
    OpenRectangle();
    const Vec3 pinched = GroundAt({700, 300});
    Touches::Down(0, {650, 300});
    Touches::Down(1, {750, 300});
    for (float apart = 55; apart <= 90; apart += 5) {
        engine.Step();
        Touches::Move(0, {700 - apart, 300});
        Touches::Move(1, {700 + apart, 300});
    }
    engine.Step();
    Touches::Up(0, {610, 300});
    Touches::Up(1, {790, 300});
    Wait(1);
    EXPECT_GT(camera.ZoomPosition(), -4);
    EXPECT_LT(Distance(GroundAt({700, 300}), pinched), 0.05f);
    EXPECT_FALSE(Repo::Core().Has<PinchGestureComponent>());
}

TEST_F(CameraOfAScene, CentresOnAPlaceAndRefusesDragsMeanwhile) {
    OpenRectangle();
    for (const bool animated : {true, false}) {
        const Vec3 place(animated ? 6.0f : -4.0f, 0, 3);
        camera.StartCenterCameraTo(place, {0.5f, 0.5f}, -6, animated, 0.5f);
        const Vec2 pan = camera.GetPanPosition();
        camera.MoveCameraHolder({1, 1});
        EXPECT_EQ(camera.GetPanPosition(), pan);
        Wait(1);
        EXPECT_LT(Distance(GroundAt({512, 384}), place), 0.01f);
        EXPECT_FLOAT_EQ(camera.ZoomPosition(), -6);
    }
    const Vec2 pan = camera.GetPanPosition();
    camera.MoveCameraHolder({1, 2});
    EXPECT_EQ(camera.GetPanPosition(), pan + Vec2(2, -1));
}

TEST_F(CameraOfAScene, ComesBackToWhereItWasStored) {
    OpenRectangle();
    camera.LoadCameraPosition();
    EXPECT_FLOAT_EQ(camera.ZoomPosition(), -4.5f) << "nothing is stored yet";
    camera.TeleportCameraTo({3, -2}, -7);
    camera.StoreCameraPosition();
    EXPECT_EQ(engine::KeyValueStore::GetFloat("worldmap_cam_pan_z"), -2);
    camera.TeleportCameraTo({}, -3);
    camera.LoadCameraPosition();
    EXPECT_EQ(camera.GetPanPosition(), Vec2(3, -2));
    EXPECT_FLOAT_EQ(camera.ZoomPosition(), -7);
}

TEST_F(CameraOfAScene, FitsItsZoomToTheBattlefieldAndNeverLooksBeyondIt) {
    OpenBattlefield();
    EXPECT_EQ(scenery.Object().Children().size(), 31u * 25);
    EXPECT_LT(camera.MaxZoom(), -15);
    EXPECT_FLOAT_EQ(camera.ZoomPosition(), camera.MaxZoom() * 0.8f);
    EXPECT_NEAR(camera.GetPanPosition().x, 0, 0.01f);
    EXPECT_FALSE(camera.IsOutOfZoomBounce());
    for (int i = 0; i < 20; ++i) camera.MoveCameraHolder({0, 1});
    EXPECT_NEAR(GroundAt({1024, 768}).x, 15, 0.01f) << "although the box of a flat map has no height";

    Run(scenery.PlaceMeshes());
    EXPECT_EQ(scenery.Object().Children().size(), 31u * 25) << "nothing is placed twice";
}

TEST_F(CameraOfAScene, DoesNotJumpAtTheLimitsOfItsZoom) {
    OpenRectangle();
    EXPECT_LT(FarthestJumpAt(camera.MinZoom(), 5), 0.02f);
    EXPECT_LT(FarthestJumpAt(camera.MaxZoom(), -5), 0.02f);
}

TEST_F(CameraOfAScene, DoesNotJumpWhenItSeesTheWholeBoard) {
    OpenBattlefield();
    camera.ShowWholeBoard(Bounds({}, {12, 0, 9}), 0.1f);
    EXPECT_LT(FarthestJumpAt(camera.MinZoom(), 5), 0.02f);
    EXPECT_LT(FarthestJumpAt(camera.MaxZoom(), -5), 0.02f);
}

TEST_F(CameraOfAScene, ShakesByItsTableAndCalmsDown) {
    OpenBattlefield();
    const engine::Transform& eye = engine::Camera::Main()->Transform();
    const Vec3 calm = eye.Position();
    camera.Shake("unknown", 0);
    EXPECT_EQ(eye.Position(), calm);
    camera.Shake(CameraSettings::UNITKILLED, 0);
    EXPECT_NE(eye.Position(), calm);
    Wait(1);
    const Vec3 after = eye.Position();
    Wait(0.2);
    EXPECT_EQ(eye.Position(), after);
    EXPECT_LT(Distance(after, calm), 0.011f);
}

TEST_F(CameraOfAScene, ShakesThePictureButNotWhereATapLands) {
    OpenBattlefield();
    const Vec2 finger(300, 300);
    const Vec3 aim = GroundAt(finger);
    float drawnAway = 0, tappedAway = 0;
    const auto watch = [&](engine::FrameStep step, float& away) {
        return engine::Player::Current().At(step).Listen([&] { away = Distance(GroundAt(finger), aim); });
    };
    const auto drawing = watch(engine::FrameStep::Drawing, drawnAway);
    const auto input = watch(engine::FrameStep::Input, tappedAway);

    camera.Shake(CameraSettings::RAINOFFIRE, 0);
    engine.Step();
    for (int frame = 0; frame < 4; ++frame) {
        engine.Step();
        EXPECT_GT(drawnAway, 0);
        EXPECT_LT(tappedAway, 0.001f);
    }
}

TEST_F(CameraOfAScene, IsNotLeftAskewByShakesThatOverlapOrMeetAPan) {
    OpenBattlefield();
    const engine::Transform& eye = engine::Camera::Main()->Transform();
    const Vec3 place = eye.LocalPosition();
    const Quat sight = eye.LocalRotation();
    for (int fragment = 0; fragment < 30; ++fragment) {
        camera.Shake(CameraSettings::MORTAREXPLODEMAIN, 0);
        camera.MoveCameraHolder({0, 0.02f});
        Wait(0.1);
    }
    Wait(1);
    EXPECT_LT(Distance(eye.LocalPosition(), place), 0.001f);
    EXPECT_LT(Angle(eye.LocalRotation(), sight), 0.1f);
}

TEST(CameraByStrategies, PansWithinWhatItsZoomAllows) {
    SteppedEngine engine;
    auto& settings = engine.Add<CoreGameCameraSettings>();
    settings._panPerTileX = 2;
    settings._panPaddingZoomedOut = 4;
    settings._panSpeedZoomedIn = settings._panSpeedZoomedOut = 1;
    auto& screen = engine.Add<CoreGameCameraOnScreen>();
    screen.MovementHolder = screen.Object();
    screen.Camera = screen.ZoomHolder = engine::SceneObject::Make("Zoom", &screen.Object());
    auto& handler = engine.Add<CoreGameCameraHandler>();
    const auto touch = Make<TouchGesturesCameraStrategy>();
    touch->Setup(settings, screen);
    const auto camera = Make<CoreGameCamera>();
    camera->Init({9, 7}, handler, settings);
    camera->InitStrategy(CoreCameraStrategy::TouchGesture, touch);
    camera->InitConstraint(CoreCameraConstraint::Strict, Make<BattleCameraConstraint>(settings, Vec2(9, 7)));
    camera->ChangeConstraint(CoreCameraConstraint::Strict);

    engine::Gesture drag;
    drag.phase = engine::GesturePhase::Updated;
    drag.delta = {-100, 0};
    screen.OnDrag(drag);  // the first event only activates the strategy
    for (const auto& [zoom, reach] : {std::pair{-0.2f, 10.0f}, {0.5f, 5.0f}, {1.7f, 0.0f}}) {
        touch->SetZoom(zoom);
        screen.OnDrag(drag);
        EXPECT_FLOAT_EQ(handler.Transform().Position().x, reach);
    }
}

}  // namespace
}  // namespace Diza
