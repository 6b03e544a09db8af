#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/account/get_player_status.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/fake_session.h"
#include "commands/raids/lobby_messages.h"
#include "commands/social/notification_provider.h"
#include "engine/interface/canvas.h"
#include "events/game_state.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "features/players/popup_short_profile.h"
#include "features/raids/invites/lobby_invite_list.h"
#include "features/raids/invites/lobby_invite_on_map.h"
#include "features/raids/muted/muted_players.h"
#include "session/time/network_timer.h"
#include "social/presence/presence_controller.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/badges/call_to_action_dispatcher.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Keys = LobbyInputCommandParameters;

constexpr int64_t ROWAN = 7, MIRELLE = 8;

class RaidInvitesTest : public GamePopupFixture {
 protected:
  RaidInvitesTest() {
    PlayerSave::Instance().AddUnlockFeature("EpicRaid", 5);
    TellStatus();  // as in the start-up
  }

  static void TellStatus() {
    const auto told = New<GetPlayerStatus_Response>();
    told->PlayerStatus = PlayerSave::Instance().PlayerStatus;
    EventDelegate::FirePlayerStatusRetrieved(told);
  }

  // Somebody asks the player to come into his lobby, which waits for three minutes.
  Ptr<RaidInvite> Receive(int64_t inviter, const std::string& name,
                          const std::string& raid = "raid_anvilmaw") {
    const auto invite = New<RaidInvite>();
    invite->LoopUUID = "lobby of " + name;
    invite->LobbyLat = "-18";
    invite->LobbyLng = "178";
    invite->RaidDataId = raid;
    invite->InviterAccountId = inviter;
    invite->InviterGamerName = name;
    invite->InviteExpirationDate = NetworkTimer::GetServerTime() + 3 * Orvex::MS_PER_MINUTE;
    NotificationProvider::Instance().Received<RaidInvite>().Raise(invite);
    return invite;
  }
  // The commands since the last time.
  std::vector<std::string> TakeSent() {
    std::vector<std::string> ids;
    _last = std::exchange(_session.Server->Sent, {});
    for (const auto& request : _last) ids.push_back(request->Id());
    return ids;
  }
  // What the last one of these said.
  template <class Request>
  const Request& Said() {
    return dynamic_cast<const Request&>(*_last.back());
  }
  // For each of those who are invited: whether his device rings.
  std::vector<bool> Invite(const std::vector<int64_t>& accounts) {
    LobbyData lobby;
    lobby.LobbyRaidDataId = "raid_anvilmaw";
    _manager.InviteAccounts(lobby, accounts);
    TakeSent();
    std::vector<bool> rings;
    for (const auto& invited : Said<LobbyInvite_Request>().AccountsToInvite) {
      rings.push_back(invited.SendPushNotification);
      EXPECT_EQ(invited.PresenceStatus, "O") << "nobody has said that he is there";
    }
    return rings;
  }
  void PassMinutes(float minutes) { _world.Step(minutes * Orvex::SECONDS_PER_MINUTE); }

  const FakeSession _session{_world};
  std::vector<FakeGameServer::Request> _last;
  const PresenceController& _presence = _world.AddObject("Presence").Add<PresenceController>();
  RaidInviteManager& _manager = _world.AddObject("Invitations").Add<RaidInviteManager>();
};

TEST_F(RaidInvitesTest, NobodysDeviceRingsTwiceWithinHalfAnHour) {
  EXPECT_THAT(Invite({ROWAN}), ElementsAre(true));
  PassMinutes(29);
  EXPECT_THAT(Invite({ROWAN, MIRELLE}), ElementsAre(false, true));
  PassMinutes(2);
  EXPECT_THAT(Invite({ROWAN, MIRELLE}), ElementsAre(true, false));
}

