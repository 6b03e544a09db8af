#include "content/bundles/create_mock_manifest.h"

#include <gtest/gtest.h>

#include "engine/core/error.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"

namespace Zal {
namespace {

class LocalManifestTest : public testing::Test {
 protected:
  Orvex::ServerManifest Read(const std::string& json) {
    Engine::WriteFileAtomically(_folder.PathOf("default-Manifest.json"), json);
    return CreateMockManifest::Create(_folder.Path());
  }
  const Engine::TemporaryFolder _folder;
};

TEST_F(LocalManifestTest, ListsTheBundlesOfAFolder) {
  EXPECT_TRUE(CreateMockManifest::Create(_folder.Path()).Assets.empty());
  Engine::WriteFileAtomically(_folder.PathOf("manifest.json"), "unused beside the other one");
  const auto manifest = Read(R"({"Version": 2, "Entries": {
      "arena": {"Checksum": "0aFF", "Metadata": "tag=start;size=1024"}, "map": {"Checksum": "", "Metadata": "a=b"}}})");
  ASSERT_EQ(manifest.Assets.size(), 2u);
  const Orvex::ServerManifestEntry& arena = manifest.Assets.at("arena");
  EXPECT_EQ(arena.URL, _folder.Path() + "/arena");
  EXPECT_EQ(arena.Hash, (std::vector<uint8_t>{0x0a, 0xff}));
  EXPECT_EQ(arena.Size, 1024);
  EXPECT_EQ(arena.Metadata.size(), 2u);
  EXPECT_EQ(manifest.Assets.at("map").Size, 0);
}

TEST_F(LocalManifestTest, DamagedListsAreRefused) {
  for (const char* bundle :
       {R"({"Metadata": "a=b"})", R"({"Checksum": "00", "Metadata": "a=b;"})",
        R"({"Checksum": "00", "Metadata": "a=b;a=c"})", R"({"Checksum": "0", "Metadata": "a=b"})",
        R"({"Checksum": "00", "Metadata": "size=large"})"}) {
    EXPECT_THROW(Read(R"({"Entries": {"arena": )" + std::string(bundle) + "}}"), Engine::FormatError)
        << bundle;
  }
  EXPECT_THROW(Read("{}"), Engine::FormatError);
}

}  // namespace
}  // namespace Zal
