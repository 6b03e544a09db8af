#include "backend/tournaments/scores_of_companions.h"

#include <algorithm>
#include <map>

#include "backend/battle/matches.h"
#include "backend/companions/companions.h"
#include "backend/framework/live_events.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/status.h"
#include "backend/tournaments/tournaments.h"
#include "base/values/units_of_time.h"
#include "commands/battle/match_messages.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/tournaments/tournament_messages.h"
#include "session/player/creature_deck_factory.h"

namespace Backend {

using namespace Zal;

namespace {

struct Contests {
  // Of their own, so that a test's seed settles the players' luck whatever they do.
  Orvex::SeededRandom Luck{417};
  std::map<int64_t, int64_t> LastFights;  // when, by leaderboard
  int64_t Next = 0;                       // whose turn it is
};

// While it lives, whoever draws from the world's luck draws from theirs.
class OtherLuck {
 public:
  explicit OtherLuck(World& world) : _world(world) { Swap(); }
  ~OtherLuck() { Swap(); }
  OtherLuck(const OtherLuck&) = delete;
  OtherLuck& operator=(const OtherLuck&) = delete;

 private:
  void Swap() { std::swap(_world.Random, _world.Live<Contests>().Luck); }
  World& _world;
};

Ptr<ITournamentEvent> FindRunning(World& world, int64_t leaderboard) {
  for (const auto& each : EventsNow<ITournamentEvent>(world)) {
    if (each->CurrentLeaderboardId == leaderboard && each->IsValid() && each->IsRunning()) return each;
  }
  return nullptr;
}

void ChooseTeam(Account& companion, const ITournamentEvent& tournament) {
  const auto deck = New<CreatureDeck>(CreatureDeckContextId::TOURNAMENT, tournament.TrackingId);
  companion.Act([&] {
    const auto& owned = companion.Get<Creatures>().Owned;
    for (const auto& creature : owned) creature->Initialize();
    for (const auto& creature :
         CreatureDeckFactory::ChooseTeam({owned.begin(), owned.end()}, RulesOf(tournament)))
      deck->CreatureList.push_back(creature->CreatureDataId);
    companion.Get<Decks>().Put(deck);
  });
}

// In the arena, they stay about where they began.
bool Wins(Companion& companion, const ITournamentEvent& tournament) {
  constexpr double USUALLY = 0.55, PER_TROPHY = 0.003;
  double chance = USUALLY;
  if (tournament.GetType() == TournamentType::Seasonal) {
    const int32_t above =
        companion.Player().Get<Status>().Trophies - TrophiesOfCompanion(companion.Player().Id);
    chance = std::clamp(0.5 - PER_TROPHY * above, 0.1, 0.9);
  }
  return companion.Player().World.Random.NextDouble() < chance;
}

void Fight(Companion companion, const ITournamentEvent& tournament) {
  World& world = companion.Player().World;
  const bool isSeason = tournament.GetType() == TournamentType::Seasonal;
  CreateMatch_Request request;
  request.GameMode = GameModeToString(isSeason ? GameMode::Seasonal : GameMode::Tournament);
  request.PlayerIds = {{companion.Player().Id}, {COMPUTER_OPPONENT}};
  request.Options = New<GameServerMap>();
  (*request.Options)["teid"] = tournament.TrackingId;
  const auto match = MatchesOf(world).Find(companion.Ask(request).MatchLoopUUID);
  if (!match) return;
  PlayerReady_Request ready;
  ready.LoopUUID = match->LoopId;
  companion.Ask(ready);
  match->Decide(Wins(companion, tournament) ? 0 : 1);
}

void Enter(Companion companion, const ITournamentEvent& tournament) {
  if (companion.Player().Get<Tournaments>().IsSubscribedToTournament(tournament.TrackingId)) return;
  SubscribeToTournament_Request request;
  request.TournamentEventId = tournament.TrackingId;
  if (companion.Ask(request).Result != CommandResults::OK) return;
  if (tournament.GetType() != TournamentType::Seasonal) ChooseTeam(companion.Player(), tournament);
  Fight(companion, tournament);
}

}  // namespace

void LetCompanionsEnter(World& world, const ITournamentEvent& tournament) {
  const OtherLuck luck(world);
  for (int64_t number = 0; number < COMPANION_COUNT; number++) Enter(Companion(world, number), tournament);
}

void LetCompanionsFight(World& world, int64_t leaderboard) {
  constexpr int64_t PAUSE = 2 * Orvex::MS_PER_MINUTE, AT_ONCE = 3;
  Contests& contests = world.Live<Contests>();
  int64_t& last = contests.LastFights[leaderboard];
  if (world.Clock.Time() - last < PAUSE) return;
  const auto tournament = FindRunning(world, leaderboard);
  if (!tournament) return;
  last = world.Clock.Time();
  LetCompanionsEnter(world, *tournament);
  const OtherLuck luck(world);
  for (int64_t i = 0; i < AT_ONCE; i++)
    Fight(Companion(world, contests.Next++ % COMPANION_COUNT), *tournament);
}

}  // namespace Backend
