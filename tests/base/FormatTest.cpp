#include "base/format.h"

#include "base/Guard.h"
#include "base/enums.h"

namespace {

using namespace base;

enum class Colour { Red, Green };
ENUM_NAMES(Colour, Red, Green)

std::string Number(double value, std::string_view format) { return ToText(Value(value), format); }

TEST(FormatTest, FillsNumberedPlaces) {
    const struct {
        const char* format;
        Value::List args;
        const char* text;
    } cases[] = {
        {"{0} of {1}", {3, "five"}, "3 of five"},
        {"{1}{0}{1}", {"a", "b"}, "bab"},
        {"{{0}} is {0}", {7}, "{0} is 7"},
        {"[{0}]{1:0}[-]", {"FF0000", 12.4f}, "[FF0000]12[-]"},
        {"<{0,5}|{0,-5}|{0,1}>", {"abc"}, "<  abc|abc  |abc>"},
        {"<{0,4}>", {"äö"}, "<  äö>"},
        {"{0, 6 :0.0}", {2.25}, "   2.3"},
        {"{0} {1} {2} {3} {4}", {true, 0.1 + 0.2, 0.1f, Colour::Green, nullptr}, "True 0.3 0.1 Green "},
        {"{0:0.0}", {"a text has no number format"}, "a text has no number format"},
        {"{0} {0:piece|pieces} for {1} {1:coin|coins}", {1, "21"}, "1 piece for 21 coins"},
    };
    for (const auto& [format, args, text] : cases) EXPECT_EQ(Format(format, args), text) << format;
}

TEST(FormatTest, BrokenTextsAreErrors) {
    for (const char* format : {"{1}", "{0", "{", "}", "a}b", "{}", "{x}", "{-1}", "{0:{0}}", "{0,}", "{0;1}", "{0:Q}",
                               "{0,99999999999}", "{99999999999999999999}", "{0:"})
        EXPECT_THROW(Format(format, {5}), GameError) << format;
    EXPECT_THROW(Format("{0:D2}", {1.5}), GameError);
}

TEST(FormatTest, NumbersFollowTheirFormat) {
    const struct {
        double value;
        const char* format;
        const char* text;
    } cases[] = {
        // digit places
        {1234.5, "0", "1235"},
        {0, "00", "00"},
        {7, "00", "07"},
        {123, "00", "123"},
        {0, "#", ""},
        {0.5, "#.##", ".5"},
        {1.5, "0.##", "1.5"},
        {2, "0.##", "2"},
        {2, "0.0#", "2.0"},
        {0.005, "0.00", "0.01"},
        {99.96, "0.0", "100.0"},
        {12, ".00", "12.00"},
        {1234567, "0,0", "1,234,567"},
        {5, "0,0", "05"},
        {1234567, "#,##0.0", "1,234,567.0"},
        {12345678, "0,,", "12"},
        {1e20, "0", "100000000000000000000"},
        // signs and sections
        {-3.6, "0", "-4"},
        {-0.2, "0", "0"},
        {0.15, "#%", "15%"},
        {0.15, "+ #%;- #%;0%", "+ 15%"},
        {-0.15, "+ #%;- #%;0%", "- 15%"},
        {0, "+ #%;- #%;0%", "0%"},
        {0.001, "+ #%;- #%;0%", "0%"},
        {-3, "+ #;- #;0", "- 3"},
        {-3, "#;;zero", "-3"},
        {4, "0 'of 0' \\0", "4 of 0 0"},
        // formats with a letter
        {0.6980392, "F3", "0.698"},
        {2.5, "F0", "3"},
        {-1234.5, "N1", "-1,234.5"},
        {0.256, "P0", "26 %"},
        {INFINITY, "0.0", "Infinity"},
    };
    for (const auto& [value, format, text] : cases) EXPECT_EQ(Number(value, format), text) << value << " as " << format;

    EXPECT_EQ(ToText(Value(0.145f), "#%"), "15%") << "a float has seven digits, and a half goes up";
    EXPECT_EQ(ToText(Value(-5), "D3"), "-005");
    EXPECT_EQ(ToText(Value(255), "X4"), "00FF");
    EXPECT_EQ(ToText(Value(INT64_MIN), "0"), "-9223372036854775808");
}

TEST(GuardTest, CanBeAskedForTheArgumentsItTakes) {
    Object owner;
    auto plain = Guard(&owner, [] {});
    static_assert(std::is_convertible_v<decltype(plain), std::function<void()>>);
    static_assert(!std::is_convertible_v<decltype(plain), std::function<void(const std::string&)>>);
}

}  // namespace
