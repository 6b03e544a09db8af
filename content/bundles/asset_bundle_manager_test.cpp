#include "content/bundles/asset_bundle_manager.h"

#include <gmock/gmock.h>

#include "base/support/hash_helper.h"
#include "content/bundles/asset_bundle_context.h"
#include "core/logging/log_handler.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"
#include "engine/rendering/sprite.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "events/shell_events.h"

namespace Zal {
namespace {

using Names = std::vector<std::string>;
using testing::ElementsAre;
using testing::IsEmpty;

// A content network with any bundle that it is asked for.
class BundleManagerTest : public testing::Test {
 protected:
  BundleManagerTest() {
    _world.Set(std::make_shared<Engine::Directories>(
        Engine::Directories::Below(_folder.Path(), Engine::Folder(_folder.PathOf("home")))));
    _manager = _world.AddObject("bundles").Add<AssetBundleManager>();
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& text) { _errors.push_back(text); });
  }

  Orvex::ServerManifestEntry Entry(const std::string& name, const std::string& needs = "",
                                   uint8_t version = 1) const {
    Orvex::ServerManifestEntry entry;
    entry.Name = name + ".ab";
    entry.URL = "http://" + _server.Address() + "/" + entry.Name;
    entry.Hash = std::vector<uint8_t>(20, version);
    entry.Size = static_cast<int64_t>(_bundle.size());
    entry.Metadata = {{"crc", std::to_string(Engine::ChecksumOf(_bundle))}};
    if (!needs.empty()) entry.Metadata["dependencies"] = needs;
    return entry;
  }
  void Use(const std::vector<Orvex::ServerManifestEntry>& entries) {
    Orvex::ServerManifest manifest;
    for (const auto& entry : entries) manifest.Assets.emplace(entry.Name, entry);
    _manager->Manifest.Use(manifest);
  }
  AssetBundleManager::OnBundleLoaded Tell() {
    return [this](bool success, const std::string& name) { _told.push_back(success ? name : "no " + name); };
  }
  Names WaitFor(size_t count) {
    EXPECT_TRUE(Engine::RepeatUntil([&] { return _told.size() >= count; }, [this] { _world.Step(); }));
    return std::exchange(_told, {});
  }
  Names Requests() {
    const std::lock_guard lock(_lock);
    return std::exchange(_requests, {});
  }
  bool IsLoaded(const std::string& name) const { return _manager->IsSingleBundleDownloaded(name); }

  const Engine::TemporaryFolder _folder;
  const std::string _bundle = Engine::WriteBundle({.GivesAnyAsset = true});
  std::mutex _lock;
  Names _requests;
  std::string _body = _bundle;
  bool _isAway = false;
  Engine::TestServer _server{[this](int socket) {
    const std::string request = Engine::TestServer::ReceiveRequest(socket);
    const std::lock_guard lock(_lock);
    _requests.push_back(request.substr(5, request.find(".ab") - 5));
    if (_isAway) return;
    Engine::TestServer::Respond(socket, "200 OK\r\nConnection: close", _body);
  }};
  Engine::World _world;
  Engine::Listeners _listeners;
  Engine::Ref<AssetBundleManager> _manager;
  Names _told, _errors;
};

TEST_F(BundleManagerTest, ABundleComesOnceForAllWhoAskWithWhatItNeeds) {
  Use({Entry("arena", "creatures.ab|common"), Entry("common"), Entry("creatures"), Entry("map", "common")});
  for (const char* name : {"arena", "map", "arena"}) _manager->LoadBundleAsync(name, Tell());
  EXPECT_THAT(WaitFor(3), testing::UnorderedElementsAre("arena", "map", "arena"));
  EXPECT_THAT(Requests(), testing::UnorderedElementsAre("arena", "common", "creatures", "map"));
  _manager->LoadBundleAsync("map", Tell());
  EXPECT_THAT(_told, ElementsAre("map")) << "at once";
}

TEST_F(BundleManagerTest, WhatWasDownloadedIsThereWithoutANetwork) {
  Use({Entry("arena", "common"), Entry("common")});
  Names missing;
  EXPECT_EQ(_manager->Manifest.GetBundlesTotalDownloadSize({"arena", "common"}, &missing),
            2 * int64_t(_bundle.size()));
  EXPECT_THAT(missing, ElementsAre("arena", "common"));
  _manager->PredownloadBundleAsync("arena", Tell());
  EXPECT_EQ(_manager->GetLeftBundlesSizeToDownload(), 2 * int64_t(_bundle.size()));
  EXPECT_THAT(WaitFor(1), ElementsAre("arena"));
  EXPECT_FALSE(IsLoaded("arena"));
  EXPECT_EQ(_manager->Manifest.GetBundlesTotalDownloadSize({"arena"}), 0);

  Requests();
  _manager->LoadBundleAsync("arena", Tell());
  EXPECT_THAT(WaitFor(1), ElementsAre("arena"));
  EXPECT_THAT(Requests(), IsEmpty());
}

