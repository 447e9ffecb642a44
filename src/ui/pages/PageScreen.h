#pragma once
#include "assets/IResourcesManager.h"
#include "assets/templates/UiUtils.h"
#include "engine/layout/Layouts.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/views/BaseScreenView.h"

namespace Diza {

/// Creates a view from the layout of its class, under the given parent or the UI root.
template <class TView>
Ref<TView> CreateView(engine::SceneObject* parent = nullptr) {
    return UiUtils::ResourcesManager().CreateInstanceFromPath<TView>(
        PrefabAssetReference(engine::Layouts::GuidOf<TView>()), parent, Vec3());
}

/// Creates or destroys cells under a parent until the list has `count` of them.
template <class TView>
void ResizeCells(std::vector<Ref<TView>>& cells, size_t count, engine::SceneObject& parent) {
    for (; cells.size() > count; cells.pop_back()) {
        cells.back()->Object().SetActive(false);
        cells.back()->Object().Destroy();
    }
    while (cells.size() < count) cells.push_back(CreateView<TView>(&parent));
}

/// A screen whose view exists from its entry to its exit.
template <class TView>
class PageScreen : public BaseUI {
public:
    void OnExit(bool) override { Dispose(); }
    void Dispose() override {
        const Ref<TView> view = std::exchange(_view, nullptr);
        if (!view) return;
        view->Hide();
        view->Dispose();
    }

protected:
    /// Returns the view, and creates and shows it first if there is none.
    TView& ShowView() {
        if (!_view) {
            _view = CreateView<TView>();
            _view->Show();
        }
        return *_view;
    }

    Ref<TView> _view;
};

}  // namespace Diza
