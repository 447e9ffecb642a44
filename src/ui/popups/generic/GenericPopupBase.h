#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "frame/Callback.h"
#include "ui/popups/IPopup.h"

namespace Diza {

class IAssetReference;
class ICoroutineService;
class MasterAssetSettings;

/// The labels and buttons that all generic popups share.
class GenericPopupContainer final : public engine::Component {
public:
    Ref<engine::UILabel> Title, Description, UuidLabel;
    Ref<engine::UIButton> LeftButton, RightButton;
    Ref<engine::UILabel> LeftButtonLabel, RightButtonLabel;
    Ref<engine::UISprite> Illustration;

    FIELDS(Title, Description, UuidLabel, LeftButton, LeftButtonLabel, RightButton, RightButtonLabel, Illustration)
};

/// A question with one or two answers, shown by IPopupFactory::ShowGenericPopup. A subclass only provides its texts, as
/// keys or as finished texts, and the actions of its buttons.
class GenericPopupBase : public engine::Component, public IPopup {
public:
    /// Called whichever way the player closes the popup.
    Callback OnClosed;

    virtual void Show();
    virtual void RefreshLabels();
    void SetCustomDescription(std::string description);
    void Close() override;
    bool IsShown() const override { return !IsDestroyed(); }

protected:
    virtual void OnRightButtonClicked() {}
    virtual void OnLeftButtonClicked() {}
    virtual std::string GetRightButtonSpriteID() const { return "button_green"; }
    virtual std::string GetLeftButtonSpriteID() const { return "button_green"; }
    virtual bool EnableUUIDLabel() const { return true; }
    virtual bool EnableLeftButton() const { return true; }
    virtual bool EnableRightButton() const { return true; }
    virtual std::string Title() const { return {}; }
    virtual std::string UUID() const { return {}; }
    virtual std::string Description() const { return {}; }
    virtual std::string GetLeftButtonLabel() const { return {}; }
    virtual std::string GetRightButtonLabel() const { return {}; }
    /// The name under which analytics track the popup.
    virtual std::string WindowName() const { return "GenericPopupBase"; }
    virtual engine::TextAlignment SetDescriptionLabelAlignment() const { return engine::TextAlignment::Automatic; }

    void Track(const std::string& action, const std::string& element) const;
    void TrackLink(const std::string& element) const { Track("click_link", element); }
    GenericPopupContainer& PopupContainer() const { return *_container; }

private:
    Ref<GenericPopupContainer> _container;
};

/// Tells the player something, with one button that closes it. It stays when its screen closes.
class NoticePopup : public GenericPopupBase {
    void OnLeftButtonClicked() override { Close(); }
    bool EndsWithScreen() const override { return false; }
    bool EnableRightButton() const override { return false; }
};

/// A question with the first picture of an atlas, if the settings name one.
class GenericPopupWithIllustration : public GenericPopupBase {
public:
    void Show() override;

protected:
    virtual const IAssetReference& IllustrationAtlasPath() const;

private:
    engine::Routine LoadIllustration();

    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<ICoroutineService> _routines{this};
};

}  // namespace Diza
