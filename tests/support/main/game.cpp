#include "engine/Player.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/UILabel.h"
#include "main/launch/whereabouts.h"
#include "support/Situation.h"

namespace {

/// Tests of the game tell where it is, and what a player could read and tap there.
const Situation game([] {
    if (!engine::Player::Exists()) return std::string();
    std::string text = ModuleName() == "None" ? "" : "  " + Whereabouts() + '\n';
    const engine::SeenScreen screen;
    std::string texts, buttons;
    for (const auto* seen : screen.Texts()) texts += " \"" + seen->label->Text() + '"';
    for (const auto& button : engine::SeenScreen::Buttons()) buttons += ' ' + button.object->Name();
    if (!texts.empty()) text += "  on the screen:" + texts + '\n';
    if (!buttons.empty()) text += "  to be tapped:" + buttons + '\n';
    return text;
});

}  // namespace
