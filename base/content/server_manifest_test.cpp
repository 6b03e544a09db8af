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

TEST(ServerManifestTest, RefusesTheWholeListForOneBadEntry) {
  const std::pair<const char*, const char*> cases[] = {
      {"{}", "Root JSON item should be an array."},
      {"[1]", "Expected JSON object in array."},
      {R"([{"url":[]}])", "Expected JSON value in object."},
      {R"([{"size":12}])", "Expected JSON value to be a string."},
      {R"([{"checksum":"abc"}])", "Failed to parse hash \"abc\"."},
      {R"([{"size":"1.5"}])", "\"1.5\" is not the size of a file."},
      {R"([{"filename":"a"},{"filename":"A"}])", "The manifest lists \"A\" twice."}};
  for (const auto& [json, complaint] : cases) {
    try {
      ServerManifest::Load(json);
      ADD_FAILURE() << json;
    } catch (const Engine::Error& error) {
      EXPECT_STREQ(error.what(), complaint);
    }
  }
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
