// Players find friends by their names, and among the companions.
#include <set>

#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "backend/player/friendships.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/input_field.h"
#include "engine/interface/interface_input.h"
#include "events/friend_events.h"
#include "events/notification_events.h"
#include "features/links/in_app_link.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "social/alliance/screens/guild_rows.h"
#include "social/friends/friends_page.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/profiles/open_profile.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/widgets/badges/call_to_action_helper.h"

// Players of this level begin with requests of others to be their friends.
constexpr int32_t LEVEL_WITH_REQUESTS = 13;

static const Backend::Area REQUESTS([](Backend::Deeds& deeds) {
  deeds.On<Backend::Beginning>([](Backend::Account& player, const Backend::Beginning& beginning) {
    if (beginning.Level != LEVEL_WITH_REQUESTS) return;
    using Requests = Backend::Friendships;
    for (int64_t i = 0; i < 4; i++)
      player.Get<Requests>().Set(Backend::FIRST_COMPANION + i, Requests::Status::ReceivedPending,
                                 player.World.Clock.Time(), Requests::Source::InGame);
  });
});

namespace Zal {
namespace {

class FriendsJourney : public SharedBackendFixture {
 protected:
  using Status = FriendProvider::FriendshipStatus;

  Engine::SceneObject& Page() { return _world->Find<FriendsPage>()->Owner(); }
  void OpenPage() {
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
    EventDelegate::FireOpenSocialTab(SocialTab::Friendlist);
    ASSERT_TRUE(RunUntil([this] { return _world->Find<FriendsPage>() && RowOf("Rowan"); }));
    _world->Step(20, 0.05f);
  }
  // The row of somebody; none when he isn't listed.
  Engine::Ref<Engine::SceneObject> RowOf(const std::string& name) {
    for (const auto& row : Page().GetAllBelow<FriendRow>()) {
      const auto text = Orvex::FindObject(row->Owner(), "_name");
      if (text->IsActive() && text->Get<Engine::Text>()->GetText() == name) return row->Owner();
    }
    return nullptr;
  }
  static size_t Count(Status status) { return FriendProvider::Instance().GetAccountIds(status).size(); }
  static std::string Message() {
    return Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_message")
        ->Get<Engine::Text>()
        ->GetText();
  }
  static Engine::InputField& Input(Engine::SceneObject& screen, std::string_view name) {
    return *Orvex::FindObject(screen, name)->Get<Engine::InputField>();
  }
  void AskFor(const std::string& name) {
    EXPECT_TRUE(RunUntil([] { return !UIManager::Instance().IsInputsAllBlocked(); }))
        << "with the name before";
    Input(*PopupManager::Instance().GetLastPopupOpened(), "_nameInput").SetText(name);
    TapOnPopup("_addButton");
  }
};

TEST_F(FriendsJourney, CompanionsBecomeFriendsAndPart) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  OpenPage();
  LeavePicture("FriendsAtFirst");
  TapPart(*RowOf("Rowan"), "_agreeButton");
  ASSERT_TRUE(RunUntil([] { return Count(Status::Confirmed) == 1; })) << "he is glad of everybody";

  TapPart(Page(), "_addButton");
  LeavePicture("FindFriends");
  AskFor("Rex#1234");
  ASSERT_TRUE(RunUntil([] { return Message() == Localize("IDS_BAD_GAMER_ID"); }));
  AskFor("mirelle#2290");
  ASSERT_TRUE(RunUntil([] { return Message() == Localize("IDS_FRIENDS_LINK_OPENED"); }));
  EXPECT_EQ(Count(Status::Confirmed), 2u);
  AskFor("Tobin#7351");
  ASSERT_TRUE(RunUntil([] { return Count(Status::SentPending) == 1; })) << "he makes up his mind";
  TapOnPopup("_importButton");
  ASSERT_TRUE(RunUntil([] { return Count(Status::Confirmed) == 4; })) << "whom he knows elsewhere";
  TapOnPopup("_linkButton");
  ASSERT_TRUE(RunUntil([] { return Message() == Localize("IDS_FRIENDS_LINK_COPIED"); }));
  const std::string link = _world->Get<Engine::Device>().Clipboard;
  EXPECT_TRUE(link.starts_with("ourgame://friends/")) << link;
  TapOnPopup("_closeButton");
  ASSERT_TRUE(RunUntil([this] { return bool(RowOf("Tobin")); }));
  _world->Step(20, 0.05f);
  LeavePicture("Friends");

