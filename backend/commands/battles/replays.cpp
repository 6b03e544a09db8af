// The last battles of each player, to be seen again.

#include "backend/battle/battle_ended.h"
#include "backend/battle/matches.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "battle/model/match_phase_changed.h"
#include "battle/model/phase_actions.h"
#include "commands/battle/replay_messages.h"
#include "engine/core/contains.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using namespace Zal;

namespace {

// How many each player keeps; a battle stays recorded for longer if it is still among the last
// ones of somebody else.
constexpr size_t BATTLES_KEPT = 3;

struct Replays {
  static constexpr const char* KIND = "replays";
  void Describe(Engine::Fields& fields) { fields("ids", Ids); }
  std::vector<std::string> Ids;  // the last one at the end
};

// Belongs to all who fought in it.
struct Recording {
  static constexpr const char* KIND = "recording";
  void Describe(Engine::Fields& fields) {
    fields("replay", Replay);
    fields("viewers", Viewers);
  }
  OrvexNet::GameServerMap Replay;
  // The number of players whose list names this recording. Keep raises it, Forget lowers it, and
  // the recording goes when nobody is left.
  int64_t Viewers = 0;
};

// As they were at the beginning.
std::vector<Ptr<UnitDescriptor>> FirstUnits(const MatchData& match) {
  // The first phase change that adds units tells how the battle began, so the search stops there.
  // Without such an action, the match's own units have to do.
  for (const auto& update : match.Match_Update) {
    const auto phase = update.As<MatchUpdate_MatchPhaseChanged>();
    if (!phase) continue;
    for (const auto& action : phase->PhaseActions) {
      if (const auto units = action.As<PhaseAction_AddUnitsToMatch>()) return units->Units;
    }
  }
  return match.Units;
}

void Record(World& world, const Match& match) {
  const auto replay = New<ReplayInfos>();
  // Assigning through the base fills just the part that a replay shares with a match. It has to
  // come first, because the account ids and the first units below are read from what it copied.
  static_cast<MatchData&>(*replay) = *match.Describe();
  replay->MatchId = match.LoopId;
  replay->EndTime = world.Clock.Time();
  replay->PlayerIds = replay->GetAllAccountId();
  replay->Units = FirstUnits(*replay);
  world.States.Get<Recording>(match.LoopId).Replay = *OrvexNet::SfcSerializer::ToMap(*replay);
}

// Each call gives up one player's share, so it must be matched by one earlier count in Keep. After
// the removal the reference is no longer valid.
void Forget(States& states, const std::string& id) {
  Recording& recording = states.Get<Recording>(id);
  if (--recording.Viewers <= 0) states.Remove<Recording>(id);
}

// Runs for each player of a battle. The first one makes the recording and the others find it, so
// after a battle of two there is one recording with two viewers.
void Keep(Account& player, const BattleEnded& battle) {
  States& states = player.World.States;
  const std::string& id = battle.Match.LoopId;
  if (!states.Find<Recording>(id)) Record(player.World, battle.Match);
  ++states.Get<Recording>(id).Viewers;
  std::vector<std::string>& own = player.Get<Replays>().Ids;
  own.push_back(id);
  if (own.size() <= BATTLES_KEPT) return;
  // The oldest id is passed by reference out of the list, so it has to be forgotten before it is
  // erased. After battles a, b, c and d, a is given up and b, c and d remain.
  Forget(states, own.front());
  own.erase(own.begin());
}

void TellReplay(Session& session, const GetReplay_Request& request, GetReplay_Response& answer) {
  const std::vector<std::string>& own = session.Player->Get<Replays>().Ids;
  const bool isOwn = Engine::Contains(own, request.MatchId);
  // The recording is looked for just when the id is in the player's own list, so another's battle
  // gets the same refusal as one that doesn't exist.
  const Recording* recording = isOwn ? session.World->States.Find<Recording>(request.MatchId) : nullptr;
  if (!recording) throw Refused(CommandResults::REPLAY_NOT_FOUND);
  answer.Replay = New<ReplayInfos>();
  OrvexNet::SfcSerializer::InitializeObject(*answer.Replay, recording->Replay);
}

}  // namespace

const Area REPLAYS([](CommandTable& commands) {
  commands.Add<GetReplayList_Request>(
      [](Session& session, const GetReplayList_Request&, GetReplayList_Response& answer) {
        answer.ReplayList = session.Player->Get<Replays>().Ids;
        if (answer.ReplayList.empty()) throw Refused(CommandResults::REPLAY_LIST_EMPTY);
      });
  commands.Add<GetReplay_Request>(&TellReplay);
});
const Area RECORDER([](Deeds& deeds) {
  deeds.On<BattleEnded>(&Keep);
  // The recordings are given up before the list that names them. Otherwise their viewers would
  // never come down to 0, and they would stay in the world's states.
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) {
    for (const std::string& id : player.Get<Replays>().Ids) Forget(player.World.States, id);
    player.Forget<Replays>();
  });
});

}  // namespace Backend
