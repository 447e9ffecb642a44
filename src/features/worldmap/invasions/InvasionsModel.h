#pragma once
#include "base/Object.h"
#include "model/missions/IInvasionsModel.h"

namespace Diza {

class IWriteableInvasionsModel : public IInvasionsModel {
public:
    virtual void ClearActiveInvasions() = 0;
    /// The keys are the numbers of the spots. Any other key is reported and left out.
    virtual void LoadInvasions(const OrderedMap<std::string, Ptr<ParsedInvasionTarget>>& invasions) = 0;
    virtual void SetPlayerNameFromBackend(std::string name) = 0;
};

class InvasionsModel final : public base::Object, public IWriteableInvasionsModel {
public:
    const std::string& PlayerName() const override { return _playerName; }
    const OrderedMap<int, Ptr<Invasion>>& ActiveInvasions() const override { return _activeInvasions; }
    int GetInvasionSpotForUser(std::string_view userId) const override;
    Ptr<Invasion> InvasionOnSpot(int spot) const override { return _activeInvasions.Get(spot); }

    void ClearActiveInvasions() override { _activeInvasions.Clear(); }
    void LoadInvasions(const OrderedMap<std::string, Ptr<ParsedInvasionTarget>>& invasions) override;
    void SetPlayerNameFromBackend(std::string name) override { _playerName = std::move(name); }

private:
    OrderedMap<int, Ptr<Invasion>> _activeInvasions;
    std::string _playerName;
};

}  // namespace Diza
