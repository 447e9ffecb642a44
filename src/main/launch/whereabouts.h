#pragma once
#include <string>
#include <vector>

// Where the running game is, for scripts.

/// Both names are "None" before the game has started.
std::string ModuleName();
std::string ScreenName();
/// Whether the loading screen is up.
bool IsLoading();
/// Whether the world map is open and nothing covers it.
bool IsOnTheMap();
bool IsInBattle();
/// The shires of the world map on which there is a battle or a site.
std::vector<std::string> ShiresToVisit();
