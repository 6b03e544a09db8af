#include "features/node_map/node_map_plan.h"

#include <algorithm>

#include "base/values/seeded_random.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr float STEP = 6.5f;          // between places that follow one another
constexpr float SWING = 3.3f;         // how far a trail winds to each side
constexpr float SIDE_STEP = 6.5f;     // between places that can be reached at once
constexpr float LEAST_SWING = 0.45f;  // as a share of the swing

float Draw(Orvex::SeededRandom& random) { return static_cast<float>(random.NextDouble()); }

float DistanceToWay(Vector3 point, Vector3 from, Vector3 to) {
  const Vector3 way = to - from;
  const float share = std::clamp((point - from).Dot(way) / std::max(way.Dot(way), 0.001f), 0.0f, 1.0f);
  return (point - from - way * share).Length();
}

}  // namespace

NodeMapPlan NodeMapPlan::MakeTrail(size_t places, std::string_view seed) {
  Orvex::SeededRandom random(Orvex::SeedOf(seed));
  NodeMapPlan plan;
  float side = random.Next(0, 2) == 0 ? -1 : 1;
  for (size_t i = 0; i < places; i++) {
    const float swing = SWING * (LEAST_SWING + (1 - LEAST_SWING) * Draw(random));
    plan.Places.push_back({side * swing, 0, float(i) * STEP});
    if (i > 0) plan.Ways.push_back({i - 1, i});
    side = -side;
  }
  return plan;
}

NodeMapPlan NodeMapPlan::MakeBranches(const std::vector<std::vector<size_t>>& next, std::string_view seed) {
  // As far from the beginning as the longest way there.
  std::vector<size_t> rows(next.size(), 0);
  for (size_t round = 0; round < next.size(); round++) {
    for (size_t from = 0; from < next.size(); from++) {
      for (const size_t to : next[from]) rows[to] = std::max(rows[to], std::min(rows[from] + 1, next.size()));
    }
  }
  Orvex::SeededRandom random(Orvex::SeedOf(seed));
  NodeMapPlan plan;
  std::vector<size_t> before(next.size() + 1, 0);
  for (size_t i = 0; i < next.size(); i++) {
    const auto inRow = static_cast<float>(std::ranges::count(rows, rows[i]));
    const float place = static_cast<float>(before[rows[i]]++) - (inRow - 1) / 2;
    plan.Places.push_back({place * SIDE_STEP + (Draw(random) - 0.5f) * 2, 0,
                           float(rows[i]) * STEP + (Draw(random) - 0.5f) * 1.5f});
    for (const size_t to : next[i]) plan.Ways.push_back({i, to});
  }
  return plan;
}

Vector3 NodeMapPlan::PointOn(const Way& way, float share) const {
  const Vector3 &from = Places[way.From], &to = Places[way.To];
  const float turn = share * share * (3 - 2 * share);
  return {Engine::Lerp(from.X, to.X, turn), 0, Engine::Lerp(from.Z, to.Z, share)};
}

float NodeMapPlan::DistanceTo(Vector3 point) const {
  float distance = 1e9f;
  for (const Vector3& place : Places) distance = std::min(distance, (point - place).Length());
  for (const Way& way : Ways)
    distance = std::min(distance, DistanceToWay(point, Places[way.From], Places[way.To]));
  return distance;
}

NodeMapPlan::Area NodeMapPlan::Bounds() const {
  if (Places.empty()) return {};
  Area area{Places[0].X, Places[0].X, Places[0].Z, Places[0].Z};
  for (const Vector3& place : Places) {
    area.Left = std::min(area.Left, place.X);
    area.Right = std::max(area.Right, place.X);
    area.Near = std::min(area.Near, place.Z);
    area.Far = std::max(area.Far, place.Z);
  }
  return area;
}

}  // namespace Zal
