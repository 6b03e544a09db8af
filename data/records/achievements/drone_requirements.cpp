/*
 * Rates the DNA won in a drone flight and gives the requirements about darts, scores and flights
 * their data keys and description values. ScoreFor turns an amount and its cap into a DroneScore,
 * whose order from worst to best also decides which required score a description names. Each
 * Describe ends with its base, which binds the target amount.
 */
#include "data/records/achievements/drone_requirements.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/records/achievements/creature_filters.h"

namespace Zal {

// Each limit belongs to the better score. With a cap of 200, 0 DNA is a Fail, 30 (0.15) is Good,
// 100 (0.5) is Excellent and 120 (0.6) is Outstanding.
DroneScore ScoreFor(int64_t dna, int64_t cap) {
  // The share from which each begins.
  constexpr float GOOD = 0.0001f, GREAT = 0.2f, EXCELLENT = 0.45f, OUTSTANDING = 0.595f;
  // Both numbers are converted first, as a division of integers would give 0 for anything below
  // the cap. A cap of 0 or less counts as a full share and so as Outstanding.
  const float share = cap > 0 ? static_cast<float>(dna) / static_cast<float>(cap) : 1;
  return share < GOOD          ? DroneScore::Fail
         : share < GREAT       ? DroneScore::Good
         : share < EXCELLENT   ? DroneScore::Great
         : share < OUTSTANDING ? DroneScore::Excellent
                               : DroneScore::Outstanding;
}

// Has to keep the order of DroneScore, as does the table of keys in DroneScoreRequirement.
EnumerationNames NamesOf(DroneScore) {
  static constexpr auto NAMES = NumberedNames("Fail", "Good", "Great", "Excellent", "Outstanding");
  return NAMES;
}

EnumerationNames NamesOf(DartHitType) {
  static constexpr auto NAMES = NumberedNames("AnyFire", "Hit", "Direct", "Miss");
  return NAMES;
}

void DartThrowRequirement::Describe(Fields& fields) {
  fields("hty", HitType);
  fields("sase", SameDroneSession);
  fields("dcf", DartedCreature);
  fields("lra", LegacyRetroactive);
  CountedRequirement::Describe(fields);
}

Substrings DartThrowRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(Target(), DartedCreature);
}

void DroneHighScoreRequirement::Describe(Fields& fields) {
  fields("dhst", HighScoreThreshold);
  fields("dcf", DronedCreature);
  AmountRequirement::Describe(fields);
}

Substrings DroneHighScoreRequirement::GetDynamicSubstrings() const {
  // The threshold drops out at 1 or less, the target only at 0 or less: a threshold of 500 gives
  // "500" with no target and "500", "1" with a target of 1.
  Substrings all = JoinSubstrings(IfAboveOne(HighScoreThreshold));
  if (TargetAmount > 0) all.emplace_back(Target());
  return all;
}

void DroneScoreRequirement::Describe(Fields& fields) {
  fields("dcf", DronedCreature);
  fields("drscs", RequiredDroneScores);
  AmountRequirement::Describe(fields);
}

Substrings DroneScoreRequirement::GetDynamicSubstrings() const {
  static constexpr std::string_view KEYS[] = {"", "IDS_DRONE_SCORE_GOOD", "IDS_DRONE_SCORE_GREAT",
                                              "IDS_DRONE_SCORE_EXCELLENT", "IDS_DRONE_SCORE_OUTSTANDING"};
  // The lowest accepted score is the one to name, since better ones are extras: Great and
  // Excellent give index 2, the key for Great.
  const auto lowest = std::ranges::min_element(RequiredDroneScores);
  // An empty list has no element to read, so it takes index 0, the same empty key as Fail.
  const size_t score = lowest == RequiredDroneScores.end() ? 0 : static_cast<size_t>(*lowest);
  return JoinSubstrings(IfAboveOne(TargetAmount), DronedCreature,
                        Localize(score < std::size(KEYS) ? KEYS[score] : ""));
}

void DroneSessionRequirement::Describe(Fields& fields) {
  fields("dc", HasToBeDifferentCreatures);
  fields("dcf", DronedCreature);
  CountedRequirement::Describe(fields);
}

Substrings DroneSessionRequirement::GetDynamicSubstrings() const {
  // One flight needs no number, so the creature texts move to the first place when the target is
  // 1.
  return JoinSubstrings(IfAboveOne(TargetAmount), DronedCreature);
}

void ExpeditionDroneRequirement::Describe(Fields& fields) {
  fields("dcf", CreatureForExpeditionDrone);
  AmountRequirement::Describe(fields);
}

Substrings ExpeditionDroneRequirement::GetDynamicSubstrings() const {
  // The amount is kept even when it is 1, so the creature texts start at the second place here.
  return JoinSubstrings(Target(), CreatureForExpeditionDrone);
}

}  // namespace Zal
