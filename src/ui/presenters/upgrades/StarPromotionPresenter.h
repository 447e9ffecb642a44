#pragma once
#include "base/Ref.h"
#include "ui/presenters/upgrades/IStarPromotionPresenter.h"

namespace Diza {

class IPresenterSource;
struct ParsedStarLevel;

class StarPromotionPresenter final : public base::Object, public IStarPromotionPresenter {
public:
    /// `parsedStarLevel` may be null.
    StarPromotionPresenter(IPresenterSource& source, std::string regimentId, Ptr<ParsedStarLevel> parsedStarLevel);

    int StarLevel() const override;
    UpgradePresenters Upgrades() const override;
    RarityPresenters AllUsableRarities() const override;
    RarityPresenters NewUsableRarities() const override;
    Ptr<ICostPresenter> PromotionCost() const override;
    bool Affordable() const override;
    bool AffordableWithHC() const override;
    CostPresenters MissingResources() const override;

private:
    Ref<IPresenterSource> _source;
    std::string _regimentId;
    Ptr<ParsedStarLevel> _parsedStarLevel;
};

}  // namespace Diza
