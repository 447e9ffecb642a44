#include "assets/settings/MasterAssetSettings.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/script/SeenScreen.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "engine/ui/UILabel.h"
#include "gameserver/game/Game.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/regiments/IRegimentsModel.h"
#include "support/game/KeptPromises.h"
#include "support/game/PlayedGame.h"
#include "support/game/Record.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialBatch.h"
#include "tutorial/batches/TutorialConfiguration.h"
#include "tutorial/steps/TutorialStepCharacter.h"
#include "tutorial/steps/hintSteps.h"
#include "tutorial/steps/popupSteps.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tutorial/TutorialPopup.h"
#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "visuals/cinematics/MovieSettings.h"

namespace Diza {
namespace {

/// The beginnings of the names that code gives to objects. Playing their batches shows whether these objects exist.
constexpr std::string_view NamedByCode[] = {
    "PortraitButton_", "Decimate_Active",    "AbilityIcon_",       "grid_",
    "Project_",        "BoosterItemUseView", "TrainingCard_stack", "StageFaction"};

std::string AllLayouts() {
    std::string text;
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(engine::Folders::Packaged() + "/assets/views"))
        if (file.is_regular_file()) text += *engine::ReadFile(file.path());
    return text;
}

TEST(TutorialScripts, NameOnlyWhatExists) {
    PlayedGame game("all");
    game.Arrive(GameModule::WorldMap);
    game.Play("step 1");
    std::string world;
    game.Server().With([&](gameserver::Game& server) { world = server.world.Data("story").dump(); });
    const auto& config = *PlayedGame::Get<GameModel>().Config().ConfigFile();
    const auto& movies = PlayedGame::Get<MasterAssetSettings>().MovieSettings->TuturialMovies;
    const auto& scripts = TutorialConfiguration::AllScripts();
    const std::string layouts = AllLayouts();

    const auto exists = [&](const TutorialReference& reference) -> bool {
        using enum TutorialReference::Kind;
        const std::string &name = reference.name, quoted = '"' + name + '"';
        switch (reference.kind) {
        case Text:
            return LocalizationManager::LocalizationExists(name) || name.starts_with("A word, ");
        case Picture:
            return engine::Pictures::IsKnown(name);
        case Movie:
            return std::ranges::count(movies, name, &MovieSettings::Entry::Name);
        case Regiment:
            return static_cast<bool>(PlayedGame::Get<IRegimentsModel>().GetRegiment(name));
        case Batch:
            return std::ranges::count(scripts, name, &TutorialScript::batchId);
        case Shire:
        case Province:
            return Contains(world, quoted);
        case Mission:  // the server also makes missions for raids and for the island
            return Contains(world, quoted) || name == "first_pve_counter_spawn" || name.starts_with("BI_001_");
        case Place:
            return engine::SceneObject::Find(name);
        case Object:
            if (name.starts_with("C01_")) return engine::SceneObject::Find(name);
            return Contains(layouts, quoted) ||
                   std::ranges::any_of(NamedByCode, [&](auto start) { return name.starts_with(start); });
        }
        return false;
    };
    for (const TutorialScript& script : scripts) {
        const ATutorialBatchConfig batch(script, 0);
        batch.Build(PlayedGame::Get<ITutorialService>());  // logs an error for a step that can't end
        for (const TutorialReference& reference : batch.References())
            EXPECT_TRUE(exists(reference)) << script.batchId << " names " << reference.name;
    }

    EXPECT_EQ(scripts.size(), 171u);
    EXPECT_EQ(config.tutorials.size(), scripts.size() - 1) << "all but the sample are listed";
    for (const auto& entry : config.tutorials) {
        const TutorialScript* script = TutorialConfiguration::GetTypeWithName(entry->className);
        EXPECT_TRUE(script && script->batchId == entry->id) << entry->className;
    }
}

/// The texts in the lesson's view, such as `"Gillie" "Home at last, commander."`
template <class View>
std::string TextsIn() {
    const View* view = engine::FindComponent<View>();
    if (!view) return "";
    const engine::SeenScreen screen;
    std::string texts;
    for (const auto* text : screen.Texts())
        if (text->widget->Object().IsInside(view->Object()) &&
            text->label->Text() != Localized("tutorial_taptocontinue"))
            texts += (texts.empty() ? "\"" : " \"") + text->label->Text() + '"';
    return texts;
}

/// What a player reads in this step, one line for each tap.
Lines ReadStep(PlayedGame& game, const Ptr<ATutorialStep>& step) {
    if (const auto hint = step.As<TutorialStepMessage>()) {
        if (hint->Text.empty()) return {};
        return {'"' + LocalizationManager::GetLocalizedString(hint->Text) + '"'};
    }
    const auto dialogue = step.As<TutorialStepCharacter>();
    if (!dialogue && !step.As<TutorialStepImageDialog>() && !step.As<TutorialStepTerrainPopup>()) return {};
    step->OnFinish = step->OnError = nullptr;  // the other steps stay as they are
    step->Start();
    game.Script().Step(TutorialStepCharacter::TapDelay + 0.1);
    Lines read;
    if (dialogue) {
        dialogue->OnFullscreenClicked = nullptr;
        const Ref<TutorialTalkingCharacterHandler> speakers = engine::FindComponent<TutorialTalkingCharacterHandler>();
        constexpr size_t MostLines = 50;
        for (; !step->HasEnded() && read.size() < MostLines; speakers->HandleTap()) {
            game.Script().Step();
            read.push_back(TextsIn<TutorialTalkingCharacterHandler>());
        }
    } else {
        read.push_back(TextsIn<TutorialPopup>() + TextsIn<TutorialImageDialog>());
    }
    step->Cancel();
    game.Script().Step();
    return read;
}

TEST(TutorialScripts, SayWhatIsRecorded) {
    if (IsSanitised) GTEST_SKIP() << "TutorialLessons shows the same views";
    PlayedGame game("all");
    game.Arrive(GameModule::WorldMap);
    game.Play("step 1\n leave");
    Record record("tutorial/lines");
    for (const TutorialScript& script : TutorialConfiguration::AllScripts()) {
        Lines read;
        const Ptr<TutorialBatch> batch = ATutorialBatchConfig(script, 0).Build(PlayedGame::Get<ITutorialService>());
        for (const auto& step : std::vector(batch->Steps().begin(), batch->Steps().end()))
            for (const std::string& line : ReadStep(game, step))
                read.push_back(Format("{0} {1}", {read.size() + 1, ReplaceAll(line, "\n", " ")}));
        record.Expect(script.batchId, read);
    }
}

}  // namespace
}  // namespace Diza
