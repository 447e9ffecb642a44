#pragma once
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

// An automation tool finds its place in the scene by these.
class TessanAutomation final : public engine::Component {};
class RovexInputManager final : public engine::Component {};
class RovexInstantiator final : public engine::Component {};

/// Keeps the pointers that an automation tool has pressed.
class TessanUiInputSystemExtension final : public engine::Component, public engine::IDisposable {
public:
    void Dispose() override { pointerEvents.Clear(); }

    OrderedMap<int, Vec2> pointerEvents;  // where each pointer is, by its id
};

enum class ScrollUnits { Pixels, ScreenPoints };

/// How an automation tool drives the game.
struct GameSettings {
    static void InitSettings() {
        ScrollUnitType = ScrollUnits::Pixels;
        ScrollSpeedScaleFactor = 0;
    }

    static inline std::optional<std::string> RaycastTargetsToIgnoreOnIsDisplayed;
    static inline int ScrollSpeedScaleFactor = 0;
    static inline bool ReportTessanLogs = false;
    static inline ScrollUnits ScrollUnitType = ScrollUnits::Pixels;
    static inline bool IgnoreExceptionsAndErrors = false;
};

/// Whether a camera sees something.
struct RendererExtensionMethods {
    /// The corners of the widget that lie inside the camera's picture.
    static int GetNumberVisibleVertices(engine::UIWidget& widget, const engine::Camera& camera);
    /// With `partial` two corners are enough.
    static bool IsVisible(engine::UIWidget& widget, const engine::Camera& camera, bool partial);
    /// By the bounds of this renderer, else of the object's own; false without one.
    static bool IsVisible(const engine::SceneObject& object, const engine::Camera& camera,
                          engine::Renderer* renderer = nullptr);
};

}  // namespace Diza
