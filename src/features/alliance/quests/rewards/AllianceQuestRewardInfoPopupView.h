#pragma once
#include "features/alliance/quests/rewards/AllianceQuestRewardBracketView.h"
#include "frame/Callback.h"
#include "ui/kit/viewContracts.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

class IFeatureController;

struct AllianceQuestRewardInfoPopupViewData {
    std::map<int, AllianceQuestRewardBracketViewData> RewardPreviews;  // by tier, from 0
    int TiersCount = 0;
    int WidgetHeight = 0;
    int ExtendedWidgetHeight = 0;  // for a mythical bracket
    int CurrentTier = 0;           // from 1
    Color TierColor;
    std::string TooltipDescription;
};

/// Lists the ships of all tiers.
class AllianceQuestRewardInfoPopupView final : public AUITableViewCellSource,
                                               public IView<AllianceQuestRewardInfoPopupViewData> {
public:
    static constexpr const char* RewardBracketCellReuseId = "AllianceQuestRewardBracket";

    Callback OnClose;
    std::function<Ref<engine::SceneObject>()> OnCreateRewardBracket, OnCreateMythicalRewardBracket;

    void Initialize(AllianceQuestRewardInfoPopupViewData viewData) override { _viewData = std::move(viewData); }
    engine::Transform& Transform() const override { return Component::Transform(); }
    UIScrollTableView& ScrollView() const { return *_scrollView; }
    void Show();
    void Hide() { Object().SetActive(false); }
    void OnCloseButton() { CallIfSet(OnClose); }

    int GetNumCells() override { return _viewData.TiersCount; }
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView&, int index) override { return DequeueOrCreateCell(index); }

    FIELDS_OF(AUITableViewCellSource, _scrollView, _collectableRewardTierColor, _descriptionLabel)
    ACTIONS(OnCloseButton)

private:
    bool HasMythicalTiers() const;
    AllianceQuestRewardBracketView* DequeueOrCreateCell(int index);

    engine::Service<IFeatureController> _features{this};
    Ref<UIScrollTableView> _scrollView;
    Color _collectableRewardTierColor;
    Ref<engine::UILabel> _descriptionLabel;
    AllianceQuestRewardInfoPopupViewData _viewData;
};

}  // namespace Diza
