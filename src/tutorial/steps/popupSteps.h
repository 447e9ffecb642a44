#pragma once
#include "engine/container/parameters.h"
#include "engine/scene/SceneObject.h"
#include "tutorial/steps/ATutorialStep.h"
#include "tutorial/steps/tutorialStepData.h"

namespace Diza {

class CinematicController;
class FactionStoryMediator;
class IPopupFactory;
class IRegimentsModel;
class MasterAssetSettings;
enum class ProjectType;

/// Explains a type of terrain or an object on the battlefield, until the player confirms.
class TutorialStepTerrainPopup final : public ATutorialStep {
public:
    TutorialStepTerrainPopup(std::string id, TutorialType type);

    const std::string Sprite;
    const std::string Title, Description, PopupTitle;  // text keys

private:
    bool Show() override;
    void Hide() override;

    Ref<engine::SceneObject> _popup;
};

/// Shows a picture with a title and several lines, until the player continues.
class TutorialStepImageDialog final : public ATutorialStep {
public:
    TutorialStepImageDialog(std::string id, std::string spriteName, std::string titleText,
                            std::vector<std::string> contentTexts)
        : ATutorialStep(std::move(id)),
          _spriteName(std::move(spriteName)),
          _titleText(std::move(titleText)),
          _contentTexts(std::move(contentTexts)) {}

private:
    bool Show() override;
    void Hide() override;

    std::string _spriteName;
    std::string _titleText;
    std::vector<std::string> _contentTexts;
    Ref<engine::SceneObject> _dialog;
};

/// Opens an announcement. The step never ends by itself: when the popup closes, it finishes the whole batch.
class TutorialOpenAnnouncementPopup final : public ATutorialStep {
public:
    TutorialOpenAnnouncementPopup(std::string id, ProjectType projectType, IPopupFactory& popups)
        : ATutorialStep(std::move(id)), _projectType(projectType), _popups(popups) {}

private:
    bool Show() override;

    ProjectType _projectType;
    IPopupFactory& _popups;
};

/// Plays a film and presents a new regiment. Either id may be empty. The batch continues at once.
class TutorialStepCinematic final : public ATutorialStep {
public:
    TutorialStepCinematic(std::string id, std::string cinematicId, std::string regimentId,
                          CinematicController& cinematics, const MasterAssetSettings& settings,
                          const IRegimentsModel& regiments, IPopupFactory& popups)
        : ATutorialStep(std::move(id)),
          _cinematicId(std::move(cinematicId)),
          _regimentId(std::move(regimentId)),
          _cinematics(cinematics),
          _settings(settings),
          _regiments(regiments),
          _popups(popups) {}

private:
    bool Show() override;
    void PlayMovie() const;
    void PresentRegiment() const;

    std::string _cinematicId;
    std::string _regimentId;
    CinematicController& _cinematics;
    const MasterAssetSettings& _settings;
    const IRegimentsModel& _regiments;
    IPopupFactory& _popups;
};

/// Scrolls to a stage of the faction campaign, and finishes.
class TutorialStepScrollToFactionStage final : public ATutorialStep {
public:
    TutorialStepScrollToFactionStage(std::string id, std::string stageId, engine::Lazy<FactionStoryMediator> story)
        : ATutorialStep(std::move(id)), _stageId(std::move(stageId)), _story(story) {}

private:
    bool Show() override;

    std::string _stageId;
    engine::Lazy<FactionStoryMediator> _story;
};

}  // namespace Diza
