#include "engine/script/ScreenLook.h"
#include "base/DateTime.h"
#include "base/text.h"
#include "engine/Clock.h"
#include "engine/Player.h"
#include "engine/drawing/Texture.h"
#include "engine/layout/LayoutBox.h"
#include "engine/layout/LayoutNode.h"
#include "engine/script/SeenScreen.h"
#include "engine/ui/PannedContent.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIScrollView.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"
#include <regex>
#include <set>

namespace engine {
namespace {

constexpr int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
const std::string TimeMark = "{time}";
constexpr int64_t Inexactness = 15;  // seconds: a game that stays open in long frames reads the clock less exactly

std::string Tint(const Color& color) {
    const auto part = [](float value) { return std::to_string(std::lround(value * 5)); };
    const bool isPlain = color.a > 0.9f && color.r > 0.9f && color.g > 0.9f && color.b > 0.9f;
    return isPlain ? "" : ", colour " + part(color.r) + part(color.g) + part(color.b) + part(color.a);
}

/// A plain word, so that a small change of a colour changes no record.
std::string_view ColorName(const Color& color) {
    const auto [least, most] = std::minmax({color.r, color.g, color.b});
    if (most < 0.3f) return "black";
    if (most - least < most * 0.25f) return most < 0.7f ? "dark" : most < 0.9f ? "grey" : "white";
    const float span = most - least;
    const float hue = color.r == most   ? (color.g - color.b) / span
                      : color.g == most ? (color.b - color.r) / span + 2
                                        : (color.r - color.g) / span + 4;  // in sixths of the circle
    constexpr std::pair<float, std::string_view> Names[] = {{0.3f, "red"},   {0.75f, "orange"}, {1.3f, "yellow"},
                                                            {2.8f, "green"}, {4.2f, "blue"},    {5.5f, "purple"}};
    for (const auto& [end, name] : Names)
        if (hue < end && hue > -0.5f) return name;
    return "red";
}

std::string Described(const UIWidget& widget) {
    if (const auto* label = dynamic_cast<const UILabel*>(&widget)) {
        const std::string letters = ReplaceAll(label->Layout().Letters(), "\n", " ");
        return letters.empty() ? "" : '"' + letters + '"' + Tint(widget.Color());
    }
    if (const auto* sprite = dynamic_cast<const UISprite*>(&widget)) {
        if (!sprite->Sprite()) return "";
        const long filled = std::lround(sprite->FillAmount() * 25) * 4;
        return "picture " + sprite->SpriteName() + (filled < 100 ? ", " + std::to_string(filled) + "% full" : "") +
               Tint(widget.Color());
    }
    if (const auto* picture = dynamic_cast<const UITexture*>(&widget))
        return "picture " + (picture->Texture() ? picture->Texture()->Name() : "of a material") + Tint(widget.Color());
    return "";
}

/// Recognises "2d 3h", "11h 59m 56s", "4:05:10" and the like in a text.
ScreenLook::Thing ThingAt(std::string place, std::string what) {
    static const std::regex running(R"((\d+):(\d\d):(\d\d)|(?:\d+ ?[dhms]\b ?)+)"), part(R"((\d+) ?([dhms]))");
    std::smatch found;
    if (what[0] != '"' || !std::regex_search(what, found, running)) return {std::move(place), std::move(what)};
    int64_t left = 0, precision = 1;
    const std::string time = found.str();
    if (found[1].matched) left = std::stoll(found[1]) * Hour + std::stoll(found[2]) * Minute + std::stoll(found[3]);
    for (std::sregex_iterator one(time.begin(), time.end(), part), end; one != end; ++one) {
        const char unit = (*one)[2].str()[0];
        precision = unit == 'd' ? Day : unit == 'h' ? Hour : unit == 'm' ? Minute : 1;
        left += std::stoll((*one)[1]) * precision;
    }
    const int64_t now = base::DateTime::FromTicks(Player::Clock().UtcTicks()).UnixSeconds();
    return {std::move(place), found.prefix().str() + TimeMark + found.suffix().str(), time, now + left, precision};
}

std::string Told(const ScreenLook::Thing& thing) { return ReplaceAll(thing.what, TimeMark, thing.time); }

/// Something that comes or goes as a whole counts once, with its texts. The places are in order.
void Include(std::vector<ScreenLook::Difference>& differences, ScreenLook::Difference next) {
    for (ScreenLook::Difference& whole : differences)
        if ((next.place + '/').starts_with(whole.place + '/') && whole.here.empty() == next.here.empty() &&
            whole.there.empty() == next.there.empty() && whole.here.empty() != whole.there.empty()) {
            const std::string part = next.here + next.there;
            if (part.starts_with('"')) (next.here.empty() ? whole.there : whole.here) += ' ' + part;
            return;
        }
    differences.push_back(std::move(next));
}

}  // namespace

std::string ScreenLook::PlaceOf(const SceneObject& object) {
    std::string name = ReplaceAll(object.Name(), "(Clone)", "");
    const size_t digits = name.find_last_not_of("0123456789") + 1;
    // "ShopView_12", but not "grid_PIK_1"
    if (digits < name.size() && digits > 2 && name[digits - 1] == '_' && std::islower(name[digits - 2]))
        name.resize(digits - 1);
    return object.Parent() ? PlaceOf(*object.Parent()) + '/' + name : name;
}

std::string_view ScreenLook::ColorFromCode(const UIWidget& widget) {
    const auto* box = widget.Get<LayoutBox>();
    const Color given = box ? box->GivenColor().value_or(Color::White) : Color::White;
    return widget.Color().WithAlpha(1).Packed() == given.WithAlpha(1).Packed() ? "" : ColorName(widget.Color());
}

std::string ScreenLook::Of(const SceneObject& object) {
    std::string look;
    for (const UIWidget* widget : object.GetAllInChildren<UIWidget>())
        if (widget->IsShown()) look += Described(*widget);
    return look;
}

void ScreenLook::Add(bool withPannedContent, std::vector<Thing> now) {
    const SeenScreen screen;
    std::set<const UIWidget*> seen;
    std::set<const UIScrollView*> lists;
    Things covered;
    for (const SeenScreen::Widget& one : screen.Widgets()) {
        const SceneObject& object = one.widget->Object();
        const bool isPanned = object.GetInParents<PannedContent>() != nullptr;
        if (isPanned ? !withPannedContent : !screen.IsVisible(one)) continue;
        seen.insert(one.widget);
        if (const auto* list = object.GetInParents<UIScrollView>()) lists.insert(list);
    }
    for (const SeenScreen::Widget& one : screen.Widgets()) {
        const SceneObject& object = one.widget->Object();
        if (!withPannedContent && object.GetInParents<PannedContent>()) continue;
        std::string what = Described(*one.widget);
        if (what.empty()) continue;
        Thing thing = ThingAt(PlaceOf(object), std::move(what));
        // Beyond a list's edge, it is chance which parts of a row are still drawn.
        const bool isInList = lists.contains(object.GetInParents<UIScrollView>());
        if (seen.contains(one.widget) || (isInList && IsWithin(one.window, one.box.Center()))) {
            seen.insert(one.widget);
            now.push_back(std::move(thing));
        } else {
            covered.push_back(std::move(thing));
        }
    }
    for (const UIButton* button : FindComponents<UIButton>()) {
        const auto widgets = button->Object().GetAllInChildren<UIWidget>();
        const bool isSeen = std::ranges::any_of(widgets, [&](const UIWidget* widget) { return seen.contains(widget); });
        const bool isCovered = std::ranges::any_of(widgets, [](const UIWidget* widget) { return widget->IsShown(); });
        if (isSeen || isCovered)
            (isSeen ? now : covered)
                .push_back({PlaceOf(button->Object()), button->IsClickable() ? "a button" : "a grey button"});
    }

    NoteMotion(screen);
    std::ranges::stable_sort(now, std::less());
    std::ranges::stable_sort(covered, std::less());
    if (std::exchange(_isEmpty, false)) {
        _always = _ever = std::move(now);
        _covered = std::move(covered);
        return;
    }
    Things always;
    std::set_intersection(_always.begin(), _always.end(), now.begin(), now.end(), std::back_inserter(always));
    _always = std::move(always);
    _ever = Union(_ever, now);
    _covered = Union(_covered, covered);
}

void ScreenLook::NoteMotion(const SeenScreen& screen) {
    std::map<const UIWidget*, Vec2> points;
    std::map<std::string, float> ways;
    for (const SeenScreen::Widget& one : screen.Widgets()) {
        if (one.widget->Object().GetInParents<PannedContent>()) continue;
        const Vec2 point = points[one.widget] = one.box.Center();
        const auto before = _points.find(one.widget);
        if (before == _points.end()) continue;
        float& way = ways[PlaceOf(one.widget->Object())];
        way = std::max(way, (point - before->second).Length());
    }
    for (const auto& [place, way] : ways) {
        Motion& motion = _motions[place];
        motion = {std::min(motion.least, way), std::max(motion.most, way)};
    }
    _points = std::move(points);
}

ScreenLook::Things ScreenLook::Union(const Things& one, const Things& two) {
    Things both;
    std::set_union(one.begin(), one.end(), two.begin(), two.end(), std::back_inserter(both));
    return both;
}

/// What this look has never shown. What was only covered, as by an edge or by the shine of a picture, isn't missing.
ScreenLook::Things ScreenLook::Missing(const Things& things, const ScreenLook& look) {
    Things unseen, missing;
    std::set_difference(things.begin(), things.end(), look._ever.begin(), look._ever.end(), std::back_inserter(unseen));
    std::set_difference(unseen.begin(), unseen.end(), look._covered.begin(), look._covered.end(),
                        std::back_inserter(missing));
    return missing;
}

/// Running times that the look shows at the same place, but with another end. Several rows may look the same but for
/// their times, and stand in another order.
ScreenLook::Things ScreenLook::OtherTimes(const Things& things, const ScreenLook& look) {
    Things others;
    for (const Thing& thing : things) {
        const auto alike = std::ranges::equal_range(look._ever, thing, std::less());
        const auto endsWith = [&](const Thing& other) {
            return std::abs(thing.end - other.end) <= std::max(thing.precision, other.precision) + Inexactness;
        };
        if (!alike.empty() && std::ranges::none_of(alike, endsWith)) others.push_back(thing);
    }
    return others;
}

std::vector<ScreenLook::Difference> ScreenLook::DifferencesTo(const ScreenLook& other) const {
    Things here = Missing(_always, other), there = Missing(other._always, *this);
    std::ranges::copy(OtherTimes(_always, other), std::back_inserter(here));
    std::ranges::copy(OtherTimes(other._always, *this), std::back_inserter(there));
    constexpr float Still = 0.1f, Moving = 2;
    for (const auto& [place, motion] : _motions)
        if (const auto known = other._motions.find(place); known != other._motions.end()) {
            const Motion& others = known->second;
            if (motion.least > Moving && others.most < Still) here.push_back({place, MovesByItself});
            if (others.least > Moving && motion.most < Still) there.push_back({place, MovesByItself});
        }
    std::ranges::stable_sort(here, std::less());
    std::ranges::stable_sort(there, std::less());

    std::vector<Difference> differences;
    auto one = here.begin(), two = there.begin();
    while (one != here.end() || two != there.end()) {
        const bool isHere = one != here.end() && (two == there.end() || one->place <= two->place);
        const bool isThere = two != there.end() && (one == here.end() || two->place <= one->place);
        Difference next{isHere ? one->place : two->place};
        if (isHere) next.here = Told(*one++);
        if (isThere) next.there = Told(*two++);
        Include(differences, std::move(next));
    }
    return differences;
}

double ScreenLook::LikenessTo(const ScreenLook& other) const {
    Things common;
    std::set_intersection(_ever.begin(), _ever.end(), other._ever.begin(), other._ever.end(),
                          std::back_inserter(common));
    const size_t all = _ever.size() + other._ever.size() - common.size();
    return all == 0 ? 1 : static_cast<double>(common.size()) / static_cast<double>(all);
}

}  // namespace engine
