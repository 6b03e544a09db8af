// What the client keeps in files: across its sudden end, on a full disk, and when the files are damaged.
#include <future>
#include <gmock/gmock.h>

#include "engine/device/device.h"
#include "engine/files/full_disk.h"
#include "engine/files/preferences.h"
#include "engine/files/temporary_folder.h"
#include "net/auth/visitor.h"
#include "net/protocol/sfc_critical_retry.h"
#include "tests/session/gifts.h"
#include "tests/session/second_process.h"

namespace Backend {
namespace {

using Engine::New;

// As the application begins.
std::string LogInOnThisMachine(TestClient& client, const Engine::Folder& home) {
  client.World.Set(std::make_shared<Engine::Preferences>(home.PathOf("device")));
  client.World.Get<Engine::Device>().FollowThisMachine(client.World.Get<Engine::Preferences>());
  return client.LogIn();
}

void PlayUntilKilled(const std::vector<std::string>& told) {
  const Engine::Folder home(told[0]);
  TestClient client(home, {told[1], told[2]});
  ASSERT_EQ(LogInOnThisMachine(client, home), "in");
  client.Get<OrvexNet::IGameServer>()->SendAsync(New<GiftRequest<0>>()).Forget();
  client.Get<OrvexNet::IGameServer>()->SendAsync(New<GiftRequest<1>>()).Forget();
  if (told[3] == "before it leaves") std::raise(SIGKILL);
  client.RunUntil([] { return false; });
}

TEST(ClientFilesTest, AKilledClientsNextRunSendsWhatWasSaved) {
  if (const auto told = SecondProcess::Told()) return PlayUntilKilled(*told);
  for (const std::string moment : {"before it leaves", "before the answer"}) {
    SCOPED_TRACE(moment);
    const Engine::TemporaryFolder home, folder;
    std::promise<SecondProcess*> started;
    const Servers backend(SettingsWithGifts(folder, [&](int64_t number) {
      // By the second, both are saved.
      if (number == 2 && moment == "before the answer") started.get_future().get()->Kill();
    }));
    SecondProcess process({home.Path(), backend.RootUrl(), backend.AuthorityFile(), moment});
    started.set_value(&process);
    EXPECT_TRUE(process.IsKilled());
    TestClient client(home, backend);
    ASSERT_EQ(LogInOnThisMachine(client, home), "in");
    EXPECT_EQ(CountGifts(client), 2);
  }
}

// In a process of its own, since the server needs room.
void PlayOnAFullDisk(const std::vector<std::string>& told) {
  TestClient client(Engine::Folder(told[0]), {told[1], told[2]});
  {
    const Engine::FullDisk full;
    EXPECT_THAT(client.LogIn(), testing::StartsWith("Insufficient space on the device"));
  }
  client.RunUntil([frames = 0]() mutable { return ++frames > 200; });
  ASSERT_FALSE(client.IsConnected()) << "only when somebody logs in again";
  ASSERT_EQ(client.LogIn(), "in");
  const Engine::FullDisk full;
  EXPECT_EQ(Give(client, 2), 2) << "it leaves without being saved";
}

TEST(ClientFilesTest, AFullDiskIsToldAndCostsNothing) {
  if (const auto told = SecondProcess::Told()) return PlayOnAFullDisk(*told);
  const Engine::TemporaryFolder home, folder;
  const Servers backend(SettingsWithGifts(folder));
  for (const int64_t gifts : {1, 3}) {
    TestClient client(home, backend);
    ASSERT_EQ(client.LogIn(), "in");
    EXPECT_EQ(Give(client, gifts), gifts);
    if (gifts == 3) break;
    SecondProcess process({home.Path(), backend.RootUrl(), backend.AuthorityFile()});
    EXPECT_TRUE(process.Succeeds());
  }
  EXPECT_EQ(CountAccounts(folder), 1u);
}

// A player with two gifts that the server doesn't know yet.
int64_t LeaveGifts(const Engine::Folder& home, const Servers& backend) {
  TestClient client(home, backend);
  EXPECT_EQ(client.LogIn(), "in");
  for (const int64_t keyTime : {1, 2}) {
    const auto gift = New<GiftRequest<0>>();
    gift->KeyTimeStamp = keyTime;
    client.Get<OrvexNet::SfcCriticalRetry>()->Save(gift);
  }
  return client.Ping();
}

// The path of the file with this name.
std::string FileOf(const Engine::Folder& home, const std::string& name) {
  for (const std::string& path : home.List()) {
    if (path == name || path.ends_with("/" + name)) return path;
  }
  throw std::runtime_error("no such file");
}

TEST(ClientFilesTest, AnAccountOfWhichNothingIsLeftIsMissed) {
  Engine::TemporaryFolder home;
  const Engine::TemporaryFolder folder;
  const Servers backend(SettingsWithGifts(folder));
  for (const bool isLost : {false, true}) {
    TestClient client(home, backend);
    ASSERT_EQ(client.LogIn(), "in");
    EXPECT_EQ(client.Get<OrvexNet::Visitor>()->HasLostAccount(), isLost);
    for (const char* const name : {"Preferences.json", "Visitor-Preferences.json"})
      home.Write(FileOf(home, name), "?");
  }
}

TEST(ClientFilesTest, ADamagedFileCostsNoMoreThanItself) {
  const std::function<std::string(std::string)> DAMAGES[] = {
      [](const std::string&) { return ""; },
      [](const std::string& whole) { return whole.substr(0, whole.size() / 2); },
      [](std::string whole) {
        whole[whole.size() / 2] ^= 1;
        return whole;
      }};
  for (const auto& damage : DAMAGES) {
    for (const bool isPreferences : {false, true}) {
      Engine::TemporaryFolder home;
      const Engine::TemporaryFolder folder;
      const Servers backend(SettingsWithGifts(folder));
      const int64_t account = LeaveGifts(home, backend);
      const std::string file = isPreferences ? FileOf(home, "Preferences.json") : home.List().front();
      home.Write(file, damage(home.Read(file)));
      TestClient client(home, backend);
      ASSERT_EQ(client.LogIn(), "in") << file;
      EXPECT_EQ(client.Ping(), account);
      if (isPreferences) {
        EXPECT_TRUE(home.Has(file + ".damaged"));
      } else {
        EXPECT_EQ(CountGifts(client), 1) << "the other one";
      }
    }
  }
}

}  // namespace
}  // namespace Backend
