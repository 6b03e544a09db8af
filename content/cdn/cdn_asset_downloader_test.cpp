#include "content/cdn/cdn_asset_downloader.h"

#include <atomic>
#include <gtest/gtest.h>

#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"
#include "engine/painter/picture.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"
#include "events/shell_events.h"

namespace Zal {
namespace {

using Engine::TestServer;

TEST(CdnAssetDownloaderTest, APictureIsTriedAgainAndSharedAsLongAsItIsShown) {
  Engine::TemporaryFolder folder;
  SavePng(Engine::Picture(4, 4), folder.PathOf("banner.png"));
  const std::string png = Engine::ReadFile(folder.PathOf("banner.png"));
  std::atomic<int> requests = 0;
  TestServer server([&](int socket) {
    TestServer::ReceiveRequest(socket);
    const bool isFirst = requests++ == 0;
    TestServer::Respond(socket, isFirst ? "503 Service Unavailable" : "200 OK", isFirst ? "" : png);
  });
  Engine::World world;
  CdnAssetDownloader& downloads = world.AddObject("Downloads").Add<CdnAssetDownloader>();
  downloads.CdnUrl = "http://" + server.Address() + "/";
  std::vector<Engine::Ptr<Engine::Object>> shown;
  EventDelegate::OnAssetLoaded.Add([&](bool success, const std::string& name, const auto& asset) {
    EXPECT_TRUE(success) << name;
    shown.push_back(asset);
  });

  downloads.LoadTextureAsync("news/banner.png");
  ASSERT_TRUE(Engine::RepeatUntil([&] { return shown.size() == 1; }, [&] { world.Step(); }));
  downloads.LoadTextureAsync("news/banner.png");
  ASSERT_EQ(shown.size(), 2u);
  EXPECT_EQ(shown[0], shown[1]);
  EXPECT_EQ(requests, 2);
}

TEST(CdnAssetDownloaderTest, WhatTheNetworkLacksIsAskedForOnce) {
  std::atomic<int> requests = 0;
  TestServer server([&](int socket) {
    TestServer::ReceiveRequest(socket);
    requests++;
    TestServer::Respond(socket, "404 Not Found", "");
  });
  Engine::World world;
  CdnAssetDownloader& downloads = world.AddObject("Downloads").Add<CdnAssetDownloader>();
  downloads.CdnUrl = "http://" + server.Address() + "/";
  int told = 0;
  EventDelegate::OnAssetLoaded.Add([&](bool success, const auto&, const auto&) { told += success ? 0 : 1; });
  downloads.LoadTextureAsync("news/banner.png");
  ASSERT_TRUE(Engine::RepeatUntil([&] { return told == 1; }, [&] { world.Step(); }));
  downloads.LoadTextureAsync("news/banner.png");
  EXPECT_EQ(told, 2);
  EXPECT_EQ(requests, 1);
}

}  // namespace
}  // namespace Zal
