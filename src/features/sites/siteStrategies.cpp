#include "features/sites/siteStrategies.h"

#include "engine/animation/Animator.h"
#include "engine/container/Container.h"
#include "features/alliance/quests/screen/AllianceQuestMediator.h"
#include "features/sites/BossStrategy.h"
#include "features/sites/HarbourStrategy.h"
#include "features/sites/eventStrategies.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "features/worldmap/view/WorldMapObjectProvider.h"
#include "frame/worldMapSignals.h"
#include "meta/contracts/IAllianceService.h"
#include "meta/contracts/IFactionService.h"
#include "model/map/IMissionCacheService.h"
#include "model/signals/factionSignals.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/expeditions/IExpeditionDataPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/screens/screenSignals.h"

namespace Diza {

namespace {

/// The base for sites that have a nameplate of their own kind.
class OwnPlateStrategy : public DefaultStrategy {
public:
    using DefaultStrategy::DefaultStrategy;
    bool ShouldUseDefaultNameplate() override { return false; }
};

/// Marks the place where the story leads, until the player gets there.
class QuestGoalStrategy final : public OwnPlateStrategy {
public:
    using OwnPlateStrategy::OwnPlateStrategy;
    bool ShouldShowNameplate() override { return IsStillAhead(); }
};

class GatePvPStrategy final : public OwnPlateStrategy {
public:
    using OwnPlateStrategy::OwnPlateStrategy;
    bool ShouldShowNameplate() override { return !IsMissionReachable() || !_poi->HasMission; }
    void OnTap() override {
        if (IsUnlocked(FeatureType::Invasions) && _poi->IsMissionDefeated) return _uiExecutor.OpenPvpWarGate(_poi);
        DefaultOnTap();
    }
};

class MerchantStrategy final : public OwnPlateStrategy {
public:
    using OwnPlateStrategy::OwnPlateStrategy;
    bool ShouldShowNameplate() override {
        const bool isOpen = IsUnlocked(FeatureType::Merchant);
        if (!isOpen) WorldMapObjectProvider::SetActive(WorldMapObject::DwarfMerchantPOIAnimal, false);
        return isOpen;
    }
    void OnTap() override {
        if (IsUnlocked(FeatureType::Merchant)) return _uiExecutor.OpenMerchant(_poi);
        DefaultOnTap();
    }
};

class WarHarbourStrategy final : public OwnPlateStrategy {
public:
    using OwnPlateStrategy::OwnPlateStrategy;
    void OnTap() override {
        if (IsUnlocked(FeatureType::WarHarborMerchant)) return _uiExecutor.OpenWarHarbour(_poi);
        DefaultOnTap();
    }
};

class BoosterMerchantStrategy final : public DefaultStrategy {
public:
    explicit BoosterMerchantStrategy(const StrategyArguments& arguments) : DefaultStrategy(arguments) {
        if (!IsOpen()) WorldMapObjectProvider::SetActive(WorldMapObject::BoosterMerchantPOIGlow, false);
    }
    bool ShouldShowNameplate() override { return IsOpen() && _poi->IsMissionDefeated; }
    bool ShouldUseDefaultNameplate() override { return !IsOpen() && _poi->HasMission; }
    void OnTap() override {
        if (IsOpen() && _poi->IsMissionDefeated) return _uiExecutor.OpenBoosterMerchant(_poi);
        DefaultOnTap();
    }

private:
    bool IsOpen() const { return IsUnlocked(FeatureType::VoodooMerchant); }
};

class StrongholdStrategy final : public OwnPlateStrategy {
public:
    StrongholdStrategy(const StrategyArguments& arguments, const WorldMapController& world,
                       IMissionCacheService& missions)
        : OwnPlateStrategy(arguments), _world(world), _missions(missions) {}

    bool ShouldShowNameplate() override {
        if (_poi->ShireId == "C01_S097" && !IsUnlocked(FeatureType::Desert13)) return false;
        return !_provinces.IsShireInUnlockingProvince(_poi->ShireId) && !_provinces.IsShireDiscoverable(_poi->ShireId);
    }
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override {
        if (TakeWidget(indicator) && IsUnlocked(FeatureType::Stronghold))
            _indicator.As<StrongholdNamePlateIndicatorWidget>()->Initialize(*_poi);
    }
    void OnTap() override {
        const auto mission = _missions.GetMission(_poi->ShireId);
        // A series that is won has no mission until its screen has it reset.
        if (IsUnlocked(FeatureType::Stronghold) && (mission || _world.IsPoiUnlocked(*_poi)))
            return _uiExecutor.OpenStronghold(mission, _poi);
        _uiExecutor.OpenPointOfInterest(_poi);  // the player hasn't come this far yet
    }

private:
    const WorldMapController& _world;
    IMissionCacheService& _missions;
};

/// The base for sites whose nameplate follows a presenter.
class LivePlateStrategy : public DefaultStrategy {
public:
    using DefaultStrategy::DefaultStrategy;
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override {
        DefaultStrategy::InitNamePlateIndicatorWidget(indicator);
        if (indicator) AdoptNameplate(*indicator);
    }
    void AdoptNameplate(NamePlateIndicatorWidget& indicator) override {
        _indicator = indicator;
        for (Event<>* change : Changes()) _subscriptions.push_back(change->Listen([this] { Refresh(); }));
        Refresh();
    }
    void Dispose() override { _subscriptions.clear(); }

protected:
    virtual std::vector<Event<>*> Changes() = 0;
    virtual void UpdateIndicator() = 0;

private:
    void Refresh() {
        if (_indicator) UpdateIndicator();
    }

