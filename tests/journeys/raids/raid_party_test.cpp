// Several people fight a raid, each with a whole game of his own: friends who were invited to a lobby, strangers who look for
// others, and members who agree to give up.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>

#include "backend/companions/companions.h"
#include "commands/map/raid_save.h"
#include "data/framework/running_game.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/device/device.h"
#include "features/raids/invites/lobby_invite_on_map.h"
#include "features/raids/invites/raid_invite_manager.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/lobby/popup_lobby.h"
#include "features/raids/lobby/popup_lobby_invite_player.h"
#include "net/services/offline_matchmaking.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "social/friendships/friend_provider.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "ui/battle/raid/raid_vote_controller.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class RaidPartyJourney : public SharedBackendFixture {
 protected:
  // --- What each of them does
  void GoToMap(const Told& told) {
    StartGameAs(told);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
    std::ofstream(told[0] + "/there") << RunningGame::Current().AccountId() << std::flush;
  }
  static Ptr<LobbyData> Lobby() {
    const auto lobby = Engine::World::Current().Find<LobbyController>();
    return lobby ? lobby->Lobby() : nullptr;
  }
  // Once he has read what raids are.
  void ChooseCreature() {
    _world->Step(5);
    PopupManager::Instance().Close(PopupTutorial::POPUP_ID);
    LobbyManager::Instance().AddCreature(Lobby()->LobbyLoopUUID, "anvilmaw", true);
  }
  void FightUntil(const std::function<bool()>& isOver) {
    QuickPlayer player;
    EXPECT_TRUE(Engine::RepeatUntil(isOver, [&] {
      player.Play();
      _world->Step(0.25f);
    }));
  }
  bool HasResult() const { return _world->Find<ResultLayoutController>() != nullptr; }
  // As the map counts them: how many he has fought, and how many of them he has won.
  static std::pair<int64_t, int64_t> Raids() {
    int64_t fought = 0, won = 0;
    for (const auto& [_, raid] : PlayerSave::Instance().Get<RaidSave>().Participations) {
      fought += raid.BattleCount;
      won += raid.VictoryCount;
    }
    return {fought, won};
  }

  static bool HasFriend() {
    return !FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed).empty();
  }

  // --- The one who is invited
  void AcceptFriend() {
    using Status = FriendProvider::FriendshipStatus;
    const auto asking = [] { return FriendProvider::Instance().GetAccountIds(Status::ReceivedPending); };
    ASSERT_TRUE(RunUntil([&asking] { return !asking().empty(); }));
    FriendProvider::AcceptFriendRequest(asking()[0]).Forget();
  }
  void AcceptInvitation() {
    const auto card = _world->Find<LobbyRadarInviteNotificationController>();
    Engine::SceneObject& notification = *Orvex::FindObject(card->Owner(), "_inviteNotification");
    ASSERT_TRUE(RunUntil([&notification] { return notification.IsActive(); }));
    _world->Step(10, 0.05f);
    LeavePicture("RaidInvitation" + std::to_string(RunningGame::Current().AccountId() % 10));
    TapPart(notification, "_acceptButton");
    ASSERT_TRUE(RunUntil([] { return bool(Lobby()); }));
  }

  // --- Those who don't know one another
  static int64_t PeopleInLobby() {
    const auto lobby = Lobby();
    return lobby ? std::ranges::count_if(lobby->GetAccountIds(), std::not_fn(&Backend::IsCompanion)) : 0;
  }
  // Answers how often the server for matchmaking has told him of another lobby.
  int LookForOthers() {
    const auto queue = OrvexNetWrapper::GetService<OrvexNet::OfflineMatchmaking>();
    int heard = 0;
    Engine::Listeners listeners;
    listeners.Add(queue->AnswerReceived, [&heard](const auto&) { heard++; });
    EXPECT_TRUE(RunUntil([&queue] { return queue->IsOpen(); }));
    _world->Step(5);
    PopupManager::Instance().Close(PopupTutorial::POPUP_ID);
    TapPart(*PopupManager::Instance().GetPopupById(PopupLobby::POPUP_ID), "_autoFillEnabledButton");
    LeavePicture("LobbySearchQuestion");
    TapPart(*PopupManager::Instance().GetPopupById(PopupConfirmation::POPUP_ID), "_confirmButton");
    EXPECT_TRUE(RunUntil([] { return PeopleInLobby() == 2; }));
    return heard;
  }

  // --- The one who invites
  // With all who are there.
  void MakeFriends(const std::vector<std::string>& names) {
    for (const std::string& name : names) {
      int64_t account = 0;
      ASSERT_TRUE(RunUntil([&] { return bool(std::ifstream(_home.PathOf(name + "/there")) >> account); }));
      FriendProvider::SendFriendRequest(account).Forget();
    }
    ASSERT_TRUE(RunUntil([&names] {
      const auto friends =
          FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed);
      return friends.size() == names.size();
    }));
  }
  void OpenLobby(const std::string& raid) {
    LobbyManager::Instance().CreateLobby({.RaidDataId = raid, .Place = {45.5, -73.6}});
    ASSERT_TRUE(RunUntil([] { return bool(Lobby()); }));
  }
  void InviteEverybody(size_t count) {
    _world->Find<LobbyController>()->Invite();
    const auto popup = _world->Find<PopupLobbyInvitePlayer>();
    const auto cells = [&popup] { return popup->Owner().GetAllBelow<LobbyInviteFriendCell>(); };
    ASSERT_TRUE(RunUntil([&] { return cells().size() == count; }));
    for (const auto& cell : cells()) TapPart(cell->Owner(), "_toggleSelectPlayer");
    _world->Step(10, 0.05f);
    LeavePicture("LobbyInvite");
    TapPart(popup->Owner(), "_inviteButton");
  }
  // Again when somebody came at that moment, who has yet to choose his creature.
  void StartRaid() {
    ASSERT_TRUE(RunUntil([] {
      const auto lobby = PopupManager::Instance().GetPopupById(PopupLobby::POPUP_ID);
      const auto button = lobby ? Orvex::FindObject(*lobby, "_startButton")->Get<Engine::Button>() : nullptr;
      if (button && Engine::WhatBlocksTap(*button).empty()) Engine::Tap(*button);
      return IsAt(GameState::Battle);
    }));
  }

  // --- One of them looks elsewhere when the raid begins
  static std::function<bool()> IsSaid(const std::filesystem::path& word) {
    return [word] { return std::ifstream(word).good(); };
  }
  void LookElsewhereUntil(const char* word, const Told& told) {
    const std::filesystem::path home = std::filesystem::path(told[0]).parent_path();
    GoToMap(told);
    AcceptFriend();
    AcceptInvitation();
    ChooseCreature();
    ASSERT_TRUE(RunUntil([] { return Lobby()->IsLobbyReady(); }));
    _world->SetPaused(true);
    std::ofstream(home / "away") << "yes" << std::flush;
    ASSERT_TRUE(Engine::RepeatUntil(IsSaid(home / word), [] {}));
    _world->SetPaused(false);
  }
  void BeginWithoutHim() {
    GoToMap(Words("own"));
    MakeFriends({"other"});
    OpenLobby("raid_anvilmaw");
    ChooseCreature();
    InviteEverybody(1);
    ASSERT_TRUE(RunUntil(IsSaid(_home.PathOf("away"))));
    StartRaid();
  }
};

