#include "ui/presenters/stats/RarityPresenter.h"
#include "foundation/StringUtils.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/naming/Assets.h"
#include "frame/naming/Localization.h"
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
