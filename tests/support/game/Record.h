#pragma once
#include "engine/script/SmallPicture.h"
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace engine {
class Script;
}

namespace Diza {

using Lines = std::vector<std::string>;

/// What only one of two lists holds.
struct Differences {
    Differences(const Lines& before, const Lines& after);

    Lines missing, added;
};

/// What witnesses have seen, in a file beside the tests, chapter by chapter. With WRITE_RECORDS=1 the tests write it
/// anew, and then the difference to the old file tells what players notice.
class Record {
public:
    /// The name is a path below tests/. A PNG file beside the record may hold a small picture of each chapter.
    explicit Record(const std::string& name) : Record(name, "", "") {}
    /// Many tests can share a file. Each compares and writes only its part, and the titles begin with the part's name.
    /// Chapters that are the same in the usual part stand only there. The PNG file is named after the part.
    Record(const std::string& name, const std::string& part, const std::string& usual = "");
    ~Record();

    static Lines PartsOf(const std::string& name);

    using Look = std::function<engine::SmallPicture()>;

    /// Fails if something else was seen than is written there, or if the screen looks otherwise than in the picture.
    /// `look` gives the next picture, a moment after the one before.
    void Expect(std::string chapter, const Lines& seen, const Look& look = {});
    /// Each line follows from those before it, so only the first that differs is told.
    void ExpectCourse(const std::string& chapter, Lines seen);
    /// Plays the lines of a script, each with one or two touches and a comment, and compares what follows them.
    void ExpectAnswers(engine::Script& script, const std::string& touches, const std::function<Lines()>& watch);

private:
    static engine::SmallPicture PictureAtRest(const Look& look, const engine::SmallPicture* expected);
    std::string Compared(const engine::SmallPicture& picture, const engine::SmallPicture& expected);

    const std::string _file;
    const std::string _part;
    const std::string _pictureFile;
    const bool _isWriting;
    std::map<std::string, Lines> _chapters;  // those that are still to come
    std::map<std::string, Lines> _usual;
    std::map<std::string, engine::SmallPicture> _pictures;
    std::vector<engine::SmallPicture> _taken;
    std::set<std::string> _told, _toldAreas;
    size_t _comparisons = 0;  // pictures for the eye
    std::string _written;
    bool _isOutdated = false;
    int _different = 0;   // chapters without pictures
    std::string _others;  // those that are only named
};

}  // namespace Diza
