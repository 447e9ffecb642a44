#pragma once
#include "net/messages/DizaMessage.h"

namespace Diza::Network {

class SpinWheel final : public StateDiffMessage {
public:
    /// Missing positions or a missing count are sent as null.
    SpinWheel(const std::string& userId, const std::vector<int>& positions, std::optional<int> count)
        : StateDiffMessage("SpinWheel", userId,
                           {{"Payload", userId},
                            {"selectedPositions", positions.empty() ? Value() : Value(positions)},
                            {"count", Value(count)}}) {}
};

class ResetAndSpinWheel final : public StateDiffMessage {
public:
    explicit ResetAndSpinWheel(const std::string& userId)
        : StateDiffMessage("ResetAndSpinWheel", userId, {{"Payload", userId}}) {}
};

class RefetchWheel : public StateDiffMessage {
public:
    explicit RefetchWheel(const std::string& userId)
        : StateDiffMessage("RefetchWheel", userId, {{"Payload", userId}}) {}
};

class WheelMapProgress final : public StateDiffMessage {
public:
    explicit WheelMapProgress(const std::string& userId)
        : StateDiffMessage("WheelMapProgress", userId, {{"Payload", userId}}) {}
};

}  // namespace Diza::Network
