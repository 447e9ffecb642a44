#include "assets/delivery/AssetBundleDiskCache.h"
#include "assets/delivery/IAssetBundleDownloader.h"
#include "assets/loading/IAssetProvider.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "assets/manifests/IAssetBundleSyncService.h"
#include "assets/manifests/INameMapDataProvider.h"
#include "assets/templates/UiUtils.h"
#include "assets/update/fileDownloadPackages.h"
#include "engine/bundles/BundleCache.h"
#include "engine/bundles/BundleFile.h"
#include "engine/bundles/deflate.h"
#include "engine/drawing/Texture.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "engine/web/WebStandIn.h"
#include "net/tools/FileDownload.h"
#include "support/game/AssetWorld.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/network/BadConnectionPopupWidget.h"
#include "ui/widgets/AssetBundleDownloadWidget.h"
#include <gmock/gmock.h>

namespace Diza {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class AssetDelivery : public testing::Test {
protected:
    AssetDelivery() {
        world.Author("news/Today.txt", "old");
        world.Author("lore/Tale.txt", "tale");
        world.Author("ui/Cell.json", R"({"name": "Cell", "scale": [2, 2, 2], "components": [{"type": "UILabel"}]})");
        world.Author("scenes/Camp.json", R"({"kind": "scene", "objects": [{"template": "ui/Cell", "name": "Tent"}]})");
        world.Author("scenes/Ruin.json",
                     R"({"kind": "scene", "objects": [{"template": "ui/Cell", "set": {"Roof:Tile.x": 1}}]})");
        world.Author("lore/Names.json", R"({"kind": "data", "names": ["art/Banner", "movies/Intro", "views/Gone"]})");
        world.Ship();
        Restart();
    }

    void Restart() {
        game.reset();
        game.emplace(world);
        LocalizationManager::ServeFoundation();
        LocalizationManager::ProcessLanguageData(R"({"assetservice_initialization_failed_title": "files",
            "assetservice_cdn_connection_failed_title": "connection", "assetservice_file_download_failed_title": "download"})");
    }
    std::string ReleaseNews(std::string_view text) {
        world.released.Write("assets/news/Today.txt", text);
        return world.Release();
    }
    std::string ReleasedFile(std::string_view bundle) const {
        return *std::ranges::find_if(world.release.files, [&](const auto& file) { return file.starts_with(bundle); });
    }
    void Answer(const std::string& file, gameserver::Answer answer) {
        world.server.Route(AssetWorld::ServerPath + file, std::move(answer));
    }
    int Asked(const std::string& file) const { return world.server.Count(AssetWorld::ServerPath + file); }
    /// Synchronises and loads everything, as the game does before the world map opens. Returns the text of "news".
    std::string UpdateTo(const std::string& hash) {
        EXPECT_EQ(game->Sync(hash), "");
        EXPECT_EQ(game->Run(game->Package("AllAssets", false)->Execute(true)), "");
        return game->Text("news/Today");
    }
    /// The player looks at something else for a while.
    void Sleep() {
        game->engine.Player().SetPaused(true);
        game->engine.Step(2, 60);
        game->engine.Player().SetPaused(false);
    }
    std::vector<std::string> TakeErrors() { return std::exchange(game->errors, {}); }

    AssetWorld world;
    std::optional<AssetRun> game;
};

