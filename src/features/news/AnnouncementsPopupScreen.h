#pragma once
#include "ui/screens/BaseUI.h"

namespace Diza {

class AnnouncementsPopupScreenView;
class IAssetReference;
class IResourcesManager;
class MasterAssetSettings;

/// The state that shows one announcement of the server, in the look of its theme.
class AnnouncementsPopupScreen final : public BaseUI,
                                       public IUIStateHandler<Ptr<ParsedAnnouncement>>,
                                       public IUIStateHandler<Ptr<ParsedAnnouncement>, Callback> {
public:
    static constexpr std::string_view DesertTheme = "desert", VoodooTheme = "voodoo",
                                      DazerudEventTheme = "dazerudEvent";

    AnnouncementsPopupScreen(MasterAssetSettings& settingsService, IResourcesManager& resourcesManager)
        : _settingsService(settingsService), _resourcesManager(resourcesManager) {}

    void OnEntryWithArguments(Ptr<ParsedAnnouncement> announcement) override;
    void OnEntryWithArguments(Ptr<ParsedAnnouncement> announcement, Callback onExitCallback) override;
    void OnExit(bool isReentry) override;

private:
    const IAssetReference& TemplateOf(std::string_view theme) const;

    MasterAssetSettings& _settingsService;
    IResourcesManager& _resourcesManager;
    Ref<AnnouncementsPopupScreenView> _view;
    Callback _onExitCallback;
    int _exits = 0;  // Counts the exits, so that a template that arrives after its entry has ended isn't shown.
};

}  // namespace Diza
