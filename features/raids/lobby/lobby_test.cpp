#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/framework/fake_session.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/session/loop_in_progress.h"
#include "commands/social/notification_provider.h"
#include "commands/social/raid_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/map/radar_setting.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "features/players/popup_short_profile.h"
#include "features/raids/lobby/lobby_manager.h"
#include "features/raids/lobby/lobby_slot_controller.h"
#include "features/raids/lobby/popup_cannot_access_lobby.h"
#include "features/raids/lobby/popup_lobby.h"
#include "features/raids/lobby/popup_lobby_chat.h"
#include "features/raids/lobby/popup_lobby_kick_player.h"
#include "features/raids/lobby/popup_lobby_select_dino_to_add.h"
#include "features/raids/matchmaking/raid_matchmaking_manager.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "social/presence/presence_controller.h"
#include "social/profiles/open_profile.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/notices.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using Result = LobbyActionResult;

// Tells how the lobby is, unless it is silent.
struct LobbyServer : FakeGameServer {
  void Send(Request request, std::function<void(const Ptr<SfcResponse>&)> callback) override {
    FakeGameServer::Send(request, callback);
    if (IsSilent || !request.As<LobbyLoopUpdate_Request>()) return;
    const auto answer = New<LobbyLoopUpdate_Response>();
    answer->Ok = true;
    answer->LobbyData = New<LobbyData>(*Lobby);
    Answer(answer);
  }
  template <class T>
  Ptr<T> Last() const {
    for (auto sent = Sent.rbegin(); sent != Sent.rend(); ++sent)
      if (const auto found = sent->As<T>()) return found;
    return nullptr;
  }
  const Ptr<LobbyData> Lobby = New<LobbyData>();
  bool IsSilent = false;
};

class LobbyTest : public GamePopupFixture {
 protected:
  LobbyTest() {
    Status().IsRaidTutorialCompleted = true;
    _lobby->LobbyLoopUUID = "lobby";
    _lobby->LobbyRaidDataId = "raid_anvilmaw";
    _lobby->LobbyCreationTime = NetworkTimer::GetServerTime();
    AddPlayer(0, "Ann#0001", "mossback");
    _lobby->LobbyPlayers[0]->IsOwner = true;
    AddPlayer(7, "Rowan#0417", "brambleboar");
    AddPlayer(8, "Mirelle#2290", "");
  }

  void AddPlayer(int64_t account, const std::string& name, const std::string& species) {
    const auto player = New<LobbyPlayer>();
    player->AccountId = account;
    player->ProfileName = name;
    if (!species.empty()) {
      const auto creature = New<Creature>();
      creature->CreatureDataId = species;
      creature->Level = 9;
      player->SetCreature(creature);
    }
    _lobby->LobbyPlayers.push_back(player);
    Say("IDS_LOBBY_MSG2_PLAYER_JOINED", *player);
  }
  void Say(const char* key, const LobbyPlayer& player) {
    const auto message = New<LobbyMessage>();
    message->MessageId = std::ssize(_lobby->LobbyMessages) + 1;
    message->LocId = key;
    message->Parameters = {player.AccountId, 0};
    message->StringParameters = {player.ProfileName};
    _lobby->LobbyMessages.push_back(message);
  }
  // Mirelle shows an emote in the chat.
  void Chat() {
    const auto message = New<LobbyMessage>();
    message->MessageId = std::ssize(_lobby->LobbyChatMessages) + 1;
    message->LocId = "emote_0";
    message->Parameters = {8, 0};
    message->StringParameters = {"Mirelle#2290"};
    _lobby->LobbyChatMessages.push_back(message);
    _world.Step(5, 0.5f);
  }
  bool IsOpen(std::string_view popup) const { return _popups.IsPopupOpen(popup); }

  const Ptr<LobbyServer> _server = New<LobbyServer>();
  const Ptr<LobbyData> _lobby = _server->Lobby;
  const FakeSession _session{_world, _server};
  ToasterNotificationCenter& _toasters = _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  LobbyManager& _manager = _world.AddObject("Lobbies").Add<LobbyManager>();
  RaidMatchmakingManager& _matchmaking = _world.AddObject("Matchmaking").Add<RaidMatchmakingManager>();
};

