#pragma once

#include "features/results/BattleResults.h"
#include "foundation/Pair.h"
#include "frame/tracking/trackingRecords.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"

namespace Diza {

struct ExpeditionRewardsPopupRequest;
class IExpeditionPresenter;

/// The results of an expedition, revealed like those of a battle.
class ExpeditionRewardsWidget final : public BattleResults, public IPopup {
public:
    static Held<IPopup> Open(const ExpeditionRewardsPopupRequest& request);

    Ptr<IExpeditionPresenter> Expedition;

    void OnConfirm() override { BattleResults::Close(); }
    /// For the back key: the spoils stay until all have been revealed.
    void Close() override {
        if (!IsAnimating()) BattleResults::Close();
    }
    bool IsShown() const override { return !IsDestroyed() && Object().IsActiveInHierarchy(); }
    bool CanCloseWithBackButton() const override { return !IsAnimating(); }
    bool EndsWithScreen() const override { return false; }

private:
    void SetTitle();
    RankUpXPSource RankupSource() const override;
    std::string GetSource() const override { return "Expedition"; }
    std::string GetCategory(const Reward& reward) const override;
};

}  // namespace Diza
