#include "engine/bundles/BundleFile.h"
#include "engine/storage/files.h"
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {
namespace {

// The head: the magic number, the size of the table (4 bytes, little-endian) and the table's digest.
constexpr std::string_view Mark = "bundle1\n";
constexpr size_t DigestSize = 32;
constexpr size_t HeadSize = Mark.size() + 4 + DigestSize;
constexpr size_t LargestTable = 16 << 20;
constexpr uint64_t LargestEntry = uint64_t{1} << 32;

[[noreturn]] void Refuse(const std::string& why) { throw DamagedBundle("the bundle is unreadable: " + why); }

void AddNumber(std::string& bytes, uint64_t number, int size) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(number >> (8 * i));
}
void AddText(std::string& bytes, std::string_view text) {
    AddNumber(bytes, text.size(), 2);
    bytes += text;
}

/// Parses the table. It never reads past the end.
class Reader {
public:
    explicit Reader(std::string_view bytes) : _rest(bytes) {}

    bool IsAtEnd() const { return _rest.empty(); }
    std::string_view Take(size_t count) {
        if (count > _rest.size()) Refuse("its table is cut");
        const std::string_view taken = _rest.substr(0, count);
        _rest.remove_prefix(count);
        return taken;
    }
    uint64_t Number(int size) {
        uint64_t number = 0;
        const std::string_view bytes = Take(static_cast<size_t>(size));
        for (int i = size; i-- > 0;) number = number << 8 | static_cast<unsigned char>(bytes[static_cast<size_t>(i)]);
        return number;
    }
    std::string Text() { return std::string(Take(Number(2))); }

private:
    std::string_view _rest;
};

/// Reads the size of the table from the head.
size_t TableSize(std::string_view head) {
    if (!head.starts_with(Mark)) Refuse("it is another kind of file");
    const size_t size = Reader(head.substr(Mark.size())).Number(4);
    if (size > LargestTable) Refuse("its table is too long");
    return size;
}

std::vector<BundleEntry> Entries(std::string_view head, std::string_view table) {
    if (Sha256(table) != head.substr(HeadSize - DigestSize)) Refuse("its table is damaged");
    std::vector<BundleEntry> entries;
    uint64_t place = HeadSize + table.size();
    for (Reader reader(table); !reader.IsAtEnd();) {
        BundleEntry& entry = entries.emplace_back();
        entry.guid = reader.Text();
        entry.extension = reader.Text();
        entry.size = reader.Number(8);
        entry.digest = reader.Take(DigestSize);
        entry.place = place;
        if (entry.size > LargestEntry) Refuse("an asset is too long");
        place += entry.size;
    }
    return entries;
}

std::string ReadAt(int file, uint64_t place, size_t size) {
    std::string bytes(size, '\0');
    for (size_t done = 0; done < size;) {
        const ssize_t got = pread(file, bytes.data() + done, size - done, static_cast<off_t>(place + done));
        if (got < 0 && errno == EINTR) continue;
        if (got <= 0) Refuse("it is cut");
        done += static_cast<size_t>(got);
    }
    return bytes;
}

}  // namespace

BundleFile::BundleFile(const std::filesystem::path& file) : _path(file) {
    _file = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (_file < 0) Refuse(std::strerror(errno));
    try {
        const std::string head = ReadAt(_file, 0, HeadSize);
        const std::string table = ReadAt(_file, HeadSize, TableSize(head));
        _entries = engine::Entries(head, table);
        const uint64_t end = _entries.empty() ? HeadSize + table.size() : _entries.back().place + _entries.back().size;
        struct stat facts {};
        if (fstat(_file, &facts) != 0 || static_cast<uint64_t>(facts.st_size) != end) Refuse("its length is wrong");
    } catch (...) {
        close(_file);
        throw;
    }
}

BundleFile::~BundleFile() {
    if (_file >= 0) close(_file);
}

BundleFile& BundleFile::operator=(BundleFile&& other) noexcept {
    std::swap(_path, other._path);
    std::swap(_entries, other._entries);
    std::swap(_file, other._file);
    return *this;
}

std::string BundleFile::Read(const BundleEntry& entry) const {
    std::string content = ReadAt(_file, entry.place, entry.size);
    if (Sha256(content) != entry.digest) Refuse("\"" + entry.guid + "\" is damaged");
    return content;
}

std::string BundleFile::Pack(const std::vector<Source>& sources) {
    std::string table;
    std::string contents;
    for (const Source& source : sources) {
        const auto content = source.file.empty() ? std::string() : ReadFile(source.file);
        if (!content) throw GameError("can't read " + source.file.string());
        AddText(table, source.guid);
        AddText(table, source.file.empty() ? std::string(MadeUp) : source.file.extension().string());
        AddNumber(table, content->size(), 8);
        table += Sha256(*content);
        contents += *content;
    }
    if (table.size() > LargestTable) throw GameError("too many assets for one bundle");
    std::string head(Mark);
    AddNumber(head, table.size(), 4);
    return head + Sha256(table) + table + contents;
}

void BundleCheck::Add(std::string_view bytes) {
    while (!_hasTable && !bytes.empty()) {  // first completes the head, then the table
        const size_t wanted = _start.size() < HeadSize ? HeadSize : HeadSize + TableSize(_start);
        const size_t count = std::min(bytes.size(), wanted - _start.size());
        _start += bytes.substr(0, count);
        bytes.remove_prefix(count);
        if (_start.size() >= HeadSize && _start.size() == HeadSize + TableSize(_start)) ReadTable();
    }
    while (!bytes.empty()) {
        if (_entry == _entries.size()) Refuse("it is too long");
        const BundleEntry& entry = _entries[_entry];
        const auto count = static_cast<size_t>(std::min<uint64_t>(bytes.size(), entry.size - _taken));
        _digest.Add(bytes.substr(0, count));
        bytes.remove_prefix(count);
        _taken += count;
        if (_taken < entry.size) return;
        if (_digest.Take() != entry.digest) Refuse("\"" + entry.guid + "\" is damaged");
        ++_entry;
        _taken = 0;
    }
}

void BundleCheck::ReadTable() {
    const std::string_view start = _start;
    _entries = Entries(start.substr(0, HeadSize), start.substr(HeadSize));
    _start.clear();
    _hasTable = true;
}

void BundleCheck::Finish() const {
    // Empty assets at the end get no bytes, so Add has not counted them.
    size_t left = _entry;
    while (left < _entries.size() && _taken == 0 && _entries[left].size == 0) ++left;
    if (!_hasTable || left != _entries.size()) Refuse("it is cut");
}

}  // namespace engine
