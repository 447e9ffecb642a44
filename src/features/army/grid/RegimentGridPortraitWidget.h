#pragma once
#include "engine/ui/UIButton.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"

namespace Diza {

class IAutoFitTooltipManager;
class IFactionService;
class IFeatureController;
class MasterAssetSettings;

/// The card of a regiment that is announced but not available yet.
class RegimentPlaceholderPortraitWidget final : public UIWidget<RegimentPlaceholderPortraitWidget> {
public:
    Ptr<IRegimentPresenter> Regiment;
    Ref<engine::UISprite> RegimentIconSprite, RegimentBannerSprite;
    Ref<engine::SceneObject> PlaceholderKnownState, PlaceholderUnknownState;

    void Show(Ptr<IRegimentPresenter> regiment);

    FIELDS_OF(DizaUIWidget, RegimentIconSprite, RegimentBannerSprite, PlaceholderKnownState, PlaceholderUnknownState)
    ACTIONS(HandleOnClicked)
};

/// One cell of the army camp: a regiment's card with its name and the badge of its faction.
class RegimentGridPortraitWidget final : public DizaUIWidget,
                                         public IWidgetClickObserver<RegimentPortraitWidget>,
                                         public IWidgetClickObserver<RegimentPlaceholderPortraitWidget> {
public:
    using TapCallback = std::function<void(Ptr<IRegimentPresenter>)>;

    Ref<engine::UIWidget> Widget;
    Ref<engine::UILabel> NameLabel;
    Ref<engine::SceneObject> RegimentPortraitContainer;

    void Init(TapCallback onRegimentTappedCallback) { _onRegimentTappedCallback = std::move(onRegimentTappedCallback); }
    /// Without a tooltip manager, the previous one is kept.
    void Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
              Ref<IAutoFitTooltipManager> tooltipManager);
    /// Keeps the card if it shows the same regiment.
    void Reload(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions);
    void ReloadPortrait(const Ptr<IRegimentPresenter>& regiment, RegimentDisplayOptions displayOptions);

    void HandleOnClicked(RegimentPortraitWidget& portrait) override;
    void HandleOnClicked(RegimentPlaceholderPortraitWidget& placeholder) override;
    /// A tap beside the card, such as on the name.
    void OnCellClicked() { CallIfSet(_onRegimentTappedCallback, _regiment); }
    void Dispose() override;
    void OnDisabled() override;

    FIELDS_OF(DizaUIWidget, Widget, NameLabel, RegimentPortraitContainer, _factionIcon, _factionBackground,
              _factionButton)
    ACTIONS(OnCellClicked)

private:
    void ShowNameAndFaction(const IRegimentPresenter& regiment);
    void LoadPortrait(const Ptr<IRegimentPresenter>& regiment, RegimentDisplayOptions displayOptions);

    engine::Service<IFactionService> _factions{this};
    engine::Service<IFeatureController> _features{this};
    engine::Service<MasterAssetSettings> _settings{this};
    Ref<engine::UISprite> _factionIcon, _factionBackground;  // the icon's parent is the badge
    Ref<engine::UIButton> _factionButton;

    Ref<DizaUIWidget> _currentWidget;
    TapCallback _onRegimentTappedCallback;
    Ptr<IRegimentPresenter> _regiment;
    Ref<IAutoFitTooltipManager> _tooltipManager;
};

}  // namespace Diza
