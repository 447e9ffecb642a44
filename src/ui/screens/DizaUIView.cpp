#include "ui/screens/DizaUIView.h"
#include "frame/features/IFeatureController.h"
#include "ui/screens/UIStateHandlerFactory.h"

namespace Diza {

Held<IUIStateBaseHandler> DizaUIView::GetStateHandler(State state) { return _stateFactory.GetStateHandler(state); }

void DizaUIView::PreloadStates() {
    for (const State state : {State::DrillSergeant, State::RegimentGridBarracks, State::Barracks, State::Inventory})
        GetStateHandler(state);
    if (_featureController->IsFeatureUnlocked(FeatureType::Invasions)) GetStateHandler(State::Leaderboard);
}

void DizaUIView::OnStateEntry(State state, const TypedEntry& withArguments) {
    const auto handler = GetStateHandler(state);
    if (handler && !(withArguments && withArguments(*handler))) handler->OnEntry();
}

void DizaUIView::OnStateExit(State state, bool isReentry) {
    // A handler that was destroyed with its scene isn't created again only to be left.
    if (const Held<IUIStateBaseHandler> handler = _stateFactory.FindHandler<IUIStateBaseHandler>(state))
        handler->OnExit(isReentry);
}

bool DizaUIView::CloseRequest(State state) {
    const auto handler = GetStateHandler(state);
    return !handler || handler->CloseRequest();
}

}  // namespace Diza
