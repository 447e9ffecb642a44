#include "visuals/camera/CameraService.h"
#include "engine/Player.h"
#include "engine/drawing/Camera.h"
#include "engine/storage/KeyValueStore.h"
#include "foundation/geometry/GridUtility.h"
#include "foundation/logging/DebugLog.h"
#include "frame/routines/ICoroutineService.h"
#include "visuals/camera/CameraSettings.h"
#include "visuals/camera/CameraShake.h"
#include "visuals/camera/gestures/Repo.h"

namespace Diza {
namespace {

using engine::Camera;
using engine::KeyValueStore;

constexpr Vec2 ViewCenter(0.5f, 0.5f);

constexpr std::string_view PanXKey = "worldmap_cam_pan_x";
constexpr std::string_view PanZKey = "worldmap_cam_pan_z";
constexpr std::string_view ZoomKey = "worldmap_cam_zoom";

engine::Transform& HolderOf(const Camera& camera) {
    engine::SceneObject* holder = camera.Object().Parent();
    if (!holder) throw GameError("the main camera " + camera.Name() + " has no holder above it");
    return holder->Transform();
}

Vec2 PixelsOf(const Camera& camera, Vec2 relative) {
    return {static_cast<float>(camera.PixelWidth()) * relative.x,
            static_cast<float>(camera.PixelHeight()) * relative.y};
}

std::optional<Vec3> MeetingPoint(const Plane& plane, const Ray& ray) {
    const std::optional<float> distance = plane.Hit(ray);
    return distance ? std::optional(ray.At(*distance)) : std::nullopt;
}

/// Returns the drag velocity that moves the camera's parent by `move`.
Vec2 ToDragSpace(const Vec3& move) { return {-move.z, move.x}; }

float SmootherStep(float share) {
    const float t = Clamp01(share);
    return t * t * t * (t * (6 * t - 15) + 10);
}

}  // namespace

CameraSettings* CameraService::Settings() const { return _settings.Get(); }

void CameraService::SetSettings(Ref<CameraSettings> settings) { _settings = std::move(settings); }

bool CameraService::IsMapMode() const { return _settings->UseMapAsBoundary(); }

bool CameraService::IsCameraActive() const { return Camera::Main() && _gridUtility.IsInitialized(); }

CameraService::ZoomLimits CameraService::Limits() const {
    if (IsMapMode()) return _mapLimits;
    return {_settings->minZoom, _settings->minZoomSnap, _settings->maxZoom, _settings->maxZoomSnap};
}

// Zoom

float CameraService::ZoomPosition() const {
    const Camera* camera = Camera::Main();
    return camera ? camera->Transform().LocalPosition().z : 0;
}

float CameraService::GetZoomLevel() const { return (ZoomPosition() - MinZoom()) / (MaxZoom() - MinZoom()); }

void CameraService::SetZoomPosition(float zoom) {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const ZoomLimits limits = Limits();
    zoom = std::max(std::min(zoom, limits.minSnap), limits.maxSnap);
    if (_settings->UseCameraPitchCurve && !_settings->zoomAngleXOverTime.keys.empty()) {
        engine::Transform& holder = HolderOf(*camera);
        Vec3 angles = holder.LocalEulerAngles();
        angles.x = _settings->zoomAngleXOverTime.Evaluate((limits.min - zoom) / (limits.min - limits.max));
        holder.SetLocalEulerAngles(angles);
    }
    camera->Transform().SetLocalPosition(Vec3(camera->Transform().LocalPosition().XY(), zoom));
}

void CameraService::ZoomCamera(float delta) { SetZoomPosition(ZoomPosition() + delta); }

bool CameraService::IsOutOfZoomBounce() const {
    const float zoom = ZoomPosition();
    return Camera::Main() && (zoom > MinZoom() || zoom < MaxZoom());
}

float CameraService::DeltaZoomToBound() const {
    if (!IsOutOfZoomBounce()) return 0;
    const float zoom = ZoomPosition();
    return zoom > MinZoom() ? MinZoom() - zoom - 0.01f : MaxZoom() - zoom + 0.01f;
}

// Pan

Vec2 CameraService::GetPanPosition() const {
    const Camera* camera = Camera::Main();
    return camera ? HolderOf(*camera).Position().XZ() : Vec2::Zero;
}

void CameraService::SetPanPosition(Vec2 pan) {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    engine::Transform& holder = HolderOf(*camera);
    holder.SetPosition({pan.x, holder.Position().y, pan.y});
    if (IsMapMode()) holder.SetPosition(holder.Position() + WayInto(_outerBoundary, *camera));
}

void CameraService::MoveCameraHolder(Vec2 velocity) {
    if (!_centeringCameraCoroutine) SetPanPosition(GetPanPosition() + Vec2(velocity.y, -velocity.x));
}

void CameraService::TeleportCameraTo(Vec2 pan, float zoom) {
    SetPanPosition(pan);
    SetZoomPosition(zoom);
}

Vec2 CameraService::PanToWorldPos(const Vec3& worldPos, Vec2 relativeScreenPos) const {
    const Camera* camera = Camera::Main();
    if (!camera) return {};
    const Vec3 seen = _gridUtility.ScreenToWorldPosition(PixelsOf(*camera, relativeScreenPos));
    // ScreenToWorldPosition returns zero for a miss, but also for the origin itself, where a new camera looks.
    if (seen == Vec3::Zero && !_gridUtility.IsInitialized()) return {};
    if (seen == Vec3::Zero && !_gridUtility.PlaneCollider()->Raycast(camera->ViewportRay(Vec3(relativeScreenPos))))
        return {};
    return GetPanPosition() + _gridUtility.ProjectWorldPosOnGrid(worldPos).XZ() - seen.XZ();
}

void CameraService::MatchGridPositionToScreenPosition(const Vec3& gridPos, Vec2 screenPos) {
    if (!Camera::Main()) return;
    MoveCameraHolder(ToDragSpace(gridPos - _gridUtility.ScreenToWorldPosition(screenPos)));
    MoveCameraHolder(VectorToPanBoundary());
}

// Boundary

/// Returns the box around the ground that can be seen.
Bounds CameraService::SeenGround(const Camera& camera) const {
    const auto ground = [&](Vec2 viewport) {
        return MeetingPoint(Plane(Vec3::Up, _boundary.center), camera.ViewportRay(Vec3(viewport)));
    };
    Bounds seen(ground(ViewCenter).value_or(_boundary.center), {});
    for (const Vec2 corner : {Vec2(0, 1), Vec2(1, 1), Vec2(1, 0), Vec2(0, 0)})
        if (const std::optional<Vec3> point = ground(corner)) seen.Include(*point);
    return seen;
}

/// Returns the move that brings the view into the box. A view that is larger than the box is centred.
Vec3 CameraService::WayInto(const Bounds& box, const Camera& camera) const {
    const auto way = [](float toCenter, float room) { return toCenter - Clamp(toCenter, -room, room); };
    const Bounds seen = SeenGround(camera);
    const Vec3 toCenter = box.center - seen.center, room = box.extents - seen.extents;
    return {way(toCenter.x, std::max(room.x, 0.0f)), 0, way(toCenter.z, std::max(room.z, 0.0f))};
}

Vec2 CameraService::VectorToPanBoundary() const {
    const Camera* camera = Camera::Main();
    if (!camera) return {};
    return IsMapMode() ? ToDragSpace(WayInto(_boundary, *camera)) : VectorToRectangle(*camera);
}

Vec2 CameraService::VectorToRectangle(const Camera& camera) const {
    const Vec3 low = _settings->bottomLeftBoundary, high = _settings->topRightBoundary;
    const engine::Transform& plane = _settings->ClampPlane->Transform();
    const auto ground = [&](float x, float y) { return _gridUtility.ScreenToWorldPosition(PixelsOf(camera, {x, y})); };
    const auto wayIn = [&](const Vec3& point) {
        const Vec3 local = plane.PointToLocal(point);
        const Vec3 inside(Clamp(local.x, low.x, high.x), local.y, Clamp(local.z, low.z, high.z));
        return inside == local ? Vec2::Zero : ToDragSpace(plane.PointToWorld(inside) - point);
    };
    const Vec3 topLeft = ground(0, 1), bottomLeft = ground(0, 0), bottomRight = ground(1, 0);
    const Vec2 byCorners = Vec2(wayIn(topLeft).x, wayIn(bottomLeft).y) + wayIn(bottomRight);

    // If the view is larger than the rectangle, the centres of their upper edges are aligned.
    const Vec2 aligned =
        ToDragSpace(_gridUtility.ProjectWorldPosOnGrid({(low.x + high.x) / 2, 0, high.z}) - ground(0.5f, 1));
    const bool isWider = std::abs(bottomLeft.x - bottomRight.x) > std::abs(low.x - high.x);
    const bool isDeeper = std::abs(topLeft.z - bottomLeft.z) > std::abs(low.z - high.z);
    return {isDeeper ? aligned.x : byCorners.x, isWider ? aligned.y : byCorners.y};
}

bool CameraService::IsCameraViewPortOutOfBoundary() const { return VectorToPanBoundary().Length() > 0.001f; }

void CameraService::SetMapBoundary(const Bounds& box, float hexDistance) {
    _outerBoundary = _boundary = box;
    const float inset = static_cast<float>(_settings->MapBoundaryHexInset()) * hexDistance;
    _boundary.extents = box.extents.Normalized() * (box.extents.Length() - inset);
    if (IsMapMode()) SetDefaultPanAndZoom();
}

void CameraService::ShowWholeBoard(const Bounds& board, float top) {
    const Vec2 Low(0.1f, 0.12f), High(0.9f, 1 - top);  // the part of the screen that the HUD leaves free
    constexpr float Farthest = 100, Step = 1.02f;
    const Camera* camera = Camera::Main();
    if (!camera || !IsMapMode()) return;
    _outerBoundary =
        Bounds(board.center, Vec3::One * Farthest * 10);  // the old one may not leave room for the new view
    const auto seen = [&](float side, float depth) {
        return camera->WorldToViewport(board.center + Vec3(side * board.extents.x, 0, depth * board.extents.z));
    };

    // Moves the camera back, with the near edge of the board at the bottom, until all of it fits. Then centres the
    // board.
    const auto showAt = [&](float depth, float height) {
        const Ray sight = camera->ViewportRay({0.5f, height});
        const Vec3 ground = MeetingPoint(Plane(Vec3::Up, board.center), sight).value_or(board.center);
        SetPanPosition(GetPanPosition() + (board.center + Vec3::Forward * depth * board.extents.z - ground).XZ());
    };
    float distance = 3;
    do {
        distance *= Step;
        camera->Transform().SetLocalPosition({0, 0, -distance});
        showAt(-1, Low.y);
    } while (distance < Farthest && (seen(-1, -1).x < Low.x || seen(0, 1).y > High.y));
    showAt(-1, Low.y + (High.y - seen(0, 1).y) / 2);

    _mapLimits.max = -distance;
    _mapLimits.maxSnap = -distance * 1.05f;
    _mapLimits.min = -distance * 0.4f;  // shows a regiment with all its neighbours
    _mapLimits.minSnap = _mapLimits.min * 0.95f;
    const Vec3 slack(0.1f, 0, 0.1f);
    _boundary = _outerBoundary = SeenGround(*camera);
    _boundary.extents += slack;
    _outerBoundary.extents += slack * 10;
}

void CameraService::SetDefaultPanAndZoom() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    // Finds the farthest camera position, where the upper corners of the view meet the far corners of the boundary.
    const Vec3& extents = _boundary.extents;
    const Vec3 farRight = _boundary.center + Vec3(extents.x, 0, extents.z);
    const Vec3 farLeft = _boundary.center + Vec3(-extents.x, 0, extents.z);
    const Plane leftSide(Cross(Vec3::Forward, camera->ViewportRay({0, 1}).direction).Normalized(), farLeft);
    const std::optional<Vec3> eye = MeetingPoint(leftSide, {farRight, -camera->ViewportRay({1, 1}).direction});
    if (!eye) return;
    const Ray sight{*eye, camera->ViewportRay(Vec3(ViewCenter)).direction};
    const std::optional<Vec3> center = MeetingPoint(Plane(Vec3::Up, HolderOf(*camera).Position()), sight);
    if (!center) return;
    SetPanPosition(center->XZ());