TEST_F(RaidInvitesTest, TheInviterHearsOnlyOfWhatThePlayerIsTheReasonFor) {
  const auto refused = Receive(ROWAN, "Rowan#0417");
  ASSERT_THAT(_manager.RaidInvites(), ElementsAre(refused));
  _manager.RejectInvitation(refused, RejectInviteReason::PlayerRefuse);
  EXPECT_THAT(TakeSent(), ElementsAre(CommandIds::LOBBY_CREATE_OR_JOIN))
      << "a removal could overtake it, and nobody would hear of the refusal";
  EXPECT_EQ(Said<LobbyCreateOrJoin_Request>().Action, Keys::LOBBY_ACTION_REJECT_INVITATION);
  EXPECT_EQ(Said<LobbyCreateOrJoin_Request>().LobbyInviterAccountId, ROWAN);

  Receive(ROWAN, "Rowan#0417", "raid_eclipsar");
  EXPECT_THAT(_manager.RaidInvites(), IsEmpty()) << "he can't take part in such raids yet";
  TakeSent();
  EXPECT_EQ(Said<LobbyCreateOrJoin_Request>().LobbyRejectReason, "LobbyLocked");

  Receive(ROWAN, "Rowan#0417");
  PassMinutes(3.1f);
  _world.Step();
  EXPECT_THAT(_manager.RaidInvites(), IsEmpty()) << "its time is over";
  EXPECT_THAT(TakeSent(), IsEmpty());
}

TEST_F(RaidInvitesTest, WhoTapsTwiceRefusesOne) {
  const auto& card = Engine::Instantiate(Engine::Template<LobbyRadarInviteNotificationController>());
  Receive(ROWAN, "Rowan#0417");
  const auto hers = Receive(MIRELLE, "Mirelle#2290");
  _world.Step(20, 0.05f);
  const Engine::Vector2 refuse =
      Engine::RectOf(*Orvex::FindObject(card.Owner(), "_rejectButton")).WorldRectangle().Centre();
  for (int i = 0; i < 2; i++) {
    Engine::Tap(refuse);
    _world.Step(6, 0.05f);
  }
  EXPECT_THAT(_manager.RaidInvites(), ElementsAre(hers));
}

TEST_F(RaidInvitesTest, NoneLiesOverACreaturesSheetThatWasOpenedFromTheMap) {
  const auto& card = Engine::Instantiate(Engine::Template<LobbyRadarInviteNotificationController>());
  const auto notification = Orvex::FindObject(card.Owner(), "_inviteNotification");
  Receive(ROWAN, "Rowan#0417");
  EXPECT_TRUE(notification->IsActive());
  EventDelegate::GameStateChangeTriggered(GameState::MainMenu, GameState::CharacterSheet);
  EXPECT_FALSE(notification->IsActive());
  EventDelegate::OnMainMenuEntered();
  EXPECT_TRUE(notification->IsActive());
}

TEST_F(RaidInvitesTest, DeviceAndServerKnowTheSameMutedPlayers) {
  MutedPlayers::Instance().TogglePlayerMute(1);
  MutedPlayers::Instance().TogglePlayerMute(2);
  TakeSent();
  Status().MutedPlayerList = {2, 3};
  TellStatus();
  EXPECT_THAT(TakeSent(), ElementsAre(CommandIds::RAID_INVITE_MUTED_PLAYERS));
  EXPECT_THAT(Said<MutePlayer_Request>().AccountsToMute, ElementsAre(1));
  for (const int64_t account : {1, 2, 3})
    EXPECT_TRUE(MutedPlayers::Instance().IsPlayerMuted(account)) << account;
  MutedPlayers::Instance().TogglePlayerMute(3);
  EXPECT_FALSE(MutedPlayers::Instance().IsPlayerMuted(3));
  EXPECT_THAT(TakeSent(), ElementsAre(CommandIds::RAID_INVITE_UNMUTE_PLAYER));
  EventDelegate::FirePlayerStatusRetrieved(nullptr);
  EXPECT_FALSE(MutedPlayers::Instance().IsPlayerMuted(3)) << "no answer is no news";
}

