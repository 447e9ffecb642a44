#pragma once
#include "engine/container/parameters.h"
#include "ui/kit/Held.h"
#include "ui/screens/IViewDelegate.h"

namespace Diza {

class IFeatureController;
class UIStateHandlerFactory;

/// Forwards the entries and exits of states to their handlers.
class DizaUIView final : public base::Object, public IViewDelegate {
public:
    DizaUIView(UIStateHandlerFactory& stateFactory, engine::Lazy<IFeatureController> featureController)
        : _stateFactory(stateFactory), _featureController(featureController) {}

    Held<IUIStateBaseHandler> GetStateHandler(State state);
    /// Creates the handlers of the army's screens before their first entry.
    void PreloadStates();

    void OnStateEntry(State state, const TypedEntry& withArguments = {}) override;
    void OnStateExit(State state, bool isReentry) override;
    void OnTransition(const ScreenMachine::Transition&) override {}
    bool CloseRequest(State state) override;

private:
    UIStateHandlerFactory& _stateFactory;
    engine::Lazy<IFeatureController> _featureController;
};

}  // namespace Diza
