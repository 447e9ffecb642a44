#include "model/missions/ParsedMissionConfig.h"

#include "foundation/StringUtils.h"

namespace Diza {

CampaignRegiment::CampaignRegiment(const ParsedCampaignRegiment& parsed) : regimentScore(parsed.regimentScore) {
    regimentId = parsed.regimentId;
    stackSize = parsed.stackSize;
    abilities = parsed.abilities.value_or(std::vector<std::string>());
    level = parsed.level;
    starLevel = parsed.starLevel;
    isRaidBoss = parsed.isRaidBoss;
}

OrderedMap<LoadingScreenType, std::vector<std::string>> ParsedMissionConfig::LoadingScreens() const {
    OrderedMap<LoadingScreenType, std::vector<std::string>> screens;
    for (const auto& [screenType, names] : loadingScreens)
        screens.Set(StringUtils::StringToLoadingScreenType(screenType), names);
    return screens;
}

std::vector<Ptr<CampaignRegiment>> ParsedMissionConfig::Army() const {
    std::vector<Ptr<CampaignRegiment>> regiments;
    for (const auto& regiment : army) regiments.push_back(Make<CampaignRegiment>(*regiment));
    return regiments;
}

double ParsedMissionConfig::ArmyScore() const {
    if (armyScore > 0) return armyScore;
    double sum = 0;
    for (const auto& regiment : army) sum += regiment->regimentScore;
    return sum;
}

}  // namespace Diza
