#pragma once
#include "app/composition/MetaGameInstaller.h"
#include "engine/scene/Routine.h"
#include "features/shop/pages/PageScreen.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// A dialog in front of the barracks that is a state of its own.
class BarracksDialogView : public DizaUIWidget {
public:
    void OnClose() { MetaGameInstaller::Resolve<IUIExecutor>().CloseState(); }

    FIELDS_OF(DizaUIWidget)
    ACTIONS(OnClose)
};

/// The handler of such a dialog. Every entry has a view of its own.
template <class TView>
class BarracksDialog : public BaseUI {
public:
    void OnExit(bool) override { Dispose(); }
    void Dispose() override {
        if (const Ref<TView> view = std::exchange(_view, nullptr)) view->Dispose();
    }

protected:
    TView& ShowView() {
        Dispose();
        _view = CreateView<TView>();
        return *_view;
    }

    Ref<TView> _view;
};

}  // namespace Diza
