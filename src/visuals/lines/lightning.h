#pragma once
#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "visuals/lines/MeshGenerator.h"

namespace Diza {

/// A lightning bolt along points: a ribbon that faces the camera, with a flickering texture.
class LightningTrail final : public engine::Component {
public:
    void ThrowLightning(const std::vector<Vec3>& points, float worldLenght, const engine::Camera& cam);
    /// Destroys the ribbon after DetachDelay.
    void Done();
    /// Finds or creates the ribbon's object if it is missing.
    void ValidateSetup();

    void OnCreated() override;
    void OnDestroyed() override { ResetTilings(); }

    float SampleRate = 0.2f;
    float DetachDelay = 0.5f;
    float MinHeight = 0.75f;
    float LodSwitchDistance = 2;
    int SpriteCount = 8;  // number of frames in the texture, one above the other
    Ref<engine::Material> LightningMat;
    Ref<engine::Material> ShortLightninMat;
    std::vector<Ref<engine::SceneObject>> Points;

    FIELDS(SampleRate, DetachDelay, MinHeight, LodSwitchDistance, SpriteCount, LightningMat, ShortLightninMat, Points)

private:
    void CreateMeshGenerator();
    void Animate(engine::Material& material);
    void ResetTilings();
    float FrameHeight() const { return 1 / static_cast<float>(SpriteCount); }

    Ref<MeshGenerator> _meshGen;
    float _currentOffset = 0;
    int _flicker = 0;
    bool _running = false;
    bool _short = false;
};

/// Animates all shared lightning materials of a scene.
class BatchUVAnimationManager final : public engine::Component {
public:
    /// Returns null in a scene without one.
    static BatchUVAnimationManager* Instance() { return _instance.Get(); }

    /// `onResetMaterial` is used only for the first registration of a material.
    void RegisterMaterial(engine::Material& material, engine::SceneObject& holder, std::function<void()> animation,
                          std::function<void()> onResetMaterial);
    void UnRegisterMaterial(const engine::Material& material, const engine::SceneObject& holder);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    struct Holder {
        Ref<engine::SceneObject> object;
        std::function<void()> animation;
    };
    struct UVAnimation {
        Ref<engine::Material> material;
        std::function<void()> resetMaterial;
        std::vector<Holder> holders;
    };

    std::vector<UVAnimation>::iterator Find(const engine::Material& material);

    static inline Ref<BatchUVAnimationManager> _instance;
    std::vector<UVAnimation> _animations;
};

/// The lightning on a regiment that deals lightning damage. From time to time it plays its mesh frames.
class LightningUVAnimation final : public engine::Component {
public:
    void SetLightningAnimation(bool enabled) { Object().SetActive(enabled); }

    void OnStarted() override { SetupLigthningFx(); }
    void OnDestroyed() override;

    int SpriteCount = 8;
    bool Flickering = true;
    std::vector<Ref<engine::SceneObject>> MeshFrames;
    float Speed = 0;  // mesh frames per second
    float IdleTimeMin = 2;
    float IdleTimeMax = 10;

    FIELDS(SpriteCount, Flickering, MeshFrames, Speed, IdleTimeMin, IdleTimeMax)

private:
    struct Animated {
        Ref<engine::Material> material;
        int flicker = 0;
        size_t frame = 0;
    };

    void SetupLigthningFx();
    void Step(Animated& animated);
    void ShowFrame(size_t frame);
    void Pause();

    std::vector<Animated> _materials;
    float _currentOffset = 0;
    double _nextFrameTime = 0;
    double _nextPlayTime = 0;
};

}  // namespace Diza
