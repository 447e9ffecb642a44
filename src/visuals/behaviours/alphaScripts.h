#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// A fade of alpha values. It begins in the frame after StartAlpha.
class AlphaChange : public engine::Component {
public:
    void StartAlpha() { StartFade = true; }
    /// Sets these values and starts.
    void FadeBetween(float from, float to, float seconds);

    void OnEnabled() override { StartFade |= StartOnEnable; }
    void OnFrame() override;

    bool StartOnEnable = false;
    bool StartFade = false;
    float aTime = 0.5f;
    float StartAlphaValue = 0;
    float EndAlphaValue = 1;

    FIELDS(StartOnEnable, StartFade, aTime, StartAlphaValue, EndAlphaValue)
    ACTIONS(StartAlpha)

protected:
    virtual void Begin() {}
};

/// Fades the material of the renderer on the same object.
class AlphaChangeOverTime final : public AlphaChange {
    void Begin() override;
};

/// Starts several fades together, one frame later.
class AlphaChangeList final : public AlphaChange {
public:
    std::vector<Ref<AlphaChangeOverTime>> ListOfAlphaToChange;

    FIELDS_OF(AlphaChange, ListOfAlphaToChange)

private:
    void Begin() override;
};

/// Flashes the renderer on the same object white. Only the first MaxCount flashes fade out again.
class AlphaPingPong final : public engine::Component {
public:
    void StartWhiteFlash() { StartFlash = true; }
    void OnFrame() override;

    bool StartFlash = false;
    float FlashTime = 0.5f;
    bool SetDone = false;
    int counter = 0;
    int MaxCount = 1;

    FIELDS(StartFlash, FlashTime, SetDone, counter, MaxCount)
    ACTIONS(StartWhiteFlash)

private:
    void Flash(float from, float to);
};

/// Fades the parts of a death effect in and out. Called by animation events.
class DeathMeshAlpha final : public engine::Component {
public:
    void DeathFXAlphaIn() { FadeAll(0, 1, AlphaInTime); }
    void DeathFXAlphaOut() { FadeAll(1, 0, AlphaOutTime); }

    Ref<AlphaChangeList> DeathFXAlphaChangeList;
    float AlphaOutTime = 1;
    float AlphaInTime = 0.5f;

    FIELDS(DeathFXAlphaChangeList, AlphaOutTime, AlphaInTime)
    ACTIONS(DeathFXAlphaIn, DeathFXAlphaOut)

private:
    void FadeAll(float from, float to, float seconds);
};

enum class MapAlphaAxisDirection { X, Y, Z };
ENUM_NAMES(MapAlphaAxisDirection, X, Y, Z)

/// Sets the alpha of its renderer to a coordinate of an object that a clip moves.
class MapAlphaToTransformAnim final : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;

    Ref<engine::SceneObject> TransformObject;
    MapAlphaAxisDirection Axis = MapAlphaAxisDirection::X;
    bool remap = false;
    bool invertValues = false;
    bool startAlphaOff = false;

    FIELDS(TransformObject, Axis, remap, invertValues, startAlphaOff)

private:
    void SetAlpha(float alpha);
};

}  // namespace Diza