TEST_F(LobbyTest, TheOwnerStartsWhenEverybodyIsReady) {
  _manager.ProcessLoopMessage(_lobby, Result::PlayerAddedToLoop);
  SeePopup();
  EXPECT_EQ(TextOf("_playerAmount"), "Players: 3/4");
  const auto start = Orvex::FindObject(*_popups.GetLastPopupOpened(), "_startButton")->Get<Engine::Button>();
  EXPECT_FALSE(start->IsInteractable());
  _lobby->LobbyPlayers[2]->SetCreature(_lobby->LobbyPlayers[1]->Creature());
  _world.Step(5, 0.5f);
  SeePopup();
  Tap("_startButton");
  EXPECT_TRUE(_server->Last<LobbyStartRaid_Request>());
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsOnlyPopupOpen(PopupLobby::POPUP_ID)) << "nobody leaves a raid that begins";
  _manager.ProcessLoopMessage(_lobby, Result::LobbyRaidStarted);
  EXPECT_FALSE(_popups.IsPopupOpen());
}

// Only the server knows whether he still is in it.
TEST_F(LobbyTest, WhileTheServerIsSilentThePlayerStaysUnlessHeWantsToLeave) {
  _manager.OpenLobbyPopup(_lobby);
  _server->IsSilent = true;
  _world.Step(60, 0.5f);
  EXPECT_TRUE(IsOpen(PopupLobby::POPUP_ID));
  Tap("_closeButton");
  ASSERT_TRUE(IsOpen(PopupConfirmation::POPUP_ID));
  Tap("_confirmButton");
  _world.Step(4, 0.1f);
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_FALSE(_manager.HasAnActiveLobby());
  EXPECT_TRUE(_server->Last<LobbyLoopQuitOrKick_Request>());

  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  _manager.ProcessLoopMessage(_lobby, Result::PlayerLoopRecover);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "the server hasn't heard yet that he has left";
}

TEST_F(LobbyTest, WhoLeavesReadsWhatBecomesOfTheLobby) {
  for (const auto& [players, message] : {std::pair(3, "The others will fight without you."),
                                         std::pair(1, "It will be closed, since nobody else is here.")}) {
    _lobby->LobbyPlayers.resize(size_t(players));
    _manager.OpenLobbyPopup(New<LobbyData>(*_lobby));
    _world.Step(5, 0.1f);
    Tap("_closeButton");
    EXPECT_EQ(TextOf("_message"), message);
    _popups.CloseAllPopup();
  }
}

TEST_F(LobbyTest, WhoWasAwayFindsTheLobbyInWhichHeIsNow) {
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  _manager.OpenLobbyPopup(_lobby);
  const auto other = New<LobbyData>(*_lobby);
  other->LobbyLoopUUID = "other";
  _manager.ProcessLoopMessage(other, Result::PlayerLoopRecover);
  EXPECT_TRUE(IsOpen(PopupLobby::POPUP_ID));
  EXPECT_EQ(_manager.CurrentLoopUUID(), "other");
}

// Something else has led him away from it, and the others wait for him.
TEST_F(LobbyTest, WhoComesBackToTheMapIsInHisLobbyStill) {
  _manager.OpenLobbyPopup(_lobby);
  _popups.CloseAllPopup();
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  ASSERT_TRUE(_server->Last<HaveLoopInProgress_Request>());
  _manager.ProcessLoopMessage(_lobby, Result::PlayerLoopRecover);
  EXPECT_TRUE(IsOpen(PopupLobby::POPUP_ID));
}

TEST_F(LobbyTest, WhoIsWelcomedBackSeesHisGiftFirst) {
  MainMenuSequencer opening;
  opening.SetupStateMachine(GameState::Bootstrap);
  _world.AddObject("States").Add<GameStateController>();
  _world.AddObject("Rewards").Add<RewardCollectController>().CollectRewards(
      {.Rewards = {New<RewardCurrency>(int32_t(SorvelResourceType::Softcash), 5)}});
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  _manager.ProcessLoopMessage(_lobby, Result::PlayerLoopRecover);
  _world.Step(3, 0.1f);
  EXPECT_FALSE(IsOpen(PopupLobby::POPUP_ID));
  opening.Reset().Start();  // all of it is over
  _world.Step(2, 0.1f);
  EXPECT_TRUE(IsOpen(PopupLobby::POPUP_ID));
}

