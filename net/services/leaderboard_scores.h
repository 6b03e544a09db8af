// How players stand in a ranking, as the web services tell it. LeaderboardProvider (social/leaderboards) asks for the game.
#pragma once
#include "net/runtime/cache_handler.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct LeaderboardScoresByAccountIdsBody : Engine::Object {
  static constexpr size_t MOST_ACCOUNTS = 100, MOST_LEADERBOARDS = 3;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> AccountIds, LeaderboardIds;
};
class LeaderboardScore : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;
  int64_t LeaderboardId = 0;
  int64_t Score = 0, MaxScore = 0;
};
struct LeaderboardScoresByAccountIds {
  void Describe(Engine::Fields& fields);
  int64_t AccountId = 0;
  std::vector<Engine::Ptr<LeaderboardScore>> Scores;
};
struct LeaderboardScoresByAccountIdsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<LeaderboardScoresByAccountIds> Accounts;
  // When the oldest of them came, in milliseconds since 1970. Only what the device keeps says it.
  std::optional<int64_t> KeptSince;
};
class GetLeaderboardScoresByAccountIdsRequest
    : public WebServiceCall<LeaderboardScoresByAccountIdsBody, LeaderboardScoresByAccountIdsResponse> {
 public:
  GetLeaderboardScoresByAccountIdsRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "leaderboardScoresByAccountIds") {}
};

// The scores of whom the player has seen are kept together for five minutes, so that few of them need another question.
CacheModule LeaderboardCaches();

// --- The lists. A leaderboard ranks accounts or alliances, each by its id.

// Which ones there are at the moment.
struct ActiveLeaderboardListResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> LeaderboardIds;
};
class GetActiveLeaderboardListRequest : public WebServiceCall<NoBody, ActiveLeaderboardListResponse> {
 public:
  GetActiveLeaderboardListRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "activeLeaderboardsList") {}
};

struct RankedEntity {
  int64_t Id = 0, Score = 0, Rank = 0;
};

// From one rank to another.
struct TopLeaderboardBody : Engine::Object {
  static constexpr int32_t LOWEST_RANK = 500;
  void Describe(Engine::Fields& fields) override;
  int64_t LeaderboardId = 0;
  int32_t MinRank = 1, MaxRank = LOWEST_RANK;
};
struct TopAccountsLeaderboardBody : TopLeaderboardBody {
  void Describe(Engine::Fields& fields) override;
  std::optional<bool> IncludeCheaters;
};
template <class Entity>
struct TopLeaderboardResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t RefreshRateInSeconds = 0;
  std::vector<Entity> Scores;
};
struct RankedAccount : RankedEntity {
  void Describe(Engine::Fields& fields);
};
struct RankedGuild : RankedEntity {
  void Describe(Engine::Fields& fields);
};
using TopAccountsLeaderboardResponse = TopLeaderboardResponse<RankedAccount>;
using TopGuildsLeaderboardResponse = TopLeaderboardResponse<RankedGuild>;
class GetTopAccountsLeaderboardRequest
    : public WebServiceCall<TopAccountsLeaderboardBody, TopAccountsLeaderboardResponse> {
 public:
  GetTopAccountsLeaderboardRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "topAccountsLeaderboard") {}
};
class GetTopGuildsLeaderboardRequest
    : public WebServiceCall<TopLeaderboardBody, TopGuildsLeaderboardResponse> {
 public:
  GetTopGuildsLeaderboardRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "topGuildsLeaderboard") {}
};

// Those around one of them, himself included. Nobody when he isn't in it.
struct LeaderboardRankAndScoreBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t LeaderboardId = 0, EntityId = 0, RangeSize = 0;
  std::optional<int64_t> SelectedSeason;  // 0 for this one, -1 for the one before
};
struct LeaderboardRankAndScoreResponse : Engine::Object {
  enum class FailureReason : int32_t { EntityNotPresent };
  struct Ranked : RankedEntity {
    void Describe(Engine::Fields& fields);
  };
  void Describe(Engine::Fields& fields) override;
  std::optional<FailureReason> Failure;
  std::vector<Ranked> Scores;
};
std::span<const Engine::EnumerationName> NamesOf(LeaderboardRankAndScoreResponse::FailureReason);
class GetLeaderboardRankAndScoreRange
    : public WebServiceCall<LeaderboardRankAndScoreBody, LeaderboardRankAndScoreResponse> {
 public:
  GetLeaderboardRankAndScoreRange()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "leaderboardRankAndScoreRange") {}
};

// --- Alliances by their ids. One that is there no more has no entry.

struct GuildShortProfileBatchBody : Engine::Object {
  static constexpr size_t MOST = 100;
  void Describe(Engine::Fields& fields) override;
  std::vector<int64_t> GuildIds;
};
struct GuildBatchRecord {
  void Describe(Engine::Fields& fields);
  int64_t GuildId = 0;
  std::string GuildAlias;
  int64_t GuildIconId = 0;
  int32_t MemberCount = 0;
};
struct GuildShortProfileBatchResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<GuildBatchRecord> Guilds;
};
class GetGuildShortProfileBatch
    : public WebServiceCall<GuildShortProfileBatchBody, GuildShortProfileBatchResponse> {
 public:
  GetGuildShortProfileBatch()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "guildShortProfileBatch") {}
};

}  // namespace OrvexNet
