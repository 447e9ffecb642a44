#include "support/game/Record.h"
#include "base/text.h"
#include "engine/script/Script.h"
#include "engine/storage/files.h"

namespace Diza {

namespace {

const std::string Title = "> ";

}  // namespace

Differences::Differences(const Lines& before, const Lines& after) : missing(before) {
    for (const std::string& line : after)
        if (const auto same = std::ranges::find(missing, line); same != missing.end())
            missing.erase(same);
        else
            added.push_back(line);
}

Record::Record(const std::string& name) : _file("tests/" + name + ".record"), _isWriting(std::getenv("WRITE_RECORDS")) {
    if (_isWriting) return;
    Lines* chapter = nullptr;
    for (const std::string& line : Split(engine::ReadFile(_file).value_or(""), '\n'))
        if (line.starts_with(Title))
            chapter = &_chapters[line.substr(Title.size())];
        else if (chapter && !line.empty())
            chapter->push_back(line);
}

Record::~Record() {
    if (_isWriting && !_written.empty()) engine::WriteFile(_file, _written);
    if (std::uncaught_exceptions() == 0)  // otherwise, the test has ended early
        for (const auto& [chapter, lines] : _chapters) ADD_FAILURE() << _file << " also tells of " << chapter;
    if (_isOutdated) ADD_FAILURE() << "if players shall notice that, write " << _file << " anew with WRITE_RECORDS=1";
}

void Record::Expect(std::string chapter, const Lines& seen) {
    while (!_told.insert(chapter).second) chapter += " again";
    if (_isWriting) {
        _written += Title + chapter + '\n';
        for (const std::string& line : seen) _written += line + '\n';
        return;
    }
    const Differences differences(_chapters[chapter], seen);
    _chapters.erase(chapter);
    if (differences.missing.empty() && differences.added.empty()) return;
    _isOutdated = true;
    std::string text;
    for (const std::string& line : differences.missing) text += "\n  no longer: " + line;
    for (const std::string& line : differences.added) text += "\n  new:       " + line;
    ADD_FAILURE() << chapter << " looks or sounds different:" << text;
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
