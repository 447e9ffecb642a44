#pragma once
#include "engine/storage/KeyValueStore.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/logging/faults.h"
#include "net/accounts/IdentityPreferences.h"

namespace Diza {

/// The key of the player who has logged in last. The notes that aren't put away are his (`playersNotes.h`).
inline constexpr std::string_view LastPlayerKey = "notesOfPlayer";

/// A record that the device keeps for its player, also when the game ends. Its Check() throws if it is damaged. A login
/// reads it before the notes about another player are put away (`playersNotes.h`), so its key has the player's id.
template <class Record>
class PlayersNote {
public:
    explicit PlayersNote(std::string_view name) : _key(std::string(name) + "_" + IdentityPreferences::UserId()) {}

    bool Exists() const { return engine::KeyValueStore::Has(_key); }
    /// Returns an empty record if there is none. A damaged one is reported and dropped, since it must not keep the
    /// player out of the game.
    Record Read() const {
        const std::string text = engine::KeyValueStore::GetText(_key);
        if (text.empty()) return {};
        try {
            const Ptr<Record> record = JsonMapper::ToObject<Ptr<Record>>(text);
            record->Check();
            return *record;
        } catch (const GameError& error) {
            RecordFault("[PlayersNote]", "The device's " + _key + " can't be read", &error);
            engine::KeyValueStore::Delete(_key);
            return {};
        }
    }
    void Write(const Record& record) const {
        engine::KeyValueStore::SetText(_key, JsonMapper::ToJson(record));
        engine::KeyValueStore::Save();  // the device may end the game without further notice
    }

private:
    std::string _key;
};

}  // namespace Diza
