#include "gameserver/game/Store.h"
#include "base/GameError.h"
#include "base/Guard.h"
#include <sqlite3.h>

namespace gameserver {

void Store::Closer::operator()(sqlite3* database) const { sqlite3_close_v2(database); }

void Store::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Store::Store(const std::filesystem::path& file) : _name(file.empty() ? ":memory:" : file.string()) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    sqlite3* database = nullptr;
    const int opened = sqlite3_open(_name.c_str(), &database);
    _database.reset(database);
    Check(opened);
    using std::filesystem::perms;
    if (!file.empty()) permissions(file, perms::owner_read | perms::owner_write);  // it contains the devices' secrets

    // The server keeps its players in memory too, so it holds the lock until it ends.
    Execute("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; BEGIN EXCLUSIVE;"
            "CREATE TABLE IF NOT EXISTS documents (kind TEXT, id TEXT, text TEXT NOT NULL, PRIMARY KEY (kind, id));"
            "COMMIT");
    _get = Prepare("SELECT text FROM documents WHERE kind = ? AND id = ?");
    _put = Prepare("INSERT OR REPLACE INTO documents VALUES (?, ?, ?)");
}

std::optional<std::string> Store::Get(std::string_view kind, std::string_view id) const {
    const base::Scope reading([&] { sqlite3_reset(_get.get()); });
    if (!Step(_get, {kind, id})) return {};
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_get.get(), 0));
    return std::string(text, static_cast<size_t>(sqlite3_column_bytes(_get.get(), 0)));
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

void Store::Check(int result) const {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    throw base::GameError(_name + ": " +
                          (result == SQLITE_BUSY ? "another server is using it" : sqlite3_errmsg(_database.get())));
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