TEST_F(AssetDelivery, TheGameRunsOnItsPackagedBundlesAlone) {
    IResourcesManager& resources = game->Resources();
    EXPECT_THROW(resources.LoadAsync<engine::TextAsset>("news/Today", {}), GameError) << "before the start";
    ASSERT_EQ(game->Start(), "");

    EXPECT_EQ(game->Text("news/Today"), "old");
    const PrefabAssetReference cell("ui/Cell");
    const Ref<engine::UILabel> label = resources.Get<engine::UILabel>(cell);
    ASSERT_TRUE(label);
    EXPECT_EQ(resources.Get<engine::SceneObject>(cell), &label->Object());
    EXPECT_TRUE(resources.Get<engine::Texture>(AssetReference("art/Banner"))) << "made up";
    Ref<engine::Object> loaded;
    resources.LoadAsync(cell, [&](Ref<engine::Object> asset) { loaded = asset; });
    EXPECT_EQ(loaded.Get(), &label->Object()) << "inside the call";

    engine::SceneObject::Make("Host").AddComponent<CoroutineService>().StartCoroutine(
        resources.LoadLevelAsync(SceneAssetReference("scenes/Camp"), false));
    EXPECT_TRUE(resources.IsLoadingLevel());
    EXPECT_TRUE(game->Await([&] { return !resources.IsLoadingLevel(); })) << "though the scene has ended its caller";
    EXPECT_TRUE(engine::SceneObject::Find("Tent"));

    resources.StreamVideo(MovieAssetReference("movies/Intro"));
    EXPECT_TRUE(game->Await([&] { return std::filesystem::exists(world.device.Folder() / "Intro.mp4"); }));
    EXPECT_THAT(world.server.Asked(), IsEmpty());
    EXPECT_THAT(game->errors, IsEmpty());
}

TEST_F(AssetDelivery, AnAssetOutsideMemoryComesLaterWithItsDependencies) {
    ASSERT_EQ(game->Run(game->Resources().Initialize()), "");
    EXPECT_EQ(game->Text("news/Today"), "none");
    std::string news;
    EXPECT_EQ(game->Run(game->Resources().LoadAsyncEnum<engine::TextAsset>(AssetReference("news/Today"),
                                                                           [&](auto text) { news = text->Text(); })),
              "");
    EXPECT_EQ(news, "old");

    EXPECT_FALSE(game->Resources().IsAssetDownloaded(AssetReference("ui/Cell")));
    EXPECT_EQ(game->Run(game->Resources().PreloadAssetBundlesForAssetsEnum({AssetReference("scenes/Camp"), {}})), "");
    EXPECT_TRUE(game->Resources().Get<engine::UILabel>(AssetReference("ui/Cell")));
}

TEST_F(AssetDelivery, WhatCannotBeLoadedEndsWithAnError) {
    ASSERT_EQ(game->Start(), "");
    IResourcesManager& resources = game->Resources();
    game->engine.Expect("Could not get guid for");
    EXPECT_EQ(game->Run(resources.LoadAsyncEnum<engine::TextAsset>(AssetReference("no/Such"))), "Failed to load ");
    EXPECT_EQ(game->Run(resources.LoadAsyncEnum<engine::SceneObject>(AssetReference("views/Gone"))),
              "Failed to load views/Gone");
    game->engine.Expect("there is no scene scenes/None");
    EXPECT_EQ(game->Run(resources.LoadLevelAsync(StringAssetReference("scenes/None"), false)),
              "Failed to load scenes/None.tessan");
    game->engine.Expect("the template has no \"Roof\"");
    EXPECT_EQ(game->Run(resources.LoadLevelAsync(StringAssetReference("scenes/Ruin"), false)),
              "Failed to load scenes/Ruin.tessan");
    EXPECT_FALSE(resources.IsLoadingLevel());
    EXPECT_THAT(game->errors, ElementsAre("download", "download", "download", "download"));
}

TEST_F(AssetDelivery, DamagedPackagedManifestsFailTheStart) {
    const auto version = [](std::string_view format, std::string_view platform) {
        return engine::Json::Write(OrderedMap<std::string, std::string>{{"Version", std::string(format)},
                                                                        {"Platform", std::string(platform)}});
    };
    const std::tuple<const char*, std::string, const char*> cases[] = {
        {"AssetsVersionFile.json", version("10.1", "Android"), "does not comply with the Current File Version"},
        {"AssetsVersionFile.json", version("1.5", "iOS"), "were built for iOS"},
        {"AssetsNameMap.bytes", "", "can't inflate"},
        {"AssetsNameMap.bytes", engine::Deflate(version("1.1", "Android")),
         "Items list in the loaded NameMap is empty!\n - from: \nEmbedded"},
        {"EmbeddedFiles.json", "{", "EmbeddedFiles.json"},
    };
    for (const auto& [file, bytes, error] : cases) {
        const std::string path = "Bundles/" + std::string(file);
        const std::string whole = *engine::ReadFile(world.packaged.Folder() / path);
        world.packaged.Write(path, bytes);
        EXPECT_THAT(game->Start(), HasSubstr(error));
        EXPECT_THAT(TakeErrors(), ElementsAre("files"));
        world.packaged.Write(path, whole);
    }
    EXPECT_EQ(game->Start(), "");
    EXPECT_EQ(game->Start(), "Cannot initialize. System status: Initialized");
}

