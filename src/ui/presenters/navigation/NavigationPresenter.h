#pragma once
#include "base/Ref.h"
#include "engine/container/SignalBus.h"
#include "meta/presenters/observers.h"
#include "ui/presenters/navigation/INavigationPresenter.h"

namespace Diza {

class IPresenterSource;

class NavigationPresenter : public base::Object, public INavigationPresenter {
public:
    void RegisterRefresh(const base::Object& owner, std::function<void()> refresh) override;
    void UnregisterRefresh(const base::Object& owner) override;

protected:
    virtual void RegisterAsObserver() {}
    virtual void UnregisterAsObserver() {}
    void Refresh();

private:
    struct Action {
        const base::Object* owner;
        std::function<void()> refresh;
    };
    std::vector<Action> _onNeedsRefresh;
};

/// The map's button has no badge.
class MapNavigationPresenter final : public NavigationPresenter {};

/// A button whose badges depend on the player's resources and on the reloaded model.
class ModelNavigationPresenter : public NavigationPresenter, public ISupplyChangeObserver, public IReloadObserver {
public:
    void OnSupplyChanged(int) override { Refresh(); }
    void OnReload() override { Refresh(); }

protected:
    explicit ModelNavigationPresenter(IPresenterSource& source);
    void RegisterAsObserver() override;
    void UnregisterAsObserver() override;

    Ref<IPresenterSource> _source;
};

/// A button whose badges also depend on the army's regiments and on signals about their items.
class ItemsNavigationPresenter : public ModelNavigationPresenter, public IRegimentPurchaseObserver {
public:
    ItemsNavigationPresenter(IPresenterSource& source, engine::SignalBus& signalBus)
        : ModelNavigationPresenter(source), _signalBus(signalBus) {}
    void OnRegimentPurchase(const std::string&) override { Refresh(); }

protected:
    template <class... Signals>
    void RegisterWithSignals();
    void UnregisterAsObserver() override;

private:
    engine::SignalBus& _signalBus;
    std::vector<Subscription> _subscriptions;
};

class BarracksNavigationPresenter final : public ItemsNavigationPresenter {
public:
    using ItemsNavigationPresenter::ItemsNavigationPresenter;

private:
    void RegisterAsObserver() override;
};

class ForgeNavigationPresenter final : public ItemsNavigationPresenter {
public:
    using ItemsNavigationPresenter::ItemsNavigationPresenter;

private:
    void RegisterAsObserver() override;
};

class DrillSgtNavigationPresenter final : public ModelNavigationPresenter,
                                          public IRegimentUpgradeObserver,
                                          public IUpgradeDestroyObserver,
                                          public IConsumablePopupClosedObserver {
public:
    explicit DrillSgtNavigationPresenter(IPresenterSource& source) : ModelNavigationPresenter(source) {}

    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {
        Refresh();
    }
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {
        Refresh();
    }
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override { Refresh(); }
    void OnDestroyUpgrade() override { Refresh(); }
    void OnConsumablePopupClosed(const Ptr<IRegimentPresenter>& regiment, bool didRegimentLevelUp) override;

private:
    void RegisterAsObserver() override;
    void UnregisterAsObserver() override;
};

}  // namespace Diza
