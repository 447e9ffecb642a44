#pragma once
#include "features/rewards/seasons/SeasonNewsScreen.h"

namespace Diza {

class LeaderboardBracketChangedScreen final : public SeasonNewsScreen {
public:
    explicit LeaderboardBracketChangedScreen(IUIExecutor& executor) : SeasonNewsScreen(executor) {}

private:
    void Fill(SeasonInformationView& view, const std::string& bracketKey) const override;
};

}  // namespace Diza