  // A part of a name is enough to find somebody.
  Input(Page(), "_searchInput").SetText("IRE");
  _world->Step();
  EXPECT_TRUE(RowOf("Mirelle") && !RowOf("Rowan"));
  Input(Page(), "_searchInput").SetText("");
  _world->Step();

  TapPart(*RowOf("Rowan"), "_rowButton");
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(SHORT_PROFILE_POPUP); }));
  const auto team = Orvex::FindObject(*PopupManager::Instance().GetLastPopupOpened(), "_team");
  ASSERT_TRUE(RunUntil([&team] { return team->IsActive(); })) << "with whom he fights";
  _world->Step(20, 0.05f);
  LeavePicture("Profile");
  TapOnPopup("_removeButton");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return Count(Status::Confirmed) == 3; }));
}

TEST_F(FriendsJourney, WhoTapsTwiceDeclinesOne) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = LEVEL_WITH_REQUESTS});
  OpenPage();
  ASSERT_EQ(Count(Status::ReceivedPending), 4u);
  LeavePicture("FriendRequests");
  const Engine::Vector2 place =
      Engine::RectOf(*Orvex::FindObject(*RowOf("Rowan"), "_declineButton")).WorldRectangle().Centre();
  const auto there = [&] { return Engine::InterfaceInput::Of(*_world).ObjectAt(place); };
  const auto isThere = [&](const std::string& name) {
    const auto row = there() ? there()->GetAbove<FriendRow>() : nullptr;
    return row && Orvex::FindObject(row->Owner(), "_name")->Get<Engine::Text>()->GetText() == name;
  };
  Engine::Tap(place);
  ASSERT_TRUE(RunUntil([&] { return isThere("Sefa"); })) << "the list moves up";
  _world->Step(4, 0.05f);
  Engine::Tap(place);
  EXPECT_TRUE(there()->GetAbove<Engine::Button>()->IsInteractable())
      << "he hasn't seen yet who asks there now";
  _world->Step(20, 0.05f);
  Engine::Tap(place);
  EXPECT_TRUE(RunUntil([&] { return isThere("Tobin"); })) << "he goes on";
  EXPECT_EQ(Count(Status::ReceivedPending), 2u);
}

// Other parts of the game may follow what he does, and what comes of it.
TEST_F(FriendsJourney, WhoSaysYesIsNewsUntilThePlayerLooksAtHisFriends) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  std::set<std::string> told;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::FriendRequestByAccountId,
                [&](const auto& request) { told.insert(request->Continue() ? "asked" : "not asked"); });
  listeners.Add(EventDelegate::ReceivedInviteAcceptance, [&](int64_t, int64_t) { told.insert("accepted"); });
  listeners.Add(EventDelegate::RemoveFriend, [&](const auto&) { told.insert("parted"); });
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::MAP_INDEX));
  constexpr int64_t MIRELLE = Backend::FIRST_COMPANION + 1;
  const auto hasNews = [] { return CallToActionHelper::HasUnread(CallToActionId::Friend); };
  FriendProvider::SendFriendRequest(MIRELLE).Forget();
  ASSERT_TRUE(RunUntil(hasNews));
  _world->Step(20, 0.05f);
  LeavePicture("FriendNews");
  OpenPage();
  EXPECT_FALSE(hasNews());
  FriendProvider::RemoveFriend(MIRELLE).Forget();
  EXPECT_TRUE(RunUntil([&told] { return told.contains("parted"); }));
  EXPECT_EQ(told, std::set<std::string>({"accepted", "asked", "parted"}));
}

TEST_F(FriendsJourney, WhoSaysYesWhileThePlayerLooksElsewhereIsAmongHisFriendsWhenHeIsBack) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  FriendProvider::SendFriendRequest(Backend::FIRST_COMPANION + 2).Forget();
  ASSERT_TRUE(RunUntil([] { return Count(Status::SentPending) == 1; })) << "he makes up his mind";
  _world->SetPaused(true);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  Backend().Servers()->Advance(Orvex::TimeSpan::FromMinutes(2));
  _world->SetPaused(false);
  EXPECT_TRUE(RunUntil([] { return Count(Status::Confirmed) == 1; }));
  EXPECT_TRUE(RunUntil([] { return CallToActionHelper::HasUnread(CallToActionId::Friend); }));
}