    const float distance = Distance(*eye, *center);
    _mapLimits = {.max = 1 - distance, .maxSnap = 0.5f - distance};
    if (_mapLimits.max >= _mapLimits.min) {  // small maps keep one unit of zoom
        _mapLimits.min = _mapLimits.max + 1;
        _mapLimits.minSnap = _mapLimits.min + 0.2f;
    }
    camera->Transform().SetLocalPosition({});
    SetZoomPosition(MaxZoom() * _settings->DefaultZoomPercentage());
}

// Movements over time

void CameraService::StartCenterCameraTo(const Vec3& worldPos, const Vec3& relativeScreenPos, float newZoom,
                                        bool animated, float duration) {
    _coroutineService.StopCoroutine(_centeringCameraCoroutine);
    _centeringCameraCoroutine =
        _coroutineService.StartCoroutine(CenterCamera(worldPos, relativeScreenPos.XY(), newZoom, animated, duration));
}

engine::Routine CameraService::CenterCamera(Vec3 worldPos, Vec2 relativeScreenPos, float newZoom, bool animated,
                                            float duration) {
    if (!IsCameraActive()) co_return;
    const float oldZoom = ZoomPosition();
    SetZoomPosition(newZoom);
    const Vec2 oldPan = GetPanPosition(), newPan = PanToWorldPos(worldPos, relativeScreenPos);
    if (animated)
        SetZoomPosition(oldZoom);
    else
        SetPanPosition(newPan);

    // The routine may outlast the scene, and must not move the camera of the next one.
    const Ref<CameraSettings> scene = _settings;
    for (float elapsed = 0; animated && elapsed < duration && scene && IsCameraActive();) {
        Repo::Core().Remove<PinchGestureComponent>();
        Repo::Core().Remove<DragGestureComponent>();
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        const float share = SmootherStep(elapsed / duration);
        SetZoomPosition(Lerp(oldZoom, newZoom, share));
        SetPanPosition(Lerp(oldPan, newPan, share));
        co_yield engine::EndOfFrame{};
    }
    co_yield engine::EndOfFrame{};
}

