#include "visuals/lines/lightning.h"
#include "base/Guard.h"
#include "base/Random.h"
#include "foundation/logging/DebugLog.h"
#include "visuals/motion.h"

namespace Diza {
namespace {

constexpr std::string_view MainTexture = "_MainTex";

void SetTiling(const Ref<engine::Material>& material, float height) {
    if (!material) return;
    material->SetTextureScale(MainTexture, {1, height});
    material->SetTextureOffset(MainTexture, {});
}

void Scroll(engine::Material& material, float& offset, int spriteCount) {
    offset += 1 / static_cast<float>(spriteCount);
    if (offset > 1) offset = 0;
    material.SetTextureOffset(MainTexture, {0, offset});
}

}  // namespace

// LightningTrail

void LightningTrail::OnCreated() {
    CreateMeshGenerator();
    ResetTilings();
}

void LightningTrail::ValidateSetup() {
    if (!_meshGen) {
        _meshGen = Object().GetInChildren<MeshGenerator>();
        _meshGen ? _meshGen->Create(nullptr) : CreateMeshGenerator();
    }
    ResetTilings();
}

void LightningTrail::CreateMeshGenerator() {
    engine::SceneObject& ribbon = engine::SceneObject::Make("MeshGenerator");
    ribbon.Transform().SetPosition(Transform().Position());
    const Ref<engine::Material> material = _short ? ShortLightninMat : LightningMat;
    _meshGen = ribbon.AddComponent<MeshGenerator>();
    _meshGen->Create(Guard(this, [this, material] {
        if (_running && material) Animate(*material);
    }));
    ribbon.AddComponent<engine::MeshRenderer>().SetSharedMaterial(material);
}

void LightningTrail::ThrowLightning(const std::vector<Vec3>& points, float worldLenght, const engine::Camera& cam) {
    if (points.size() < 2) return;
    const float width = std::max(worldLenght * FrameHeight(), MinHeight);
    _short = worldLenght < LodSwitchDistance;
    _meshGen->GenerateMesh(points, width, width, worldLenght, cam.Transform().Up(), false, SampleRate);
    _running = true;
}

void LightningTrail::Done() {
    if (DetachDelay > 0 && _meshGen) _meshGen->Object().DestroyAfter(DetachDelay);
}

void LightningTrail::Animate(engine::Material& material) {
    material.SetTextureScale(MainTexture, {1, _flicker++ % 2 ? FrameHeight() : 0});
    Scroll(material, _currentOffset, SpriteCount);
}

void LightningTrail::ResetTilings() {
    SetTiling(LightningMat, FrameHeight());
    SetTiling(ShortLightninMat, FrameHeight());
}

// BatchUVAnimationManager

void BatchUVAnimationManager::OnCreated() {
    if (_instance) return DebugLog::Error("Too many BatchUVAnimationManager!");
    _instance = this;
}

auto BatchUVAnimationManager::Find(const engine::Material& material) -> std::vector<UVAnimation>::iterator {
    return std::ranges::find_if(_animations, [&](const UVAnimation& one) { return one.material == &material; });
}

void BatchUVAnimationManager::RegisterMaterial(engine::Material& material, engine::SceneObject& holder,
                                               std::function<void()> animation, std::function<void()> onResetMaterial) {
    auto record = Find(material);
    if (record == _animations.end()) record = _animations.insert(record, {material, std::move(onResetMaterial), {}});
    record->holders.push_back({holder, std::move(animation)});
}

void BatchUVAnimationManager::UnRegisterMaterial(const engine::Material& material, const engine::SceneObject& holder) {
    const auto record = Find(material);
    if (record == _animations.end()) return;
    const auto entry = std::ranges::find_if(record->holders, [&](const Holder& one) { return one.object == &holder; });
    if (entry != record->holders.end()) record->holders.erase(entry);
    if (record->holders.empty()) _animations.erase(record);
}

void BatchUVAnimationManager::OnFrame() {
    for (const UVAnimation& record : _animations)
        for (const Holder& holder : record.holders) holder.animation();
}

void BatchUVAnimationManager::OnDestroyed() {
    for (const UVAnimation& record : std::exchange(_animations, {}))
        if (record.resetMaterial) record.resetMaterial();
}

// LightningUVAnimation

void LightningUVAnimation::SetupLigthningFx() {
    BatchUVAnimationManager* manager = BatchUVAnimationManager::Instance();
    if (!manager) return;
    ShowFrame(MeshFrames.size());
    _nextFrameTime = engine::Player::Clock().Time();
    Pause();
    for (const auto* renderer : Object().GetAllInChildren<engine::Renderer>(engine::Search::All)) {
        const Ref<engine::Material> material = renderer->SharedMaterial();
        if (!material || std::ranges::any_of(_materials, [&](const Animated& one) { return one.material == material; }))
            continue;
        SetTiling(material, 1);
        manager->RegisterMaterial(*material, Object(),
                                  Guard(this, [this, place = _materials.size()] { Step(_materials[place]); }),
                                  [material] { SetTiling(material, 1); });
        _materials.push_back({material});
    }
}

void LightningUVAnimation::OnDestroyed() {
    BatchUVAnimationManager* manager = BatchUVAnimationManager::Instance();
    for (const Animated& animated : _materials) {
        if (!manager || !animated.material) continue;
        SetTiling(animated.material, 1);
        manager->UnRegisterMaterial(*animated.material, Object());
    }
}

void LightningUVAnimation::Step(Animated& animated) {
    const double now = engine::Player::Clock().Time();
    if (now <= _nextPlayTime || !animated.material) return;
    if (Flickering) {
        animated.material->SetTextureScale(MainTexture, {1, static_cast<float>(animated.flicker % 2)});
        if (++animated.flicker > SpriteCount) animated.flicker = 0;
    }
    if (!MeshFrames.empty() && now > _nextFrameTime) {
        ShowFrame(animated.frame);
        if (++animated.frame > MeshFrames.size()) {
            animated.frame = 0;
            Pause();
        }
        _nextFrameTime = now + 1 / Speed;
    }
    Scroll(*animated.material, _currentOffset, SpriteCount);
}

/// Shows one of the frames. An index after the last one hides them all.
void LightningUVAnimation::ShowFrame(size_t frame) {
    for (size_t i = 0; i < MeshFrames.size(); ++i) SetActiveIfSet(MeshFrames[i], i == frame);
}

void LightningUVAnimation::Pause() {
    _nextPlayTime = engine::Player::Clock().Time() + Random::Range(IdleTimeMin, IdleTimeMax);
}

}  // namespace Diza
