#pragma once
#include "base/Event.h"
#include "base/Ref.h"
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine {
class Animator;
class AudioSource;
class LineRenderer;
class ParticleSystem;
class Renderer;
class SceneObject;
class UILabel;
class UISprite;
}  // namespace engine

namespace Diza {

/// Notes all that a player could see and hear in each frame. It knows scenes, but nothing of battles, so it also
/// notices what nobody has thought of.
class Witness {
public:
    /// Numbers follow from the rules. Where others compare them, they may be left out.
    enum class Numbers { Told, LeftOut };

    explicit Witness(Numbers numbers);
    /// For what comes or changes from now on.
    void Tell(Numbers numbers) { _numbers = numbers; }

    /// Steps until nothing has come, gone or changed for so many seconds, and nobody is busy. Then reports.
    std::vector<std::string> Watch(double calm, const std::function<bool()>& isBusy = nullptr);

private:
    static constexpr int None = -1;

    struct Note {
        std::string place;
        std::string before, now;
        bool isChange = false, isWorthTelling = true;
        double begun = 0, changed = 0, ended = None;
    };
    /// Where something is, in parts of a unit, and where it looks, in degrees.
    struct Stand {
        Stand() = default;
        Stand(const engine::SceneObject& object, int parts);
        bool operator==(const Stand&) const = default;

        Vec3 place;
        int direction = 0;
        const engine::SceneObject* parent = nullptr;
    };
    /// The components that make up what an object shows, and its sounds.
    struct Parts {
        Parts() = default;
        explicit Parts(const engine::SceneObject& object);
        /// Changes with the look, and is quickly made.
        size_t Mark() const;
        std::string Look(Numbers numbers) const;

        const engine::UILabel* label = nullptr;
        const engine::UISprite* sprite = nullptr;
        const engine::Renderer* renderer = nullptr;
        const engine::LineRenderer* line = nullptr;
        const engine::Animator* animator = nullptr;
        bool isFigure = false, isMainCamera = false;
        std::vector<const engine::AudioSource*> sources;
        const engine::ParticleSystem* loop = nullptr;
        size_t count = 0;
    };
    struct Known {
        base::Ref<const engine::SceneObject> object;
        const engine::SceneObject* parent = nullptr;
        std::string place, look;
        bool isIgnored = false;
        Parts parts;
        std::unordered_map<const engine::AudioSource*, std::string> sounds;  // what each is playing
        size_t mark = 0;
        bool emits = false;
        int frame = 0;
        Stand stand;
        // The latest notes: about the whole that it came with, about another look, and about a move.
        int whole = None, change = None, move = None;
    };

    /// What has come, gone or changed since the last report, in the order in which it began: when, where, what, and for
    /// how long if it has gone again.
    std::vector<std::string> Report();
    void Look();
    void Visit(const engine::SceneObject& object, int whole);
    void Listen(Known& known);
    void NoteMove(Known& known, const Stand& before);
    /// Changes that follow each other quickly, or that end where they began, are one.
    void NoteChange(const Known& known, int& latest, const std::string& before, const std::string& now);
    void NoteEnd(Known& effect);
    std::vector<Known> TakeDestroyed();
    void NoteWhatIsGone(std::vector<Known> gone);
    int Add(Note note);

    Numbers _numbers;
    std::unordered_map<const engine::SceneObject*, Known> _known;
    std::vector<Note> _notes;
    int _frame = 0;
    double _now = 0, _latest = 0, _reported = 0;
    Subscription _watching;
};

}  // namespace Diza
