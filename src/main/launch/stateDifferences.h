#pragma once
#include <string>
#include <vector>

namespace gameserver {
class GameServer;
}

/// Where the game model differs from the server's state of the player who asked last, one line for each value:
/// "/resources/gold/stock is 70, on the server 100". What no state diff can carry is left out.
std::vector<std::string> StateDifferences(gameserver::GameServer& server);
