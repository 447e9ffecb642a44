#pragma once
#include <string>
#include <vector>

namespace Diza {
class GameModel;
}

/// Where the game model differs from the server's document of the player, one line for each value:
/// "/resources/gold/stock is 70, on the server 100". Values that no state diff contains are left out.
std::vector<std::string> StateDifferences(const Diza::GameModel& model, const std::string& document);

/// Whether any value that state diffs contain differs between two of the server's documents.
bool AreDifferentPlayers(const std::string& document, const std::string& other);
