#include "base/content/server_manifest.h"

#include <gtest/gtest.h>

#include "engine/core/error.h"

namespace Orvex {
namespace {

using Pairs = std::map<std::string, std::string>;

TEST(ServerManifestTest, ListsFilesByTheirNames) {
  const ServerManifest manifest = ServerManifest::Load(
      "\xEF\xBB\xBF"
      R"([{"filename":"Sea","url":"https://example.com/sea","checksum":"0aFF","size":" 12 ","platform_key":"ANDROID",
           "metadata":"crc=7;dependencies=land|sky","unknown":[]}, {"filename":"air"}])");
  ASSERT_EQ(manifest.Assets.size(), 2u);
  EXPECT_EQ(manifest.Assets.begin()->second.PlatformKey, "PCWIN32");
  const ServerManifestEntry& sea = manifest.Assets.at("sea");
  EXPECT_EQ(sea.Hash, (std::vector<uint8_t>{0x0A, 0xFF}));
  EXPECT_EQ(sea.Size, 12);
  EXPECT_EQ(sea.Metadata, (Pairs{{"crc", "7"}, {"dependencies", "land|sky"}}));
  EXPECT_TRUE(ServerManifest::Load("[]").Assets.empty());
}

TEST(ServerManifestTest, AnOddEntryCostsItselfAlone) {
  for (const std::string odd : {"1", R"({"filename":"odd","url":[]})", R"({"filename":"odd","size":12})",
                                R"({"filename":"odd","checksum":"abc"})",
                                R"({"filename":"odd","size":"1.5"})", R"({"filename":"AIR"})"}) {
    const ServerManifest manifest =
        ServerManifest::Load(R"([{"filename":"air","size":"3"},)" + odd + R"(,{"filename":"sea"}])");
    EXPECT_EQ(manifest.Assets.size(), 2u) << odd;
    EXPECT_EQ(manifest.Assets.at("air").Size, 3) << odd;
  }
  EXPECT_THROW(ServerManifest::Load("{}"), Engine::InvalidOperation);
}

TEST(MetadataHelperTest, SplitsPairsAtTheirFirstUnescapedSigns) {
  const std::pair<const char*, Pairs> cases[] = {{"*", {}},
                                                 {"", {}},
                                                 {"=x;key", {{"key", ""}}},
                                                 {"a=1;a=2=3", {{"a", "2=3"}}},
                                                 {R"(a\=b=c\;d\\;e=\)", {{"a=b", "c;d\\"}, {"e", ""}}}};
  for (const auto& [text, pairs] : cases)
    EXPECT_EQ(MetadataHelper::ConvertStringToUntyped(text), pairs) << text;
}

}  // namespace
}  // namespace Orvex
