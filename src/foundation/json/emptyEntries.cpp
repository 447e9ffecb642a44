/*
 * Searches the fields of a record for lists and maps with null entries, and throws at the first
 * one. RefuseEmptyEntries goes through the fields, and RefuseEmptyEntriesOf looks into each; the
 * two call each other to follow shared records, extending the name on the way.
 */
#include "foundation/json/emptyEntries.h"

namespace Diza {

namespace {

void RefuseEmptyEntriesOf(const base::Kind& kind, void* value, const std::string& owner, std::string_view field) {
    if (!kind.count || kind.count(value) == 0) return;
    const auto place = [&] { return owner + "." + std::string(field); };
    if (kind.form == Form::Optional) return RefuseEmptyEntriesOf(kind.element(), kind.at(value, 0), owner, field);
    // The exception isn't handed down, so it applies to the outermost record's fields alone.
    if (kind.form == Form::Shared) return RefuseEmptyEntries(kind.element(), kind.at(value, 0), place());

    const base::Kind& entry = kind.element();
    if (entry.form != Form::Shared) return;
    for (size_t at = 0, count = kind.count(value); at < count; ++at) {
        if (entry.count(kind.at(value, at))) continue;
        const bool hasName = kind.form == Form::Map && kind.key().form == Form::Text;
        // A null third entry of the list units in economy gives "economy.units[2] is empty". A map
        // with text keys shows the key instead of the position.
        const std::string key = hasName ? *static_cast<const std::string*>(kind.keyAt(value, at)) : std::to_string(at);
        throw GameError(place() + "[" + key + "] is empty");
    }
}

}  // namespace

void RefuseEmptyEntries(const base::Kind& kind, const void* record, const std::string& name,
                        std::string_view exception) {
    if (kind.form != Form::Record) return;
    for (const Field& field : kind.fields())
        if (field.name != exception)
            RefuseEmptyEntriesOf(field.kind(), const_cast<void*>(field.In(record)), name, field.name);
}

}  // namespace Diza
