#pragma once
#include <string>
#include <vector>

/// Where the game model differs from the server's document of the player, one line for each value:
/// "/resources/gold/stock is 70, on the server 100". What no state diff can carry is left out.
std::vector<std::string> StateDifferences(const std::string& document);