TEST_F(BundleManagerTest, ADamagedDownloadIsFetchedAgain) {
  Use({Entry("arena")});
  _body = "damaged on its way";
  _manager->LoadBundleAsync("arena", Tell());
  EXPECT_THAT(WaitFor(1), ElementsAre("no arena"));
  EXPECT_EQ(_errors.size(), 2u);
  _body = _bundle;
  _manager->PredownloadBundleAsync("arena", Tell());
  EXPECT_THAT(WaitFor(1), ElementsAre("arena"));

  // And one that was damaged on the disk.
  Engine::BundleCache& cache = _world.Get<Engine::Bundles>().Cache;
  Engine::BundleVersion version;
  version.Words.fill(0x01010101);
  ASSERT_TRUE(cache.Has("arena", version));
  Engine::WriteFileAtomically(cache.PathOf("arena", version), "damaged on the disk");
  _manager->LoadBundleAsync("arena", Tell());
  EXPECT_THAT(WaitFor(1), ElementsAre("arena"));
  EXPECT_EQ(Requests().size(), 3u);
}

TEST_F(BundleManagerTest, WhatTheNetworkDoesntGiveComesLater) {
  Use({Entry("town"), Entry("arena", "common"), Entry("common"), Entry("map"), Entry("store")});
  const auto await = [&](const std::string& bundle) {
    const Engine::Ref<Engine::Component> caller = _world.AddObject(bundle).Add<Engine::Component>();
    _manager->AwaitAsset<Engine::Sprite>(
        caller, AssetIdentifier(bundle, bundle + ".png"),
        [this](const Engine::Asset& loaded, const std::string& name) { Tell()(bool(loaded), name); });
    return caller;
  };
  const auto goAway = [this](bool isAway) {
    const std::lock_guard lock(_lock);
    _isAway = isAway;
  };
  const auto isAllThere = [this] { return _manager->GetOperationsInProgress().empty(); };
  const auto step = [this] { _world.Step(); };
  goAway(true);
  _manager->LoadBundleAsync("town", Tell());
  EXPECT_THAT(WaitFor(1), ElementsAre("no town"));
  EXPECT_TRUE(Engine::RepeatUntil([this] { return !_manager->HasOperationsInProgress(); }, step));
  EXPECT_LT(_world.Clock.UnscaledTime(), 10) << "who is refused from the beginning doesn't wait for long";
  goAway(false);
  EXPECT_TRUE(Engine::RepeatUntil(isAllThere, step));

  goAway(true);
  await("arena");
  const auto leaves = await("map");
  // Who waits behind a loading screen goes on without it.
  _manager->LoadBundleAsync("arena", Tell());
  EXPECT_THAT(WaitFor(1), ElementsAre("no arena"));
  EXPECT_TRUE(_manager->HasOperationsInProgress()) << "the start waits for longer";
  EXPECT_TRUE(Engine::RepeatUntil([this] { return !_manager->HasOperationsInProgress(); }, step));
  _manager->LoadBundleAsync("store", Tell());
  EXPECT_THAT(WaitFor(1), ElementsAre("no store"));
  _world.Destroy(leaves->Owner());
  goAway(false);
  EXPECT_THAT(WaitFor(1), ElementsAre("arena.png"));
  EXPECT_TRUE(Engine::RepeatUntil(isAllThere, step));
  EXPECT_THAT(_told, IsEmpty());
  await("arena");
  EXPECT_THAT(_told, ElementsAre("arena.png")) << "in the same frame, now that it is there";
}

