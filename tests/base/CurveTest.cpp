#include <gtest/gtest.h>

#include <limits>
#include <tuple>

#include "base/Color.h"
#include "base/Curve.h"

namespace base {
namespace {

TEST(Color, ReadsHtml) {
    const std::tuple<const char*, bool, std::uint32_t> cases[] = {
        {"#FF5151FF", true, 0xFF5151FF}, {"#b2B2b280", true, 0xB2B2B280}, {"#102030", true, 0x102030FF},
        {"#1af", true, 0x11AAFFFF},      {"#1af8", true, 0x11AAFF88},     {"", false, 0xFFFFFFFF},
        {"#", false, 0xFFFFFFFF},        {"102030", false, 0xFFFFFFFF},   {"#10203", false, 0xFFFFFFFF},
        {"#10203G", false, 0xFFFFFFFF},  {"#-12", false, 0xFFFFFFFF},     {"#1020304050", false, 0xFFFFFFFF},
    };
    for (const auto& [text, read, packed] : cases) {
        Color color = Color::Red;
        EXPECT_EQ(Color::TryParseHtml(text, color), read) << text;
        EXPECT_EQ(color.Packed(), packed) << text;
    }
}

TEST(Color, WritesHtmlAndBytes) {
    EXPECT_EQ(Color(0.7f, 0.7f, 0.7f).ToHtml(), "B2B2B2FF");
    EXPECT_EQ(Color(2, -1, 0, 0.5f).ToHtml(), "FF000080") << "cut to what a screen can show";
    EXPECT_EQ(Color::FromBytes(1, 2, 3).ToHtmlRgb(), "010203");
    for (int byte = 0; byte < 256; ++byte) EXPECT_EQ(Color::FromBytes(0, byte, 0).Bytes()[1], byte);
    EXPECT_EQ(Lerp(Color::Black, Color::White, 0.5f), Color::Grey);
    EXPECT_EQ(Lerp(Color::Black, Color::White, 3), Color::White);
}

TEST(Curve, HoldsItsEnds) {
    EXPECT_EQ(Curve().Evaluate(1), 0);
    EXPECT_EQ(Curve().Duration(), 0);
    const Curve curve({{2, 30}, {1, 10}});  // the keys aren't sorted
    EXPECT_EQ(curve.Duration(), 2);
    EXPECT_EQ(curve.Evaluate(-5), 10);
    EXPECT_EQ(curve.Evaluate(1.5f), 20);
    EXPECT_EQ(curve.Evaluate(5), 30);
    EXPECT_EQ(curve.Evaluate(std::numeric_limits<float>::quiet_NaN()), 10);
}

TEST(Curve, FollowsItsSlopes) {
    const Curve line = Curve::Linear(0, 0, 4, 8);
    for (const float time : {0.5f, 1.0f, 3.5f}) EXPECT_FLOAT_EQ(line.Evaluate(time), time * 2);
    EXPECT_FLOAT_EQ(Curve::EaseInOut().Evaluate(0.25f), 0.15625f);

    // The slopes of t * t are 0 at t = 0 and 6 at t = 3.
    const Curve parabola({{0, 0, 0, 0}, {3, 9, 6, 6}});
    EXPECT_FLOAT_EQ(parabola.Evaluate(1), 1);
    EXPECT_FLOAT_EQ(parabola.Evaluate(2), 4);

    constexpr float step = std::numeric_limits<float>::infinity();
    const Curve stairs({{0, 1, 0, step}, {1, 5, step, 0}});
    EXPECT_EQ(stairs.Evaluate(0.99f), 1);
    EXPECT_EQ(stairs.Evaluate(1), 5);
}

TEST(Curve, EvenTangentsPassSmoothlyThroughEveryKey) {
    Curve curve;
    for (const auto& [time, value] : {std::pair{2.0f, 0.0f}, {0.0f, 0.0f}, {1.0f, 4.0f}, {3.0f, 6.0f}})
        curve.Add(time, value);
    curve.EvenTangents();
    EXPECT_EQ(curve.keys[0].out, 4);
    EXPECT_EQ(curve.keys[1].out, 0) << "a peak is level";
    EXPECT_EQ(curve.keys[2].in, 1);
    EXPECT_EQ(curve.keys[3].in, 6);
    EXPECT_EQ(curve.Evaluate(1), 4);

    Curve two({{0, 1}, {2, 5}});
    two.EvenTangents();
    EXPECT_FLOAT_EQ(two.Evaluate(0.5f), 2) << "two keys make a straight line";

    Curve doubled({{1, 1}, {1, 2}});
    doubled.EvenTangents();
    EXPECT_EQ(doubled.Evaluate(1), 1);
    EXPECT_EQ(doubled.Evaluate(1.1f), 2);
    Curve({{1, 1}}).EvenTangents();
}

TEST(Gradient, MixesColourAndAlphaApart) {
    EXPECT_EQ(Gradient().Evaluate(0.5f), Color::White);
    const Gradient gradient{{{Color::Red, 0.2f}, {Color::Blue, 0.6f}}, {{1, 0}, {0, 1}}};
    EXPECT_EQ(gradient.Evaluate(0), Color::Red);
    EXPECT_EQ(gradient.Evaluate(0.4f), Color(0.5f, 0, 0.5f, 0.6f));
    EXPECT_EQ(gradient.Evaluate(1), Color::Blue.WithAlpha(0));
}

}  // namespace
}  // namespace base
