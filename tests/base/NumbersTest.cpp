#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <limits>
#include <memory>
#include <random>

#include "base/GameError.h"
#include "base/Random.h"
#include "base/numbers.h"

namespace base {
namespace {

constexpr double nan = std::numeric_limits<double>::quiet_NaN();
constexpr double infinity = std::numeric_limits<double>::infinity();

TEST(Numbers, TruncateIsDefinedForEveryValue) {
    const struct {
        double value;
        std::int32_t as32;
        std::int64_t as64;
        std::uint8_t as8;
    } cases[] = {
        {1.99, 1, 1, 1},
        {-1.99, -1, -1, 0},
        {255.9, 255, 255, 255},
        {256, 256, 256, 255},
        {2147483647.5, INT32_MAX, 2147483647, 255},
        {2147483648.0, INT32_MAX, 2147483648, 255},
        {-2147483648.9, INT32_MIN, -2147483648, 0},
        {9.3e18, INT32_MAX, INT64_MAX, 255},
        {-9.3e18, INT32_MIN, INT64_MIN, 0},
        {infinity, INT32_MAX, INT64_MAX, 255},
        {-infinity, INT32_MIN, INT64_MIN, 0},
        {nan, 0, 0, 0},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Truncate(c.value), c.as32) << c.value;
        EXPECT_EQ(Truncate<std::int64_t>(c.value), c.as64) << c.value;
        EXPECT_EQ(Truncate<std::uint8_t>(c.value), c.as8) << c.value;
    }
}

TEST(Numbers, HalvesGoToTheEvenNeighbour) {
    const std::pair<double, int> cases[] = {{0.5, 0},    {1.5, 2},    {2.5, 2},          {10.5, 10},
                                            {11.5, 12},  {-0.5, 0},   {-1.5, -2},        {-2.5, -2},
                                            {2.4999, 2}, {2.5001, 3}, {1e12, INT32_MAX}, {nan, 0}};
    for (const auto& [value, expected] : cases) EXPECT_EQ(RoundToInt(value), expected) << value;
    EXPECT_EQ(RoundHalfEven(0.125, 2), 0.12);
    EXPECT_EQ(RoundHalfEven(0.375, 2), 0.38);
    EXPECT_EQ(RoundHalfEven(1e300, 15), 1e300);
}

TEST(Numbers, DivisionByDataNeverEndsTheProgram) {
    EXPECT_EQ(Divide(-7, 2), -3);
    EXPECT_EQ(Remainder(-7, 2), -1);
    EXPECT_EQ(Divide(INT32_MIN, -1), INT32_MIN);
    EXPECT_EQ(Remainder(INT32_MIN, -1), 0);
    EXPECT_EQ(Divide(INT64_MIN, -1), INT64_MIN);
    // The highest unsigned number must not be treated as -1.
    EXPECT_EQ(Divide(std::int64_t(UINT32_MAX) * 3, UINT32_MAX), 3);
    EXPECT_THROW(Divide(1, 0), GameError);
    EXPECT_THROW(Remainder(1, 0), GameError);
}

TEST(Numbers, ClampBearsSwappedLimits) {
    EXPECT_EQ(Clamp(5, 0, 3), 3);
    EXPECT_EQ(Clamp(-5, 0, 3), 0);
    EXPECT_EQ(Clamp(5, 3, 0), 0);
    EXPECT_EQ(Clamp01(nan), 0);
}

TEST(Numbers, CheckedAccessNamesIndexAndSize) {
    std::vector<int> values{1, 2, 3};
    At(values, 2) = 7;
    EXPECT_EQ(values[2], 7);
    EXPECT_EQ(At(std::vector<int>{4, 5}, 1), 5);
    for (const int index : {3, -1}) {
        try {
            At(values, index);
            ADD_FAILURE() << "no error for " << index;
        } catch (const GameError& error) {
            EXPECT_EQ(error.Message(), "index " + std::to_string(index) + " of 3");
        }
    }
}

TEST(Numbers, SortKeepsTheOrderOfEquals) {
    std::mt19937 random(7);
    for (const int count : {0, 1, 2, 8, 9, 16, 17, 100, 1000}) {
        std::vector<std::pair<int, int>> values;
        for (int i = 0; i < count; ++i) values.emplace_back(static_cast<int>(random() % 10), i);
        auto expected = values;
        std::sort(expected.begin(), expected.end());
        StableSort(values, [](const auto& a, const auto& b) { return a.first < b.first; });
        EXPECT_EQ(values, expected) << count;
    }
    std::array<int, 3> fixed{3, 1, 2};
    StableSort(fixed);
    EXPECT_EQ(fixed, (std::array{1, 2, 3}));
}

TEST(Numbers, SortBearsAComparisonThatContradictsItself) {
    std::mt19937 random(7);
    const auto always = [](const auto&, const auto&) { return true; };
    const auto moody = [&random](const auto&, const auto&) { return random() % 2 == 0; };
    for (int count = 0; count < 300; ++count) {
        std::vector<std::unique_ptr<int>> values;
        for (int i = 0; i < count; ++i) values.push_back(std::make_unique<int>(i));
        StableSort(values, always);
        StableSort(values, moody);
        std::vector<bool> seen(count);
        for (const auto& value : values) {
            ASSERT_TRUE(value);
            seen[*value] = true;
        }
        EXPECT_EQ(std::count(seen.begin(), seen.end(), true), count);
    }
}

TEST(Numbers, SortThatThrowsChangesNothing) {
    std::vector<std::string> values{"c", "b", "a"};
    int asked = 0;
    const auto failing = [&asked](const std::string& a, const std::string& b) {
        return ++asked == 2 ? throw GameError("no") : a < b;
    };
    EXPECT_THROW(StableSort(values, failing), GameError);
    EXPECT_EQ(values, (std::vector<std::string>{"c", "b", "a"}));
}

TEST(Numbers, AsText) {
    const struct {
        double value;
        const char* shortest;
        const char* plain;
    } cases[] = {
        {0, "0", "0"},
        {-0.0, "0", "0"},
        {100000, "100000", "100000"},
        {0.1 + 0.2, "0.30000000000000004", "0.3"},
        {7.000000000000001, "7.000000000000001", "7"},
        {-1234.5, "-1234.5", "-1234.5"},
        {0.0001, "0.0001", "0.0001"},
        {1e20, "1e+20", "1E+20"},
        {nan, "NaN", "NaN"},
        {-infinity, "-Infinity", "-Infinity"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(ShortestText(c.value), c.shortest);
        EXPECT_EQ(PlainText(c.value), c.plain);
    }
    EXPECT_EQ(ShortestText(0.1f), "0.1");
    EXPECT_EQ(PlainText(1.0f / 3), "0.3333333");

    std::mt19937_64 random(3);
    for (int i = 0; i < 1000; ++i) {
        const double value = std::ldexp(static_cast<double>(random()), static_cast<int>(random() % 200) - 150);
        EXPECT_EQ(ParseDouble(ShortestText(value)), value);
    }
}

TEST(Numbers, FixedDecimals) {
    const struct {
        double value;
        int decimals;
        const char* text;
    } cases[] = {
        {2.675, 2, "2.68"},    {0.5, 0, "1"},
        {1.5, 0, "2"},         {0.05, 1, "0.1"},
        {0.04, 1, "0.0"},      {-0.04, 1, "0.0"},
        {-0.05, 1, "-0.1"},    {9.995, 2, "10.00"},
        {999.95, 1, "1000.0"}, {1234567, 2, "1234567.00"},
        {0, 3, "0.000"},       {0.0009, 3, "0.001"},
        {0.00009, 3, "0.000"}, {1e17, 1, "100000000000000000.0"},
        {nan, 2, "NaN"},
    };
    for (const auto& c : cases) EXPECT_EQ(FixedText(c.value, c.decimals), c.text) << c.value;
}

TEST(Numbers, OnlyWholeNumbersAreRead) {
    EXPECT_EQ(ParseInt("42"), 42);
    EXPECT_EQ(ParseInt(" +42\n"), 42);
    EXPECT_EQ(ParseInt("-2147483648"), INT32_MIN);
    EXPECT_EQ(ParseLong("9223372036854775807"), INT64_MAX);
    EXPECT_EQ(ParseDouble("-1.5e3"), -1500);
    EXPECT_EQ(ParseDouble(".5"), 0.5);
    for (const char* bad : {"", " ", "+", "+-1", "1 2", "1.5", "0x10", "five", "2147483648", "1,000"})
        EXPECT_FALSE(ParseInt(bad)) << bad;
    for (const char* bad : {"", "nan", "inf", "1e999", "1,5", "1.5f", "--1"}) EXPECT_FALSE(ParseDouble(bad)) << bad;
}

TEST(Numbers, ChanceKeepsItsLimits) {
    bool lowest = false, highest = false;
    for (int i = 0; i < 2000; ++i) {
        const int whole = Random::Range(-2, 3);
        EXPECT_TRUE(whole >= -2 && whole < 3);
        lowest |= whole == -2;
        highest |= whole == 2;
        const float part = Random::Range(1, 1.5f);
        EXPECT_TRUE(part >= 1 && part <= 1.5f);
        EXPECT_LE(Random::InUnitSphere().Length(), 1.00001f);
    }
    EXPECT_TRUE(lowest && highest);
    EXPECT_EQ(Random::Range(5, 5), 5);
    EXPECT_EQ(Random::Range(5, 1), 5);
    EXPECT_LT(Random::Range(INT32_MIN, INT32_MAX), INT32_MAX);
}

}  // namespace
}  // namespace base
