#pragma once
#include "engine/scene/Component.h"

namespace Diza {

/// A fade of alpha that begins in the frame after it was asked for.
class AlphaChange : public engine::Component {
public:
    void StartAlpha() { StartFade = true; }
    /// Takes these values and starts.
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

/// Fades the material of the renderer beside it.
class AlphaChangeOverTime final : public AlphaChange {
    void Begin() override;
};

/// Lets several fade together, one frame later.
class AlphaChangeList final : public AlphaChange {
public:
    std::vector<Ref<AlphaChangeOverTime>> ListOfAlphaToChange;

    FIELDS_OF(AlphaChange, ListOfAlphaToChange)

private:
    void Begin() override;
};

/// Flashes the renderer beside it white. Only the first MaxCount flashes fade away again.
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

/// Fades the pieces of a death effect in and out, at events of its clip.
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

/// Takes the alpha of its renderer from the place of an object that a clip moves.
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
