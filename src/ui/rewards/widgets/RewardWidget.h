#pragma once
#include "assets/references/AssetReference.h"
#include "engine/ui/UILabel.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class GameModel;
class IAudioService;
class IConsumablePresenter;
class IRegimentsModel;
class IResourceController;
class IResourcePresenter;
class IRewardPreviewPresenter;
class ItemsController;
class ITooltipManager;
class IViewPresenter;
class IVoucherPresenter;
class RegimentUpgradesController;
class Reward;
class StatefulItem;
class TrainingCardPortraitWidget;
struct TrainingCardDisplayOptions;
enum class NewItemEffect;

/// Shows one reward of any kind as its only child. Tooltip managers may be null.
class RewardWidget : public DizaUIWidget {
public:
    /// With `playSound`, Show plays the sound when it reveals the widget.
    void ShowReward(Ptr<ITooltipManager> tooltipManager, const Ptr<Reward>& reward, bool playSound);
    void ShowReward(Ptr<IResourcePresenter> resource, Ptr<ITooltipManager> tooltipManager, const std::string& category);
    void ShowRewardPreview(Ptr<IRewardPreviewPresenter> preview, const std::string& category) {
        ShowForgeMaterial(std::move(preview), category, Object());
    }
    void ShowEmpty();

    virtual void ShowItem(const Ptr<StatefulItem>& item, Ptr<ITooltipManager> tooltipManager,
                          const std::string& category);
    virtual void ShowRegimentUpgrade(const std::string& upgradeId, const std::string& category);
    virtual void ShowResource(Ptr<IResourcePresenter> resource, const std::string& category,
                              engine::SceneObject& parent);
    void ShowFeature(const std::string& featureName, Ptr<ITooltipManager> tooltipManager);
    void ShowGenericSprite(std::string spriteName);
    void ShowUnitPortrait(const std::string& regimentId, Ptr<ITooltipManager> tooltipManager,
                          const std::string& category);
    void ShowConsumable(Ptr<IConsumablePresenter> consumable, const std::string& category, engine::SceneObject& parent);
    void ShowDailyLoginRewardPlaceholder(const std::string& id, engine::SceneObject& parent);
    void ShowVoucher(Ptr<IVoucherPresenter> voucher, Ptr<ITooltipManager> tooltipManager, const std::string& category,
                     engine::SceneObject& parent);
    void ShowForgeMaterial(Ptr<IRewardPreviewPresenter> preview, const std::string& category,
                           engine::SceneObject& parent);
    /// An empty text hides the label.
    void ShowDropChance(std::string text);

    /// Reveals the widget.
    void Show();
    /// Ignores a text that isn't a rarity.
    void SelectRewardQualitySound(std::string_view quality);
    /// Sets whether the reward is greyed out as claimed.
    void SetActive(bool isClaimed);
    /// Returns an empty text for content without a rarity.
    std::string GetRarity() const;
    void ResetRotation();
    void SetTooltipLayerForResource(int layer);
    void OnClicked(TrainingCardPortraitWidget& card);

    FIELDS_OF(DizaUIWidget, _itemReward, _genericSprite, _regimentPortrait, _featureSprite, _regimentUpgrade,
              _resourceSprite, _greyResourceSprite, _dropChanceContainer, _dropChanceLabel, _raritySounds, _shardsSound,
              _diamondsSound, _goldSound)

protected:
    /// Returns the index of a quality, from common to legendary, then "token". Returns nothing for any other text.
    static std::optional<size_t> PlaceOfQuality(std::string_view quality);
    void ShowItemUnder(engine::SceneObject& parent, const StatefulItem& item, Ptr<ITooltipManager> tooltipManager,
                       NewItemEffect effect, const std::string& category);
    /// Returns the card's quality, or an empty text for a card that the configuration doesn't know.
    std::string ShowCardUnder(engine::SceneObject& parent, const std::string& upgradeId, int amount,
                              const TrainingCardDisplayOptions& options, const std::string& category);

    Ref<engine::SceneObject> _currentDisplayedReward;
    // For rewards of training cards
    bool ShowUpgradeAmount = false;
    int Amount = 0;

private:
    /// Replaces the current widget with a new T.
    template <class T>
    T& Display(const AssetReference& source, engine::SceneObject& parent);
    template <class T>
    T* Displayed() const {
        return _currentDisplayedReward ? _currentDisplayedReward->Get<T>() : nullptr;
    }

    engine::Service<IAudioService> _audio{this};
    engine::Service<GameModel> _gameModel{this};
    engine::Service<ItemsController> _items{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IRegimentsModel> _regiments{this};
    engine::Service<IResourceController> _resources{this};
    engine::Service<RegimentUpgradesController> _upgrades{this};
    PrefabAssetReference _itemReward, _genericSprite, _regimentPortrait, _featureSprite, _regimentUpgrade,
        _resourceSprite;
    PrefabAssetReference _greyResourceSprite;  // shown when the player can't hold the whole amount
    Ref<engine::SceneObject> _dropChanceContainer;
    Ref<engine::UILabel> _dropChanceLabel;
    std::vector<AudioClipAssetReference> _raritySounds;  // from common to legendary
    AudioClipAssetReference _shardsSound, _diamondsSound, _goldSound;

    Ptr<ITooltipManager> _tooltipManager;
    AudioClipAssetReference _selectedSound;
    bool _playSound = false;
    Subscription _previewTaps;
};

}  // namespace Diza
