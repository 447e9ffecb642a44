#include "rules/logic/DetRNG.h"
#include <gtest/gtest.h>

namespace BattleLogic {
namespace {

TEST(DetRNG, EachSeedGivesItsOwnNumbers) {
    struct Case {
        int32_t seed;
        uint32_t state[4];
        int32_t next[3];
    };
    const Case cases[] = {
        {0, {0x18ACB1FF, 0xDC40EEDE, 0x04B568BA, 0xF9A30997}, {1372105236, 446365883, 1397855132}},
        {1, {0xBFAC65D4, 0x144BCEDA, 0x9E66F725, 0x725F2BD3}, {2141421457, 1811330405, 21515231}},
        {12345, {0x3953AC6C, 0x3288BAA5, 0x0125820B, 0x6D01E91C}, {1088703029, 1481228424, 531932960}},
    };
    for (const Case& it : cases) {
        SCOPED_TRACE(it.seed);
        DetRNG random(it.seed);
        EXPECT_EQ(random.X, it.state[0]);
        EXPECT_EQ(random.Y, it.state[1]);
        EXPECT_EQ(random.Z, it.state[2]);
        EXPECT_EQ(random.C, it.state[3]);
        for (const int32_t next : it.next) EXPECT_EQ(random.Next(), next);
    }
}

TEST(DetRNG, DrawsWithinBounds) {
    DetRNG random(0);
    for (const int32_t expected : {36, 83, 32, 33, 62}) EXPECT_EQ(random.Next(0, 100), expected);

    random = DetRNG(0);
    EXPECT_EQ(random.NextDouble(), 0.6389362905174494);
    EXPECT_EQ(random.NextDouble(), 0.20785531168803573);

    // The bounds can be given in any order, and negative ones don't wrap around.
    for (int i = 0; i < 100; ++i) {
        const int32_t drawn = random.Next(10, -3);
        EXPECT_GE(drawn, -3);
        EXPECT_LT(drawn, 10);
        const int32_t ofNegative = random.Next(-7);
        EXPECT_GE(ofNegative, 0);
        EXPECT_LT(ofNegative, 7);
    }
}

TEST(DetRNG, WhatHasOnlyOneAnswerDrawsNothing) {
    DetRNG random(5);
    const DetRNG before = random;
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_EQ(random.Next(5, 5), 5);
    EXPECT_EQ(random, before);
}

}  // namespace
}  // namespace BattleLogic
