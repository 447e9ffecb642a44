#pragma once
#include <map>
#include <random>
#include <string>

class FreshEyes;
namespace engine {
class Script;
}

/// Plays at random, lets time pass while a screen is open, and then compares the screen with a fresh one.
class Doubter {
public:
    /// If `pictures` isn't empty, it begins the names of the pictures that are kept of each difference.
    Doubter(engine::Script& script, FreshEyes& eyes, unsigned seed, std::string pictures)
        : _script(script), _eyes(eyes), _random(seed), _pictures(std::move(pictures)) {}

    /// Returns how many comparisons have found a difference.
    int Play(int comparisons);

private:
    void Act();
    void TapAButton();
    void VisitAShire();
    void LetTimePass();
    void Do(const std::string& line);
    int Below(size_t count) { return static_cast<int>(_random() % count); }

    engine::Script& _script;
    FreshEyes& _eyes;
    std::mt19937 _random;
    std::string _pictures;
    std::map<std::string, int> _taps;  // by the place of the button
};
