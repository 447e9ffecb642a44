#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "features/factions/screens/FactionIconViewExtensions.h"
#include "features/factions/tavern/FactionTavernDataProvider.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class MasterAssetSettings;

struct TavernRegimentTap {
    Ptr<IRegimentPresenter> regiment;
    bool isPurchasable = false;
    const engine::Transform& portrait;
};

/// Shows the faction of one day with its progress, and either its regiments or its description.
class FactionTavernInfoView final : public engine::Component,
                                    public IView<FactionTavernInfoViewData>,
                                    public IUITableViewCell,
                                    public IFactionButtonView,
                                    public IWidgetClickObserver<RegimentPortraitWidget> {
public:
    Event<const TavernRegimentTap&> OnRegimentClicked;

    void Initialize(FactionTavernInfoViewData data) override;
    void OnInfoToggleClicked() { ShowRegiments(!_showRegiments); }

    engine::Transform& Transform() const override { return Component::Transform(); }
    std::string ReuseIdentifier() const override { return std::to_string(viewData.ScheduleIndex); }
    engine::UIWidget* Widget() const override { return widget.Get(); }
    engine::UISprite& FactionBanner() const override { return *_factionBanner; }
    engine::UISprite& FactionBannerBackground() const override { return *_factionBannerBackground; }
    engine::UIButton& FactionButton() const override { return *_infoButton; }
    engine::UISprite* FactionProgressBar() const override { return _progressFill.Get(); }
    void HandleOnClicked(RegimentPortraitWidget& portrait) override;

    void OnDisabled() override { ShowRegiments(true); }

    FIELDS(widget, _infoButton, _factionBanner, _factionBannerBackground, _factionName, _factionInfoText, _regimentGrid,
           _dayInfoLabel, _progressLabel, _progressFill, _progressBar)
    ACTIONS(OnInfoToggleClicked)

private:
    void ShowRegiments(bool show);
    void UpdatePortraits();

    engine::Service<MasterAssetSettings> _settings{this};
    Ref<engine::UIWidget> widget;
    Ref<engine::UIButton> _infoButton;
    Ref<engine::UISprite> _factionBanner, _factionBannerBackground, _progressFill;
    Ref<engine::UILabel> _factionName, _factionInfoText, _progressLabel;
    Ref<engine::UILabel> _dayInfoLabel;  // may be null
    Ref<engine::UIGrid> _regimentGrid;
    Ref<engine::UIProgressBar> _progressBar;

    std::vector<Ref<RegimentPortraitWidget>> playerRegiments;
    FactionTavernInfoViewData viewData;
    bool _showRegiments = true;
};

}  // namespace Diza