TEST_F(RaidPartyJourney, FriendsMeetInALobbyAndBeatTheBoss) {
  if (const auto told = SecondProcess::Told()) {
    GoToMap(*told);
    AcceptFriend();
    AcceptInvitation();
    ChooseCreature();
    LobbyManager::Instance().AddMessage(
        Lobby()->LobbyLoopUUID,
        {.LocId = "IDS_CHAT_GREET_2", .Destination = LobbyData::MessageDestination::Chat});
    FightUntil([this] { return HasResult(); });
    EXPECT_EQ(Raids(), std::pair(1L, 1L));
    return;
  }
  StartBackend({.Level = 20});
  SecondProcess first(Words("first")), second(Words("second"));
  GoToMap(Words("own"));
  MakeFriends({"first", "second"});
  OpenLobby("raid_anvilmaw");
  ChooseCreature();
  InviteEverybody(2);
  ASSERT_TRUE(RunUntil([] { return Lobby()->LobbyChatMessages.size() == 2 && Lobby()->IsLobbyReady(); }));
  _world->Step(10, 0.05f);
  LeavePicture("LobbyOfFriends");
  StartRaid();
  FightUntil([] { return MatchController::Instance().CurrentTurn > 0; });
  LeavePicture("RaidOfFriends");
  FightUntil([this] { return HasResult(); });
  _world->Step(40, 0.05f);
  LeavePicture("RaidOver");
  EXPECT_EQ(Raids(), std::pair(1L, 1L));
  EXPECT_TRUE(first.Succeeds());
  EXPECT_TRUE(second.Succeeds());
}

