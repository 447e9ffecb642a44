#pragma once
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
    /// The name is a path below tests/.
    explicit Record(const std::string& name);
    ~Record();

    /// Fails if something else was seen than is written there.
    void Expect(std::string chapter, const Lines& seen);
    /// Plays the lines of a script, each with one or two touches and a comment, and compares what follows them.
    void ExpectAnswers(engine::Script& script, const std::string& touches, const std::function<Lines()>& watch);

private:
    const std::string _file;
    const bool _isWriting;
    std::map<std::string, Lines> _chapters;  // those that are still to come
    std::set<std::string> _told;
    std::string _written;
    bool _isOutdated = false;
};

}  // namespace Diza
