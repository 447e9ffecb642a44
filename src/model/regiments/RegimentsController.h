#pragma once
#include "engine/container/Container.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class IRegimentPresenter;
class IRegimentPresenterFactory;
class ItemsController;
class IWriteableRegimentsModel;
class RegimentUpgradesController;
class StatefulRegiment;
struct ParsedConfigFile;
struct ParsedRegimentXPConversionRate;
struct ParsedUserState;
struct RegimentsXPConversionRate;

/// Feeds the regiments model, hands out presenters of regiments, and promotes them.
class RegimentsController final : public base::Object {
public:
    RegimentsController(RegimentUpgradesController& upgrades, IWriteableRegimentsModel& model, GameModel& gameModel,
                        engine::SignalBus& signalBus, ItemsController& items,
                        engine::Lazy<INetworkPopupSender> popupSender,
                        engine::Lazy<IRegimentPresenterFactory> presenters);

    void Init(const ParsedRegimentXPConversionRate& xpRecord);
    void LoadRegimentsFromConfig(const ParsedConfigFile& configFile);
    void LoadRegimentsFromUserState(const ParsedUserState& userState, bool fullStateReload);
    void LoadLockedRegiments(const ParsedUserState& userState);

    /// Null before Init.
    const Ptr<RegimentsXPConversionRate>& RegimentXpConfig() const { return _regimentXpConfig; }
    std::vector<Ptr<IRegimentPresenter>> GetPlayerOwnedRegiments(bool sort) const;
    std::vector<Ptr<IRegimentPresenter>> GetPlayerLockedRegiments(bool sort) const;
    Ptr<IRegimentPresenter> GetRegiment(const StatefulRegiment& regiment) const;

    /// `upgradeIDs` are the upgrades of the next star level. The regiment changes once the server has confirmed; until
    /// then, further calls for it are ignored.
    void PromoteRegiment(const std::string& regimentId, const std::vector<std::string>& upgradeIDs);

    /// The argument is the regiment's id.
    Event<const std::string&> OnPurchasedRegiment;
    void HandleOnPurchasedRegiment(const std::string& id) const { OnPurchasedRegiment.Raise(id); }

private:
    std::vector<Ptr<IRegimentPresenter>> Presenters(const std::vector<Ptr<StatefulRegiment>>& regiments,
                                                    bool sort) const;

    RegimentUpgradesController& _upgrades;
    IWriteableRegimentsModel& _model;
    GameModel& _gameModel;
    engine::SignalBus& _signalBus;
    ItemsController& _items;
    engine::Lazy<INetworkPopupSender> _popupSender;
    engine::Lazy<IRegimentPresenterFactory> _presenters;
    Ptr<RegimentsXPConversionRate> _regimentXpConfig;
    OrderedMap<std::string, Ref<base::Object>> _promotions;  // by regiment; each lives as long as its request
};

}  // namespace Diza
