#include "base/geo/geo_cell.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <span>
#include <utility>

namespace Orvex {

namespace {

// A side of the cube is a square with as many of the smallest cells along each edge.
constexpr int64_t EDGE = int64_t(1) << GeoCell::SMALLEST;

template <class Number>
using Vector = std::array<Number, 3>;

struct Axis {
  template <class Number>
  Number Of(const Vector<Number>& point) const {
    return IsReversed ? -point[Index] : point[Index];
  }
  template <class Number>
  void Set(Vector<Number>& point, Number value) const {
    point[Index] = IsReversed ? -value : value;
  }
  size_t Index;  // of x, which leaves the earth at 0 N 0 E, y at 0 N 90 E, or z at the north pole
  bool IsReversed;
};

// Where a side lies, and where its square's two edges lead.
struct Side {
  Axis Out, Right, Up;
};
constexpr Side SIDES[] = {{{0, false}, {1, false}, {2, false}}, {{1, false}, {0, true}, {2, false}},
                          {{2, false}, {0, true}, {1, true}},   {{0, true}, {2, true}, {1, true}},
                          {{1, true}, {2, true}, {0, false}},   {{2, true}, {1, false}, {0, false}}};

// The part of a side that a cell takes, in smallest cells.
struct Square {
  uint64_t Side;
  int64_t Right, Up, Size;
};

// The smallest cells of a side are numbered along a Hilbert curve. It takes the quarters of each square in the order of
// a U upside down: up, to the right, down. In the first quarter that U is mirrored at the diagonal, in the last one at
// the other diagonal, which is the same and a half turn. This is done for three levels at once, as it is needed often.
constexpr int32_t LEVELS = 3;
constexpr uint64_t WIDTH = 1 << LEVELS;
enum Pose : uint8_t { MIRRORED = 1, TURNED = 2, POSES = 4 };
struct Step {
  uint8_t Number, Pose;  // of a cell in a square of eight by eight, and of the U within it
};
constexpr auto STEPS = [] {
  std::array<Step, POSES * WIDTH * WIDTH> steps{};
  for (uint64_t index = 0; index < steps.size(); index++) {
    Step& step = steps[index];
    uint64_t right = index / WIDTH % WIDTH, up = index % WIDTH;
    const auto change = [&](uint64_t by) {
      if (by & MIRRORED) std::swap(right, up);
      if (by & TURNED) right = ~right, up = ~up;
      step.Pose ^= by;
    };
    change(index / WIDTH / WIDTH);
    for (int32_t level = LEVELS - 1; level >= 0; level--) {
      const bool isRight = right >> level & 1, isUp = up >> level & 1;
      step.Number = step.Number << 2 | (isRight ? 3 - isUp : isUp);
      if (!isUp) change(isRight ? MIRRORED | TURNED : MIRRORED);
    }
  }
  return steps;
}();

GeoCell SmallestCell(uint64_t side, uint64_t right, uint64_t up) {
  uint64_t id = side, pose = side % 2 ? MIRRORED : 0;  // so that the curve goes on from side to side
  for (int32_t level = GeoCell::SMALLEST - LEVELS; level >= 0; level -= LEVELS) {
    const Step& step = STEPS[(pose * WIDTH + (right >> level) % WIDTH) * WIDTH + (up >> level) % WIDTH];
    id = id << 2 * LEVELS | step.Number;
    pose = step.Pose;
  }
  return GeoCell(id << 1 | 1);
}

// The same way back.
Square SquareOf(const GeoCell& cell) {
  Square square = {.Side = cell.Id() >> 61, .Right = 0, .Up = 0, .Size = EDGE};
  uint64_t pose = square.Side % 2 ? MIRRORED : 0;
  for (int32_t level = 1; level <= cell.Level(); level++) {
    const uint64_t quarter = cell.Id() >> (2 * (GeoCell::SMALLEST - level) + 1) & 3;
    bool isRight = quarter >= 2, isUp = quarter == 1 || quarter == 2;
    const uint64_t change = isUp ? 0 : isRight ? MIRRORED | TURNED : MIRRORED;
    if (pose & MIRRORED) std::swap(isRight, isUp);
    if (pose & TURNED) isRight = !isRight, isUp = !isUp;
    pose ^= change;
    square.Size /= 2;
    if (isRight) square.Right += square.Size;
    if (isUp) square.Up += square.Size;
  }
  return square;
}

// The side that a point of the cube lies on, or through which a point of the earth is seen from the centre. At the
// cube's edges, the later axis has it.
template <class Number>
uint64_t SideOf(const Vector<Number>& point) {
  size_t longest = std::abs(point[1]) >= std::abs(point[0]) ? 1 : 0;
  if (std::abs(point[2]) >= std::abs(point[longest])) longest = 2;
  return point[longest] < 0 ? longest + 3 : longest;
}

// The smallest cell at a point of a side. What lies beyond an edge is as far behind it on the next side. The point counts
// from the side's middle, in halves of smallest cells.
GeoCell SmallestCellAround(const Side& side, int64_t right, int64_t up) {
  const int64_t beyond = std::max({std::abs(right), std::abs(up), EDGE}) - EDGE;
  Vector<int64_t> point{};
  side.Out.Set(point, EDGE - beyond);
  side.Right.Set(point, std::clamp(right, -EDGE, EDGE));
  side.Up.Set(point, std::clamp(up, -EDGE, EDGE));
  const uint64_t found = SideOf(point);
  return SmallestCell(found, (SIDES[found].Right.Of(point) + EDGE) / 2,
                      (SIDES[found].Up.Of(point) + EDGE) / 2);
}

// Seen from the earth's centre, the cells of a plain grid would be much smaller at a side's edges than in its middle.
// So a side from -1 to 1 has a grid from 0 to 1 that is wider there.
double ToGrid(double onSide) {
  const double onGrid = 0.5 * std::sqrt(1 + 3 * std::abs(onSide));
  return onSide >= 0 ? onGrid : 1 - onGrid;
}
double FromGrid(double onGrid) {
  if (onGrid < 0.5) return -FromGrid(1 - onGrid);
  return (4 * onGrid * onGrid - 1) / 3;
}

constexpr double DEGREE = std::numbers::pi / 180;

Vector<double> ToVector(const GeoCell::Place& place) {
  const double north = place.Latitude * DEGREE, east = place.Longitude * DEGREE;
  return {std::cos(north) * std::cos(east), std::cos(north) * std::sin(east), std::sin(north)};
}

// The place below a point of a side, which is given in smallest cells.
GeoCell::Place ToPlace(uint64_t side, double right, double up) {
  Vector<double> point{};
  SIDES[side].Out.Set(point, 1.0);
  SIDES[side].Right.Set(point, FromGrid(right / EDGE));
  SIDES[side].Up.Set(point, FromGrid(up / EDGE));
  const auto& [x, y, z] = point;
  return {std::atan2(z, std::sqrt(x * x + y * y)) / DEGREE, std::atan2(y, x) / DEGREE};
}

}  // namespace

GeoCell GeoCell::At(const Place& place) {
  const Vector<double> point = ToVector(place);
  const uint64_t side = SideOf(point);
  const auto along = [&](const Axis& axis) {
    const double onSide = axis.Of(point) / SIDES[side].Out.Of(point);
    // On the line between two cells, the even one has it.
    return std::clamp<int64_t>(std::llrint(ToGrid(onSide) * EDGE - 0.5), 0, EDGE - 1);
  };
  return SmallestCell(side, along(SIDES[side].Right), along(SIDES[side].Up));
}

GeoCell GeoCell::FromToken(std::string_view token) {
  constexpr size_t DIGITS = 16;
  uint64_t id = 0;
  const char* const last = token.data() + token.size();
  const auto [end, error] = std::from_chars(token.data(), last, id, 16);
  if (error != std::errc() || end != last || token.size() > DIGITS) return GeoCell(0);
  const GeoCell cell(id << 4 * (DIGITS - token.size()));
  return cell.IsValid() ? cell : GeoCell(0);
}

// The id's hexadecimal digits but for the zeros at its end.
std::string GeoCell::Token() const {
  if (_id == 0) return "X";
  std::string token;
  for (uint64_t rest = _id; rest != 0; rest <<= 4) token += "0123456789abcdef"[rest >> 60];
  return token;
}

std::vector<GeoCell> GeoCell::Within(int32_t level) const {
  if (!IsValid() || level <= Level()) return {*this};
  const uint64_t mark = MarkOf(level), first = _id - Mark() + mark;
  std::vector<GeoCell> cells;
  cells.reserve(Mark() / mark);
  for (uint64_t id = first; id < _id + Mark(); id += 2 * mark) cells.emplace_back(id);
  return cells;
}

std::vector<GeoCell> GeoCell::Neighbours(int32_t level) const {
  if (!IsValid()) return {};
  const Square own = SquareOf(*this);
  level = std::max(level, Level());
  const int64_t size = EDGE >> level;
  const auto isBeyond = [](int64_t at) { return at < 0 || at >= EDGE; };
  std::vector<GeoCell> neighbours;
  neighbours.reserve(static_cast<size_t>(4 * (own.Size / size + 1)));
  for (int64_t right = own.Right - size; right <= own.Right + own.Size; right += size) {
    const bool isBeside = right < own.Right || right == own.Right + own.Size;
    for (int64_t up = own.Up - size; up <= own.Up + own.Size; up += isBeside ? size : own.Size + size) {
      // Only three cells meet at a corner of the cube.
      if (isBeyond(right) && isBeyond(up)) continue;
      neighbours.push_back(
          SmallestCellAround(SIDES[own.Side], 2 * right + size - EDGE, 2 * up + size - EDGE).Parent(level));
    }
  }
  return neighbours;
}

GeoCell::Place GeoCell::Centre() const {
  if (!IsValid()) return {};
  const Square own = SquareOf(*this);
  return ToPlace(own.Side, own.Right + 0.5 * own.Size, own.Up + 0.5 * own.Size);
}

std::array<GeoCell::Place, 4> GeoCell::Corners() const {
  if (!IsValid()) return {};
  const auto [side, right, up, size] = SquareOf(*this);
  return {ToPlace(side, right, up), ToPlace(side, right + size, up), ToPlace(side, right + size, up + size),
          ToPlace(side, right, up + size)};
}

double GeoCell::AngleToEdge(const Place& place) const {
  const Square own = SquareOf(*this);
  const Vector<double> point = ToVector(place);
  const Side& side = SIDES[own.Side];
  // Each edge lies on a plane through the earth's centre.
  const auto toEdge = [&](const Axis& axis, int64_t at) {
    const double onSide = FromGrid(double(at) / EDGE);
    return std::asin(std::abs(axis.Of(point) - onSide * side.Out.Of(point)) / std::hypot(1, onSide));
  };
  return std::min({toEdge(side.Right, own.Right), toEdge(side.Right, own.Right + own.Size),
                   toEdge(side.Up, own.Up), toEdge(side.Up, own.Up + own.Size)});
}

double GeoCell::AngleBetween(const Place& from, const Place& to) {
  const double north = std::sin((to.Latitude - from.Latitude) / 2 * DEGREE),
               east = std::sin((to.Longitude - from.Longitude) / 2 * DEGREE);
  const double square =
      north * north + east * east * std::cos(from.Latitude * DEGREE) * std::cos(to.Latitude * DEGREE);
  return 2 * std::asin(std::sqrt(std::min(square, 1.0)));
}

std::vector<GeoCell> GeoCell::Merge(std::vector<GeoCell> cells) {
  // In the order of the curve, and before all that lie within them.
  std::ranges::sort(cells, {},
                    [](const GeoCell& cell) { return std::pair(cell._id - cell.Mark(), ~cell._id); });
  std::vector<GeoCell> merged;
  for (const GeoCell& cell : cells) {
    if (!merged.empty() && cell.Parent(merged.back().Level()) == merged.back()) continue;
    merged.push_back(cell);
    // The last quarter completes a cell, which may be the last quarter of the next.
    for (int32_t level = cell.Level(); level > 0 && merged.size() >= 4; level--) {
      const GeoCell whole = cell.Parent(level - 1);
      if (!std::ranges::equal(std::span(merged).last(4), whole.Within(level))) break;
      merged.erase(merged.end() - 4, merged.end());
      merged.push_back(whole);
    }
  }
  return merged;
}

}  // namespace Orvex
