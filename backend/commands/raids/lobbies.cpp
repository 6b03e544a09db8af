// What players do with raid lobbies. The lobby itself is pushed: an answer only says that a request was understood,
// except to whoever asks for the lobby.
#include "backend/lobbies/lobbies.h"

#include <algorithm>
#include <set>

#include "backend/accounts/deletion.h"
#include "backend/battle/raid.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/coordinates.h"
#include "backend/framework/developers.h"
#include "backend/lobbies/company.h"
#include "backend/lobbies/invitations.h"
#include "backend/names/gamer_name.h"
#include "backend/player/creatures.h"
#include "backend/player/status.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "commands/creatures/clamped_creature.h"
#include "commands/raids/lobby_cheats.h"
#include "commands/social/raid_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/battles/raid_lobby_chat_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

using Result = LobbyActionResult;

Newcomer NewcomerOf(Session& session, const LobbyCreateOrJoin_Request& request) {
  return {*session.Player, request.PlayerLat, request.PlayerLng};
}

// --- Into a lobby

void Enter(Session& session, Lobby& lobby, const LobbyCreateOrJoin_Request& request) {
  World& world = *session.World;
  const int64_t account = session.Player->Id;
  const bool isThere = lobby.Data->ContainsPlayer(account);
  if (!isThere && lobby.HasRemoved(account))
    return Tell(world, *lobby.Data, account, Result::LobbyPlayerKicked);
  if (!isThere && !IsCompanion(account)) Lobbies(world).MakeRoom(lobby);
  if (!isThere && lobby.Data->IsLobbyFull()) return Tell(world, *lobby.Data, account, Result::LobbyISFull);
  Lobbies(world).Join(lobby, NewcomerOf(session, request));
  Tell(world, *lobby.Data, account, Result::PlayerAddedToLoop);
}

void Create(Session& session, const LobbyCreateOrJoin_Request& request) {
  World& world = *session.World;
  if (!IsRaidOpenTo(*session.Player, request.RaidDataId)) throw Refused(Result::FailedToCreateLoop);
  if (MatchesOf(world).Find(*session.Player)) throw Refused(Result::FailedToCreateLoop);
  // The day is the player's, wherever he says that the lobby is.
  const auto place = ParsePlace(request.PlayerLat, request.PlayerLng);
  const bool isAnyDay = request.IsBypassCheck && world.IsForDevelopers;
  if (!isAnyDay &&
      !IsRaidOfToday(world, request.RaidDataId, place ? place : ParsePlace(request.Lat, request.Lng)))
    throw Refused(Result::WrongDayForRaid);
  // Who wants to join others does so, when there are any.
  Lobby* const open = request.IsMatchmaking ? Lobbies(world).FindOpen(request.RaidDataId) : nullptr;
  if (open && !open->HasRemoved(session.Player->Id)) return Enter(session, *open, request);
  const Lobby& lobby = Lobbies(world).Open(NewcomerOf(session, request), request.RaidDataId);
  lobby.Data->LobbyLat = request.Lat;
  lobby.Data->LobbyLng = request.Lng;
  lobby.Data->IsMatchmaking = request.IsMatchmaking;
  Tell(world, *lobby.Data, session.Player->Id, Result::PlayerAddedToLoop);
}

void Choose(Lobby& lobby, Account& player, const std::string& species);

// Which lobbies are no more because their raids have begun, and how they were then.
struct BegunRaids {
  struct Raid {
    int64_t Since = 0;
    LobbyData Lobby;
  };
  std::map<std::string, Raid> Lobbies;
};

void RememberBegun(World& world, const LobbyData& lobby) {
  constexpr int64_t REMEMBERED = 30 * Orvex::MS_PER_MINUTE;
  const int64_t now = world.Clock.Time();
  auto& begun = world.Live<BegunRaids>().Lobbies;
  std::erase_if(begun, [now](const auto& one) { return one.second.Since + REMEMBERED < now; });
  begun[lobby.LobbyLoopUUID] = {now, lobby};
}

