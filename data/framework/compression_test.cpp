/*
 * Checks the packing of texts for online options: Base64 that is spread over several texts,
 * compression and splitting into pieces, records packed by GUID, and the refusal of damaged
 * pieces. What one call packs is fed to the call that unpacks it, so texts and records are checked
 * by round trips; checksums and keys are compared with fixed results.
 */
#include <gmock/gmock.h>
#include <random>

#include "data/framework/memory_data.h"
#include "data/framework/multi_base64_stream.h"
#include "data/framework/online_option_compression.h"
#include "data/framework/online_option_utils.h"

namespace Zal {
namespace {

using Compression = OnlineOptionCompression;
using Engine::FormatError;
using Texts = std::vector<std::string>;

std::string Decode(Texts texts) {
  MultiBase64Stream stream(std::move(texts));
  std::string decoded;
  // Two bytes at a time are fewer than the three that a Base64 group holds, so the stream has to
  // keep the rest of a group between reads.
  uint8_t buffer[2];
  while (const size_t count = stream.Read(buffer)) decoded.append(reinterpret_cast<char*>(buffer), count);
  return decoded;
}

TEST(Compression, Base64IsReadAcrossTexts) {
  for (const Texts& texts :
       {Texts{"SGVsbG8h"}, {"S", "GVs", "", "bG8h"}, {"SGVs\r\n", " bG8\th"}, {"SGU=", "bGxvIQ=="}}) {
    EXPECT_EQ(Decode(texts), "Hello!");
  }
  EXPECT_EQ(Decode({}), "");
  // An unfinished group, padding in front, a sign outside the alphabet and a letter beyond ASCII.
  for (const Texts& texts : {Texts{"SGV"}, {"=SGVs"}, {"SG-s"}, {"SG\xC3\xA9s"}}) {
    EXPECT_THROW(Decode(texts), FormatError) << texts[0];
  }
}

TEST(Compression, LargeTextsComeBackFromSeveralPieces) {
  std::mt19937 random(1);
  std::string text(300'000, ' ');
  // Random letters hardly compress, so the result is long enough for more than two pieces; the
  // fixed seed keeps it the same in each run.
  for (char& letter : text) letter = static_cast<char>('a' + random() % 26);
  const Texts pieces = Compression::SplitBase64Data(Compression::CompressDataToBase64(text));
  ASSERT_GT(pieces.size(), 2);
  EXPECT_EQ(pieces[0].size(), Compression::EncodedDataChunkSize);
  EXPECT_EQ(Compression::Uncompress(pieces), text);
  EXPECT_EQ(Compression::CompressDataAsJsonObject(""), R"({"data":[]})");
}

TEST(Compression, RecordsArePackedByTheirGuids) {
  MemoryData data;
  data.Add("leaf", New<AssetProperties>())->Path = "L\xC3\xA9on.png";
  const std::vector links{DataLink<AssetProperties>("leaf")};
  const auto packed = OnlineOptionUtils::CreateCompressedDictionary(links);
  EXPECT_EQ(Compression::UncompressDataAndCreate<AssetProperties>(packed.At("leaf"))->Path,
            "L\xC3\xA9on.png");
  EXPECT_THROW(OnlineOptionUtils::CreateCompressedDictionary(std::vector{links[0], links[0]}),
               Engine::InvalidOperation);
}

TEST(Compression, DamagedAndHostileDataIsRefused) {
  const std::string sound = Compression::CompressDataToBase64("a text, a text, a text");
  EXPECT_EQ(Compression::Uncompress({sound}), "a text, a text, a text");
  // Spaces shrink to almost nothing, so what is refused here is the size after unpacking, one byte
  // above the limit.
  const std::string tooLarge =
      Compression::CompressDataToBase64(std::string(Compression::MAX_TEXT_SIZE + 1, ' '));
  for (const Texts& pieces : {Texts{}, {sound.substr(0, 8)}, {"/////w=="}, {tooLarge}}) {
    EXPECT_THROW(Compression::Uncompress(pieces), FormatError);
  }
}

TEST(Compression, ChecksumsAndKeysAreWhatTheServerExpects) {
  EXPECT_EQ(OnlineOptionUtils::GetChecksum(""), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(OnlineOptionUtils::GetChecksum("\xC3\xA9"), "66ddcd97cfdeabb2f6fb8a999b4bc76f");
  // E2 takes the place of a leading DB in capitals and otherwise goes in front, but at 19 letters
  // it replaces the first two, while 18 are kept whole.
  const std::pair<const char*, const char*> keys[] = {{"DB_CREATURE", "E2_CREATURE"},
                                                      {"DB", "E2"},
                                                      {"db_creature", "E2db_creature"},
                                                      {"ABCDEFGHIJKLMNOPQR", "E2ABCDEFGHIJKLMNOPQR"},
                                                      {"ABCDEFGHIJKLMNOPQRS", "E2CDEFGHIJKLMNOPQRS"}};
  for (const auto& [name, key] : keys) EXPECT_EQ(OnlineOptionUtils::GetEncodedKey2(name), key);
}

}  // namespace
}  // namespace Zal