TEST_F(RaidPartyJourney, WhoLooksForOthersMeetsThemByTheServerForMatchmaking) {
  if (const auto told = SecondProcess::Told()) {
    GoToMap(*told);
    OpenLobby("raid_anvilmaw");
    std::ofstream((*told)[0] + "/heard") << LookForOthers() << std::flush;
    return;
  }
  StartBackend({.Level = 20});
  SecondProcess other(Words("other"));
  GoToMap(Words("own"));
  OpenLobby("raid_anvilmaw");
  const int heard = LookForOthers();
  _world->Step(20, 0.05f);
  LeavePicture("LobbyOfStrangers");
  ASSERT_TRUE(other.Succeeds());
  int heardByOther = 0;
  ASSERT_TRUE(std::ifstream(_home.PathOf("other/heard")) >> heardByOther);
  EXPECT_GE(heard + heardByOther, 1) << "one of them moves";
}

TEST_F(RaidPartyJourney, AnInvitationRingsForWhoWasAwayAndLeadsIntoTheLobby) {
  const auto wasInvited = [this] { return std::ifstream(_home.PathOf("invited")).good(); };
  if (const auto told = SecondProcess::Told()) {
    const std::filesystem::path home = std::filesystem::path((*told)[0]).parent_path();
    GoToMap(*told);
    int64_t guest = 0;
    ASSERT_TRUE(std::ifstream(home / "own" / "there") >> guest);
    FriendProvider::SendFriendRequest(guest).Forget();
    ASSERT_TRUE(RunUntil(&HasFriend));
    ASSERT_TRUE(RunUntil([&home] { return std::ifstream(home / "away").good(); }));
    OpenLobby("raid_anvilmaw");
    bool isSent = false;
    RaidInviteManager::Instance().InviteAccounts(*Lobby(), {guest}, [&isSent](bool) { isSent = true; });
    ASSERT_TRUE(RunUntil([&isSent] { return isSent; }));
    std::ofstream(home / "invited") << "yes" << std::flush;
    EXPECT_TRUE(RunUntil([guest] { return bool(Lobby()->GetPlayer(guest)); }));
    return;
  }
  StartBackend({.Level = 20});
  GoToMap(Words("own"));
  SecondProcess other(Words("other"));
  AcceptFriend();
  ASSERT_TRUE(RunUntil(&HasFriend));
  _world.reset();
  std::ofstream(_home.PathOf("away")) << "yes" << std::flush;
  ASSERT_TRUE(Engine::RepeatUntil(wasInvited, [] {}));
  StartGameAs(Words("own"));
  auto& device = _world->Get<Engine::Device>().Notifications;
  ASSERT_TRUE(RunUntil([&device] { return !device.Displayed().empty(); }));
  const Engine::Notification said = device.Displayed().back();
  EXPECT_EQ(said.Content.Title, "An epic raid awaits you!");
  EXPECT_THAT(said.Content.Text, testing::HasSubstr(" wants to fight Anvilmaw with you."));
  device.Open(said);
  EXPECT_TRUE(RunUntil([] { return bool(Lobby()); }));
  _world->Step(10, 0.05f);
  LeavePicture("RaidLobbyByNotification");
  EXPECT_TRUE(other.Succeeds());
}

