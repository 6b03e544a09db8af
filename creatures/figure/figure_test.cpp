#include "creatures/figure/figure.h"

#include <gtest/gtest.h>

#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

namespace Zal {
namespace {

TEST(PortraitsTest, EachSpeciesLooksLikeItself) {
  Engine::World world;
  const DataManagerRequiredData delivered(
      MakeAuthoredUnits(DataFiles(world.Get<Engine::Directories>().Package)));
  DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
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