    std::vector<Subscription> _subscriptions;
};

class ExpeditionsStrategy final : public LivePlateStrategy {
public:
    using LivePlateStrategy::LivePlateStrategy;
    bool ShouldUseDefaultNameplate() override { return !IsUnlocked(FeatureType::Expeditions); }
    void OnTap() override {
        if (IsUnlocked(FeatureType::Expeditions)) return _uiExecutor.OpenExpeditions(_poi);
        DefaultOnTap();
    }

private:
    std::vector<Event<>*> Changes() override { return {&_viewPresenter.GetExpeditions()->OnStateChanged()}; }
    void UpdateIndicator() override {
        const auto expeditions = _viewPresenter.GetExpeditions();
        if (const auto plate = _indicator.As<ExpeditionNamePlateIndicatorWidget>())
            plate->Initialize(expeditions, expeditions->State() == ExpeditionState::Running);
    }
};

class PVSEStrategy final : public LivePlateStrategy {
public:
    PVSEStrategy(const StrategyArguments& arguments, engine::SignalBus& signals)
        : LivePlateStrategy(arguments), _signals(signals) {}

    bool ShouldUseDefaultNameplate() override { return false; }
    void HideNameplate() override {}
    void OnTap() override {
        if (_island->IsFeatureUnlocked()) return _uiExecutor.OpenBrigandIsland(_poi);
        _uiExecutor.OpenPointOfInterest(_poi);
    }

private:
    std::vector<Event<>*> Changes() override { return {&_island->OnMountAssault, &_island->OnStateChangeTimeout()}; }
    void UpdateIndicator() override {
        const bool showTime = _island->IsFeatureUnlocked() && _island->StateTimer() > 0;
        _indicator.As<BrigandNamePlateIndicatorWidget>()->Initialize(_island, showTime);
        _signals.TryFire(BrigandStateChangedSignal{_island->AccessState()});
    }

    engine::SignalBus& _signals;
    Ptr<IPVSEPresenter> _island = _viewPresenter.PVSEPresenter();
};

class AllianceStrategy final : public DefaultStrategy {
public:
    using DefaultStrategy::DefaultStrategy;
    bool ShouldShowNameplate() override { return IsUnlocked(FeatureType::Alliance) && HasActiveMissionOnShire(); }
    bool ShouldUseDefaultNameplate() override { return !_poi->IsMissionDefeated; }
    void OnTap() override {
        if (IsUnlocked(FeatureType::Alliance) && _poi->IsMissionDefeated) return _uiExecutor.OpenAlliance(_poi);
        DefaultOnTap();
    }
};

class AllianceQuestStrategy final : public DefaultStrategy {
public:
    AllianceQuestStrategy(const StrategyArguments& arguments, engine::Lazy<AllianceQuestMediator> quests,
                          IAllianceService& alliances)
        : DefaultStrategy(arguments), _quests(quests), _alliances(alliances) {}

    bool ShouldShowNameplate() override { return HasActiveMissionOnShire(); }
    bool ShouldUseDefaultNameplate() override { return !IsOpen(); }
    void InitNamePlateIndicatorWidget(NamePlateIndicatorWidget* indicator) override {
        DefaultStrategy::InitNamePlateIndicatorWidget(indicator);
        if (!IsUnlocked(FeatureType::AllianceQuest)) return;
        _quests->SetPOIWidget(indicator, _poi);
        _quests->UpdatePOINamePlate();
    }
    void OnTap() override {
        if (IsOpen() && _alliances.IsInAlliance()) return _uiExecutor.OpenAllianceQuest(_poi);
        DefaultOnTap();
    }

private:
    bool IsOpen() const { return IsUnlocked(FeatureType::AllianceQuest) && _poi->IsMissionDefeated; }

