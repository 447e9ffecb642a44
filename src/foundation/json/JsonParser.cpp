/*
 * Fills records from JSON text by handing the engine's value reader a GameReader, which decides
 * which class a shared record gets. ReadFirst tries the text as a single value and, if that fails
 * before the reader has begun, tries again with only the first value. JsonParser::Read wraps this
 * with logging, while UnknownMembers reads once and collects the members that no field took. Class
 * names are looked up in the process-wide PolymorphicTypeMapper, so subclasses must be known there
 * before a reader is constructed.
 */
#include "foundation/json/JsonParser.h"

#include "foundation/json/JsonException.h"
#include "foundation/json/JsonReader.h"
#include "foundation/json/unknownMembers.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/credentials.h"

namespace Diza {

namespace {

using engine::JsonNode;

constexpr std::string_view ClassKey = "jsonClass";

bool Has(const std::vector<Field>& fields, std::string_view name) {
    return std::ranges::find(fields, name, &Field::name) != fields.end();
}

class GameReader final : public RecordReader {
public:
    explicit GameReader(bool notesUnknown = false)
        : RecordReader(true), _notesUnknown(notesUnknown), _classes(JsonParser::PolymorphicTypeMapper().Map()) {}

    std::vector<std::string> unknownMembers;

private:
    void ReadUnknown(std::string_view key, JsonNode node) override {
        // The class name is no field of most records, so it is not reported as unknown.
        if (_notesUnknown && key != ClassKey) unknownMembers.push_back(node.Place());
    }
    void ReadShared(JsonNode node, const Kind& kind, void* to) override {
        const size_t count = node.Count();
        // Declared is asked only for an object that has members, so an empty one gives an empty
        // Ptr even when the subclasses are not known yet.
        if (const PolymorphicClass* declared = count ? Declared(kind.element()) : nullptr)
            ReadPolymorphic(node, *declared, kind, to);
        else if (count == 0 || (count == 1 && node.Find(ClassKey) && !Has(kind.element().fields(), ClassKey)))
            kind.clear(to);
        else
            RecordReader::ReadShared(node, kind, to);
    }

    /// The class counts when it is named first. Later it comes too late for the record, which then must do without the
    /// fields that only the named class has: what they hold can't be kept, and that is a fault.
    void ReadPolymorphic(JsonNode node, const PolymorphicClass& declared, const Kind& kind, void* to) {
        // For {"jsonClass":"B","x":1} built becomes B. For {"x":1,"jsonClass":"B","y":2} built
        // stays the declared class, and y is a fault if only B has it.
        const PolymorphicClass* built = &declared;
        const PolymorphicClass* named = &declared;
        bool hasOthers = false;  // members that are no class name
        for (const auto& [key, value] : node.Members()) {
            if (key == ClassKey && value.IsText()) {
                named = _classes->Find(value.Text());
                if (!named)
                    value.Fail("Tried to parse a polymorphic type for class name " + std::string(value.Text()) +
                               " that was not included in the map!");
                if (!hasOthers) built = named;
                continue;
            }
            hasOthers = true;
            if (named != built && Has(named->fields(), key) && !Has(built->fields(), key))
                value.Fail(built->name + " has no field of this name: the class was named too late");
        }
        // A record with nothing but its class name is an empty Ptr, so no object is made for it.
        if (!hasOthers) return kind.clear(to);
        // The record is stored in its Ptr before its members are read; a fault in a member
        // therefore leaves it there half filled, and the caller must drop the result.
        const auto [record, fields] = built->make();
        if (!declared.put(record, to)) node.Fail(built->name + " is no " + declared.name);
        ReadMembers(node, built->fields(), fields);
    }

    /// Returns null for a class that is not polymorphic.
    const PolymorphicClass* Declared(const Kind& record) {
        if (_last == &record) return _lastClass;
        // A null result is remembered too, so an ordinary record class searches the map only once.
        const auto [known, isNew] = _declared.try_emplace(&record);
        if (isNew)
            for (const auto& [name, type] : *_classes)
                if (*type.type == *record.type) known->second = &type;
        if (record.isPolymorphic && !known->second)
            throw JsonException(KindText(record) + " can't be read before ListClasses has made its subclasses known");
        _last = &record;
        return _lastClass = known->second;
    }

    bool _notesUnknown;
    // Keeps the class map alive: _declared and _lastClass point into it.
    std::shared_ptr<const PolymorphicTypeMapper::Classes> _classes;
    std::unordered_map<const Kind*, const PolymorphicClass*> _declared;
    const Kind* _last = nullptr;  // most records stand in lists of their kind
    const PolymorphicClass* _lastClass = nullptr;
};

/// Returns where the first value ends; the text's size when nothing follows it, or when it is broken itself.
size_t EndOfFirst(std::string_view json) {
    // The reader stops behind the bracket that closes the document: for {"a":1} x this gives 7,
    // while the size is 9.
    try {
        JsonReader reader(json);
        while (reader.Read()) {
        }
        return reader.End();
    } catch (const JsonException&) {
        return json.size();
    }
}

void ReadFirst(std::string_view json, const Kind& kind, void* to) {
    GameReader reader;
    try {
        engine::Json::ReadValue(json, kind, to, {}, reader);
    } catch (const engine::JsonError&) {
        // Once the reader has begun, a second try could fill the same target twice, so the fault
        // goes on unchanged. EndOfFirst returns the size for broken text, which also leads to the
        // rethrow.
        const size_t end = reader.HasBegun() ? json.size() : EndOfFirst(json);
        if (end == json.size()) throw;
        engine::Json::ReadValue(json.substr(0, end), kind, to, {}, reader);
    }
}

}  // namespace

PolymorphicTypeMapper& JsonParser::PolymorphicTypeMapper() {
    // The local static is constructed once, on first use, even with several threads. The method's
    // name hides the type's here, hence the Diza:: in front.
    static Diza::PolymorphicTypeMapper mapper;
    return mapper;
}

void JsonParser::Read(std::string_view json, std::string_view name, const Kind& kind, void* to) {
    try {
        ReadFirst(json, kind, to);
    } catch (const GameError& fault) {
        // A fault can quote the input, as the one for an unlisted class name does, so the whole
        // message passes through WithoutCredentials. The bare throw then keeps the real type of
        // the exception.
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                          WithoutCredentials("Failed to parse '" + std::string(name) + "'. Error:\n " +
                                             fault.TypeName() + ": " + fault.Message() + "\n" + fault.CallStack()));
        throw;
    }
}

std::vector<std::string> UnknownMembers(std::string_view json, std::string_view file, const Kind& kind, void* record) {
    GameReader reader(true);
    engine::Json::ReadValue(json, kind, record, file, reader);
    // A member of a local object is not moved by a plain return, hence the explicit move.
    return std::move(reader.unknownMembers);
}

Value JsonParser::Deserialize(std::string_view json, std::string_view name, const RecordClass& type) {
    return type.read(json, name);
}

}  // namespace Diza
