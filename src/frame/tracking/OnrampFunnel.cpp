#include "frame/tracking/OnrampFunnel.h"

#include "foundation/logging/DebugLog.h"

namespace Diza {

namespace {

struct Milestone {
    std::string_view id;
    FunnelStep (*step)();
};

constexpr Milestone shireFunnelSteps[] = {
    {"C01_T002", OnrampFunnel::Tap_Shire_Battle_2},  {"C01_T003", OnrampFunnel::Tap_Shire_Battle_3},
    {"C01_T004", OnrampFunnel::Tap_Shire_Battle_4},  {"C01_T005", OnrampFunnel::Tap_Shire_Battle_5},
    {"C01_T006", OnrampFunnel::Tap_Shire_Battle_6},  {"C01_T007", OnrampFunnel::Tap_Shire_Battle_7},
    {"C01_T008", OnrampFunnel::Tap_Shire_Battle_8},  {"C01_T009", OnrampFunnel::Tap_Shire_Battle_9},
    {"C01_T010", OnrampFunnel::Tap_Shire_Battle_10}, {"C01_T011", OnrampFunnel::Tap_Shire_Battle_Grubak},
};

constexpr Milestone missionBriefingFunnelSteps[] = {
    {"C01_T002", OnrampFunnel::To_Battle_Battle_2},  {"C01_T003", OnrampFunnel::To_Battle_Battle_3},
    {"C01_T004", OnrampFunnel::To_Battle_Battle_4},  {"C01_T005", OnrampFunnel::To_Battle_Battle_5},
    {"C01_T006", OnrampFunnel::To_Battle_Battle_6},  {"C01_T007", OnrampFunnel::To_Battle_Battle_7},
    {"C01_T008", OnrampFunnel::To_Battle_Battle_8},  {"C01_T009", OnrampFunnel::To_Battle_Battle_9},
    {"C01_T010", OnrampFunnel::To_Battle_Battle_10}, {"C01_T011", OnrampFunnel::To_Battle_Battle_Grubak},
};

constexpr Milestone startBattleFunnelSteps[] = {
    {"C01_T002", OnrampFunnel::Tutorial_Battle_2_Start_Battle},
    {"C01_T003", OnrampFunnel::Tutorial_Battle_3_Start_Battle},
    {"C01_T004", OnrampFunnel::Tutorial_Battle_4_Start_Battle},
    {"C01_T005", OnrampFunnel::Tutorial_Battle_5_Start_Battle},
    {"C01_T006", OnrampFunnel::Tutorial_Battle_6_Start_Battle},
    {"C01_T007", OnrampFunnel::Tutorial_Battle_7_Start_Battle},
    {"C01_T008", OnrampFunnel::Tutorial_Battle_8_Start_Battle},
    {"C01_T009", OnrampFunnel::Tutorial_Battle_9_Start_Battle},
    {"C01_T010", OnrampFunnel::Tutorial_Battle_10_Start_Battle},
    {"C01_T011", OnrampFunnel::Tutorial_Battle_Grubak_Start_Battle},
    {"C01_S009", OnrampFunnel::Tutorial_Battle_12_Start_Battle},
    {"C01_S010", OnrampFunnel::Tutorial_Battle_13_Start_Battle},
    {"C01_S011", OnrampFunnel::Tutorial_Battle_14_Start_Battle},
};

constexpr Milestone finishRoundFunnelSteps[] = {
    {"C01_T001", OnrampFunnel::Tutorial_Battle_1_Finished},
    {"C01_T002", OnrampFunnel::Tutorial_Battle_2_Finished},
    {"C01_T003", OnrampFunnel::Tutorial_Battle_3_Finished},
    {"C01_T004", OnrampFunnel::Tutorial_Battle_4_Finished},
    {"C01_T005", OnrampFunnel::Tutorial_Battle_5_Finished},
    {"C01_T006", OnrampFunnel::Tutorial_Battle_6_Finished},
    {"C01_T007", OnrampFunnel::Tutorial_Battle_7_Finished},
    {"C01_T008", OnrampFunnel::Tutorial_Battle_8_Finished},
    {"C01_T009", OnrampFunnel::Tutorial_Battle_9_Finished},
    {"C01_T010", OnrampFunnel::Tutorial_Battle_10_Finished},
    {"C01_T011", OnrampFunnel::Tutorial_Battle_Grubak_Finished},
    {"C01_S009", OnrampFunnel::Tutorial_Battle_12_Finished},
    {"C01_S010", OnrampFunnel::Tutorial_Battle_13_Finished},
    {"C01_S011", OnrampFunnel::Tutorial_Battle_14_Finished},
};

constexpr Milestone confirmRewardsFunnelSteps[] = {
    {"C01_T001", OnrampFunnel::Tutorial_Battle_1_Tap_OK},      {"C01_T002", OnrampFunnel::Tutorial_Battle_2_Tap_OK},
    {"C01_T003", OnrampFunnel::Tutorial_Battle_3_Tap_OK},      {"C01_T004", OnrampFunnel::Tutorial_Battle_4_Tap_OK},
    {"C01_T005", OnrampFunnel::Tutorial_Battle_5_Tap_OK},      {"C01_T006", OnrampFunnel::Tutorial_Battle_6_Tap_OK},
    {"C01_T007", OnrampFunnel::Tutorial_Battle_7_Tap_OK},      {"C01_T008", OnrampFunnel::Tutorial_Battle_8_Tap_OK},
    {"C01_T009", OnrampFunnel::Tutorial_Battle_9_Tap_OK},      {"C01_T010", OnrampFunnel::Tutorial_Battle_10_Tap_OK},
    {"C01_T011", OnrampFunnel::Tutorial_Battle_Grubak_Tap_OK},
};

constexpr Milestone exploreTapSteps[] = {
    {"C01_P02", OnrampFunnel::Explore_Tap},
    {"C01_P03", OnrampFunnel::World_Map_Explore_2_Tap},
};

constexpr Milestone exploreBuySteps[] = {
    {"C01_P02", OnrampFunnel::Explore_Buy},
    {"C01_P03", OnrampFunnel::World_Map_Explore_2_Buy},
};

constexpr Milestone exploreDiscoverSteps[] = {
    {"C01_P02", OnrampFunnel::Explore_Tap_Discover},
    {"C01_P03", OnrampFunnel::World_Map_Explore_2_Discover},
};

void TrackMilestone(std::span<const Milestone> milestones, const std::string& id, std::string_view whenUnknown) {
    const auto found = std::ranges::find(milestones, id, &Milestone::id);
    if (found != milestones.end())
        found->step().Track();
    else
        DebugLog::Info(whenUnknown, id);
}

}  // namespace

void OnrampFunnel::TrackTapShire(const std::string& shireID) {
    TrackMilestone(shireFunnelSteps, shireID, "Not tracking tap Shire {0}");
}

void OnrampFunnel::TrackStartMission(const std::string& mission) {
    TrackMilestone(missionBriefingFunnelSteps, mission, "Not tracking start mission {0}");
}

void OnrampFunnel::TrackStartBattle(const std::string& mission) {
    TrackMilestone(startBattleFunnelSteps, mission, "Not tracking starting battle {0}");
}

void OnrampFunnel::TrackFinishBattle(const std::string& mission) {
    TrackMilestone(finishRoundFunnelSteps, mission, "Not tracking finished battle {0}");
}

void OnrampFunnel::TrackConfirmRewardsMission(const std::string& mission) {
    TrackMilestone(confirmRewardsFunnelSteps, mission, "Not tracking confirm rewards {0}");
}

void OnrampFunnel::TrackTapExploreProvice(const std::string& provice) {
    TrackMilestone(exploreTapSteps, provice, "Not tracking explore tap {0}");
}

void OnrampFunnel::TrackBuyExploreProvice(const std::string& provice) {
    TrackMilestone(exploreBuySteps, provice, "Not tracking explore buy {0}");
}

void OnrampFunnel::TrackDiscoverExploreProvice(const std::string& provice) {
    TrackMilestone(exploreDiscoverSteps, provice, "Not tracking explore discover {0}");
}

}  // namespace Diza
