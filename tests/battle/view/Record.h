#pragma once
#include <map>
#include <string>
#include <vector>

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
    explicit Record(const std::string& name);
    ~Record();

    /// Fails if something else was seen than is written there.
    void Expect(const std::string& chapter, const Lines& seen);

private:
    const std::string _file;
    const bool _isWriting;
    std::map<std::string, Lines> _chapters;  // those that are still to come
    std::string _written;
    bool _isOutdated = false;
};

}  // namespace Diza
