#include "ui/screens/UIStateHandlerFactory.h"
#include "assets/templates/UiUtils.h"
#include "engine/Errors.h"
#include "engine/drawing/Layers.h"
#include "foundation/logging/DebugLog.h"
#include "meta/economy/ResourceController.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/screens/screenTable.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"

namespace Diza {

UIStateHandlerFactory::UIStateHandlerFactory(engine::Container& container) : _container(container) {
    if (listed) listed(*this);
}

void UIStateHandlerFactory::Init(IUIExecutor& uiStateMachine, IViewPresenter& viewPresenter) {
    _executor = uiStateMachine;
    _viewPresenter = viewPresenter;
    const auto pool = Make<TooltipPool>();
    _tooltipManager = Make<BaseTooltipManager>(pool);
    _downTooltipManager = Make<Diza::DownTooltipManager>(pool);
    _downTooltipManager->ChangeLayer(engine::Layers::Index(UiUtils::CHEST_OVERLAY_LAYER));
}

Held<IUIStateBaseHandler> UIStateHandlerFactory::GetStateHandler(State state) {
    if (_statesWithoutHandler.contains(state)) return {};
    if (const auto known = _handlers.find(state); known != _handlers.end() && known->second) return known->second;
    return _handlers[state] = CreateStateHandlerForState(state);
}

Held<IUIStateBaseHandler> UIStateHandlerFactory::CreateStateHandlerForState(State state) {
    const std::string_view className = HandlerClassOf(state);
    if (const auto creator = _creators.find(className); creator != _creators.end()) return creator->second(*this);

    _statesWithoutHandler.insert(state);
    DebugLog::Error("No Screen handler defined for state type {0}", state);
    if (!className.empty())
        engine::Errors::Report(
            GameError(Format("the screen {0} needs the class {1}, which nobody has added", {state, className})));
    return {};
}

void UIStateHandlerFactory::Dispose() {
    const auto handlers = _handlers;
    for (const auto& entry : handlers)
        if (entry.second) entry.second->Dispose();
    _handlers.clear();
}

void UIStateHandlerFactory::Cleanup() {
    Dispose();
    _statesWithoutHandler.clear();
    if (!_viewPresenter) return;  // Before Init there are no observers to remove.
    _viewPresenter->UnregisterAll();
    _container.Resolve<ResourceController>().UnregisterAll();
}

}  // namespace Diza
