/*
 * Plays an alliance of two members through championships and checks how points add up, what
 * happens to them when a member goes, and who is paid for the tier, when and how often. The
 * fixture founds the alliance, lets a second player join and moves on to a championship, whose
 * tracking id and leaderboard id the helpers put into their requests. Points come from direct
 * calls, from battles of companions or from the developers' command. What goals hear of earned
 * points is gathered in one list that the tests share.
 */
#include "backend/alliances/championship.h"

#include "backend/alliances/companion_alliances.h"
#include "backend/battle/matches.h"
#include "backend/command_fixture.h"
#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/creatures.h"
#include "backend/player/scores.h"
#include "backend/tournaments/scores_of_companions.h"
#include "battle/model/match_updates.h"
#include "commands/alliance/championship_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/rewards/missed_rewards.h"
#include "commands/session/reliable_direct_message.h"
#include "commands/tournaments/seasonal_messages.h"
#include "commands/tournaments/tournament_event.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {
namespace {

using namespace Zal;
using Orvex::TimeSpan;

// What goals have heard of.
std::vector<AlliancePointsEarned> earned;
// Lives as long as the test program, so it also hears the deeds of other tests. Whoever counts
// what was earned must clear the list first.
const Area LISTENER([](Deeds& deeds) {
  deeds.On<AlliancePointsEarned>([](Account&, const AlliancePointsEarned& deed) { earned.push_back(deed); });
});

class ChampionshipTest : public CommandFixture {
 protected:
  // The order matters: Enter needs the Id that the founding gives, and points can be brought only
  // once Begin has reached a running championship.
  ChampionshipTest() : CommandFixture({.Level = 5}) {
    World->IsForDevelopers = true;
    // The icon 7 is looked for again in the test of the opponents.
    World->Act([this] { Id = FoundAlliance(*Player->Player, {.Name = "River Folk", .Icon = 7}).Id; });
    Other = Join("ben");
    Enter(Other);
    Begin();
  }
  // May be called again to reach the next championship. EventId and ScoreId then mean the new one,
  // so a test that still needs the former must keep its id.
  void Begin() {
    EventId = GoToEvent("Championship of the alliances");
    World->Act([this] { ScoreId = RunningChampionship(*World)->CurrentLeaderboardId; });
  }
  void Enter(const Engine::Ptr<Session>& who) {
    World->Act([&] { JoinAlliance(*who->Player, *FindAlliance(*World, Id), who->Player->Id); });
  }
  void Leave(const Engine::Ptr<Session>& who) {
    World->Act([&] { LeaveAlliance(*who->Player, *FindAlliance(*World, Id), who->Player->Id); });
  }
  void Bring(const Engine::Ptr<Session>& who, int64_t points) {
    // AddPoints answers what it has credited. Equality shows that the player has an alliance and
    // that a championship runs.
    who->Player->Act([&] { EXPECT_EQ(AddPoints(*who->Player, points), points); });
  }
  int64_t Total(int64_t championship) {
    int64_t total = 0;
    World->Act([&] {
      total = PointsOf(*World, championship, Id).Total();
      // The ranking is written apart from the points, so each call of this helper also checks that
      // both still agree.
      EXPECT_EQ(RankingOf(*World, championship).ScoreOf(Id).Present, total) << "as the ranking says";
    });
    return total;
  }
  CollectAllianceReward_Response Collect(const Engine::Ptr<Session>& who) {
    CollectAllianceReward_Request request;
    // The command compares this field with the tracking id of the event, despite its name.
    request.AllianceId = EventId;
    request.ScoreId = ScoreId;
    return Ask(request, who);
  }

