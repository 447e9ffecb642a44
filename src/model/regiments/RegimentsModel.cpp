#include "model/regiments/RegimentsModel.h"

#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "model/items/ItemsController.h"
#include "model/regiments/IRegimentPresenterFactory.h"
#include "model/regiments/IRegimentsFactory.h"
#include "model/regiments/StatefulRegiment.h"

namespace Diza {

namespace {

std::vector<Ptr<StatefulRegiment>> ListOf(const OrderedMap<std::string, Ptr<StatefulRegiment>>& regiments) {
    std::vector<Ptr<StatefulRegiment>> list;
    list.reserve(regiments.Count());
    for (const auto& [id, regiment] : regiments) list.push_back(regiment);
    return list;
}

template <class T>
int CountOfFaction(const OrderedMap<std::string, Ptr<T>>& regiments, FactionId faction) {
    return static_cast<int>(std::ranges::count_if(
        regiments, [&](const auto& entry) { return IsListed(entry.second->tags, NameOf(faction)); }));
}

template <class ItemSource>
void EquipRegiment(const ParsedStatefulRegiment& record, StatefulRegiment& regiment, ItemSource itemSource) {
    for (const std::string& itemId : record.items) {
        if (const auto item = itemSource(itemId))
            regiment.Equip(item);
        else
            DebugLog::Warning("RegimentsModel - EquipRegiment - Regiment has equipped item, but ID is unknown. "
                              "Regiment: {0}, itemID: {1}",
                              record.name, itemId);
    }
}

}  // namespace

std::vector<Ptr<StatefulRegiment>> RegimentsModel::GetPlayerRegiments() const { return ListOf(_owned); }
std::vector<Ptr<StatefulRegiment>> RegimentsModel::GetLockedRegiments() const { return ListOf(_locked); }

Ptr<StatefulRegiment> RegimentsModel::GetPlayerRegiment(std::string_view regimentID) const {
    const auto owned = _owned.Get(regimentID);
    return owned ? owned : _locked.Get(regimentID);
}

Ptr<Regiment> RegimentsModel::GetRegiment(std::string_view regimentID) const {
    const auto definition = _definitions.Get(regimentID);
    if (!definition)
        DebugLog::Warning("RegimentsModel - Tried to access unknown regiment in game. ID: {0}", regimentID);
    return definition;
}

std::string RegimentsModel::GetRegimentsDefaultTemplateID(std::string_view regimentID) const {
    if (const auto definition = _definitions.Get(regimentID)) return definition->templateId;
    DebugLog::Warning("RegimentsModel - tried loading default template of unknown regiment ID: {0}", regimentID);
    return {};
}

Ptr<RegimentTemplate> RegimentsModel::GetRegimentTemplate(std::string_view templateID) const {
    if (templateID.empty()) {
        DebugLog::Error("RegimentTemplates - incorrect configuration: a templateID is 'null'.");
        return nullptr;
    }
    const auto unitTemplate = _templates.Get(templateID);
    if (!unitTemplate)
        DebugLog::Warning("RegimentsModel - Tried loading unknown regiment template ID: {0}", templateID);
    return unitTemplate;
}

int RegimentsModel::GetFactionRegimentCount(FactionId faction) const { return CountOfFaction(_owned, faction); }
int RegimentsModel::GetFactionMaxRegimentsInGameCount(FactionId faction) const {
    return CountOfFaction(_definitions, faction);
}

int RegimentsModel::GetFactionRegimentCountOfLevel(FactionId faction, int level) const {
    return static_cast<int>(GetFactionRegimentsOfLevel(faction, level).size());
}

std::vector<Ptr<StatefulRegiment>> RegimentsModel::GetFactionRegimentsOfLevel(FactionId faction, int level) const {
    auto regiments = GetPlayerRegiments();
    std::erase_if(regiments, [&](const auto& regiment) {
        return regiment->Level() < level || !IsListed(regiment->tags, NameOf(faction));
    });
    return regiments;
}

Ptr<IRegimentPresenter> RegimentsModel::GetRegimentPresenter(std::string_view id) const {
    if (const auto locked = GetLockedRegiment(id))
        return _presenters->CreateLocked(locked, GetRegimentTemplate(locked->templateId));
    const auto presenter = GetRegimentPresenter(GetPlayerRegiment(id));
    if (!presenter)
        CoreLogger::Error(LoggerDavorudad::Davorudad_Debug, "No regiment with id '" + std::string(id) + "'");
    return presenter;
}

Ptr<IRegimentPresenter> RegimentsModel::GetRegimentPresenter(const Ptr<StatefulRegiment>& regiment) const {
    const auto unitTemplate = regiment ? GetRegimentTemplate(regiment->templateId) : nullptr;
    if (!unitTemplate) return nullptr;
    return _presenters->Create(regiment, unitTemplate);
}

void RegimentsModel::LoadRegimentTemplates(const std::vector<Ptr<ParsedRegimentTemplate>>& templates) {
    _templates.Clear();
    for (const auto& record : templates) {
        if (_templates.Has(record->id))
            DebugLog::Warning("RegimentsModel - Adding template, but ID already exists: {0}", record->id);
        else
            _templates.Add(record->id, _factory.CreateRegimentTemplate(*record));
    }
}

void RegimentsModel::LoadRegiments(const std::vector<Ptr<Regiment>>& regiments) {
    _definitions.Clear();
    for (const auto& definition : regiments) {
        if (_definitions.Has(definition->id))
            DebugLog::Warning("RegimentsModel - LoadRegiments: Regiment already in list. ID: {0}", definition->id);
        else
            _definitions.Add(definition->id, _factory.CreateConfigRegiment(definition));
    }
}

void RegimentsModel::LoadPlayerRegiments(const Records& regiments, ItemsController* itemsController) {
    PrePlayerRegimentsLoad.Raise();
    _owned.Clear();
    for (const auto& [key, record] : regiments) {
        const auto regiment = _factory.CreateStatefulRegiment(*record);
        if (_owned.TryAdd(regiment->id, regiment) && itemsController)
            EquipRegiment(*record, *regiment,
                          [&](const std::string& id) { return itemsController->TakeInventoryItem(id); });
    }
    AfterPlayerRegimentsLoaded.Raise();
}

void RegimentsModel::LoadLockedRegiments(const Records& regiments, ItemsController* itemsController) {
    _locked.Clear();
    for (const auto& [key, record] : regiments) {
        const auto regiment = _factory.CreateStatefulRegiment(*record);
        if (_locked.TryAdd(regiment->id, regiment) && itemsController)
            EquipRegiment(*record, *regiment,
                          [&](const std::string& id) { return itemsController->GetLockedItem(id); });
    }
}

}  // namespace Diza
