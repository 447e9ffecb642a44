#pragma once
#include "features/rewards/seasons/seasonViews.h"
#include "ui/kit/Held.h"

namespace Diza {

class IRewardPreviewPresenter;
class ITooltipManager;
class RewardPreviewWidget;
struct BracketInfoPopupRequest;

/// Shows the possible contents of one bracket's chest.
class BracketInformationView final : public LeaderboardPopupView {
public:
    static Held<IPopup> Open(const BracketInfoPopupRequest& request);

    Ref<engine::UILabel> TitleLabel;
    Ref<engine::UIGrid> RewardsGrid;
    std::vector<Ref<engine::SceneObject>> BracketInfo;  // from bracket 1 on

    void Init();
    void ShowRewardPreviews(const std::vector<Ptr<IRewardPreviewPresenter>>& previews, int bracket);
    void SetupBracket(int bracket);
    void ClearRewardWidgets();

    void CloseButtonClicked() override { Close(); }
    /// Always calls OnCloseButtonClicked.
    void Close() override;

    FIELDS_OF(LeaderboardPopupView, TitleLabel, RewardsGrid, BracketInfo)

private:
    void OnHide() override;

    Ptr<ITooltipManager> _tooltipManager;
    std::vector<Ref<RewardPreviewWidget>> _displayedRewards;
};

}  // namespace Diza
