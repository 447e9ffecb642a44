#pragma once
#include <cstdint>

namespace BattleLogic {

/// The battle's own chance: the same seed gives the same numbers on every machine. A copy goes on from the same place.
class DetRNG {
public:
    static constexpr uint32_t SeedDefault[4] = {123456789, 362436000, 521288629, 7654321};

    explicit DetRNG(int32_t seed);

    /// One step of the generator; everything below draws through it.
    uint32_t KISS();
    /// 0 to 2147483647.
    int32_t Next() { return static_cast<int32_t>(KISS() >> 1); }
    /// 0 to maxValue - 1; draws nothing for 0.
    int32_t Next(int32_t maxValue);
    /// The lower bound included, the higher one not; draws nothing when they are equal.
    int32_t Next(int32_t minValue, int32_t maxValue);
    /// 0 included, 1 not.
    double NextDouble() { return Next() * 4.656612873077393e-10; }

    DetRNG Clone() const { return *this; }
    void CopyFrom(const DetRNG& other) { *this = other; }

    friend bool operator==(const DetRNG&, const DetRNG&) = default;

    uint32_t X, Y, Z, C;
};

}  // namespace BattleLogic
