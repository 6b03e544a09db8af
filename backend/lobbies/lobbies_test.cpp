#include "backend/lobbies/lobbies.h"

#include <algorithm>
#include <gmock/gmock.h>

#include "backend/accounts/deletion.h"
#include "backend/alliances/alliance.h"
#include "backend/battle/matches.h"
#include "backend/battle/raid.h"
#include "backend/command_fixture.h"
#include "backend/companions/companions.h"
#include "backend/framework/last_heard.h"
#include "backend/goals/play_deeds.h"
#include "backend/names/gamer_name.h"
#include "backend/player/creatures.h"
#include "backend/player/daily_limits.h"
#include "backend/player/friendships.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "commands/battle/match_messages.h"
#include "commands/creatures/clamped_creature.h"
#include "commands/framework/command_ids.h"
#include "commands/raids/lobby_cheats.h"
#include "commands/raids/lobby_lines.h"
#include "commands/raids/raid_matchmaking_messages.h"
#include "commands/session/loop_in_progress.h"
#include "commands/social/notification_provider.h"
#include "data/records/battles/raid_data.h"
#include "engine/core/contains.h"
#include "map/geo/game_day.h"

namespace Backend {
namespace {

using namespace Zal;
using Keys = LobbyInputCommandParameters;
using Result = LobbyActionResult;

constexpr const char* RAID = "raid_anvilmaw";

class LobbiesTest : public CommandFixture {
 protected:
  LobbiesTest() : CommandFixture({.Level = 7}) {
    World->IsForDevelopers = true;  // who may fight any day's raids
  }

