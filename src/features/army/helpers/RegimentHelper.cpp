#include "features/army/helpers/RegimentHelper.h"
#include "app/composition/MainGameInstaller.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/economyRecords.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

int RegimentHelper::GetVorgauntLevelImpl() {
    const auto user = MainGameInstaller::Resolve<GameModel>().User().State();
    return user && user->player ? user->player->vorgauntLevel : 1;
}

int RegimentHelper::GetMaxVorgauntLevelImpl() {
    const auto& config = MainGameInstaller::Resolve<GameModel>().Config().ConfigFile();
    return config && !config->vorgauntLevels.empty() ? config->vorgauntLevels.back()->level : 23;
}

bool RegimentHelper::MaxXpReached(const IRegimentPresenter& regiment) {
    const int level = regiment.Level();
    if (level < GetVorgauntLevel()) return false;
    return level == GetMaxVorgauntLevel() || regiment.CurrentXP() >= regiment.MaxLevelXPFor(level + 1) - 1;
}

std::vector<LevelProgress> RegimentHelper::QueryConsumeWith(const IRegimentPresenter& regiment, int xpToAdd) {
    int level = regiment.Level();
    int xp = regiment.CurrentXP();
    const int total = xp + xpToAdd;
    if (MaxXpReached(regiment))
        return {{xp, total, regiment.MaxLevelXPFor(level), 1, 1, false, level, regiment.BorderRarityForLevel(level),
                 regiment.BorderSpriteForLevel(level)}};

    std::vector<LevelProgress> steps;
    while (xp < total) {
        const int low = regiment.MaxLevelXPFor(level);
        const int high = regiment.MaxLevelXPFor(level + 1);
        const auto fill = [&](int at) {
            return high == low ? 1 : static_cast<float>(at - low) / static_cast<float>(high - low);
        };
        const int after = std::min(total, high);
        if (after == high) ++level;
        steps.push_back({xp, after, high, fill(xp), fill(after), after == high, level,
                         regiment.BorderRarityForLevel(level), regiment.BorderSpriteForLevel(level)});
        if (high == 0 || level >= GetMaxVorgauntLevel()) break;
        xp = high;
    }
    return steps;
}

}  // namespace Diza
