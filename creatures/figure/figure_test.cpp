#include "creatures/figure/figure.h"

#include <gtest/gtest.h>

#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/core/contains.h"
#include "engine/files/directories.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

void LoadData(Engine::World& world) {
  const DataManagerRequiredData delivered(
      MakeAuthoredUnits(DataFiles(world.Get<Engine::Directories>().Package)));
  DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
}

TEST(FigureTest, AFarCreatureHasLessThanHalfOfItsCorners) {
  Engine::World world;
  LoadData(world);
  Engine::SceneObject& eye = world.AddObject("Eye");
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.Add<Engine::Camera>();
  const auto species = DataLink<CreatureStaticData>("mossback").Get();
  Engine::SceneObject& model =
      AddFigure(world.AddObject("Creature"), *species, FigureLook::Usual, FigureSight::Far);
  const auto skin = model.GetBelow<Engine::SkinnedRenderer>();
  world.Step(2, 0.1f);
  const size_t fine = skin->Mesh->Vertices.size();
  eye.LocalPosition = {0, 200, -200};
  world.Step(2, 0.1f);
  EXPECT_LT(skin->Mesh->Vertices.size(), fine / 2);
  EXPECT_EQ(skin->Bones.size(), skin->Mesh->BonePlaces.size());
  EXPECT_FALSE(Engine::Contains(skin->Bones, nullptr));
}

TEST(FigureTest, WhoseLooksCameAfterThisVersionIsAShadowHoweverItIsMade) {
  Engine::World world;
  LoadData(world);
  CreatureStaticData species = *DataLink<CreatureStaticData>("mossback").Get();
  EXPECT_TRUE(FigurePlan::Of(species).HasEyes);
  species.CharacterSheetData = {};
  EXPECT_FALSE(FigurePlan::Of(species).HasEyes);
}

TEST(PortraitsTest, EachSpeciesLooksLikeItself) {
  Engine::World world;
  LoadData(world);
  Portraits& portraits = world.Get<Portraits>();
  std::vector<Engine::Ptr<Engine::Texture>> seen;
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    // Bosses are larger ones of a species.
    if (!species->LinkedCollectibleCreature.IsEmpty()) continue;
    const Engine::Ptr<Engine::Texture> portrait = portraits.Of(*species)->Texture;
    EXPECT_EQ(portraits.Of(*species)->Texture, portrait);
    for (const Engine::Ptr<Engine::Texture>& other : seen) {
      int different = 0;
      for (size_t i = 0; i < portrait->Pixels.size(); i++) {
        different += std::abs(portrait->Pixels[i] - other->Pixels[i]) > 24;
      }
      EXPECT_GT(different, portrait->Width * portrait->Height / 20) << guid << " looks like " << other->Name;
    }
    seen.push_back(portrait);
  }
}

}  // namespace
}  // namespace Zal
