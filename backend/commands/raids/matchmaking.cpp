// Lobbies that look for further players meet when both want the same boss and have room for everybody. Clients draw whether
// they wait to be found or look for others, for some seconds each. Few look at the same time, so that none is left out for its
// role, and one to which the computer's players have come meanwhile can still be found by people.
#include "backend/matchmaking/matchmaking.h"

#include <algorithm>

#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/outbox.h"
#include "backend/lobbies/lobbies.h"
#include "base/values/units_of_time.h"
#include "commands/raids/raid_matchmaking_messages.h"

namespace Backend {

using namespace Zal;

namespace {

struct Entry {
  RaidMatchmakingRole Role{};
  std::string Pool;
  int64_t End = 0;         // until then, its players would move
  int64_t MovesUntil = 0;  // they may be on their way for so long
};
struct Pools {
  std::map<std::string, Entry> ByLobby;
};

bool HasRemovedAnyOf(const Lobby& lobby, const Lobby& guests) {
  return std::ranges::any_of(guests.Data->GetAccountIds(), [&lobby](int64_t account) {
    return !IsCompanion(account) && lobby.HasRemoved(account);
  });
}

// Without its owner, nobody could begin the other one's raid.
bool CanMeet(const World& world, const Lobby& own, const Lobby& other) {
  return own.Id() != other.Id() && own.Data->LobbyRaidDataId == other.Data->LobbyRaidDataId &&
         own.HasRoomForPeopleOf(other) && world.FindSession(other.Data->GetOwnerId()) &&
         !HasRemovedAnyOf(own, other) && !HasRemovedAnyOf(other, own);
}

constexpr int64_t LONGEST_ROLE = Orvex::MS_PER_MINUTE, LONGEST_WAY = 10 * Orvex::MS_PER_SECOND;

// The searcher's players will come, unless they have just changed their minds: then others still find them. Where they go,
// there may be room for more.
void Introduce(World& world, const Lobby& searcher, const Lobby& found, const std::string& pool) {
  world.Live<Pools>().ByLobby[searcher.Id()].MovesUntil = world.Clock.Time() + LONGEST_WAY;
  const int64_t owner = searcher.Data->GetOwnerId();
  const std::string lobby = found.Data->ToMatchmakingLobby();
  OrvexNet::MatchmakingOfflineAnswerReceived answer;
  answer.AccountId = found.Data->GetOwnerId();
  answer.Data = lobby;
  answer.PoolId = pool;
  if (TellQueue(world, owner, answer)) return;
  // Whose queue isn't open yet hears of it where he asked.
  RaidMatchmakingFound_Response message;
  message.LobbyData = lobby;
  if (const auto player = world.FindAccount(owner))
    Push(*player, message, {Orvex::TimeSpan::FromMilliseconds(LONGEST_WAY)});
}

void Look(World& world, const Lobby& lobby, const Entry& own) {
  auto& pools = world.Live<Pools>().ByLobby;
  std::erase_if(pools, [&world](const auto& entry) { return !Lobbies(world).Find(entry.first); });
  const auto other = std::ranges::find_if(pools, [&](const auto& entry) {
    return entry.second.MovesUntil <= world.Clock.Time() &&
           CanMeet(world, lobby, *Lobbies(world).Find(entry.first));
  });
  if (other == pools.end()) return;
  const Lobby& met = *Lobbies(world).Find(other->first);
  // Who has filled his places with the computer's players meanwhile looks no further.
  const bool isOtherMoving = own.Role == RaidMatchmakingRole::Foundable && met.Data->IsMatchmaking &&
                             other->second.Role == RaidMatchmakingRole::Searcher &&
                             other->second.End >= world.Clock.Time();
  if (isOtherMoving) {
    Introduce(world, met, lobby, own.Pool);
  } else {
    Introduce(world, lobby, met, own.Pool);
  }
}

void SetOnOff(Session& session, const SetRaidMatchmakingOnOff_Request& request,
              SetRaidMatchmakingOnOff_Response&) {
  World& world = *session.World;
  Lobby* const lobby = Lobbies(world).FindOf(session.Player->Id);
  if (!lobby || !lobby->Data->IsLobbyOwner(session.Player->Id)) throw Refused(CommandResults::INVALID);
  lobby->Data->IsMatchmaking = request.SetMatchmakingOn && !lobby->Data->IsLobbyFull();
  const int64_t length = std::clamp<int64_t>(request.TimeDuration, 0, LONGEST_ROLE);
  const Entry own{request.MatchmakingRole, request.PoolName, world.Clock.Time() + length};
  RaidMatchmakingStatus_Response status;
  status.PoolName = request.PoolName;
  status.Status = RaidMatchmakingStatus::CancelFoundableSuccess;
  if (lobby->Data->IsMatchmaking) {
    const bool isSearching = own.Role == RaidMatchmakingRole::Searcher;
    status.Status =
        isSearching ? RaidMatchmakingStatus::SetSearcherSuccess : RaidMatchmakingStatus::SetFoundableSuccess;
    status.ExpirationTimeStamp = own.End;
  }
  if (request.SetMatchmakingOn) {
    world.Live<Pools>().ByLobby[lobby->Id()] = own;
    Look(world, *lobby, own);
  } else {
    world.Live<Pools>().ByLobby.erase(lobby->Id());
  }
  session.Push(status);
  TellAll(world, *lobby->Data, LobbyActionResult::LobbyMatchmakingStateChanged);
}

}  // namespace

const Area RAID_MATCHMAKING([](CommandTable& commands) {
  commands.Add<SetRaidMatchmakingOnOff_Request>(&SetOnOff);
});

}  // namespace Backend