TEST_F(LobbyTest, TheWidestNamesStayInTheirPlaces) {
  for (const auto& player : _lobby->LobbyPlayers) player->ProfileName = std::string(16, 'W') + "#0001";
  _manager.OpenLobbyPopup(_lobby);
  SeePopup();
  for (const auto& slot : _popups.GetLastPopupOpened()->GetAllBelow<LobbySlotController>()) {
    const auto name = Orvex::FindObject(slot->Owner(), "_gamerName")->Get<Engine::Text>();
    const Engine::Vector2 room = Engine::RectOf(*name).Size(), size = name->Shown().Size;
    EXPECT_LE(size.X, room.X + 1);
    EXPECT_LE(size.Y, room.Y + 1);
  }
}

TEST_F(LobbyTest, NobodyFightsAFriendWhileOthersWaitForTheRaid) {
  _world.AddObject("Presence").Add<PresenceController>();
  _manager.OpenLobbyPopup(_lobby);
  _world.Step(5, 0.1f);
  const auto rowan = _popups.GetLastPopupOpened()->GetAllBelow<LobbySlotController>().at(1);
  Engine::Tap(*Orvex::FindObject(rowan->Owner(), "_gamerArea")->Get<HoldEventTrigger>());
  SeePopup();
  ASSERT_TRUE(IsOpen(SHORT_PROFILE_POPUP));
  const auto fight = Orvex::FindObject(*_popups.GetLastPopupOpened(), "_fightButton")->Get<Engine::Button>();
  EXPECT_FALSE(fight->IsInteractable());
}

// He was told to go, and not where to: the line was away.
TEST_F(LobbyTest, NobodyIsOnTheWayToAnotherLobbyForEver) {
  _manager.OpenLobbyPopup(_lobby);
  const auto other = New<LobbyData>(*_lobby);
  other->LobbyLoopUUID = "other";
  _manager.TransferPlayers(*_lobby, other);
  ASSERT_TRUE(IsOpen(PopupLobbyTransfer::POPUP_ID));
  _world.Step(70, 0.5f);
  EXPECT_FALSE(IsOpen(PopupLobbyTransfer::POPUP_ID));
  EXPECT_TRUE(IsOpen(PopupLobby::POPUP_ID));
}

// One of them leads all others to another lobby.
TEST_F(LobbyTest, WhoIsTakenAlongKeepsHisCreature) {
  _manager.OpenLobbyPopup(_lobby);
  const auto other = New<LobbyData>(*_lobby);
  other->LobbyLoopUUID = "other";
  _manager.ProcessLoopMessage(other, Result::LobbyCreationPerformGtss);
  EventDelegate::FireLoopCongregate(other, EventDelegate::LoopCongregateResult::Success);
  const auto entering = _server->Last<LobbyCreateOrJoin_Request>();
  ASSERT_TRUE(entering);
  EXPECT_EQ(entering->LobbyCreatureID, "mossback");
}

// He was told of another lobby, and nobody has answered his wish to move there.
TEST_F(LobbyTest, ASearchThatEndedInNoMoveGoesOnAndCanBeCancelled) {
  _lobby->IsMatchmaking = true;
  _manager.OpenLobbyPopup(New<LobbyData>(*_lobby));
  SeePopup();
  const auto cancel =
      Orvex::FindObject(*_popups.GetLastPopupOpened(), "_autoFillCancelButton")->Get<Engine::Button>();
  ASSERT_TRUE(cancel->IsInteractable());
  const auto other = New<LobbyData>(*_lobby);
  other->LobbyLoopUUID = "other";
  _matchmaking.OnLobbyFound(other->ToMatchmakingLobby());
  ASSERT_TRUE(IsOpen(PopupLobbyTransfer::POPUP_ID));
  EXPECT_FALSE(cancel->IsInteractable());
  _world.Step(80, 0.5f);
  ASSERT_FALSE(IsOpen(PopupLobbyTransfer::POPUP_ID));
  EXPECT_TRUE(cancel->IsInteractable());
}

