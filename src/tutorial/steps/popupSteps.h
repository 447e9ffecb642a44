#pragma once
#include "engine/scene/SceneObject.h"
#include "tutorial/steps/ATutorialStep.h"
#include "tutorial/steps/tutorialStepData.h"

namespace Diza {

enum class ProjectType;

/// Explains a kind of ground or a thing on the battlefield, until the player confirms.
class TutorialStepTerrainPopup final : public ATutorialStep {
public:
    TutorialStepTerrainPopup(std::string id, TutorialType type);

    const std::string Sprite;
    const std::string Title, Description, PopupTitle;  // keys

private:
    bool Show() override;
    void Hide() override;

    Ref<engine::SceneObject> _popup;
};

/// A picture with a title and some lines, until the player goes on.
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

/// Opens an announcement. It never ends by itself: the popup finishes the batch when it closes.
class TutorialOpenAnnouncementPopup final : public ATutorialStep {
public:
    TutorialOpenAnnouncementPopup(std::string id, ProjectType projectType)
        : ATutorialStep(std::move(id)), _projectType(projectType) {}

private:
    bool Show() override;

    ProjectType _projectType;
};

/// Plays a film and presents a new regiment; either id may be empty. The batch goes on meanwhile.
class TutorialStepCinematic final : public ATutorialStep {
public:
    TutorialStepCinematic(std::string id, std::string cinematicId, std::string regimentId)
        : ATutorialStep(std::move(id)), _cinematicId(std::move(cinematicId)), _regimentId(std::move(regimentId)) {}

private:
    bool Show() override;
    void PlayMovie() const;
    void PresentRegiment() const;

    std::string _cinematicId;
    std::string _regimentId;
};

/// Brings a stage of the faction campaign into view, and finishes.
class TutorialStepScrollToFactionStage final : public ATutorialStep {
public:
    TutorialStepScrollToFactionStage(std::string id, std::string stageId)
        : ATutorialStep(std::move(id)), _stageId(std::move(stageId)) {}

private:
    bool Show() override;

    std::string _stageId;
};

}  // namespace Diza