void CameraService::IncrementZoomTowardsMax(float duration) { _settings->StartRoutine(ZoomAroundTap(true, duration)); }

void CameraService::IncrementZoomTowardsMin(float duration) { _settings->StartRoutine(ZoomAroundTap(false, duration)); }

engine::Routine CameraService::ZoomAroundTap(bool zoomsIn, float duration) {
    const float oldZoom = ZoomPosition(), target = zoomsIn ? MinZoom() : MaxZoom();
    const auto goesOn = [this, zoomsIn] {
        const CoreRepository& core = Repo::Core();
        return IsCameraActive() && !core.Has<DragGestureComponent>() && !core.Has<PinchGestureComponent>() &&
               core.Has<TapGestureComponent>() && core.Get<TapGestureComponent>().zoomingIn == zoomsIn;
    };
    const bool hasRoom = zoomsIn ? oldZoom < target : oldZoom > target;
    for (float elapsed = 0; hasRoom && elapsed < duration && goesOn();) {
        elapsed += static_cast<float>(engine::Player::Clock().DeltaTime());
        SetZoomPosition(Lerp(oldZoom, target, SmootherStep(elapsed / duration)));
        const TapGestureComponent& tap = Repo::Core().Get<TapGestureComponent>();
        MatchGridPositionToScreenPosition(tap.worldPosition, tap.screenPosition.XY());
        co_yield engine::EndOfFrame{};
    }
    co_yield engine::EndOfFrame{};
}