TEST_F(AssetDelivery, OnlyWhatHasChangedIsDownloadedAndTheOldVersionGoes) {
    ASSERT_EQ(game->Start(), "");
    const std::string hash = ReleaseNews("new");
    ASSERT_EQ(game->Sync(hash), "");
    EXPECT_EQ(game->Resources().IsAssetDownloaded(AssetReference("news/Today")), false);

    const auto package = game->Package("AllAssets", true).As<FileDownloadWithPushPackage>();
    EXPECT_EQ(package->GetNumFilesTotal(), 1);
    std::vector<float> progress;
    bool isDone = false;
    package->Execute(
        false, [&](const auto& data) { progress.push_back(data.Progress); }, [&] { isDone = true; });
    ASSERT_TRUE(game->Await([&] { return isDone; }));
    EXPECT_THAT(progress, ElementsAre(1.0f));
    EXPECT_TRUE(game->Package("AllAssets", true)->IsDone());

    EXPECT_EQ(UpdateTo(hash), "new");
    EXPECT_EQ(world.server.Asked().size(), 2u) << "the name map and one bundle";
    for (const std::string& cached : game->services.Resolve<IAssetBundleDiskCache>().GetAllBundles())
        EXPECT_THAT(world.release.files, testing::Contains(cached));

    EXPECT_EQ(UpdateTo(ReleaseNews("newer")), "newer") << "released while the game runs";
    EXPECT_THAT(game->errors, IsEmpty());
}

TEST_F(AssetDelivery, ALaterLoginMayNameAnotherContentServer) {
    ASSERT_EQ(game->Start(), "");
    EXPECT_EQ(UpdateTo(ReleaseNews("new")), "new");
    world.Serve("/mirror/1.0/1.0.0/un/local/");
    game->Resources().SetCdnFromModel({world.server.Url("/mirror/")}, ReleaseNews("newer"));
    EXPECT_EQ(game->Run(game->Resources().SyncWithServer()), "");
    EXPECT_THAT(world.server.Asked().back().path, testing::StartsWith("/mirror/"));
}

