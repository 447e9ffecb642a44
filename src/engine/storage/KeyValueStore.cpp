#include "engine/storage/KeyValueStore.h"
#include "engine/Errors.h"
#include "engine/Player.h"
#include "engine/json/Json.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include <charconv>

namespace engine {
namespace {

/// The values as one JSON object, in which 5 is an int, 5.0 a float and "5" a text.
class Values {
public:
    Values() {
        const auto content = ReadOwnFile(_file);
        if (!content) return;
        try {
            const JsonDocument document(*content, _file);
            for (const auto& [key, node] : document.Root().Members())
                if (node.IsText())
                    _values.Set(key, node.Text());
                else if (node.GetType() == JsonNode::Type::Int)
                    _values.Set(key, static_cast<int>(node.Int()));
                else
                    _values.Set(key, node.IsNone() ? std::numeric_limits<float>::quiet_NaN()
                                                   : static_cast<float>(node.Float()));
        } catch (const JsonError& error) {
            _values.Clear();
            SetAside(_file);
            Errors::Report(error);
        }
    }
    ~Values() { Save(); }

    static Values& Current() { return Player::Current().Part<Values>(); }

    template <class T>
    const T* Find(std::string_view key) const {
        const Value* value = _values.Find(key);
        return value ? value->Find<T>() : nullptr;
    }
    bool Has(std::string_view key) const { return _values.Has(key); }

    void Set(std::string_view key, Value value) {
        const Value* old = _values.Find(key);
        if (old && *old == value) return;
        _values.Set(key, std::move(value));
        NoteChange();
    }
    void Delete(std::string_view key) {
        if (_values.Remove(key)) NoteChange();
    }
    void DeleteAll() {
        if (!_values.IsEmpty()) NoteChange();
        _values.Clear();
    }
    void RenameAll(const std::function<std::string(const std::string& key)>& newKey) {
        Value::Map renamed;
        for (auto& [key, value] : _values) renamed.Set(newKey(key), std::move(value));
        _values = std::move(renamed);
        NoteChange();
    }

    bool Save() {
        if (!_hasChanged) return true;
        return Errors::Try(nullptr, [&] {
            WriteFile(_file, ToJson());
            _hasChanged = false;
        });
    }

private:
    void NoteChange() { _hasChanged = _isDue = true; }

    /// The device may end the game without notice. A slider changes a value in each frame, and writing takes its time.
    /// A file that can't be written is tried again after the next change.
    void SaveSoon() {
        constexpr double SecondsBetweenSaves = 0.5;
        const double now = Player::Clock().UnscaledTime();
        if (!_isDue || now < _lastSave + SecondsBetweenSaves) return;
        _isDue = false;
        _lastSave = now;
        Save();
    }

    std::string ToJson() const {
        std::string json = "{";
        for (const auto& [key, value] : _values) {
            json += json.size() > 1 ? ",\n" : "\n";
            Json::AppendText(json, key);
            json += ": ";
            const size_t start = json.size();
            json += Json::Write(value);
            if (value.Is<float>() && json.find_first_of(".en", start) == json.npos) json += ".0";
        }
        return json + "\n}\n";
    }

    std::string _file = Folders::Persistent() + "/values.json";
    Value::Map _values;
    bool _hasChanged = false;  // since the file was written
    bool _isDue = false;       // in one of the next frames
    double _lastSave = -1;
    base::Subscription _frames = Player::Current().At(FrameStep::Drawing).Listen([this] { SaveSoon(); });
};

}  // namespace

int KeyValueStore::GetInt(std::string_view key, int missing) {
    const int* value = Values::Current().Find<int>(key);
    return value ? *value : missing;
}

float KeyValueStore::GetFloat(std::string_view key, float missing) {
    const float* value = Values::Current().Find<float>(key);
    return value ? *value : missing;
}

std::string KeyValueStore::GetText(std::string_view key, std::string_view missing) {
    const std::string* value = Values::Current().Find<std::string>(key);
    return value ? *value : std::string(missing);
}

void KeyValueStore::SetInt(std::string_view key, int value) { Values::Current().Set(key, value); }

void KeyValueStore::SetFloat(std::string_view key, float value) { Values::Current().Set(key, value); }

void KeyValueStore::SetText(std::string_view key, std::string_view value) { Values::Current().Set(key, value); }

bool KeyValueStore::Has(std::string_view key) { return Values::Current().Has(key); }

void KeyValueStore::Delete(std::string_view key) { Values::Current().Delete(key); }

void KeyValueStore::DeleteAll() { Values::Current().DeleteAll(); }

void KeyValueStore::RenameAll(const std::function<std::string(const std::string& key)>& newKey) {
    Values::Current().RenameAll(newKey);
}

bool KeyValueStore::Save() { return Values::Current().Save(); }

}  // namespace engine
