#pragma once
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace engine {

/// Remembers in a file what a player could read and tap at each check of a script, and finds what has become different.
/// The file holds only what has changed from one check to the next.
class ScreenRecord {
public:
    enum class Use { Compare, Write };

    ScreenRecord() = default;
    /// Without a file, there is nothing to compare with.
    ScreenRecord(std::filesystem::path file, Use use);
    /// Leaves out what many screens share, such as the captions of a bar, so that a new text changes few records. This
    /// is the name or path of objects, as in a script.
    void Spare(std::string place) { _spared.push_back(std::move(place)); }
    /// Leaves out whole lines that match this expression, also those that the file still has.
    void SpareLines(std::string expression) { _sparedLines = std::move(expression); }

    using Things = std::vector<std::string>;  // sorted
    /// What a player can read and tap, once the screen has come to rest. What never rests is left out.
    Things ThingsAtRest(const std::function<void(double seconds)>& step) const;

    /// Takes the next check. `after` tells readers of the file what the player did before it. Throws if the screen
    /// shows something else than the record.
    void Check(const std::string& after, const std::function<void(double seconds)>& step);
    /// Writes the file, or throws if it holds more checks than there were.
    void End();

private:
    struct Page {
        std::string after;
        Things things;
    };

    void Read(const std::string& text);
    std::string Written() const;
    Things WithoutSpared(Things things) const;
    Things ThingsOnScreen() const;

    std::filesystem::path _file;
    Use _use = Use::Compare;
    std::vector<Page> _pages;
    size_t _checks = 0;
    std::vector<std::string> _spared;
    std::string _sparedLines;
};

}  // namespace engine