  std::string CreateOrJoin(const Ptr<Session>& player, const std::string& action,
                           const std::string& lobby = "", bool isMatchmaking = false,
                           const std::string& raid = RAID) {
    LobbyCreateOrJoin_Request request;
    request.Action = action;
    request.LobbyLoopUuid = lobby;
    request.RaidDataId = raid;
    request.IsMatchmaking = isMatchmaking;
    request.IsBypassCheck = true;
    request.GamerIdNames = {"Somebody#1234"};
    request.Lat = "-18";
    request.Lng = "178";
    request.PlayerLat = "-18.01";
    request.PlayerLng = "178.01";
    return Ask(request, player).Result;
  }
  Ptr<LobbyData> See(const Ptr<Session>& player, const std::string& lobby) {
    LobbyLoopUpdate_Request request;
    request.LobbyLoopUuid = lobby;
    return Ask(request, player).LobbyData;
  }
  std::string Choose(const Ptr<Session>& player, const std::string& lobby, const std::string& species) {
    LobbyAddCreature_Request request;
    request.LobbyLoopUuid = lobby;
    request.LobbyCreatureID = species;
    return Ask(request, player).Result;
  }
  std::string QuitOrKick(const Ptr<Session>& player, const std::string& lobby, int64_t account) {
    LobbyLoopQuitOrKick_Request request;
    request.LobbyLoopUuid = lobby;
    request.AccountToQuitOrToKick = account;
    return Ask(request, player).Result;
  }
  // By the first player, whose friend the guest is from then on.
  std::string Invite(const std::string& lobby, const Ptr<Session>& guest) {
    Look([&guest](Account& ann) {
      ann.Get<Friendships>().Set(guest->Player->Id, Friendships::Status::Confirmed, 0,
                                 Friendships::Source::InGame);
    });
    LobbyInvite_Request request;
    request.LobbyLoopUuid = lobby;
    request.AccountsToInvite = {{guest->Player->Id, "A", true}};
    request.LobbyInviteExpirationTime = World->Clock.Time() + 3 * Orvex::MS_PER_MINUTE;
    return Ask(request).Result;
  }
  // What the server said last to the player about a lobby, and that lobby.
  std::pair<std::string, Ptr<LobbyData>> LastTold(const std::string& name) {
    const auto& pushed = Pushed[name];
    const auto last = std::find_if(pushed.rbegin(), pushed.rend(), [](const auto& message) {
      return message.first == CommandIds::LOBBY_STORAGE_RECEIVED;
    });
    if (last == pushed.rend()) return {};
    LobbyStorageReceived_Response message;
    OrvexNet::SfcSerializer::InitializeObject(message, *last->second);
    return {message.Result, message.LobbyData};
  }
  std::string Open(bool isMatchmaking = false) {
    EXPECT_EQ(CreateOrJoin(Player, Keys::LOBBY_ACTION_CREATE, "", isMatchmaking), Result::ValidAction);
    const auto [result, lobby] = LastTold("ann");
    EXPECT_EQ(result, Result::PlayerAddedToLoop);
    return lobby->LobbyLoopUUID;
  }
  std::string StrongestOf(Account& player) {
    std::string strongest;
    player.Act([&] {
      const auto creatures = ClampCreatures(player.Get<Creatures>().Owned, nullptr);
      strongest = (*std::ranges::max_element(creatures, {}, &Creature::GetPowerScore))->CreatureDataId;
    });
    return strongest;
  }
  void WatchUntilTheEnd(const Match& match, const Ptr<Session>& player) {
    PlayerReady_Request ready;
    ready.LoopUUID = match.LoopId;
    EXPECT_EQ(Ask(ready, player).Result, CommandResults::OK);
    for (int32_t minute = 0; minute < 60 && !match.IsOver(); minute++) Wait(60);
  }
  // While all games go on asking for their lobbies.
  void Wait(int seconds) {
    for (int i = 0; i < seconds; i++) {
      for (auto& [_, heard] : World->Live<LastHeard>().ByAccount) heard = World->Clock.Time();
      World->Clock.Advance(Orvex::TimeSpan::FromSeconds(1));
    }
  }
};

TEST_F(LobbiesTest, TheComputersPlayersComeAndTheRaidBegins) {
  const std::string id = Open();
  Wait(30);
  const auto lobby = See(Player, id);
  ASSERT_EQ(lobby->LobbyPlayers.size(), 3u) << "a place is left for a friend";
  Look([&](Account& player) {
    EXPECT_EQ(lobby->LobbyPlayers[0]->ProfileName, GamerInfoOf(player).GamerId) << "not his client's";
  });
  EXPECT_TRUE(lobby->IsLobbyOwner(Player->Player->Id));
  EXPECT_FALSE(lobby->IsLobbyReady()) << "the player hasn't chosen";

  LobbyStartRaid_Request start;
  start.LobbyLoopUuid = id;
  EXPECT_EQ(Ask(start).Result, Result::FailedLaunchRaidPlayersNotReady);
  EXPECT_EQ(Choose(Player, id, "nobody"), Result::FailedToAddCreature);
  EXPECT_EQ(Choose(Player, id, "mossback"), CommandResults::OK);
  EXPECT_EQ(Ask(start).Result, Result::ValidAction);
  EXPECT_EQ(LastTold("ann").first, Result::LobbyRaidStarted);
  const auto raid = MatchesOf(*World).Find(*Player->Player);
  ASSERT_TRUE(raid);
  Look([&](Account&) {
    const auto day = GameDay::At({-18, 178}, World->Clock.Time());
    EXPECT_EQ(raid->Setup.Subject->RaidId, RaidData::GetRaidIdOfDay(day, RAID)) << "as the map there has it";
  });
  EXPECT_FALSE(See(Player, id));
  EXPECT_EQ(LastTold("ann").first, Result::LobbyRaidStarted) << "which is why his lobby is gone";
}

// Even by somebody who only watches three of the computer's players, though not each time.
TEST_F(LobbiesTest, RaidsCanBeWonByThoseForWhomTheyOpen) {
  constexpr int32_t ATTEMPTS = 4;
  const auto isWon = [this](const std::string& raid, const std::string& name) {
    const auto player = Join(name);
    CreateOrJoin(player, Keys::LOBBY_ACTION_CREATE, "", true, raid);
    const std::string id = LastTold(name).second->LobbyLoopUUID;
    Wait(30);
    EXPECT_EQ(See(player, id)->LobbyPlayers.size(), 4u) << raid;
    EXPECT_EQ(Choose(player, id, StrongestOf(*player->Player)), CommandResults::OK) << raid;
    LobbyStartRaid_Request start;
    start.LobbyLoopUuid = id;
    EXPECT_EQ(Ask(start, player).Result, Result::ValidAction) << raid;
    const auto match = MatchesOf(*World).Find(*player->Player);
    WatchUntilTheEnd(*match, player);
    return match->Field().Boss()->IsDead();
  };
  for (const auto& [raid, level] :
       {std::pair("raid_anvilmaw", 7), std::pair("raid_rimecoat", 7), std::pair("raid_noonhorn", 12),
        std::pair("raid_surgetusk", 12), std::pair("raid_eclipsar", 12), std::pair("raid_embershale", 8),
        std::pair("raid_gloamveil", 10), std::pair("raid_auroryx", 12)}) {
    World->NewPlayers = {.Level = level};
    int32_t attempts = 1;
    while (attempts <= ATTEMPTS && !isWon(raid, raid + std::to_string(attempts))) ++attempts;
    EXPECT_LE(attempts, ATTEMPTS) << raid;
  }
}

TEST_F(LobbiesTest, PlayersMeetAndTheOwnerDecidesWhoStays) {
  const auto bob = Join("bob"), cid = Join("cid");
  const std::string id = Open(true);
  CreateOrJoin(bob, Keys::LOBBY_ACTION_CREATE, "", true);
  EXPECT_EQ(LastTold("bob").second->LobbyLoopUUID, id) << "who looks for others finds them";
  CreateOrJoin(cid, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  EXPECT_EQ(See(cid, id)->LobbyPlayers.size(), 3u);

  EXPECT_EQ(QuitOrKick(bob, id, cid->Player->Id), Result::InputInvalid) << "the lobby isn't his";
  EXPECT_EQ(QuitOrKick(Player, id, cid->Player->Id), CommandResults::OK);
  EXPECT_FALSE(See(cid, id));
  EXPECT_EQ(LastTold("cid").first, Result::LobbyPlayerKicked);
  CreateOrJoin(cid, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  EXPECT_EQ(LastTold("cid").first, Result::LobbyPlayerKicked) << "he reads why he can't come back";
  EXPECT_EQ(QuitOrKick(Player, id, cid->Player->Id), CommandResults::OK) << "he has gone already";
  EXPECT_EQ(Invite(id, cid), CommandResults::OK);
  EXPECT_FALSE(See(cid, id));
  EXPECT_EQ(LastTold("cid").first, Result::LobbyPlayerKicked) << "the lobby is still there";
  CreateOrJoin(cid, Keys::LOBBY_ACTION_ACCEPTING_INVITATION, id);
  ASSERT_TRUE(See(cid, id)) << "he is wanted after all";
  QuitOrKick(cid, id, cid->Player->Id);

  QuitOrKick(Player, id, Player->Player->Id);
  EXPECT_TRUE(See(bob, id)->IsLobbyOwner(bob->Player->Id));
  QuitOrKick(bob, id, bob->Player->Id);
  CreateOrJoin(cid, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  EXPECT_EQ(LastTold("cid").first, Result::LobbyNotExists) << "nobody was left";
}

TEST_F(LobbiesTest, SomeLobbiesDontOpenAndNoneStaysOpen) {
  const auto refused = Result::FailedToCreateLoop;
  EXPECT_EQ(CreateOrJoin(Player, Keys::LOBBY_ACTION_CREATE, "", false, "no_such_raid"), refused);
  EXPECT_EQ(CreateOrJoin(Player, Keys::LOBBY_ACTION_CREATE, "", false, "raid_eclipsar"), refused)
      << "its boss awaits players of a higher level";
  const std::string id = Open();
  World->Clock.Advance(Orvex::TimeSpan::FromMinutes(16));
  EXPECT_FALSE(See(Player, id));
  EXPECT_EQ(LastTold("ann").first, Result::LobbyNotExists);
}

TEST_F(LobbiesTest, LobbiesThatLookForPlayersFindOneAnother) {
  const auto bob = Join("bob");
  const std::string waiting = Open();
  CreateOrJoin(bob, Keys::LOBBY_ACTION_CREATE);
  const std::string looking = LastTold("bob").second->LobbyLoopUUID;
  SetRaidMatchmakingOnOff_Request search;
  search.SetMatchmakingOn = true;
  search.PoolName = std::string(RAID) + "1";
  search.TimeDuration = 7000;
  search.MatchmakingRole = RaidMatchmakingRole::Foundable;
  EXPECT_EQ(Ask(search).Result, CommandResults::OK);
  search.MatchmakingRole = RaidMatchmakingRole::Searcher;
  EXPECT_EQ(Ask(search, bob).Result, CommandResults::OK);
  const auto isFound = [](const auto& message) {
    return message.first == CommandIds::RAID_MATCHMAKING_MATCH_FOUND;
  };
  const auto found = std::ranges::find_if(Pushed["bob"], isFound);
  ASSERT_NE(found, Pushed["bob"].end());
  EXPECT_TRUE(std::ranges::none_of(Pushed["ann"], isFound)) << "it is enough when one of them moves";

  for (int i = 0; i < 20; i++) World->Clock.Advance(Orvex::TimeSpan::FromSeconds(3));
  ASSERT_EQ(See(Player, waiting)->LobbyPlayers.size(), 4u) << "the computer's players make room for people";
  LobbyLoopTransferPlayers_Request move;
  move.LobbyLoopUuid = looking;
  move.LobbyData = LobbyData::FromMatchmakingLobby(found->second->Get<std::string>("ld"));
  EXPECT_EQ(move.LobbyData->LobbyLoopUUID, waiting);
  EXPECT_EQ(Ask(move, bob).Result, CommandResults::OK);
  EXPECT_EQ(LastTold("bob").first, Result::LobbyCreationPerformGtss);
  CreateOrJoin(bob, Keys::LOBBY_ACTION_JOIN_WITH_UUID, waiting);
  EXPECT_TRUE(See(bob, waiting)->ContainsPlayer(bob->Player->Id));
}

TEST_F(LobbiesTest, NobodyFindsALobbyThatHasRemovedHimOrWhoseOwnerHasGone) {
  const auto bob = Join("bob"), eve = Join("eve");
  SetRaidMatchmakingOnOff_Request search;
  search.SetMatchmakingOn = true;
  search.TimeDuration = 7000;
  search.MatchmakingRole = RaidMatchmakingRole::Searcher;
  const auto foundBy = [this](const char* name) -> std::string {
    for (const auto& [command, message] : Pushed[name])
      if (command == CommandIds::RAID_MATCHMAKING_MATCH_FOUND)
        return LobbyData::FromMatchmakingLobby(message->Get<std::string>("ld"))->LobbyLoopUUID;
    return "";
  };
  CreateOrJoin(bob, Keys::LOBBY_ACTION_CREATE);
  const std::string closed = LastTold("bob").second->LobbyLoopUUID;
  CreateOrJoin(Player, Keys::LOBBY_ACTION_JOIN_WITH_UUID, closed);
  QuitOrKick(bob, closed, Player->Player->Id);
  Ask(search, bob);
  const std::string own = Open();
  Ask(search);
  EXPECT_EQ(foundBy("ann"), "");
  bob->End();
  CreateOrJoin(eve, Keys::LOBBY_ACTION_CREATE);
  Ask(search, eve);
  EXPECT_EQ(foundBy("eve"), own);
}

// Some look before others come, and have the computer's players by then.
TEST_F(LobbiesTest, WhoDoesntMoveIsJoined) {
  const auto bob = Join("bob");
  SetRaidMatchmakingOnOff_Request search;
  search.SetMatchmakingOn = true;
  search.TimeDuration = Orvex::MS_PER_MINUTE;
  const auto hasFound = [this](const char* name) {
    return std::ranges::any_of(std::exchange(Pushed[name], {}), [](const auto& message) {
      return message.first == CommandIds::RAID_MATCHMAKING_MATCH_FOUND;
    });
  };
  const std::string early = Open();
  search.MatchmakingRole = RaidMatchmakingRole::Searcher;
  Ask(search);
  CreateOrJoin(bob, Keys::LOBBY_ACTION_CREATE);
  search.MatchmakingRole = RaidMatchmakingRole::Foundable;
  Ask(search, bob);
  EXPECT_TRUE(hasFound("ann"));
  Ask(search, bob);
  EXPECT_FALSE(hasFound("bob")) << "she may be on her way";
  Wait(60);
  ASSERT_EQ(See(Player, early)->LobbyPlayers.size(), 4u);
  Ask(search, bob);
  EXPECT_FALSE(hasFound("ann"));
  EXPECT_TRUE(hasFound("bob")) << "she has stayed where she was";
}

TEST_F(LobbiesTest, AWholeAllianceIsInvitedByItsMembersOnly) {
  const auto bob = Join("bob"), eve = Join("eve");
  int64_t alliance = 0;
  Look([&alliance](Account& ann) { alliance = FoundAlliance(ann, {.Name = "Rovers"}).Id; });
  bob->Player->Act([&] { JoinAlliance(*bob->Player, *AllianceOf(*Player->Player), bob->Player->Id); });
  const auto isWaiting = [](const Engine::Ptr<Session>& guest) {
    bool isInvited = false;
    guest->Player->Act([&] { isInvited = !guest->Player->Get<Status>().RaidInviteList.empty(); });
    return isInvited;
  };
  LobbyInvite_Request request;
  request.LobbyLoopUuid = Open();
  request.LobbyGuildToInvite = alliance + 1;
  request.LobbyInviteExpirationTime = World->Clock.Time() + 3 * Orvex::MS_PER_MINUTE;
  EXPECT_EQ(Ask(request).Result, CommandResults::INPUT_INVALID) << "not somebody else's";
  EXPECT_FALSE(isWaiting(bob));
  request.LobbyGuildToInvite = alliance;
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  EXPECT_TRUE(isWaiting(bob));
  EXPECT_FALSE(isWaiting(eve)) << "she isn't a member";
  EXPECT_FALSE(isWaiting(Player)) << "she is there";
}

TEST_F(LobbiesTest, WhoHasGoneKeepsNobodyWaiting) {
  const auto bob = Join("bob");
  auto cid = Join("cid");
  const std::string id = Open();
  CreateOrJoin(bob, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  CreateOrJoin(cid, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  for (const auto& [player, species] : {std::pair(Player, "mossback"), {bob, "mossback"}, {cid, "mossback"}})
    EXPECT_EQ(Choose(player, id, species), CommandResults::OK);

  // The owner closes his game. Somebody else leads the raid then, and hears why.
  const int64_t ann = Player->Player->Id;
  Player->End();
  Wait(5);
  EXPECT_TRUE(See(bob, id)->ContainsPlayer(ann)) << "he may come back at once";
  Wait(10);
  const auto lobby = See(bob, id);
  EXPECT_FALSE(lobby->ContainsPlayer(ann));
  EXPECT_TRUE(lobby->IsLobbyOwner(bob->Player->Id));
  EXPECT_TRUE(Engine::Contains(lobby->LobbyMessages, LobbyLines::DISCONNECTED, &LobbyMessage::LocId));

  // Who has just closed his may be back at once. The raid takes him along, and begins before that.
  cid->End();
  LobbyStartRaid_Request start;
  start.LobbyLoopUuid = id;
  EXPECT_EQ(Ask(start, bob).Result, Result::ValidAction);
  const auto raid = MatchesOf(*World).Find(*bob->Player);
  PlayerReady_Request ready;
  ready.LoopUUID = raid->LoopId;
  EXPECT_EQ(Ask(ready, bob).Result, CommandResults::OK);
  EXPECT_NE(raid->Started(), 0);
  EXPECT_EQ(MatchesOf(*World).Find(*Join("cid")->Player), raid);
  EXPECT_FALSE(See(Join("ann"), id));
  EXPECT_EQ(LastTold("ann").first, Result::LobbyRaidStarted) << "without her";
  World->Act([&] { raid->Surrender(0); });
  cid = Join("cid");
  Pushed["cid"].clear();
  EXPECT_FALSE(See(cid, id));
  const auto [result, begun] = LastTold("cid");
  EXPECT_EQ(result, Result::LobbyRaidStarted) << "his lobby may still be open";
  EXPECT_TRUE(begun && begun->ContainsPlayer(cid->Player->Id)) << "with him";
}

TEST_F(LobbiesTest, TheOthersBeginWithoutWhoHasDeletedHisAccount) {
  const std::string id = Open(true);
  const auto bob = Join("bob");
  CreateOrJoin(bob, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  Choose(bob, id, "mossback");
  Choose(Player, id, "mossback");
  World->Act([&] { DeleteAccount(*bob); });
  LobbyStartRaid_Request start;
  start.LobbyLoopUuid = id;
  EXPECT_EQ(Ask(start).Result, Result::ValidAction);
}

// Who taps a notification may be in the lobby already, and several may have invited him.
TEST_F(LobbiesTest, WhoAcceptsASecondInvitationToHisFullLobbyStaysThere) {
  const std::string id = Open(true);
  Wait(30);
  ASSERT_EQ(See(Player, id)->LobbyPlayers.size(), 4u);
  CreateOrJoin(Player, Keys::LOBBY_ACTION_ACCEPTING_INVITATION, id);
  EXPECT_EQ(LastTold("ann").first, Result::PlayerAddedToLoop);
  EXPECT_EQ(See(Player, id)->LobbyPlayers.size(), 4u);
}

// Nobody has told the server that his line is dead.
TEST_F(LobbiesTest, WhoIsLostForAMomentIsTakenBack) {
  const auto bob = Join("bob");
  const int64_t own = Player->Player->Id;
  const std::string id = Open();
  CreateOrJoin(bob, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  Choose(Player, id, "mossback");
  for (int i = 0; i < 20; i++) {
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(2));
    See(bob, id);
  }
  EXPECT_FALSE(See(bob, id)->ContainsPlayer(own)) << "the others don't wait longer";
  ASSERT_TRUE(See(Player, id));
  ASSERT_TRUE(See(bob, id)->ContainsPlayer(own));
  EXPECT_TRUE(See(bob, id)->GetPlayer(own)->HasSelectedCreature()) << "he needn't choose again";

  QuitOrKick(Player, id, own);
  Ask(HaveLoopInProgress_Request());
  EXPECT_FALSE(See(bob, id)->ContainsPlayer(own)) << "who has left doesn't come in once more";
}

TEST_F(LobbiesTest, WhoIsAloneInHisLobbyMayBeGoneForAMinute) {
  const std::string id = Open();
  Player->End();
  World->Clock.Advance(Orvex::TimeSpan::FromSeconds(60));
  Player = Join("ann");
  EXPECT_TRUE(See(Player, id));
}

TEST_F(LobbiesTest, OnlyThoseWhoAreThereMeetAgain) {
  const auto bob = Join("bob"), cid = Join("cid");
  const std::vector members{Player->Player->Id, bob->Player->Id, cid->Player->Id};
  Player->End();
  bob->Player->Act([&] { bob->Player->Did(RaidRetried{RAID, members, OrvLatLng{-18, 178}}); });
  const auto lobby = LastTold("bob").second;
  ASSERT_TRUE(lobby);
  EXPECT_EQ(lobby->GetAccountIds(), std::vector(members.begin() + 1, members.end()));
  EXPECT_TRUE(lobby->IsLobbyOwner(bob->Player->Id));
  EXPECT_EQ(lobby->LobbyLat, "-18") << "where the boss is";
  Player = Join("ann");
  Ask(HaveLoopInProgress_Request());
  EXPECT_TRUE(See(Player, lobby->LobbyLoopUUID)) << "he wanted to fight again, too";
}

TEST_F(LobbiesTest, WhoAloneWantsToFightAgainFindsHisLobbyWhenHeIsBack) {
  const auto ann = Player->Player;
  Player->End();
  ann->Act([&] { ann->Did(RaidRetried{RAID, {ann->Id}, OrvLatLng{-18, 178}}); });
  Wait(30);
  Player = Join("ann");
  Ask(HaveLoopInProgress_Request());
  HaveLoopInProgressReceived_Response found;
  OrvexNet::SfcSerializer::InitializeObject(found, *Pushed["ann"].back().second);
  EXPECT_EQ(found.LoopType, CommandResults::LOOP_TYPE_LOBBY);
}

TEST_F(LobbiesTest, StrangersDontLearnWhereSomebodyIs) {
  const auto bob = Join("bob");
  const std::string id = Open(true);
  CreateOrJoin(bob, Keys::LOBBY_ACTION_JOIN_WITH_UUID, id);
  const auto lobby = See(bob, id);
  for (const auto& player : lobby->LobbyPlayers) EXPECT_EQ(player->Lat + player->Lng, "");
}

TEST_F(LobbiesTest, TheQuickChatHasItsOwnWordsOnly) {
  LobbyAddMessage_Request request;
  request.LobbyLoopUuid = Open();
  request.LobbyMessageDestination = LobbyData::MessageDestination::Chat;
  for (const auto& [text, result] : {std::pair("IDS_CHAT_GREET_2", CommandResults::OK),
                                     {"emote_3", CommandResults::OK},
                                     {"<size=900%>LOOK</size>", CommandResults::INVALID},
                                     {"emote_<size=900%>", CommandResults::INVALID},
                                     {"IDS_ERROR_SEARCH_GUILD_SERVER_ERROR", CommandResults::INVALID}}) {
    request.LobbyMessageLocId = text;
    EXPECT_EQ(Ask(request).Result, result) << text;
  }
}

TEST_F(LobbiesTest, OneInvitationRingsOnceAndNotForStrangers) {
  const auto bob = Join("bob"), eve = Join("eve");
  Look([&](Account& ann) {
    ann.Get<Friendships>().Set(bob->Player->Id, Friendships::Status::Confirmed, 0,
                               Friendships::Source::InGame);
  });
  LobbyInvite_Request request;
  request.LobbyLoopUuid = Open();
  request.AccountsToInvite.assign(500, {bob->Player->Id, "A", true});
  request.AccountsToInvite.push_back({eve->Player->Id, "A", true});
  const size_t before = Pushed["bob"].size(), ofEve = Pushed["eve"].size();
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  EXPECT_EQ(Pushed["bob"].size(), before + 1);
  EXPECT_EQ(Pushed["eve"].size(), ofEve);
  const auto rings = [this] {
    return std::ranges::count_if(Pushed["bob"], [](const auto& pushed) {
      return pushed.first == CommandIds::SOCIAL_NOTIFICATION && pushed.second->Contains("text");
    });
  };
  const auto rang = rings();
  EXPECT_EQ(rang, 1);
  Ask(request);
  EXPECT_EQ(rings(), rang) << "while the first one waits, he only has more time";
}

TEST_F(LobbiesTest, InvitationsWaitUntilTheyAreAnsweredOrTooLate) {
  const auto bob = Join("bob");
  const std::string id = Open();
  const auto invite = [&] { EXPECT_EQ(Invite(id, bob), CommandResults::OK); };
  const auto waiting = [&] {
    size_t count = 0;
    bob->Player->Act([&] { count = bob->Player->Get<Status>().RaidInviteList.size(); });
    return count;
  };
  const auto lastMessage = [this](const std::string& player) {
    return Pushed[player].back().second->Get<std::string>("data");
  };
  invite();
  invite();
  EXPECT_EQ(waiting(), 1u) << "the second one only has more time";
  EXPECT_THAT(lastMessage("bob"), testing::HasSubstr(id));

  LobbyCreateOrJoin_Request refusal;
  refusal.Action = Keys::LOBBY_ACTION_REJECT_INVITATION;
  refusal.LobbyLoopUuid = id;
  refusal.LobbyInviterAccountId = Player->Player->Id;
  refusal.LobbyRejectReason = "PlayerRefuse";
  EXPECT_EQ(Ask(refusal, bob).Result, Result::ValidAction);
  EXPECT_EQ(waiting(), 0u);
  EXPECT_THAT(lastMessage("ann"), testing::HasSubstr("RejectReason"));
  const size_t told = Pushed["ann"].size();
  Ask(refusal, bob);
  EXPECT_EQ(Pushed["ann"].size(), told) << "he can't refuse what nobody asked";

  invite();
  QuitOrKick(Player, id, Player->Player->Id);
  EXPECT_EQ(waiting(), 0u) << "nobody is there any more";
}

TEST_F(LobbiesTest, ACompanionInvitesHisFriendWhoThenLeads) {
  std::vector<LobbyStoredInvite> invitations;
  const auto beginDay = [&] {
    Look([&](Account& ann) {
      ann.Did(DayBegun());
      invitations = ann.Get<Status>().RaidInviteList;
    });
  };
  beginDay();
  EXPECT_EQ(invitations.size(), 0u) << "she knows nobody";
  Look([](Account& ann) {
    ann.Get<Status>().SetLevel(20);
    ann.Get<Friendships>().Set(FIRST_COMPANION, Friendships::Status::Confirmed, 0,
                               Friendships::Source::InGame);
  });
  beginDay();
  ASSERT_EQ(invitations.size(), 1u);
  const std::string id = invitations[0].LoopUUID;
  EXPECT_EQ(CreateOrJoin(Player, Keys::LOBBY_ACTION_ACCEPTING_INVITATION, id), Result::ValidAction);
  EXPECT_TRUE(See(Player, id)->IsLobbyOwner(Player->Player->Id));
}

TEST_F(LobbiesTest, ClientsDontSayWhoSomebodyIs) {
  const auto bob = Join("bob");
  LobbyAddMessage_Request request;
  request.LobbyLoopUuid = Open();
  request.LobbyMessageLocId = "IDS_LOBBY_MSG2_PLAYER_RAID_LOCKED";
  request.LobbyMessageDestination = LobbyData::MessageDestination::System;
  request.SenderId = bob->Player->Id;
  request.SenderGamerId = "Admin#0001";
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  const auto message = See(Player, request.LobbyLoopUuid)->LobbyMessages.back();
  World->Act([&] { EXPECT_EQ(message->GetSenderGamerId(), GamerInfoOf(*bob->Player).GamerId); });
  for (const char* const line : {"bob pays 500 gems for a victory", "IDS_LOBBY_MSG2_PLAYER_KICKED"}) {
    request.LobbyMessageLocId = line;
    EXPECT_EQ(Ask(request).Result, CommandResults::INVALID) << line;
  }
}

TEST_F(LobbiesTest, WhoComesBackIsToldOfHisLobby) {
  const std::string id = Open();
  Ask(HaveLoopInProgress_Request());
  HaveLoopInProgressReceived_Response found;
  OrvexNet::SfcSerializer::InitializeObject(found, *Pushed["ann"].back().second);
  EXPECT_EQ(found.LoopType, CommandResults::LOOP_TYPE_LOBBY);
  EXPECT_EQ(found.RawLobby.Get<std::string>("lu"), id);
}

TEST_F(LobbiesTest, DevelopersFillTheirLobbyWithCreaturesOfTheirChoice) {
  const std::string id = Open();
  CheatLobbyFill_Request request;
  request.LobbyLoopUuid = id;
  const std::string species = StrongestOf(*Player->Player);
  request.LobbyCreatureID.assign(6, species);
  EXPECT_EQ(Ask(request).Result, CommandResults::OK);
  Wait(1);
  const auto lobby = See(Player, id);
  Look([&](Account&) {
    EXPECT_EQ(std::ssize(lobby->LobbyPlayers), lobby->GetRaidData()->HumanPlayerCount) << "and no more";
  });
  for (const auto& player : lobby->LobbyPlayers) {
    if (player->AccountId == Player->Player->Id) continue;
    ASSERT_TRUE(player->HasSelectedCreature());
    EXPECT_EQ(player->Creature()->CreatureDataId, species);
  }
  World->IsForDevelopers = false;
  EXPECT_EQ(Ask(request).Result, CommandResults::FEATURE_DISABLED);
}

}  // namespace
}  // namespace Backend
