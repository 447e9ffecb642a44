#pragma once
#include <algorithm>
#include <functional>
#include <string>
#include <vector>

/// Tells what has happened in a test when that fails: a battle tells its events, a stage what its screen shows. The
/// first failure of each test prints it below its message.
class Situation {
public:
    explicit Situation(std::function<std::string()> tell) : _tell(std::move(tell)) { All().push_back(this); }
    ~Situation() { std::erase(All(), this); }
    Situation(const Situation&) = delete;

    /// From now on until the next test, there is nothing left to tell.
    static void End() { _hasEnded = true; }
    static void Begin() {
        _hasEnded = false;
        _kept.clear();
    }
    /// An error ends the test's things before it's reported: tells then what there is now.
    static void Keep() { _kept = Now(); }
    static std::string Now() {
        if (!_kept.empty()) return _kept;
        if (_hasEnded) return {};
        std::string text;
        for (const Situation* one : All()) text += one->_tell();
        return text;
    }

private:
    static std::vector<Situation*>& All() {
        static std::vector<Situation*> all;
        return all;
    }

    static inline bool _hasEnded = false;
    static inline std::string _kept;

    std::function<std::string()> _tell;
};
