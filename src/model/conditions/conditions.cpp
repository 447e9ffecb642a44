#include "model/conditions/conditions.h"

#include "base/numbers.h"
#include "base/text.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaData.h"
#include "frame/features/IFeatureController.h"
#include "model/map/IEventService.h"
#include "model/map/IWorldMap.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/regiments/IRegimentsModel.h"

namespace Diza {

namespace {

std::vector<int> VersionParts(std::string_view version) {
    std::vector<int> parts;
    for (const std::string& text : Split(version, '.')) {
        const auto part = ParseInt(text);
        if (!part) throw GameError("\"" + std::string(version) + "\" is no version");
        parts.push_back(*part);
    }
    return parts;
}

bool Holds(const Ptr<BaseCondition>& condition) { return condition->Evaluate(); }

}  // namespace

bool BaseCondition::Evaluate() const { throw GameError(ReadableName(typeid(*this).name()) + " can't be evaluated"); }

bool AndConditionCombinator::Evaluate() const { return std::ranges::all_of(conditions, Holds); }
bool OrConditionCombinator::Evaluate() const { return std::ranges::any_of(conditions, Holds); }

bool FactionsChapterUnlockCondition::Evaluate() const {
    return MainGameInstaller::Resolve<IRegimentsModel>().GetFactionRegimentCountOfLevel(factionId, minRank) >= amount;
}

/// Returns false for a feature that this version of the game doesn't know.
bool FeatureUnlockCondition::Evaluate() const {
    FeatureType type{};
    return Parse(feature, type) && MainGameInstaller::Resolve<IFeatureController>().IsFeatureUnlocked(type);
}

bool LiberatedShireUnlockCondition::Evaluate() const {
    return MainGameInstaller::Resolve<IWorldMap>().IsLiberated(shireId);
}

bool EventIsActiveForPlayerCondition::Evaluate() const {
    return MainGameInstaller::Resolve<IEventService>().IsEventRunningAndAccessible(eventId);
}

bool EventIsActiveTimerCondition::Evaluate() const {
    return MainGameInstaller::Resolve<IEventService>().IsEventRunning(eventId);
}

bool EventIsAnnouncedTimerCondition::Evaluate() const {
    return MainGameInstaller::Resolve<IEventService>().IsAnnouncementRunning(eventId);
}

bool MinVorgauntLevelUnlockCondition::Evaluate() const {
    return MainGameInstaller::Resolve<VorgauntLevelModel>().CurrentVorgauntLevel >= minVorgauntLevel;
}

bool VersionConditionUnlockCondition::Evaluate() const { return IsBiggerThan(version, GetAppVersion()); }
std::string VersionConditionUnlockCondition::GetAppVersion() const {
    return MainGameInstaller::Resolve<MetaData>().AppVersion;
}

bool VersionConditionUnlockCondition::IsBiggerThan(std::string_view backendAppVersion,
                                                   std::string_view metaDataAppVersion) {
    return VersionParts(backendAppVersion) <= VersionParts(metaDataAppVersion);
}

}  // namespace Diza
