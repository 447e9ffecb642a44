#pragma once
#include "battle/ui/hud/IContextBattleHud.h"
#include "engine/ui/UILabel.h"

namespace Diza {

class APlayableMission;
class IDeviceInformationService;

/// The HUD for battles of a mission: the opponent's name, the number of placed units and the crushing victory.
class GameflowBattleHud final : public TessanContextBattleHud {
public:
    Ref<engine::UILabel> MapNameLabel, PreparationLabel;
    Ref<engine::SceneObject> PreparationBackground;

    void Inject(Ptr<APlayableMission> activeMission);

    void Setup(BattleResultsInfo& info, Ref<CrushingVictoryWidget> crushingVictoryWidget) override;
    void SetUnitsConstraints(int playerIndex, int min, int max) override;
    void StartBattle() override;
    void UnitPlaced(int playerIndex) override { Count(playerIndex, 1); }
    void UnitRemoved(int playerIndex) override { Count(playerIndex, -1); }
    void UnitKilled(int playerIndex) override;
    std::string GetRetreatDescription() const override;
    void ChangeTurn(int playerIndex, bool isHuman) override;
    void ShowVictoryConditionsResult() override;
    BattleStartState GetStartState() const override;
    engine::SceneObject* GetCrushingVictoryObject() const override;

    FIELDS_OF(TessanContextBattleHud, MapNameLabel, PreparationLabel, PreparationBackground)

private:
    struct UnitsConstraints {
        int Min = 0;
        int Max = 0;
        int Current = 0;
    };

    void Count(int playerIndex, int change);
    void UpdatePreparation();

    engine::Service<IDeviceInformationService> _device{this};
    Ptr<APlayableMission> _activeMission;
    Ref<BattleResultsInfo> _resultsInfo;
    Ref<CrushingVictoryWidget> _crushingVictoryWidget;
    OrderedMap<int, UnitsConstraints> _unitsConstraintsPerPlayer;
};

/// The HUD for battles outside the game flow. They can start as soon as each side has a unit.
class StandaloneBattleHud final : public TessanContextBattleHud {
public:
    void Setup(BattleResultsInfo&, Ref<CrushingVictoryWidget>) override { _unitsPerPlayer.Clear(); }
    void SetUnitsConstraints(int playerIndex, int, int) override { _unitsPerPlayer.Set(playerIndex, 0); }
    void StartBattle() override {}
    void UnitPlaced(int playerIndex) override { ++_unitsPerPlayer.At(playerIndex); }
    void UnitRemoved(int playerIndex) override { --_unitsPerPlayer.At(playerIndex); }
    void UnitKilled(int) override {}
    std::string GetRetreatDescription() const override { return "Retreat_Description"; }
    void ChangeTurn(int, bool) override {}
    void ShowVictoryConditionsResult() override {}
    BattleStartState GetStartState() const override;
    engine::SceneObject* GetCrushingVictoryObject() const override { return nullptr; }

private:
    OrderedMap<int, int> _unitsPerPlayer;
};

}  // namespace Diza
