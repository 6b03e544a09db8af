#include "base/geo/geo_cell.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>

namespace Orvex {
namespace {

std::string Tokens(std::vector<GeoCell> cells) {
  std::ranges::sort(cells, {}, &GeoCell::Id);
  std::string tokens;
  for (const GeoCell& cell : cells) tokens += (tokens.empty() ? "" : " ") + cell.Token();
  return tokens;
}

// What players have left somewhere is saved under these ids, so none of them may ever change. Another implementation
// has found them.
TEST(GeoCellTest, FindsTheCellsThatEverybodyFinds) {
  constexpr struct {
    GeoCell::Place Place;
    uint64_t Smallest;
    const char* Around;  // its cell of level 13
  } CASES[] = {
      {{48.8584, 2.2945},
       0x47E66FE1F36A36A5,
       "47e66fc4 47e66fdc 47e66fec 47e66ff4 47e66ffc 47e67004 47e6701c 47e67024"},
      {{-33.87, 151.2},
       0x6B12AE39C0A4AB71,
       "6b12ae14 6b12ae1c 6b12ae24 6b12ae2c 6b12ae34 6b12ae44 6b12ae4c 6b12ae6c"},
      {{-54.8, -68.3},
       0xBC4C22DBF839D527,
       "bc4c22c4 bc4c22cc bc4c22d4 bc4c22e4 bc4c22ec bc4c231c bc4c2324 bc4c232c"},
      {{0, 0}, 0x1000000000000001, "05555554 0fffffe4 0ffffffc 1000000c 10000014 1000001c 1aaaaaa4 1aaaaaac"},
      {{66.1, -179.9999},
       0x5755F629FFC37BD3,
       "5755f624 5755f634 5755f63c 5755f7cc 5755f7d4 59fe1d7c 59fe1d84 59fe1d8c"},
      {{0, 180},
       0x6FFFFFFFFFFFFFFF,
       "65555554 6555555c 6fffffe4 6fffffec 6ffffff4 70000004 7000001c 7aaaaaac"},
      {{90, 0},
       0x5000000000000001,
       "45555554 4fffffe4 4ffffffc 5000000c 50000014 5000001c 5aaaaaa4 5aaaaaac"},
      {{-90, 0},
       0xB000000000000001,
       "a5555554 afffffe4 affffffc b000000c b0000014 b000001c baaaaaa4 baaaaaac"},
      {{40.71, 45},
       0x4040515010045411,
       "40405144 4040514c 4040515c 404053e4 404053fc 40405404 404056ac 404056b4"},
      {{35.2643, 45.0001},
       0x3FFFFFFFFFB32A63,
       "15555554 1555555c 3fffffe4 3fffffec 3ffffff4 40000004 4000001c"},
      {{-35.2643, -135.0001},
       0x755555555509D4D9,
       "75555544 7555554c 7555555c 9fffffe4 9ffffffc a0000004 a000000c"}};
  for (const auto& [place, smallest, around] : CASES) {
    const GeoCell cell = GeoCell::At(place);
    EXPECT_EQ(cell.Id(), smallest) << place.Latitude << ' ' << place.Longitude;
    EXPECT_EQ(Tokens(cell.Parent(13).Neighbours(13)), around) << place.Latitude << ' ' << place.Longitude;
  }
}

TEST(GeoCellTest, CellsFillTheEarthWithoutGaps) {
  std::vector<GeoCell> all;
  GeoCell cell = GeoCell::At({0, 0}).Parent(4);
  do {
    all.push_back(cell);
    EXPECT_EQ(GeoCell::At(cell.Centre()).Parent(4), cell);
    EXPECT_EQ(GeoCell::FromToken(cell.Token()), cell);
    for (const GeoCell& neighbour : cell.Neighbours(4)) {
      const std::vector<GeoCell> around = neighbour.Neighbours(4);
      EXPECT_EQ(std::ranges::count(around, cell), 1) << neighbour.Token() << ' ' << cell.Token();
    }
    for (const GeoCell::Place& corner : cell.Corners()) EXPECT_NEAR(cell.AngleToEdge(corner), 0, 1e-15);
    cell = cell.Next();
  } while (cell != all.front());
  EXPECT_EQ(all.size(), 6u << 2 * 4);
  EXPECT_EQ(Tokens(GeoCell::Merge(all)), "1 3 5 7 9 b") << "the sides of the cube";
  all = GeoCell::At({0, 0}).Parent(3).Within(5);
  all.erase(all.begin() + 6);
  all.push_back(all.front().Parent(4));
  EXPECT_EQ(GeoCell::Merge(all).size(), 3u + 3u) << "three quarters, and three quarters of the last one";
}

TEST(GeoCellTest, KnowsWhatIsNoCell) {
  for (const char* token : {"", "X", "no cell", "-1", "0x1", "f", "89c25a31c0a4ab711"})
    EXPECT_EQ(GeoCell::FromToken(token).Id(), 0u) << token;
  for (const uint64_t id : {uint64_t(0), uint64_t(2), uint64_t(7) << 61 | 1}) {
    const GeoCell none(id);
    EXPECT_EQ(none.Level(), -1);
    EXPECT_EQ(none.Parent(3), none);
    EXPECT_TRUE(none.Neighbours(3).empty());
    EXPECT_EQ(none.Centre().Latitude, 0);
  }
  EXPECT_TRUE(GeoCell::At({NAN, INFINITY}).IsValid()) << "somewhere, but it goes on";
}

}  // namespace
}  // namespace Orvex
