#include "support/game/Record.h"
#include "base/text.h"
#include "engine/script/Script.h"
#include "engine/storage/files.h"
#include "support/game/pictureFiles.h"
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace Diza {

namespace {

const std::string Title = "> ", AfterPart = ": ";
constexpr int ToldInFull = 4;  // what follows a fault often differs only because of it

/// The words of a line. A text in quotes is one.
Lines WordsOf(const std::string& line) {
    Lines words(1);
    bool isQuoted = false;
    for (const char letter : line) {
        if (letter == '"') isQuoted = !isQuoted;
        if (letter != ' ' || isQuoted)
            words.back() += letter;
        else
            words.emplace_back();
    }
    return words;
}

/// The words that are gone and new in a line. Of a long line it only tells each after the three before it.
std::string Change(const std::string& before, const std::string& after) {
    const Lines old = WordsOf(before), now = WordsOf(after);
    std::vector<std::vector<int>> same(old.size() + 1, std::vector<int>(now.size() + 1));  // from these words on
    for (size_t i = old.size(); i-- > 0;)
        for (size_t j = now.size(); j-- > 0;)
            same[i][j] = old[i] == now[j] ? 1 + same[i + 1][j + 1] : std::max(same[i + 1][j], same[i][j + 1]);
    Lines words;
    std::vector<size_t> changed;  // their indexes
    for (size_t i = 0, j = 0; i < old.size() || j < now.size();) {
        if (i < old.size() && j < now.size() && old[i] == now[j]) {
            words.push_back(old[i]);
            ++i, ++j;
            continue;
        }
        changed.push_back(words.size());
        const bool isGone = j == now.size() || (i < old.size() && same[i + 1][j] >= same[i][j + 1]);
        words.push_back(isGone ? '-' + old[i++] : '+' + now[j++]);
    }
    constexpr size_t Long = 30;
    std::string text;
    for (size_t i = 0; i < words.size(); ++i) {
        const auto next = std::ranges::lower_bound(changed, i);
        if (words.size() < Long || i < 4 || (next != changed.end() && *next <= i + 3))
            text += words[i] + ' ';
        else if (!text.ends_with("… "))
            text += "… ";
    }
    return text;
}

/// When something began, and when it ended if that is known. A line without a time gives 0.
std::pair<double, double> TimesOf(const std::string& line) {
    const double begin = std::strtod(line.c_str(), nullptr);
    const size_t length = line.rfind(" for ");
    return {begin, length == std::string::npos ? begin : begin + std::strtod(line.c_str() + length + 5, nullptr)};
}

/// A line that has changed only a little is told once. In a battle everything is later after something that takes
/// longer, so the first differences are the ones that tell why.
std::string Told(Differences differences) {
    constexpr size_t Most = 10;
    std::vector<std::pair<double, std::string>> told;  // with the moment from which on there is a difference
    for (const std::string& line : differences.missing) {
        const Lines words = WordsOf(line);
        const auto [begin, end] = TimesOf(line);
        const auto distance = [&, begin = begin](const std::string& other) {
            const Differences apart(words, WordsOf(other));
            return std::pair(apart.missing.size() + apart.added.size(), std::abs(TimesOf(other).first - begin));
        };
        const auto heir = std::ranges::min_element(differences.added, {}, distance);
        if (heir == differences.added.end() || distance(*heir).first >= words.size()) {
            told.emplace_back(begin, "no longer: " + line);
        } else {
            const auto [newBegin, newEnd] = TimesOf(*heir);
            told.emplace_back(newBegin == begin ? std::min(newEnd, end) : std::min(newBegin, begin),
                              "changed:   " + Change(line, *heir));
            differences.added.erase(heir);
        }
    }
    for (const std::string& line : differences.added) told.emplace_back(TimesOf(line).first, "new:       " + line);
    std::ranges::stable_sort(told, {}, &std::pair<double, std::string>::first);
    std::string text;
    for (size_t i = 0; i < std::min(told.size(), Most); ++i) text += "\n  " + told[i].second;
    if (told.size() > Most) text += Format("\n  … and {0} more", {told.size() - Most});
    return text;
}

std::string FileOf(const std::string& name) { return "tests/" + name + ".record"; }

/// The text of each part of a file.
std::map<std::string, std::string> Parts(const std::string& file) {
    std::map<std::string, std::string> parts;
    std::string part;
    for (const std::string& line : Split(engine::ReadFile(file).value_or(""), '\n')) {
        if (line.starts_with(Title)) part = line.substr(Title.size(), line.find(AfterPart) - Title.size());
        if (!line.empty()) parts[part] += line + '\n';
    }
    return parts;
}

/// Other tests may write their parts at the same time.
void WritePart(const std::string& file, const std::string& part, const std::string& text) {
    const int lock = open(std::filesystem::path(file).parent_path().c_str(), O_RDONLY | O_CLOEXEC);
    if (lock < 0 || flock(lock, LOCK_EX) != 0) throw GameError("can't lock the folder of " + file);
    std::map<std::string, std::string> parts = Parts(file);
    parts[part] = text;
    std::string whole;
    for (const auto& [name, lines] : parts) whole += lines;
    engine::WriteFile(file, whole);
    close(lock);
}

/// Returns the titles in their order, without the part's name.
Lines Read(const std::string& file, const std::string& part, std::map<std::string, Lines>& chapters) {
    const size_t begin = Title.size() + (part.empty() ? 0 : part.size() + AfterPart.size());
    Lines titles;
    for (const std::string& line : Split(part.empty() ? engine::ReadFile(file).value_or("") : Parts(file)[part], '\n'))
        if (line.starts_with(Title))
            chapters[titles.emplace_back(line.substr(begin))];
        else if (!titles.empty() && !line.empty())
            chapters[titles.back()].push_back(line);
    return titles;
}

}  // namespace

Differences::Differences(const Lines& before, const Lines& after) : missing(before) {
    for (const std::string& line : after)
        if (const auto same = std::ranges::find(missing, line); same != missing.end())
            missing.erase(same);
        else
            added.push_back(line);
}

Lines Record::PartsOf(const std::string& name) {
    Lines names;
    for (const auto& [part, text] : Parts(FileOf(name))) names.push_back(part);
    return names;
}

Record::Record(const std::string& name, const std::string& part, const std::string& usual)
    : _file(FileOf(name)),
      _part(part),
      _pictureFile(part.empty() ? std::filesystem::path(_file).replace_extension(".png")
                                : std::filesystem::path(_file).replace_filename(part + ".png")),
      _isWriting(std::getenv("WRITE_RECORDS")) {
    const Lines titles = Read(_file, part, _chapters);
    if (!usual.empty()) Read(_file, usual, _usual);
    const std::vector<engine::SmallPicture> pictures = ReadPictures(_pictureFile);
    for (size_t i = 0; i < std::min(titles.size(), pictures.size()); ++i) _pictures[titles[i]] = pictures[i];
}

Record::~Record() {
    if (_isWriting) {
        if (!_part.empty())
            WritePart(_file, _part, _written);
        else if (!_written.empty())
            engine::WriteFile(_file, _written);
        if (_taken.empty())
            std::filesystem::remove(_pictureFile);
        else
            WritePictures(_pictureFile, _taken);
        return;
    }
    if (std::uncaught_exceptions() == 0 && !testing::Test::IsSkipped())  // otherwise, the test has ended early
        for (const auto& [chapter, lines] : _chapters)
            ADD_FAILURE() << _file << " also tells of " << _part << ' ' << chapter;
    if (!_others.empty()) ADD_FAILURE() << "these differ, too:" << _others;
    if (_isOutdated)
        ADD_FAILURE() << "if players shall notice that, write " << _file << " anew with "
                      << (_part.empty() ? "WRITE_RECORDS=1" : "tools/write-records pages");
}

/// An animation may be further than when the record was written. So this looks until the picture is as expected, or
/// until nothing moves any more. What never rests is marked.
engine::SmallPicture Record::PictureAtRest(const Look& look, const engine::SmallPicture* expected) {
    constexpr int MostLooks = 6;
    engine::SmallPicture last = look();
    for (int i = 1; i < MostLooks; ++i) {
        if (expected && last.DifferencesTo(*expected).empty()) break;
        engine::SmallPicture next = look();
        const bool rests = next.DifferencesTo(last).empty();
        next.MarkMoving(last);
        last = next;
        if (rests) break;
    }
    return last;
}

void Record::Expect(std::string chapter, const Lines& seen, const Look& look) {
    while (!_told.insert(chapter).second) chapter += " again";
    const auto known = _pictures.find(chapter);
    const engine::SmallPicture* expected = known == _pictures.end() ? nullptr : &known->second;
    std::optional<engine::SmallPicture> picture;
    if (look && (expected || _isWriting)) picture = PictureAtRest(look, expected);
    const auto usual = _usual.find(chapter);
    if (_isWriting) {
        if (usual != _usual.end())
            if (const Differences unusual(usual->second, seen); unusual.missing.empty() && unusual.added.empty())
                return;
        _written += Title + (_part.empty() ? "" : _part + AfterPart) + chapter + '\n';
        for (const std::string& line : seen) _written += line + '\n';
        // What looks the same keeps its old picture, so that the file changes only with what players see.
        if (picture) _taken.push_back(expected && picture->DifferencesTo(*expected).empty() ? *expected : *picture);
        return;
    }
    if (usual != _usual.end()) _chapters.insert(*usual);
    const Differences differences(_chapters[chapter], seen);
    _chapters.erase(chapter);
    const std::string drawn = picture ? Compared(*picture, *expected) : "";
    const std::string text = Told(differences) + drawn;
    if (text.empty()) return;
    _isOutdated = true;
    if (drawn.empty() && ++_different > ToldInFull)
        _others += "\n  " + chapter;
    else
        ADD_FAILURE() << chapter << " looks or sounds different:" << text;
}

void Record::ExpectCourse(const std::string& chapter, Lines seen) {
    if (!_isWriting) {
        Lines& known = _chapters[chapter];
        const auto [was, is] = std::ranges::mismatch(known, seen);
        if (was != known.end()) known.erase(was + 1, known.end());
        if (is != seen.end()) seen.erase(is + 1, seen.end());
    }
    Expect(chapter, seen);
}

/// Tells each difference once, and only some, since further chapters may show the same.
std::string Record::Compared(const engine::SmallPicture& picture, const engine::SmallPicture& expected) {
    constexpr size_t Most = 5;
    const std::vector<engine::Rect> areas = picture.DifferencesTo(expected);
    if (areas.empty()) return "";
    _isOutdated = true;
    if (_comparisons == Most) return "";
    std::string text;
    size_t told = 0;
    for (const engine::Rect& area : areas) {
        const std::string place = Format("{0} {1}", {std::lround(area.Center().x), std::lround(area.Center().y)});
        if (!_toldAreas.insert(place).second || ++told > Most) continue;
        text += "\n  drawn otherwise: " + engine::SmallPicture::ThingIn(area);
    }
    if (told > Most) text += Format("\n  … and {0} other places", {told - Most});
    if (text.empty()) return "";
    ++_comparisons;
    const std::string file = Format("build/pictures/{0}-{1}.png", {_part, _told.size()});
    WriteComparison(file, expected, areas);
    return text + "\n  before and now: " + file;
}

void Record::ExpectAnswers(engine::Script& script, const std::string& touches, const std::function<Lines()>& watch) {
    for (const std::string& line : Split(touches, '\n')) {
        if (Trim(line).empty()) continue;
        SCOPED_TRACE(line);
        const size_t comment = line.find("  # ");
        for (const std::string& touch : Split(line.substr(0, comment), ';')) script.Run(Trim(touch));
        Expect(Format("{0}: {1}", {Trim(line.substr(0, comment)), line.substr(comment + 4)}), watch());
    }
}

}  // namespace Diza