// The server still has him where he was: the other lobby is full by now, or gone, or has no room for all of them.
TEST_F(LobbyTest, WhoCantMoveIsBackInHisLobby) {
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  const auto other = New<LobbyData>(*_lobby);
  other->LobbyLoopUUID = "other";
  for (const char* result : {Result::LobbyISFull, Result::LobbyNotExists, Result::InputInvalid}) {
    _manager.OpenLobbyPopup(_lobby);
    _manager.TransferPlayers(*_lobby, other);
    const size_t sent = _server->Sent.size();
    _manager.ProcessLoopMessage(nullptr, result);
    EXPECT_FALSE(_popups.IsPopupOpen()) << result;
    const auto asks = [](const auto& request) {
      return bool(request.template As<HaveLoopInProgress_Request>());
    };
    EXPECT_TRUE(std::any_of(_server->Sent.begin() + std::ptrdiff_t(sent), _server->Sent.end(), asks))
        << result;
    _manager.ProcessLoopMessage(_lobby, Result::PlayerLoopRecover);
    EXPECT_TRUE(IsOpen(PopupLobby::POPUP_ID)) << result;
  }
}

TEST_F(LobbyTest, ItReadsWhoDoesntCome) {
  const auto rejected = New<RaidInviteRejected>();
  rejected->LoopUUID = "lobby";
  rejected->RejectGamerName = "Rowan#0417";
  for (const auto& [reason, text] :
       {std::pair(RejectInviteReason::PlayerRefuse, "IDS_LOBBY_MSG2_INVITE_REFUSED_BY_PLAYER"),
        std::pair(RejectInviteReason::LobbyLocked, "IDS_LOBBY_MSG2_PLAYER_RAID_LOCKED")}) {
    rejected->RejectReason = reason;
    NotificationProvider::Instance().Received<RaidInviteRejected>().Raise(rejected);
    EXPECT_EQ(_server->Latest<LobbyAddMessage_Request>().LobbyMessageLocId, text);
  }
}

TEST_F(LobbyTest, ThePlayerHearsWhyHeIsNotThere) {
  _manager.OpenLobbyPopup(_lobby);
  _manager.ProcessLoopMessage(_lobby, Result::LobbyPlayerKicked);
  SeePopup();
  EXPECT_EQ(TextOf("_title"), "You were removed");
  _popups.CloseAllPopup();
  for (const char* result : {Result::LobbyISFull, Result::LobbyNotExists}) {
    // His game may have asked twice when his line was back.
    for (int i = 0; i < 2; i++) _manager.ProcessLoopMessage(nullptr, result);
    SeePopup();
    EXPECT_TRUE(IsOpen(PopupCannotAccessLobby::POPUP_ID)) << result;
    Tap("_continueButton");
    EXPECT_FALSE(_popups.IsPopupOpen());
  }
  _manager.ProcessLoopMessage(New<LobbyData>(), Result::LobbyRaidStarted);
  SeePopup();
  EXPECT_EQ(TextOf("_popupBody"), "The others have begun without you.");
}

// The raid begins while he chooses, or somebody chooses anew when it is to begin.
TEST_F(LobbyTest, NobodyReadsAnErrorForWhatOthersDoAtTheSameMoment) {
  Engine::Listeners listeners;
  int errors = 0;
  listeners.Add(EventDelegate::ShowErrorToaster, [&errors](const std::string&) { errors++; });
  const auto refuse = [this](const auto& answer, const char* result) {
    answer->Ok = true;
    answer->Result = result;
    _server->Answer(answer);
  };
  _manager.AddCreature("lobby", "mossback", true);
  refuse(New<LobbyAddCreature_Response>(), Result::LobbyNotExists);
  _manager.StartRaid("lobby", nullptr);
  refuse(New<LobbyStartRaid_Response>(), Result::FailedLaunchRaidPlayersNotReady);
  EXPECT_EQ(errors, 0);
  _manager.AddCreature("lobby", "mossback", true);
  refuse(New<LobbyAddCreature_Response>(), Result::FailedToAddCreature);
  EXPECT_EQ(errors, 1);
}

// He leaves the choice, and opens it again before the lobby has shown him with his old creature.
TEST_F(LobbyTest, WhoChoosesTwiceKeepsTheCreatureThatHeHad) {
  _manager.OpenLobbyPopup(_lobby);
  SeePopup();
  _world.Step(20, 0.05f);
  const auto own = _world.Find<LobbySlotController>();
  const auto open = [&] {
    Engine::Tap(Engine::RectOf(*Orvex::FindObject(own->Owner(), "_dinoCard")).WorldRectangle().Centre());
    _world.Step(20, 0.05f);
    ASSERT_TRUE(IsOpen(PopupLobbySelectDinoToAdd::POPUP_ID));
  };
  const auto brought = [this] { return _server->Last<LobbyAddCreature_Request>()->LobbyCreatureID; };
  open();
  EXPECT_EQ(brought(), "") << "nobody waits for it meanwhile";
  _lobby->LobbyPlayers[0]->SetCreature(nullptr);
  _world.Step(5, 0.5f);
  Tap("_closeButton");
  EXPECT_EQ(brought(), "mossback");
  open();
  Tap("_closeButton");
  EXPECT_EQ(brought(), "mossback");
}

