// Battles of tournaments bring points to the player's alliance, and its championship pays each member by the tier that
// they have reached together.
#include "backend/alliances/championship.h"

#include "backend/alliances/missions.h"
#include "backend/battle/battle_ended.h"
#include "backend/battle/match.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/login.h"
#include "backend/framework/past_events.h"
#include "backend/framework/rules.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/scores.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/rewards/payout.h"
#include "backend/tournaments/tournaments.h"
#include "commands/alliance/championship_messages.h"
#include "commands/tournaments/tournament_event.h"

namespace Backend {

using namespace Zal;

namespace {

// Read by player.Get, so the marks of what was collected belong to one account and not to the
// alliance: one member's collecting leaves the reward of the others open.
struct ChampionshipSave : AllianceSave {
  static constexpr const char* KIND = "championships";
};

// --- Points

// In which the battle began, also when it has ended meanwhile; empty for none.
std::string ChampionshipOf(World& world, const Match& match) {
  // The end is held against the start of the match and not against the present time. A battle
  // begun a minute before the end and finished a minute after it still finds its championship, as
  // long as EventsNow lists it.
  const int64_t began = match.Started();
  for (const auto& event : EventsNow<IAllianceChampionshipEvent>(world))
    if (!event->IsChampionshipOver(began) && event->IsValid()) return event->TrackingId;
  return "";
}

// Each creature that he defeats counts, and once so many are defeated in one tournament, there is a bonus.
void CountBattle(Account& player, const TournamentBattleEnded& deed) {
  constexpr int64_t FOR_EACH = 10, TO_WIN = 3;
  // Returns before anything is written, so the end of such a battle gets no championship id here
  // either.
  if (!deed.Tournament.IsRunning()) return;
  const BattleEnded& battle = deed.Battle;
  const TournamentSettings& settings = deed.Tournament.GetSettings();
  // At least 1, so that a setting of 0 doesn't wipe out the points.
  const int64_t multiplier = std::max<int64_t>(settings.AlliancePointsMultiplier, 1);
  // Also when the opponents have given up.
  const int64_t defeated = battle.IsWon ? std::max<int64_t>(battle.Defeated, TO_WIN) : battle.Defeated;
  // A win after 2 takedowns, because the opponent gave up, counts as 3: with a multiplier of 2
  // that is 3 * 10 * 2 = 60, while a loss with 2 takedowns brings 40. What follows goes by the
  // answer of AddPoints and not by what was asked of it.
  int64_t points = AddPoints(player, defeated * FOR_EACH * multiplier);
  // A reference, because the mark has to stay in his participation for his next battles in this
  // tournament.
  bool& isBonusGiven = deed.Own.IsParticipationAlliancePointsGiven;
  if (deed.Tournament.CanGiveBonusPoint() && !isBonusGiven &&
      deed.Own.NumberOfTakedowns >= settings.NumberOfTakedowns) {
    const int64_t bonus = AddPoints(player, settings.AllianceBonusPoints * multiplier);
    // Marked only when something was credited. If the bonus came to 0, a later battle tries again.
    isBonusGiven = bonus > 0;
    points += bonus;
  }
  // Points above 0 are taken to mean that a championship runs now, so its pointer isn't checked.
  // Without points it is looked up by the start of the match, and the id may be empty.
  const std::string championship =
      points > 0 ? RunningChampionship(player.World)->TrackingId : ChampionshipOf(player.World, battle.Match);
  // Written before the return below, since a battle that brought no points names its championship
  // too.
  battle.End->ChampionshipEventId = championship;
  if (points == 0) return;
  battle.Reward->AlliancePoints = points;
  player.Did(AlliancePointsEarned{points, deed.Tournament.TrackingId, championship});
}

// What somebody who goes has brought to the running championship goes with him.
void Forget(Account& player, const AllianceLeft& deed) {
  // Former championships aren't touched, so the alliance keeps there what he has brought.
  const auto championship = RunningChampionship(player.World);
  if (!championship) return;
  const int64_t id = championship->CurrentLeaderboardId;
  ChampionshipPoints& points = PointsOf(player.World, id, deed.Alliance);
  // If he brought nothing, the total is as before and the ranking can stay. An alliance that has
  // ended goes on all the same, because its place has to be removed.
  if (points.Members.erase(std::to_string(player.Id)) == 0 && !deed.HasEnded) return;
  Ranking& ranking = RankingOf(player.World, id);
  // When nobody with points is left, the alliance leaves the ranking instead of standing in it
  // with 0.
  if (points.Members.empty() || deed.HasEnded) return ranking.Remove(deed.Alliance);
  // Summed up again after the erasing: of 10 and 30 points, 10 remain when the second member goes.
  ranking.Put(deed.Alliance, points.Total());
}

// Who came after its end has nothing to do with it.
bool WasThere(const Account& player, const Alliance& alliance,
              const IAllianceChampionshipEvent& championship) {
  // The alliance must be the player's own, as the member found is used without a check. Whoever
  // joined in the very millisecond of the end came too late.
  return alliance.Find(player.Id)->Since < championship.GetTournamentEndDate().ToUnixMilliseconds();
}

// The scores travel in a pushed AlliancePointsChanged and not in the response, which stays
// untouched. Without an alliance the message is pushed too, with INPUT_INVALID as its result.
void Tell(Session& session, const RequestAllianceInfo_Request& request, RequestAllianceInfo_Response&) {
  Account& player = *session.Player;
  const Alliance* const alliance = AllianceOf(player);
  AlliancePointsChanged news;
  news.Result = alliance ? CommandResults::OK : CommandResults::INPUT_INVALID;
  if (alliance) {
    const ChampionshipPoints& points = PointsOf(player.World, request.ScoreId, alliance->Id);
    news.SubmittedScore = points.Of(player.Id);
    news.TotalScore = points.Total();
    // The points are kept by account id as text, hence the conversion back to a number.
    for (const auto& [account, each] : points.Members)
      news.Contributors.All.push_back({std::stoll(account), each});
    const auto championship = FindChampionship(player.World, request.ScoreId);
    // For an unknown championship, or for someone who joined after its end, the expected tier and
    // reward keep their defaults.
    if (championship && WasThere(player, *alliance, *championship)) {
      news.ExpectedTierLevel = championship->GetTierIndex(news.TotalScore);
      news.ExpectedRewardGuid = championship->GetRewardLink(news.ExpectedTierLevel).Guid;
    }
  }
  player.Push(news);
  // OnSeen in mission_companions.cpp listens to this and sends the companions of the alliance out.
  if (alliance) player.Did(AllianceProgressSeen{alliance->Id});
}

// --- The reward

// None when he wasn't there.
const Alliance* AllianceIn(const IAllianceChampionshipEvent& championship, const Account& player) {
  // Goes by the alliance he is in now, not by the one he was in when the championship ended.
  const Alliance* const alliance = AllianceOf(player);
  return alliance && WasThere(player, *alliance, championship) ? alliance : nullptr;
}

// Taken from the total of the alliance, so a member with 60 points and one with 200 reach the same
// tier.
int32_t TierOf(World& world, const IAllianceChampionshipEvent& championship, const Alliance& alliance) {
  return championship.GetTierIndex(PointsOf(world, championship.CurrentLeaderboardId, alliance.Id).Total());
}

// Checks nothing itself: callers must have made sure that the reward isn't collected yet and that
// this tier has one. The mark is set before the reward is given.
Payout Pay(Account& player, const IAllianceChampionshipEvent& championship, int32_t tier) {
  player.Get<ChampionshipSave>().SetCollected(championship.CurrentLeaderboardId, championship.TrackingId,
                                              tier);
  Payout payout(player, PayoutKind::Purchase);
  payout.Incubators = CollectingIncubatorRequirement::IncubatorType::Championship;
  payout.Give(championship.GetReward(tier));
  return payout;
}

// Its event may have ended since it was shown to him.
void Collect(Session& session, const CollectAllianceReward_Request& request,
             CollectAllianceReward_Response& answer) {
  Account& player = *session.Player;
  const auto championship = FindChampionship(*session.World, request.ScoreId);
  // The AllianceId of the request holds the tracking id of the event, not the id of an alliance.
  // Both it and the ScoreId must fit, and the championship must be over.
  if (!championship || championship->TrackingId != request.AllianceId ||
      !championship->IsChampionshipOver(session.World->Clock.Time()))
    throw Refused(CommandResults::INPUT_INVALID);
  if (player.Get<ChampionshipSave>().HasCollected(request.ScoreId))
    throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
  const Alliance* const alliance = AllianceIn(*championship, player);
  // Without an alliance that counts, the tier is -1, for which no reward is expected. The refusal
  // below thus also keeps a null alliance from the lines after it.
  const int32_t tier = alliance ? TierOf(*session.World, *championship, *alliance) : -1;
  if (!championship->GetReward(tier)) throw Refused(CommandResults::REWARD_NOT_ELIGIBLE);
  Pay(player, *championship, tier).Tell(answer);
  const ChampionshipPoints& points = PointsOf(player.World, request.ScoreId, alliance->Id);
  answer.EventTrackingId = championship->TrackingId;
  answer.AlliancePoints = points.Total();
  answer.AlliancePointsContribution = points.Of(player.Id);
  answer.FinalTier = tier;
  answer.RewardId = championship->GetRewardLink(tier).Guid;
}

// What he hasn't collected while the event ran is his, and is shown to him as a missed reward.
void PayWhatIsLeft(Account& player, const PlayerCame&) {
  if (!AllianceOf(player)) return;
  const Rules rules(player);
  for (const auto& championship : PastEvents<IAllianceChampionshipEvent>(player.World)) {
    const Alliance* const alliance = AllianceIn(*championship, player);
    // The same leaderboard id under which Pay sets its mark, so coming a second time pays nothing
    // more.
    if (!alliance || player.Get<ChampionshipSave>().HasCollected(championship->CurrentLeaderboardId))
      continue;
    const int32_t tier = TierOf(player.World, *championship, *alliance);
    // A tier without a reward leaves no mark, so such a championship is looked at again when he
    // next comes.
    if (championship->GetReward(tier)) KeepUntilSeen(player, Pay(player, *championship, tier));
  }
}

// --- For developers

void Change(Session& session, const AddAlliancePoints_Request& request, AddAlliancePoints_Response& answer) {
  RequireDeveloper(session);
  Account& player = *session.Player;
  const Alliance* const alliance = AllianceOf(player);
  if (!alliance) throw Refused(CommandResults::INPUT_INVALID);
  const auto tournament =
      request.TournamentId.empty() ? nullptr : FindTournament(player.World, request.TournamentId);
  // Refused before any points are added, so a wrong tournament changes nothing.
  if (!request.TournamentId.empty() && !tournament) throw Refused(CommandResults::INPUT_INVALID);
  // A negative score goes through here and takes points away, but the deed below is raised for
  // positive ones only.
  if (request.Score != 0) AddPoints(player.World, request.ScoreId, alliance->Id, player.Id, request.Score);
  if (request.Score > 0 && tournament) {
    const auto championship = FindChampionship(player.World, request.ScoreId);
    player.Did(AlliancePointsEarned{request.Score, request.TournamentId,
                                    championship ? championship->TrackingId : ""});
  }
  if (!request.Modifications) return;
  // Sets or clears the mark without paying anything. It is kept under the ScoreId of the request
  // as text.
  player.Get<ChampionshipSave>().Progressions[std::to_string(request.ScoreId)].RewardCollected =
      request.Modifications->RewardCollected;
  answer.RewardCollectedModified = true;
}

}  // namespace

const Area ALLIANCE_CHAMPIONSHIP([](CommandTable& commands) {
  commands.Add<GetAllianceSave_Request>(
      [](Session& session, const GetAllianceSave_Request&, GetAllianceSave_Response& answer) {
        answer.Save = session.Player->Get<ChampionshipSave>();
      });
  commands.Add<RequestAllianceInfo_Request>(&Tell);
  commands.Add<CollectAllianceReward_Request>(&Collect);
  commands.Add<AddAlliancePoints_Request>(&Change);
});
const Area ALLIANCE_CHAMPIONSHIP_DEEDS([](Deeds& deeds) {
  deeds.On<TournamentBattleEnded>(&CountBattle);
  deeds.On<AllianceLeft>(&Forget);
  deeds.On<PlayerCame>(&PayWhatIsLeft);
  // This handler drops his marks of collecting; the points he brought to the alliance aren't
  // touched by it.
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<ChampionshipSave>(); });
});

}  // namespace Backend
