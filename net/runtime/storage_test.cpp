#include <gmock/gmock.h>

#include "engine/device/device.h"
#include "engine/files/full_disk.h"
#include "engine/scene/world.h"
#include "net/runtime/storage_fixture.h"

namespace OrvexNet {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class DirectoryTest : public testing::Test, protected StorageFixture {};

TEST_F(DirectoryTest, HoldsEntriesAndNothingOutsideOfIt) {
  const FileDirectory directory{Engine::Folder(Folder.PathOf("a"))};
  EXPECT_THAT(directory.Scan(FileType::File), IsEmpty());
  directory.Write("file", "text");
  directory.Open("folder")->Write("inner", "more");
  EXPECT_THAT(directory.Scan(FileType::File), ElementsAre("file"));
  EXPECT_THAT(directory.Scan(FileType::Directory), ElementsAre("folder"));
  EXPECT_NEAR((*directory.GetWriteTime("file") - Orvex::DateTime::UtcNow()).TotalSeconds(), 0, 60);
  EXPECT_FALSE(directory.GetWriteTime("other"));
  for (const std::string& name :
       std::vector<std::string>{"", ".", "..", "folder/inner", "/etc", std::string("a\0b", 3)})
    EXPECT_THROW(directory.Read(name), Engine::ArgumentError) << name;

  const FileDirectory shipped(Engine::Folder(Folder.PathOf("a")), DirectoryAccess::ReadOnly);
  EXPECT_EQ(shipped.Open("folder")->Read("inner"), "more");
  EXPECT_THROW(shipped.Open("folder")->Write("inner", ""), Engine::InvalidOperation);
  EXPECT_THROW(shipped.Remove("file"), Engine::InvalidOperation);
  directory.Remove("folder");
  directory.Remove("folder");
  EXPECT_THAT(directory.Scan(FileType::Directory), IsEmpty());
}

TEST_F(DirectoryTest, TheUsersFoldersFollowTheAccount) {
  int changes = 0;
  ApplicationDirectories->PropertyChanged.Add(
      [&](Orvex::NotifyPropertyChanged&, const std::string&) { changes++; });
  const auto write = [&](PathType type, PathContext context) {
    ApplicationDirectories->Get(type, context)->Write("x", "");
  };
  EXPECT_THROW(write(PathType::UserPersistent, PathContext::Store), Engine::NotSupported);
  Account->Update(Backend::Sorvel1, "12");
  Account->Update(Backend::Sorvel1, "12");
  for (const PathType type : {PathType::UserTemporary, PathType::UserPersistent, PathType::DeviceTemporary,
                              PathType::DevicePersistent}) {
    write(type, PathContext::Cache);
    write(type, PathContext::CriticalRetry);
  }
  EXPECT_THAT(Folder.List("persistent"), ElementsAre("persistent/ONET/12/Cache/x", "persistent/ONET/12/x",
                                                     "persistent/ONET/Cache/x", "persistent/ONET/x"));
  EXPECT_THAT(Folder.List("cache"), ElementsAre("cache/ONET/12/x", "cache/ONET/x"));
  Account->Update(Backend::Sorvel1, "..");
  EXPECT_THROW(write(PathType::UserPersistent, PathContext::Store), Engine::NotSupported);
  EXPECT_EQ(changes, 2);
}

class PreferencesTest : public testing::Test, protected StorageFixture {
 protected:
  Preferences Open(const std::string& name = Preferences::DEFAULT_FILENAME, char key = 'a') {
    return {Directories, name, CipherOf(key)};
  }
  static std::string ErrorOf(const Preferences& preferences) {
    return preferences.LastSaveError() ? Engine::Describe(preferences.LastSaveError()) : "";
  }
  const std::string Path = "persistent/Preferences.json";
};

TEST_F(PreferencesTest, ValuesComeBackAndCantBeRead) {
  Preferences preferences = Open();
  EXPECT_FALSE(preferences.LoadFromDisk());
  preferences.Set("TokenHash", "secret");
  preferences.Set("Number", "12");
  preferences.Set("Nothing", nullptr);
  preferences.SetStructure("List", std::vector<int64_t>{1, INT64_MAX});
  preferences.SaveToDisk();
  EXPECT_EQ(ErrorOf(preferences), "");
  EXPECT_EQ(Folder.Read(Path).substr(0, 4), "ONET");
  EXPECT_THAT(Folder.Read(Path), testing::Not(testing::HasSubstr("secret")));

  const Preferences again = Open();
  EXPECT_EQ(again.Get<std::string>("TokenHash"), "secret");
  EXPECT_EQ(again.Get<int32_t>("Number"), 12);
  EXPECT_EQ(again.Get<std::vector<int64_t>>("List"), (std::vector<int64_t>{1, INT64_MAX}));
  EXPECT_TRUE(again.Exist("Nothing"));
  EXPECT_EQ(again.Get<int32_t>("Nothing"), 0);
  EXPECT_EQ(again.Get<int64_t>("Missing"), 0);
  EXPECT_THROW(again.Get<int32_t>("TokenHash"), Engine::FormatError);
  EXPECT_FALSE(again.TryGet<int32_t>("TokenHash"));
}

TEST_F(PreferencesTest, PlainFilesAreTakenOver) {
  Folder.Write("persistent/cache/of/12.json", R"({"a":1})");
  Preferences preferences = Open("cache/of/12.json");
  EXPECT_EQ(preferences.Get<int32_t>("a"), 1);
  preferences.Reset();
  EXPECT_EQ(Folder.Read("persistent/cache/of/12.json").substr(0, 4), "ONET");

  Preferences plain(Directories, "plain.json", nullptr);
  plain.Reset();
  EXPECT_EQ(Folder.Read("persistent/plain.json"), "{}");
}

TEST_F(PreferencesTest, ADamagedFileIsSetAsideWhenSaving) {
  Preferences preferences = Open();
  preferences.Set("a", 1);
  preferences.SaveToDisk();
  const std::string whole = Folder.Read(Path);
  Damage(Path);
  const std::string damaged = Folder.Read(Path);
  EXPECT_FALSE(preferences.LoadFromDisk());
  EXPECT_FALSE(preferences.Exist("a"));
  preferences.SaveToDisk();
  EXPECT_EQ(ErrorOf(preferences), "");
  EXPECT_EQ(Folder.Read(Path + ".damaged"), damaged);
  EXPECT_TRUE(preferences.LoadFromDisk());

  for (const std::string& content :
       {std::string(), std::string("ONE"), std::string("[1]"), whole.substr(0, 9)}) {
    Folder.Write(Path, content);
    EXPECT_FALSE(preferences.LoadFromDisk()) << content;
  }
  Folder.Write(Path, whole);
  EXPECT_FALSE(Open(Preferences::DEFAULT_FILENAME, 'b').LoadFromDisk()) << "another key";
  EXPECT_TRUE(Open().LoadFromDisk());
}

TEST_F(PreferencesTest, AFullDiskLeavesTheOldFile) {
  Preferences preferences = Open();
  preferences.Set("a", 1);
  preferences.SaveToDisk();
  preferences.Set("a", 2);
  {
    const Engine::FullDisk full;
    preferences.SaveToDisk();
  }
  EXPECT_THAT(ErrorOf(preferences),
              testing::StartsWith("Insufficient space on the device to save preferences."));
  EXPECT_EQ(Open().Get<int32_t>("a"), 1);
  preferences.SaveToDisk();
  EXPECT_EQ(ErrorOf(preferences), "");
  EXPECT_EQ(Open().Get<int32_t>("a"), 2);

  Folder.Write("persistent/file", "");
  Preferences nowhere = Open("file/below");
  nowhere.SaveToDisk();
  EXPECT_THAT(ErrorOf(nowhere), testing::StartsWith("An error occured trying to write preferences."));
}

TEST(HardwareProfilerTest, WantsMoreThanTenMebibytes) {
  Engine::World world;
  const auto hasEnough = [&](uint64_t available) {
    world.Get<Engine::Device>().Storage.FixedSpace = {available, available};
    return HardwareProfiler::DoesHaveEnoughSpace();
  };
  EXPECT_FALSE(hasEnough((11 << 20) - 1));
  EXPECT_TRUE(hasEnough(11 << 20));
  EXPECT_TRUE(hasEnough(uint64_t{1} << 60));
}

}  // namespace
}  // namespace OrvexNet
