// Battles against raid bosses: what players win there, and their votes.
#include "backend/battle/battle_ended.h"
#include "backend/battle/raid_votes.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/login.h"
#include "commands/map/raid_save.h"
#include "data/records/battles/raid_data.h"

namespace Backend {

using namespace Zal;

namespace {

struct Raids : RaidSave {
  static constexpr const char* KIND = "raids";
};

// Each victory of a day brings the next reward of the raid's pile.
void EndRaid(Account& player, const BattleEnded& battle) {
  if (battle.Mode != GameMode::Raid) return;
  const std::string& id = battle.Match.Setup.Subject->RaidId;
  Raids& raids = player.Get<Raids>();
  const auto raid = DataLink<RaidData>(RaidData::GetRaidDataIdFromRaidId(id)).GetNoWarning();
  if (battle.IsWon) {
    battle.Pay->Incubators = CollectingIncubatorRequirement::IncubatorType::Raid;
    if (const auto reward = raid ? raids.GetNextReward(id, *raid) : nullptr) battle.Pay->Give(reward);
    raids.AddWin(1, id);
  } else {
    raids.AddLoss(1, id);
  }
  raids.Participations[id].TimeStamp = player.World.Clock.Time();
  if (battle.IsWon || battle.IsDraw) return;
  battle.End->CanRetry = true;
  battle.End->RetryVoteEndTime = RaidVotesOf(player.World).AskForRetry(player.World, battle.Match);
}

void WatchWhoLeaves(Account& player, const PlayerLeft&) {
  const auto absence = Orvex::TimeSpan::FromMilliseconds(RaidVotes::SHORT_ABSENCE);
  player.World.Clock.After(absence, [&world = player.World, id = player.Id] {
    if (!world.FindSession(id)) RaidVotesOf(world).GoOnWithout(world, id);
  });
}

void Edit(Session& session, const EditRaidSave_Request& request, EditRaidSave_Response& answer) {
  RequireDeveloper(session);
  Raids& raids = session.Player->Get<Raids>();
  int64_t more = 0;
  request.Modifications->Read("v", more);
  constexpr int64_t MOST = 1'000'000;
  if (more < -MOST || more > MOST) throw Refused(CommandResults::INVALID);
  RaidParticipation& raid = raids.Participations[request.RaidId];
  raid.RaidId = request.RaidId;
  raid.VictoryCount = std::max<int64_t>(raid.VictoryCount + more, 0);
  raid.BattleCount = std::max(raid.BattleCount, raid.VictoryCount);
  answer.Save = raids;
}

}  // namespace

const Area RAIDS([](CommandTable& commands) {
  commands.Add<GetRaid_Request>([](Session& session, const GetRaid_Request&, GetRaid_Response& answer) {
    answer.Save = session.Player->Get<Raids>();
  });
  commands.Add<EditRaidSave_Request>(&Edit);
  commands.Add<SubmitVote_Request>(
      [](Session& session, const SubmitVote_Request& request, SubmitVote_Response& answer) {
        answer.Vote = RaidVotesOf(*session.World).Vote(*session.Player, request.LoopUUID, request.PlayerVote);
      });
  commands.Add<GetVoteInProgress_Request>(
      [](Session& session, const GetVoteInProgress_Request& request, GetVoteInProgress_Response& answer) {
        answer.Vote = RaidVotesOf(*session.World).Find(request.LoopUUID);
        if (!answer.Vote) throw Refused(CommandResults::VOTE_NOT_ALLOWED);
      });
});
const Area RAID_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<Raids>(); });
  deeds.On<BattleEnded>(&EndRaid);
  deeds.On<PlayerLeft>(&WatchWhoLeaves);
});

}  // namespace Backend
