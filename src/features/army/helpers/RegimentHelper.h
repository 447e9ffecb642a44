#pragma once
#include "ui/presenters/regiments/LevelProgress.h"
#include <vector>

namespace Diza {

class IRegimentPresenter;

/// The arithmetic of regiments' experience. A regiment never ranks above the player's level.
class RegimentHelper {
public:
    /// The player's level; 1 before the login.
    static int GetVorgauntLevel();
    /// 23 while the configuration doesn't say.
    static int GetMaxVorgauntLevel();

    /// Whether the regiment can gain no more experience for now.
    static bool MaxXpReached(const IRegimentPresenter& regiment);
    /// How the XP bar would fill, one step for each level. It may run past the player's level.
    static std::vector<LevelProgress> QueryConsumeWith(const IRegimentPresenter& regiment, int xpToAdd);
};

}  // namespace Diza
