#pragma once
#include <set>
#include <string>
#include <vector>

// Where the running game is, for scripts.

/// The view of the bars around each screen.
inline constexpr const char* NavigationBars = "NavigationRootScreenView";

/// Both names are "None" before the game has started.
std::string ModuleName();
std::string ScreenName();
/// Whether the loading screen is up.
bool IsLoading();
/// The module and the screen with what is open there, the lesson, and how far a loading has come, in the words of a
/// failure.
std::string Whereabouts();
/// Whether the game takes no taps, since it awaits an answer of the server.
bool IsInputBlocked();
/// Whether the world map is open and nothing covers it.
bool IsOnTheMap();
bool IsInBattle();
/// The screen, and the views that a finger can reach. A tab or a chosen row changes nothing here, an opened or closed
/// popup does.
std::set<std::string> OpenWindows();
/// The shires of the world map on which there is a battle or a site.
std::vector<std::string> ShiresToVisit();
