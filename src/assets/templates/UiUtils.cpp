#include "assets/templates/UiUtils.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Layers.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "frame/composition/MainGameInstaller.h"

namespace Diza {

namespace {

// Each becomes null when its scene is destroyed.
Ref<engine::UIPanel> rootPanel;
Ref<engine::UIPanel> tutorialRootPanel;
Ref<engine::SceneObject> networkUiRoot;

engine::UIRoot* RootOfUiCamera() {
    const auto camera = Ref<engine::Camera>(engine::Camera::ForLayer(UiUtils::UiLayer()));
    engine::UIRoot* root = camera ? camera->Object().GetInParents<engine::UIRoot>() : nullptr;
    return root && networkUiRoot != &root->Object() ? root : nullptr;
}

}  // namespace

IResourcesManager& UiUtils::ResourcesManager() { return MainGameInstaller::Resolve<IResourcesManager>(); }

const LoadingConstantsSettings& UiUtils::Templates() {
    return *MainGameInstaller::Resolve<MasterAssetSettings>().LoadingConstantsSettings;
}

int UiUtils::UiLayer() { return engine::Layers::Index(UI_LAYER); }

engine::UIPanel& UiUtils::RootPanel() {
    if (rootPanel) return *rootPanel;
    Ref<engine::UIRoot> root = RootOfUiCamera();
    if (!root) root = engine::Instantiate(ResourcesManager().Load<engine::UIRoot>(Templates().UI_ROOT_PATH).Get());
    rootPanel = root->Panel();
    return *rootPanel;
}

engine::UIPanel& UiUtils::TutorialRootPanel() {
    if (tutorialRootPanel) return *tutorialRootPanel;
    tutorialRootPanel = engine::UIKit::AddChild<engine::UIPanel>(RootPanel().Object(), "TutorialElementsPanel");
    tutorialRootPanel->Transform().SetLocalPosition({0, 0, -250});
    tutorialRootPanel->SetDepth(300);  // in front of popups and tooltips
    return *tutorialRootPanel;
}

void UiUtils::CreateNetworkPopupRoot(std::function<void(engine::SceneObject&)> callback) {
    if (networkUiRoot) return callback(*networkUiRoot);
    ResourcesManager().LoadAsync<engine::SceneObject>(Templates().UIROOT2D_NETWORK_POPUP,
                                                      [callback](Ref<engine::SceneObject> source) {
                                                          if (!networkUiRoot)
                                                              networkUiRoot = engine::Instantiate(source.Get());
                                                          callback(*networkUiRoot);
                                                      });
}

engine::SceneObject& UiUtils::DuplicateIntoUIRoot(const engine::SceneObject& obj) {
    return *engine::UIKit::AddChild(RootPanel().Object(), &obj);
}

void UiUtils::SetButtonsClickable(const engine::SceneObject& obj, bool clickable) {
    for (engine::UIButton* button : obj.GetAllInChildren<engine::UIButton>(engine::Search::All))
        button->SetClickable(clickable);
}

void UiUtils::Destroy(engine::SceneObject* obj) {
    if (!obj) return;
    obj->SetActive(false);
    obj->Destroy();
}

engine::Component* ComponentOf(const engine::SceneObject& object, const engine::Class& kind) {
    for (engine::Component* component : object.Components())
        if (component->GetClass().IsA(kind.Type())) return component;
    return nullptr;
}

}  // namespace Diza
