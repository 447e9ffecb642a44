#pragma once
#include "base/Object.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

class GameModel;
class IRegimentsModel;
class ISupplyController;
class MetaDataController;
class IWorldMap;

/// The data of the player that is part of every analytics event.
class IGlobalParametersTrackingData {
public:
    virtual ~IGlobalParametersTrackingData() = default;

    /// Returns the total score of the five strongest regiments, or 0 if it is unknown.
    virtual int ArmyScore() const = 0;
    virtual int BattleCount() const = 0;
    virtual int HardCurrency() const = 0;
    virtual int SoftCurrency() const = 0;
    virtual int AvailableBattles(std::string_view battleType, bool onlyReachable) const = 0;
    /// Returns the language that the server has selected, or an empty string without a session.
    virtual std::string MatchedLocale() const = 0;
};

/// Reads the current value on each call.
class SelfUpdatingGlobalParametersTrackingData final : public Object, public IGlobalParametersTrackingData {
public:
    SelfUpdatingGlobalParametersTrackingData(MetaDataController& metaData, ISupplyController& supplies,
                                             IWorldMap& worldMap, GameModel& gameModel, IRegimentsModel& regiments)
        : _metaData(metaData), _supplies(supplies), _worldMap(worldMap), _gameModel(gameModel), _regiments(regiments) {}

    int ArmyScore() const override;
    int BattleCount() const override;
    int HardCurrency() const override;
    int SoftCurrency() const override;
    int AvailableBattles(std::string_view battleType, bool onlyReachable) const override;
    std::string MatchedLocale() const override;

private:
    MetaDataController& _metaData;
    ISupplyController& _supplies;
    IWorldMap& _worldMap;
    GameModel& _gameModel;
    IRegimentsModel& _regiments;
};

}  // namespace Diza