TEST_F(AssetDelivery, TheNextStartGoesOnAfterAKillInMidDownload) {
    ASSERT_EQ(game->Start(), "");
    const std::string hash = ReleaseNews(std::string(200'000, 'n'));
    const std::string news = ReleasedFile("news");
    world.server.Disturb(AssetWorld::ServerPath + news, gameserver::Trouble::Stall);
    ASSERT_EQ(game->Sync(hash), "");
    game->coroutines.StartCoroutine(game->Package("AllAssets", true)->Execute());
    ASSERT_TRUE(game->Await([&] { return Asked(news) == 1; }));

    Restart();
    ASSERT_EQ(game->Start(), "");
    EXPECT_EQ(UpdateTo(hash).size(), 200'000u);
    EXPECT_EQ(Asked(AssetBundleUtility::GetNameMapFileName(hash)), 1) << "it was cached";
}

TEST_F(AssetDelivery, ACachedNameMapThatIsOfNoUseIsDownloadedAgain) {
    const std::string hash = ReleaseNews("new");
    const std::string file = AssetBundleUtility::GetNameMapFileName(hash);
    const std::string whole = engine::Inflate(world.Released(file).body);
    int downloads = 0;
    for (const std::string& cached :
         {whole.substr(0, 100), ReplaceAll(whole, hash, std::string(32, '0')), ReplaceAll(whole, "Android", "iOS"),
          ReplaceAll(whole, R"("GUID":"lore/Tale")", R"("GUID":"news/Today")")}) {
        Restart();
        world.device.Write(file, cached);
        ASSERT_EQ(game->Start(), "");
        EXPECT_EQ(UpdateTo(hash), "new");
        EXPECT_EQ(Asked(file), ++downloads);
        EXPECT_EQ(engine::ReadFile(world.device.Folder() / file), whole);
    }
}

TEST_F(AssetDelivery, AFaultyNameMapLeavesThePackagedContentInForce) {
    ASSERT_EQ(game->Start(), "");
    const std::string hash = ReleaseNews("new");
    const std::string file = AssetBundleUtility::GetNameMapFileName(hash);
    const gameserver::Answer sound = world.Released(file);
    const auto altered = [&](std::string_view from, std::string_view to) {
        return gameserver::Answer{200, engine::Deflate(ReplaceAll(engine::Inflate(sound.body), from, to))};
    };
    game->engine.Expect("Error downloading Remote");
    game->engine.Expect("is not compatible");
    int number = 0;
    for (const gameserver::Answer& answer :
         {gameserver::Answer{404, "gone"}, gameserver::Answer{200, sound.body.substr(0, 50)},
          gameserver::Answer{200, "<html>"}, altered(R"("1.1")", R"("2.0")"), altered("Intro.mp4", "../Intro.mp4"),
          altered("Intro.mp4", "/tmp/Intro.mp4"), altered(R"("Type":1)", R"("Type":7)"),
          altered(R"("Items")", R"("Other")"), altered(R"("FileLookupId":1)", R"("FileLookupId":99)")}) {
        SCOPED_TRACE(++number);
        Answer(file, answer);
        EXPECT_EQ(game->Sync(hash), "");
        EXPECT_THAT(TakeErrors(), ElementsAre("connection"));
        EXPECT_EQ(game->services.Resolve<IAssetBundleSyncService>().Status(), SyncStatus::SyncFailed);
        EXPECT_EQ(game->Text("news/Today"), "old");
        EXPECT_FALSE(std::filesystem::exists(world.device.Folder() / file));
    }
    Answer(file, sound);
    EXPECT_EQ(UpdateTo(hash), "new");
}

TEST_F(AssetDelivery, AHashThatLeadsOutOfTheFolderIsRefused) {
    ASSERT_EQ(game->Start(), "");
    for (const char* hash : {"../../x", "/etc/x"}) EXPECT_EQ(UpdateTo(hash), "old");
    EXPECT_THAT(world.server.Asked(), IsEmpty());
    EXPECT_THROW(AssetBundleUtility::GetRawFilePath("films/../../x"), GameError);
}

TEST_F(AssetDelivery, AnotherPageIsNotKeptAsAFilm) {
    ASSERT_EQ(game->Start(), "");
    const std::string hash = ReleaseNews("new");
    const std::string nameMap = AssetBundleUtility::GetNameMapFileName(hash);
    Answer(nameMap,
           {200, engine::Deflate(ReplaceAll(engine::Inflate(world.Released(nameMap).body), "Intro.mp4", "New.mp4"))});
    Answer("New.mp4", {200, "<html>Please log in"});
    ASSERT_EQ(game->Sync(hash), "");
    game->Resources().StreamVideo(MovieAssetReference("movies/Intro"));
    EXPECT_TRUE(game->Await([&] { return !game->errors.empty(); }));
    EXPECT_FALSE(std::filesystem::exists(world.device.Folder() / "New.mp4"));
}

TEST_F(AssetDelivery, ABrokenBundleIsTriedSixTimesAwakeWhileTheOldOneServes) {
    ASSERT_EQ(game->Start(), "");
    const std::string hash = ReleaseNews("new");
    const std::string news = ReleasedFile("news");
    Answer(news, world.Released(ReleasedFile("lore")));  // a complete bundle, but a different one
    ASSERT_EQ(game->Sync(hash), "");

    const auto file = game->services.Resolve<INameMapDataProvider>().TryGetBundleItemForAsset("news/Today");
    auto& downloader = game->services.Resolve<IAssetBundleDownloader>();
    std::string heard;
    for (const char* caller : {"a", "b"})
        downloader.LoadFromCacheOrDownload(
            {file}, false, [&] { heard += "loaded"; }, [&, caller] { heard += caller; });
    EXPECT_EQ(game->Text("news/Today"), "old");
    EXPECT_EQ(downloader.RequestCount(), 1);
    ASSERT_TRUE(game->Await([&] { return Asked(news) == 2; }));
    Sleep();
    ASSERT_TRUE(game->Await([&] { return downloader.RequestCount() == 0; }));
    EXPECT_EQ(heard, "ab");
    EXPECT_EQ(Asked(news), 6);
    EXPECT_THAT(game->errors, ElementsAre("download"));

    Answer(news, world.Released(news));
    EXPECT_EQ(UpdateTo(hash), "new");
}

TEST_F(AssetDelivery, DownloadsKeepToTheirLimitAndWaitForTheSync) {
    ASSERT_EQ(game->Start(), "");
    auto& downloader = game->services.Resolve<IAssetBundleDownloader>();
    engine::WebStandIn web;
    FileItems files;
    for (const char* name : {"a", "b", "c", "d", "e", "f"})
        files.push_back(Make<FileItem>(FileItem{.Name = name, .Type = FileType::Raw}));
    int failures = 0;
    downloader.LoadFromCacheOrDownload(files, false, {}, [&] { ++failures; });
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(downloader.RequestCount(), 0);

    ASSERT_EQ(game->Sync(""), "");
    for (const auto& file : files) web.Set(world.server.Url(AssetWorld::ServerPath + file->Name), {.delay = 100});
    downloader.LoadFromCacheOrDownload(files, false, {}, [&] { ++failures; });
    game->engine.Step(5);
    EXPECT_EQ(web.Asked().size(), 4u);
    downloader.Cancel();
    game->engine.Step(5, 100);
    EXPECT_EQ(web.Asked().size(), 4u);
    EXPECT_EQ(failures, 1);
}

TEST_F(AssetDelivery, ABundleThatTheDiskHasSpoiltIsFetchedAgain) {
    ASSERT_EQ(game->Start(), "");
    world.released.Write("assets/lore/Verse.txt", "verse");
    const std::string hash = world.Release();
    UpdateTo(hash);
    Restart();
    const std::string lore = ReleasedFile("lore");
    const auto cached = engine::BundleCache::File(lore, AssetBundleUtility::GetHash128FromFilename(lore));
    std::string bytes = *engine::ReadFile(cached);
    bytes.back() ^= 1;
    engine::WriteFile(cached, bytes);
    ASSERT_EQ(game->Start(), "");
    UpdateTo(hash);

    for (int attempt = 0; attempt < 2; ++attempt) game->engine.Expect("is damaged");  // at once, then as a download
    EXPECT_EQ(game->Text("lore/Verse"), "none");
    EXPECT_THAT(game->errors, ElementsAre("download"));
    UpdateTo(hash);
    EXPECT_EQ(game->Text("lore/Verse"), "verse");
}

TEST_F(AssetDelivery, WhatIsPackagedTakesThePlaceOfWhatIsFaultyOrMissing) {
    const std::string cell = "assets/ui/Cell.json", camp = "assets/scenes/Camp.json";
    const std::tuple<const char*, std::string, std::string_view, std::vector<const char*>> cases[] = {
        {"a template of a later version",
         cell,
         R"({"components": [{"type": "OfALaterVersion"}]})",
         {"there is no class \"OfALaterVersion\"", "there is no class \"OfALaterVersion\""}},
        {"an empty template", cell, "{}", {"it is empty", "it is empty"}},
        {"a missing text", "assets/lore/Tale.txt", "", {"Could not get guid for"}},
        {"a scene of a later version",
         camp,
         R"({"kind": "scene", "objects": [{"template": "ui/Cell", "tint": 1}]})",
         {"tint"}},
        {"a scene whose second object is of a later version",
         camp,
         R"({"kind": "scene", "objects": [
             {"template": "ui/Cell", "name": "Palace"}, {"components": [{"type": "OfALaterVersion"}]}]})",
         {"there is no class \"OfALaterVersion\""}},
        {"a scene without objects", camp, R"({"kind": "scene"})", {"a scene needs \"objects\""}},
        {"a missing scene", camp, "", {"Could not get guid for"}},
        {"a missing file that names pictures", "assets/lore/Names.json", "", {"Could not get guid for"}},
    };
    for (const auto& [fault, file, text, errors] : cases) {
        const std::string sound = *engine::ReadFile(world.released.Folder() / file);
        world.released.Write(file, text);
        if (text.empty()) std::filesystem::remove(world.released.Folder() / file);
        const std::string hash = world.Release();
        for (const char* run : {"the first", "the next start"}) {
            SCOPED_TRACE(std::string(fault) + ", " + run);
            Restart();
            ASSERT_EQ(game->Start(), "");
            UpdateTo(hash);
            for (const char* error : errors) game->engine.Expect(error);
            EXPECT_EQ(game->Text("lore/Tale"), "tale");
            EXPECT_TRUE(game->Resources().Get<engine::UILabel>(AssetReference("ui/Cell")));
            EXPECT_EQ(game->Run(game->Resources().LoadLevelAsync(SceneAssetReference("scenes/Camp"), false)), "");
            EXPECT_TRUE(engine::SceneObject::Find("Tent")) << "what refers to it finds it, too";
            EXPECT_TRUE(game->Resources().Get<engine::Texture>(AssetReference("art/Banner"))) << "it is made up";
            EXPECT_FALSE(engine::SceneObject::Find("Palace")) << "what was made of the faulty scene has gone";
            EXPECT_THAT(game->errors, IsEmpty());
        }
        world.released.Write(file, sound);
    }
}

