#pragma once
#include "battle/runner/context/IMetaGameBattleContext.h"
#include "engine/scene/Component.h"

namespace Diza {

class BattleResultsInfo;
class CrushingVictoryWidget;

/// Tells whether enough units are placed to start the battle.
enum class BattleStartState { Invalid, Partial, Full };

/// The part of the HUD that depends on how the battle was started.
class IContextBattleHud {
public:
    virtual ~IContextBattleHud() = default;

    /// The widget may be null.
    virtual void Setup(BattleResultsInfo& info, Ref<CrushingVictoryWidget> crushingVictoryWidget) = 0;
    /// Must be called for player 0 first.
    virtual void SetUnitsConstraints(int playerIndex, int min, int max) = 0;
    virtual void StartBattle() = 0;
    virtual void UnitPlaced(int playerIndex) = 0;
    virtual void UnitRemoved(int playerIndex) = 0;
    virtual void UnitKilled(int playerIndex) = 0;
    /// Returns a text key.
    virtual std::string GetRetreatDescription() const = 0;
    virtual void ChangeTurn(int playerIndex, bool isHuman) = 0;
    virtual void ShowVictoryConditionsResult() = 0;
    virtual BattleStartState GetStartState() const = 0;
    /// May return null.
    virtual engine::SceneObject* GetCrushingVictoryObject() const = 0;
    virtual ContextualPlayerInfo GetPlayerInfo(int playerIndex) const = 0;
};

/// The base class of contextual HUDs, under which they are bound in a battle's container.
class TessanContextBattleHud : public engine::Component, public IContextBattleHud {
public:
    std::string Player1Name = "Friendly Player";
    std::string Player2Name = "Enemy Player";

    ContextualPlayerInfo GetPlayerInfo(int playerIndex) const override {
        return {playerIndex == 0 ? Player1Name : Player2Name};
    }

    FIELDS(Player1Name, Player2Name)
};

}  // namespace Diza
