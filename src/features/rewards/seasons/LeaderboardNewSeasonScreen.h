#pragma once
#include "features/rewards/seasons/SeasonNewsScreen.h"

namespace Diza {

class LeaderboardNewSeasonScreen final : public SeasonNewsScreen {
public:
    explicit LeaderboardNewSeasonScreen(IUIExecutor& executor) : SeasonNewsScreen(executor) {}

private:
    void Fill(SeasonInformationView& view, const std::string& seasonId) const override;
};

}  // namespace Diza