TEST_F(AssetDelivery, WhatIsPackagedTakesThePlaceOfWhatABundleLacks) {
    const std::string hash = ReleaseNews("new"), file = AssetBundleUtility::GetNameMapFileName(hash);
    const std::string bytes = engine::BundleFile::Pack({}), empty = "ui_" + engine::Md5(bytes);
    Answer(file,
           {200, engine::Deflate(ReplaceAll(engine::Inflate(world.Released(file).body), ReleasedFile("ui"), empty))});
    Answer(empty, {200, bytes});
    ASSERT_EQ(game->Start(), "");
    EXPECT_EQ(UpdateTo(hash), "new");
    EXPECT_EQ(Asked(empty), 1);
    EXPECT_TRUE(game->Resources().Get<engine::UILabel>(AssetReference("ui/Cell")));
    EXPECT_THAT(game->errors, IsEmpty());
}

TEST_F(AssetDelivery, CopiesTakeTheirPlaces) {
    ASSERT_EQ(game->Start(), "");
    IResourcesManager& resources = game->Resources();
    engine::SceneObject& parent = engine::SceneObject::Make("Parent");
    parent.Transform().SetPosition({10, 0, 0});
    parent.Transform().SetLocalScale({4, 4, 4});
    const auto source = resources.Get<engine::SceneObject>(AssetReference("ui/Cell"));

    EXPECT_EQ(resources.InstantiatePrefab<engine::UILabel>(source, parent)->Transform().Position(), Vec3());
    const auto placed = resources.InstantiatePrefabAt(source, {1, 0, 0}, parent, "Placed");
    EXPECT_EQ(placed->Path(), "Parent/Placed");
    EXPECT_EQ(placed->Transform().Position(), Vec3(14, 0, 0));
    EXPECT_EQ(placed->Transform().LocalScale(), Vec3(2, 2, 2));
    const auto beside = resources.DuplicateSceneObject(placed, nullptr, 0, 3, 0);
    EXPECT_EQ(beside->Parent(), &parent);
    EXPECT_EQ(beside->Transform().LocalPosition(), Vec3(1, 3, 0));
    EXPECT_FALSE(resources.InstantiatePrefab(nullptr, parent));
}

