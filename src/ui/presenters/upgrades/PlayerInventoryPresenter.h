#pragma once
#include "model/IModelObserver.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"

namespace Diza {

class GameModel;
class IPresenterSource;
class IResourceController;

class PlayerInventoryPresenter final : public base::Object, public IPlayerInventoryPresenter, public IModelObserver {
public:
    PlayerInventoryPresenter(IPresenterSource& source, GameModel& model, IResourceController& resourceController);
    void Dispose();

    UpgradePresenters Upgrades() override;
    Ptr<IUpgradePresenter> GetUpgrade(const std::string& id) override;

    void OnModelReloaded(IModel&) override { _availableUpgrades.reset(); }
    void OnValueChanged(const std::string&, const Value&) override { _availableUpgrades.reset(); }

private:
    Ref<IPresenterSource> _source;
    GameModel& _model;
    IResourceController& _resourceController;
    OrderedMap<std::string, Ptr<IUpgradePresenter>> _upgradesCache;
    std::optional<UpgradePresenters> _availableUpgrades;  // cached until the inventory changes
};

}  // namespace Diza
