#include "gameserver/rules/resources.h"

namespace gameserver {

int StockOf(const Call& call, const std::string& resource) {
    const Json& resources = call.state.at("resources");
    return resources.contains(resource) ? resources.at(resource).value("stock", 0) : 0;
}

void AddToStock(Call& call, const std::string& resource, int64_t amount) {
    const int64_t stock = StockOf(call, resource) + amount;
    Require(stock >= 0, "the player has too little " + resource);
    if (amount < 0) call.spent[resource] -= amount;
    call.state["resources"][resource]["stock"] = std::min<int64_t>(stock, std::numeric_limits<int>::max());
}

}  // namespace gameserver
