#include "backend/tournaments/tournaments.h"

#include "backend/battle/matches.h"
#include "backend/command_fixture.h"
#include "backend/framework/live_events.h"
#include "backend/player/creatures.h"
#include "backend/player/decks.h"
#include "backend/player/resources.h"
#include "backend/player/status.h"
#include "backend/tournaments/trophy_reset.h"
#include "base/values/units_of_time.h"
#include "commands/battle/match_messages.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/rewards/missed_rewards.h"
#include "commands/tournaments/seasonal_messages.h"
#include "commands/tournaments/tournament_cheats.h"
#include "commands/tournaments/tournament_events.h"
#include "commands/tournaments/tournament_messages.h"
#include "creatures/stats/creature_helper.h"
#include "data/records/events/brawl_event.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "session/player/creature_deck_factory.h"

namespace Backend {
namespace {

using namespace Zal;

class TournamentsTest : public CommandFixture {
 protected:
  TournamentsTest() : CommandFixture({.Level = 20, .Fortune = Fortune::Rich}) {}

  // Moves the clock until one of this name has just opened.
  Ptr<ITournamentEvent> WaitFor(const std::string& name) {
    Ptr<ITournamentEvent> found;
    for (int hour = 0; hour < 24 * 14 && !found; hour++) {
      World->Clock.Advance(Orvex::TimeSpan::FromHours(1));
      Look([&](Account&) {
        const int64_t now = World->Clock.Time();
        for (const auto& event : EventsNow<ITournamentEvent>(*World)) {
          const bool isNew = now - event->GetTournamentOpenTimeInMillisec() < Orvex::MS_PER_HOUR;
          if (event->TrackingId.starts_with(name) && event->IsRunning() && isNew) found = event;
        }
      });
    }
    return found;
  }
  auto Enter(const std::string& id, const Ptr<Session>& player = nullptr) {
    SubscribeToTournament_Request request;
    request.TournamentEventId = id;
    return Ask(request, player);
  }
  auto Collect(const std::string& id, const Ptr<Session>& player = nullptr) {
    EndTournament_Request request;
    request.TournamentId = id;
    return Ask(request, player);
  }
  std::string Fight(GameMode mode, const std::string& id, bool isWon, Ptr<Session> player = nullptr,
                    Orvex::TimeSpan lasts = {}) {
    if (!player) player = Player;
    CreateMatch_Request request;
    request.GameMode = GameModeToString(mode);
    request.PlayerIds = {{player->Player->Id}, {-30}};
    request.Options = New<GameServerMap>();
    (*request.Options)["teid"] = id;
    const auto made = Ask(request, player);
    const auto match = MatchesOf(*World).Find(made.MatchLoopUUID);
    if (!match) return made.Result;
    PlayerReady_Request ready;
    ready.LoopUUID = made.MatchLoopUUID;
    Ask(ready, player);
    World->Clock.Advance(lasts);
    World->Act([&] { match->Surrender(isWon ? 1 : 0); });
    return made.Result;
  }
  static int64_t CoinsOf(Session& session) {
    int64_t coins = 0;
    session.Player->Act([&] { coins = session.Player->Get<Resources>().Of(SorvelResourceType::Softcash); });
    return coins;
  }
  // Of his creatures, eight that keep to the rules.
  static void ChooseTeam(Session& session, const ITournamentEvent& tournament) {
    session.Player->Act([&] {
      const auto deck = New<CreatureDeck>(CreatureDeckContextId::TOURNAMENT, tournament.TrackingId);
      const auto& owned = session.Player->Get<Creatures>().Owned;
      for (const auto& creature : owned) creature->Initialize();
      for (const auto& creature :
           CreatureDeckFactory::ChooseTeam({owned.begin(), owned.end()}, RulesOf(tournament)))
        deck->CreatureList.push_back(creature->CreatureDataId);
      session.Player->Get<Decks>().Put(deck);
    });
  }
  TournamentProgression StandingIn(const std::string& id, const Ptr<Session>& player = nullptr) {
    const auto answer = Ask(GetTournament_Request(), player);
    const auto* const found = answer.Save ? answer.Save->Find(id) : nullptr;
    return found ? *found : TournamentProgression();
  }
};

TEST_F(TournamentsTest, WhereAllHaveOneLevelNeitherPrestigeNorBoostsCount) {
  const auto tournament = WaitFor("common_ground");
  ASSERT_TRUE(tournament);
  ChooseTeam(*Player, *tournament);
  const auto attacks = [&] {
    std::vector<float> all;
    for (const auto& creature : TournamentTeamOf(*Player->Player, *tournament))
      all.push_back(CreatureHelper::CalculateStats(*creature).AttackStat.Attack);
    return all;
  };
  Look([&](Account& player) {
    const std::vector<float> before = attacks();
    for (const auto& creature : player.Get<Creatures>().Owned) {
      creature->SetAepPoints(static_cast<int32_t>(SorvelResourceType::AEP_Attack), 1000);
      creature->CreaturePrestigeLevel = 3;
    }
    EXPECT_EQ(attacks(), before);
  });
}

TEST_F(TournamentsTest, PlayersEnterFightAndArePaidOnce) {
  for (const char* name : {"common_ground", "measured_steps"}) {
    SCOPED_TRACE(name);
    const auto tournament = WaitFor(name);
    ASSERT_TRUE(tournament);
    const std::string id = tournament->TrackingId;
    EXPECT_EQ(Fight(GameMode::Tournament, id, true), CommandResults::EVENT_NOT_ACTIVE) << "he isn't in it";
    EXPECT_EQ(Enter(id).Result, CommandResults::OK);
    EXPECT_EQ(Enter(id).Result, CommandResults::OPERATION_ALREADY_PROCESSED);
    EXPECT_EQ(Fight(GameMode::Tournament, id, true), CommandResults::INVALID_CREATURE) << "he has no team";
    ChooseTeam(*Player, *tournament);
    EXPECT_EQ(StandingIn(id).FinalRank, 0) << "nobody has a place before his first battle";
    int64_t matchmakingScore = 0;
    const int64_t coins = CoinsOf(*Player);
    EXPECT_EQ(Fight(GameMode::Tournament, id, true), CommandResults::OK);
    EXPECT_GE(CoinsOf(*Player), coins + 20) << "for each victory";
    EXPECT_EQ(StandingIn(id).Score, 10);
    Look([&](Account&) {
      const auto calculation = tournament->GetTournamentData()->GetMatchmakingCalculation();
      matchmakingScore = calculation == MatchmakingCalculation::aggressiveConfig ? 20 : 10;
    });
    EXPECT_EQ(StandingIn(id).MatchmakingScore, matchmakingScore);

    const auto ben = Join(std::string("ben") + name);
    EXPECT_EQ(Enter(id, ben).Result, CommandResults::OK);
    ChooseTeam(*ben, *tournament);
    EXPECT_EQ(Fight(GameMode::Tournament, id, false, ben), CommandResults::OK);
    const int64_t rank = StandingIn(id).FinalRank;
    EXPECT_GT(StandingIn(id, ben).FinalRank, rank);

    EXPECT_EQ(Collect(id).Result, CommandResults::INVALID) << "it still runs";
    World->Clock.Advance(Orvex::TimeSpan::FromHours(73));
    const auto collected = Collect(id);
    EXPECT_EQ(collected.Result, CommandResults::OK);
    EXPECT_EQ(collected.FinalRank, rank);
    ASSERT_EQ(collected.Rewards.size(), 1u) << "one victory makes no champion, however few take part";
    EXPECT_EQ(collected.Rewards.front()->Get<int64_t>("ra"), 500);
    EXPECT_EQ(Collect(id).Result, CommandResults::REWARD_ALREADY_COLLECTED);
    EXPECT_EQ(Fight(GameMode::Tournament, id, true), CommandResults::EVENT_NOT_ACTIVE) << "it is over";
  }
}

TEST_F(TournamentsTest, ATeamStaysTogetherFromTheEntryToTheClose) {
  const auto tournament = WaitFor("common_ground");
  ASSERT_TRUE(tournament);
  ChooseTeam(*Player, *tournament);
  const auto isKept = [this, &tournament] {
    bool isKept = false;
    Look([&](Account& player) {
      player.Get<Decks>().Main()->CreatureList = {};
      const auto team = player.Get<Decks>().Find("TOURNAMENT", tournament->TrackingId);
      isKept = IsKeptByTeam(player, team->CreatureList.at(0));
    });
    return isKept;
  };
  EXPECT_FALSE(isKept()) << "he has only looked at it";
  Enter(tournament->TrackingId);
  EXPECT_TRUE(isKept());
  World->Clock.Advance(Orvex::TimeSpan::FromHours(73));
  EXPECT_FALSE(isKept());
}

TEST_F(TournamentsTest, WhatWasWonIsPaidAlsoWeeksLaterAndOnce) {
  const auto tournament = WaitFor("common_ground");
  ASSERT_TRUE(tournament);
  const std::string id = tournament->TrackingId;
  const auto ben = Join("ben");
  for (const auto& who : {Player, ben}) {
    Enter(id, who);
    ChooseTeam(*who, *tournament);
    EXPECT_EQ(Fight(GameMode::Tournament, id, true, who), CommandResults::OK);
  }
  World->Clock.Advance(Orvex::TimeSpan::FromDays(24));
  EXPECT_FALSE(Collect(id, ben).Rewards.empty()) << "the button was still on his screen";
  const auto missed = [&](const Ptr<Session>& who) {
    who->Player->Act([&] { who->Player->Did(PlayerCame()); });
    return Ask(GetMissedReward_Request(), who).Missed->Ids().size();
  };
  const size_t before = Ask(GetMissedReward_Request()).Missed->Ids().size(), bens = missed(ben);
  EXPECT_EQ(missed(Player), before + 1);
  EXPECT_EQ(missed(Player), before + 1);
  EXPECT_EQ(missed(ben), bens);
  EXPECT_EQ(Collect(id).Result, CommandResults::REWARD_ALREADY_COLLECTED);
}

TEST_F(TournamentsTest, TheSeasonCountsTrophies) {
  const auto season = WaitFor("season");
  ASSERT_TRUE(season);
  const std::string id = season->TrackingId;
  const auto ben = Join("ben");
  EXPECT_EQ(Enter(id, ben).NewScore, 0);
  EXPECT_EQ(Fight(GameMode::Seasonal, id, true, ben), CommandResults::OK);
  EXPECT_GT(StandingIn(id, ben).FinalRank, 3) << "one victory makes no champion";
  Look([](Account& player) { player.Get<Status>().Trophies = 1400; });
  const int64_t start = Enter(id).NewScore;
  EXPECT_GT(start, 900);
  EXPECT_EQ(Fight(GameMode::Seasonal, id, true), CommandResults::OK);
  int32_t trophies = 0;
  Look([&](Account& player) {
    trophies = player.Get<Status>().Trophies;
    EXPECT_EQ(player.Get<Status>().CurrentPvPSeasonalRank, 1);
  });
  EXPECT_GT(trophies, start);
  EXPECT_EQ(StandingIn(id).Score, trophies);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(73));
  EXPECT_EQ(Fight(GameMode::Seasonal, id, true), CommandResults::OK) << "the arena is always open";
  EXPECT_EQ(StandingIn(id).Score, trophies) << "but the season is over";
  EXPECT_FALSE(Collect(id).Rewards.empty());
}

TEST_F(TournamentsTest, ABattleThatHasBegunBeforeTheSeasonsEndCounts) {
  const auto season = WaitFor("season");
  ASSERT_TRUE(season);
  const std::string id = season->TrackingId;
  Enter(id);
  const int64_t start = StandingIn(id).Score;
  const int64_t left = season->GetTournamentCloseTimeInMillisec() - World->Clock.Time();
  World->Clock.Advance(Orvex::TimeSpan::FromMilliseconds(double(left)) - Orvex::TimeSpan::FromSeconds(2));
  const auto lasts = Orvex::TimeSpan::FromSeconds(4);
  EXPECT_EQ(Fight(GameMode::Seasonal, id, true, nullptr, lasts), CommandResults::OK);
  const int64_t score = StandingIn(id).Score;
  EXPECT_GT(score, start);
  EXPECT_EQ(Fight(GameMode::Seasonal, id, true, nullptr, lasts), CommandResults::OK);
  EXPECT_EQ(StandingIn(id).Score, score) << "the next one has begun too late";
}

template <class Reset>
Reset With(int64_t threshold, int64_t ceiling) {
  Reset reset;
  reset.ResetThreshold = threshold;
  reset.ResetCelling = ceiling;
  return reset;
}

TEST(TrophyResetTest, EachKindLeavesWhatItSays) {
  auto divided = With<ArenaTrophyResetByDivision>(2000, 3500);
  divided.DivisionFactor = 4;
  EXPECT_EQ(TrophiesAfter(divided, 1999), 1999);
  EXPECT_EQ(TrophiesAfter(divided, 2400), 2100);
  EXPECT_EQ(TrophiesAfter(divided, 9000), 2375) << "as if he had had as many as the ceiling";
  auto shared = With<ArenaTrophyResetByMultiplication>(2000, 0);
  shared.MultiplyFactor = 0.5f;
  EXPECT_EQ(TrophiesAfter(shared, 9000), 5500) << "there is no ceiling";
  auto raised = With<ArenaTrophyResetByAddition>(100, 300);
  raised.AdditionFactor = 50;
  EXPECT_EQ(TrophiesAfter(raised, 200), 250);
  EXPECT_EQ(TrophiesAfter(raised, 280), 300);
  auto lowered = With<ArenaTrophyResetBySubtraction>(1000, 3500);
  lowered.SubtractionFactor = 500;
  lowered.Floor = 900;
  EXPECT_EQ(TrophiesAfter(lowered, 2000), 1500);
  EXPECT_EQ(TrophiesAfter(lowered, 1200), 900);
}

TEST_F(TournamentsTest, PlayersMeetByTheScoreOfTheirTournament) {
  const std::string id = WaitFor("common_ground")->TrackingId;
  const auto score = [this](GameMode mode, const std::string& event) {
    GetMatchmakingScore_Request request;
    request.GameMode = GameModeToString(mode);
    request.TournamentEventId = event;
    return Ask(request);
  };
  EXPECT_EQ(score(GameMode::Tournament, id).Result, CommandResults::INVALID) << "he isn't in it";
  Enter(id);
  Look([&id](Account& player) {
    player.Get<Status>().Trophies = 900;
    player.Get<Tournaments>().Find(id)->MatchmakingScore = 30;
  });
  EXPECT_EQ(score(GameMode::Tournament, id).MatchmakingScore, 30);
  EXPECT_EQ(score(GameMode::Seasonal, "").MatchmakingScore, 900);
  EXPECT_EQ(score(GameMode::Brawl, "").MatchmakingScore, 900);
  EXPECT_EQ(score(GameMode::Pvp_Legacy, "").Result, CommandResults::NO_MATCHMAKING);
}

TEST_F(TournamentsTest, EachSeasonOfBrawlsExchangesTheCrestsOfTheLastOnce) {
  constexpr auto CRESTS = SorvelResourceType::BrawlCoins;
  const auto win = [this](int64_t crests) {
    Look([&](Account& player) { player.Get<Resources>().Amounts[static_cast<int32_t>(CRESTS)] = crests; });
  };
  const auto left = [this] {
    int64_t crests = 0;
    Look([&](Account& player) { crests = player.Get<Resources>().Of(CRESTS); });
    return crests;
  };
  const auto waitForExchange = [this] {
    for (bool isThere = false; !isThere; World->Clock.Advance(Orvex::TimeSpan::FromHours(24))) {
      const int64_t tomorrow = World->Clock.Time() + Orvex::MS_PER_DAY;
      Look([&](Account&) {
        isThere = !EventsDuring<BrawlCrestConversionEvent>(*World, tomorrow, tomorrow + 1).empty();
      });
    }
  };
  for (int season = 0; season < 2; season++) {
    waitForExchange();
    win(12);
    EXPECT_EQ(Ask(BrawlCrestConversion_Request()).Rewards.size(), 1u);
    EXPECT_EQ(left(), 0);
    win(7);
    EXPECT_TRUE(Ask(BrawlCrestConversion_Request()).Rewards.empty());
    EXPECT_EQ(left(), 7) << "those are of this season";
    World->Clock.Advance(Orvex::TimeSpan::FromHours(500));
  }
}

TEST_F(TournamentsTest, TheBestScoreOfASeasonIsPaidInTheEliteArenaToo) {
  const auto season = WaitFor("season");
  ASSERT_TRUE(season);
  Enter(season->TrackingId);
  Look([](Account&) {
    DataLink<PrizeBracketList>("season_elite_prizes").Get()->PrizeBrackets[0]->Score = 4000;
  });
  World->IsForDevelopers = true;
  Cheat_EditTournamentProgression_Request edit;
  edit.EventId = season->TrackingId;
  edit.Modifications = {.Score = 3600, .HighScore = 4200, .BattleCount = 1};
  EXPECT_EQ(Ask(edit).Result, CommandResults::OK);
  World->Clock.Advance(Orvex::TimeSpan::FromHours(73));
  const auto collected = Collect(season->TrackingId);
  EXPECT_EQ(collected.FinalRank, 1);
  const auto gems = [](const auto& reward) { return reward->template Get<int64_t>("ra") == 300; };
  EXPECT_TRUE(std::ranges::any_of(collected.Rewards, gems)) << "which only the first of its prizes has";
}

TEST_F(TournamentsTest, DevelopersChangeWhatTheyHaveReached) {
  const auto season = WaitFor("season");
  Enter(season->TrackingId);
  Cheat_EditTournamentProgression_Request edit;
  edit.EventId = season->TrackingId;
  edit.Modifications = {.Score = 2500, .Takedowns = 7};
  EXPECT_EQ(Ask(edit).Result, CommandResults::FEATURE_DISABLED);
  World->IsForDevelopers = true;
  const auto edited = Ask(edit);
  EXPECT_EQ(edited.PlayerSaveTrophies, 2500) << "a season's score";
  EXPECT_EQ(edited.Save->GetPlayerCurrentScore(edit.EventId), 2500);
  EXPECT_EQ(edited.Save->GetPlayerNumberOfTakedowns(edit.EventId), 7);
  EXPECT_GT(edited.Save->GetPlayerRank(edit.EventId), 0);
  edit.Modifications = {.IsParticipating = false};
  EXPECT_FALSE(Ask(edit).Save->IsSubscribedToTournament(edit.EventId));
}

}  // namespace
}  // namespace Backend