    engine::Lazy<AllianceQuestMediator> _quests;
    IAllianceService& _alliances;
};

class FactionMerchantStrategy final : public FeatureLockStrategy {
public:
    explicit FactionMerchantStrategy(const StrategyArguments& arguments)
        : FeatureLockStrategy(arguments, FeatureType::FactionsUnlockable) {}

private:
    void OnUnlockedFeatureTap() override {
        if (IsUnlocked(FeatureType::Factions)) return _uiExecutor.OpenFactionMerchant(_poi);
        DefaultOnTap();
    }
    void OnCreateNameplate(NamePlateIndicatorWidget& indicator) override { indicator.SetText(LabelText, true); }
};

class FactionTavernStrategy final : public FeatureLockStrategy {
public:
    FactionTavernStrategy(const StrategyArguments& arguments, engine::SignalBus& signals, IFactionService& factions)
        : FeatureLockStrategy(arguments, FeatureType::Factions), _signals(signals), _factions(factions) {
        const bool isLiberated = IsUnlocked(FeatureType::FactionsTavernLiberation);
        WorldMapObjectProvider::SetActive(WorldMapObject::FactionsTavernPOIFX, isLiberated);
        const auto* tavern = WorldMapObjectProvider::GetWorldMapObjectFor(WorldMapObject::FactionsTavernPOI);
        if (auto* animator = tavern ? tavern->Get<engine::Animator>() : nullptr) animator->SetEnabled(isLiberated);
    }
    bool ShouldShowNameplate() override {
        return HasActiveMissionOnShire() && IsUnlocked(FeatureType::FactionsUnlockable);
    }
    void AdoptNameplate(NamePlateIndicatorWidget& indicator) override { OnCreateNameplate(indicator); }
    void Dispose() override {
        _interactions.End();
        _rotations.End();
        FeatureLockStrategy::Dispose();
    }

private:
    void OnUnlockedFeatureTap() override { _uiExecutor.OpenFactionTavern({}); }
    void OnCreateNameplate(NamePlateIndicatorWidget& indicator) override {
        if (!IsUnlocked(FeatureType::Factions)) return;
        _indicator = indicator;
        indicator.SetText(LabelText, true);
        UpdateFactionDisplay();
        _interactions =
            _signals.Subscribe<WorldMapInteractionChangedSignal>(this, &FactionTavernStrategy::UpdateFactionDisplay);
        _rotations = _signals.Subscribe<ActiveFactionChangedSignal>(this, &FactionTavernStrategy::UpdateFactionDisplay);
    }
    void UpdateFactionDisplay() {
        if (!_indicator) return;
        auto* plate = dynamic_cast<FactionNamePlateIndicatorWidget*>(_indicator.Get());
        if (!plate) throw GameError("the tavern's nameplate is no FactionNamePlateIndicatorWidget");
        plate->Initialize(_factions);
    }

    engine::SignalBus& _signals;
    IFactionService& _factions;
    Subscription _interactions, _rotations;
};

template <class Strategy>
Ptr<IPointOfInterestStrategy> MakeStrategyOf(engine::Container& container, const StrategyArguments& arguments) {
    return container.Create<Strategy>(arguments);
}

}  // namespace

Ptr<IPointOfInterestStrategy> SiteStrategies::MakeFor(const StrategyArguments& site) const {
    using enum PointOfInterestType;
    static const OrderedMap<PointOfInterestType, decltype(&MakeStrategyOf<DefaultStrategy>)> strategies = {
        {Default, MakeStrategyOf<DefaultStrategy>},
        {Boss, MakeStrategyOf<BossStrategy>},
        {Harbour, MakeStrategyOf<HarbourStrategy>},
        {PVSE, MakeStrategyOf<PVSEStrategy>},
        {Merchant, MakeStrategyOf<MerchantStrategy>},
        {GateToPvP, MakeStrategyOf<GatePvPStrategy>},
        {SkyArch, MakeStrategyOf<ExpeditionsStrategy>},
        {WarHarbour, MakeStrategyOf<WarHarbourStrategy>},
        {EastGate, MakeStrategyOf<AllianceQuestStrategy>},
        {Nordvig, MakeStrategyOf<FactionMerchantStrategy>},
        {Stronghold, MakeStrategyOf<StrongholdStrategy>},
        {Alliance, MakeStrategyOf<AllianceStrategy>},
        {Fairies, MakeStrategyOf<QuestGoalStrategy>},
        {NorthHarbour, MakeStrategyOf<QuestGoalStrategy>},
        {BoosterMerchant, MakeStrategyOf<BoosterMerchantStrategy>},
        {FactionTavern, MakeStrategyOf<FactionTavernStrategy>},
        {TempleOfTheEternalSun, MakeStrategyOf<QuestGoalStrategy>},
        {BrigandStronghold, MakeStrategyOf<BrigandsStrongholdEventStrategy>},
        {PyramidStronghold, MakeStrategyOf<ZerudStrongholdEventStrategy>},
        {Maranya, MakeStrategyOf<QuestGoalStrategy>},
        {FinalBoss, MakeStrategyOf<FinalBossStrategy>},
    };
    return strategies.At(site.poi->Type)(_container, site);
}

}  // namespace Diza
