#include "main/launch/Doubter.h"
#include "base/text.h"
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/script/Script.h"
#include "engine/script/SeenScreen.h"
#include "main/launch/FreshEyes.h"
#include "main/launch/whereabouts.h"
#include <filesystem>
#include <ostream>

namespace {

constexpr int Day = 24 * 3600;

/// Buttons that change something are tried more often than those that only lead elsewhere.
bool IsDeed(const std::string& place) {
    static constexpr const char* Deeds[] = {"Buy",    "Confirm", "Upgrade", "Promote", "Recover", "Train", "Collect",
                                            "Claim",  "Start",   "Send",    "Restock", "Explore", "Use",   "Purchase",
                                            "Unlock", "Heal",    "Find",    "Spin",    "Replace", "Equip", "Product"};
    const std::string name = place.substr(place.rfind('/') + 1);
    return std::ranges::any_of(Deeds, [&](const char* deed) { return base::Contains(name, deed); });
}

}  // namespace

int Doubter::Play(int comparisons) {
    int different = 0, compared = 0;
    for (int round = 1; compared < comparisons; ++round) {
        for (int actions = 4 + Below(22); actions > 0; --actions) Act();
        if (ModuleName() != "WorldMap") Do("leave");
        LetTimePass();
        if (ModuleName() != "WorldMap" || IsLoading() || ScreenName() == "DailyLoginRewards")
            Do("leave");  // the game has begun anew by itself
        const std::string pictures = _pictures.empty() ? "" : _pictures + '-' + std::to_string(round);
        const FreshEyes::Result result = _eyes.Compare(_script, pictures);
        FreshEyes::Print(_script.Out(), result);
        compared += result.whyNot.empty();
        different += !result.IsSame();
        if (pictures.empty()) continue;
        if (!result.IsSame())
            _script.Out() << "    pictures: " << pictures << "-open.png, -anew.png" << std::endl;
        else
            for (const char* kind : {"-open.png", "-anew.png"}) std::filesystem::remove(pictures + kind);
    }
    _script.Out() << "  compared " << compared << ", different " << different << '\n';
    return different;
}

void Doubter::Act() {
    if (IsInBattle()) {
        if (Below(3) > 0) return Do("fight");
        Do("pause 600");
        // An island's assault or a stronghold's series may have ended meanwhile, and its battle with it.
        _script.Step(1);
        return IsInBattle() ? Do("fight") : void();
    }
    const int drawn = Below(100);
    if (drawn < (IsOnTheMap() ? 50 : 3)) return VisitAShire();
    if (drawn < 90) return TapAButton();
    Do(drawn < 93 ? "key back" : "step 1");
}

/// Taps the least tried of three random buttons. The settings change the device or the account, not what screens tell.
void Doubter::TapAButton() {
    auto buttons = engine::SeenScreen::Buttons();
    std::erase_if(buttons, [](const auto& button) { return base::Contains(button.object->Path(), "Settings"); });
    if (buttons.empty()) return Do("step 1");
    const auto placeOf = [](const auto& button) { return engine::ScreenLook::PlaceOf(*button.object); };
    const auto weight = [&](const std::string& place) { return _taps[place] / (IsDeed(place) ? 4 : 1); };
    auto chosen = buttons[Below(buttons.size())];
    for (int draw = 1; draw < 3; ++draw)
        if (const auto other = buttons[Below(buttons.size())]; weight(placeOf(other)) < weight(placeOf(chosen)))
            chosen = other;
    ++_taps[placeOf(chosen)];
    _script.Out() << "  " << ScreenName() << ": tap " << placeOf(chosen) << std::endl;
    _script.Tap(chosen.point);
    _script.Step(0.5 + Below(3) * 0.3);  // long enough for the road to judge what the tap has done
}

void Doubter::VisitAShire() {
    const auto shires = IsOnTheMap() ? ShiresToVisit() : std::vector<std::string>();
    if (shires.empty()) return TapAButton();
    Do("visit " + shires[Below(shires.size())]);
    _script.Step(1);
}

void Doubter::LetTimePass() {
    const int64_t date = engine::Player::Clock().UtcTicks() / base::TimeSpan::TicksPerSecond;
    const int toMidnight = static_cast<int>(Day - date % Day);
    const std::array waits = {65, 65, 600, 600, 3700, toMidnight + 60, 2 * Day};
    const std::array pauses = {20, 90, 90, 280, 280, 800, 1500, 8 * 3600, 3 * Day};
    const int drawn = Below(10);
    if (drawn < 4) return Do("step 2");
    if (drawn < 7) return Do("stay " + std::to_string(waits[Below(waits.size())]));
    const int pause = pauses[Below(pauses.size())];
    // After a longer pause the game begins anew, so a midnight can pass unnoticed only in a short one.
    if (pause < 900 && toMidnight > pause && Below(3) == 0) Do("stay " + std::to_string(toMidnight - pause / 2));
    Do("pause " + std::to_string(pause));
    _script.Step(3);
}

void Doubter::Do(const std::string& line) {
    _script.Out() << "  " << ScreenName() << ": " << line << std::endl;
    _script.Run(line);
}