TEST_F(RaidInvitesTest, AnInvitationStaysUntilTheServerHasTakenTheAcceptance) {
  const auto invite = Receive(ROWAN, "Rowan#0417");
  _manager.AcceptInvitation(invite);
  EXPECT_THAT(TakeSent(), ElementsAre(CommandIds::LOBBY_CREATE_OR_JOIN));
  _session.Server->Answer(nullptr);  // the line is broken
  _world.Step();
  EXPECT_THAT(_manager.RaidInvites(), ElementsAre(invite));
  _manager.AcceptInvitation(invite);
  const auto taken = New<LobbyCreateOrJoin_Response>();
  taken->Ok = true;
  taken->Result = LobbyActionResult::ValidAction;
  _session.Server->Answer(taken);
  _world.Step();
  EXPECT_THAT(_manager.RaidInvites(), IsEmpty());
  EXPECT_THAT(TakeSent(), ElementsAre(CommandIds::LOBBY_CREATE_OR_JOIN, CommandIds::LOBBY_REMOVE_INVITE));
}

TEST_F(RaidInvitesTest, WhomHeHasMutedCallsHimNowhereUntilHeWantsToHearHimAgain) {
  const auto invite = Receive(ROWAN, "Rowan#0417");
  const auto hasBadge = [&] {
    return CallToActionDispatcher::Instance().HasAction(invite->GetNotificationId());
  };
  EXPECT_TRUE(hasBadge());
  MutedPlayers::Instance().TogglePlayerMute(ROWAN);
  EXPECT_FALSE(hasBadge());
  OpenProfile(ROWAN, GamerInfo{"Rowan#0417", 0});
  SeePopup();
  Tap("_hearButton");
  EXPECT_TRUE(hasBadge());
  EXPECT_FALSE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_hearButton")->IsActive());
}

TEST_F(RaidInvitesTest, MutedPlayersComeLastAndCanBeHeardAgain) {
  // It covers the page of friends.
  Engine::SceneObject& page = _world.AddObject("Page").Add<Engine::Canvas>().Owner();
  const auto list =
      Engine::Ref(Engine::Instantiate(Engine::Template<LobbyFriendlyInviteNotificationController>(), &page));
  const auto inviters = [&list] {
    std::vector<int64_t> accounts;
    for (const auto& card : list->Owner().GetAllBelow<LobbyInviteNotification>())
      accounts.push_back(card->Invite()->InviterAccountId);
    return accounts;
  };
  const auto tapMute = [&](size_t place) {
    Engine::SceneObject& card = list->Owner().GetAllBelow<LobbyInviteNotification>().at(place)->Owner();
    Engine::Tap(*Orvex::FindObject(card, "_muteButton")->Get<Engine::Button>());
    _world.Step();
  };
  EXPECT_THAT(inviters(), IsEmpty());
  Receive(ROWAN, "Rowan#0417");
  Receive(MIRELLE, "Mirelle#2290");
  _world.Step(3);
  EXPECT_THAT(inviters(), ElementsAre(ROWAN, MIRELLE));
  tapMute(0);
  ASSERT_TRUE(_popups.IsPopupOpen(PopupConfirmation::POPUP_ID));
  Tap("_confirmButton");
  _world.Step(3);
  EXPECT_THAT(inviters(), ElementsAre(MIRELLE, ROWAN));
  EnglishPictures::Save(_world, "RaidInvitations");
  tapMute(1);
  EXPECT_FALSE(_popups.IsPopupOpen()) << "nobody has to confirm that he wants to hear somebody";
  EXPECT_THAT(inviters(), ElementsAre(ROWAN, MIRELLE));

  // The page is his: he puts the list aside, and those whom he has muted don't bring it back.
  const auto isCovered = [&list] { return Orvex::FindObject(list->Owner(), "_background")->IsActive(); };
  EXPECT_TRUE(isCovered());
  Engine::Tap(*Orvex::FindObject(list->Owner(), "_closeButton")->Get<Engine::Button>());
  EXPECT_FALSE(isCovered());
  MutedPlayers::Instance().TogglePlayerMute(ROWAN);
  Receive(ROWAN, "Rowan#0418");
  EXPECT_FALSE(isCovered());
  Receive(MIRELLE, "Mirelle#2291");
  EXPECT_TRUE(isCovered());
}

}  // namespace
}  // namespace Zal
