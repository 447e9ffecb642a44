#include "engine/script/ScreenRecord.h"
#include "base/text.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/layout/LayoutBox.h"
#include "engine/layout/LayoutNode.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/SeenScreen.h"
#include "engine/storage/files.h"
#include "engine/ui/UIAtlas.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"
#include <map>
#include <regex>

namespace engine {
namespace {

const std::string Before = "> ", Gone = "- ", New = "+ ", AllGone = "- everything";

std::string NameOf(const SceneObject& object) {
    const std::string place = ScreenLook::PlaceOf(object);
    return place.substr(place.rfind('/') + 1);
}

/// Countdowns lose their seconds, or a further step in a script would change all that follow. The ids
/// of players and errors are new in each run.
std::string Letters(const UILabel& label) {
    static const std::regex ids(R"(\b(u[0-9a-f]{12}|[0-9a-f]{32})\b)");
    static const std::regex seconds(R"((\d:\d\d):\d\d\b|([hm]) \d+s\b|\b\d+(s)\b)");
    const std::string letters = std::regex_replace(ReplaceAll(label.Layout().Letters(), "\n", " "), ids, "…");
    return letters.empty() ? "" : '"' + std::regex_replace(letters, seconds, "$1$2$3") + '"';
}

/// How much of a bar is filled. A bar for scrolling depends on the length of its list, so it tells nothing.
std::optional<float> FilledShare(const UISprite& sprite) {
    const auto* bar = sprite.Object().GetInParents<UIProgressBar>();
    if (bar && bar->Foreground() == &sprite && !dynamic_cast<const UIScrollBar*>(bar)) return bar->Value();
    return sprite.FillAmount() < 1 ? std::optional(sprite.FillAmount()) : std::nullopt;
}

/// What code has made of a thing: another colour or size than its layout gives.
std::string ChangesOf(const UIWidget& widget) {
    const auto* box = widget.Get<LayoutBox>();
    const std::optional<Color> given = box ? box->GivenColor() : std::nullopt;
    if (!given) return "";
    const auto percent = [](float share) { return std::to_string(std::lround(share * 20) * 5) + "% "; };
    std::vector<std::string> changes;
    const auto* sprite = dynamic_cast<const UISprite*>(&widget);
    const std::optional<float> filled = sprite ? FilledShare(*sprite) : std::nullopt;
    if (filled) changes.push_back(percent(*filled) + "full");
    if (const std::string_view color = ScreenLook::ColorFromCode(widget); !color.empty()) changes.emplace_back(color);
    if (widget.FinalAlpha() < given->a * 0.75f) changes.emplace_back("faint");
    const Vec2 share = filled || dynamic_cast<const UILabel*>(&widget) ? Vec2::One : box->ShareOfGivenSize();
    if (percent(share.x) != percent(1)) changes.push_back(percent(share.x) + "wide");
    if (percent(share.y) != percent(1)) changes.push_back(percent(share.y) + "high");
    return changes.empty() ? "" : " (" + Join(changes, ", ") + ')';
}

/// Frames, which have borders, and plain shapes tell a player nothing unless code has changed them.
std::string Icon(const UISprite& sprite) {
    constexpr std::string_view Shapes[] = {"backdrop", "divider", "pixel"};
    const UISpriteData* data = sprite.Sprite();
    if (!data) return "";
    const std::string changes = ChangesOf(sprite);
    const auto* box = sprite.Get<LayoutBox>();
    const bool isPlain = data->HasBorder() || std::ranges::find(Shapes, sprite.SpriteName()) != std::end(Shapes);
    if (isPlain && changes.empty() && (!box || box->HasGivenPicture())) return "";
    return sprite.SpriteName() + changes;
}

/// What the game itself has drawn into a picture: how much each eighth of it covers, from left to right.
std::string Drawn(const Texture& picture) {
    constexpr int Parts = 8;
    const auto* drawn = dynamic_cast<const RenderTexture*>(&picture);
    if (!drawn) return "";
    const Ptr<Texture> pixels = Graphics::ReadPixels(*drawn);
    std::array<double, Parts> covered{};
    for (int y = 0; y < pixels->Height(); ++y)
        for (int x = 0; x < pixels->Width(); ++x) covered[x * Parts / pixels->Width()] += pixels->PixelAt(x, y).a;
    std::string told;
    for (const double sum : covered)
        told += ' ' + std::to_string(std::lround(sum * Parts / pixels->Width() / pixels->Height() * 10) * 10) + '%';
    return " (covers" + told + ')';
}

std::string Told(const UIWidget& widget) {
    if (const auto* label = dynamic_cast<const UILabel*>(&widget)) {
        const std::string letters = Letters(*label);
        return letters.empty() ? "" : letters + ChangesOf(widget);
    }
    if (const auto* sprite = dynamic_cast<const UISprite*>(&widget)) return Icon(*sprite);
    if (const auto* picture = dynamic_cast<const UITexture*>(&widget))
        return picture->Texture() ? picture->Texture()->Name() + Drawn(*picture->Texture()) + ChangesOf(widget) : "";
    return "";
}

std::vector<std::string> Without(const std::vector<std::string>& all, const std::vector<std::string>& some) {
    std::vector<std::string> rest;
    std::ranges::set_difference(all, some, std::back_inserter(rest));
    return rest;
}

}  // namespace

ScreenRecord::ScreenRecord(std::filesystem::path file, Use use) : _file(std::move(file)), _use(use) {
    if (_use == Use::Compare) Read(ReadFile(_file).value_or(""));
}

void ScreenRecord::Read(const std::string& text) {
    for (const std::string& line : Split(text, '\n')) {
        if (line.starts_with(Before)) {
            _pages.push_back({line.substr(Before.size()), _pages.empty() ? Things() : _pages.back().things});
            continue;
        }
        if (line.empty()) continue;
        if (_pages.empty()) throw GameError(_file.string() + " doesn't begin with a check");
        Things& things = _pages.back().things;
        const std::string thing = line.substr(std::min(line.size(), New.size()));
        if (line == AllGone)
            things.clear();
        else if (line.starts_with(New))
            things.insert(std::ranges::upper_bound(things, thing), thing);
        else if (const auto old = std::ranges::find(things, thing); line.starts_with(Gone) && old != things.end())
            things.erase(old);
        else
            throw GameError(_file.string() + " can't be read: " + line);
    }
}

std::string ScreenRecord::Written() const {
    std::string text;
    Things last;
    for (const Page& page : _pages) {
        text += Before + page.after + '\n';
        Things gone = Without(last, page.things), added = Without(page.things, last);
        if (gone.size() + added.size() > page.things.size() + 1) {
            text += AllGone + '\n';
            gone.clear();
            added = page.things;
        }
        for (const std::string& thing : gone) text += Gone + thing + '\n';
        for (const std::string& thing : added) text += New + thing + '\n';
        last = page.things;
    }
    return text;
}

ScreenRecord::Things ScreenRecord::WithoutSpared(Things things) const {
    const std::regex spared(_sparedLines);
    std::erase_if(things, [&](const std::string& thing) { return std::regex_match(thing, spared); });
    return things;
}

/// A button counts as one thing, with the texts and icons on it. So does a row of texts and icons.
ScreenRecord::Things ScreenRecord::ThingsOnScreen() const {
    std::vector<const SceneObject*> spared;
    for (const std::string& place : _spared) std::ranges::copy(SeenScreen::Named(place), std::back_inserter(spared));

    std::map<const SceneObject*, std::string> parts;
    for (const SeenScreen::Button& one : SeenScreen::Buttons()) {
        const auto* button = one.object->Get<UIButton>();
        parts[one.object] = NameOf(*one.object) + (button && !button->IsClickable() ? " (grey)" : "");
    }
    const auto buttons = parts;
    const SeenScreen screen;
    for (const SeenScreen::Widget& seen : screen.Widgets()) {
        const SceneObject* object = &seen.widget->Object();
        if (!screen.IsVisible(seen) || std::ranges::find(spared, object) != spared.end()) continue;
        const std::string told = Told(*seen.widget);
        if (told.empty()) continue;
        while (object && !buttons.contains(object)) object = object->Parent();
        std::string& part = parts[object ? object : seen.widget->Object().Parent()];
        part += (part.empty() ? "" : " ") + told;
    }
    Things things;
    for (const auto& [object, told] : parts) things.push_back(told);
    std::ranges::sort(things);
    return WithoutSpared(std::move(things));
}

/// Waits until numbers have counted up and popups have come in.
ScreenRecord::Things ScreenRecord::ThingsAtRest(const std::function<void(double seconds)>& step) const {
    constexpr int MostLooks = 12;
    Things things = ThingsOnScreen();
    for (int look = 1, calm = 0; calm < 2 && look < MostLooks; ++look) {
        step(0.4);
        Things next = ThingsOnScreen();
        calm = next == things ? calm + 1 : 0;
        if (look + 2 < MostLooks) {
            things = std::move(next);
            continue;
        }
        Things still;
        std::ranges::set_intersection(things, next, std::back_inserter(still));
        things = std::move(still);
    }
    return things;
}

void ScreenRecord::Check(const std::string& after, const std::function<void(double seconds)>& step) {
    const size_t check = _checks++;
    if (_use == Use::Write) {
        _pages.push_back({after, ThingsAtRest(step)});
        return;
    }
    if (_pages.empty()) return;
    if (check >= _pages.size()) throw GameError(_file.string() + " holds fewer checks");
    const Things now = ThingsAtRest(step), then = WithoutSpared(_pages[check].things);
    std::string differences;
    for (const std::string& thing : Without(then, now)) differences += "\n  no longer there: " + thing;
    for (const std::string& thing : Without(now, then)) differences += "\n  new: " + thing;
    if (!differences.empty())
        throw GameError("the screen has changed since " + _file.filename().string() + " was written:" + differences);
}

void ScreenRecord::End() {
    if (_use == Use::Write && !_pages.empty()) WriteFile(_file, Written());
    if (_use == Use::Compare && _checks < _pages.size()) throw GameError(_file.string() + " holds more checks");
}

}  // namespace engine
