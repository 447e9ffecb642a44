#pragma once

namespace Diza {

/// Fired when the loader of the meta game has asked for the next module.
struct MetaGameStartupSignal {};

/// The player wants to leave the game. AppIsReadyForShutdown follows once everything is cleaned up.
struct CleanUpBeforeShutdownSignal {};
struct AppIsReadyForShutdown {};

/// Fired when items, regiments and unlocks have been reloaded from the player's state.
struct ControllersReloadedSignal {};

struct ExpeditionStartedSignal {
    int EndTime = 0;  // Unix seconds
};
struct ExpeditionCollectedSuccessfullySignal {};

// These announce that the player opens a screen; they open nothing themselves.
struct OpenBarracksScreenSignal {};
struct OpenChatScreenSignal {};
struct OpenDrillSergeantScreenSignal {};
struct OpenEventlogSignal {};
struct OpenForgeScreenSignal {};
struct OpenInventoryScreenSignal {};
struct OpenLeaderboardScreenSignal {};
struct OpenSettingsScreenSignal {};

}  // namespace Diza