TEST_F(LobbyTest, TheOwnerSendsSomebodyAway) {
  _manager.OpenLobbyPopup(_lobby);
  SeePopup();
  const auto slots = _popups.GetLastPopupOpened()->GetAllBelow<LobbySlotController>();
  Engine::Tap(*Orvex::FindObject(slots.at(1)->Owner(), "_kickButton")->Get<Engine::Button>());
  SeePopup();
  ASSERT_TRUE(IsOpen(PopupLobbyKickPlayer::POPUP_ID));
  EXPECT_EQ(TextOf("_gamerName"), "Rowan has to leave your lobby.");
  Tap("_yesButton");
  EXPECT_FALSE(IsOpen(PopupLobbyKickPlayer::POPUP_ID));
  const auto sent = _server->Last<LobbyLoopQuitOrKick_Request>();
  EXPECT_EQ(sent->LobbyLoopUuid, "lobby");
  EXPECT_EQ(sent->AccountToQuitOrToKick, 7);
}

TEST_F(LobbyTest, ThePlayersTalk) {
  _manager.OpenLobbyPopup(_lobby);
  SeePopup();
  Tap("_openChatButton");
  ASSERT_TRUE(IsOpen(PopupLobbyChat::POPUP_ID));
  Tap("_playerTags 1");
  Tap("_choices 1");  // greetings
  Tap("_choices 2");
  EXPECT_THAT(TextOf("_sentencePreview"),
              testing::AllOf(testing::HasSubstr("@Rowan<"), testing::HasSubstr("Good to see you.")));
  Tap("_takeBackButton");
  EXPECT_THAT(TextOf("_sentencePreview"), testing::Not(testing::HasSubstr("Good to see you.")));
  Tap("_choices 2");
  Tap("_sendButton");
  const auto sent = _server->Last<LobbyAddMessage_Request>();
  EXPECT_EQ(sent->LobbyMessageLocId, "IDS_CHAT_GREET_2");
  EXPECT_EQ(sent->TaggedPlayerId, 7);
  Tap("_closeButton");
  Tap("_openChatButton");
  Tap("_choices 1");
  Tap("_choices 1");
  Tap("_playerTags 1");
  Tap("_takeBackButton");
  EXPECT_THAT(TextOf("_sentencePreview"), testing::Not(testing::HasSubstr("@Rowan")));
  Tap("_sendButton");
  EXPECT_EQ(_server->Last<LobbyAddMessage_Request>(), sent) << "it is too early for the next sentence";

  Chat();
  SeePopup();
  const auto history = Orvex::FindObject(*_popups.GetLastPopupOpened(), "_chatBox")->GetBelow<Engine::Text>();
  EXPECT_THAT(history->GetText(), testing::HasSubstr("Mirelle:</b> <link=\"emote_"));
}

TEST_F(LobbyTest, WhoIsAddressedStaysSoWhenSomebodyJoins) {
  _manager.OpenLobbyPopup(New<LobbyData>(*_lobby));
  SeePopup();
  Tap("_openChatButton");
  Tap("_playerTags 1");
  // The server's next answer tells of everybody anew.
  for (auto& player : _lobby->LobbyPlayers) player = New<LobbyPlayer>(*player);
  AddPlayer(9, "Wren#3105", "");
  _world.Step(5, 0.5f);
  EXPECT_THAT(TextOf("_sentencePreview"), testing::HasSubstr("@Rowan"));
  std::erase(_lobby->LobbyPlayers, _lobby->GetPlayer(7));
  _world.Step(5, 0.5f);
  EXPECT_THAT(TextOf("_sentencePreview"), testing::Not(testing::HasSubstr("@Rowan")));
}