TEST_F(BundleManagerTest, WhatCantBeHadIsntWaitedFor) {
  _manager->MAX_DOWNLOAD_AT_SAME_TIME = 1;
  Use({Entry("damaged"), Entry("gone"), Entry("huge")});
  _body = "damaged";
  const Engine::Ref<Engine::Component> caller = _world.AddObject("caller").Add<Engine::Component>();
  _manager->AwaitAsset<Engine::Sprite>(
      caller, AssetIdentifier("damaged", "a.png"),
      [this](const Engine::Asset& loaded, const std::string& name) { Tell()(bool(loaded), name); });
  _manager->PredownloadBundleAsync("gone", Tell());
  _world.Step(3, 0.01f);
  Use({Entry("huge")});  // new content, while it waits for its turn
  EXPECT_THAT(WaitFor(2), ElementsAre("no a.png", "no gone"));
  EXPECT_THAT(Requests(), ElementsAre("damaged"));

  Names toasters;
  _listeners.Add(EventDelegate::ShowErrorToaster, [&](const std::string& text) { toasters.push_back(text); });
  _world.Get<Engine::Device>().Storage.FixedSpace = Engine::DiskSpace{100, 10};
  for (int i = 0; i < 2; i++) {
    _manager->PredownloadBundleAsync("huge", Tell());
    EXPECT_THAT(WaitFor(1), ElementsAre("no huge"));
  }
  EXPECT_THAT(Requests(), IsEmpty());
  EXPECT_THAT(toasters, ElementsAre("IDS_DISK_FULL")) << "once";
}

TEST_F(BundleManagerTest, WhatIsDownloadedAheadLeavesRoomForWhatIsNeeded) {
  _manager->MAX_DOWNLOAD_AT_SAME_TIME = 2;
  Use({Entry("film1"), Entry("film2"), Entry("film3"), Entry("map")});
  for (const char* film : {"film1", "film2", "film3"}) _manager->PredownloadBundleAsync(film, Tell());
  _manager->LoadBundleAsync("map", Tell());
  _manager->LoadBundleAsync("film3", Tell());
  WaitFor(5);
  Names first = Requests();
  first.resize(2);
  EXPECT_THAT(first, testing::UnorderedElementsAre("map", "film3"));
}

TEST_F(BundleManagerTest, BundlesEndWithTheLastThatNeedsThem) {
  Use({Entry("arena", "common"), Entry("common"), Entry("map", "common"), Entry("sounds")});
  std::vector<AssetBundleContext::Context> contexts;
  const auto push = [&](const std::string& name) {
    AssetBundleContext::Push({name}, [&](bool, const auto& context) {
      contexts.push_back(context);
      _told.push_back(name);
    });
    WaitFor(1);
  };
  push("arena");
  push("map");
  _manager->LoadAssetAsync<Engine::Sprite>(
      AssetIdentifier("sounds", "tap.png"),
      [&](const auto&, const std::string& name) { _told.push_back(name); });
  WaitFor(1);
  AssetBundleContext::Pop(contexts[0]);
  EXPECT_FALSE(IsLoaded("arena"));
  EXPECT_TRUE(IsLoaded("common")) << "the map needs it";
  AssetBundleContext::Pop(contexts[1]);
  EXPECT_FALSE(IsLoaded("common"));
  EXPECT_TRUE(IsLoaded("sounds")) << "an asset asked for it, no context";

  // One that nobody wants any more when it arrives.
  _manager->LoadBundleAsync("map", Tell());
  _manager->DeselectAssetBundles({"map"});
  EXPECT_THAT(WaitFor(1), ElementsAre("no map"));
  EXPECT_FALSE(IsLoaded("map"));
}

TEST_F(BundleManagerTest, OldDownloadsAreDeletedAfterALogin) {
  Use({Entry("arena"), Entry("old"), Entry("map")});
  for (const char* name : {"arena", "old", "map"}) _manager->PredownloadBundleAsync(name, Tell());
  WaitFor(3);
  const Engine::BundleCache& cache = _world.Get<Engine::Bundles>().Cache;
  EXPECT_EQ(cache.Names().size(), 3u);
  Use({Entry("arena"), Entry("map", "", 2)});
  _manager->Manifest.CleanupCachedAssetBundles();
  EXPECT_THAT(cache.Names(), ElementsAre("arena"));
  EXPECT_FALSE(_manager->Manifest.IsBundleCachedOrLocal("map"));
}

TEST_F(BundleManagerTest, TheListSaysWhatTheStartUpDownloads) {
  Use({Entry("creature001mossback"), Entry("creaturecard"), Entry("creature12"), Entry("scene_battle_lava"),
       Entry("fontbundle"), Entry("global")});
  EXPECT_THAT(_manager->Manifest.GetBundlesToLoadAtBootstrap(),
              ElementsAre("creature12", "creaturecard", "global"));
  // A list can't have files of this device read as bundles.
  Orvex::ServerManifestEntry bad = Entry("bad");
  bad.URL = _folder.PathOf("home/preferences");
  Use({bad});
  EXPECT_THAT(_manager->Manifest.GetAllAssetBundlesName(), IsEmpty());
}

}  // namespace
}  // namespace Zal
