#pragma once

namespace Diza {

/// Implements the developers' buttons of the settings screen.
class CheatHelper {
public:
    static void ResetAccountAndReloadMetaGame();
    /// Deletes the player's account data and all stored values except the addresses of the chosen servers.
    static void ResetAccount();
    /// Reloads the meta game with a new session.
    static void ReloadMetaGame();
    static void ShowUserInAdminTool();
};

}  // namespace Diza