TEST_F(LobbyTest, TheButtonOfTheChatCountsWhatThePlayerHasntRead) {
  const auto unread = [this] {
    SeePopup();
    return _popups.GetLastPopupOpened()->GetBelow<CallToActionNotification>()->ActiveCount();
  };
  _manager.OpenLobbyPopup(_lobby);
  EXPECT_EQ(unread(), 0);
  Chat();
  Chat();
  EXPECT_EQ(unread(), 2);
  Tap("_openChatButton");
  Tap("_closeButton");
  EXPECT_EQ(unread(), 0);
  Chat();
  _manager.CloseLobbyPopup();
  _lobby->LobbyChatMessages.clear();
  _manager.OpenLobbyPopup(New<LobbyData>(*_lobby));
  EXPECT_EQ(unread(), 0) << "that was another lobby";
}

TEST_F(LobbyTest, EverybodyReadsHowTheSearchForOthersGoesOn) {
  const auto said = [this] {
    _world.Step(5, 0.5f);
    SeePopup();
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), "_status")->GetBelow<Engine::Text>()->GetText();
  };
  const auto setLeader = [this](size_t leader) {
    for (size_t i = 0; i < _lobby->LobbyPlayers.size(); i++) _lobby->LobbyPlayers[i]->IsOwner = i == leader;
    _popups.CloseAllPopup();
    _manager.OpenLobbyPopup(New<LobbyData>(*_lobby));
  };
  _lobby->IsMatchmaking = true;
  setLeader(1);
  EXPECT_EQ(said(), "Waiting for other rangers") << "the leader knows more";

  setLeader(0);
  _world.Step(5, 0.5f);
  ASSERT_TRUE(_server->Last<SetRaidMatchmakingOnOff_Request>());
  const auto status = New<RaidMatchmakingStatus_Response>();
  status->Status = RaidMatchmakingStatus::SetFoundableSuccess;
  status->ExpirationTimeStamp = NetworkTimer::GetServerTime() + Orvex::MS_PER_MINUTE;
  EventDelegate::FireRaidMatchmakingStatusResponseEvent(status);
  EXPECT_THAT(said(), testing::StartsWith("Waiting for other rangers · "));
  _matchmaking.StopMatchmaking(RaidMatchmakingManager::Server::KnowsAlready);
  EXPECT_THAT(said(), testing::StartsWith("Somebody may still be on the way · "))
      << "it begins anew after that";
  _matchmaking.StopMatchmaking(RaidMatchmakingManager::Server::IsTold);
  EXPECT_THAT(said(), testing::StartsWith("Ending the search · "));
}

TEST(RaidMatchmakingTest, ALobbyLooksForThoseThatFitBesideIt) {
  const auto draw = [](int32_t players, double chance, double luck) {
    const auto [role, pool] = RaidMatchmakingManager::DrawRole(players, 4, chance, luck);
    return std::pair(role, pool);
  };
  EXPECT_EQ(draw(1, 0.2, 0), std::pair(RaidMatchmakingRole::Foundable, 1));
  EXPECT_EQ(draw(1, 0.9, 0), std::pair(RaidMatchmakingRole::Searcher, 1));
  EXPECT_EQ(draw(1, 0.9, 1), std::pair(RaidMatchmakingRole::Searcher, 3));
  EXPECT_EQ(draw(3, 1, 1), std::pair(RaidMatchmakingRole::Foundable, 3)) << "it only has room for one";
}

// Whoever has turned to another window for a moment is told of his lobby once more.
TEST_F(LobbyTest, AfterTheRaidTheLobbyIsNoMore) {
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  _manager.ProcessLoopMessage(_lobby, Result::PlayerAddedToLoop);
  _manager.ProcessLoopMessage(_lobby, Result::PlayerLoopRecover);
  _manager.ProcessLoopMessage(_lobby, Result::LobbyRaidStarted);
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  EXPECT_FALSE(_popups.IsPopupOpen());

  EventDelegate::OnSceneSelected(MainMenuScene::Battle, true, "");
  _manager.ProcessLoopMessage(_lobby, Result::PlayerLoopRecover);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "it waits for the map";
  _manager.ProcessLoopMessage(_lobby, Result::LobbyRaidStarted);
  EventDelegate::OnSceneSelected(MainMenuScene::Radar, true, "");
  EXPECT_FALSE(_popups.IsPopupOpen());
}

}  // namespace
}  // namespace Zal
