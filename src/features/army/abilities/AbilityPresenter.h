#pragma once
#include "ui/presenters/stats/IAbilityPresenter.h"

namespace BattleLogic {
class IAbilitiesDefinition;
}

namespace Diza {

class MasterAssetSettings;

class AbilityPresenter final : public base::Object, public IAbilityPresenter {
public:
    /// `battleConfig` holds the numbers of all abilities, as the server has sent them.
    AbilityPresenter(std::string id, Ptr<const BattleLogic::IAbilitiesDefinition> battleConfig, bool locked,
                     const MasterAssetSettings& settings);

    std::string Id() const override { return _id; }
    std::string Icon() const override;
    std::string Name() const override;
    /// Returns the text without numbers and logs an error when the configuration lacks the ability's numbers.
    std::string Description() const override;
    bool IsLocked() const override { return _locked; }

private:
    std::string _id;
    bool _locked;
    Ptr<const BattleLogic::IAbilitiesDefinition> _abilitiesConfig;
};

/// A placeholder for an ability that is not announced yet.
class UnknownAbilityPresenter final : public base::Object, public IAbilityPresenter {
public:
    std::string Id() const override { return "Unknown_Ability"; }
    std::string Icon() const override { return "AB_MissingNo"; }
    std::string Name() const override { return "Ability_ComingSoon_title"; }
    std::string Description() const override;
    bool IsLocked() const override { return false; }
};

}  // namespace Diza
