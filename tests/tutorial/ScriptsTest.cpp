#include "assets/settings/MasterAssetSettings.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "gameserver/game/Game.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/regiments/IRegimentsModel.h"
#include "support/game/PlayedGame.h"
#include "tutorial/batches/ATutorialBatchConfig.h"
#include "tutorial/batches/TutorialConfiguration.h"
#include "ui/localization/LocalizationManager.h"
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

}  // namespace
}  // namespace Diza
