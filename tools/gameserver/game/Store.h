#pragma once
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace gameserver {

/// The persistent data of the server: texts by kind and id, in one SQLite file.
class Store {
public:
    struct Row {
        std::string kind;  // "player", "device" …
        std::string id;
        std::string text;
    };

    /// If the path is empty, nothing is stored permanently. A damaged, emptied or deleted file is replaced by its copy,
    /// which each start and each end of a server leaves beside it. Throws FolderInUse if another server has the file
    /// open.
    explicit Store(std::filesystem::path file);
    ~Store();

    std::optional<std::string> Get(std::string_view kind, std::string_view id) const;
    /// Stores either all rows or none. After this has returned, they survive even a crash of the process.
    void Put(const std::vector<Row>& rows);
    /// Deletes all texts of a kind but the latest ones.
    void KeepLatest(std::string_view kind, int count);

private:
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

    void Open();
    void Close();
    bool IsEmpty();
    std::filesystem::path Copy() const { return _name + ".copy"; }
    void KeepCopy();
    void Check(int result) const;
    void Execute(const char* sql);
    Statement Prepare(const char* sql);
    bool Step(const Statement& statement, std::initializer_list<std::string_view> values) const;

    static std::string TextOf(const Statement& row);

    const std::filesystem::path _file;
    const std::string _name;
    std::unique_ptr<sqlite3, Closer> _database;
    Statement _get;
    Statement _put;
};

}  // namespace gameserver
