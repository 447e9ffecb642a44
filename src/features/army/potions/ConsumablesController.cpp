#include "features/army/potions/ConsumablesController.h"
#include "base/format.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/lookups.h"
#include "frame/tracking/ITrackingController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/player/IResourceController.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/armyRequests.h"
#include "ui/presenters/items/ConsumablePresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

std::vector<Ptr<ParsedConsumableConfig>> ConsumablesController::GetConsumableConfigsFor(ConsumableType type) const {
    if (!HasName(type))
        throw GameError(
            Format("ConsumablesController::GetConsumableConfigsFor: Invalid type {0}", {static_cast<int>(type)}));
    const ParsedConfigFile& config = *_gameModel.Config().ConfigFile();
    std::vector<Ptr<ParsedConsumableConfig>> entries;
    if (type != ConsumableType::Scroll) entries = config.consumables;
    if (type != ConsumableType::Potion)
        entries.insert(entries.end(), config.boosterScrolls.begin(), config.boosterScrolls.end());
    return entries;
}

Ptr<ParsedConsumableConfig> ConsumablesController::FindConsumableInConfig(const std::string& id, ConsumableType type,
                                                                          bool log) const {
    const auto config = FirstWith(GetConsumableConfigsFor(type), &ParsedConsumableConfig::id, id);
    if (!config && log)
        Report(Format("ConsumablesController::FindConsumableInConfig: A consumable config with the id: {0} for type "
                      "'{1}' could not be found",
                      {id, type}));
    return config;
}

ConsumableType ConsumablesController::GetConcreteTypeForConsumable(const std::string& id, ConsumableType type,
                                                                   bool log) const {
    if (type != ConsumableType::All) return type;
    for (const ConsumableType concrete : {ConsumableType::Potion, ConsumableType::Scroll})
        if (FindConsumableInConfig(id, concrete, false)) return concrete;
    if (log)
        Report("ConsumablesController::GetConcreteTypeForConsumable: A consumable config with the id: " + id +
               "could not be found for any consumable type");
    return ConsumableType::All;
}

Ptr<ParsedConsumableInventory> ConsumablesController::FindConsumableInInventory(const std::string& id) const {
    const auto user = _gameModel.User().State();
    return user && user->inventory ? FirstWith(user->inventory->consumables, &ParsedConsumableInventory::id, id)
                                   : nullptr;
}

bool ConsumablesController::HasConsumable(ConsumableType type) const {
    return AnyOf(GetConsumableConfigsFor(type), [this](const ParsedConsumableConfig& config) {
        const auto stock = FindConsumableInInventory(config.id);
        return stock && stock->amount != 0;
    });
}

Ptr<IConsumablePresenter> ConsumablesController::GetConsumable(const std::string& id, ConsumableType type) const {
    return Present(id, type, FindConsumableInInventory(id));
}

Ptr<IConsumablePresenter> ConsumablesController::GetConsumable(const std::string& id, ConsumableType type,
                                                               int amount) const {
    return Present(id, type, Make<ParsedConsumableInventory>(ParsedConsumableInventory{id, amount, {}}));
}

std::vector<Ptr<IConsumablePresenter>> ConsumablesController::GetConsumables(ConsumableType type) const {
    std::vector<Ptr<IConsumablePresenter>> presenters;
    for (const auto& config : GetConsumableConfigsFor(type)) presenters.push_back(GetConsumable(config->id, type));
    return presenters;
}

Ptr<IConsumablePresenter> ConsumablesController::Present(const std::string& id, ConsumableType type,
                                                         Ptr<ParsedConsumableInventory> stock) const {
    return Make<ConsumablePresenter>(std::move(stock), FindConsumableInConfig(id, type),
                                     GetConcreteTypeForConsumable(id, type, false),
                                     _resourceController.GetDustCostPresenter(id));
}

void ConsumablesController::ApplyPotion(const Ptr<IRegimentPresenter>& regiment, const std::string& potionId,
                                        std::function<void()> onSuccess, std::function<void()> onRefused) {
    Apply(Make<Network::ApplyConsumable>(IdentityPreferences::UserId(), regiment->Id(), potionId), regiment,
          {{potionId, 1}}, std::move(onSuccess), std::move(onRefused));
}

void ConsumablesController::ApplyPotionsForLevel(const Ptr<IRegimentPresenter>& regiment,
                                                 const OrderedMap<std::string, int>& potions,
                                                 std::function<void()> onSuccess, std::function<void()> onRefused) {
    const auto payload = Make<ApplyConsumableForLevelPayload>(ApplyConsumableForLevelPayload{regiment->Id(), potions});
    Apply(Make<Network::ApplyConsumableForLevel>(IdentityPreferences::UserId(), payload), regiment, potions,
          std::move(onSuccess), std::move(onRefused));
}

void ConsumablesController::Apply(Ptr<IDizaMessage> request, const Ptr<IRegimentPresenter>& regiment,
                                  const OrderedMap<std::string, int>& potions, std::function<void()> onSuccess,
                                  std::function<void()> onRefused) {
    for (const auto& [id, count] : potions)
        if (const auto stock = FindConsumableInInventory(id)) stock->amount -= count;
    const auto onApplied = [this, regiment, rank = regiment->Level(), xp = regiment->CurrentXP(), onSuccess] {
        if (regiment->Level() > rank)
            _tracking->createRankUpCall(regiment->Id(), regiment->CurrentXP() - xp, RankUpXPSource::potion)->send();
        if (onSuccess) onSuccess();
    };
    _sender->SendWithDiff(std::move(request), _gameModel, Guard(this, onApplied), INetworkPopupSender::TimeOut,
                          [onRefused](const BackendException&) {
                              if (onRefused) onRefused();
                              return false;
                          });
}

void ConsumablesController::Report(const std::string& message) const {
    const auto instance = static_cast<int>(std::hash<const void*>()(this) & INT32_MAX);
    _crashlytics->RecordException("[Config]" + std::to_string(instance), message);
}

}  // namespace Diza
