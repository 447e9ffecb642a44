#pragma once
#include "engine/container/parameters.h"
#include "model/regiments/IRegimentsModel.h"

namespace Diza {

class IRegimentPresenterFactory;
class IRegimentsFactory;

class RegimentsModel final : public base::Object, public IWriteableRegimentsModel {
public:
    RegimentsModel(IRegimentsFactory& factory, engine::Lazy<IRegimentPresenterFactory> presenters)
        : _factory(factory), _presenters(presenters) {}

    std::vector<Ptr<StatefulRegiment>> GetPlayerRegiments() const override;
    std::vector<Ptr<StatefulRegiment>> GetLockedRegiments() const override;
    Ptr<StatefulRegiment> GetPlayerRegiment(std::string_view regimentID) const override;
    Ptr<StatefulRegiment> GetLockedRegiment(std::string_view regimentId) const override {
        return _locked.Get(regimentId);
    }
    bool IsRegimentUnlocked(std::string_view regimentId) const override {
        return _owned.Has(regimentId) && !_locked.Has(regimentId);
    }

    Ptr<Regiment> GetRegiment(std::string_view regimentID) const override;
    std::string GetRegimentsDefaultTemplateID(std::string_view regimentID) const override;
    Ptr<RegimentTemplate> GetRegimentTemplate(std::string_view templateID) const override;

    int GetFactionRegimentCount(FactionId faction) const override;
    int GetFactionMaxRegimentsInGameCount(FactionId faction) const override;
    int GetFactionRegimentCountOfLevel(FactionId faction, int level) const override;
    std::vector<Ptr<StatefulRegiment>> GetFactionRegimentsOfLevel(FactionId faction, int level) const override;

    Ptr<IRegimentPresenter> GetRegimentPresenter(std::string_view id) const override;
    Ptr<IRegimentPresenter> GetRegimentPresenter(const Ptr<StatefulRegiment>& regiment) const override;

    void LoadRegimentTemplates(const std::vector<Ptr<ParsedRegimentTemplate>>& templates) override;
    void LoadRegiments(const std::vector<Ptr<Regiment>>& regiments) override;
    void LoadPlayerRegiments(const Records& regiments, ItemsController* itemsController) override;
    void LoadLockedRegiments(const Records& regiments, ItemsController* itemsController) override;

private:
    IRegimentsFactory& _factory;
    engine::Lazy<IRegimentPresenterFactory> _presenters;
    OrderedMap<std::string, Ptr<RegimentTemplate>> _templates;
    OrderedMap<std::string, Ptr<Regiment>> _definitions;
    OrderedMap<std::string, Ptr<StatefulRegiment>> _owned;
    OrderedMap<std::string, Ptr<StatefulRegiment>> _locked;
};

}  // namespace Diza
