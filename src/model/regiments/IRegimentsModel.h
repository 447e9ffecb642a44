#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "model/config/FactionId.h"

namespace Diza {

class IRegimentPresenter;
class ItemsController;
class RegimentTemplate;
class StatefulRegiment;
struct ParsedRegimentTemplate;
struct ParsedStatefulRegiment;
struct Regiment;

/// The regiments of the game and of the player. Each load replaces the objects of the player's regiments. Lookups
/// return null for an unknown id.
class IRegimentsModel {
public:
    virtual ~IRegimentsModel() = default;

    /// Raised before and after each load of the player's regiments.
    Event<> PrePlayerRegimentsLoad;
    Event<> AfterPlayerRegimentsLoaded;

    virtual std::vector<Ptr<StatefulRegiment>> GetPlayerRegiments() const = 0;
    virtual std::vector<Ptr<StatefulRegiment>> GetLockedRegiments() const = 0;
    /// Returns the player's own regiment, or else the locked one with this id.
    virtual Ptr<StatefulRegiment> GetPlayerRegiment(std::string_view regimentID) const = 0;
    virtual Ptr<StatefulRegiment> GetLockedRegiment(std::string_view regimentId) const = 0;
    virtual bool IsRegimentUnlocked(std::string_view regimentId) const = 0;

    virtual Ptr<Regiment> GetRegiment(std::string_view regimentID) const = 0;
    virtual std::string GetRegimentsDefaultTemplateID(std::string_view regimentID) const = 0;
    virtual Ptr<RegimentTemplate> GetRegimentTemplate(std::string_view templateID) const = 0;

    /// Counts only regiments that the player owns.
    virtual int GetFactionRegimentCount(FactionId faction) const = 0;
    virtual int GetFactionMaxRegimentsInGameCount(FactionId faction) const = 0;
    // These count regiments of the given level or a higher one.
    virtual int GetFactionRegimentCountOfLevel(FactionId faction, int level) const = 0;
    virtual std::vector<Ptr<StatefulRegiment>> GetFactionRegimentsOfLevel(FactionId faction, int level) const = 0;

    virtual Ptr<IRegimentPresenter> GetRegimentPresenter(std::string_view id) const = 0;
    virtual Ptr<IRegimentPresenter> GetRegimentPresenter(const Ptr<StatefulRegiment>& regiment) const = 0;
};

/// Each load replaces the regiments of the one before. Of two records with the same id the first is kept.
class IWriteableRegimentsModel : public IRegimentsModel {
public:
    using Records = OrderedMap<std::string, Ptr<ParsedStatefulRegiment>>;

    virtual void LoadRegimentTemplates(const std::vector<Ptr<ParsedRegimentTemplate>>& templates) = 0;
    virtual void LoadRegiments(const std::vector<Ptr<Regiment>>& regiments) = 0;
    // Without an items controller the regiments get no items.
    virtual void LoadPlayerRegiments(const Records& regiments, ItemsController* itemsController) = 0;
    virtual void LoadLockedRegiments(const Records& regiments, ItemsController* itemsController) = 0;
};

}  // namespace Diza
