#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "model/alliance/allianceRecords.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

/// One row in a list of members, applicants or ranked alliances.
struct AllianceMemberViewData {
    std::string Name;
    AllianceMemberDisplayMode DisplayMode = AllianceMemberDisplayMode::ArmyPower;
    double ArmyPower = 0;  // the army power, or the points of a ranking
    int QuestPoints = 0;
    std::string Id;  // the id of the player or the alliance
    std::string Tag;
    int Rank = 0;
    bool AmIAllianceLeader = false;
    bool AmILocalPlayer = false;
    std::optional<bool> IsOnline;
    std::optional<int64_t> ExpiresAt;  // the end of an application, in Unix seconds

    bool operator==(const AllianceMemberViewData&) const = default;

    /// Returns a row for each member, the strongest first. Their online state is not set.
    static std::vector<AllianceMemberViewData> ByArmyPower(std::vector<Ptr<ParsedAllianceMember>> members,
                                                           const std::string& localPlayerName);
    /// Returns a row for each member, the one with the most quest points first.
    static std::vector<AllianceMemberViewData> ByQuestPoints(std::vector<Ptr<ParsedAllianceMember>> members,
                                                             const std::string& localPlayerName);
};

class AllianceMemberListItemView : public engine::Component, public IUITableViewCell {
public:
    /// The argument is the row's Id.
    Event<const std::string&> OnClick;

    virtual void Initialize(const AllianceMemberViewData& data, int index, std::string classReuseIdentifier);
    std::string ReuseIdentifier() const override { return _reuseIdentifier; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    void OnTapped() { OnClick.Raise(std::string(_id)); }

    FIELDS(nameLabel, rankLabel, valueLabel, tagLabel, onlineStatusSprite, crownIcon, armyPowerIcon, questPointsIcon,
           trophiesIcon, backgroundImage, backgroundColor, highlightColor)
    ACTIONS(OnTapped)

private:
    Ref<engine::UILabel> nameLabel, rankLabel, valueLabel, tagLabel;
    Ref<engine::UISprite> onlineStatusSprite, crownIcon, armyPowerIcon, questPointsIcon, trophiesIcon, backgroundImage;
    Color backgroundColor = Color::FromPacked(0x26221EB8);
    Color highlightColor = Color::FromPacked(0x472C0AB8);
    std::string _id;
    std::string _reuseIdentifier;
};

/// The row of an applicant, which also shows the remaining time of the application.
class AllianceApplicationsMemberListItemView final : public AllianceMemberListItemView {
public:
    void Initialize(const AllianceMemberViewData& data, int index, std::string classReuseIdentifier) override;

    FIELDS_OF(AllianceMemberListItemView, expirationTimeLabel)

private:
    Ref<engine::UILabel> expirationTimeLabel;
    Subscription _timeLeft;
};

/// The templates for the first places of a list. The last one is used for all further places.
using AllianceRowTemplates = std::vector<Ref<AllianceMemberListItemView>>;

}  // namespace Diza
