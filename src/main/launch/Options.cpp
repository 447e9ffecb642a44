#include "main/launch/Options.h"
#include "base/numbers.h"
#include "engine/storage/Folders.h"

const char* const Options::Usage = R"(./play                   plays the game, against a server of its own
./play Scene             opens another scene of content/scenes/
./play --view ShopView   shows a layout alone, with its sample values
./play --script FILE     plays a script off-screen; - is the standard input (tests/journeys/README.md)
  --start new            how a new player begins: new, map, all or uneven; each has its own saved game
  --tutorial             a script's new player gets the tutorials, too
  --write-record         writes anew what the script's checks see (tools/write-records)
  --disturb "lost late"  what goes wrong while the script's player plays (tools/disturb)
  --server URL           plays against this server instead
  --size 1280x720        of the window, which is never larger than the screen, or of the picture off-screen
  --content folder       instead of content/
  --data folder          where the game keeps what must outlive it
  --frames 60            ends after so many frames
  --picture file.png     saves the last frame
)";

namespace {

bool ReadNumber(std::string_view text, int& number) {
    number = base::ParseInt(text).value_or(0);
    return number > 0;
}

bool ReadSize(std::string_view text, engine::PlayerSettings& player) {
    const size_t x = text.find('x');
    player.hasFixedSize = true;
    return x != text.npos && ReadNumber(text.substr(0, x), player.width) &&
           ReadNumber(text.substr(x + 1), player.height);
}

}  // namespace

bool Options::Read(const std::vector<std::string>& words) {
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        if (!word.starts_with("--")) {
            player.firstScene = word;
            continue;
        }
        if (word == "--tutorial" || word == "--write-record") {
            (word == "--tutorial" ? tutorial : writesRecord) = true;
            continue;
        }
        if (++i == words.size() || words[i].starts_with("--")) return false;
        const std::string& value = words[i];
        if (word == "--content")
            player.content = value;
        else if (word == "--data")
            player.data = value;
        else if (word == "--picture")
            picture = value;
        else if (word == "--script")
            script = value;
        else if (word == "--start")
            start = value;
        else if (word == "--server")
            server = value;
        else if (word == "--disturb")
            disturbance = value;
        else if (word == "--view")
            view = value, player.firstScene = "View";
        else if (word == "--frames" ? !ReadNumber(value, frames) : word != "--size" || !ReadSize(value, player))
            return false;
    }
    // A start only shapes new players, so each has a saved game of its own.
    if (start != "new" && script.empty() && player.data.empty())
        player.data = engine::Folders::Persistent() + "/starts/" + start;
    return true;
}
