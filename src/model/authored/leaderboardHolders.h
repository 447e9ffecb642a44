#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/UILabel.h"

namespace Diza {

// The labels of a leaderboard's row, for each thing that players are ranked by.

class LeaderboardRankingArmyScore final : public engine::Component {
public:
    Ref<engine::UILabel> ArmyScoreLabel;

    FIELDS(ArmyScoreLabel)
};

class LeaderboardRankingMedals final : public engine::Component {
public:
    Ref<engine::UILabel> BronzeMedalLabel;
    Ref<engine::UILabel> SilverMedalLabel;
    Ref<engine::UILabel> GoldMedalLabel;
    Ref<engine::UILabel> PlatinumMedalLabel;
    Ref<engine::UILabel> DiamondMedalLabel;
    Ref<engine::UILabel> StarMedalLabel;

    FIELDS(BronzeMedalLabel, SilverMedalLabel, GoldMedalLabel, PlatinumMedalLabel, DiamondMedalLabel, StarMedalLabel)
};

class LeaderboardRankingSkulls final : public engine::Component {
public:
    Ref<engine::UILabel> BronzeSkullLabel;
    Ref<engine::UILabel> SilverSkullLabel;
    Ref<engine::UILabel> GoldSkullLabel;

    FIELDS(BronzeSkullLabel, SilverSkullLabel, GoldSkullLabel)
};

}  // namespace Diza
