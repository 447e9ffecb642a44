#pragma once
#include "battle/ui/hud/IBattleHud.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "rules/logic/BaseDizaGame.h"

namespace BattleLogic {
class BaseUnit;
class IMetaGameUnitCollection;
struct IBattleDefinition;
}  // namespace BattleLogic

namespace Diza {

class BattleRunner;
class BattleTooltip;
struct BoardTooltip;
class CrushingVictoryWidget;
class IBattleRunnerView;
class IContextBattleHud;
class PlayerOwnedBattleHud;
class PlayerView;
class RegimentCoreGamePortraitWidget;
class RegimentXpCalculatorHelper;
class StartBattleButton;

enum class BuffTypes;

/// The overlay of a battle, and the only access to its parts. It never changes the battle, but reports the player's
/// decisions as events. The environment has no part of the HUD, so calls for its side or its units are ignored.
class BattleHud final : public engine::Component, public IBattleHud {
public:
    std::vector<Ref<PlayerOwnedBattleHud>> PlayerOwnedBattleHuds;  // by player index
    Ref<::Diza::StartBattleButton> StartBattleButton;
    Ref<engine::SceneObject> RetreatPopup;
    Ref<engine::UILabel> RetreatLabel;
    Ref<engine::UIButton> EndTurnActionsLeftButton, BackMenuButton, SurrenderButton, CrushingVictoryTurnsButton;
    std::vector<Ref<engine::SceneObject>> PlayerTurnIndicators;  // by player index
    Ref<engine::UILabel> EnemyPlayerName;
    Ref<engine::SceneObject> EnemyNamePlate;
    Ref<BattleTooltip> TerrainTooltip;
    Ref<::Diza::CrushingVictoryWidget> CrushingVictoryWidget;
    float AbilityBarLift = 0;  // raises the bars while the regiments to be placed take their usual place
    float PortraitsTop = 0;    // the distance of the first row of portraits from the top of the screen
    float TooltipDrop = 0;     // how far the terrain's tooltip hangs below the last row of the player's portraits

    Event<> OnStartBattle, OnBackMenu, OnSurrender, OnEndTurn, OnUnitInfoButtonPressed;
    Event<BattleLogic::IAbility&> OnAbilitySelected;
    Event<UnitView&> OnUnitPortraitSelected;
    Event<BattleLogic::BaseUnit&> OnArmySetupUnitPortraitSelected;

    /// All referenced arguments must outlive the HUD.
    void Init(const BattleLogic::IMetaGameUnitCollection& metaGameUnitCollection, IBattleRunnerView& battleRunnerView,
              IContextBattleHud& contextualHud, const BattleLogic::IBattleDefinition& battleDefinition,
              RegimentXpCalculatorHelper& experience, bool isFirstBattle, bool isFactionBattle, bool isRaidBattle);
    void InitPortraits(BattleRunner& runner, const std::vector<PlayerView*>& players);

    // Army setup
    void ShowUnitPlacementHud() override;
    void HideUnitPlacementHud() override;
    void SelecteUnitsSetupPortrait(const Ptr<IUnit>& unit) override;
    Link<BattleLogic::BaseUnit> GetSelectedUnitForPlayer(int playerIndex) const;
    void UpdateSetup(int playerIndex, BattleLogic::BaseUnit& unit);
    void HideSetupForPlayer(int playerIndex);
    void UnitPlacedOnBattlefield(const Ptr<IUnit>& unit);
    /// Called when a unit is taken back or dies. The view may be null.
    void UnitRemovedFromBattlefield(int playerIndex, const UnitView* unitView, BattleLogic::BaseUnit& unit);

    // Buttons
    void StartBattle();
    void EndTurn() { OnEndTurn.Raise(); }
    void BackMenu() { OnBackMenu.Raise(); }
    void Surrender() { OnSurrender.Raise(); }
    void OnStartBattleClicked() { StartBattle(); }
    void OnEndTurnButtonClicked() { EndTurn(); }
    void OnBackButtonClicked() { BackMenu(); }
    void OnSurrenderButtonClicked();
    void OnConfirmSurrenderClicked() { Surrender(); }
    void OnCancelSurrenderClicked() { RetreatPopup->SetActive(false); }

    // Turns
    void ChangeTurn(int playerIndex, bool isHuman);
    void StartChangeTurnAnimations(int playerIndex, bool isHuman);
    void HideTurnIndicator() override;
    void HideTurnIndicator(int playerIndex);
    void MarkAllPortraitsAsUnused();
    void MarkUnitAsUsed(const UnitView& unit);
    /// Lets the units of the waiting side glow as long as they can counter an attack.
    void Update3DBuffs();

