#pragma once
#include "ui/presenters/stats/IRarityPresenter.h"

namespace Diza {

class RarityPresenter final : public base::Object, public IRarityPresenter {
public:
    explicit RarityPresenter(std::string rarity) : _rarity(std::move(rarity)) {}
    static RarityPresenters Of(const std::vector<std::string>& rarities);

    std::string Rarity() const override { return _rarity; }
    std::string RarityName() const override;
    std::string ColoredLocalizedRarityName() const override;
    int Level() const override;
    uint32_t ColorCode() const override;

    size_t GetHashCode() const { return std::hash<std::string>()(_rarity) * 13 + static_cast<size_t>(Level()) * 27; }

private:
    std::string _rarity;
};

}  // namespace Diza
