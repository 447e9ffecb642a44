#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UISprite.h"
#include "features/factions/campaigns/CampaignStageView.h"
#include "features/factions/map/factionMapViewData.h"

namespace Diza {

/// A stage of a faction's campaign with its banner and medal. A locked stage is grey, but it can be selected.
class FactionStageView final : public CampaignStageView {
public:
    FactionStageCompletionStatus CompletionStatus = FactionStageCompletionStatus::None;
    bool Unlocked = false;

    void Initialize(Ptr<CampaignStageViewData> stageViewData) override;
    void SetSelectionState(bool state);
    void OnFactionStageSelected() { OnStageSelected(stageId); }

    FIELDS_OF(CampaignStageView, _factionBanner, _factionBannerBackground, _progressBronze, _progressSilver,
              _progressGold, _progressLocked, _swordIcons, _selectedScaleTween, _selectedColorTween)
    ACTIONS(OnFactionStageSelected)

private:
    // Any of these sprites may be null.
    Ref<engine::UISprite> _factionBanner, _factionBannerBackground;
    Ref<engine::UISprite> _progressBronze, _progressSilver, _progressGold, _progressLocked;
    std::vector<Ref<engine::UISprite>> _swordIcons;
    Ref<engine::ScaleTween> _selectedScaleTween;
    Ref<engine::ColorTween> _selectedColorTween;
    Ptr<FactionStageViewData> _viewData;
};

}  // namespace Diza