const LobbyData* FindBegun(World& world, const std::string& lobby) {
  const auto& begun = world.Live<BegunRaids>().Lobbies;
  const auto raid = begun.find(lobby);
  return raid == begun.end() ? nullptr : &raid->second.Lobby;
}

// Who was in the raid isn't told that it began without him.
void TellThatItIsNoMore(World& world, const std::string& lobby, int64_t account) {
  const LobbyData* const raid = FindBegun(world, lobby);
  const bool isMissed = raid && !raid->ContainsPlayer(account);
  Tell(world, LobbyData(), account, isMissed ? Result::LobbyRaidStarted : Result::LobbyNotExists);
}

void JoinKnown(Session& session, const LobbyCreateOrJoin_Request& request) {
  Lobby* const lobby = Lobbies(*session.World).Find(request.LobbyLoopUuid);
  if (!lobby) return TellThatItIsNoMore(*session.World, request.LobbyLoopUuid, session.Player->Id);
  if (!IsRaidOpenTo(*session.Player, lobby->Data->LobbyRaidDataId)) throw Refused(Result::FailedToAddAccount);
  Enter(session, *lobby, request);
  // From the lobby that he comes from.
  if (!request.LobbyCreatureID.empty() && lobby->Data->ContainsPlayer(session.Player->Id))
    Choose(*lobby, *session.Player, request.LobbyCreatureID);
}

// Who has invited him hears of it.
void Refuse(Session& session, const LobbyCreateOrJoin_Request& request) {
  const auto inviter = session.World->FindAccount(request.LobbyInviterAccountId);
  auto& invitations = session.Player->Get<Status>().RaidInviteList;
  const auto isAnswered = [&request](const LobbyStoredInvite& invitation) {
    return invitation.LoopUUID == request.LobbyLoopUuid &&
           invitation.InviterAccountId == request.LobbyInviterAccountId;
  };
  if (!inviter || std::erase_if(invitations, isAnswered) == 0) return;
  RaidInviteRejected message;
  message.LoopUUID = request.LobbyLoopUuid;
  message.RejectAccountId = session.Player->Id;
  message.RejectGamerName = GamerInfoOf(*session.Player).GamerId;
  message.RejectReason = request.LobbyRejectReason == "LobbyLocked" ? RejectInviteReason::LobbyLocked
                                                                    : RejectInviteReason::PlayerRefuse;
  Notify(*inviter, message, {Orvex::TimeSpan::FromMinutes(1)});  // he tells his lobby
}

void CreateOrJoin(Session& session, const LobbyCreateOrJoin_Request& request,
                  LobbyCreateOrJoin_Response& answer) {
  using Keys = LobbyInputCommandParameters;
  answer.Result = Result::ValidAction;
  if (request.Action == Keys::LOBBY_ACTION_CREATE) return Create(session, request);
  if (request.Action == Keys::LOBBY_ACTION_JOIN_WITH_UUID ||
      request.Action == Keys::LOBBY_ACTION_ACCEPTING_INVITATION)
    return JoinKnown(session, request);
  if (request.Action == Keys::LOBBY_ACTION_REJECT_INVITATION) return Refuse(session, request);
  throw Refused(Result::InputInvalid);
}

// --- Within it

// Only its members have a say in a lobby.
Lobby& LobbyOf(const Session& session, const std::string& id) {
  Lobby* const lobby = Lobbies(*session.World).Find(id);
  if (!lobby || !lobby->Data->ContainsPlayer(session.Player->Id)) throw Refused(Result::LobbyNotExists);
  return *lobby;
}
Lobby& OwnLobbyOf(const Session& session, const std::string& id) {
  Lobby& lobby = LobbyOf(session, id);
  if (!lobby.Data->IsLobbyOwner(session.Player->Id)) throw Refused(Result::InputInvalid);
  return lobby;
}

