#include "map/town/town.h"

#include <gmock/gmock.h>

#include "map/town/extruder.h"

namespace Zal {

using Engine::Vector3;

TEST(TownTest, IsTheSameForEverybody) {
  const MapTile tile{131'010, 87'170, Town::ZOOM};
  const auto first = Town::Build(tile, 95, TownColours::DAY),
             second = Town::Build(tile, 95, TownColours::NIGHT);
  EXPECT_EQ(first->Vertices, second->Vertices);
  int kinds[3] = {};
  for (int x = 0; x < 1000; x++) kinds[int(Town::KindOf({x, 5, Town::ZOOM}))]++;
  EXPECT_GT(kinds[int(TownBlock::Houses)], 600);
  EXPECT_GT(kinds[int(TownBlock::Park)], 80);
  EXPECT_GT(kinds[int(TownBlock::Pond)], 20);
}

TEST(TownTest, BlocksMeetWithoutSeams) {
  const auto corners = [](int x, int y) {
    const auto mesh = Town::Build({x, y, Town::ZOOM}, 100, TownColours::DAY);
    return std::vector<Vector3>(mesh->Vertices.begin(), mesh->Vertices.begin() + 4);
  };
  // The ground comes first: south-west, south-east, north-east, north-west.
  const auto here = corners(1000, 500), east = corners(1001, 500), north = corners(1000, 499);
  EXPECT_LT((here[1] - east[0] - Vector3(100, 0, 0)).Length(), 1e-3f);
  EXPECT_LT((here[2] - east[3] - Vector3(100, 0, 0)).Length(), 1e-3f);
  EXPECT_LT((here[3] - north[0] - Vector3(0, 0, 100)).Length(), 1e-3f);
  // Around the earth, too.
  const auto last = corners((1 << Town::ZOOM) - 1, 500), first = corners(0, 500);
  EXPECT_LT((last[1] - first[0] - Vector3(100, 0, 0)).Length(), 1e-3f);
}

TEST(TownTest, HousesMakeRoomForACloseUpAndTheOthersStay) {
  const Clearing clearing{{50, 40, -30}, {50, 0, 50}, 20};
  int changed = 0;
  for (int x = 0; x < 20; x++) {
    const MapTile tile{131'000 + x, 87'170, Town::ZOOM};
    const auto all = Town::Build(tile, 100, TownColours::DAY)->Vertices;
    const auto left = Town::Build(tile, 100, TownColours::DAY, clearing)->Vertices;
    changed += left.size() < all.size();
    size_t next = 0;
    for (const Vector3& corner : left) {
      while (next < all.size() && all[next] != corner) next++;
      ASSERT_LT(next, all.size()) << "something looks otherwise in block " << x;
    }
  }
  EXPECT_GT(changed, 12);
}

TEST(ExtruderTest, LaysAStripAroundAnOutline) {
  const auto square = Extruder::AddBuildingBorder({{0, 0, 0}, {4, 0, 0}, {4, 0, 4}, {0, 0, 4}, {0, 0, 0}});
  ASSERT_EQ(square.size(), 4);
  EXPECT_LT((square[0][0] - Vector3(-1, 0, -1)).Length(), 1e-4f);
  EXPECT_LT((square[2][0] - Vector3(5, 0, 5)).Length(), 1e-4f);
  EXPECT_LT((square[3][1] - square[0][0]).Length(), 1e-4f) << "it is closed";
  EXPECT_EQ(Extruder::AddBuildingBorder({{0, 0, 0}, {4, 0, 0}}).size(), 1);
  EXPECT_TRUE(Extruder::AddBuildingBorder({{0, 0, 0}}).empty());
}

}  // namespace Zal
