#include "model/regiments/RegimentsController.h"

#include "base/Guard.h"
#include "foundation/logging/DebugLog.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/items/ItemsController.h"
#include "model/regiments/IRegimentPresenterFactory.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/RegimentsXPConversionRate.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/regiments/regimentSignals.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/upgrades/RegimentUpgradesController.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/armyRequests.h"

namespace Diza {

namespace {

/// Returns the stack size and the statistics in a regiment's record, which upgrades change.
std::pair<int, ParsedRegimentTemplateStats> StrengthOf(const GameModel& gameModel, const std::string& regimentId) {
    const auto state = gameModel.User().State();
    const auto record = state ? state->regiments.Get(regimentId) : nullptr;
    if (!record) return {};
    return {record->stackSize, record->stats ? *record->stats : ParsedRegimentTemplateStats()};
}

}  // namespace

RegimentsController::RegimentsController(RegimentUpgradesController& upgrades, IWriteableRegimentsModel& model,
                                         GameModel& gameModel, engine::SignalBus& signalBus, ItemsController& items,
                                         engine::Lazy<INetworkPopupSender> popupSender,
                                         engine::Lazy<IRegimentPresenterFactory> presenters)
    : _upgrades(upgrades),
      _model(model),
      _gameModel(gameModel),
      _signalBus(signalBus),
      _items(items),
      _popupSender(popupSender),
      _presenters(presenters) {}

void RegimentsController::Init(const ParsedRegimentXPConversionRate& xpRecord) {
    _regimentXpConfig = Make<RegimentsXPConversionRate>();
    _regimentXpConfig->LoadFromConfig(xpRecord);
}

void RegimentsController::LoadRegimentsFromConfig(const ParsedConfigFile& configFile) {
    _model.LoadRegimentTemplates(configFile.regiment_templates);
    _model.LoadRegiments(configFile.regiments);
}

void RegimentsController::LoadRegimentsFromUserState(const ParsedUserState& userState, bool fullStateReload) {
    _items.StoreAllItems(fullStateReload);
    _model.LoadPlayerRegiments(userState.regiments, &_items);
    LoadLockedRegiments(userState);
}

void RegimentsController::LoadLockedRegiments(const ParsedUserState& userState) {
    _model.LoadLockedRegiments(userState.transientState ? userState.transientState->lockedRegiments
                                                        : IWriteableRegimentsModel::Records(),
                               &_items);
}

std::vector<Ptr<IRegimentPresenter>> RegimentsController::GetPlayerOwnedRegiments(bool sort) const {
    return Presenters(_model.GetPlayerRegiments(), sort);
}
std::vector<Ptr<IRegimentPresenter>> RegimentsController::GetPlayerLockedRegiments(bool sort) const {
    return Presenters(_model.GetLockedRegiments(), sort);
}
Ptr<IRegimentPresenter> RegimentsController::GetRegiment(const StatefulRegiment& regiment) const {
    return _model.GetRegimentPresenter(regiment.id);
}

std::vector<Ptr<IRegimentPresenter>>
RegimentsController::Presenters(const std::vector<Ptr<StatefulRegiment>>& regiments, bool sort) const {
    std::vector<Ptr<IRegimentPresenter>> presenters;
    for (const auto& regiment : regiments) presenters.push_back(GetRegiment(*regiment));
    if (sort) _presenters->Sort(presenters);
    return presenters;
}

void RegimentsController::PromoteRegiment(const std::string& regimentId, const std::vector<std::string>& upgradeIDs) {
    const auto promoted = _model.GetPlayerRegiment(regimentId);
    if (!promoted) throw GameError("The player has no regiment " + regimentId + " to promote");
    if (_promotions.Get(regimentId)) return;
    const auto promotion = Make<base::Object>();
    _promotions.Set(regimentId, promotion.Get());

    const auto onConfirmed = [this, promotion, regimentId, upgradeIDs, stars = promoted->StarLevel(),
                              strength = StrengthOf(_gameModel, regimentId)] {
        DebugLog::Info("Server confirms: unit promoted");
        _promotions.Remove(regimentId);
        // The upgrades must be applied only once: the diff may have contained them, and a reload may have rebuilt the
        // regiment from it.
        const auto regiment = _model.GetPlayerRegiment(regimentId);
        const auto state = _gameModel.User().State();
        const auto record = state->regiments.Get(regimentId);
        if (record && record->starLevel != stars + 1) {
            // Another device has promoted it further, or has used up its shards.
            LoadRegimentsFromUserState(*state, true);
        } else if (regiment && regiment->StarLevel() == stars) {
            regiment->IncreaseStarLevel();
            if (StrengthOf(_gameModel, regimentId) == strength)
                _upgrades.ApplyBonusUpgradesImmediately(regimentId, upgradeIDs);
            else
                _upgrades.OnBonusUpgradeApplied.Raise(regimentId, upgradeIDs);
        }
        _signalBus.Fire(RegimentPromotedSignal{regimentId});
    };
    _popupSender->SendWithDiff(Make<Network::PromoteRegiment>(IdentityPreferences::UserId(), regimentId), _gameModel,
                               Guard(this, onConfirmed));
}

}  // namespace Diza
