/*
 * Packs a small set of content, offers it on a local server and checks how bundles are downloaded,
 * cached, opened and unloaded. A request for a bundle looks into the cache first, under the name
 * and the hash, and turns to the server if there is no usable copy. Whatever fails on the way,
 * whether damage, a broken connection or a full disk, must end as a failed request and leave no
 * file in the cache. Other tests cover the cache on its own, with hostile names and links, and the
 * lists that the packer writes beside the bundles.
 */
#include "Lines.h"
#include "engine/bundles/AssetBundle.h"
#include "engine/bundles/BundleCache.h"
#include "engine/content/Assets.h"
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "pack/Packer.h"
#include <csignal>
#include <sys/resource.h>
#include <zlib.h>

using namespace engine;
namespace fs = std::filesystem;

namespace {

/// Packs content into a folder, which a server offers for download.
class Bundles : public Lines {
protected:
    Bundles() {
        // The folders below "assets" become the bundles texts, ui and worlds. The window names the
        // label of its own bundle and the map names the window of another. Nothing provides
        // "ui/Missing", so the packer adds a bundle called made-up for it.
        Write("assets/texts/Hello.txt", "hello");
        Write("assets/texts/Other.txt", "other");
        Write("assets/texts/Long.bytes", std::string(300'000, 'x'));
        Write("assets/ui/Label.json", R"({"name":"Label"})");
        Write("assets/ui/Window.json", R"({"name":"Window","children":[{"template":"ui/Label"}]})");
        Write("assets/worlds/Map.json", R"({"kind":"scene","objects":[{"template":"ui/Window"}]})");
        Write("assets/worlds/Names.json", R"({"kind":"data","type":"Names","Banner":"@ui/Missing","Amount":"7 / 20"})");
        packed = pack::Pack(content, content / "Bundles");
        server.Route("/cdn/*", [this](const gameserver::Request& request) {
            gameserver::Answer answer;
            // Cuts off the five characters of "/cdn/", and the rest is the file name.
            answer.file = content / "Bundles" / request.path.substr(5);
            return answer;
        });
    }
    ~Bundles() override { fs::remove_all(content); }

    void Write(const std::string& file, std::string_view text) {
        fs::create_directories((content / file).parent_path());
        std::ofstream(content / file, std::ios::binary) << text;
    }
    /// Returns the file name of a bundle with its hash: "texts_0123…".
    std::string NameOf(std::string_view bundle) const {
        // An underscore and 32 digits of the hash make 33 characters. Checking the length as well
        // keeps out a longer name that starts in the same way.
        for (const std::string& file : packed.files)
            if (file.starts_with(bundle) && file.size() == bundle.size() + 33) return file;
        throw GameError("there is no such bundle");
    }
    // The name has to have at least 32 characters, as those of a packed bundle do; substr throws
    // for a shorter one.
    static Hash128 HashOf(std::string_view name) { return Hash128::Parse(name.substr(name.size() - 32)); }
    Ptr<WebRequest> Load(const std::string& name) {
        return Sent(WebRequest::ForBundle(server.Url("/cdn/" + name), HashOf(name)));
    }
    static std::string TextOf(Asset* asset) {
        // The cast gives null both for a missing asset and for one of another kind, so "none"
        // stands for either.
        const auto* text = dynamic_cast<TextAsset*>(asset);
        return text ? text->Text() : "none";
    }
    /// Lists all files of the cache, including incomplete ones.
    static std::string Cached() {
        std::string files;
        // Each path is followed by a space, so an empty result means that not one file is there,
        // not even half a download.
        for (const auto& entry : fs::recursive_directory_iterator(Folders::TemporaryCache()))
            if (entry.is_regular_file()) files += fs::relative(entry.path(), Folders::TemporaryCache()).string() + " ";
        return files;
    }

    // Set before the constructor runs, which writes into this folder and then fills the packed set
    // below.
    const fs::path content = fs::path(Folders::Persistent()) / "content";
    pack::Packed packed;
};

}  // namespace

TEST_F(Bundles, ComeFromTheServerThenFromTheCache) {
    const std::string name = NameOf("texts");
    EXPECT_TRUE(BundleCache::IsReady());
    EXPECT_FALSE(BundleCache::IsCached(name, HashOf(name)));

    const auto first = Load(name);
    ASSERT_FALSE(first->Failed()) << first->ErrorText();
    const auto bundle = first->Bundle();
    // One request hands out the same bundle however often it is asked.
    EXPECT_EQ(bundle, first->Bundle());
    EXPECT_EQ(TextOf(bundle->Load("texts/Hello", AssetKind::Text)), "hello");
    EXPECT_EQ(TextOf(bundle->Load("texts/None")), "none");
    bundle->Unload(true);

    EXPECT_TRUE(BundleCache::IsCached(name, HashOf(name)));
    EXPECT_EQ(Cached(), "bundles/" + name + "/" + name.substr(name.size() - 32) + "/data ");
    // Empties the server's list of requests, so that the check below proves that the second load
    // did without it.
    server.Forget();
    const auto second = Load(name);
    EXPECT_EQ(second->Bundle()->Load("texts/Hello"), second->Bundle()->Load("texts/Hello"));
    EXPECT_TRUE(server.Asked().empty());
    second->Bundle()->Unload(true);

    // A path instead of an address opens a bundle straight from the disk, as for those that come
    // with the program.
    const auto embedded = Sent(WebRequest::ForBundle(content / "Bundles" / NameOf("ui"), HashOf(NameOf("ui"))));
    ASSERT_TRUE(embedded->Bundle()) << embedded->ErrorText();
    EXPECT_TRUE(embedded->Bundle()->Load("ui/Label", AssetKind::Template));
    embedded->Bundle()->Unload(true);
}

TEST_F(Bundles, DamagedOnesAreAFailedRequestAndAreNotStored) {
    const std::string name = NameOf("texts");
    const std::string whole = *ReadFile(content / "Bundles" / name);
    std::string altered = whole;
    // A single flipped bit near the end, in the data of the assets. The next two changes are near
    // the start.
    altered[altered.size() - 5] ^= 1;
    std::string alteredTable = whole;
    alteredTable[60] ^= 1;
    std::string hugeTable = whole;
    hugeTable[11] = '\x7F';
    for (const std::string& damaged :
         {altered, alteredTable, hugeTable, whole + "x", whole.substr(0, whole.size() - 1), whole.substr(0, 100),
          whole.substr(0, 20), std::string(), std::string("<html>"), *ReadFile(content / "Bundles" / NameOf("ui"))}) {
        // The exact path takes the place of the general route for this file. The status is 200, so
        // the content alone tells that something is wrong.
        server.Route("/cdn/" + name, gameserver::Answer{200, damaged});
        const auto request = Load(name);
        EXPECT_TRUE(request->IsNetworkError()) << damaged.size();
        EXPECT_FALSE(request->Bundle());
        EXPECT_EQ(Cached(), "") << damaged.size();
    }
    for (const auto trouble : {gameserver::Trouble::CloseInBody, gameserver::Trouble::EndlessBody}) {
        // Here the content is right, but the connection ends too early or the body doesn't come to
        // an end.
        server.Route("/cdn/" + name, gameserver::Answer{.body = whole});
        server.Disturb("/cdn/" + name, trouble);
        EXPECT_TRUE(Load(name)->IsNetworkError());
        EXPECT_EQ(Cached(), "");
    }
    server.Route("/cdn/" + name, gameserver::Answer{404, "gone"});
    const auto missing = Load(name);
    // An answer with an error status is a different kind of failure, and its text stays readable.
    EXPECT_TRUE(missing->IsHttpError());
    EXPECT_EQ(missing->Text(), "gone");
    EXPECT_EQ(Cached(), "");
}

TEST_F(Bundles, ACopyThatTheDiskHasSpoiltIsLoadedAgain) {
    const std::string name = NameOf("texts");
    // Fills the cache; the file is then damaged in its place.
    Load(name)->Bundle()->Unload(true);
    const fs::path file = BundleCache::File(name, HashOf(name));
    const std::string whole = *ReadFile(file);

    fs::resize_file(file, whole.size() / 2);
    server.Forget();
    auto again = Load(name);
    EXPECT_EQ(server.Asked().size(), 1u) << "a cut file is as good as none";
    EXPECT_EQ(TextOf(again->Bundle()->Load("texts/Hello")), "hello");
    again->Bundle()->Unload(true);

    // If only one asset is damaged, this is noticed when the asset is read.
    std::string altered = whole;
    // The texts lie in the bundle as they are, so the content can be found and changed there. The
    // search misses the name "texts/Other" because of its capital letter. The length stays the
    // same, so the file still opens from the cache.
    altered[altered.find("other")] = 'X';
    WriteFile(file, altered);
    again = Load(name);
    EXPECT_EQ(TextOf(again->Bundle()->Load("texts/Hello")), "hello");
    // Announces the message that the next line causes, which would otherwise be unexpected.
    engine.Expect("damaged");
    EXPECT_EQ(TextOf(again->Bundle()->Load("texts/Other")), "none");
    again->Bundle()->Unload(true);
    // Reading the damaged asset has also thrown the file out of the cache, so the next load gets a
    // whole one from the server.
    EXPECT_FALSE(BundleCache::IsCached(name, HashOf(name)));
    again = Load(name);
    EXPECT_EQ(TextOf(again->Bundle()->Load("texts/Other")), "other");
    again->Bundle()->Unload(true);
}

TEST_F(Bundles, UnloadWithAndWithoutObjects) {
    const std::string name = NameOf("texts");
    for (const bool withObjects : {false, true}) {
        const auto bundle = Load(name)->Bundle();
        // The reference turns empty when its object is destroyed. Unload(false) closes the bundle
        // but leaves the assets already taken from it alive.
        const Ref<Asset> taken = bundle->Load("texts/Hello");
        ASSERT_TRUE(taken);
        bundle->Unload(withObjects);
        EXPECT_EQ(bool(taken), !withObjects);
        EXPECT_EQ(bundle->Load("texts/Hello"), nullptr);
        // A second Unload must do no harm.
        bundle->Unload(withObjects);
    }
}

TEST_F(Bundles, LoadInTheBackground) {
    const auto bundle = Load(NameOf("texts"))->Bundle();
    const auto load = bundle->LoadAsync("texts/Long");
    const auto none = bundle->LoadAsync("texts/None");
    // Even a load that can't succeed or is quick to finish reports through later frames, so the
    // caller has to wait for both.
    EXPECT_FALSE(load->IsDone());
    Await([&] { return load->IsDone() && none->IsDone(); });
    EXPECT_EQ(TextOf(load->Asset().Get()).size(), 300'000u);
    EXPECT_TRUE(none->Failed());
    EXPECT_EQ(load->Asset(), bundle->Load("texts/Long")) << "the same object every time";
    bundle->Unload(true);
}

TEST_F(Bundles, ReferencesAndScenesResolveAcrossBundles) {
    // This bundle must stay loaded while the map is opened, as the map takes its window from it.
    const auto ui = Load(NameOf("ui"))->Bundle();
    const auto* window = dynamic_cast<Template*>(ui->Load("ui/Window", AssetKind::Template));
    ASSERT_TRUE(window);
    // The label is a template of its own that the window refers to, and it has been put in as a
    // child.
    EXPECT_TRUE(window->Root().Child("Label"));

    const auto worlds = Load(NameOf("worlds"))->Bundle();
    // The scene comes from a bundle, so HasScene doesn't know it, and yet LoadAsync opens it by
    // the same name.
    EXPECT_FALSE(HasScene("worlds/Map.tessan"));
    const auto opened = Scenes::LoadAsync("worlds/Map.tessan");
    Await([&] { return opened->IsDone(); });
    EXPECT_FALSE(opened->Failed()) << opened->ErrorText();
    EXPECT_TRUE(SceneObject::Find("Window/Label"));
    for (const auto& bundle : {ui, worlds}) bundle->Unload(true);
}

TEST_F(Bundles, WhatContentNamesButDoesNotHaveIsMadeUp) {
    const auto madeUp = Load(NameOf("made-up"))->Bundle();
    for (const AssetKind kind :
         {AssetKind::Texture, AssetKind::Sprite, AssetKind::Atlas, AssetKind::Material, AssetKind::Mesh,
          AssetKind::Model, AssetKind::Clip, AssetKind::Controller, AssetKind::Sound}) {
        // For kinds that are seen or heard there is a substitute, so that a missing asset doesn't
        // stop the game. Texts and data have none, as made-up content could be mistaken for real
        // values.
        Asset* made = madeUp->Load("ui/Missing", kind);
        EXPECT_TRUE(made) << base::NameOf(kind);
        EXPECT_EQ(made, madeUp->Load("ui/Missing", kind)) << "the same object every time";
    }
    for (const AssetKind kind : {AssetKind::Text, AssetKind::Data})
        EXPECT_FALSE(madeUp->Load("ui/Missing", kind)) << base::NameOf(kind);
    // No content names this one, and it still gets a substitute.
    EXPECT_TRUE(madeUp->Load("ui/Other", AssetKind::Texture)) << "what a bundle lacks is no worse";
    madeUp->Unload(true);
}

TEST_F(Bundles, TheCacheForgetsByNameAndVersion) {
    const Hash128 one = Hash128::Random(), two = Hash128::Random();
    // Puts a file where the cache would keep it, without a download. IsCached is content with
    // this, as the file is first examined when it is opened.
    const auto put = [](std::string_view name, const Hash128& hash) { WriteFile(BundleCache::File(name, hash), "x"); };
    put("ui", one);
    put("ui", two);
    put("map", one);
    // Keeps the named version and removes the other ones of the same bundle.
    EXPECT_TRUE(BundleCache::RemoveOthers("ui", one));
    EXPECT_TRUE(BundleCache::IsCached("ui", one));
    EXPECT_FALSE(BundleCache::IsCached("ui", two));
    EXPECT_TRUE(BundleCache::RemoveAll("ui"));
    EXPECT_TRUE(BundleCache::RemoveAll("ui")) << "what is missing counts as removed";
    EXPECT_FALSE(BundleCache::IsCached("ui", one));
    EXPECT_TRUE(BundleCache::IsCached("map", one));
    EXPECT_TRUE(BundleCache::Clear());
    EXPECT_FALSE(BundleCache::IsCached("map", one));
}

TEST_F(Bundles, NamesThatLeadOutOfTheCacheAreRefused) {
    // Lies beside the folder of the bundles, just where "../precious" would lead.
    const fs::path outside = fs::path(Folders::TemporaryCache()) / "precious" / "data";
    WriteFile(outside, "x");
    const std::string zero(1, '\0');
    for (const std::string& name :
         {std::string("../precious"), std::string(".."), std::string("."), std::string(), std::string("/precious"),
          std::string("a/../.."), "a" + zero, std::string("a/"), std::string(".hidden"), std::string(300, 'a')}) {
        EXPECT_FALSE(BundleCache::RemoveAll(name)) << name;
        EXPECT_FALSE(BundleCache::RemoveOthers(name, {})) << name;
        // An empty path is the sign of a refused name, so callers have to check for it before they
        // use the path.
        EXPECT_TRUE(BundleCache::File(name, {}).empty()) << name;
    }
    EXPECT_TRUE(fs::exists(outside));
    // The name in the cache comes from the address, so an address must not lead out of the folder
    // either.
    for (const char* path : {"/cdn/..", "/cdn/", "/cdn/x?name=/../../y"})
        EXPECT_TRUE(Sent(WebRequest::ForBundle(server.Url(path), {}))->Failed()) << path;
}

TEST_F(Bundles, LinksLeadNothingOutOfTheCache) {
    const std::string name = NameOf("texts");
    const fs::path outside = fs::path(Folders::Persistent()) / "precious", version = HashOf(name).ToText();
    // Lies exactly where the cache would look for this version if it followed the link. A load
    // that did so would read or replace this file.
    WriteFile(outside / version / "data", "x");
    WriteFile(outside / "other" / "data", "x");
    fs::create_directories(BundleCache::Folder());
    // Throws if something of this name is still there, so each further call also proves that the
    // step before it has removed the entry.
    const auto link = [&] { fs::create_directory_symlink(outside, BundleCache::Folder() / name); };

    link();
    // The bundle has to come out whole although the link stands where its folder belongs.
    Load(name)->Bundle()->Unload(true);
    EXPECT_TRUE(BundleCache::RemoveAll(name));
    link();
    EXPECT_TRUE(BundleCache::RemoveOthers(name, HashOf(name)));
    link();
    EXPECT_TRUE(BundleCache::Clear());
    engine.Step();
    // What the link pointed to must be as it was: the link may go, but not its target.
    EXPECT_EQ(ReadFile(outside / version / "data"), "x");
    EXPECT_EQ(ReadFile(outside / "other" / "data"), "x");
}

TEST_F(Bundles, AFullDiskIsAFailedRequest) {
    const std::string name = NameOf("texts");
    rlimit old{};
    getrlimit(RLIMIT_FSIZE, &old);
    // A write beyond the limit raises this signal, which ends the process by default. Once it is
    // ignored, the write fails with an error instead, as it does on a full disk.
    const auto oldHandler = std::signal(SIGXFSZ, SIG_IGN);
    // The bundle holds a text of 300,000 bytes and doesn't fit. The hard limit stays as it is,
    // because an ordinary process couldn't raise it again.
    const rlimit small{100'000, old.rlim_max};  // limits the length of files
    setrlimit(RLIMIT_FSIZE, &small);
    const auto request = Load(name);
    // Both settings hold for the whole process, so they are put back before anything is checked.
    // The limit goes first, while the signal is still ignored.
    setrlimit(RLIMIT_FSIZE, &old);
    std::signal(SIGXFSZ, oldHandler);
    EXPECT_TRUE(request->IsNetworkError());
    EXPECT_TRUE(Contains(request->ErrorText(), "can't be stored")) << request->ErrorText();
    EXPECT_EQ(Cached(), "");
}

TEST_F(Bundles, AKilledDownloadLeavesNothingBehind) {
    // These files are left by a run that was killed during a download.
    const fs::path half = BundleCache::Folder().string() + ".new/0123";
    WriteFile(half, "half a bundle");
    const fs::path emptyVersion = BundleCache::Folder() / "ui" / Hash128{}.ToText();
    fs::create_directories(emptyVersion);
    // The folder of a version without its data file doesn't count as a stored bundle.
    EXPECT_FALSE(BundleCache::IsCached("ui", {}));
    EXPECT_TRUE(BundleCache::IsReady());
    // Leftovers of an earlier run are gone by the time the cache is ready.
    EXPECT_FALSE(fs::exists(half));
}

TEST_F(Bundles, ThePackedSetNamesEverything) {
    const auto read = [&](const char* name) { return *ReadFile(content / "Bundles" / name); };
    const auto contains = [](const std::string& text, const std::string& part) {
        EXPECT_TRUE(Contains(text, part)) << text;
    };

    const std::string packedMap = read("AssetsNameMap.bytes");
    std::string map(100'000, '\0');
    z_stream stream{};
    // The negative window size tells zlib that this is a raw deflate stream, without header and
    // checksum.
    ASSERT_EQ(inflateInit2(&stream, -MAX_WBITS), Z_OK);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packedMap.data()));
    stream.avail_in = static_cast<uInt>(packedMap.size());
    stream.next_out = reinterpret_cast<Bytef*>(map.data());
    stream.avail_out = static_cast<uInt>(map.size());
    // Z_FINISH unpacks everything in one call, which works only if the output has room for all of
    // it. A map of more than 100,000 bytes would not end with Z_STREAM_END and needs a larger
    // buffer here.
    ASSERT_EQ(inflate(&stream, Z_FINISH), Z_STREAM_END);
    map.resize(stream.total_out);
    inflateEnd(&stream);

    const std::string size = std::to_string(fs::file_size(content / "Bundles" / NameOf("worlds")));
    // The files are numbered from 0, and the other entries refer to them by these numbers.
    contains(map, R"({"Hash":")" + packed.hash + R"(","Version":"1.1","Platform":"Android","Files":[{"LookupId":0,)");
    // The worlds need file 1 (ui) for the window and file 3 (made-up) for the missing banner.
    contains(map, R"({"LookupId":2,"ByteSize":)" + size + R"(,"DependencyLookupIds":[1,3],"Name":")" +
                      NameOf("worlds") + R"(","Type":0})");
    contains(map, R"({"Path":"ui/Label","GUID":"ui/Label","FileLookupId":1})");
    // A scene is listed with its ending in the path but without it in the GUID.
    contains(map, R"({"Path":"worlds/Map.tessan","GUID":"worlds/Map","FileLookupId":2})");
    contains(map, R"({"Path":"ui/Missing","GUID":"ui/Missing","FileLookupId":3})");
    // A text with a slash in it isn't a reference; the banner is one, with its "@" at the start.
    EXPECT_FALSE(Contains(map, "7 / 20")) << "no name of an asset";
    contains(read("AssetsVersionFile.json"),
             R"({"Version":"1.0","Platform":"Android","Hash":")" + packed.hash + R"(","Timestamp":6)");
    contains(read("EmbeddedFiles.json"), NameOf("made-up"));

    const std::string version = read("AssetsVersionFile.json");
    EXPECT_EQ(pack::Pack(content, content / "Bundles").files, packed.files) << "the same content, the same files";
    // Packing unchanged content again leaves even the version file as it was, so players have
    // nothing new to load.
    EXPECT_EQ(read("AssetsVersionFile.json"), version);
    Write("assets/texts/Hello.txt", "new");
    EXPECT_NE(pack::Pack(content, content / "Bundles").hash, packed.hash);
    // NameOf still looks into the set that the constructor packed, so this is the name with the
    // old hash.
    EXPECT_FALSE(fs::exists(content / "Bundles" / NameOf("texts"))) << "the old version is gone";
}
