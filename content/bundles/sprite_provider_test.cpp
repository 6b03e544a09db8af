#include "content/bundles/sprite_provider.h"

#include <gtest/gtest.h>

#include "content/bundles/asset_bundle_manager.h"
#include "engine/assets/bundle_file.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"

namespace Zal {
namespace {

TEST(SpriteProviderTest, LoadsASpriteOnceForAllWhoAsk) {
  Engine::World world;
  const Engine::TemporaryFolder package;
  Engine::BundleContent content;
  content.GivesAnyAsset = true;
  Engine::WriteFileAtomically(package.PathOf("bundles/icons"), Engine::WriteBundle(content));
  world.Set(std::make_shared<Engine::Directories>(
      Engine::Directories::Below(package.Path(), Engine::Folder(package.PathOf("home")))));
  world.AddObject("bundles").Add<AssetBundleManager>();

  SpriteProvider provider;
  std::vector<Engine::Ptr<Engine::Sprite>> sprites;
  const auto keep = [&](const Engine::Ptr<Engine::Sprite>& sprite) { sprites.push_back(sprite); };
  provider.GetSprite(std::nullopt, keep);
  ASSERT_EQ(sprites.size(), 1u);
  const AssetIdentifier icon("icons", "Lock.png");
  provider.GetSprite(icon, keep);
  provider.GetSprite(icon, keep);
  ASSERT_TRUE(Engine::RepeatUntil([&] { return sprites.size() == 3; }, [&] { world.Step(); }));
  provider.GetSprite(icon, keep);
  ASSERT_EQ(sprites.size(), 4u);
  EXPECT_TRUE(sprites[1]);
  EXPECT_EQ(sprites[1], sprites[3]);
}

}  // namespace
}  // namespace Zal