TEST_F(AssetDelivery, TheShippedLayoutsLoadByReferenceAndByClass) {
    game.reset();
    std::filesystem::remove_all(world.packaged.Folder());
    std::filesystem::copy("content", world.packaged.Folder(), std::filesystem::copy_options::recursive);
    world.packaged.Write("assets/views/tests/Other.json",
                         R"({"like": "AssetBundleDownloadWidget", "view": "AssetBundleDownloadWidget"})");
    world.Ship();
    Restart();
    ASSERT_EQ(game->Start(), "");

    IResourcesManager& resources = game->Resources();
    const auto first = resources.CreateInstanceFromPath<AssetBundleDownloadWidget>(AssetReference("views/Other"));
    ASSERT_TRUE(first);
    EXPECT_EQ(first->Object().Path(), UiUtils::RootPanel().Object().Path() + "/Other_1");
    const auto second = resources.GetInstance<BadConnectionPopupWidget>(first->Object(), Vec3(5, 6, 0));
    ASSERT_TRUE(second);
    EXPECT_EQ(second->Object().Path(), first->Object().Path() + "/BadConnectionPopupWidget_2");
    EXPECT_EQ(second->Transform().LocalPosition(), Vec3(5, 6, 0));
    EXPECT_THAT(game->errors, IsEmpty());
}

