// Matches: making and joining them, the players' choices, and finding a match again.
#include <algorithm>

#include "backend/battle/battle_ended.h"
#include "backend/battle/matches.h"
#include "backend/battle/searches.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/lobbies/lobbies.h"
#include "backend/messages/reliable_messages.h"
#include "backend/opponents/opponents.h"
#include "backend/player/friendships.h"
#include "backend/player/status.h"
#include "backend/tournaments/tournaments.h"
#include "battle/model/game_mode_settings.h"
#include "commands/framework/command_ids.h"
#include "commands/session/loop_in_progress.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/settings/brawl_config_data.h"

namespace Backend {

using namespace Zal;

namespace {

// --- Making a match

// Each of two people asks for the match; the first one waits for the other.
struct Proposal {
  int64_t Since = 0;
  std::string Battle;
};
struct Waiting {
  std::map<std::pair<int64_t, int64_t>, Proposal> Proposals;  // by who has asked, and for whom
};

// Its mode and its event: nobody is drawn into another battle than the one for which he asked.
std::string BattleOf(const CreateMatch_Request& request) {
  std::string battle = std::to_string(int32_t(ModeOf(request.GameMode)));
  for (const char* const event : {"teid", "beid"})
    battle += " " + (request.Options ? request.Options->Get<std::string>(event) : "");
  return battle;
}

Ptr<Account> FindOpponent(const Session& session, const CreateMatch_Request& request) {
  for (const auto& side : request.PlayerIds) {
    for (const int64_t account : side) {
      if (account > 0 && account != session.Player->Id) return session.World->FindAccount(account);
    }
  }
  return nullptr;
}

void BeginBetween(Session& session, Account& opponent, const CreateMatch_Request& request,
                  CreateMatch_Response& answer) {
  constexpr int64_t TIME_TO_AGREE = 15'000;
  Matches& matches = MatchesOf(*session.World);
  const auto own = matches.Find(*session.Player);
  if (own && own->HasPlayer(opponent.Id)) {
    answer.MatchLoopUUID = own->LoopId;
    return;
  }
  if (own) throw Refused(CommandResults::OTHER_MATCH_IN_PROGRESS);
  if (ModeOf(request.GameMode) == GameMode::FriendlyChallenge) {
    if (!AreFriends(*session.Player, opponent.Id)) throw Refused(CommandResults::INVALID);
    if (IsCompanion(opponent.Id)) {
      const auto match = matches.Begin(*session.World, AgainstCompanion(*session.Player, opponent, request));
      match->Introduce(opponent, opponent.Get<Status>().Title);
      answer.MatchLoopUUID = match->LoopId;
      return;
    }
  }
  if (matches.Find(opponent)) throw Refused(CommandResults::OTHER_MATCH_IN_PROGRESS);
  auto& waiting = session.World->Live<Waiting>().Proposals;
  const int64_t now = session.World->Clock.Time();
  const auto asked = waiting.find({opponent.Id, session.Player->Id});
  const std::string battle = BattleOf(request);
  if (asked != waiting.end() && now - asked->second.Since <= TIME_TO_AGREE &&
      asked->second.Battle == battle) {
    waiting.erase(asked);
    answer.MatchLoopUUID =
        matches.Begin(*session.World, BetweenPlayers(*session.Player, opponent, request))->LoopId;
  } else {
    std::erase_if(waiting, [&](const auto& old) { return now - old.second.Since > TIME_TO_AGREE; });
    waiting[{session.Player->Id, opponent.Id}] = {now, battle};  // the other one's request brings the loop
  }
}

// Both sides count with the same numbers. 0 is a client that isn't checked.
void RequireSameData(const Session& session, int64_t version) {
  const Account& player = *session.Player;
  if (version != 0 && version != session.World->Data.Of(player.Id)->Version())
    throw Refused(CommandResults::INVALID_OO_VERSION);
}

void CreateMatch(Session& session, const CreateMatch_Request& request, CreateMatch_Response& answer) {
  RequireSameData(session, request.OnlineOptionVersion);
  answer.Trophies = New<GameServerMap>();
  (*answer.Trophies)[std::to_string(session.Player->Id)] = int64_t{session.Player->Get<Status>().Trophies};
  Matches& matches = MatchesOf(*session.World);
  if (const auto opponent = FindOpponent(session, request)) {
    (*answer.Trophies)[std::to_string(opponent->Id)] = int64_t{opponent->Get<Status>().Trophies};
    return BeginBetween(session, *opponent, request, answer);
  }
  if (matches.Find(*session.Player)) throw Refused(CommandResults::OTHER_MATCH_IN_PROGRESS);
  answer.IsAgainstComputer = request.IsAgainstComputer.value_or(false);
  answer.MatchLoopUUID = matches.Begin(*session.World, AgainstComputer(*session.Player, request))->LoopId;
}

// --- Within a match

std::shared_ptr<Match> MatchOf(const Session& session, const std::string& loopId) {
  const auto match = MatchesOf(*session.World).Find(loopId);
  if (!match || !match->HasPlayer(session.Player->Id)) throw Refused(CommandResults::INVALID_MATCH);
  return match;
}

// What counts where they fight: the medals of a tournament, or the trophies.
int64_t StandingIn(const MatchData& match, Account& player) {
  const auto* const standing = player.Get<Tournaments>().Find(match.TournamentEventId);
  return standing ? standing->Score : player.Get<Status>().Trophies;
}

// The answer holds the whole course of the battle so far.
void Join(Session& session, const JoinMatch_Request& request, JoinMatch_Response& answer) {
  RequireSameData(session, request.OnlineOptionVersion);
  const auto match = MatchOf(session, request.LoopUUID);
  if (match->IsCalledOff()) throw Refused(CommandResults::INVALID_MATCH);
  ForgetReliableMessages(*session.Player, CommandIds::JOIN_MATCH_REQUEST);
  ForgetReliableMessages(*session.Player, CommandIds::MATCH_UPDATE);
  match->Introduce(*session.Player, request.PlayerTitle);
  answer.Match = match->Describe();
  for (const auto& account : answer.Match->Accounts) {
    const auto player = session.World->FindAccount(account->AccountId);
    // The computer is the player's equal.
    account->Trophies = StandingIn(*answer.Match, player ? *player : *session.Player);
  }
  answer.SequenceIds = match->SequenceIds();
}

void GetReady(Session& session, const PlayerReady_Request& request, PlayerReady_Response& answer) {
  const auto match = MatchOf(session, request.LoopUUID);
  match->SetReady(session.Player->Id);
  answer.SequenceIds = match->SequenceIds();
}

void ThrowUnlessOk(const std::string& result) {
  if (result != CommandResults::OK) throw Refused(result);
}

// --- Finding it again

void TellLoop(Session& session, const HaveLoopInProgress_Request&, HaveLoopInProgress_Response&) {
  // Whoever asks this begins anew, or is on the main menu. Others would wait for him in vain.
  EndSearch(*session.World, session.Player->Id);
  HaveLoopInProgressReceived_Response found;
  found.Result = CommandResults::NO_LOOP_IN_PROGRESS;
  if (const auto match = MatchesOf(*session.World).Find(*session.Player)) {
    found.Result = CommandResults::LOOP_IN_PROGRESS;
    found.LoopType = CommandResults::LOOP_TYPE_BATTLE;
    found.HaveMatchResult = CommandResults::MATCH_IN_PROGRESS;
    found.LoopUUID = match->LoopId;
  } else if (Lobby* const lobby = Lobbies(*session.World).TakeBack(*session.Player)) {
    found.Result = CommandResults::LOOP_IN_PROGRESS;
    found.LoopType = CommandResults::LOOP_TYPE_LOBBY;
    found.LoopUUID = lobby->Id();
    found.RawLobby = *OrvexNet::SfcSerializer::ToMap(*lobby->Data);
  } else if (const auto& end = session.Player->Get<UnreadMatchEnd>().End; !end.empty()) {
    found.RawMatchEndInfo = end;
    found.RecoveryMatchEnd = true;
  }
  session.Push(found);
}

void TellMatch(Session& session, const MatchInProgress_Request&, MatchInProgress_Response& answer) {
  if (const auto match = MatchesOf(*session.World).Find(*session.Player)) {
    answer.MatchLoopUUID = match->LoopId;
  } else if (const auto& end = session.Player->Get<UnreadMatchEnd>().End; !end.empty()) {
    answer.MatchEndInfo = New<GameServerMap>(end);
    answer.RecoveryMatchEnd = true;
  } else {
    throw Refused(CommandResults::NO_MATCH_IN_PROGRESS);
  }
}

void ReadEnd(Session& session, const ReadMatchEnd_Request&, ReadMatchEnd_Response&) {
  auto& end = session.Player->Get<UnreadMatchEnd>().End;
  if (end.empty()) throw Refused(CommandResults::AREADY_READ_MATCH_END);
  end.Clear();
}

// --- Trophies

// In a player's first battles of a season, he can fall below any arena.
bool AreFloorsOpen(Account& player) {
  const auto battles = GetConfiguration<BattleConfiguration>();
  const int64_t now = player.World.Clock.Time();
  return std::ranges::any_of(player.Get<Tournaments>().Progressions, [&](const auto& entry) {
    const TournamentProgression& own = entry.second;
    return own.TournamentType == TournamentType::Seasonal && own.CloseTime > now && battles &&
           own.BattleCount < battles->ArenaFloorOpenMatchCount;
  });
}

// How many trophies more than the player his opponent had when they met; the computer is his equal.
int64_t LeadOfOpponent(Account& player, const BattleEnded& battle) {
  int64_t lead = 0;
  for (const MatchSetup::Seat& seat : battle.Match.Setup.Seats) {
    const auto other = seat.Side == battle.Side ? nullptr : player.World.FindAccount(seat.Account);
    if (!other) continue;
    const int64_t before = other->Get<Status>().Trophies - ChangeSoFar(battle, seat.Account);
    lead = std::max(lead, before - player.Get<Status>().Trophies);
  }
  return lead;
}

// A victory over somebody stronger is worth more. An arena that doesn't say what a defeat costs takes nothing for it.
int32_t TrophiesFor(Account& player, const BattleEnded& battle, const ArenaStaticData& arena) {
  if (!battle.IsWon) return std::min(arena.MatchLoseTrophies, 0);
  const auto rules = GetConfiguration<BattleConfiguration>();
  if (!rules) return arena.MatchWinTrophies;
  const int64_t steps = LeadOfOpponent(player, battle) / std::max(rules->TrophiesStepPerBonusPoint, 1);
  return arena.MatchWinTrophies + static_cast<int32_t>(std::min<int64_t>(steps, rules->MaxBonusPoint));
}

// Nobody falls below nothing, or, after his first battles of a season, below the floor of his arena.
void PayTrophies(Account& player, const BattleEnded& battle) {
  if (battle.Mode != GameMode::Pvp_Legacy || battle.IsDraw) return;
  Status& status = player.Get<Status>();
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(status.Trophies);
  if (!arena) return;
  battle.Reward->TrophiesInit = status.Trophies;
  const int32_t change = TrophiesFor(player, battle, *arena);
  const bool hasFloor = arena->HasFloor && !AreFloorsOpen(player);
  const int32_t floor = hasFloor ? arena->TrophiesNeeded : 0;
  const int32_t trophies = std::max(status.Trophies + change, std::min(floor, status.Trophies));
  battle.End->HasHitFloor |= !battle.IsWon && hasFloor && trophies == floor;
  battle.Reward->TrophiesChanged = trophies - status.Trophies;
  status.Trophies = trophies;
  status.HighestTrophies = std::max(status.HighestTrophies, trophies);
  status.DefeatsInRow = battle.IsWon ? 0 : status.DefeatsInRow + 1;
  player.Did(TrophiesChanged{trophies, battle.Match.Setup.Subject->TournamentEventId});
}

// As many as the arena has for its own battles. A defeat costs more in a player's first brawls.
void PayBrawlTrophies(Account& player, const BattleEnded& battle) {
  Status& status = player.Get<Status>();
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(status.Trophies);
  if (battle.Mode != GameMode::Brawl || battle.IsDraw || !arena) return;
  const auto rules = GetConfiguration<BrawlConfigData>();
  const int32_t fought = status.BrawlMatchWinCount + status.BrawlMatchLoseCount + status.BrawlMatchDrawCount;
  const bool isNew = rules && fought < rules->TrophyLossMatchThreshold;
  const int32_t loss = std::min(arena->MatchLoseTrophies, 0) * (isNew ? rules->TrophyLossMultiplier : 1);
  const int32_t change = battle.IsWon ? arena->MatchWinTrophies : loss;
  status.BrawlTrophies = std::max(status.BrawlTrophies + change, 0);
}

// The arena's battles and brawls each have a record of their own.
void CountResult(Account& player, const BattleEnded& battle) {
  Status& status = player.Get<Status>();
  if (battle.Mode == GameMode::Pvp_Legacy)
    ++(battle.IsDraw ? status.MatchDrawCount : battle.IsWon ? status.MatchWinCount : status.MatchLoseCount);
  if (battle.Mode == GameMode::Brawl)
    ++(battle.IsDraw  ? status.BrawlMatchDrawCount
       : battle.IsWon ? status.BrawlMatchWinCount
                      : status.BrawlMatchLoseCount);
}

// Clients remind those who haven't fought for long. Seasons are kept by that name, also for who fights outside of one.
void RememberWhenHeFought(Account& player, const BattleEnded& battle) {
  const GameMode mode = battle.Mode == GameMode::Pvp_Legacy ? GameMode::Seasonal : battle.Mode;
  player.Get<Status>().LastPlayedGameModeTimestamp[GameModeToString(mode)] = player.World.Clock.Time();
}

}  // namespace

const Area BATTLES([](CommandTable& commands) {
  commands.Add<CreateMatch_Request>(&CreateMatch);
  commands.Add<JoinMatch_Request>(&Join);
  commands.Add<PlayerReady_Request>(&GetReady);
  commands.Add<KeepMatchAlive_Request>(
      [](Session&, const KeepMatchAlive_Request&, KeepMatchAlive_Response&) {});
  commands.Add<ActionChoice_Request>(
      [](Session& session, const ActionChoice_Request& request, ActionChoice_Response&) {
        if (!request.Choice) throw Refused(CommandResults::INVALID);
        ThrowUnlessOk(MatchOf(session, request.LoopUUID)->Choose(session.Player->Id, *request.Choice));
      });
  // Comes before the choice of an ability, which decides.
  commands.Add<UnitSpecialAbility_Request>(
      [](Session& session, const UnitSpecialAbility_Request& request, UnitSpecialAbility_Response&) {
        const auto unit = static_cast<int32_t>(request.UnitId);
        if (!MatchOf(session, request.LoopUUID)->HasOnBoard(session.Player->Id, unit))
          throw Refused(CommandResults::INVALID);
      });
  commands.Add<EndActionChoice_Request>(
      [](Session& session, const EndActionChoice_Request& request, EndActionChoice_Response&) {
        ThrowUnlessOk(MatchOf(session, request.LoopUUID)
                          ->Confirm(session.Player->Id, request.Sequence_Id, request.FrameNumber));
      });
  commands.Add<ReplacementChoice_Request>(
      [](Session& session, const ReplacementChoice_Request& request, ReplacementChoice_Response&) {
        ThrowUnlessOk(
            MatchOf(session, request.LoopUUID)
                ->Replace(session.Player->Id, request.Sequence_Id, request.FrameNumber, request.UnitId));
      });
  commands.Add<HaveLoopInProgress_Request>(&TellLoop);
  commands.Add<MatchInProgress_Request>(&TellMatch);
  commands.Add<ReadMatchEnd_Request>(&ReadEnd);
});

const Area TROPHIES([](Deeds& deeds) {
  deeds.On<BattleEnded>(&PayTrophies);
  deeds.On<BattleEnded>(&PayBrawlTrophies);  // by the record so far
  deeds.On<BattleEnded>(&CountResult);
  deeds.On<BattleEnded>(&RememberWhenHeFought);
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<UnreadMatchEnd>(); });
});

}  // namespace Backend
