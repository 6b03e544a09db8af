/*
 * Works out when an alliance championship ends, which tier a number of points reaches and which
 * reward belongs to that tier. The two event classes differ in where the tier points live: one
 * links to a record, the other carries them in its own fields. The base asks for them through
 * GetChampionshipTierBracket and GetIncubatorList, so its calculations and IsValid serve both. A
 * tier index leads from the bracket list into the incubator list, which is why IsValid wants them
 * equally long.
 */
#include "commands/alliance/championship_event.h"

#include <algorithm>

#include "base/liveops/glimra_types.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

const Orvex::GlimraType<AllianceChampionshipEvent> BY_RECORD("0C52D1A9-D77F-48AA-A400-4B0C17DC4F71");
const Orvex::GlimraType<AllianceChampionshipEventV2> BY_FIELDS("A5051F2F-37F6-498C-85EB-3B8D1F29D013");

}  // namespace

// Both event classes call this from their own Describe, so the course of a championship has the
// same keys in either form.
void IAllianceChampionshipEvent::DescribeCourse(Fields& fields) {
  fields("cli", CurrentLeaderboardId);
  fields("pli", PreviousLeaderboardId);
  fields("et", EndDeltaTime);
}

void AllianceChampionshipEvent::Describe(Fields& fields) {
  DescribeCourse(fields);
  fields("td", ChampionshipData);
  fields("il", IncubatorList);
}

void AllianceChampionshipTierBracketObject::Describe(Fields& fields) { fields("tbl", TierBracketList); }

void AllianceChampionshipObject::Describe(Fields& fields) {
  fields("tb", ChampionshipTierBracketObject);
  fields("il", IncubatorList);
}

void AllianceChampionshipEventV2::Describe(Fields& fields) {
  DescribeCourse(fields);
  fields("aco", AllianceChampionship);
}

// Wraps the event's own list in a record, so that the base can treat both forms alike. The record
// is new at each call; two results are never the same pointer.
Ptr<AllianceChampionshipData> AllianceChampionshipEventV2::GetChampionshipTierBracket() const {
  if (!AllianceChampionship->ChampionshipTierBracketObject) return nullptr;
  const auto tiers = New<AllianceChampionshipData>();
  tiers->TierBracketList = AllianceChampionship->ChampionshipTierBracketObject->TierBracketList;
  return tiers;
}

// With EndDeltaTime 120, an event that begins on Monday at 00:00 UTC has its championship end on
// Saturday at 00:00.
Orvex::DateTime IAllianceChampionshipEvent::GetTournamentEndDate() const {
  return Actual.UtcBeginAt + Orvex::TimeSpan::FromHours(double(EndDeltaTime));
}

// Missing tiers give -1 too, which GetRewardLink answers with an empty link.
int32_t IAllianceChampionshipEvent::GetTierIndex(int64_t points) const {
  const auto tiers = GetChampionshipTierBracket();
  return tiers ? tiers->GetTierIndex(points) : -1;
}

DataLink<RewardIncubatorV2Data> IAllianceChampionshipEvent::GetRewardLink(int32_t tierIndex) const {
  const Incubators& all = GetIncubatorList();
  // A negative index has to go before the cast, as size_t(-1) is huge and would pick the last
  // incubator. In an empty list, size() - 1 would wrap around. With three incubators, index 5
  // gives the one at 2.
  if (tierIndex < 0 || all.empty()) return {};
  return all[std::min(size_t(tierIndex), all.size() - 1)];
}

bool IAllianceChampionshipEvent::IsValid() const {
  const std::string prefix = "Alliance Championship Event \"" + TemporalName + "(" + TrackingId + ")\"";
  bool isValid = true;
  const auto require = [&](bool isRight, const std::string& fault) {
    if (!isRight) LogWrapper::LogError(prefix + " " + fault);
    // Goes from true to false only: a later check that passes doesn't undo an earlier fault.
    isValid = isValid && isRight;
  };
  const std::string current = std::to_string(CurrentLeaderboardId),
                    previous = std::to_string(PreviousLeaderboardId);
  require(CurrentLeaderboardId > 0, "\"Current Leaderboard Id\"(" + current + ") is inferior or equal to 0");
  require(PreviousLeaderboardId > 0,
          "\"Previous Leaderboard Id\"(" + previous + ") is inferior or equal to 0");
  require(CurrentLeaderboardId != PreviousLeaderboardId, "\"Current Leaderboard Id\"(" + current +
                                                             ") is equal to \"Previous Leaderboard Id\"(" +
                                                             previous + ")");
  require(EndDeltaTime > 0,
          "\"End Delta Time\"(" + std::to_string(EndDeltaTime) + ") is inferior or equal to 0");
  const auto tiers = GetChampionshipTierBracket();
  require(bool(tiers), "\"Championship Data\" is null");
  // The call stands first because && would skip it once isValid is false, and the checks of the
  // tiers wouldn't run.
  if (tiers) isValid = tiers->IsValid(prefix) && isValid;
  const Incubators& incubators = GetIncubatorList();
  require(!incubators.empty(), "\"Incubator List\" is null or empty");
  for (size_t i = 0; i < incubators.size(); i++)
    require(!incubators[i].Guid.empty(),
            "\"Incubator List\" at index[" + std::to_string(i) + "] is missing a reward");
  // Missing tiers were reported above and aren't reported again as a difference in size.
  require(!tiers || tiers->TierBracketList.size() == incubators.size(),
          "\"Incubator List\" doesn't have the same size as \"Tier Bracket List\"");
  return isValid;
}

}  // namespace Zal
