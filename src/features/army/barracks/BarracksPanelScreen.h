#pragma once
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/templates/UiUtils.h"
#include "engine/scene/Component.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

/// A screen in front of the barracks. Its view is created at the first entry, and kept until the screens are reset.
template <class TView>
class BarracksPanelScreen : public BaseUI {
public:
    void Dispose() override {
        if (const Ref<TView> view = std::exchange(_view, nullptr)) view->Object().Destroy();
    }

protected:
    /// Returns whether the view is new. A new view is inactive.
    bool CreateViewIfNull(const PrefabAssetReference& source) {
        if (_view) return false;
        _view = UiUtils::ResourcesManager().CreateInstanceFromPath<TView>(source);
        _view->Object().SetActive(false);
        return true;
    }

    Ref<TView> _view;
};

}  // namespace Diza