void TellLobby(Session& session, const LobbyLoopUpdate_Request& request, LobbyLoopUpdate_Response& answer) {
  World& world = *session.World;
  const int64_t account = session.Player->Id;
  const bool isFighting = bool(MatchesOf(world).Find(*session.Player));
  const Lobby* const own = isFighting ? nullptr : Lobbies(world).TakeBack(*session.Player);
  if (own && own->Id() == request.LobbyLoopUuid) {
    answer.LobbyData = own->Data;
    return KeepCompany(world, own->Id());
  }
  // Who has asked while the raid began, while all moved to another lobby, or while he was sent away, knows already, also when
  // he has been invited again since.
  if (isFighting || own) return;
  // Who comes back when his raid is over is about to see its result. His lobby closes without a word.
  const LobbyData* const raid = FindBegun(world, request.LobbyLoopUuid);
  if (raid && raid->ContainsPlayer(account) && !session.Player->Get<UnreadMatchEnd>().End.empty())
    return Tell(world, *raid, account, Result::LobbyRaidStarted);
  const Lobby* const lobby = Lobbies(world).Find(request.LobbyLoopUuid);
  if (!lobby) return TellThatItIsNoMore(world, request.LobbyLoopUuid, account);
  if (lobby->Lost.contains(std::to_string(account))) Tell(world, LobbyData(), account, Result::LobbyISFull);
}

// As the raid's rules let it fight.
void Choose(Lobby& lobby, Account& player, const std::string& species) {
  const Ptr<LobbyPlayer> member = lobby.Data->GetPlayer(player.Id);
  if (species.empty()) return member->SetCreature(nullptr);
  const Ptr<Creature> own = player.Get<Creatures>().Find(species);
  const Ptr<Creature> creature = own ? ClampCreature(*own, lobby.Data->GetRaidData()->RulesData) : nullptr;
  if (!creature) throw Refused(Result::FailedToAddCreature);
  member->SetCreature(creature);
  lobby.Say("IDS_LOBBY_MSG2_PLAYER_READY", *member);
}

// What members' games may say there; the rest is the lobby's own.
bool IsLineOfMembers(const std::string& key) {
  static const std::set<std::string> LINES = {
      "IDS_LOBBY_MSG2_INVITE_RATE_LIMIT_REACHED", "IDS_LOBBY_MSG2_INVITE_RATE_LIMIT_RESET",
      "IDS_LOBBY_MSG2_INVITE_REFUSED_BY_PLAYER", "IDS_LOBBY_MSG2_PLAYER_RAID_LOCKED"};
  return LINES.contains(key);
}

// Nobody writes there himself: there are sentences to choose from, and emotes by their places in the tray.
bool IsInQuickChat(std::string_view key) {
  constexpr std::string_view EMOTE = "emote_";
  constexpr size_t LONGEST_PLACE = 2;
  if (key.starts_with(EMOTE)) {
    const std::string_view place = key.substr(EMOTE.size());
    return !place.empty() && place.size() <= LONGEST_PLACE && Orvex::ParseInteger(place).value_or(-1) >= 0;
  }
  const auto words = DataManager::Instance().Data.RaidLobbyChatData.Get();
  return words && std::ranges::any_of(words->SubMenus, [key](const auto& link) {
           const auto menu = link.GetNoWarning();
           return menu && Engine::Contains(menu->ButtonsList, key, &SubMenuButtonItem::ButtonSentence);
         });
}

void AddMessage(Session& session, const LobbyAddMessage_Request& request, LobbyAddMessage_Response&) {
  const Lobby& lobby = LobbyOf(session, request.LobbyLoopUuid);
  if (request.LobbyMessageDestination == LobbyData::MessageDestination::Chat) {
    if (!IsInQuickChat(request.LobbyMessageLocId)) throw Refused(CommandResults::INVALID);
    // Everybody speaks for himself.
    const Ptr<LobbyPlayer> sender = lobby.Data->GetPlayer(session.Player->Id);
    std::vector<int64_t> numbers{sender->AccountId, sender->PlayerGamerIcon};
    std::vector<std::string> texts{sender->ProfileName};
    if (const auto tagged = lobby.Data->GetPlayer(request.TaggedPlayerId)) {
      numbers.push_back(tagged->AccountId);
      texts.push_back(tagged->ProfileName);
    }
    return lobby.Add(request.LobbyMessageLocId, LobbyData::MessageDestination::Chat, numbers, texts);
  }
  if (!IsLineOfMembers(request.LobbyMessageLocId)) throw Refused(CommandResults::INVALID);
  if (request.SenderId == LobbyMessage::INVALID_VALUE)
    return lobby.Add(request.LobbyMessageLocId, LobbyData::MessageDestination::System, {}, {});
  const auto about = session.World->FindAccount(request.SenderId);
  if (!about) throw Refused(CommandResults::INVALID);
  const GamerInfo info = GamerInfoOf(*about);
  lobby.Add(request.LobbyMessageLocId, LobbyData::MessageDestination::System, {about->Id, info.IconId},
            {info.GamerId});
}

