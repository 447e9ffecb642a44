#pragma once
#include "base/Object.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

/// A state handler whose steps do nothing until they are overridden.
class BaseUI : public base::Object, public IUIStateBaseHandler {
public:
    engine::Routine OnPreEntry() override;
    engine::Routine OnPreExit() override;
    void OnExit([[maybe_unused]] bool isReentry) override {}
    bool CloseRequest() override { return true; }
    void Dispose() override {}
    void OnEntry() override {}
    void OnPostEntry() override {}
};

/// The handler of the state in which no screen is shown.
class InitState final : public BaseUI {};

}  // namespace Diza
