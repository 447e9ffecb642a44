#pragma once

namespace Diza {

/// What the developers' buttons of the settings screen do.
class CheatHelper {
public:
    static void ResetAccountAndReloadMetaGame();
    /// Forgets the player and all stored values but the addresses of the chosen servers.
    static void ResetAccount();
    /// With a new session.
    static void ReloadMetaGame();
    static void ShowUserInAdminTool();
};

}  // namespace Diza
