#include "support/Witness.h"
#include "base/text.h"
#include "engine/Player.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/script/ScreenLook.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/UIKit.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISprite.h"
#include "engine/web/WebNetwork.h"
#include <gtest/gtest.h>
#include <regex>

namespace Diza {

namespace {

/// Changes that follow each other so quickly are one, such as a number that counts.
constexpr double LengthOfChange = 0.25;

/// Texts that fly up from regiments, and are gone when they have been read.
constexpr std::string_view FlyingText = "BIT";

/// The weather moves by itself. The others have no look of their own.
constexpr std::string_view Ignored[] = {"Particle_Air", "FinalizedContent/Particle_Air", "LoadingScreen", "BITSystem"};

long FillOf(const engine::UISprite& sprite) { return std::lround(sprite.FillAmount() * 20) * 5; }

std::string Letters(const engine::UILabel& label, Witness::Numbers numbers) {
    static const std::regex number("\\d+"), runningSeconds("(\\d+m) \\d+s");
    const std::string letters =
        std::regex_replace(ReplaceAll(label.Layout().Letters(), "\n", " "), runningSeconds, "$1");
    return '"' + (numbers == Witness::Numbers::Told ? letters : std::regex_replace(letters, number, "#")) + '"';
}

/// What a figure does. Of its own accord it only stands in different ways.
std::string DeedOf(const engine::Animator& animator) {
    std::string deed;
    for (const engine::AnimatorParameter& one : animator.Parameters())
        if (one.kind == engine::AnimatorParameterKind::Bool && !one.name.ends_with("Idle") && animator.Bool(one.name))
            deed += one.name;
    if (animator.Bool("Interact")) deed += std::to_string(std::lround(animator.Float("InteractionType")));
    return deed;
}

/// Most ground is level, so only what is above or below it tells its height.
std::string HeightOf(double tenths) {
    const long height = std::lround(tenths);
    return height != 0 ? Format(" ({0} {1})", {std::abs(height), height > 0 ? "up" : "down"}) : "";
}

std::string ShapeOf(const engine::LineRenderer& line) {
    std::string shape = "along";
    for (const Vec3& point : line.Points())
        shape += Format(" {0},{1}{2}", {std::lround(point.x * 10), std::lround(point.z * 10), HeightOf(point.y * 10)});
    return shape;
}

/// The first part of a path, such as a tile, and the last one.
std::pair<std::string, std::string> Shortened(std::string place) {
    for (const std::string_view start : {"UI/BattleHud/Content/", "UI/", "FinalizedContent/", "Collision_"})
        if (place.starts_with(start)) place.erase(0, start.size());
    const size_t first = place.find('/'), last = place.rfind('/');
    if (first == std::string::npos) return {place, ""};
    return {place.substr(0, first), (first == last ? "/" : "/…/") + place.substr(last + 1)};
}

/// The direction in which something looks, in degrees.
int DirectionOf(const engine::SceneObject& object) {
    const long steps = std::lround(object.Transform().EulerAngles().y / 15);
    return static_cast<int>((steps % 24 + 24) % 24 * 15);
}

/// In parts of a unit. Slightly more is added, since many things stand exactly in the middle between two tenths.
Vec3 Rounded(Vec3 place, int parts) {
    place = place * static_cast<float>(parts);
    for (float* part : {&place.x, &place.y, &place.z}) *part = std::round(*part + 0.01f);
    return place;
}

/// Of things that stand for themselves, such as a regiment or an explosion.
std::string PlaceOnBoard(const engine::SceneObject& object) {
    if (object.Parent()) return "";
    const Vec3 place = Rounded(object.Transform().Position(), 10);
    return Format(" at {0} {1}{2}", {std::lround(place.x), std::lround(place.z), HeightOf(place.y)});
}

/// The middle of a thing that belongs to the UI, in hundredths of the screen from its top left. Flying texts have none,
/// since they never rest.
std::string PlaceOnScreen(const engine::SceneObject& object) {
    const auto* root = object.GetInParents<engine::UIRoot>();
    if (!root || object.Name().starts_with(FlyingText)) return "";
    const Vec3 middle = engine::UIKit::BoundsOf(object, root->Object()).center;
    const auto share = [](float part, int whole) {
        return std::lround(100 * part / static_cast<float>(whole) + 50.01f);
    };
    return Format(" at {0} {1}", {share(middle.x, root->Width()), share(-middle.y, root->Height())});
}

std::string Seconds(double seconds) { return Format("{0:F1}", {seconds}); }

}  // namespace

Witness::Stand::Stand(const engine::SceneObject& object, int parts)
    : place(Rounded(object.Transform().Position(), parts)), direction(DirectionOf(object)), parent(object.Parent()) {}

Witness::Parts::Parts(const engine::SceneObject& object)
    : label(object.Get<engine::UILabel>()),
      sprite(object.Get<engine::UISprite>()),
      renderer(object.Get<engine::Renderer>()),
      line(object.Get<engine::LineRenderer>()),
      animator(object.Get<engine::Animator>()),
      isFigure(animator && animator->Has("Walk")),
      isMainCamera(object.Get<engine::Camera>() && object.Get<engine::Camera>()->IsMain()),
      count(object.Components().size()) {
    for (const auto* source : object.GetAll<engine::AudioSource>()) sources.push_back(source);
    if (const auto* particles = object.Get<engine::ParticleSystem>(); particles && particles->Loops()) loop = particles;
}

size_t Witness::Parts::Mark() const {
    size_t mark = 1;
    const auto add = [&](const auto&... values) {
        ((mark = mark * 31 + std::hash<std::decay_t<decltype(values)>>()(values)), ...);
    };
    if (label) add(label->IsEnabled(), label->Text(), label->Color().WithAlpha(1).Packed());
    if (line) add(ShapeOf(*line));
    if (sprite) add(sprite->IsEnabled(), sprite->SpriteName(), sprite->Color().WithAlpha(1).Packed(), FillOf(*sprite));
    if (renderer) add(renderer->IsEnabled(), renderer->SharedMaterial());
    if (animator) add(DeedOf(*animator));
    return mark;
}

std::string Witness::Parts::Look(Numbers numbers) const {
    std::string look;
    const auto add = [&](const std::string& part, const engine::UIWidget* widget = nullptr) {
        if (part.empty()) return;
        look += (look.empty() ? "" : " ") + part;
        const std::string_view color = widget ? engine::ScreenLook::ColorFromCode(*widget) : "";
        const bool isUnderFinger = widget && widget == sprite && color == "white";  // a button, hardly less white
        if (!color.empty() && !isUnderFinger) look += Format(" ({0})", {color});
    };
    if (label && label->IsEnabled() && !label->Text().empty()) add(Letters(*label, numbers), label);
    if (sprite && sprite->IsEnabled() && sprite->Sprite()) {
        add(sprite->SpriteName(), sprite);
        if (FillOf(*sprite) < 100) add(Format("{0}% full", {FillOf(*sprite)}));
    }
    if (renderer && renderer->IsEnabled())
        add(renderer->SharedMaterial() ? ReplaceAll(renderer->SharedMaterial()->Name(), " (Instance)", "") : "*");
    if (line) add(ShapeOf(*line));
    if (animator) add(DeedOf(*animator));
    return look;
}

Witness::Witness(Numbers numbers)
    : _numbers(numbers),
      _watching(engine::Player::Current().At(engine::FrameStep::Drawing).Listen([this] { Look(); })) {}

std::vector<std::string> Witness::Watch(double calm, const std::function<bool()>& isBusy) {
    constexpr double Frame = 1.0 / 15, Patience = 30;
    calm += Frame / 4;  // most are whole frames, and rounding would decide whether another one follows
    engine::Player& player = engine::Player::Current();
    for (double waited = 0; waited == 0 || _now - _latest < calm || (isBusy && isBusy()); waited += Frame) {
        if (waited > Patience) {
            std::string text;
            for (const std::string& line : Report()) text += "\n  " + line;
            ADD_FAILURE() << "this doesn't end" << (isBusy && isBusy() ? ", and the battle waits for it:" : ":")
                          << text;
            throw GameError("it goes on and on");
        }
        if (auto* network = player.FindPart<engine::WebNetwork>()) network->AwaitAnswers(Frame);
        player.Step(Frame);
    }
    return Report();
}

int Witness::Add(Note note) {
    note.begun = note.changed = _now;
    if (note.isWorthTelling) _latest = _now;
    _notes.push_back(std::move(note));
    return static_cast<int>(_notes.size()) - 1;
}

void Witness::Look() {
    ++_frame;
    _now = engine::Player::Clock().Time();
    std::vector<Known> gone = TakeDestroyed();
    for (const engine::Scene* scene : engine::Scenes::Loaded())
        for (const engine::SceneObject* root : scene->Roots()) Visit(*root, None);
    for (const auto& [object, known] : _known)
        if (known.frame != _frame) gone.push_back(known);
    NoteWhatIsGone(std::move(gone));
}

/// Returns those that didn't go with their parent. New objects may stand at the same addresses, so this comes before
/// them.
std::vector<Witness::Known> Witness::TakeDestroyed() {
    std::vector<Known> destroyed;
    for (const auto& [object, known] : _known) {
        if (known.object) continue;
        const auto parent = _known.find(known.parent);
        if (parent == _known.end() || parent->second.object) destroyed.push_back(known);
    }
    if (!destroyed.empty()) std::erase_if(_known, [](const auto& one) { return !one.second.object; });
    return destroyed;
}

void Witness::Visit(const engine::SceneObject& object, int whole) {
    if (!object.IsActive()) return;
    Known& known = _known[&object];
    const bool isNew = !known.object || known.frame != _frame - 1;
    if (isNew) {
        known = {.object = &object, .place = engine::ScreenLook::PlaceOf(object)};
        known.isIgnored = std::ranges::any_of(Ignored, [&](auto name) { return known.place.starts_with(name); });
        known.whole = whole != None || _frame == 1 || known.isIgnored
                          ? whole
                          : Add({.place = known.place, .now = PlaceOnBoard(object), .isWorthTelling = false});
    }
    known.frame = _frame;
    known.parent = object.Parent();
    if (isNew || object.Components().size() != known.parts.count) known.parts = Parts(object);
    Listen(known);
    if (known.parts.loop && std::exchange(known.emits, known.parts.loop->IsEmitting()) && !known.emits) NoteEnd(known);

    if (known.parts.isFigure || known.parts.isMainCamera) {
        const Stand before = std::exchange(known.stand, Stand(object, known.parts.isMainCamera ? 1 : 10));  // it shakes
        if (!isNew && before != known.stand) NoteMove(known, before);
    }
    const size_t mark = known.parts.Mark();
    if (std::exchange(known.mark, mark) != mark)
        if (const std::string look = known.parts.Look(_numbers); look != known.look) {
            if (!isNew) {
                NoteChange(known, known.change, known.look, look);
            } else if (known.whole != None) {
                Note& note = _notes[known.whole];
                const int direction = known.parts.renderer && !note.isWorthTelling ? DirectionOf(object) : 0;
                if (direction != 0) note.now += Format(", looking to {0}", {direction});
                note.isWorthTelling = true;
                _latest = _now;
                if (known.parts.label || known.parts.sprite || known.parts.line) note.now += ' ' + look;
            }
            known.look = look;
        }
    const int newWhole = isNew ? known.whole : None;
    for (const engine::SceneObject* child : object.Children()) Visit(*child, newWhole);
}

void Witness::Listen(Known& known) {
    for (const engine::AudioSource* source : known.parts.sources) {
        std::string sound = source->IsPlaying() && source->Clip() ? source->Clip()->Name() : "";
        if (sound.starts_with("Music_") && sound != "Music_Battle") sound = "Music";  // the map's tune is drawn by lot
        if (std::exchange(known.sounds[source], sound) != sound && !sound.empty()) Add({.place = "sound " + sound});
    }
}

void Witness::NoteMove(Known& known, const Stand& before) {
    const Stand& now = known.stand;
    const auto rounded = [](float value) { return std::lround(value); };
    std::string way = known.parts.isMainCamera
                          ? Format(" moves, to {0} {1}", {rounded(now.place.x), rounded(now.place.y)})
                          : Format(" at {0} {1}{2}, looking to {3}",
                                   {rounded(now.place.x), rounded(now.place.z), HeightOf(now.place.y), now.direction});
    if (now.parent != before.parent) way += " in " + now.parent->Name();
    NoteChange(known, known.move, "", way);
}

void Witness::NoteChange(const Known& known, int& latest, const std::string& before, const std::string& now) {
    if (latest != None) {
        Note& last = _notes[latest];
        const bool isBack = last.before == now;
        if (isBack || _now - last.changed < LengthOfChange) {
            _latest = last.changed = _now;
            last.ended = isBack ? _now : None;
            if (!isBack) last.now = now;
            return;
        }
    }
    latest = Add({.place = known.place, .before = before, .now = now, .isChange = &latest == &known.change});
}

/// An effect ends when it emits no more, since how long its last particles live is drawn by lot.
void Witness::NoteEnd(Known& effect) {
    const auto parent = _known.find(effect.parent);
    const bool isPart = parent != _known.end() && parent->second.parts.loop;
    if (isPart || effect.isIgnored) return;
    if (effect.whole == None)
        Add({.place = effect.place, .now = " is gone"});
    else if (Note& note = _notes[effect.whole]; note.place == effect.place)
        note.ended = _now;
    else
        return;
    effect.isIgnored = true;
}

void Witness::NoteWhatIsGone(std::vector<Known> gone) {
    std::ranges::stable_sort(gone, {}, &Known::place);
    for (const Known& known : gone) {
        const auto parent = _known.find(known.parent);
        const bool wentWithWhole = parent != _known.end() && parent->second.frame != _frame;
        if (wentWithWhole || known.isIgnored) continue;
        if (known.whole == None) {
            if (!Shortened(known.place).first.starts_with(FlyingText)) Add({.place = known.place, .now = " is gone"});
        } else if (Note& note = _notes[known.whole]; note.place == known.place && note.ended == None) {
            note.ended = _now;
        }
    }
    if (!gone.empty()) std::erase_if(_known, [&](const auto& one) { return one.second.frame != _frame; });
}

std::vector<std::string> Witness::Report() {
    struct Line {
        std::string time, rest;
        std::vector<std::string> places;  // where the same happens at the same time
    };
    for (const auto& [object, known] : _known)
        if (known.whole != None && _notes[known.whole].place == known.place)
            _notes[known.whole].now.insert(0, PlaceOnScreen(*object));
    std::vector<Line> lines;
    for (const Note& note : std::exchange(_notes, {})) {
        if (!note.isWorthTelling) continue;
        auto [place, rest] = Shortened(note.place);
        rest += note.isChange ? ": " + note.before + " > " + note.now : note.now;
        if (note.ended != None) rest += " for " + Seconds(note.ended - note.begun);
        const std::string time = Seconds(note.begun - _reported);
        auto line = std::ranges::find_if(lines, [&](const Line& one) { return one.time == time && one.rest == rest; });
        if (line == lines.end()) line = lines.insert(line, {time, rest});
        line->places.push_back(place);
    }
    for (auto& [object, known] : _known) known.whole = known.change = known.move = None;
    _reported = _now;
    std::vector<std::string> report;
    for (const Line& line : lines) report.push_back(line.time + ' ' + Join(line.places, ", ") + line.rest);
    return report;
}

}  // namespace Diza
