#pragma once
#include "engine/scene/Component.h"

namespace engine {
class UIPanel;
}  // namespace engine

namespace Diza {

class IResourcesManager;
class LoadingConstantsSettings;

/// The roots of all UI.
class UiUtils {
public:
    static constexpr std::string_view UI_LAYER = "UI";
    /// For tooltips and questions over an opened chest. Our chests are part of the UI, so no second camera is needed.
    static constexpr std::string_view CHEST_OVERLAY_LAYER = UI_LAYER;

    static IResourcesManager& ResourcesManager();
    static const LoadingConstantsSettings& Templates();
    static int UiLayer();

    /// The panel of the scene's UI root. Creates a root when no camera draws the UI.
    static engine::UIPanel& RootPanel();
    /// The tutorial's panel, in front of the root panel.
    static engine::UIPanel& TutorialRootPanel();
    /// The root of the connection popups, in front of everything. The callback is called at once when the root exists
    /// already.
    static void CreateNetworkPopupRoot(std::function<void(engine::SceneObject&)> callback);

    /// Copies the object into the middle of the root panel, on the panel's layer.
    static engine::SceneObject& DuplicateIntoUIRoot(const engine::SceneObject& obj);
    template <class T>
        requires std::is_base_of_v<engine::Component, T>
    static T& DuplicateIntoUIRoot(const T& component) {
        return *DuplicateIntoUIRoot(static_cast<const engine::Component&>(component).Object()).template Get<T>();
    }

    /// Applies to all buttons on the object and its descendants, inactive ones included.
    static void SetButtonsClickable(const engine::SceneObject& obj, bool clickable);
    /// Ignores null.
    static void Destroy(engine::SceneObject* obj);
};

/// Returns the object's first component of a class that is known only at run time, or null.
engine::Component* ComponentOf(const engine::SceneObject& object, const engine::Class& kind);

}  // namespace Diza
