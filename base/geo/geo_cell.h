// The cells of the earth, as the S2 geometry defines them: the six sides of a cube around it, each divided into four
// cells, these into four again, and so on. All devices and servers must find the same ones, since creatures are drawn
// from their ids, and what players leave in a cell is saved under its id.
#pragma once
#include <array>
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Orvex {

class GeoCell {
 public:
  struct Place {
    double Latitude = 0, Longitude = 0;  // degrees
  };
  // The sides of the cube are of level 0, and the smallest cells, which are a centimetre wide, of this one.
  static constexpr int32_t SMALLEST = 30;

  // Not every number is a cell's id. What is no cell has the level -1, no neighbours, and no place but 0 N 0 E.
  explicit constexpr GeoCell(uint64_t id) : _id(id) {}
  // The smallest one at the place.
  static GeoCell At(const Place& place);
  // Cells travel as short texts. Any other text gives the id 0, which is no cell.
  static GeoCell FromToken(std::string_view token);
  std::string Token() const;

  constexpr uint64_t Id() const { return _id; }
  constexpr bool operator==(const GeoCell&) const = default;
  constexpr bool IsValid() const { return _id < END && (Mark() & MARKS) != 0; }
  constexpr int32_t Level() const { return IsValid() ? SMALLEST - std::countr_zero(_id) / 2 : -1; }

  // The cell of that level around this one, which is itself when its level is the same or lower.
  constexpr GeoCell Parent(int32_t level) const {
    return level < 0 || level >= Level() ? *this : GeoCell((_id & -MarkOf(level)) | MarkOf(level));
  }
  // One of the four cells that make up this one, from 0 to 3. The smallest cells have none.
  constexpr GeoCell Quarter(int32_t index) const {
    return GeoCell(_id - Mark() + Mark() / 4 * (2 * index + 1));
  }
  // The cells of the level within this one, which is itself when its level is the same or higher.
  std::vector<GeoCell> Within(int32_t level) const;
  // All cells of the level that touch this one from outside, if only at a corner. The level is at least its own.
  std::vector<GeoCell> Neighbours(int32_t level) const;
  // The following one of the same level, and at last the first again. Mostly it is a neighbour.
  constexpr GeoCell Next() const { return GeoCell((_id + 2 * Mark()) % END); }

  Place Centre() const;
  std::array<Place, 4> Corners() const;
  // From a place within the cell to its nearest edge, in radians along the ground.
  double AngleToEdge(const Place& place) const;
  // The same between any two places.
  static double AngleBetween(const Place& from, const Place& to);

  // The same area in as few cells as there can be.
  static std::vector<GeoCell> Merge(std::vector<GeoCell> cells);

 private:
  // An id has three bits for the side, two for the quarter at each level, a 1 that marks their end, and zeros.
  static constexpr uint64_t END = uint64_t(6) << 61;
  static constexpr uint64_t MARKS = 0x1555'5555'5555'5555;
  static constexpr uint64_t MarkOf(int32_t level) { return uint64_t(1) << 2 * (SMALLEST - level); }
  constexpr uint64_t Mark() const { return _id & -_id; }

  uint64_t _id;
};

}  // namespace Orvex
