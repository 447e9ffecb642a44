#pragma once
#include "battle/ui/portraits/BuffDisplay.h"
#include "engine/animation/Tween.h"
#include "ui/cards/portraits/portraitHolders.h"

namespace Diza {

/// The portrait of a unit on the board, in its side's row of the HUD.
class RegimentCoreGamePortraitWidget final : public ARegimentPortraitWidgetWrapper {
public:
    Ref<::Diza::BuffDisplay> BuffDisplay;
    Ref<engine::Tween> PortraitDiePositionTween, PortraitDieRotationTween;

    /// Gives the portrait the look of an enemy for every index except 0.
    void SetPlayerIndex(int playerIndex);
    void ShowAsUsed() { _portrait->Disable(); }
    void ShowAsUnused() { _portrait->Enable(); }
    /// Shows the new number. At 0 the portrait falls off the screen.
    void UpdateStackSize(int stackSize);
    void ShowBuff(BuffTypes buff, bool doShow) { BuffDisplay->ShowBuff(buff, doShow); }
    void HideAllBuffs() { BuffDisplay->HideAll(); }
    void ShowImpale() { BuffDisplay->ShowImpale(true); }

    FIELDS_OF(ARegimentPortraitWidgetWrapper, BuffDisplay, PortraitDiePositionTween, PortraitDieRotationTween)
};

/// The portrait of a regiment to be placed. Tutorials find it by the name "PortraitButton_" and the regiment's id.
class RegimentArmySetupPortraitWidget final : public ARegimentPortraitWidgetWrapper {
public:
    void Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
              std::string category = {}) override;
    void ShowAsDisabled() { _portrait->Disable(); }
    void ShowAsEnabled() { _portrait->Enable(); }
    void MarkAsPlacedOnBattlefield(bool isPlaced);

    /// Returns true if the regiment has soldiers and is not on an expedition.
    bool CanFight() const;
    bool IsPlaceable() const { return !_isPlacedOnBattlefield && CanFight(); }

private:
    bool _isPlacedOnBattlefield = false;
};

}  // namespace Diza