    // Portraits
    /// The share of the screen's height down to the last row of this many portraits.
    float ShareOfScreen(int portraits) const;
    void SelectUnitPortrait(const Ptr<IUnit>& unit) override;
    void DeselectUnitPortrait(const Ptr<IUnit>& unit) override;
    void DeselectAllUnitPortraits() override;
    void DeselectUnitPortraitsOfPlayer(BattleLogic::BaseDizaPlayer& player) override;
    void UpdateUnitPortrait(const UnitView& unit, int size, float damageMeter);
    /// The unit may be null.
    void UpdateBuffs(const UnitView* unit, const std::vector<BuffTypes>& currentBuffs);
    void ShowBuff(const UnitView& unit, BuffTypes buff, bool doShow);
    void ShowImpale(const Ptr<IUnit>& unit);
    void UnitKilled(int playerIndex);

    // Ability bars and their info popups
    void ShowAbilityBar(const Ptr<IUnit>& unit, bool showPassives) override;
    void HideAbilityBar(BattleLogic::BaseDizaPlayer& player) override;
    void SetActiveAbilityOfBar(BattleLogic::IAbility& ability, BattleLogic::BaseDizaPlayer& player) override;
    void ShowInfoPopup(const Ptr<IUnit>& unit) override;
    bool IsInfoPopupActive(BattleLogic::BaseDizaPlayer& player) override;
    void HideInfoPopup(BattleLogic::BaseDizaPlayer& owner) override;
    void HideInfoPopups() override;
    void RefreshInfoPopups() override;

    void ShowTerrainTooltip(BattleLogic::ITile& tile) override;
    void ShowEnvironmentUnitToolTip(const Ptr<IUnit>& unit) override;

    /// Hides the HUD after a short delay, or at once after a surrender.
    void BattleOver(BattleLogic::GameEndReason result);
    void ShowVictoryConditionsResult() override;

    void OnCreated() override;

    FIELDS(PlayerOwnedBattleHuds, StartBattleButton, RetreatPopup, RetreatLabel, EndTurnActionsLeftButton,
           BackMenuButton, SurrenderButton, CrushingVictoryTurnsButton, PlayerTurnIndicators, EnemyPlayerName,
           EnemyNamePlate, TerrainTooltip, CrushingVictoryWidget, AbilityBarLift, PortraitsTop, TooltipDrop)
    ACTIONS(OnStartBattleClicked, OnEndTurnButtonClicked, OnBackButtonClicked, OnSurrenderButtonClicked,
            OnConfirmSurrenderClicked, OnCancelSurrenderClicked)

private:
    /// Returns -1 for null.
    int IndexOf(Link<BattleLogic::BaseDizaPlayer> player) const;
    // These functions return null for the environment.
    PlayerOwnedBattleHud* HudAt(int playerIndex) const;
    PlayerOwnedBattleHud* HudOf(Link<BattleLogic::BaseDizaPlayer> player) const { return HudAt(IndexOf(player)); }
    PlayerOwnedBattleHud* HudOf(const Ptr<IUnit>& unit) const;
    RegimentCoreGamePortraitWidget* PortraitOf(const UnitView* unit) const;

    float HeightOfPortraits(int count) const;
    void UpdatePreparation();
    void ShowTooltip(const std::optional<BoardTooltip>& tip);
    void HandleOnAbilitySelected(BattleLogic::IAbility& ability, int playerIndex);
    void HandleOnUnitInfoButtonPressed() { OnUnitInfoButtonPressed.Raise(); }
    void HandleOnUnitPortraitSelected(UnitView& unit) { OnUnitPortraitSelected.Raise(unit); }
    void HandleOnArmySetupUnitPortraitSelected(BattleLogic::BaseUnit& unit) {
        OnArmySetupUnitPortraitSelected.Raise(unit);
    }
    engine::Routine HideAfter(float seconds);

    Ref<IContextBattleHud> _contextualHud;
    Ref<IBattleRunnerView> _battleRunnerView;
    Link<const BattleLogic::IBattleDefinition> _battleDefinition;
    Ref<RegimentXpCalculatorHelper> _experience;
    bool _isFirstBattle = false;
};

}  // namespace Diza

DESCRIBED_ONCE(Diza::BattleHud)
