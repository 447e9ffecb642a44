#include "ui/presenters/upgrades/StarPromotionPresenter.h"
#include "meta/presenters/CostPresenter.h"
#include "model/config/armyRecords.h"
#include "ui/presenters/IPresenterSource.h"

namespace Diza {

StarPromotionPresenter::StarPromotionPresenter(IPresenterSource& source, std::string regimentId,
                                               Ptr<ParsedStarLevel> parsedStarLevel)
    : _source(source), _regimentId(std::move(regimentId)), _parsedStarLevel(std::move(parsedStarLevel)) {}

int StarPromotionPresenter::StarLevel() const { return _parsedStarLevel ? _parsedStarLevel->starLevel : 0; }

UpgradePresenters StarPromotionPresenter::Upgrades() const {
    UpgradePresenters cards;
    if (!_parsedStarLevel) return cards;
    for (const std::string& id : _parsedStarLevel->upgrades)
        if (auto card = _source->GetUpgradeForRegiment(id, _regimentId)) cards.push_back(std::move(card));
    return cards;
}

RarityPresenters StarPromotionPresenter::AllUsableRarities() const {
    return _source->UsableItemRaritiesForStarLevel(StarLevel());
}

RarityPresenters StarPromotionPresenter::NewUsableRarities() const {
    RarityPresenters rarities = AllUsableRarities();
    std::erase_if(rarities, [this](const auto& rarity) {
        return _source->GetRequiredRegimentLevelForRarity(rarity->Rarity()) != StarLevel();
    });
    return rarities;
}

Ptr<ICostPresenter> StarPromotionPresenter::PromotionCost() const {
    return _parsedStarLevel ? Make<CostPresenter>(_parsedStarLevel->cost) : nullptr;
}

bool StarPromotionPresenter::Affordable() const {
    const auto cost = PromotionCost();
    return cost && _source->CanAfford({cost}, false);
}

bool StarPromotionPresenter::AffordableWithHC() const {
    const auto cost = PromotionCost();
    return cost && _source->CanAfford({cost}, cost->Substitutable());
}

CostPresenters StarPromotionPresenter::MissingResources() const {
    const auto cost = PromotionCost();
    return cost ? _source->MissingResources({cost}) : CostPresenters();
}

}  // namespace Diza
