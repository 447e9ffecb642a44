#pragma once
#include "assets/settings/ViewSettings.h"
#include "ui/kit/BaseView.h"
#include "ui/kit/DataMapper.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class IResourcesManager;

/// The non-template part of BaseMediator.
class MediatorCore : public BaseUI {
public:
    /// Loads the bundles of the settings' assets.
    engine::Routine OnPreEntry() override;
    void OnEntry() override;

protected:
    explicit MediatorCore(IResourcesManager& resourcesManager) : _resourcesManager(resourcesManager) {}

    /// Returns null when there is nothing to load and the mediator makes its view itself.
    virtual const ViewSettings* Settings() const = 0;
    virtual void CreateView() = 0;
    /// Called at every entry into the state, once the view exists.
    virtual void Initialize() {}

    /// Copies the settings' view under the UI root. Throws when the copy has no component of this class.
    engine::Component& InstantiateView(const engine::Class& viewClass);

    IResourcesManager& _resourcesManager;
};

/// The state handler of a screen, with a service and a view. An optional third type is a data mapper, a fourth the
/// argument of the state's trigger. The view survives leaving the state, unless the subclass destroys it.
template <class TService, class TView, class TDataMapper = void, class TArguments = void>
class BaseMediator : public BaseMediator<TService, TView, TDataMapper>, public IUIStateHandler<TArguments> {
public:
    using BaseMediator<TService, TView, TDataMapper>::BaseMediator;

    void OnEntryWithArguments(TArguments arg) override {
        _arguments = std::move(arg);
        this->OnEntry();
    }

protected:
    TArguments _arguments{};
};

template <class TService, class TView, class TDataMapper>
class BaseMediator<TService, TView, TDataMapper, void> : public BaseMediator<TService, TView> {
public:
    BaseMediator(TService& service, IResourcesManager& resourcesManager, TDataMapper& dataMapper)
        : BaseMediator<TService, TView>(service, resourcesManager), _dataMapper(dataMapper) {}

protected:
    TDataMapper& _dataMapper;
};

template <class TService, class TView>
class BaseMediator<TService, TView, void, void> : public MediatorCore {
public:
    BaseMediator(TService& service, IResourcesManager& resourcesManager)
        : MediatorCore(resourcesManager), _service(service) {}

protected:
    void CreateView() override {
        if (!_view) _view = static_cast<TView&>(InstantiateView(engine::Class::Of<TView>()));
    }

    TService& _service;
    Ref<TView> _view;
};

}  // namespace Diza
