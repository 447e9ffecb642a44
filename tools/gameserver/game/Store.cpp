#include "gameserver/game/Store.h"
#include "base/GameError.h"
#include "base/Guard.h"
#include "engine/storage/files.h"
#include "gameserver/GameServer.h"
#include <iostream>
#include <sqlite3.h>

namespace gameserver {

void Store::Closer::operator()(sqlite3* database) const { sqlite3_close_v2(database); }

void Store::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

namespace {

using std::filesystem::perms;
constexpr perms OnlyOwner = perms::owner_read | perms::owner_write;  // the file contains the devices' secrets

class DamagedFile final : public base::GameError {
public:
    using GameError::GameError;
};

}  // namespace

Store::Store(std::filesystem::path file) : _file(std::move(file)), _name(_file.empty() ? ":memory:" : _file.string()) {
    if (_file.empty()) {
        Open();
        return;
    }
    if (_file.has_parent_path()) std::filesystem::create_directories(_file.parent_path());
    try {
        Open();
        if (IsEmpty() && exists(Copy())) throw DamagedFile(_name + " has lost the players");
        KeepCopy();
    } catch (const DamagedFile& damage) {
        Close();
        engine::SetAside(_file);
        engine::SetAside(_name + "-wal");  // else it would be applied to the next file
        std::error_code missing;
        const bool hasCopy = std::filesystem::copy_file(Copy(), _file, missing);
        std::cerr << "gameserver: " << damage.what() << ". The file was set aside, and "
                  << (hasCopy ? "the players are as in its last copy.\n" : "the world begins anew.\n");
        try {
            Open();
        } catch (const DamagedFile&) {
            Close();
            std::filesystem::remove(_file);
            Open();
        }
    }
}

Store::~Store() {
    if (!_file.empty()) KeepCopy();
}

void Store::Open() {
    sqlite3* database = nullptr;
    const int opened = sqlite3_open(_name.c_str(), &database);
    _database.reset(database);
    Check(opened);
    if (!_file.empty()) permissions(_file, OnlyOwner);

    // The server keeps its players in memory too, so it holds the lock until it ends.
    Execute("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN EXCLUSIVE;"
            "CREATE TABLE IF NOT EXISTS documents (kind TEXT, id TEXT, text TEXT NOT NULL, PRIMARY KEY (kind, id));"
            "COMMIT");
    const Statement check = Prepare("PRAGMA quick_check(1)");
    Step(check, {});
    if (TextOf(check) != "ok") throw DamagedFile(_name + ": " + TextOf(check));
    // SQLite doesn't notice damage inside a text, and a player whose document can't be read would be locked out.
    const Statement unreadable = Prepare("SELECT kind || ' ' || id FROM documents "
                                         "WHERE substr(text, 1, 1) IN ('{', '[') AND NOT json_valid(text)");
    if (Step(unreadable, {})) throw DamagedFile(_name + ": " + TextOf(unreadable) + " can't be read");
    _get = Prepare("SELECT text FROM documents WHERE kind = ? AND id = ?");
    _put = Prepare("INSERT OR REPLACE INTO documents VALUES (?, ?, ?)");
}

void Store::Close() {
    _get.reset();
    _put.reset();
    _database.reset();
}

bool Store::IsEmpty() { return !Step(Prepare("SELECT 1 FROM documents"), {}); }

void Store::KeepCopy() {
    const std::string fresh = Copy().string() + ".new";
    std::error_code ignored;
    try {
        if (IsEmpty()) return;
        engine::WriteFile(fresh, "");
        permissions(std::filesystem::path(fresh), OnlyOwner);
        Step(Prepare("VACUUM INTO ?"), {fresh});
        std::filesystem::rename(fresh, Copy());
    } catch (const std::exception& error) {  // such as a full disk, on which the game can still be played
        std::filesystem::remove(fresh, ignored);
        std::cerr << "gameserver: there is no fresh copy of the players: " << error.what() << "\n";
    }
}

std::optional<std::string> Store::Get(std::string_view kind, std::string_view id) const {
    const base::Scope reading([&] { sqlite3_reset(_get.get()); });
    if (!Step(_get, {kind, id})) return {};
    return TextOf(_get);
}

std::string Store::TextOf(const Statement& row) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row.get(), 0));
    return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(row.get(), 0))) : "";
}

void Store::Put(const std::vector<Row>& rows) {
    Execute("BEGIN");
    const base::Scope writing([&] {
        if (!sqlite3_get_autocommit(_database.get())) Execute("ROLLBACK");
    });
    for (const Row& row : rows) {
        const base::Scope stepping([&] { sqlite3_reset(_put.get()); });
        Step(_put, {row.kind, row.id, row.text});
    }
    Execute("COMMIT");
}

void Store::KeepLatest(std::string_view kind, int count) {
    // SQLite numbers the rows in the order in which they were written.
    const std::string query = "DELETE FROM documents WHERE kind = ?1 AND rowid NOT IN "
                              "(SELECT rowid FROM documents WHERE kind = ?1 ORDER BY rowid DESC LIMIT " +
                              std::to_string(count) + ")";
    Step(Prepare(query.c_str()), {kind});
}

void Store::Check(int result) const {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB)
        throw DamagedFile(_name + ": " + sqlite3_errmsg(_database.get()));
    if (result == SQLITE_BUSY) throw FolderInUse(_name + ": another server is using it");
    throw base::GameError(_name + ": " + sqlite3_errmsg(_database.get()));
}

void Store::Execute(const char* sql) { Check(sqlite3_exec(_database.get(), sql, nullptr, nullptr, nullptr)); }

Store::Statement Store::Prepare(const char* sql) {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(_database.get(), sql, -1, &statement, nullptr));
    return Statement(statement);
}

bool Store::Step(const Statement& statement, std::initializer_list<std::string_view> values) const {
    int place = 0;
    for (const std::string_view value : values)
        Check(sqlite3_bind_text(statement.get(), ++place, value.data(), static_cast<int>(value.size()), SQLITE_STATIC));
    const int result = sqlite3_step(statement.get());
    Check(result);
    return result == SQLITE_ROW;
}

}  // namespace gameserver