// --- To the raid, or away

void SetPlace(LobbyData& lobby, const OrvLatLng& place) {
  lobby.LobbyLat = Orvex::ToText(place.Lat);
  lobby.LobbyLng = Orvex::ToText(place.Lng);
}

// Not before this command has ended: the others ask as players do.
void Fill(Session& session, const CheatLobbyFill_Request& request, CheatLobbyFill_Response&) {
  RequireDeveloper(session);
  const Lobby& lobby = LobbyOf(session, request.LobbyLoopUuid);
  std::vector<Ptr<Creature>> creatures;
  for (const std::string& species : request.LobbyCreatureID) {
    const Ptr<Creature> creature = session.Player->Get<Creatures>().Find(species);
    if (!creature) throw Refused(Result::FailedToAddCreature);
    creatures.push_back(creature);
  }
  session.World->Clock.After(Orvex::TimeSpan(), [&world = *session.World, id = lobby.Id(), creatures] {
    FillLobby(world, id, creatures);
  });
}

void StartRaidOf(Session& session, const LobbyStartRaid_Request& request, LobbyStartRaid_Response& answer) {
  Lobby& lobby = OwnLobbyOf(session, request.LobbyLoopUuid);
  World& world = *session.World;
  // The others begin without who has gone, and hear who that is. Who is away for a moment comes later.
  Lobbies(world).LookWhoIsThere(lobby);
  if (!lobby.Data->IsLobbyReady()) throw Refused(Result::FailedLaunchRaidPlayersNotReady);
  std::vector<RaidMember> members;
  const std::optional<OrvLatLng> boss = ParsePlace(lobby.Data->LobbyLat, lobby.Data->LobbyLng);
  // The day is the owner's, as when he opened the lobby.
  const Lobby::Place& own = lobby.Places[std::to_string(session.Player->Id)];
  const std::optional<OrvLatLng> place = ParsePlace(own.Lat, own.Lng);
  for (const auto& player : lobby.Data->LobbyPlayers) {
    const auto account = world.FindAccount(player->AccountId);
    members.push_back(
        {player->AccountId, account->Get<Creatures>().Find(player->Creature()->CreatureDataId),
         IsCompanion(player->AccountId) ? RaidMember::Kind::Computer : RaidMember::Kind::Person});
  }
  TellAll(world, *lobby.Data, Result::LobbyRaidStarted);
  const auto raid =
      StartRaid(world, lobby.Data->LobbyRaidDataId, session.Player->Id, members, place ? place : boss, boss);
  for (const RaidMember& member : members)
    if (!Lobbies(world).IsThere(member.Account)) raid->TellWhetherThere(member.Account, false);
  RememberBegun(world, *lobby.Data);
  Lobbies(world).Close(lobby);
  answer.Result = Result::ValidAction;
}

