#include "net/services/leaderboard_scores.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "engine/fields/fields.h"
#include "net/webservices/validator_library.h"

namespace OrvexNet {

using Engine::Ptr;

void LeaderboardScoresByAccountIdsBody::Describe(Engine::Fields& fields) {
  fields("accountIds", AccountIds);
  fields("leaderboardIds", LeaderboardIds);
}

void LeaderboardScore::Describe(Engine::Fields& fields) {
  fields("leaderboardId", LeaderboardId);
  fields("leaderboardScore", Score);
  fields("leaderboardMaxScore", MaxScore);
}

void LeaderboardScoresByAccountIds::Describe(Engine::Fields& fields) {
  fields("collectionWebResourceId", AccountId);
  fields("leaderBoardScores", Scores);
}

void LeaderboardScoresByAccountIdsResponse::Describe(Engine::Fields& fields) {
  fields("collectionData", Accounts);
  fields("keptSince", KeptSince, Engine::Optional{});
}

void ActiveLeaderboardListResponse::Describe(Engine::Fields& fields) {
  fields("leaderboardIds", LeaderboardIds);
}

void TopLeaderboardBody::Describe(Engine::Fields& fields) {
  fields("leaderboardId", LeaderboardId);
  fields("minLeaderboardRank", MinRank);
  fields("maxLeaderboardRank", MaxRank);
}
void TopAccountsLeaderboardBody::Describe(Engine::Fields& fields) {
  fields("includeCheaters", IncludeCheaters, Engine::Optional{});
  TopLeaderboardBody::Describe(fields);
}

namespace {

void DescribeRanked(Engine::Fields& fields, const char* id, RankedEntity& ranked) {
  fields(id, ranked.Id);
  fields("leaderboardScore", ranked.Score);
  fields("leaderboardRank", ranked.Rank);
}

}  // namespace

void RankedAccount::Describe(Engine::Fields& fields) { DescribeRanked(fields, "accountId", *this); }
void RankedGuild::Describe(Engine::Fields& fields) { DescribeRanked(fields, "guildId", *this); }
void LeaderboardRankAndScoreResponse::Ranked::Describe(Engine::Fields& fields) {
  DescribeRanked(fields, "entityId", *this);
}

template <class Entity>
void TopLeaderboardResponse<Entity>::Describe(Engine::Fields& fields) {
  fields("refreshRateInSeconds", RefreshRateInSeconds);
  fields("topLeaderboardScores", Scores);
}
template struct TopLeaderboardResponse<RankedAccount>;
template struct TopLeaderboardResponse<RankedGuild>;

void LeaderboardRankAndScoreBody::Describe(Engine::Fields& fields) {
  fields("leaderboardId", LeaderboardId);
  fields("entityId", EntityId);
  fields("rangeSize", RangeSize);
  fields("selectedSeason", SelectedSeason, Engine::Optional{});
}

std::span<const Engine::EnumerationName> NamesOf(LeaderboardRankAndScoreResponse::FailureReason) {
  static constexpr Engine::EnumerationName NAMES[] = {{0, "g"}};
  return NAMES;
}
void LeaderboardRankAndScoreResponse::Describe(Engine::Fields& fields) {
  fields("failureReasonCode", Failure, Engine::Optional{});
  fields("rangedLeaderboardScores", Scores);
}

void GuildShortProfileBatchBody::Describe(Engine::Fields& fields) { fields("guildIds", GuildIds); }
void GuildBatchRecord::Describe(Engine::Fields& fields) {
  fields("guildId", GuildId);
  fields("guildAlias", GuildAlias);
  fields("guildIconId", GuildIconId);
  fields("nbrMembers", MemberCount);
}
void GuildShortProfileBatchResponse::Describe(Engine::Fields& fields) { fields("guilds", Guilds); }

namespace {

void Validate(const LeaderboardScoresByAccountIdsBody& body) {
  using Body = LeaderboardScoresByAccountIdsBody;
  if (body.AccountIds.size() > Body::MOST_ACCOUNTS)
    throw Engine::FormatError(Orvex::Format("Account Id list length {0} must be less than {1}.",
                                            body.AccountIds.size(), Body::MOST_ACCOUNTS));
  if (body.LeaderboardIds.size() > Body::MOST_LEADERBOARDS)
    throw Engine::FormatError(Orvex::Format("Leaderboard Id list length {0} must be less than {1}.",
                                            body.LeaderboardIds.size(), Body::MOST_LEADERBOARDS));
  for (size_t i = 0; i < body.LeaderboardIds.size(); i++) {
    if (body.LeaderboardIds[i] < 1)
      throw Engine::FormatError(Orvex::Format(
          "Leaderboard Id {0} at index {1} is invalid, must be greater than 0.", body.LeaderboardIds[i], i));
  }
}

void ValidateTop(const TopLeaderboardBody& body) {
  constexpr int32_t LOWEST = TopLeaderboardBody::LOWEST_RANK;
  if (body.MinRank < 1 || body.MinRank > LOWEST)
    throw Engine::FormatError(Orvex::Format(
        "Minimum leaderboard rank {0} must be between {1} and {2} inclusive.", body.MinRank, 1, LOWEST));
  if (body.MaxRank < 1 || body.MaxRank > LOWEST)
    throw Engine::FormatError(Orvex::Format(
        "Maximum leaderboard rank {0} must be between {1} - {2} inclusive.", body.MaxRank, 1, LOWEST));
  if (body.MinRank > body.MaxRank)
    throw Engine::FormatError(Orvex::Format(
        "Inverted bounds, minimum leaderboard rank {0} cannot be greater than maximum leaderboard rank {1}.",
        body.MinRank, body.MaxRank));
  if (body.LeaderboardId <= 0)
    throw Engine::FormatError(
        Orvex::Format("Leaderboard Id {0} must be greater than 0.", body.LeaderboardId));
}

void ValidateRange(const LeaderboardRankAndScoreBody& body) {
  if (body.RangeSize < 0)
    throw Engine::FormatError(Orvex::Format("Range size {0} must be >= 0.", body.RangeSize));
  if (body.SelectedSeason.value_or(0) != 0 && *body.SelectedSeason != -1)
    throw Engine::FormatError(Orvex::Format(
        "Selected season {0} must be set to 0 or -1 for current or previous seasons.", *body.SelectedSeason));
}

const Validator<LeaderboardScoresByAccountIdsBody> SCORES(&Validate);
const Validator<TopAccountsLeaderboardBody> TOP_ACCOUNTS([](const TopAccountsLeaderboardBody& body) {
  ValidateTop(body);
});
const Validator<TopLeaderboardBody> TOP_GUILDS(&ValidateTop);
const Validator<LeaderboardRankAndScoreBody> RANGE(&ValidateRange);

// --- What is kept. Answers that were given before stay as they are: nothing in them is changed.

constexpr int64_t MOST_MINUTES = 5;

using ScoresResponse = LeaderboardScoresByAccountIdsResponse;
using Scores = std::vector<Ptr<LeaderboardScore>>;

template <class Accounts>
auto FindAccount(Accounts& accounts, int64_t id) {
  return std::ranges::find(accounts, id, &LeaderboardScoresByAccountIds::AccountId);
}

auto FindScore(Scores& scores, int64_t leaderboard) {
  return std::ranges::find(scores, leaderboard,
                           [](const Ptr<LeaderboardScore>& score) { return score->LeaderboardId; });
}

// However often others are added, nobody's score grows older than the rest may.
bool IsTooOld(const ScoresResponse& kept) {
  return Orvex::DateTime::UtcNow().ToUnixMilliseconds() - kept.KeptSince.value_or(0) >
         MOST_MINUTES * Orvex::MS_PER_MINUTE;
}

// Whom the server doesn't name has no points.
void Keep(LeaderboardScoresByAccountIds& kept, int64_t leaderboard, Scores told) {
  const auto found = FindScore(told, leaderboard);
  Ptr<LeaderboardScore> score = found == told.end() ? Engine::New<LeaderboardScore>() : *found;
  score->LeaderboardId = leaderboard;
  const auto known = FindScore(kept.Scores, leaderboard);
  if (known == kept.Scores.end()) {
    kept.Scores.push_back(score);
  } else {
    *known = score;
  }
}

bool KeepScores(const Ptr<LeaderboardScoresByAccountIdsBody>& body, const Ptr<ScoresResponse>& answer,
                CacheEntry& entry) {
  const auto known = entry.Object.As<ScoresResponse>();
  const bool isUsed = known && known != answer && !IsTooOld(*known);
  const auto kept = isUsed ? Engine::New<ScoresResponse>(*known) : Engine::New<ScoresResponse>();
  if (!isUsed) kept->KeptSince = Orvex::DateTime::UtcNow().ToUnixMilliseconds();
  for (const int64_t id : body->AccountIds) {
    const auto told = FindAccount(answer->Accounts, id);
    auto account = FindAccount(kept->Accounts, id);
    if (account == kept->Accounts.end()) account = kept->Accounts.insert(account, {.AccountId = id});
    for (const int64_t leaderboard : body->LeaderboardIds)
      Keep(*account, leaderboard, told == answer->Accounts.end() ? Scores() : told->Scores);
  }
  entry.Object = kept;
  return true;
}

// Only when all of it is known.
CachedObject ReadScores(const Ptr<LeaderboardScoresByAccountIdsBody>& body, CacheEntry& entry) {
  const auto kept = entry.Object.As<ScoresResponse>();
  if (!kept || IsTooOld(*kept)) return nullptr;
  const auto answer = Engine::New<ScoresResponse>();
  for (const int64_t id : body->AccountIds) {
    const auto known = FindAccount(kept->Accounts, id);
    if (known == kept->Accounts.end()) return nullptr;
    auto& account = answer->Accounts.emplace_back();
    account.AccountId = id;
    for (const int64_t leaderboard : body->LeaderboardIds) {
      const auto score = FindScore(known->Scores, leaderboard);
      if (score == known->Scores.end()) return nullptr;
      account.Scores.push_back(*score);
    }
  }
  return answer;
}

}  // namespace

CacheModule LeaderboardCaches() {
  return {{CacheableType::Of<ScoresResponse>({Persistence::Disk, Scope::User, LoadCondition::OnSend,
                                              Orvex::TimeSpan::FromMinutes(MOST_MINUTES)})},
          {ObserverDeclaration::Read<ScoresResponse>(&ReadScores),
           ObserverDeclaration::Write<ScoresResponse, ScoresResponse>(&KeepScores)}};
}

}  // namespace OrvexNet
