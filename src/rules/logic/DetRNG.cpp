#include "rules/logic/DetRNG.h"
#include "base/numbers.h"
#include <utility>

namespace BattleLogic {

DetRNG::DetRNG(int32_t seed) : X(static_cast<uint32_t>(seed)), Y(SeedDefault[1]), Z(SeedDefault[2]), C(SeedDefault[3]) {
    Y = KISS();
    Z = KISS();
    C = KISS();
}

uint32_t DetRNG::KISS() {
    X = 69069u * X + 12345u;
    Y ^= Y << 13;
    Y ^= Y >> 17;
    Y ^= Y << 5;
    Z = 698769069u * Z + C;
    C = 0;  // only affects the first step
    return X + Y + Z;
}

int32_t DetRNG::Next(int32_t maxValue) { return maxValue == 0 ? 0 : base::Remainder(Next(), maxValue); }

int32_t DetRNG::Next(int32_t minValue, int32_t maxValue) {
    if (minValue > maxValue) std::swap(minValue, maxValue);
    if (minValue == maxValue) return minValue;
    // A range of more than 31 bits overflows, as do all calculations here.
    const auto range = static_cast<int32_t>(static_cast<uint32_t>(maxValue) - static_cast<uint32_t>(minValue));
    return static_cast<int32_t>(static_cast<uint32_t>(minValue) +
                                static_cast<uint32_t>(base::Remainder(Next(), range)));
}

}  // namespace BattleLogic
