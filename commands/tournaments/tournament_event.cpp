/*
 * Works out where a tournament stands in its course, how far its rules limit creatures, and
 * whether the player of this client is done with it. The times are offsets in hours from the
 * beginning held in Actual. Settings and rules come through virtual getters, so the same code
 * serves each kind of event; the player's part is looked up in his TournamentSave by TrackingId.
 */
#include "commands/tournaments/tournament_event.h"

#include <limits>

#include "commands/tournaments/tournament_save.h"
#include "data/records/creatures/rarity_static_data.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"

namespace Zal {

EnumerationNames NamesOf(TournamentType) {
  // Matched by position: Invalid is "non", Seasonal "sea", SpecialEvent "evt". A new enumerator
  // needs its name at the same place.
  static constexpr auto NAMES = NumberedNames("non", "sea", "evt");
  return NAMES;
}

void TournamentSettings::DescribeSettings(Fields& fields) {
  fields("titl", TournamentTitle);
  fields("tdesc", TournamentDescription);
  fields("timg", TournamentImage);
  fields("tbimg", TournamentBigImage);
  fields("shc", UseHighScoreForRank);
  fields("shcr", UseHighScoreForRewards);
  fields("type", Type);
  fields("apm", AlliancePointsMultiplier);
  fields("ptd", NumberOfTakedowns);
  fields("pbp", AllianceBonusPoints);
  fields("lvlre", LevelRestriction);
  fields("rarre", RarityRestriction);
  fields("trsd", IsSuddenDeath);
}

void ITournamentEvent::DescribeCourse(Fields& fields) {
  fields("cli", CurrentLeaderboardId);
  fields("pli", PreviousLeaderboardId);
  fields("eali", EliteArenaWinLossLeaderboardId);
  fields("sdt", StartDeltaTime);
  fields("edt", EndDeltaTime);
}

// --- Its course

Orvex::DateTime ITournamentEvent::GetTournamentStartDate() const {
  return Actual.UtcBeginAt + Orvex::TimeSpan::FromHours(double(StartDeltaTime));
}

Orvex::DateTime ITournamentEvent::GetTournamentEndDate() const {
  return Actual.UtcBeginAt + Orvex::TimeSpan::FromHours(double(EndDeltaTime));
}

bool ITournamentEvent::IsOver() const {
  return Actual.Elapsed() >= Orvex::TimeSpan::FromHours(double(EndDeltaTime));
}

bool ITournamentEvent::IsRunning() const {
  // The opening belongs to the tournament, the close doesn't: with offsets 2 and 50 it runs from
  // exactly 2 hours until just before 50, and only while the live event itself is active.
  return Actual.IsActive() && !IsOver() &&
         Actual.Elapsed() >= Orvex::TimeSpan::FromHours(double(StartDeltaTime));
}

// --- Its rules

std::vector<Ptr<IBaseTournamentData>> ITournamentEvent::GetAllRules() const {
  std::vector<Ptr<IBaseTournamentData>> all;
  for (const auto& rule : GetRules()) all.push_back(rule.As<IBaseTournamentData>());
  for (const auto& rule : GetTeamRules()) all.push_back(rule.As<IBaseTournamentData>());
  return all;
}

int32_t ITournamentEvent::GetHighestMilestoneCreatureLevelAllowed() const {
  Ptr<RarityStaticData> highest;
  // Without the rarity restriction the list is empty, and the result is the largest int32_t, which
  // means no limit. The same happens when no link can be resolved.
  for (const auto& link :
       GetSettings().RarityRestriction ? GetRaritiesAllowed() : std::vector<DataLink<RarityStaticData>>()) {
    const auto rarity = link.GetNoWarning();
    // BaseLevel decides which rarity is the highest; the milestone level is only read from the
    // winner. Of rarities with BaseLevel 10 and 30, the second sets the limit.
    if (rarity && (!highest || highest->BaseLevel < rarity->BaseLevel)) highest = rarity;
  }
  return highest ? highest->BaseMilestoneCreatureLevel : std::numeric_limits<int32_t>::max();
}

bool ITournamentEvent::CanGiveBonusPoint() const {
  const TournamentSettings& settings = GetSettings();
  // All three must be at least 1. With the defaults 0, 1 and 100 there is no bonus, because of the
  // multiplier.
  return settings.AlliancePointsMultiplier >= 1 && settings.AllianceBonusPoints >= 1 &&
         settings.NumberOfTakedowns >= 1;
}

// --- The player of this client

bool ITournamentEvent::IsSubscribed() const {
  return PlayerSave::Instance().Get<TournamentSave>().IsSubscribedToTournament(TrackingId);
}

bool ITournamentEvent::HasCollectedReward() const {
  // IsSubscribed has to come first: HasWonNothing dereferences the player's progression without
  // checking it.
  return IsSubscribed() &&
         (PlayerSave::Instance().Get<TournamentSave>().IsRewardCollected(TrackingId) || HasWonNothing());
}

// A season ends with a look at what it has been, whatever it brings.
bool ITournamentEvent::HasWonNothing() const {
  const auto data = GetTournamentData();
  // Until the ranks are computed, a missing rank proves nothing. After a close at 20:00 this stays
  // false until 20:05 by the server's time.
  if (GetType() != TournamentType::SpecialEvent || !data || !IsOver() ||
      !IsRankCalculationDone(NetworkTimer::GetServerTime()))
    return false;
  const TournamentProgression& own = *PlayerSave::Instance().Get<TournamentSave>().Find(TrackingId);
  const int64_t score = GetSettings().UseHighScoreForRewards ? own.HighScore : own.Score;
  const auto prizes = data->GetPrizeBrackets();
  // Nothing is won without prize brackets, without a rank (they count from 1), or when the
  // brackets hold no reward for this rank and score.
  return !prizes || own.FinalRank < 1 || prizes->GetRewards(own.FinalRank, score).empty();
}

}  // namespace Zal
