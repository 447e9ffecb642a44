#pragma once
#include "base/Event.h"
#include "base/enums.h"
#include <string>

namespace Diza {

class ICostPresenter;
class IPVSEStateChangeObserver;
struct PVSEMetaData;
struct PVSEMetaDataLevel;

enum class PVSEAccessState { Open, Assault, Closed };
ENUM_NAMES(PVSEAccessState, Open, Assault, Closed)

/// One level of the brigand island. It is updated in place, so screens may keep it.
class IPVSELevelPresenter {
public:
    virtual ~IPVSELevelPresenter() = default;

    virtual std::string Id() const = 0;
    virtual std::string LevelNumber() const = 0;
    virtual bool IsLocked() const = 0;
    virtual Ptr<ICostPresenter> EntryFee() const = 0;
    /// From 0 for no medal to 3 for gold.
    virtual int Medal() const = 0;
    virtual bool IsGold() const = 0;
    virtual int BattleCount() const = 0;
    /// How long an assault may take, as a finished text.
    virtual std::string BattleDuraiton() const = 0;
    virtual Ptr<PVSEMetaDataLevel> LevelPreviewData() const = 0;
};

/// The brigand island: its state, its timer and its levels.
class IPVSEPresenter {
public:
    virtual ~IPVSEPresenter() = default;

    /// Raised by the island's screens.
    Event<> OnMountAssault;
    /// Forwards the controller's event.
    virtual Event<>& OnStateChangeTimeout() = 0;

    virtual bool IsFeatureUnlocked() const = 0;
    virtual PVSEAccessState AccessState() const = 0;
    /// When the present state ends, in Unix seconds.
    virtual int StateChangeTimestamp() const = 0;
    /// Seconds until the present state ends; negative afterwards.
    virtual int StateTimer() const = 0;
    virtual bool IsBrigandIslandOpen() const = 0;
    virtual std::string CurrentLevelId() const = 0;
    virtual int NumLevels() const = 0;
    virtual int WonBattles() const = 0;
    virtual bool IsVisualActive() const = 0;
    virtual Ptr<PVSEMetaData> PreviewData() const = 0;
    virtual Ptr<IPVSELevelPresenter> GetLastUnlockedLevel() const = 0;
    /// Returns null for an unknown level.
    virtual Ptr<IPVSELevelPresenter> GetLevel(const std::string& levelId) const = 0;
    virtual Ptr<IPVSELevelPresenter> GetLevel(int levelIndex) const = 0;
    virtual std::string ShireId() const = 0;
    virtual void RegisterForStateChangeTimeout(IPVSEStateChangeObserver& listener) = 0;
    virtual void UnRegisterForStateChangeTimeout(IPVSEStateChangeObserver& listener) = 0;
};

}  // namespace Diza
