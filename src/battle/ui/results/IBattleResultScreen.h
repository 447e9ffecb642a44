#pragma once
#include "engine/scene/Component.h"
#include "frame/Callback.h"

namespace Diza {

class BattleResultsInfo;
class Reward;

/// The screen at the end of a battle. After Load, Show and OnRewardsReceived may be called in either order.
class IBattleResultScreen {
public:
    virtual ~IBattleResultScreen() = default;

    virtual void Load() = 0;
    /// `onFinished` is called when the last reward has been shown.
    virtual void Show(Ptr<BattleResultsInfo> info, Callback onFinished) = 0;
    virtual void OnRewardsReceived(std::vector<Ptr<Reward>> rewards) = 0;
};

class ABattleResultScreen : public engine::Component, public IBattleResultScreen {
public:
    FIELDS()
};

}  // namespace Diza
