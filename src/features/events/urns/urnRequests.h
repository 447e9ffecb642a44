#pragma once
#include "net/messages/DizaMessage.h"

namespace Diza::Network {

/// Opens urns, which also moves the player on the progress map.
class SpinAndProgress final : public StateDiffMessage {
public:
    SpinAndProgress(const std::string& userId, const std::vector<int>& positions, std::optional<int> count)
        : StateDiffMessage("SpinAndProgress", userId,
                           {{"Payload", userId}, {"selectedPositions", Value(positions)}, {"count", Value(count)}}) {}
};

/// Closes and refills all urns.
class FreeResetWheel final : public StateDiffMessage {
public:
    explicit FreeResetWheel(const std::string& userId)
        : StateDiffMessage("FreeResetWheel", userId, {{"Payload", userId}}) {}
};

}  // namespace Diza::Network
