// The requests of the forge and those about dust. A request with a "uuid" takes effect only once, however often it is
// sent.
#pragma once
#include "foundation/guids.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/DizaMessage.h"

namespace Diza {

namespace Network {

class ImproveEquipment final : public StateDiffMessage {
public:
    ImproveEquipment(const std::string& regimentId, const std::string& slot, const std::string& materialId, int amount)
        : StateDiffMessage("ImproveEquipment", IdentityPreferences::UserId(),
                           {{"uuid", NewGuid()},
                            {"regimentId", regimentId},
                            {"slot", slot},
                            {"materialId", materialId},
                            {"amount", amount}}) {}
};

class TradeMaterials final : public StateDiffMessage {
public:
    /// `amount` is the number of trades, not of materials.
    TradeMaterials(const std::string& fromId, const std::string& toId, int amount)
        : StateDiffMessage("TradeMaterials", IdentityPreferences::UserId(),
                           {{"uuid", NewGuid()}, {"fromId", fromId}, {"toId", toId}, {"amount", amount}}) {}
};

class ApplyDust final : public StateDiffMessage {
public:
    ApplyDust(const std::string& regimentId, int amount)
        : StateDiffMessage("ApplyDust", IdentityPreferences::UserId(),
                           {{"uuid", NewGuid()}, {"regimentId", regimentId}, {"amount", amount}}) {}
};

class ConvertItemToDust final : public StateDiffMessage {
public:
    ConvertItemToDust(const std::string& itemId, const std::string& itemType, int amount)
        : StateDiffMessage("ConvertItemToDust", IdentityPreferences::UserId(),
                           {{"itemId", itemId}, {"itemType", itemType}, {"amount", amount}}) {}
};

class MassConvertItemToDust final : public StateDiffMessage {
public:
    MassConvertItemToDust(const std::vector<std::string>& itemIds, const std::string& itemType)
        : StateDiffMessage("MassConvertItemToDust", IdentityPreferences::UserId(),
                           {{"itemIds", Value(itemIds)}, {"itemType", itemType}}) {}
};

}  // namespace Network

}  // namespace Diza
