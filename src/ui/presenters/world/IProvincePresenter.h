#pragma once
#include "base/enums.h"
#include "meta/presenters/traits.h"

namespace Diza {

class IProvinceUnlockStartObserver;
class IProvinceUnlockingObserver;
class IWaitingTimePresenter;
struct MissionRequirementState;
struct ParsedUserState;
enum class ProvinceType;

enum class ProvinceState { Locked, Exploring, Discoverable, Unlocked, RequirementsNotMet, OtherExploring };
ENUM_NAMES(ProvinceState, Locked, Exploring, Discoverable, Unlocked, RequirementsNotMet, OtherExploring)

/// A province of the world map: the requirements of exploring it, and the progress of its exploration.
class IProvincePresenter : public IIdIconEndTime {
public:
    /// Returns null while no province is being explored.
    virtual Ptr<IWaitingTimePresenter> CurrentUnlocking() const = 0;
    virtual std::string ContinentId() const = 0;
    virtual int MinVorgauntLevel() const = 0;
    virtual ProvinceType Type() const = 0;
    virtual ProvinceState State() const = 0;
    virtual std::vector<std::string> ShiresInProvince() const = 0;
    virtual void ListenUnlocking(IProvinceUnlockingObserver& observer) = 0;
    virtual void UnlistenUnlocking(IProvinceUnlockingObserver& observer) = 0;
    virtual Ptr<ICostPresenter> ExploreCost() const = 0;
    /// In seconds.
    virtual int ExplorationDuration() const = 0;

    virtual bool HasRequiredLevel(const ParsedUserState& state) const = 0;
    virtual bool HasCompletedMission(const ParsedUserState& state) const = 0;
    virtual bool HasLiberatedShire(const ParsedUserState& state) const = 0;
    virtual bool HasFeatureUnlocked(const ParsedUserState& state) const = 0;
    virtual int GetLevelRequirement() const = 0;
    virtual Ptr<MissionRequirementState> GetMissionRequirementState() const = 0;
    virtual std::string GetShireRequirement() const = 0;
    /// A text key, or empty.
    virtual std::string GetFeatureMessage() const = 0;
};

/// Notifies observers of the exploration of any province.
class IProvinceUnlockingStatusPresenter {
public:
    virtual ~IProvinceUnlockingStatusPresenter() = default;
    virtual void RegisterStartObserver(IProvinceUnlockStartObserver& listener) = 0;
    virtual void UnRegisterStartObserver(IProvinceUnlockStartObserver& listener) = 0;
    virtual void RegisterFinishObserver(IProvinceUnlockingObserver& listener) = 0;
    virtual void UnRegisterFinishObserver(IProvinceUnlockingObserver& listener) = 0;
};

}  // namespace Diza
