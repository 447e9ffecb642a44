#pragma once
#include "base/vectors.h"
#include <cstdint>
#include <limits>
#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

namespace engine {

class SceneObject;
class SeenScreen;
class UIWidget;

/// What the screen shows, as far as a player could notice: texts, pictures, bars and buttons. Looking several times
/// tells what stands from what moves by itself.
class ScreenLook {
public:
    /// Places are paths without the numbers that objects get when they are made. A running time counts as the moment
    /// when it is over, so it stays the same while it runs.
    struct Thing {
        std::string place;
        std::string what;
        std::string time;       // a running time in the text
        int64_t end = 0;        // when it is over, in Unix seconds
        int64_t precision = 0;  // of the end, in seconds

        bool operator<(const Thing& other) const { return std::tie(place, what) < std::tie(other.place, other.what); }
    };
    /// What only one of two looks shows. `here` or `there` is empty when there is nothing at the place.
    struct Difference {
        std::string place, here, there;
    };

    /// In a difference, in place of texts and pictures.
    static inline const std::string MovesByItself = "a thing that moves by itself";

    static std::string PlaceOf(const SceneObject& object);
    /// The texts and pictures of an object.
    static std::string Of(const SceneObject& object);
    /// The name of the colour that code has given a widget in place of the one from its layout, or nothing.
    static std::string_view ColorFromCode(const UIWidget& widget);

    /// Looks at the UI. The part of it that moves with a 3D scene counts only if asked for, but then as a whole, on the
    /// screen or not. `others` is what the caller sees in the scene itself.
    void Add(bool withPannedContent, std::vector<Thing> others = {});

    /// What this look showed all the time and the other one never, and the reverse. So is a thing that moves by itself,
    /// and stands still in the other look.
    std::vector<Difference> DifferencesTo(const ScreenLook& other) const;
    /// The share of common things, from 0 to 1. It is low for two screens.
    double LikenessTo(const ScreenLook& other) const;

private:
    using Things = std::vector<Thing>;  // sorted

    /// How far the things at a place went between two looks.
    struct Motion {
        float least = std::numeric_limits<float>::max(), most = 0;
    };

    void NoteMotion(const SeenScreen& screen);
    static Things Union(const Things& one, const Things& two);
    static Things Missing(const Things& things, const ScreenLook& look);
    static Things OtherTimes(const Things& things, const ScreenLook& look);

    Things _always, _ever;
    Things _covered;                                // at one time at least
    std::map<const UIWidget*, base::Vec2> _points;  // at the last look
    std::map<std::string, Motion> _motions;         // by place
    bool _isEmpty = true;
};

}  // namespace engine
