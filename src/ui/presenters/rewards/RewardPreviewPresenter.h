#pragma once
#include "model/missions/ParsedRewardPreview.h"
#include "ui/presenters/rewards/IRewardPresenter.h"

namespace Diza {

class RewardPreviewPresenter final : public base::Object, public IRewardPreviewPresenter {
public:
    explicit RewardPreviewPresenter(Ptr<ParsedRewardPreview> rewardPreview) : _preview(std::move(rewardPreview)) {}
    static RewardPreviewPresenters Of(const std::vector<Ptr<ParsedRewardPreview>>& previews);

    /// Throws for a type that the client doesn't know.
    RewardPreviewType RewardType() const override;
    std::string SupplyType() const override { return Details().name; }
    int Min() const override { return Details().min; }
    int Max() const override { return Details().max; }
    RarityPresenters ItemRarities() const override;
    RarityPresenters TrainingCardRarities() const override;
    /// Returns an empty name and logs an error for a preview without known rarities.
    std::string IconName() const override;

private:
    const ParsedRewardPreview::Details& Details() const;

    Ptr<ParsedRewardPreview> _preview;
};

}  // namespace Diza
