#pragma once
#include "engine/container/Container.h"
#include "ui/kit/Held.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class ITooltipManager;
class IViewPresenter;

/// Creates the handler of a state at its first use and keeps it until the screens are reset. The class of each state's
/// handler is listed in screenTable.cpp.
class UIStateHandlerFactory final : public base::Object, public engine::IDisposable {
public:
    using Creator = std::function<Held<IUIStateBaseHandler>(UIStateHandlerFactory& factory)>;

    explicit UIStateHandlerFactory(engine::Container& container);

    /// Creates the tooltip pool and the managers that handlers share.
    void Init(IUIExecutor& uiStateMachine, IViewPresenter& viewPresenter);
    /// Returns null and logs an error with the state's name when no class handles the state.
    Held<IUIStateBaseHandler> GetStateHandler(State state);
    /// Disposes and removes every handler, and all observers of presenters and resources.
    void Cleanup();
    /// Disposes and removes every handler. This is needed because an open screen and the presenters that it observes
    /// keep each other alive.
    void Dispose() override;

    /// Returns the handler that the state has now, without creating one: FindHandler<BarracksScreen>(State::Barracks).
    template <class T>
    Ref<T> FindHandler(State state) const {
        const auto found = _handlers.find(state);
        return found == _handlers.end() ? Ref<T>() : found->second.template As<T>();
    }

    // For the creation of handlers
    engine::Container& Services() const { return _container; }
    IUIExecutor& Executor() const { return *_executor; }
    IViewPresenter& ViewPresenter() const { return *_viewPresenter; }
    Ptr<ITooltipManager> TooltipManager() const { return _tooltipManager; }
    Ptr<ITooltipManager> DownTooltipManager() const { return _downTooltipManager; }

    /// Creates a handler by T's own static CreateHandler(factory), if there is one. Otherwise uses the T that the
    /// container binds, or a new T with its constructor arguments from the container.
    template <class T>
    void AddHandlerClass(std::string className) {
        AddHandlerClass(std::move(className), [](UIStateHandlerFactory& factory) -> Held<IUIStateBaseHandler> {
            if constexpr (requires { T::CreateHandler(factory); }) {
                return T::CreateHandler(factory);
            } else if constexpr (std::is_abstract_v<T>) {
                return &dynamic_cast<IUIStateBaseHandler&>(factory.Services().Resolve<T>());
            } else {
                if (T* bound = factory.Services().TryResolve<T>()) return bound;
                return factory.Services().Create<T>();
            }
        });
    }
    void AddHandlerClass(std::string className, Creator creator) {
        _creators[std::move(className)] = std::move(creator);
    }

    /// Adds the classes that screenTable.cpp names. Set at start-up.
    static inline void (*listed)(UIStateHandlerFactory& factory) = nullptr;

private:
    Held<IUIStateBaseHandler> CreateStateHandlerForState(State state);

    engine::Container& _container;
    std::map<std::string, Creator, std::less<>> _creators;  // by class name
    std::map<State, Held<IUIStateBaseHandler>> _handlers;
    std::set<State> _statesWithoutHandler;  // those that were reported already
    Ref<IUIExecutor> _executor;
    Ref<IViewPresenter> _viewPresenter;
    Ptr<ITooltipManager> _tooltipManager;
    Ptr<ITooltipManager> _downTooltipManager;
};

}  // namespace Diza
