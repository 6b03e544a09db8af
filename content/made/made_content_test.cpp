#include "content/made/made_content.h"

#include <regex>

#include "content/audio/audio_event.h"
#include "content/bundles/asset_references.h"
#include "content/bundles/sprite_provider.h"
#include "core/logging/log_handler.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/files/directories.h"
#include "engine/interface/text.h"
#include "engine/painter/painter.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/template.h"
#include "engine/tasks/repeat_until.h"

namespace Zal {
namespace {

using Engine::Asset;
using Engine::SceneObject;
using Engine::Sprite;

struct RewardCell : Engine::Component {
  void Describe(Fields& fields) override { fields("_icon", Icon); }
  Engine::Ref<Engine::Text> Icon;
};

class MadeContentTest : public testing::Test {
 protected:
  MadeContentTest() {
    const DataManagerRequiredData delivered(
        MakeAuthoredUnits(DataFiles(_world.Get<Engine::Directories>().Package)));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    AddMadeContent(_world);
    _world.AddObject("bundles").Add<AssetBundleManager>();
    _listeners.Add(LogHandler::OnLogWarning,
                   [this](const std::string&, const std::string& text) { _warnings.push_back(text); });
  }
  template <class T>
  auto Load(const std::string& name) {
    std::optional<Asset> loaded;
    AssetBundleManager::Instance().LoadAssetAsync<T>(
        AssetIdentifier("appcommon", name), [&](const Asset& asset, const std::string&) { loaded = asset; });
    EXPECT_FALSE(loaded) << "assets come in a later frame";
    EXPECT_TRUE(Engine::RepeatUntil([&] { return loaded.has_value(); }, [this] { _world.Step(); }));
    return loaded->As<T>();
  }

  Engine::World _world;
  Engine::Listeners _listeners;
  std::vector<std::string> _warnings;
};

TEST_F(MadeContentTest, GivesWhatCodeHasDefinedUnderItsName) {
  _world.Get<Engine::Templates>().Define<RewardCell>("RewardCell");
  EXPECT_TRUE(Load<SceneObject>("RewardCell.object")->Get<RewardCell>()->Icon);
  EXPECT_TRUE(Load<RewardCell>("Other.object")->Icon) << "a component's own template needs no definition";
  const auto model =
      Load<SceneObject>("mossback_battle.object")->GetBelow<Engine::SkinnedRenderer>(Engine::Search::All);
  EXPECT_GT(model->Mesh->Vertices.size(), 100u);

  EXPECT_FALSE(Load<Sprite>("mossback.png")->Texture->Pixels.empty());
  EXPECT_NE(Load<Sprite>("mossback.png"), Load<Sprite>("noonhorn.png"));
  EXPECT_EQ(Load<Sprite>("Icon_Coin.png")->Name, "Icon_Coin") << "by which it is painted";
  EXPECT_TRUE(Load<AudioEvent>("Sfx_Tap.asset"));
  EXPECT_TRUE(_warnings.empty()) << _warnings.front();
}

TEST_F(MadeContentTest, ASpeciesWithoutLooksHasAFigureEverywhere) {
  const CreatureStaticData unknown;
  for (const CreatureType view : {CreatureType::Radar, CreatureType::Lab, CreatureType::Drone,
                                  CreatureType::Battle, CreatureType::Sanctuary}) {
    const auto model = Load<SceneObject>(unknown.GetCreatureSkinAsset("", view).NameWithinBundle());
    EXPECT_TRUE(model->GetBelow<Engine::SkinnedRenderer>(Engine::Search::All)) << int(view);
  }
  EXPECT_TRUE(_warnings.empty()) << _warnings.front();
}

TEST_F(MadeContentTest, WhatNobodyDefinesIsSaidOnceAndCanBeSeen) {
  for (int i = 0; i < 2; i++) {
    EXPECT_TRUE(Load<SceneObject>("Xyzzy.object")->Get<Engine::MeshRenderer>());
    EXPECT_TRUE(Load<Sprite>("Xyzzy.png"));
    AssetBundleManager::Instance().DeselectAssetBundles({"appcommon"});
  }
  _world.Scenes.Load("Xyzzy", Engine::LoadMode::Single).Forget();
  _world.Step();
  EXPECT_TRUE(_world.Scenes.Find("Xyzzy"));
  EXPECT_EQ(_warnings.size(), 3u);
}

// As records name content: by the name of a file, or by a GUID of the list of assets.
TEST_F(MadeContentTest, LinksLeadToIt) {
  _world.Get<Engine::Templates>().Define<RewardCell>("RewardCell");
  _world.Scenes.Define("Arena", [](Engine::Scene&) {});
  DataManager::Instance().InitializeAssetsDatabase(Load<AssetsDatabaseAsset>("AssetsDatabaseSO.asset"));
  EXPECT_EQ(DataManager::Instance().GetSceneBundleName("Arena"), "scene_arena");

  const auto cell = GetObject(TemplateLink("RewardCell"));
  const auto portrait = GetObject(ImageLink("creaturecard/mossback.png"));
  ASSERT_TRUE(
      Engine::RepeatUntil([&] { return cell.IsDone() && portrait.IsDone(); }, [&] { _world.Step(); }));
  EXPECT_TRUE(cell.Result()->Get<RewardCell>());
  EXPECT_FALSE(portrait.Result()->Texture->Pixels.empty());
  EXPECT_TRUE(GetObjectSync(ImageLink("creaturecard/Icon_Coin.png"))) << "the bundle is loaded";
}

TEST_F(MadeContentTest, PicturesThatTheDataNamesAreKnown) {
  const std::regex picture("\"([^\"]+\\.png)\"");
  const DataFiles files(_world.Get<Engine::Directories>().Package);
  Engine::AssetCatalogue& catalogue = _world.Get<Engine::AssetCatalogue>();
  for (const auto& [guid, _] : files.Database()) {
    const std::string text = files.Read(guid);
    for (std::sregex_iterator found(text.begin(), text.end(), picture), end; found != end; ++found) {
      catalogue.Make<Sprite>(AssetsManager::Instance().GetAssetIdentifier((*found)[1])->NameWithinBundle());
      EXPECT_TRUE(_warnings.empty()) << guid << ": " << std::exchange(_warnings, {}).front();
    }
  }
}

}  // namespace
}  // namespace Zal
