#pragma once

namespace Diza {

/// The loader of the meta game has asked for the next module.
struct MetaGameStartupSignal {};

/// The player wants to leave: tidy up, then say AppIsReadyForShutdown.
struct CleanUpBeforeShutdownSignal {};
struct AppIsReadyForShutdown {};

/// Items, regiments and unlocks were loaded anew from the player's state.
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
