#pragma once
#include <string>
#include <vector>

// Where the running game is, for scripts.

/// "None" before there is one.
std::string ModuleName();
std::string ScreenName();
/// The loading screen is up.
bool IsLoading();
/// Nothing lies over the map.
bool IsOnTheMap();
bool IsInBattle();
/// The shires of the world map on which there is a battle or a site.
std::vector<std::string> ShiresToVisit();