  int64_t Id = 0, ScoreId = 0;
  std::string EventId;
  Engine::Ptr<Session> Other;
};

TEST_F(ChampionshipTest, EachMemberCollectsForAllOfThemOnce) {
  Bring(Player, 200);
  Bring(Other, 60);
  EXPECT_EQ(Collect(Player).Result, CommandResults::INPUT_INVALID) << "it still runs";
  // Past the end of the championship, which the command still finds by its ScoreId.
  World->Clock.Advance(TimeSpan::FromDays(6));
  const auto late = Join("cat");
  Enter(late);
  // He is a member, but only since after the end, so his tier is -1 and has no reward.
  EXPECT_EQ(Collect(late).Result, CommandResults::REWARD_NOT_ELIGIBLE);
  for (const auto& who : {Player, Other}) {
    const auto answer = Collect(who);
    // Both get the tier of the 260 points they have together, also the one who brought only 60.
    EXPECT_EQ(answer.FinalTier, 1);
    EXPECT_FALSE(answer.Rewards.empty());
    EXPECT_EQ(Collect(who).Result, CommandResults::REWARD_ALREADY_COLLECTED);
  }
  EXPECT_TRUE(Ask(GetAllianceSave_Request()).Save->HasCollected(ScoreId));
}

TEST_F(ChampionshipTest, WhoWasAwayAtTheEndFindsHisRewardWhenHeComes) {
  Bring(Player, 200);
  Bring(Other, 60);
  // Long enough for the championship to be among the past events, from which PlayerCame pays.
  World->Clock.Advance(TimeSpan::FromDays(20));
  const auto late = Join("cat");
  Enter(late);
  // Lets the player come once more and counts all the missed rewards that he is then shown.
  const auto missed = [this](const Engine::Ptr<Session>& who) {
    who->Player->Act([&] { who->Player->Did(PlayerCame()); });
    return Ask(GetMissedReward_Request(), who).Missed->Ids().size();
  };
  EXPECT_EQ(missed(late), 0u);
  EXPECT_EQ(missed(Player), 1u);
  // The first coming has marked the championship as collected. The reward is still shown, but a
  // second one isn't added.
  EXPECT_EQ(missed(Player), 1u) << "once";
  EXPECT_EQ(Collect(Player).Result, CommandResults::REWARD_ALREADY_COLLECTED);
  // PlayerCame wasn't raised for him after the end, so nothing has been paid to him and the
  // command still works.
  EXPECT_EQ(Collect(Other).FinalTier, 1) << "the button was still on his screen";
}

TEST_F(ChampionshipTest, WhoLeavesTakesHisPointsOutOfTheRunningOneOnly) {
  Bring(Player, 100);
  Bring(Other, 50);
  const int64_t former = ScoreId;
  Begin();
  EXPECT_NE(ScoreId, former);
  Bring(Player, 10);
  Bring(Other, 30);
  Leave(Other);
  // 100 + 50: what he brought to the former championship stays with the alliance.
  EXPECT_EQ(Total(former), 150);
  // 10 + 30 less his 30.
  EXPECT_EQ(Total(ScoreId), 10);
}

TEST_F(ChampionshipTest, BattlesInTournamentsBringPoints) {
  World->Act([this] { FoundCompanionAlliances(*World); });
  for (int i = 0; i < 5; i++) {
    World->Act([this] {
      for (const auto& tournament : EventsNow<ITournamentEvent>(*World))
        LetCompanionsFight(*World, tournament->CurrentLeaderboardId);
    });
    World->Clock.Advance(TimeSpan::FromMinutes(3));
  }
  World->Act([this] {
    const int64_t theirs = FindAllianceByName(*World, "Fern Keepers")->Id;
    // The test adds no points itself, so what is there has come from the battles.
    EXPECT_GT(PointsOf(*World, ScoreId, theirs).Total(), 0);
    EXPECT_GT(RankingOf(*World, ScoreId).RankOf(theirs), 0);
  });
}

// Before they fight, both see the alliance of each and what it has reached.
TEST_F(ChampionshipTest, OpponentsInATournamentAreToldTheScores) {
  Bring(Player, 70);
  Bring(Other, 60);
  // Belongs to no alliance, so there is no score of hers to tell.
  const auto stranger = Join("dora");
  World->Act([&] {
    MatchSetup setup;
    setup.Mode = GameMode::Tournament;
    for (const auto& who : {Player, stranger}) {
      // A copy, so that the match doesn't work on the creature the player owns.
      const auto creature = New<Creature>(*who->Player->Get<Creatures>().Owned.front());
      creature->Initialize();
      setup.Seats.push_back({who->Player->Id, who == Player ? 0 : 1, {creature}});
    }
    const auto match = MatchesOf(*World).Begin(*World, setup);
    // Both are introduced before either is ready, since the scores are to be known before the
    // fight.
    for (const auto& who : {Player, stranger}) match->Introduce(*who->Player, 0);
    for (const auto& who : {Player, stranger}) match->SetReady(who->Player->Id);
    EXPECT_TRUE(std::ranges::any_of(match->Describe()->Match_Update, [](const auto& update) {
      const auto connected = update.template As<MatchUpdate_PlayerConnected>();
      return connected && connected->PlayerGuildIconId == 7;
    }));
  });
  // A list and not a map, so that a score told twice would make the comparison fail.
  std::vector<std::pair<int64_t, int64_t>> scores;  // by account
  for (const auto& told : Ask(ReliableDirectMessageRequest(), stranger).Messages) {
    // Other messages may be waiting for her as well.
    if (told->Key != CommandIds::GET_GUILD_TOTAL_SCORE_FOR_FACE_OFF) continue;
    GetGuildTotalScoreForFaceOff_Response score;
    OrvexNet::SfcSerializer::InitializeObject(score, *told->Message);
    scores.emplace_back(score.AccountId, score.TotalScore);
  }
  // 70 + 60 = 130, told once, and nothing about an alliance of her own.
  EXPECT_EQ(scores, (std::vector<std::pair<int64_t, int64_t>>{{Player->Player->Id, 130}}));
}

TEST_F(ChampionshipTest, DevelopersBringPointsAsIfFromATournament) {
  AddAlliancePoints_Request request;
  request.ScoreId = ScoreId;
  request.Score = 40;
  request.TournamentId = "none of these";
  EXPECT_EQ(Ask(request).Result, CommandResults::INPUT_INVALID);
  // The refusal came before the points were added.
  EXPECT_EQ(Total(ScoreId), 0);
  World->Act([&] { request.TournamentId = EventsNow<ITournamentEvent>(*World).front()->TrackingId; });
  earned.clear();
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  EXPECT_EQ(Total(ScoreId), 40);
  ASSERT_EQ(earned.size(), 1u);
  EXPECT_EQ(earned[0].Tournament, request.TournamentId);
  // The ScoreId of the request is that of the running championship, so the deed names its event.
  EXPECT_EQ(earned[0].Championship, EventId);
}

TEST_F(ChampionshipTest, TheBestFiftyCount) {
  ChampionshipPoints points;
  for (int i = 1; i <= 52; i++) points.Members[std::to_string(i)] = i;
  // The numbers from 1 to 52 add up to 1378. The two smallest, 1 and 2, fall out, which leaves
  // 1375.
  EXPECT_EQ(points.Total(), 52 * 53 / 2 - 3);
}

}  // namespace
}  // namespace Backend
