#pragma once
#include "engine/scene/Component.h"
#include "ui/Callback.h"

namespace Diza {

class BattleResultsInfo;
class Reward;

/// The screen at the end of a battle. After Load, Show and OnRewardsReceived come in either order.
class IBattleResultScreen {
public:
    virtual ~IBattleResultScreen() = default;

    virtual void Load() = 0;
    /// `onFinished` runs when the last reward has been revealed.
    virtual void Show(Ptr<BattleResultsInfo> info, Callback onFinished) = 0;
    virtual void OnRewardsReceived(std::vector<Ptr<Reward>> rewards) = 0;
};

class ABattleResultScreen : public engine::Component, public IBattleResultScreen {
public:
    FIELDS()
};

}  // namespace Diza