float CameraService::GetShakeValue(std::string_view id) const {
    if (!_settings) return 0;
    const auto found = std::ranges::find(_settings->ShakeConfigs, id, &CameraSettings::ShakeConfig::Id);
    return found == _settings->ShakeConfigs.end() ? 0 : found->Intensity;
}

void CameraService::Shake(std::string_view id, float addedShake) {
    if (!_settings || !Camera::Main()) return;
    _shakeIntensity = std::max(_shaking ? _shakeIntensity : 0, GetShakeValue(id) + addedShake);
    if (!_shaking) _shaking = _settings->StartRoutine(ShakeCamera());
}

/// The offset is removed again after each frame is drawn. Taps, pans and zooms therefore use a steady camera, and
/// offsets never add up.
engine::Routine CameraService::ShakeCamera() {
    const Ref<Camera> camera = Camera::Main();
    while (camera && IsCameraActive() && _shakeIntensity > 0) {
        {
            engine::Transform& eye = camera->Transform();
            const Vec3 place = eye.LocalPosition();
            const Quat sight = eye.LocalRotation();
            CameraShake shake{eye.Position(), eye.Rotation(), _shakeIntensity};
            shake.Step(eye);
            _shakeIntensity = shake.intensity;

            const Scope takeBack([camera, sight, jolt = eye.LocalPosition() - place] {
                if (!camera) return;
                camera->Transform().SetLocalPosition(camera->Transform().LocalPosition() - jolt);
                camera->Transform().SetLocalRotation(sight);
            });
            co_yield engine::EndOfFrame{};
        }
        co_yield engine::NextFrame{};
    }
}

void CameraService::StopCameraCoroutines() {
    if (_settings) _settings->StopAllRoutines();
}

// The stored position of the world map

void CameraService::StoreCameraPosition() {
    if (!Camera::Main()) return;
    const Vec2 pan = GetPanPosition();
    KeyValueStore::SetFloat(PanXKey, pan.x);
    KeyValueStore::SetFloat(PanZKey, pan.y);
    KeyValueStore::SetFloat(ZoomKey, ZoomPosition());
    DebugLog::Info("Storing Camera Pan & Zoom");
}

void CameraService::LoadCameraPosition() {
    if (!KeyValueStore::Has(PanXKey) && !KeyValueStore::Has(PanZKey) && !KeyValueStore::Has(ZoomKey)) return;
    DebugLog::Info("Restoring Camera Pan & Zoom");
    TeleportCameraTo({KeyValueStore::GetFloat(PanXKey), KeyValueStore::GetFloat(PanZKey)},
                     KeyValueStore::GetFloat(ZoomKey));
}

}  // namespace Diza
