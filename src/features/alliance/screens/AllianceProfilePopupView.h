#pragma once
#include "features/alliance/members/AllianceMemberListItemView.h"
#include "features/alliance/screens/AllianceEntryView.h"
#include "ui/table/UIScrollTableView.h"

namespace Diza {

struct AllianceProfileViewData : AllianceEntryViewData {
    using AllianceEntryViewData::AllianceEntryViewData;

    AllianceProfile AllianceProfileFor = AllianceProfile::other;
    bool IsOwnAlliance = false;  // only set if it was opened as the own alliance
    std::vector<AllianceMemberViewData> AllianceMembers;
    AllianceRowTemplates MemberListItemPrefabs;
    int CrestVfxSortOrder = 0;
    int ListItemVfxSortOrder = 0;
};

/// The popup with one alliance and its members. Its buttons only raise events, and the mediator hides it.
class AllianceProfilePopupView final : public AUITableViewCellSource {
public:
    Event<> OnClose;
    /// The argument is the alliance's id.
    Event<const std::string&> OnApply, OnJoin, OnLeave, OnImpeach;
    /// The argument is the player's id.
    Event<const std::string&> OnMemberListClick;

    const AllianceProfileViewData& ViewData() const { return _viewData; }
    void Initialize(AllianceProfileViewData viewData);
    void Show();
    void Hide() { Object().SetActive(false); }

    int GetNumCells() override { return static_cast<int>(_viewData.AllianceMembers.size()); }
    std::string GetIdForCellAtIndex(int index) override { return _viewData.AllianceMembers.at(index).Id; }
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& table, int index) override;

    void OnCloseTapped() { OnClose.Raise(); }
    void OnApplyTapped() { OnApply.Raise(_viewData.AllianceId); }
    void OnJoinTapped() { OnJoin.Raise(_viewData.AllianceId); }
    void OnLeaveTapped() { OnLeave.Raise(_viewData.AllianceId); }
    void OnImpeachTapped() { OnImpeach.Raise(_viewData.AllianceId); }

    FIELDS_OF(AUITableViewCellSource, nameLabel, tagLabel, rankLabel, descriptionLabel, allianceArmyPowerLabel,
              memberCountLabel, questPointsLabel, allianceStatusLabel, allianceStatusSprite, allianceCrestContainer,
              joinButton, applyButton, appliedHint, leaveButton, impeachButton, scrollView)
    ACTIONS(OnCloseTapped, OnApplyTapped, OnJoinTapped, OnLeaveTapped, OnImpeachTapped)

private:
    void ShowButtons(bool hasApplied);
    void OnMemberTapped(const std::string& playerId) { OnMemberListClick.Raise(playerId); }

    Ref<engine::UILabel> nameLabel, tagLabel, rankLabel, descriptionLabel;
    Ref<engine::UILabel> allianceArmyPowerLabel, memberCountLabel, questPointsLabel, allianceStatusLabel;
    Ref<engine::UISprite> allianceStatusSprite;
    Ref<engine::SceneObject> allianceCrestContainer, joinButton, applyButton, appliedHint, leaveButton, impeachButton;
    Ref<UIScrollTableView> scrollView;
    AllianceProfileViewData _viewData;
    Subscription _questPoints, _hasApplied;
};

}  // namespace Diza
