#pragma once
#include "foundation/logging/DebugLog.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

/// Stands in for a screen under construction, and logs its entries and exits.
class MockedScreen final : public BaseUI, public IUIStateHandler<Ptr<IRegimentPresenter>, Ptr<IItemPresenter>> {
public:
    explicit MockedScreen(std::string name) : _name(std::move(name)) {}

    void OnEntry() override { DebugLog::Info("Screen {0}: Enter", _name); }
    void OnEntryWithArguments(Ptr<IRegimentPresenter> reg, Ptr<IItemPresenter> item) override {
        DebugLog::Info("Screen {0}: Enter with reg:{1}, item:{2}", _name, reg, item);
    }
    void OnExit(bool) override { DebugLog::Info("Screen {0}: Exit", _name); }

private:
    std::string _name;
};

}  // namespace Diza
