#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/alliance/crests/CrestStorage.h"
#include "foundation/time/DizaTime.h"
#include "model/alliance/allianceRecords.h"
#include "ui/table/IUITableViewCell.h"

namespace Diza {

struct ParsedAllianceConfig;

/// A short description of an alliance.
struct AllianceEntryViewData {
    AllianceEntryViewData() = default;
    AllianceEntryViewData(const ParsedAllianceData& data, const ParsedAllianceConfig& config,
                          const CrestStorage& crestStorage);

    bool IsFull() const { return MaxMemberCount > 0 && MemberCount >= MaxMemberCount; }
    /// The points count until the next season of quests begins.
    int QuestPointsNow() const { return DizaTime::UtcNowUnix() < QuestReset ? AllianceQuestPoints : 0; }

    std::string AllianceId, AllianceName, AllianceTag, AllianceDescription;
    int AllianceRank = 0;  // 0 when unranked
    EAllianceStatus Status = EAllianceStatus::open;
    double AllianceArmyPower = 0;
    int MemberCount = 0;
    int MaxMemberCount = 0;
    int AllianceQuestPoints = 0;
    int QuestReset = 0;    // in Unix seconds
    int AppliedUntil = 0;  // in Unix seconds
    Ref<engine::SceneObject> CrestPrefab;
};

/// One row of the list of alliances.
class AllianceEntryView final : public engine::Component, public IUITableViewCell {
public:
    /// The argument is the alliance's id.
    Event<const std::string&> OnClick;

    void Initialize(const AllianceEntryViewData& viewData);
    std::string ReuseIdentifier() const override { return "AllianceEntryCell"; }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    void OnTapped() { OnClick.Raise(std::string(_allianceId)); }

    FIELDS(allianceNameLabel, allianceTagLabel, allianceRankLabel, allianceDescriptionLabel, allianceArmyPowerLabel,
           memberCountLabel, questPointsLabel, allianceStatusLabel, allianceStatusSprite, crestIconAnchor)
    ACTIONS(OnTapped)

private:
    Ref<engine::UILabel> allianceNameLabel, allianceTagLabel, allianceRankLabel, allianceDescriptionLabel;
    Ref<engine::UILabel> allianceArmyPowerLabel, memberCountLabel, questPointsLabel, allianceStatusLabel;
    Ref<engine::UISprite> allianceStatusSprite;
    Ref<engine::SceneObject> crestIconAnchor;
    std::string _allianceId;
    Subscription _questPoints;
};

}  // namespace Diza
