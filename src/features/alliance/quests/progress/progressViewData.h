#pragma once
#include "model/config/questRecords.h"

namespace Diza {

using AllianceQuestSeasonRewards = std::vector<Ptr<ParsedAllianceQuestSeasonReward>>;

struct AllianceQuestProgressBarViewData {
    int MaxPointsInSeason = 0;
    int CurrentPoints = 0;
    int CurrentBonusGold = 0;  // for the points beyond the last tier
    int CurrentTier = 0;
    int LastPoints = 0;  // the points when the player last left the screen
    int LastTier = 0;
    AllianceQuestSeasonRewards SeasonRewards;
    std::vector<Color> Colors;  // by tier
    std::vector<int> Points;    // the points at which each tier starts; the first is 0

    void SetDisplayValues(std::vector<Color> colors, std::vector<int> points,
                          AllianceQuestSeasonRewards seasonRewards) {
        Colors = std::move(colors);
        Points = std::move(points);
        SeasonRewards = std::move(seasonRewards);
    }
};

struct AllianceQuestProgressViewData {
    std::string RewardName;
    bool CanCollect = false;
    int RewardAt = 0;  // in Unix seconds
    AllianceQuestSeasonRewards SeasonRewards;
    AllianceQuestProgressBarViewData ProgressBarViewData;
};

}  // namespace Diza
