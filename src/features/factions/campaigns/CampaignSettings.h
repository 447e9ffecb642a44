#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

enum class CampaignType { Faction, AllianceRaid, Event };
ENUM_NAMES(CampaignType, Faction, AllianceRaid, Event)

/// The templates from which authors build a campaign's map.
class ICampaignTheme {
public:
    virtual ~ICampaignTheme() = default;

    virtual const std::vector<PrefabAssetReference>& Atlases() const = 0;
    virtual const std::vector<PrefabAssetReference>& StagePrefabs() const = 0;
    /// For authors: logs everything that is missing.
    virtual bool IsValid() const = 0;
};

/// The templates and the size of one campaign's map.
class ICampaignSettings {
public:
    virtual ~ICampaignSettings() = default;

    virtual ::Diza::CampaignType CampaignType() const = 0;
    virtual const ICampaignTheme* Theme() const = 0;
    virtual const PrefabAssetReference& Map() const = 0;
    /// Replaces the map if it is set.
    virtual const PrefabAssetReference& BakedMap() const = 0;
    /// For a faction's campaign, this is the name of its FactionId.
    virtual const std::string& CampaignId() const = 0;
    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual const std::string& Name() const = 0;
    /// For authors: logs every fault.
    virtual bool IsValid() const = 0;
    virtual void SetMapReference(PrefabAssetReference mapReference) = 0;
    // In the map's own space
    virtual int LeftCorner() const = 0;
    virtual int RightCorner() const = 0;
    /// The scenery of each chapter, in order.
    virtual const std::vector<PrefabAssetReference>& Chapters() const = 0;
    /// Returns an empty reference for an index after the last chapter.
    virtual PrefabAssetReference GetStageAssetByIndex(size_t index) const = 0;
    /// May be empty.
    virtual const PrefabAssetReference& LoadingPrefab() const = 0;
};

class CampaignTheme final : public SettingsBase, public ICampaignTheme {
public:
    const std::vector<PrefabAssetReference>& Atlases() const override { return _atlases; }
    const std::vector<PrefabAssetReference>& StagePrefabs() const override { return _stagePrefabs; }
    bool IsValid() const override;

    FIELDS(_atlases, _stagePrefabs, _stageLineRenderer)

private:
    std::vector<PrefabAssetReference> _atlases, _stagePrefabs;
    PrefabAssetReference _stageLineRenderer;
};

class CampaignSettings final : public SettingsBase, public ICampaignSettings {
public:
    ::Diza::CampaignType CampaignType() const override { return _campaignType; }
    const ICampaignTheme* Theme() const override { return _theme.Get(); }
    const PrefabAssetReference& Map() const override { return _map; }
    const PrefabAssetReference& BakedMap() const override { return _bakedMap; }
    const std::string& CampaignId() const override { return _campaignId; }
    int Width() const override { return _width; }
    int Height() const override { return _height; }
    const std::string& Name() const override { return SettingsBase::Name(); }
    bool IsValid() const override;
    void SetMapReference(PrefabAssetReference mapReference) override { _map = std::move(mapReference); }
    int LeftCorner() const override { return _leftCorner; }
    int RightCorner() const override { return _rightCorner; }
    const std::vector<PrefabAssetReference>& Chapters() const override { return _stages; }
    PrefabAssetReference GetStageAssetByIndex(size_t index) const override {
        return index < _stages.size() ? _stages[index] : PrefabAssetReference();
    }
    const PrefabAssetReference& LoadingPrefab() const override { return _loadingPrefab; }

    FIELDS(_campaignType, _theme, _map, _bakedMap, _campaignId, _loadingPrefab, _width, _height, _leftCorner,
           _rightCorner, _stages)

private:
    ::Diza::CampaignType _campaignType = ::Diza::CampaignType::Faction;
    Ref<CampaignTheme> _theme;
    PrefabAssetReference _map, _bakedMap;
    std::string _campaignId;
    PrefabAssetReference _loadingPrefab;
    int _width = 0;
    int _height = 820;
    int _leftCorner = -3200;
    int _rightCorner = 3200;
    std::vector<PrefabAssetReference> _stages;
};

/// All campaigns of the game.
class CampaignAssetSettings final : public SettingsBase {
public:
    const std::vector<Ref<CampaignSettings>>& Campaigns() const { return _campaigns; }
    std::vector<Ref<CampaignSettings>> GetCampaigns(CampaignType campaignType) const;

    FIELDS(_campaigns, _mockedCampaignDefinition)

private:
    std::vector<Ref<CampaignSettings>> _campaigns;
    ObjectAssetReference _mockedCampaignDefinition;  // for authoring tools
};

}  // namespace Diza
