#include "engine/assets/bundles.h"
#include "engine/assets/image_decoder.h"
#include "engine/assets/text_asset.h"
#include "engine/audio/audio_source.h"
#include "engine/core/contains.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/template.h"
#include "engine/tasks/repeat_until.h"
#include "engine/web/test_server.h"

namespace Engine {
namespace {

using testing::ElementsAre;

class Plate : public Component {
 public:
  void Describe(Fields& fields) override { fields("_lid", Lid); }
  Ref<SceneObject> Lid;
};

BundleContent Sample() {
  return {.Assets = {{"Sprite", "icon", {.Width = 64, .Height = 32}},
                     {"TextAsset", "terms", {.Content = std::string("a\0b", 3)}},
                     {"SceneObject", "plate"}},
          .Scenes = {{"Lab", {"plate", "table"}}}};
}

class AssetsTest : public testing::Test {
 protected:
  template <class T>
  const T& Finish(const Load<T>& load) {
    EXPECT_FALSE(load.IsDone()) << "results come in a later frame";
    EXPECT_TRUE(RepeatUntil([&] { return load.IsDone(); }, [this] { _world.Step(); }));
    return load.Result();
  }

  World _world;
  AssetCatalogue& _catalogue = _world.Get<AssetCatalogue>();
  Bundles& _bundles = _world.Get<Bundles>();
};

TEST_F(AssetsTest, AnythingCanBeMadeFromItsName) {
  EXPECT_GT(_catalogue.Make<Sprite>("shop_icon")->Piece.Width, 0);
  EXPECT_GT(_catalogue.Make<Texture>("Loading_Background")->Height, 1000);
  EXPECT_GT(_catalogue.Make<AudioClip>("Music_Map")->Length, _catalogue.Make<AudioClip>("click")->Length);
  const Ref<Plate> plate = _catalogue.Make<Plate>("plate");
  EXPECT_EQ(plate->Lid->Path(), "plate/_lid");
  EXPECT_EQ(_catalogue.Make<SceneObject>("plate").Get(), &plate->Owner());

  EXPECT_EQ(_catalogue.FindText("no-such-text"), nullptr);
  EXPECT_THROW(_catalogue.FindText("../../README"), ArgumentError);
}

TEST(BundleFileTest, WhatIsDamagedIsRefused) {
  const std::string bytes = WriteBundle(Sample());
  ASSERT_TRUE(ReadBundle(bytes));
  EXPECT_EQ(ReadBundle(bytes)->Assets[1].Facts.Content.size(), 3u);
  for (size_t length = 0; length < bytes.size(); length++) EXPECT_FALSE(ReadBundle(bytes.substr(0, length)));
  EXPECT_FALSE(ReadBundle(bytes + "x"));
  for (const AssetFacts& facts :
       {AssetFacts{.Width = 1 << 30}, AssetFacts{.Height = -1}, AssetFacts{.Seconds = NAN}}) {
    EXPECT_FALSE(ReadBundle(WriteBundle({.Assets = {{"Texture", "huge", facts}}})));
  }
  std::string countless = bytes;
  countless.replace(16, 4, "\xff\xff\xff\xff");
  EXPECT_FALSE(ReadBundle(countless));
}

TEST_F(AssetsTest, ABundleGivesItsAssetsUntilItIsUnloaded) {
  const std::string path = _world.Get<Directories>().Persistent.PathOf("lab.ab");
  WriteFileAtomically(path, "head" + WriteBundle(Sample()));
  const LoadedBundle loaded = Finish(_bundles.LoadFile(path, 0, 4));
  ASSERT_TRUE(loaded.Bundle) << loaded.Error;
  Bundle& lab = *loaded.Bundle;
  EXPECT_EQ(lab.Name(), "lab");

  Ptr<Sprite> icon = lab.LoadNow<Sprite>("icon");
  EXPECT_EQ(icon->Piece.Height, 32);
  EXPECT_EQ(Finish(LoadLater(loaded.Bundle, "icon", AssetType::Of<Sprite>())).As<Sprite>(), icon);
  EXPECT_EQ(lab.LoadNow<TextAsset>("terms")->Text.size(), 3u);
  EXPECT_FALSE(lab.LoadNow<Sprite>("terms")) << "another type";
  EXPECT_FALSE(Finish(LoadLater(loaded.Bundle, "missing", AssetType::Of<Sprite>())));

  EXPECT_EQ(Finish(_bundles.UnloadUnusedAssets()), 1u) << "nobody holds the text";
  EXPECT_EQ(lab.LoadNow<Sprite>("icon"), icon);

  _world.Scenes.Load(lab.SceneNames().front(), LoadMode::Single).Forget();
  _world.Step();
  std::string roots;
  for (const SceneObject* root : _world.Scenes.Active().Roots()) {
    if (root->IsActive()) roots += root->Name() + " ";
  }
  EXPECT_EQ(roots, "plate table ");

  lab.Unload();
  EXPECT_FALSE(lab.LoadNow<Sprite>("icon"));
  EXPECT_FALSE(_world.Scenes.IsDefined("Lab"));
}

TEST_F(AssetsTest, ADownloadIsCheckedAndKeptInItsVersion) {
  const std::string good = WriteBundle({.GivesAnyAsset = true});
  int requests = 0;
  TestServer server([&](int socket) {
    const std::string request = TestServer::ReceiveRequest(socket);
    requests++;
    const bool isThere = !Contains(request, "missing");
    const bool isBundle = !Contains(request, "picture");
    TestServer::Respond(socket,
                        isThere ? "200 OK\r\nConnection: close" : "404 Not Found\r\nConnection: close",
                        isBundle ? good : "no bundle");
  });
  const std::string root = "http://" + server.Address() + "/";
  const BundleVersion first{{1, 2, 3, 4}}, second{{1, 2, 3, 5}};
  const auto fetch = [&](const std::string& file, const BundleVersion& version, uint32_t checksum = 0) {
    const BundleAddress address{root + file, version, checksum};
    const LoadedBundle downloaded = Finish(_bundles.Download(address));
    return downloaded.Error.empty() ? Finish(_bundles.LoadCached(address)) : downloaded;
  };

  EXPECT_TRUE(fetch("art/map.ab?x=/1.2", first, ChecksumOf(good)).Bundle->LoadNow<Sprite>("anything"));
  EXPECT_EQ(_bundles.Cache.Size(), good.size());
  WriteFileAtomically(_bundles.Cache.PathOf("map", first), "damaged");
  EXPECT_NE(Finish(_bundles.LoadCached({root + "map.ab", first, ChecksumOf(good)})).Error, "");
  EXPECT_FALSE(_bundles.Cache.Has("map", first));
  EXPECT_TRUE(fetch("map.ab", first, ChecksumOf(good)).Bundle);
  EXPECT_TRUE(fetch("map.ab", second).Bundle);
  EXPECT_EQ(requests, 3);

  EXPECT_EQ(fetch("missing.ab", first).Error, "HTTP/1.1 404 Not Found");
  EXPECT_NE(fetch("other.ab", first, ChecksumOf(good) + 1).Error, "");
  EXPECT_NE(fetch("picture.ab", first).Error, "");
  for (const char* outside : {"", "..", "...", "a/..ab"})
    EXPECT_FALSE(fetch(outside, first).Bundle) << outside;
  EXPECT_THAT(_bundles.Cache.Names(), ElementsAre("map"));

  _bundles.Cache.ClearOthers("map", second);
  EXPECT_FALSE(_bundles.Cache.Has("map", first));
  EXPECT_TRUE(_bundles.Cache.Has("map", second));
  for (const char* outside : {"", ".", "..", "../..", "map/../.."}) {
    EXPECT_THROW(_bundles.Cache.Clear(outside), ArgumentError) << outside;
  }
  _bundles.Cache.Clear("map");
  EXPECT_EQ(_bundles.Cache.Size(), 0u);
}

// Operators may put up another version under the same address while the old one comes.
TEST_F(AssetsTest, ADownloadGoesOnWithAnotherVersion) {
  const std::string old = WriteBundle({.Assets = {{"TextAsset", "old", {}}}});
  const std::string latest = WriteBundle({.Assets = {{"TextAsset", "latest", {}}}});
  std::atomic<int> requests = 0;
  TestServer server([&](int socket) {
    TestServer::ReceiveRequest(socket);
    requests++;
    TestServer::Respond(socket, "200 OK\r\nConnection: close", latest);
  });
  const std::string url = "http://" + server.Address() + "/map.ab";
  const BundleAddress listed{url, {{1}}, ChecksumOf(old)}, listedLater{url, {{2}}, ChecksumOf(latest)};
  const auto find = [&] { return std::optional(requests == 0 ? listed : listedLater); };
  EXPECT_EQ(Finish(_bundles.Download(find)).Error, "");
  EXPECT_TRUE(_bundles.Cache.Has("map", listedLater.Version));
  EXPECT_EQ(requests, 2);
}

TEST_F(AssetsTest, ADownloadGoesOnUntilItIsThere) {
  _bundles.LongestSilenceSeconds = 1;
  const std::string whole =
      WriteBundle({.Assets = {{"TextAsset", "long", {.Content = std::string(1000, 'x')}}}});
  enum class Answer { Whole, Half, None, Silence, Busy, Missing };
  // What the server does, one connection after the other, and how many bytes it sends in all.
  const struct {
    std::vector<Answer> Answers;
    size_t Kept;  // by an earlier start
    bool KnowsRanges;
    size_t Sent;
  } cases[] = {{{Answer::Half, Answer::None, Answer::None, Answer::Busy, Answer::Missing, Answer::Whole},
                0,
                true,
                whole.size()},
               {{Answer::Silence, Answer::Whole}, 0, true, whole.size()},
               {{Answer::Half, Answer::Whole, Answer::Whole}, 0, false, 500 + 2 * whole.size()},
               {{Answer::Whole}, 300, true, whole.size() - 300},
               {{Answer::Whole}, whole.size(), true, 0}};
  for (const auto& one : cases) {
    SCOPED_TRACE(&one - cases);
    const auto& [answers, kept, knowsRanges, expected] = one;
    size_t connections = 0, sent = 0;
    TestServer server([&, &answers = answers, knowsRanges = knowsRanges](int socket) {
      const std::string request = TestServer::ReceiveRequest(socket);
      const Answer answer = answers.at(connections++);
      if (answer == Answer::Silence) TestServer::ReceiveRequest(socket);
      if (answer == Answer::Busy) TestServer::Respond(socket, "503 Busy", "later");
      if (answer == Answer::Missing) TestServer::Respond(socket, "404 Not Found", "it is being put up");
      if (answer > Answer::Half) return;
      const size_t range = request.find("bytes=");
      const size_t start = range == request.npos || !knowsRanges ? 0 : std::stoul(request.substr(range + 6));
      if (start == whole.size()) return TestServer::Respond(socket, "416 Range Not Satisfiable", "");
      const std::string_view rest = std::string_view(whole).substr(start);
      const std::string size = std::to_string(whole.size());
      TestServer::Send(socket, start > 0
                                   ? "HTTP/1.1 206 Part\r\nContent-Range: bytes " + std::to_string(start) +
                                         "-" + std::to_string(whole.size() - 1) + "/" + size
                                   : "HTTP/1.1 200 OK");
      TestServer::Send(socket, "\r\nContent-Length: " + std::to_string(rest.size()) + "\r\n\r\n");
      const std::string_view piece = answer == Answer::Half ? rest.substr(0, 500) : rest;
      TestServer::Send(socket, piece);
      sent += piece.size();
    });
    const BundleAddress address{"http://" + server.Address() + "/long.ab", {}, ChecksumOf(whole)};
    if (kept > 0) WriteFileAtomically(_bundles.Cache.PathOfPart("long", {}), whole.substr(0, kept));
    EXPECT_EQ(Finish(_bundles.Download(address)).Error, "");
    EXPECT_EQ(connections, answers.size());
    EXPECT_EQ(sent, expected);
    EXPECT_TRUE(Finish(_bundles.LoadCached(address)).Bundle);
    _bundles.Cache.Clear();
  }
}

// Photographs aren't exact.
auto Near(int value) { return testing::AllOf(testing::Ge(value - 4), testing::Le(value + 4)); }

TEST(ImageDecoderTest, PicturesAreReadUnlessTheyAreDamaged) {
  // One blue pixel.
  const std::string_view png(
      "\211\120\116\107\015\012\032\012\000\000\000\015\111\110\104\122\000\000\000\001\000\000"
      "\000\001\010\002\000\000\000\220\167\123\336\000\000\000\014\111\104\101\124\170\234\143"
      "\140\140\370\017\000\001\003\001\000\010\211\302\354\000\000\000\000\111\105\116\104\256"
      "\102\140\202",
      69);
  const Ptr<Texture> pixel = DecodeImage("pixel", png);
  ASSERT_TRUE(pixel);
  EXPECT_THAT(pixel->Pixels, ElementsAre(0, 0, 255, 255));
  for (size_t length = 0; length < 50; length += 7) {  // up to the middle of the pixels
    EXPECT_FALSE(DecodeImage("pixel", png.substr(0, length))) << length;
  }
  // One light grey pixel.
  const std::string_view jpeg(
      "\377\330\377\333\000\103\000\020\013\014\016\014\012\020\016\015\016\022\021\020"
      "\023\030\050\032\030\026\026\030\061\043\045\035\050\072\063\075\074\071\063\070"
      "\067\100\110\134\116\100\104\127\105\067\070\120\155\121\127\137\142\147\150\147"
      "\076\115\161\171\160\144\170\134\145\147\143\377\300\000\013\010\000\001\000\001"
      "\001\001\021\000\377\304\000\024\000\001\000\000\000\000\000\000\000\000\000\000"
      "\000\000\000\000\000\006\377\304\000\024\020\001\000\000\000\000\000\000\000\000"
      "\000\000\000\000\000\000\000\000\377\332\000\010\001\001\000\000\077\000\110\377"
      "\331",
      141);
  const Ptr<Texture> photograph = DecodeImage("photograph", jpeg);
  ASSERT_TRUE(photograph);
  EXPECT_THAT(photograph->Pixels, ElementsAre(Near(200), Near(200), Near(200), 255));
  for (size_t length = 0; length < jpeg.size() - 3; length += 9) {
    EXPECT_FALSE(DecodeImage("photograph", jpeg.substr(0, length))) << length;
  }
}

TEST(ImageDecoderTest, APvrContainerIsReadInEitherByteOrder) {
  const auto headerOf = [](bool isLittleEndian, uint32_t metadata) {
    std::string file;
    for (const uint32_t value : {0x03525650u, 0u, 0u, 0u, 0u, 0u, 1u, 2u, 1u, 1u, 1u, 1u, metadata}) {
      for (int i = 0; i < 4; i++) file += char(value >> 8 * (isLittleEndian ? i : 3 - i));
    }
    return file;
  };
  const auto make = [&](bool isLittleEndian, uint32_t metadata) {
    return headerOf(isLittleEndian, metadata) + std::string(metadata, 'm') + "redAblue";
  };
  for (const std::string& file : {make(true, 0), make(false, 16)}) {
    const Ptr<Texture> picture = DecodeImage("picture", file);
    ASSERT_TRUE(picture);
    EXPECT_EQ(std::pair(picture->Width, picture->Height), std::pair(2, 1));
    EXPECT_EQ(std::string(picture->Pixels.begin(), picture->Pixels.end()), "redAblue");
    for (size_t length = 0; length < file.size(); length += 5)
      EXPECT_FALSE(DecodeImage("picture", file.substr(0, length))) << length;
  }
  EXPECT_FALSE(DecodeImage("picture", headerOf(true, 0xFFFFFFF0) + "redAblue")) << "it lies about its size";
}

}  // namespace
}  // namespace Engine
