#include "ui/presenters/namesOfModel.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

std::string BossTitle(std::string_view id) {
    constexpr std::pair<std::string_view, const char*> orcs[] = {{"grubak", "orc_boss1_title"},
                                                                 {"trut", "orc_boss2_title"},
                                                                 {"twoskull", "orc_boss3_title"},
                                                                 {"gozura", "orc_boss4_title"},
                                                                 {"drrakha", "orc_boss5_title"}};
    for (const auto& [boss, key] : orcs)
        if (boss == id) return key;
    return std::string(id) + "_title";
}

std::string AboutKeyOf(const IRegimentPresenter& regiment) {
    const std::string narrative = regiment.Narrative();
    return LocalizationManager::LocalizationExists(narrative) ? narrative : regiment.Description();
}

}  // namespace Diza
