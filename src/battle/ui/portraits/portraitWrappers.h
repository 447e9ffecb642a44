#pragma once
#include "battle/ui/portraits/BuffDisplay.h"
#include "engine/animation/Tween.h"
#include "features/army/widgets/portraits/RegimentPortraitWidget.h"

namespace Diza {

class ITooltipManager;

/// Holds a regiment's portrait, and passes its taps on.
class ARegimentPortraitWidgetWrapper : public engine::Component, public IWidgetClickObserver<RegimentPortraitWidget> {
public:
    Ref<engine::SceneObject> Container;
    int AmountFontSize = 0;  // for a portrait that is scaled down; 0 keeps its own
    Ptr<IRegimentPresenter> Regiment;
    std::string Category;
    Event<const Ptr<IRegimentPresenter>&> OnPortraitClicked;

    /// With a new portrait each time.
    virtual void Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
                      std::string category = {});
    /// Nothing without a UnitViewStackSizeAnimator on this object.
    void AnimateStackSize(int newStackSize);
    void ShowAsSelected() { _portrait->Select(); }
    void ShowAsDeselected() { _portrait->Deselect(); }

    void HandleOnClicked(RegimentPortraitWidget& widget) override { OnPortraitClicked.Raise(widget.Regiment); }

    FIELDS(Container, AmountFontSize)

protected:
    virtual bool UpdateBorderOnInit() const { return false; }

    Ref<RegimentPortraitWidget> _portrait;
};

/// A unit on the board, in its side's row of the HUD.
class RegimentCoreGamePortraitWidget final : public ARegimentPortraitWidgetWrapper {
public:
    Ref<::Diza::BuffDisplay> BuffDisplay;
    Ref<engine::Tween> PortraitDiePositionTween, PortraitDieRotationTween;

    /// All but player 0 are mirrored, on the enemy's ground.
    void SetPlayerIndex(int playerIndex);
    void ShowAsUsed() { _portrait->Disable(); }
    void ShowAsUnused() { _portrait->Enable(); }
    /// Without soldiers it falls away.
    void UpdateStackSize(int stackSize);
    void ShowBuff(BuffTypes buff, bool doShow) { BuffDisplay->ShowBuff(buff, doShow); }
    void HideAllBuffs() { BuffDisplay->HideAll(); }
    void ShowImpale() { BuffDisplay->ShowImpale(true); }

    FIELDS_OF(ARegimentPortraitWidgetWrapper, BuffDisplay, PortraitDiePositionTween, PortraitDieRotationTween)
};

/// A regiment to be placed. Tutorials find it as "PortraitButton_" and its id.
class RegimentArmySetupPortraitWidget final : public ARegimentPortraitWidgetWrapper {
public:
    void Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
              std::string category = {}) override;
    void ShowAsDisabled() { _portrait->Disable(); }
    void ShowAsEnabled() { _portrait->Enable(); }
    void MarkAsPlacedOnBattlefield(bool isPlaced);

    /// It has soldiers, and is not on an expedition.
    bool CanFight() const;
    bool IsPlaceable() const { return !_isPlacedOnBattlefield && CanFight(); }

private:
    bool _isPlacedOnBattlefield = false;
};

/// A regiment as a reward: a tap opens its tooltip.
class RegimentRewardPortraitWidget final : public ARegimentPortraitWidgetWrapper {
public:
    void Init(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    void HandleOnClicked(RegimentPortraitWidget& widget) override;

private:
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
