#include "ui/presenters/upgrades/PlayerInventoryPresenter.h"
#include "model/GameModel.h"
#include "model/player/IResourceController.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/presenters/IPresenterSource.h"
#include "ui/presenters/upgrades/UpgradePresenter.h"

namespace Diza {

PlayerInventoryPresenter::PlayerInventoryPresenter(IPresenterSource& source, GameModel& model,
                                                   IResourceController& resourceController)
    : _source(source), _model(model), _resourceController(resourceController) {
    _model.User().RegisterObserver(*this);
    _model.User().RegisterObserverForKeyPath(*this, "user.inventory.regimentUpgrades");
}

void PlayerInventoryPresenter::Dispose() {
    _model.User().UnRegisterObserver(*this);
    _upgradesCache.Clear();
    _availableUpgrades.reset();
}

UpgradePresenters PlayerInventoryPresenter::Upgrades() {
    if (_availableUpgrades) return *_availableUpgrades;
    UpgradePresenters held;
    if (const auto user = _model.User().State(); user && user->inventory)
        for (const auto& stock : user->inventory->regimentUpgrades)
            if (stock->amount > 0) held.push_back(GetUpgrade(stock->id));
    return _availableUpgrades.emplace(std::move(held));
}

Ptr<IUpgradePresenter> PlayerInventoryPresenter::GetUpgrade(const std::string& id) {
    if (const auto* known = _upgradesCache.Find(id)) return *known;
    return _upgradesCache.Add(id, Make<UpgradePresenter>(*_source, _model, id, _resourceController,
                                                         _resourceController.GetDustCostPresenter(id)));
}

}  // namespace Diza