TEST_F(FriendsJourney, ANameThatOffendsIsReported) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  OpenPage();
  TapPart(*RowOf("Rowan"), "_rowButton");
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(SHORT_PROFILE_POPUP); }));
  TapOnPopup("_reportButton");
  Engine::SceneObject& form = *PopupManager::Instance().GetLastPopupOpened();
  Orvex::FindObject(form, "_reasonList")->Get<Engine::Dropdown>()->SetValue(4);
  // Typed as on the device's keyboard, with a new line.
  Input(form, "_additionalInfo").Focus();
  _world->Step();
  const auto keyboard = _world->Get<Engine::Device>().Keyboard.Entry();
  ASSERT_TRUE(keyboard);
  keyboard->Text = "He isn't\nRowan";
  _world->Step(3, 0.05f);
  EXPECT_EQ(Input(form, "_additionalInfo").GetText(), "He isn't\nRowan");
  LeavePicture("ReportName");
  TapOnPopup("_submitButton");
  EXPECT_EQ(SeePopup(PopupOk::POPUP_ID), Localize("IDS_REPORT_NAME_SUBMITTED_DESC"));
}

TEST_F(FriendsJourney, WhomNobodyTellsOfHisFriendsIsntSaidToHaveNone) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  Backend().Change([](Backend::Settings& settings) { settings.DisabledServices = {"OUTSIDESERVICES"}; });
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
  const auto says = [this](SocialTab tab, const char* key) {
    EventDelegate::FireOpenSocialTab(tab);
    return RunUntil([this, text = Localize(key)] {
      return std::ranges::any_of(_world->FindAll<NothingHere>(), [&text](const auto& shown) {
        return Orvex::FindObject(shown->Owner(), "_sentence")->template Get<Engine::Text>()->GetText() ==
               text;
      });
    });
  };
  EXPECT_TRUE(says(SocialTab::Friendlist, "IDS_FRIENDS_UNKNOWN"));
  LeavePicture("FriendsUnknown");
  EXPECT_TRUE(says(SocialTab::Alliance, "IDS_ALLIANCE_UNKNOWN"));
  LeavePicture("AllianceUnknown");
}

TEST_F(FriendsJourney, ASwipeOverAListTurnsThePage) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
  const auto swipeOver = [this](Engine::Component& row) {
    const Engine::Vector2 place = Engine::RectOf(row).WorldRectangle().Centre();
    auto& finger = Engine::InterfaceInput::Of(*_world);
    finger.Press(place);
    for (const float way : {60, 200, 400}) finger.MoveTo(place + Engine::Vector2(way, 20));
    finger.Release();
    return ScrollRectSnap::IsAt(MainMenuIndexes::BATTLE_INDEX);
  };
  OpenPage();
  EXPECT_TRUE(swipeOver(*_world->Find<FriendRow>()));
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
  EventDelegate::FireOpenSocialTab(SocialTab::Alliance);
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<GuildRow>()); }));
  _world->Step(20, 0.05f);
  EXPECT_TRUE(swipeOver(*_world->Find<GuildRow>()));
}

using FriendLinkJourney = SharedBackendFixture;

TEST_F(FriendLinkJourney, WhoOpensAnInvitationHasAFriend) {
  const auto come = [this](const std::string& device, const std::string& link) {
    StartGameAs(Words(device));
    _world->Get<InAppLink>().Address = link;
    return RunUntilState(GameState::MainMenu);
  };
  StartBackend({.Level = 12});
  ASSERT_TRUE(come("his", ""));
  const Engine::Task<std::string> asked = FriendProvider::GetLink();
  ASSERT_TRUE(RunUntil([&asked] { return asked.IsDone(); }));
  const std::string link = asked.Result();
  ASSERT_TRUE(come("hers", link));
  const auto friends = [] {
    return FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed).size();
  };
  EXPECT_TRUE(RunUntil([&] { return friends() == 1; }));

  // It waits while nobody can answer.
  ASSERT_TRUE(come("theirs", ""));
  const auto status = OrvexNetWrapper::GetService<OrvexNet::StatusInfo>();
  const OrvexNet::StatusStruct usual = *status->Info();
  OrvexNet::StatusStruct disabled = usual;
  disabled.DisableServices = {"OUTSIDESERVICES"};
  status->Set(disabled);
  EventDelegate::FireDynamicLinkReceived(link);
  _world->Step(20, 0.05f);
  status->Set(usual);
  EXPECT_TRUE(ReadUntil([&] { return friends() == 1; }));
}

}  // namespace
}  // namespace Zal
