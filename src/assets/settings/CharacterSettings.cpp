/*
 * Finds the prefab or illustration for a name. Figures, props and weapons go through
 * FindTemplateEntry, which accepts patterns, while CharacterIllustrations are matched by exact
 * name. What happens on a miss depends on the getter: PrefabOrFirst logs and substitutes the first
 * entry, the illustration getters log and return an empty reference, and the weapon getter throws.
 */
#include "assets/settings/CharacterSettings.h"
#include "assets/templates/PrefabEntryList.h"
#include "base/text.h"
#include "engine/drawing/madeup/Looks.h"
#include "foundation/logging/CoreLogger.h"

namespace Diza {
namespace {

template <class Entry>
std::vector<std::string> EntryNames(const std::vector<Entry>& entries) {
    std::vector<std::string> names;
    // Patterns are included as they stand, so a returned id may contain a star.
    for (const Entry& entry : entries) names.push_back(entry.Name);
    return names;
}

void LogNotFound(std::string_view name, std::string lookup) {
    CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, lookup.append(": asset not found ").append(name));
}

// A star in a stored name has no special meaning here.
template <class Entry>
const Entry* FindEntryOrLog(const std::vector<Entry>& entries, std::string_view name, std::string lookup) {
    const Entry* entry = FindRow(entries, &Entry::Name, name);
    if (!entry) LogNotFound(name, std::move(lookup));
    return entry;
}

/// Returns the entry with exactly this name, or else the first entry whose pattern matches.
template <class Entry>
const Entry* FindTemplateEntry(const std::vector<Entry>& entries, std::string_view name) {
    // The exact search comes first, so that a pattern can't hide a more specific entry. With
    // "S02_*" stored before "S02_C06", the name "S02_C06" still gets its own entry.
    if (const Entry* exact = FindRow(entries, &Entry::Name, name)) return exact;
    // Names without a star are skipped, as the exact search has already ruled them out.
    for (const Entry& entry : entries)
        if (Contains(entry.Name, "*") && engine::Looks::Fits(entry.Name, name)) return &entry;
    return nullptr;
}

template <class Entry>
PrefabAssetReference PrefabOrFirst(const std::vector<Entry>& entries, std::string_view name, std::string lookup) {
    if (const Entry* entry = FindTemplateEntry(entries, name)) return entry->Prefab;
    LogNotFound(name, std::move(lookup));
    // Calling front() on an empty vector is undefined, so an empty list gives an empty reference.
    return entries.empty() ? PrefabAssetReference() : entries.front().Prefab;
}

}  // namespace

std::vector<std::string> CharacterSettings::GetCharacterIds() const { return EntryNames(CharacterEntries); }

std::vector<std::string> CharacterSettings::GetWeaponIds() const { return EntryNames(WeaponEntries); }

PrefabAssetReference CharacterSettings::GetPrefabGuidForCharacterID(std::string_view id) const {
    return PrefabOrFirst(CharacterEntries, id, "GetPrefabAssetIDForCharacterID");
}

PrefabAssetReference CharacterSettings::GetPrefabGuidForEnvironmentPropID(std::string_view id) const {
    return PrefabOrFirst(EnvironmentPropEntries, id, "GetPrefabGuidForEnvironmentPropID");
}

TextureAssetReference CharacterSettings::GetIllustrationForCharacterID(std::string_view id) const {
    const auto* entry = FindTemplateEntry(CharacterEntries, id);
    if (!entry) LogNotFound(id, "GetIllustrationForCharacterID");
    // A matching entry may still have an empty illustration; this isn't logged.
    return entry ? entry->Illustration : TextureAssetReference();
}

PrefabAssetReference CharacterSettings::GetCharacterIllustration(std::string_view name) const {
    const auto* entry = FindEntryOrLog(CharacterIllustrations, name, "GetCharacterIllustration");
    return entry ? entry->Prefab : PrefabAssetReference();
}

PrefabAssetReference CharacterSettings::GetWeaponPrefabGuidForWeaponName(std::string_view name) const {
    if (const auto* entry = FindTemplateEntry(WeaponEntries, name)) return entry->Prefab;
    throw GameError("CharacterSettings: Could not find prefab asset id for weapon " + std::string(name) + " in list");
}

}  // namespace Diza