TEST_F(AssetDelivery, AGameFileIsTriedTenTimesAwakeAndAnErrorPageIsNoFile) {
    engine::WebStandIn web;
    struct Case {
        int failures;
        FileDownload::FileDownloadType type;
        const char* outcome;
        int attempts;
    };
    for (const Case& one : {Case{0, FileDownload::FileDownloadType::ConfigFile, "file", 1},
                            Case{9, FileDownload::FileDownloadType::ConfigFile, "file", 10},
                            Case{10, FileDownload::FileDownloadType::LocalizationData, "gave up", 10},
                            Case{14, FileDownload::FileDownloadType::AssetManifest, "file", 15}}) {
        int attempts = 0;
        web.SetHandler("http://host/file", [&](const auto&) -> engine::WebStandIn::Answer {
            if (++attempts > one.failures) return {.body = "file"};
            return attempts % 2 ? engine::WebStandIn::Answer{.status = 503, .body = "<html>"}
                                : engine::WebStandIn::Answer{};
        });
        for (int i = 0; i < one.failures; ++i) game->engine.Expect("return code was not 200");
        std::string outcome;
        const double start = engine::Player::Clock().Time();
        FileDownload::GetFile(
            "http://host/file", [&](const std::string& text) { outcome = text; }, [&] { outcome = "gave up"; },
            one.type);
        game->engine.Step(5);
        Sleep();
        game->engine.StepUntil([&] { return !outcome.empty(); }, 2000);
        EXPECT_EQ(outcome, one.outcome);
        EXPECT_EQ(attempts, one.attempts);
        EXPECT_NEAR(engine::Player::Clock().Time() - start, 2.0 * one.failures, 1.9);
    }
    EXPECT_THAT(web.Asked().back().headers.front().value, testing::StartsWith("Basic "));
}

TEST_F(AssetDelivery, AGameFileComesThroughASlowLineThatBreaksButNotFromASilentServer) {
    engine::WebStandIn web;
    for (const auto& [seconds, outcome] : {std::pair{60, "file"}, {10, "gave up"}}) {
        int attempts = 0;
        web.SetHandler("http://host/file", [&](const auto&) -> engine::WebStandIn::Answer {
            if (++attempts > 4) return {.body = "file"};
            game->engine.Expect("return code was not 200");
            return {.delay = static_cast<double>(seconds), .networkError = "broken off"};
        });
        std::string result;
        FileDownload::GetFile(
            "http://host/file", [&](const std::string& text) { result = text; }, [&] { result = "gave up"; },
            FileDownload::FileDownloadType::ConfigFile);
        game->engine.StepUntil([&] { return !result.empty(); }, 10000);
        EXPECT_EQ(result, outcome) << seconds;
    }
}

}  // namespace
}  // namespace Diza
