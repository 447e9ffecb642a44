#pragma once
#include <string>
#include <vector>

/// Where the game model differs from the server's document of the player, one line for each value:
/// "/resources/gold/stock is 70, on the server 100". Values that no state diff contains are left out.
std::vector<std::string> StateDifferences(const std::string& document);

/// The player as the game knows him. Empty before the login.
std::string PlayerAsJson();
/// Whether any value that state diffs contain is another one than in this earlier JSON.
bool HasPlayerChanged(const std::string& before);
