#include "engine/native/NativeBridge.h"
#include "engine/services/StandIns.h"
#include "frame/crash/CrashlyticsService.h"
#include "frame/device/DeviceInformationService.h"
#include "frame/device/LocaleHelper.h"
#include "net/signon/socialRecords.h"
#include "net/support/UrlBuilder.h"
#include "services/account/NameInputWidget.h"
#include "services/account/SwitchToExistingUserPopup.h"
#include "services/developer/GZip.h"
#include "services/settings/CreditsScreenPopupWidget.h"
#include "support/SteppedEngine.h"
#include <zlib.h>

namespace Diza {

namespace {

struct ReportDesk final : engine::CrashReports, engine::AnalyticsEvents {
    void CheckReady(std::function<void(bool)> done) override { answer = std::move(done); }
    void Log(const std::string&) override {}
    void Record(const std::string& name, const std::string& reason, const std::string& stack) override {
        reports.push_back({name, reason, stack});
    }
    void SetUser(const std::string&) override {}

    std::function<void(bool)> answer;
    std::vector<std::array<std::string, 3>> reports;
};

TEST(CrashReports, AreDroppedUntilTheServiceIsReadyAndThenGroupedByTheirName) {
    const Foundation foundation;
    ReportDesk desk;
    CrashlyticsService service(desk, desk);
    service.RecordException("[Early]", "lost");
    desk.answer(true);

    Foundation::Current().exceptionRecorder->RecordException("[World Map]", "no shire");
    GameError error("bad record");
    error.AddData("file", "a.json");
    service.RecordException("[Model]", "unreadable", &error);

    ASSERT_EQ(desk.reports.size(), 2u);
    EXPECT_EQ(desk.reports[0][0], "[World_Map]");
    EXPECT_EQ(desk.reports[0][1], "no shire\n. Passed Exception: No exception provided\n");
    EXPECT_THAT(desk.reports[0][2], testing::StartsWith("   at [World Map].ReportCustomException()\n"));
    EXPECT_THAT(desk.reports[1][1],
                testing::EndsWith("GameError\n Message: bad record\n Source: Diza\nData: file -> a.json\n"));
}

TEST(DeviceFacts, HaveAPlainNameAndALocaleWhateverThePlatformSays) {
    SteppedEngine engine;
    auto& device = engine.Player().Part<engine::DeviceStandIn>();
    device.facts.name = "My Phone #2 (täst)";
    device.facts.country = "AT";
    device.facts.languageCode = "de";
    EXPECT_EQ(DeviceInformationService(device).GetDeviceName(), "My_Phone_2_tst");
    EXPECT_EQ(LocaleHelper::GetLocale().LanguageTag(), "de-AT");

    engine::NativeBridge::RemoveClass("java.util.Locale");
    engine.Expect("java.util.Locale");
    EXPECT_EQ(LocaleHelper::GetLocale().LanguageTag(), "en-US");
}

TEST(QueryStrings, EscapeValuesButNotKeys) {
    EXPECT_EQ(UrlBuilder::BuildUrl("http://h", {{"a", true}, {"b", Value()}, {"c[]", "x y&"}}),
              "http://h?a=1&b=null&c[]=x%20y%26");
}

TEST(UploadedStates, AreGzipFilesInBase64) {
    const std::string state = R"({"name": "Jörg"})" + std::string(2000, ' ');
    std::string packed = *FromBase64(GZip::Compress(state));
    std::string unpacked(state.size(), '\0');
    z_stream stream = {};
    ASSERT_EQ(inflateInit2(&stream, MAX_WBITS + 16), Z_OK);
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());
    stream.next_out = reinterpret_cast<Bytef*>(unpacked.data());
    stream.avail_out = static_cast<uInt>(unpacked.size());
    EXPECT_EQ(inflate(&stream, Z_FINISH), Z_STREAM_END);
    inflateEnd(&stream);
    EXPECT_EQ(unpacked, state);
}

TEST(PlayerNames, TakeLettersAndDigitsOfAnyScriptAndNothingElse) {
    for (const char32_t character : std::u32string(U"aZ7éЖ漢٣"))
        EXPECT_EQ(NameInputWidget::Validate("", 0, character), character);
    for (const char32_t character : std::u32string(U" _[😀ǅʰ\u0301½"))
        EXPECT_EQ(NameInputWidget::Validate("", 0, character), U'\0') << int(character);
}

TEST(AnotherAccount, ShowsItsHighestRegimentsWithStarsBreakingTies) {
    SwitchToExistingUserPopup::Regiments regiments;
    for (const auto& [id, level, stars] : {std::tuple("a", 10, 1), {"b", 10, 3}, {"c", 12, 2}, {"d", 1, 3}})
        regiments.push_back(
            Make<PlayerProfileRegiment>(PlayerProfileRegiment{.regimentId = id, .level = level, .starLevel = stars}));
    std::string order;
    for (const auto& regiment : SwitchToExistingUserPopup::filterTop(regiments, 3)) order += regiment->regimentId;
    EXPECT_EQ(order, "cba");
}

TEST(Credits, ShowPageAfterPageAndOnlyOneThatLeavesRestsInTheMiddle) {
    SteppedEngine engine;
    auto& credits = engine.Add<CreditAnimationController>();
    const Ref<engine::SceneObject> first = engine::SceneObject::Make("First"),
                                   second = engine::SceneObject::Make("Second");
    first->SetActive(false);
    second->SetActive(false);
    credits.CreditGroupList = {
        {.CreditGroups = {first, nullptr}, .centerDelay = 50, .animationTime = 1},
        {.CreditGroups = {second}, .ExitPosition = credits.Object(), .centerDelay = 2, .animationTime = 1},
    };
    std::string shown;
    engine.Step(15);
    for (int look = 0; look < 7; ++look, engine.Step(30))
        shown += first->IsActive() ? '1' : second->IsActive() ? '2' : '-';
    EXPECT_EQ(shown, "12222--");
}

}  // namespace

}  // namespace Diza
