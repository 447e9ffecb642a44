#include "ui/presenters/stats/RarityPresenter.h"
#include "app/composition/MainGameInstaller.h"
#include "assets/naming/Assets.h"
#include "assets/naming/Localization.h"
#include "foundation/StringUtils.h"
#include "model/registries/GameConfig.h"

namespace Diza {

RarityPresenters RarityPresenter::Of(const std::vector<std::string>& rarities) {
    RarityPresenters presenters;
    for (const std::string& rarity : rarities) presenters.push_back(Make<RarityPresenter>(rarity));
    return presenters;
}

std::string RarityPresenter::RarityName() const { return NamingConventions::Localization::Rarity(_rarity); }

std::string RarityPresenter::ColoredLocalizedRarityName() const {
    return StringUtils::SafeFormat("[{0}]{1}[-]", NamingConventions::Assets::COLOR_TEXT_BROWN,
                                   StringUtils::GetLocalizedString(RarityName()));
}

int RarityPresenter::Level() const {
    return MainGameInstaller::Resolve<GameConfig>().ItemConfig()->GetRarityLevel(_rarity);
}

uint32_t RarityPresenter::ColorCode() const { return NamingConventions::Assets::RarityColorCode(_rarity); }

}  // namespace Diza
