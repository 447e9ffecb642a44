#pragma once
#include "ui/cards/portraits/RegimentPortraitWidget.h"

namespace Diza {

class ITooltipManager;

/// Animates the number of soldiers on a portrait.
class IPortraitStackSize {
public:
    virtual ~IPortraitStackSize() = default;
    virtual void StartAt(int stackSize, engine::UILabel& label) = 0;
    virtual void ChangeTo(int stackSize) = 0;
};

/// Creates a regiment's portrait and forwards its taps.
class ARegimentPortraitWidgetWrapper : public engine::Component, public IWidgetClickObserver<RegimentPortraitWidget> {
public:
    Ref<engine::SceneObject> Container;
    int AmountFontSize = 0;  // for scaled portraits; 0 keeps the portrait's own size
    Ptr<IRegimentPresenter> Regiment;
    std::string Category;
    Event<const Ptr<IRegimentPresenter>&> OnPortraitClicked;

    /// Replaces the portrait by a new one.
    virtual void Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
                      std::string category = {});
    /// Does nothing without an IPortraitStackSize on this object.
    void AnimateStackSize(int newStackSize);
    void ShowAsSelected() { _portrait->Select(); }
    void ShowAsDeselected() { _portrait->Deselect(); }

    void HandleOnClicked(RegimentPortraitWidget& widget) override { OnPortraitClicked.Raise(widget.Regiment); }

    FIELDS(Container, AmountFontSize)

protected:
    virtual bool UpdateBorderOnInit() const { return false; }

    Ref<RegimentPortraitWidget> _portrait;
};

/// The portrait of a regiment that is a reward. A tap opens its tooltip.
class RegimentRewardPortraitWidget final : public ARegimentPortraitWidgetWrapper {
public:
    void Init(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    void HandleOnClicked(RegimentPortraitWidget& widget) override;

private:
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
