#include "features/army/grid/RegimentGridPortraitWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/RegimentGridSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIAtlas.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "meta/contracts/IFactionService.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

void RegimentPlaceholderPortraitWidget::Show(Ptr<IRegimentPresenter> regiment) {
    Regiment = std::move(regiment);
    const bool isKnown = Regiment->State() != RegimentState::UnknownRegimentPlaceholder;
    PlaceholderKnownState->SetActive(isKnown);
    PlaceholderUnknownState->SetActive(!isKnown);

    engine::UISprite& picture = isKnown ? *RegimentIconSprite : *RegimentBannerSprite;
    picture.SetAtlas(UiUtils::ResourcesManager().Load<engine::UIAtlas>(isKnown ? Regiment->PortraitAtlasPathGrey()
                                                                               : Regiment->PortraitAtlasPath()));
    picture.SetSpriteName(Regiment->PortraitIcon());
}

void RegimentGridPortraitWidget::Show(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions,
                                      Ref<IAutoFitTooltipManager> tooltipManager) {
    if (tooltipManager) _tooltipManager = std::move(tooltipManager);
    ShowNameAndFaction(*regiment);
    LoadPortrait(regiment, displayOptions);
    _regiment = std::move(regiment);
}

void RegimentGridPortraitWidget::Reload(Ptr<IRegimentPresenter> regiment, RegimentDisplayOptions displayOptions) {
    if (_regiment && _regiment->Id() == regiment->Id()) return ReloadPortrait(regiment, displayOptions);
    Show(std::move(regiment), displayOptions, nullptr);
}

void RegimentGridPortraitWidget::ReloadPortrait(const Ptr<IRegimentPresenter>& regiment,
                                                RegimentDisplayOptions displayOptions) {
    _regiment = regiment;
    if (const auto portrait = _currentWidget.As<RegimentPortraitWidget>()) {
        portrait->Show(regiment, displayOptions);
        portrait->RegisterClickObserver(*this);
    } else if (const auto placeholder = _currentWidget.As<RegimentPlaceholderPortraitWidget>()) {
        ShowNameAndFaction(*regiment);
        placeholder->Show(regiment);
    }
}

void RegimentGridPortraitWidget::LoadPortrait(const Ptr<IRegimentPresenter>& regiment,
                                              RegimentDisplayOptions displayOptions) {
    if (_currentWidget) _currentWidget->Dispose();
    IResourcesManager& resources = UiUtils::ResourcesManager();
    const RegimentState state = regiment->State();
    if (state == RegimentState::KnownRegimentPlaceholder || state == RegimentState::UnknownRegimentPlaceholder) {
        const auto placeholder = resources.CreateInstanceFromPath<RegimentPlaceholderPortraitWidget>(
            UiUtils::Templates().REGIMENT_GRID_COMING_SOON_PORTRAIT_WIDGET, RegimentPortraitContainer, Vec3());
        placeholder->Show(regiment);
        placeholder->RegisterClickObserver(*this);
        _currentWidget = placeholder;
    } else {
        const auto portrait = resources.GetInstance<RegimentPortraitWidget>(RegimentPortraitContainer, Vec3());
        const auto& settings = *_settings->RegimentGridAssetSettings;
        portrait->Show(regiment, displayOptions, false, settings.HasEffect(regiment->Id()));
        portrait->RegisterClickObserver(*this);
        _currentWidget = portrait;
    }
    _currentWidget->Object().SetName("grid_" + regiment->Id());
}

void RegimentGridPortraitWidget::ShowNameAndFaction(const IRegimentPresenter& regiment) {
    NameLabel->SetText(Localized(regiment.Name()));

    const FactionId faction = _factions->GetFactionFromRegimentId(regiment.Id());
    const bool hasBadge = faction != FactionId::None && _features->IsFeatureUnlocked(FeatureType::Factions);
    _factionIcon->Object().Parent()->SetActive(hasBadge);
    if (!hasBadge) return;

    _factionIcon->SetSpriteName(Format("{0}", {faction}));
    _factionBackground->SetColor(_settings->FactionAssetSettings->GetFactionColor(faction));
    _factionButton->clicks.Replace(this, [this, faction] {
        if (_tooltipManager)
            _tooltipManager->CreateTooltip<std::string, PlainTextTooltipWidget>(
                Localized(Format("faction_name_{0}", {faction})), _factionButton->Transform());
    });
}

void RegimentGridPortraitWidget::HandleOnClicked(RegimentPortraitWidget& portrait) {
    CallIfSet(_onRegimentTappedCallback, portrait.Regiment);
}
void RegimentGridPortraitWidget::HandleOnClicked(RegimentPlaceholderPortraitWidget& placeholder) {
    CallIfSet(_onRegimentTappedCallback, placeholder.Regiment);
}

void RegimentGridPortraitWidget::Dispose() {
    _regiment = nullptr;
    DizaUIWidget::Dispose();
}

void RegimentGridPortraitWidget::OnDisabled() {
    if (_tooltipManager) _tooltipManager->HideCurrentTooltip();
}

}  // namespace Diza
