#include "content/bundles/asset_load_chain.h"

#include <gtest/gtest.h>

#include "content/bundles/asset_references.h"
#include "data/framework/memory_data.h"
#include "engine/assets/bundle_file.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"
#include "engine/rendering/sprite.h"
#include "engine/tasks/repeat_until.h"

namespace Zal {
namespace {

using Engine::Asset;
using Engine::LoadMode;
using Engine::Sprite;

struct Screen : Engine::Component {};

class AssetLoadChainTest : public testing::Test {
 protected:
  AssetLoadChainTest() {
    Engine::BundleContent content;
    content.GivesAnyAsset = true;
    Engine::WriteFileAtomically(_package.PathOf("bundles/icons"), Engine::WriteBundle(content));
    Engine::WriteFileAtomically(_package.PathOf("bundles/bundle"), Engine::WriteBundle(content));
    _world.Set(std::make_shared<Engine::Directories>(
        Engine::Directories::Below(_package.Path(), Engine::Folder(_package.PathOf("home")))));
    _world.AddObject("bundles").Add<AssetBundleManager>();
    _world.Scenes.Define("Arena", [](Engine::Scene&) {});
  }
  AssetLoadChain::Chain NewChain() {
    return AssetLoadChain::Create()
        ->WhenContextLoaded([this](const auto& context) {
          _context = context;
          _told += context ? "context " : "none ";
        })
        ->AddAssetId<Sprite>(AssetIdentifier("icons", "Lock.png"), TellAsset())
        ->AddAssetId<Sprite>(std::nullopt, TellAsset())
        ->AddScene("Arena", LoadMode::Additive, TellScene())
        ->AddScene("Nowhere", LoadMode::Additive, TellScene())
        ->AddAssetIdDelegate<Sprite>(
            [](const auto& context) {
              return context ? std::optional(AssetIdentifier("icons", "Key.png")) : std::nullopt;
            },
            TellAsset());
  }
  AssetLoadChain::OnAssetLoaded TellAsset() {
    return [this](const Asset& asset, const std::string& name) {
      EXPECT_EQ(bool(asset), !name.empty());
      _told += name + "; ";
    };
  }
  AssetLoadChain::OnSceneLoaded TellScene() {
    return [this](bool success, const std::string& name) { _told += success ? name + "; " : "failed; "; };
  }
  template <class Condition>
  bool StepUntil(const Condition& isOver) {
    return Engine::RepeatUntil(isOver, [this] { _world.Step(); });
  }
  void StepUntilTold(const std::string& told) {
    StepUntil([&] { return _told.size() >= told.size(); });
    EXPECT_EQ(_told, told);
  }

  const Engine::TemporaryFolder _package;
  Engine::World _world;
  AssetBundleContext::Context _context;
  std::string _told;
};

TEST_F(AssetLoadChainTest, LoadsItsItemsInOrderWhateverFails) {
  const auto chain = NewChain()->SetAssetBundleContext("icons")->Run();
  EXPECT_THROW(chain->AddScene("Arena", LoadMode::Single, nullptr), Engine::InvalidOperation);
  EXPECT_THROW(chain->Run(), Engine::InvalidOperation);
  StepUntilTold("context Lock.png; ; Arena; failed; Key.png; ");
  EXPECT_FALSE(_context->Busy);
}

TEST_F(AssetLoadChainTest, PushesNoContextForBundlesThatAreLoaded) {
  AssetBundleManager::Instance().LoadBundleAsync("icons", nullptr);
  StepUntil([] { return AssetBundleManager::Instance().IsSingleBundleDownloaded("icons"); });
  AssetLoadChain::Create()
      ->SetAssetBundleContext("icons")
      ->ChallengeBundleAlreadyLoaded(true)
      ->WhenContextLoaded([this](const auto& context) { _told = context ? "context" : "none"; })
      ->Run();
  EXPECT_EQ(_told, "none");
}

TEST_F(AssetLoadChainTest, LinksLeadToTheirContent) {
  MemoryData data;
  data.AddAsset("lock", "Lock.png");
  const ImageLink lock("lock");
  EXPECT_FALSE(GetObjectSync(lock));  // "bundle" isn't loaded
  const auto loaded = GetObject(lock);
  PushIfBundleNotLoaded<Sprite>(_world.AddObject("Screen").Add<Screen>(),
                                AssetIdentifier("bundle", "Key.png"), TellAsset(), false);
  StepUntilTold("Key.png; ");
  ASSERT_TRUE(StepUntil([&] { return loaded.IsDone(); }) && loaded.Result());
  EXPECT_EQ(loaded.Result(), GetObjectSync(lock));
  EXPECT_EQ(SpriteReference{"lock"}.Get(), loaded.Result());
  EXPECT_FALSE(GetObject(ImageLink()).Result());
}

TEST_F(AssetLoadChainTest, EndsQuietlyWithItsOwner) {
  Screen& screen = _world.AddObject("Screen").Add<Screen>();
  NewChain()->BindToComponent(screen)->Run();
  EXPECT_EQ(_told, "none ");
  NewChain()->BindToComponent(screen)->SetAssetBundleContext("icons")->Run();
  EXPECT_EQ(AssetBundleContext::SelectionSet().size(), 1u);
  _world.DestroyNow(screen);
  EXPECT_TRUE(StepUntil([] { return AssetBundleContext::SelectionSet().empty(); }))
      << "nobody else would let go of the bundles";
  _world.Step(5, 0.01f);
  EXPECT_EQ(_told, "none ");
  EXPECT_FALSE(_world.Scenes.Find("Arena"));
}

}  // namespace
}  // namespace Zal
