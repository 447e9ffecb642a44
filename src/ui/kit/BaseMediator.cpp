#include "ui/kit/BaseMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIPanel.h"

namespace Diza {

engine::Routine MediatorCore::OnPreEntry() {
    if (const ViewSettings* settings = Settings())
        co_yield _resourcesManager.PreloadAssetBundlesForAssetsEnum(settings->Assets());
}

void MediatorCore::OnEntry() {
    CreateView();
    Initialize();
}

engine::Component& MediatorCore::InstantiateView(const engine::Class& viewClass) {
    if (!Settings()) throw GameError("the mediator of " + viewClass.Name() + " has no view settings");
    const AssetReference reference = Settings()->View();
    const Ref<engine::SceneObject> source = _resourcesManager.Get<engine::SceneObject>(reference);
    if (!source || !ComponentOf(*source, viewClass))
        throw GameError("no " + viewClass.Name() + " in the template " + reference.ToString());
    return *ComponentOf(*engine::Instantiate(source.Get(), &UiUtils::RootPanel().Object()), viewClass);
}

}  // namespace Diza
