#pragma once
#include "engine/scene/Routine.h"
#include "features/army/recovery/UnitRecoveryScreenView.h"
#include "features/shop/pages/PageScreen.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/screens/BaseUI.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

/// Lies over the barracks while they show a recovering regiment.
class UnitRecoveryScreen final : public BaseUI, public IUIStateHandler<Ptr<IRegimentPresenter>> {
public:
    void OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) override {
        Dispose();
        _view = CreateView<UnitRecoveryScreenView>();
        _view->ShowRegiment(std::move(regiment));
    }
    void OnExit(bool) override { Dispose(); }
    void Dispose() override {
        if (const auto view = std::exchange(_view, nullptr)) view->Dispose();
    }

private:
    Ref<UnitRecoveryScreenView> _view;
};

}  // namespace Diza