// Nobody has waited for him.
TEST_F(RaidPartyJourney, WhoIsAwayForAMomentWhenTheyBeginFightsAlong) {
  const auto isChoosing = [] {
    return MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
  };
  if (const auto told = SecondProcess::Told()) {
    LookElsewhereUntil("begun", *told);
    EXPECT_TRUE(RunUntil(isChoosing));
    return;
  }
  StartBackend({.Level = 20});
  SecondProcess other(Words("other"));
  BeginWithoutHim();
  ASSERT_TRUE(RunUntil(isChoosing));
  std::ofstream(_home.PathOf("begun")) << "yes" << std::flush;
  EXPECT_TRUE(other.Succeeds());
}

TEST_F(RaidPartyJourney, WhoComesBackWhenTheyHaveWonSeesWhatHeHasWon) {
  if (const auto told = SecondProcess::Told()) {
    LookElsewhereUntil("won", *told);
    const auto coins = [] {
      return ResourceManager::Instance().GetCurrencyAmount(int32_t(SorvelResourceType::Softcash));
    };
    const int64_t before = coins();
    EXPECT_TRUE(RunUntil([this] { return HasResult(); }));
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen()) << "his lobby is no matter any more";
    _world->Step(10, 0.1f);
    TapPart(_world->Find<ResultLayoutController>()->Owner(), "_continueButton");
    EXPECT_TRUE(RunUntil([&] { return coins() > before; }));
    return;
  }
  StartBackend({.Level = 20});
  SecondProcess other(Words("other"));
  BeginWithoutHim();
  FightUntil([this] { return HasResult(); });
  std::ofstream(_home.PathOf("won")) << "yes" << std::flush;
  EXPECT_TRUE(other.Succeeds());
}

// One of them comes back into the raid before.
TEST_F(RaidPartyJourney, TheyGiveUpTogether) {
  const auto whatBlocks = [this](std::string_view name) -> std::string {
    const auto votes = _world->Find<RaidVoteController>();
    return votes ? Engine::WhatBlocksTap(*Orvex::FindObject(votes->Owner(), name)->Get<Engine::Button>())
                 : "he isn't in the battle";
  };
  const auto canTap = [&whatBlocks](std::string_view name) {
    return [&whatBlocks, name] { return whatBlocks(name).empty(); };
  };
  const auto tap = [this](std::string_view name) {
    TapPart(_world->Find<RaidVoteController>()->Owner(), name);
  };
  if (const auto told = SecondProcess::Told()) {
    GoToMap(*told);
    AcceptFriend();
    AcceptInvitation();
    ChooseCreature();
    ASSERT_TRUE(RunUntil(canTap("ButtonVoteYes"))) << whatBlocks("ButtonVoteYes");
    LeavePicture("RaidVote");
    tap("ButtonVoteYes");
    EXPECT_TRUE(RunUntil([this] { return HasResult(); }));
    return;
  }
  StartBackend({.Level = 20});
  SecondProcess other(Words("other"));
  GoToMap(Words("own"));
  MakeFriends({"other"});
  OpenLobby("raid_rimecoat");  // who stands for five turns when people do nothing
  ChooseCreature();
  InviteEverybody(1);
  ASSERT_TRUE(RunUntil([] {
    const std::vector<int64_t> accounts = Lobby()->GetAccountIds();
    const auto companions = std::ranges::count_if(accounts, &Backend::IsCompanion);
    return std::ssize(accounts) - companions == 2 && Lobby()->IsLobbyReady();
  }));
  StartRaid();
  // He leaves once it has begun: before, the server would wait for him.
  ASSERT_TRUE(
      RunUntil([] { return MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice; }));

  StartGameAs(Words("own"));
  ASSERT_TRUE(RunUntilState(GameState::Battle));
  ASSERT_TRUE(RunUntil(canTap("_surrenderButton"))) << whatBlocks("_surrenderButton");
  tap("_surrenderButton");
  tap("_startVoteButton");
  ASSERT_TRUE(RunUntil([this] { return HasResult(); }));
  EXPECT_EQ(Raids(), std::pair(1L, 0L));
  EXPECT_TRUE(other.Succeeds());
}

}  // namespace
}  // namespace Zal