void QuitOrKick(Session& session, const LobbyLoopQuitOrKick_Request& request, LobbyLoopQuitOrKick_Response&) {
  World& world = *session.World;
  const bool isQuitting = request.AccountToQuitOrToKick == session.Player->Id;
  // Who was taken for gone, and leaves when he is back, doesn't come in once more.
  Lobby* const known = isQuitting ? Lobbies(world).Find(request.LobbyLoopUuid) : nullptr;
  if (known && known->Lost.erase(std::to_string(session.Player->Id)) > 0) return;
  Lobby& lobby =
      isQuitting ? LobbyOf(session, request.LobbyLoopUuid) : OwnLobbyOf(session, request.LobbyLoopUuid);
  const auto player = world.FindAccount(request.AccountToQuitOrToKick);
  if (!player) throw Refused(Result::FailedQuitOrQuick);
  const bool isLost = lobby.Lost.erase(std::to_string(player->Id)) > 0;
  if (!isLost && !lobby.Data->ContainsPlayer(player->Id)) return;  // he has just left by himself
  if (!isQuitting) lobby.Removed.push_back(player->Id);
  Lobbies(world).Leave(lobby, *player,
                       isQuitting ? "IDS_LOBBY_MSG2_PLAYER_LEFT" : "IDS_LOBBY_MSG2_PLAYER_KICKED");
  Tell(world, *lobby.Data, player->Id,
       isQuitting ? Result::PlayerRemovedFromLoop : Result::LobbyPlayerKicked);
}

// Each of them comes by himself, as if the other lobby were on another server.
void Transfer(Session& session, const LobbyLoopTransferPlayers_Request& request,
              LobbyLoopTransferPlayers_Response&) {
  World& world = *session.World;
  const Lobby& lobby = OwnLobbyOf(session, request.LobbyLoopUuid);
  const auto target = request.LobbyData ? Lobbies(world).Find(request.LobbyData->LobbyLoopUUID) : nullptr;
  if (!target || target->Id() == lobby.Id()) throw BadRequest("There is no such lobby to move to.");
  const std::vector<int64_t> accounts = lobby.Data->GetAccountIds();
  if (!target->HasRoomForPeopleOf(lobby)) throw BadRequest("The other lobby has no room for all.");
  for (const int64_t account : accounts)
    Tell(world, *target->Data, account, Result::LobbyCreationPerformGtss);
}

}  // namespace

const Area RAID_LOBBIES([](CommandTable& commands) {
  commands.Add<LobbyCreateOrJoin_Request>(&CreateOrJoin);
  commands.Add<LobbyLoopUpdate_Request>(&TellLobby);
  commands.Add<LobbyAddCreature_Request>(
      [](Session& session, const LobbyAddCreature_Request& request, LobbyAddCreature_Response&) {
        Choose(LobbyOf(session, request.LobbyLoopUuid), *session.Player, request.LobbyCreatureID);
      });
  commands.Add<LobbyAddMessage_Request>(&AddMessage);
  commands.Add<CheatLobbyFill_Request>(&Fill);
  commands.Add<LobbyStartRaid_Request>(&StartRaidOf);
  commands.Add<LobbyLoopQuitOrKick_Request>(&QuitOrKick);
  commands.Add<LobbyLoopTransferPlayers_Request>(&Transfer);
});

const Area LOST_LOBBY_MEMBERS([](Deeds& deeds) {
  deeds.On<AccountDeleted>([](Account& player, const AccountDeleted&) {
    const Lobbies lobbies(player.World);
    if (Lobby* const own = lobbies.FindOf(player.Id)) lobbies.Leave(*own, player);
  });
});

// After a defeat, those who want to fight again meet in a lobby of their own.
const Area RAID_RETRIES([](Deeds& deeds) {
  deeds.On<RaidRetried>([](Account& player, const RaidRetried& retried) {
    const Lobbies lobbies(player.World);
    Lobby* lobby = nullptr;
    // When nobody is there, it awaits the first who comes back.
    std::vector<int64_t> members = retried.Members;
    std::ranges::stable_partition(members, [&](int64_t account) { return lobbies.IsThere(account); });
    for (const int64_t account : members) {
      const auto member = player.World.FindAccount(account);
      if (!member) continue;
      if (!lobby) {
        lobby = &lobbies.Open({*member}, retried.RaidGuid);
        if (retried.BossPlace) SetPlace(*lobby->Data, *retried.BossPlace);
      } else if (lobbies.IsThere(account)) {
        lobbies.Join(*lobby, {*member});
      } else {
        // The others don't wait for him.
        lobby->Lost[std::to_string(account)].Since = player.World.Clock.Time();
      }
    }
    if (lobby) TellAll(player.World, *lobby->Data, Result::PlayerAddedToLoop);
  });
});

}  // namespace Backend
