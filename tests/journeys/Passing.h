#pragma once
#include "battle/ui/infotexts/BITViewer.h"
#include "engine/animation/Animation.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Stage.h"
#include "engine/script/ScreenLook.h"
#include "engine/script/Script.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIRoot.h"
#include "services/audio/AudioService.h"
#include "support/game/Record.h"
#include <unordered_map>

namespace Diza {

/// Notes what is heard after a tap, and what is seen only on the way: texts that come and go, numbers that count,
/// sparks, things that move or turn, and buttons that are locked for a while. Unlike a Witness of battles it tells
/// names and no times, so another pace changes nothing.
class Passing {
public:
    explicit Passing(engine::Script& script) : _watching(script.stepped.Listen([this] { OnFrame(); })) {}

    /// What goes on at this moment isn't told.
    void Begin() {
        _labels.clear();
        _turns.clear();
        _sounds = engine::SceneObject::Find(AudioService::RootName);
        _before = Now();
        _passed.clear();
        _frames = 0;
        _isWatching = true;
    }
    /// A click alone isn't told, but silence is. Neither are texts and locks that stay, but a text that hovers is.
    Lines End() {
        if (!std::exchange(_isWatching, false)) return {};
        const std::set<std::string> now = Now();
        const auto stays = [&](const std::string& one) {
            return (one.ends_with('"') || one.ends_with(Locked)) && now.contains(one);
        };
        const bool isSilent = std::ranges::none_of(_passed, [](auto& one) { return one.starts_with("sound "); });
        _passed.erase("sound ButtonClick");
        Lines lines;
        for (const std::string& one : _passed)
            if (!_before.contains(one) && !stays(one)) lines.push_back("~ " + one);
        if (isSilent) lines.emplace_back("~ silence");
        return lines;
    }
    /// How much has been heard or has moved so far.
    size_t Count() const {
        return std::ranges::count_if(_passed, [](const std::string& one) { return !one.ends_with('"'); });
    }

private:
    static constexpr const char* Locked = " is locked";
    static constexpr int FramesPerLook = 3;
    static constexpr int Steady = 3;  // looks after which a text has been read, or a number counts

    struct Known {
        Ref<engine::UILabel> label;  // another one may get the place of one that has ended
        std::string text, told;
        int looks = 0, changes = 0;
        bool hovers = false;
    };

    struct Turned {
        Ref<const engine::SceneObject> object;
        engine::Quat turn;
    };

    void OnFrame() {
        if (!_isWatching) return;
        Listen(_passed);
        if (++_frames % FramesPerLook == 0) Look(_passed, Steady);
    }
    std::set<std::string> Now() {
        std::set<std::string> now;
        Listen(now);
        Look(now, 0);
        return now;
    }
    void Listen(std::set<std::string>& heard) const {
        if (_sounds)
            for (const auto* source : _sounds->GetAll<engine::AudioSource>())
                if (source->IsPlaying() && source->Clip() && !source->Clip()->Name().starts_with("Music_"))
                    heard.insert("sound " + source->Clip()->Name());
    }
    /// The last names of its place. Parts that are alike differ only in those further up.
    static std::string NameOf(const engine::SceneObject& object, int names = 1) {
        const std::string place = engine::ScreenLook::PlaceOf(object);
        size_t begin = place.size();
        while (names-- > 0 && begin != std::string::npos) begin = place.rfind('/', begin - 1);
        return place.substr(begin + 1);
    }
    void Look(std::set<std::string>& seen, int steady) {
        const auto note = [&](const engine::Component& one, const std::string& what) {
            seen.insert(NameOf(one.Object()) + what);
        };
        for (const engine::UIRoot* root : engine::Stage::Current().roots)
            root->Object().Walk(engine::Search::Active, [&](const engine::SceneObject& object) {
                for (engine::Component* one : object.Components()) {
                    if (typeid(*one) == typeid(engine::UILabel)) {
                        auto& label = static_cast<engine::UILabel&>(*one);
                        Known& known = _labels[&label];
                        if (!known.label)
                            known = {.label = label, .hovers = object.GetInParents<BITViewer>() != nullptr};
                        const bool isSame = known.text == label.Text();
                        known.looks = isSame ? known.looks + 1 : 0;
                        known.changes = isSame ? 0 : known.changes + 1;
                        if (!isSame)
                            known.told = '"' + (known.text = label.Text()) + (known.hovers ? "\" hovers" : "\"");
                        if (known.changes == Steady) note(label, " counts");
                        if (known.looks >= steady && !known.text.empty()) seen.insert(known.told);
                    } else if (const auto* tween = dynamic_cast<engine::Tween*>(one); tween && tween->IsEnabled()) {
                        const auto* flight = dynamic_cast<engine::TransformTween*>(one);
                        note(*one, flight && flight->to ? " flies to " + NameOf(*flight->to, 3) : " moves");
                    } else if (const auto* button = dynamic_cast<engine::UIButton*>(one);
                               button && !button->IsClickable()) {
                        note(*one, Locked);
                    } else if (const auto* clips = dynamic_cast<engine::Animation*>(one); clips && clips->IsPlaying()) {
                        note(*one, " moves");
                    }
                }
                const engine::Quat& turn = object.Transform().LocalRotation();
                if (turn == engine::Quat()) return true;
                Turned& known = _turns[&object];
                if (known.object && known.turn != turn) seen.insert(NameOf(object) + " turns");
                known = {object, turn};
                return true;
            });
        for (const engine::Renderer* one : engine::Stage::Current().renderers)
            if (const auto* sparks = one->Get<engine::ParticleSystem>(); sparks && sparks->IsPlaying())
                note(*one, " sparkles");
    }

    std::set<std::string> _before, _passed;
    std::unordered_map<const engine::UILabel*, Known> _labels;
    std::unordered_map<const engine::SceneObject*, Turned> _turns;
    Ref<engine::SceneObject> _sounds;
    int _frames = 0;
    bool _isWatching = false;
    base::Subscription _watching;
};

}  // namespace Diza
