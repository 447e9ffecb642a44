#include <gtest/gtest.h>

#include <random>

#include "base/text.h"

namespace base {
namespace {

using namespace std::string_literals;

TEST(Text, Utf16AndBack) {
    const std::pair<std::string, std::u16string> cases[] = {
        {"", u""},         {"abc", u"abc"},   {"Grüße €", u"Grüße €"},
        {"a🐉b", u"a🐉b"}, {"\0x"s, u"\0x"s}, {"\uFFFF", u"\uFFFF"},
    };
    for (const auto& [narrow, wide] : cases) {
        EXPECT_EQ(ToUtf16(narrow), wide);
        EXPECT_EQ(ToUtf8(wide), narrow);
        EXPECT_EQ(Length(narrow), wide.size());
    }
    EXPECT_EQ(ToUtf8(u"a\xD83D"), "a\uFFFD") << "half a pair";
    EXPECT_EQ(ToUtf8(u"\xDC09\xD83D"), "\uFFFD\uFFFD");
    EXPECT_EQ(ToCharacters("a🐉"), U"a🐉");
}

TEST(Text, BrokenBytesAreReplaced) {
    const std::pair<std::string, std::u16string> cases[] = {
        {"a\xFF"
         "b",
         u"a\uFFFDb"},
        {"\xC3", u"\uFFFD"},                      // incomplete
        {"\xE2\x82", u"\uFFFD\uFFFD"},            //
        {"\xC3(", u"\uFFFD("},                    // the next character is kept
        {"\xC0\xAF", u"\uFFFD\uFFFD"},            // an overlong form of "/"
        {"\xED\xA0\x80", u"\uFFFD\uFFFD\uFFFD"},  // half a surrogate pair
        {"\xF4\x90\x80\x80", u"\uFFFD\uFFFD\uFFFD\uFFFD"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(ToUtf16(text), expected);

    std::mt19937 random(5);
    for (int i = 0; i < 2000; ++i) {
        std::string noise(random() % 12, ' ');
        for (char& c : noise) c = static_cast<char>(random() % 3 == 0 ? random() % 128 : 128 + random() % 128);
        const auto wide = ToUtf16(noise);
        EXPECT_EQ(Length(noise), wide.size());
        EXPECT_EQ(ToUtf16(ToUtf8(wide)), wide);
        EXPECT_LE(Length(Cut(noise, 3)), 3u);
        EXPECT_TRUE(EqualsIgnoringCase(noise, ToLower(noise)));
    }
}

TEST(Text, CutNeverSplitsACharacter) {
    const std::string text = "aü🐉b";  // 1 + 1 + 2 + 1 UTF-16 units
    const char* expected[] = {"", "a", "aü", "aü", "aü🐉", "aü🐉b", "aü🐉b"};
    for (std::size_t length = 0; length < std::size(expected); ++length)
        EXPECT_EQ(Cut(text, length), expected[length]) << length;
}

TEST(Text, CaseIsTheSameInEveryLanguage) {
    const std::pair<const char*, const char*> pairs[] = {
        {"THE QUICK [1]", "the quick [1]"},
        {"ÀÉÖØÞ×", "àéöøþ×"},
        {"ŁŻĞŸŽĿ", "łżğÿžŀ"},
        {"ΆΈΏΑΩΣ", "άέώαωσ"},
        {"ЁЖЯҐ", "ёжяґ"},
        {"ẾỲ", "ếỳ"},
    };
    for (const auto& [upper, lower] : pairs) {
        EXPECT_EQ(ToLower(upper), lower);
        EXPECT_EQ(ToUpper(lower), upper);
        EXPECT_TRUE(EqualsIgnoringCase(upper, lower));
    }
    EXPECT_EQ(ToUpper("ß÷ıς"), "ß÷ıΣ");
    EXPECT_FALSE(EqualsIgnoringCase("abc", "ab"));
    EXPECT_FALSE(EqualsIgnoringCase("ab", "abc"));
    for (char32_t c = 0; c < 0x3000; ++c) {
        if (ToLower(c) != c) {
            EXPECT_EQ(ToUpper(ToLower(c)), c) << std::hex << static_cast<unsigned>(c);
        }
    }
}

TEST(Text, OrdinalOrderCountsUtf16Units) {
    const std::string ordered[] = {"", "A", "B", "a", "aa", "b", "ä", "€", "🐉", "\uE000", "\uFF01"};
    for (std::size_t i = 0; i < std::size(ordered); ++i)
        for (std::size_t j = 0; j < std::size(ordered); ++j) {
            const int wide = ToUtf16(ordered[i]).compare(ToUtf16(ordered[j]));
            const int order = CompareOrdinal(ordered[i], ordered[j]);
            EXPECT_EQ(order < 0, wide < 0) << ordered[i] << ' ' << ordered[j];
            EXPECT_EQ(order > 0, i > j) << ordered[i] << ' ' << ordered[j];
        }
}

TEST(Text, PiecesAndEdges) {
    using Pieces = std::vector<std::string>;
    EXPECT_EQ(Split("a,,b,", ','), (Pieces{"a", "", "b", ""}));
    EXPECT_EQ(Split("", ','), (Pieces{""}));
    EXPECT_EQ(Split("a::b:c", "::"), (Pieces{"a", "b:c"}));
    EXPECT_EQ(Split("abc", ""), (Pieces{"abc"}));
    EXPECT_EQ(Join({"a", "", "b"}, ", "), "a, , b");
    EXPECT_EQ(Join({}, ", "), "");
    EXPECT_EQ(ReplaceAll("aaa", "aa", "b"), "ba");
    EXPECT_EQ(ReplaceAll("a.b", ".", ".."), "a..b");
    EXPECT_EQ(ReplaceAll("abc", "", "x"), "abc");
    EXPECT_EQ(Trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(Trim(" \n "), "");
    EXPECT_EQ(TrimStart("//a/", "/"), "a/");
    EXPECT_EQ(TrimEnd("//a/", "/"), "//a");
    EXPECT_EQ(PadLeft("7", 2, '0'), "07");
    EXPECT_EQ(PadLeft("🐉", 3), " 🐉");
    EXPECT_EQ(PadLeft("123", 2, '0'), "123");
}

TEST(Text, BytesAsText) {
    const std::pair<std::string, const char*> base64[] = {{"", ""},         {"f", "Zg=="},        {"fo", "Zm8="},
                                                          {"foo", "Zm9v"},  {"foob", "Zm9vYg=="}, {"\xFB\xFF", "+/8="},
                                                          {"\0\0"s, "AAA="}};
    for (const auto& [bytes, text] : base64) {
        EXPECT_EQ(Base64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    EXPECT_EQ(FromBase64("Zm9v\r\nYg=="), "foob");
    for (const char* bad : {"Z", "Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Zm9*", "=Zg="})
        EXPECT_FALSE(FromBase64(bad)) << bad;

    EXPECT_EQ(Hex("\x01\xAB"), "01ab");
    EXPECT_EQ(FromHex("01aB"), "\x01\xAB");
    for (const char* bad : {"0", "0g", "0x01"}) EXPECT_FALSE(FromHex(bad)) << bad;
}

}  // namespace
}  // namespace base
