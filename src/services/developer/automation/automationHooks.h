#pragma once
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/ui/UIWidget.h"

namespace Diza {

// Automation tools use these classes to find their way in the scene.
class TessanAutomation final : public engine::Component {};
class RovexInputManager final : public engine::Component {};
class RovexInstantiator final : public engine::Component {};

/// Stores the pointers that an automation tool has pressed.
class TessanUiInputSystemExtension final : public engine::Component, public engine::IDisposable {
public:
    void Dispose() override { pointerEvents.Clear(); }

    OrderedMap<int, Vec2> pointerEvents;  // position of each pointer, by its id
};

enum class ScrollUnits { Pixels, ScreenPoints };

/// Settings through which an automation tool controls the game.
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

/// Tests whether a camera sees an object.
struct RendererExtensionMethods {
    /// Returns the number of the widget's corners that are inside the camera's view.
    static int GetNumberVisibleVertices(engine::UIWidget& widget, const engine::Camera& camera);
    /// If `partial` is true, two visible corners are enough.
    static bool IsVisible(engine::UIWidget& widget, const engine::Camera& camera, bool partial);
    /// Uses the bounds of this renderer, or else those of the object's own renderer. Returns false if there is none.
    static bool IsVisible(const engine::SceneObject& object, const engine::Camera& camera,
                          engine::Renderer* renderer = nullptr);
};

}  // namespace Diza
