// Players find alliances, and found their own.
#include "backend/alliances/alliance.h"

#include "backend/companions/companions.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/device/push_service.h"
#include "events/notification_events.h"
#include "social/alliance/screens/popup_create_guild.h"
#include "social/alliance/screens/popup_guild_celebration.h"
#include "social/alliance/screens/popup_guild_icon.h"
#include "social/alliance/screens/popup_guild_invite.h"
#include "social/friends/friend_row.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/rank_colour.h"
#include "tests/journeys/people/alliance_fixture.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class AllianceJourney : public AllianceFixture {
 protected:
  // What is to be done about somebody stands behind his row.
  void DoAbout(const std::string& name, const char* button) {
    ASSERT_TRUE(See<GuildMemberRow>(name));
    TapRow(*RowOf<GuildMemberRow>(name));
    ASSERT_TRUE(SeesPopup(PopupGuildMember::POPUP_ID));
    LeavePicture(std::string("AllianceMember") + button);
    TapPart(Popup(PopupGuildMember::POPUP_ID), button);
    TapOnPopup("_confirmButton");
  }
  // Those of these buttons that a popup has for him.
  static std::string Offers(std::string_view popup, std::initializer_list<const char*> buttons) {
    std::string offered;
    for (const std::string button : buttons)
      if (Orvex::FindObject(Popup(popup), button)->IsActive()) offered += button + " ";
    return offered;
  }
  // What he could do about the only other member, whose popup is open. In the end, both are what they were.
  static void ExpectActionsToFitRoles() {
    using namespace Backend::Roles;
    struct Case {
      int64_t Own, Other;
      const char* Actions;
    };
    for (const auto& [own, other, actions] :
         {Case{OFFICER, OFFICER, ""},
          {OFFICER, VETERAN, "_removeButton "},
          {COLEADER, LEADER, ""},
          {COLEADER, COLEADER, "_demoteButton _removeButton "},
          {COLEADER, OFFICER, "_promoteButton _demoteButton _removeButton "},
          {LEADER, COLEADER, "_demoteButton _leaderButton _removeButton "},
          {LEADER, MEMBER, "_promoteButton _leaderButton _removeButton "}}) {
      OrvexNet::AccountGuildInfoResponse info = Guild().Info();
      info.Info->GuildRoleId = own;
      const auto profile = Engine::New<OrvexNet::GuildProfileResponse>(*Guild().Profile());
      std::ranges::find(profile->Roles, Other(), &OrvexNet::AccountIdGuildRoleId::AccountId)->GuildRoleId =
          other;
      GuildProvider::Instance().TakeOver(info, profile, {});
      EXPECT_EQ(Offers(PopupGuildMember::POPUP_ID,
                       {"_promoteButton", "_demoteButton", "_leaderButton", "_removeButton"}),
                actions)
          << own << " about " << other;
    }
  }
  void OpenInvitations() {
    TapPart(Page(), "_profileButton");
    ASSERT_TRUE(SeesPopup(PopupGuildProfile::POPUP_ID));
    TapPart(Popup(PopupGuildProfile::POPUP_ID), "_inviteButton");
    ASSERT_TRUE(SeesPopup(PopupGuildInvite::POPUP_ID));
  }
  void AskToJoinRiverFolk() {
    Type(Page(), "_nameInput", "river folk");
    TapPart(Page(), "_searchButton");
    ASSERT_TRUE(SeesPopup(PopupGuildProfile::POPUP_ID));
    TapPart(Popup(PopupGuildProfile::POPUP_ID), "_joinButton");
  }
  // Until the server is asked again.
  static void PretendToBeFull() {
    const auto profile = Engine::New<OrvexNet::GuildProfileResponse>(*Guild().Profile());
    while (std::ssize(profile->AccountIds()) < GuildProvider::MAX_MEMBERS)
      profile->MembersAccountIds.push_back(Backend::FIRST_COMPANION + std::ssize(profile->MembersAccountIds));
    GuildProvider::Instance().TakeOver(Guild().Info(), profile, {});
  }
  static std::string OwnName() {
    return GamerIdProvider::GetPseudoFromGamerId(GamerIdProvider::Instance().MyGamerInfo().GamerId);
  }
  static int64_t Other() {
    for (const int64_t account : Guild().AccountIds())
      if (account != RunningGame::Current().AccountId()) return account;
    return 0;
  }
  std::string GamerIdOf(int64_t account) {
    const Engine::Task<GamerInfos> asked = GamerIdProvider::Instance().GetGamerIds({account});
    RunUntil([&asked] { return asked.IsDone(); });
    return asked.Result().at(account).GamerId;
  }
  std::string NameOf(int64_t account) {
    const Engine::Task<std::string> asked = GamerIdProvider::Instance().GetPseudo(account);
    RunUntil([&asked] { return asked.IsDone(); });
    return asked.Result();
  }
};

TEST_F(AllianceJourney, SomebodyAloneJoinsCompanionsAndFoundsHisOwn) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
  ASSERT_TRUE(OpenTab());
  ASSERT_TRUE(See<GuildRow>("Fern Keepers"));
  ASSERT_TRUE(See<GuildRow>("Night Watch"));
  _world->Step(20, 0.05f);
  LeavePicture("AllianceFinder");
  // His device follows what is said to all players, and then also to his alliance.
  auto& push = _world->Get<Engine::PushService>();
  const auto follows = [&](size_t count) { return RunUntil([&] { return push.Topics().size() == count; }); };
  ASSERT_TRUE(follows(1));

  // He looks at one, and comes in.
  Type(Page(), "_nameInput", "fern keepers!");
  EXPECT_EQ(Orvex::FindObject(Page(), "_message")->Get<Engine::Text>()->GetText(),
            Localize("IDS_ERROR_UNSUPPORTED_CHARACTERS"));
  TapPart(Page(), "_searchButton");
  ASSERT_TRUE(SeesPopup(PopupGuildProfile::POPUP_ID));
  ASSERT_TRUE(See<GuildMemberRow>("Rowan"));
  _world->Step(20, 0.05f);
  LeavePicture("AllianceProfile");
  TapPart(Popup(PopupGuildProfile::POPUP_ID), "_joinButton");
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild() && Guild().AccountIds().size() == 4; }));
  ASSERT_TRUE(follows(2));
  _world->Step(20, 0.05f);
  LeavePicture("AllianceOwnProfile");
  EXPECT_EQ(Offers(PopupGuildProfile::POPUP_ID, {"_inviteButton", "_editButton"}), "_inviteButton ")
      << "every member of an open alliance invites";
  TapPart(Popup(PopupGuildProfile::POPUP_ID), "_infoButton");
  LeavePicture("AllianceRoles");
  TapOnPopup("_closeButton");
  TapPart(Popup(PopupGuildProfile::POPUP_ID), "_closeButton");
  ASSERT_TRUE(See<GuildMemberRow>("Tobin"));
  _world->Step(40, 0.05f);
  LeavePicture("AllianceHub");

  // He goes, joins whichever suits him, goes, comes back by a link that he has kept, and goes for good. While he was
  // still asked whether he is sure, he had already left on another device.
  const auto link = GuildActions::MakeLink();
  ASSERT_TRUE(RunUntil([&link] { return link.IsDone(); }));
  TapPart(Page(), "_profileButton");
  ASSERT_TRUE(SeesPopup(PopupGuildProfile::POPUP_ID));
  TapPart(Popup(PopupGuildProfile::POPUP_ID), "_leaveButton");
  GuildActions::Quit().Forget();
  ASSERT_TRUE(RunUntil([] { return !Guild().HasGuild(); }));
  ASSERT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(PopupGuildProfile::POPUP_ID); }));
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(follows(1));
  TapPart(Page(), "_joinAnyButton");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
  GuildActions::Quit().Forget();
  ASSERT_TRUE(RunUntil([] { return !Guild().HasGuild(); }));
  EventDelegate::FireDynamicLinkReceived(link.Result()->DynamicLink);
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
  TapPart(Page(), "_profileButton");
  ASSERT_TRUE(SeesPopup(PopupGuildProfile::POPUP_ID));
  TapPart(Popup(PopupGuildProfile::POPUP_ID), "_leaveButton");
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntil([] { return !Guild().HasGuild(); }));

  TapPart(Page(), "_createButton");
  ASSERT_TRUE(SeesPopup(PopupCreateGuild::POPUP_ID));
  Engine::SceneObject& form = Popup(PopupCreateGuild::POPUP_ID);
  TapPart(form, "_iconButton");
  ASSERT_TRUE(SeesPopup(PopupGuildIcon::POPUP_ID));
  LeavePicture("AllianceIcon");
  TapPart(Popup(PopupGuildIcon::POPUP_ID), "_saveButton");
  Type(form, "_aliasInput", "River Folk");
  Type(form, "_descriptionInput", "We follow the water.");
  _world->Step(5, 0.05f);
  LeavePicture("AllianceForm");
  EXPECT_THAT(Read(*Orvex::FindObject(form, "_createButton")), testing::HasSubstr("1000"));
  TapPart(form, "_createButton");
  ASSERT_TRUE(SeesPopup(PopupGuildCelebration::POPUP_ID));
  LeavePicture("AllianceCelebration");
  EXPECT_TRUE(Guild().IsGuildMaster());
  EXPECT_EQ(Guild().Alias(), "River Folk");
  TapPart(Popup(PopupGuildCelebration::POPUP_ID), "_continueButton");
  ASSERT_TRUE(RunUntil([] { return Guild().AccountIds().size() == 2; })) << "a companion comes by herself";

  // She is his friend elsewhere, too. He sends her away, and asks her to come back.
  FriendProvider::ImportFriends().Forget();
  ASSERT_TRUE(RunUntil([] {
    return FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed).size() == 2;
  }));
  const auto isAlly = [](const Engine::Ref<Engine::SceneObject>& row) {
    const std::string& text = Orvex::FindObject(*row, "_relation")->Get<Engine::Text>()->GetText();
    return text.find("River Folk") != std::string::npos;
  };
  const auto turnsTo = [](SocialTab tab) { EventDelegate::FireOpenSocialTab(tab); };
  turnsTo(SocialTab::Friendlist);
  ASSERT_TRUE(RunUntil([&] { return See<FriendRow>("Ilka") && isAlly(RowOf<FriendRow>("Ilka")); }));
  turnsTo(SocialTab::Alliance);
  ASSERT_TRUE(See<GuildMemberRow>("Ilka"));
  const auto own = RowOf<GuildMemberRow>(OwnName()), hers = RowOf<GuildMemberRow>("Ilka");
  EXPECT_EQ(Read(*own), "2 | <sprite=7> 0 | " + OwnName() + " | " + Localize("IDS_ALLIANCE_ROLE_1"));
  EXPECT_THAT(Read(*hers), testing::StartsWith("1 | <sprite=7> ")) << "she has more trophies";
  EXPECT_THAT(Read(*hers), testing::HasSubstr(Localize("IDS_ALLIANCE_ROLE_99") + " · "))
      << "and when she was there";
  EXPECT_EQ(Orvex::FindObject(*own, "_name")->Get<Engine::Text>()->Colour, ColourOfRank(1))
      << "he finds himself";
  TapRow(*hers);
  ASSERT_TRUE(SeesPopup(PopupGuildMember::POPUP_ID));
  ExpectActionsToFitRoles();
  TapPart(Popup(PopupGuildMember::POPUP_ID), "_closeButton");
  DoAbout("Ilka", "_removeButton");
  ASSERT_TRUE(RunUntil([] { return Guild().AccountIds().size() == 1; }));
  turnsTo(SocialTab::Friendlist);
  EXPECT_TRUE(RunUntil([&] { return See<FriendRow>("Ilka") && !isAlly(RowOf<FriendRow>("Ilka")); }));
  turnsTo(SocialTab::Alliance);
  OpenInvitations();
  Type(Popup(PopupGuildInvite::POPUP_ID), "_nameInput", GamerIdOf(RunningGame::Current().AccountId()));
  const auto inviteButton = Orvex::FindObject(Popup(PopupGuildInvite::POPUP_ID), "_inviteButton");
  EXPECT_FALSE(inviteButton->Get<Engine::Button>()->IsInteractable()) << "he is there already";
  ASSERT_TRUE(See<GuildGuestRow>("Ilka"));
  LeavePicture("AllianceGuests");
  const auto guest = RowOf<GuildGuestRow>("Ilka");
  TapPart(*guest, "_agreeButton");
  ASSERT_TRUE(RunUntil([&guest] {
    const auto line = Orvex::FindObject(*guest, "_line")->Get<Engine::Text>();
    return line->GetText() == Localize("IDS_INVITE_SENT_TOAST");
  }));
  EXPECT_FALSE(Orvex::FindObject(*guest, "_agreeButton")->IsActive()) << "once is enough";
  LeavePicture("AllianceGuestInvited");
  ASSERT_TRUE(RunUntil([] { return Guild().AccountIds().size() >= 2; }));
  TapOnPopup("_closeButton");
  TapPart(Popup(PopupGuildProfile::POPUP_ID), "_closeButton");

  // He closes the game before he hears what is said to his new description.
  PopupCreateGuild::OpenToEdit();
  ASSERT_TRUE(SeesPopup(PopupCreateGuild::POPUP_ID));
  Type(Popup(PopupCreateGuild::POPUP_ID), "_descriptionInput", "Idiot water");
  TapPart(Popup(PopupCreateGuild::POPUP_ID), "_createButton");
  ASSERT_TRUE(RunUntil([this] {
    const auto seen = GuildProvider::Search(Guild().GuildId());
    RunUntil([&seen] { return seen.IsDone(); });
    return seen.Result().Found && seen.Result().Found->GuildDescription == "Idiot water";
  }));
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(OpenTab());
  ASSERT_TRUE(SeesPopup(PopupCreateGuild::POPUP_ID));
  const auto message = Orvex::FindObject(Popup(PopupCreateGuild::POPUP_ID), "_descriptionMessage");
  EXPECT_NE(message->Get<Engine::Text>()->GetText(), "") << "he is told, and mends it";
  LeavePicture("AllianceDescriptionRefused");

  // Another name is refused, too, and he keeps the former one: he hears of it once.
  Engine::SceneObject& settings = Popup(PopupCreateGuild::POPUP_ID);
  Type(settings, "_aliasInput", "Idiots");
  TapPart(settings, "_createButton");
  TapOnPopup("_confirmButton");
  const auto nameMessage = Orvex::FindObject(settings, "_aliasMessage")->Get<Engine::Text>();
  ASSERT_TRUE(RunUntil([&nameMessage] { return !nameMessage->GetText().empty(); }));
  LeavePicture("AllianceNameRefused");
  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  LeavePicture("AllianceNameKept");
  const auto isFormOpen = [] { return PopupManager::Instance().IsPopupOpen(PopupCreateGuild::POPUP_ID); };
  EXPECT_FALSE(isFormOpen());

  // The alliance ends on another device while its settings are open.
  PopupCreateGuild::OpenToEdit();
  ASSERT_TRUE(SeesPopup(PopupCreateGuild::POPUP_ID));
  GuildActions::Disband().Forget();
  ASSERT_TRUE(RunUntil([] { return !Guild().HasGuild(); }));
  _world->Step(20, 0.05f);
  LeavePicture("AllianceEnded");
  EXPECT_FALSE(isFormOpen());
}

TEST_F(AllianceJourney, WhoLooksElsewhereWhileHeFoundsOneCelebratesItWhenHeIsBack) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5, .Fortune = Backend::Fortune::Rich});
  ASSERT_TRUE(OpenTab());
  PopupCreateGuild::OpenToCreate();
  ASSERT_TRUE(SeesPopup(PopupCreateGuild::POPUP_ID));
  Type(Popup(PopupCreateGuild::POPUP_ID), "_aliasInput", "River Folk");
  TapPart(Popup(PopupCreateGuild::POPUP_ID), "_createButton");
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
  _world->SetPaused(true);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  _world->Step(200, 0.05f);
  _world->SetPaused(false);
  EXPECT_TRUE(RunUntil([] {
    const PopupManager& popups = PopupManager::Instance();
    return popups.IsPopupOpen() && !popups.IsPopupOpen(PopupCreateGuild::POPUP_ID);
  }));
  EXPECT_TRUE(PopupManager::Instance().IsPopupOpen(PopupGuildCelebration::POPUP_ID));

  // Whom he has invited a moment before he looks elsewhere is invited, too.
  const auto invited = GuildActions::Invite(Backend::FIRST_COMPANION);
  _world->Step(20, 0.05f);
  _world->SetPaused(true);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  _world->Step(100, 0.05f);
  _world->SetPaused(false);
  ASSERT_TRUE(RunUntil([&invited] { return invited.IsDone(); }));
  EXPECT_TRUE(invited.Result());
}

TEST_F(AllianceJourney, OneFoundsItAndIsRemovedByWhomHeHasLetIn) {
  if (const auto told = SecondProcess::Told()) {
    StartGameAs(*told);
    ASSERT_TRUE(OpenTab());
    ASSERT_TRUE(RunUntil([this] {
      const auto found = GuildProvider::GetProfile("River Folk");
      RunUntil([&found] { return found.IsDone(); });
      return found.Result() && found.Result()->GuildAlias == "River Folk";
    }));
    AskToJoinRiverFolk();
    ASSERT_TRUE(RunUntil([] { return !Guild().SentRequests().empty(); }));
    TapPart(Popup(PopupGuildProfile::POPUP_ID), "_closeButton");
    ASSERT_TRUE(RunUntil([this] {
      for (const SocialTab tab : {SocialTab::Friendlist, SocialTab::Alliance}) {
        EventDelegate::FireOpenSocialTab(tab);
        _world->Step(20, 0.05f);
      }
      return Guild().SentRequests().empty();
    })) << "nobody tells him that he is declined, but he sees it when he comes back";
    AskToJoinRiverFolk();
    ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); })) << "he is let in";
    TapPart(Popup(PopupGuildProfile::POPUP_ID), "_closeButton");
    ASSERT_TRUE(RunUntil([] { return Guild().IsGuildMaster(); })) << "he may see both promotions at once";
    const std::string name = GamerIdOf(Other());
    DoAbout(NameOf(Other()), "_removeButton");
    ASSERT_TRUE(RunUntil([] { return Guild().AccountIds().size() == 1; }));
    // He thinks better of it.
    OpenInvitations();
    Type(Popup(PopupGuildInvite::POPUP_ID), "_nameInput", name);
    TapPart(Popup(PopupGuildInvite::POPUP_ID), "_inviteButton");
    ASSERT_TRUE(RunUntil([] { return Guild().AccountIds().size() == 2; }));
    return;
  }
  StartBackend({.Level = 5, .Fortune = Backend::Fortune::Rich});
  StartGameAs(Words("own"));
  ASSERT_TRUE(OpenTab());
  SecondProcess other(Words("other"));
  TapPart(Page(), "_createButton");
  ASSERT_TRUE(SeesPopup(PopupCreateGuild::POPUP_ID));
  Engine::SceneObject& form = Popup(PopupCreateGuild::POPUP_ID);
  Type(form, "_aliasInput", "River Folk");
  Orvex::FindObject(form, "_typeMenu")->Get<Engine::Dropdown>()->SetValue(1);
  TapPart(form, "_createButton");
  ASSERT_TRUE(SeesPopup(PopupGuildCelebration::POPUP_ID));
  TapPart(Popup(PopupGuildCelebration::POPUP_ID), "_continueButton");

  // Companions ask, too: only the other player is let in.
  const auto asks = [] {
    for (const auto& request : Guild().JoinRequests())
      if (!Backend::IsCompanion(request.AccountIdSender)) return request.AccountIdSender;
    return int64_t(0);
  };
  ASSERT_TRUE(RunUntil([&asks] { return asks() != 0; }));
  const std::string name = NameOf(asks());
  ASSERT_TRUE(See<GuildMemberRow>(name));
  _world->Step(20, 0.05f);
  LeavePicture("AllianceRequest");
  PretendToBeFull();
  Orvex::FindObject(*RowOf<GuildMemberRow>(name), "_agreeButton")->Get<Engine::Button>()->Clicked.Raise();
  _world->Step(20, 0.05f);
  const Engine::Task<> told = GuildProvider::Refresh();
  ASSERT_TRUE(RunUntil([&told] { return told.IsDone(); }));
  EXPECT_TRUE(asks() != 0 && Guild().AccountIds().size() == 1) << "he waits until there is room";
  ASSERT_TRUE(See<GuildMemberRow>(name));
  TapPart(*RowOf<GuildMemberRow>(name), "_refuseButton");
  ASSERT_TRUE(RunUntil([&asks] { return asks() == 0; }));
  ASSERT_TRUE(RunUntil([&asks] { return asks() != 0; })) << "he tries again";
  ASSERT_TRUE(See<GuildMemberRow>(name));
  TapPart(*RowOf<GuildMemberRow>(name), "_agreeButton");
  ASSERT_TRUE(RunUntil([] { return Guild().AccountIds().size() == 2; }));
  DoAbout(name, "_promoteButton");
  ASSERT_TRUE(RunUntil([] { return Guild().RoleOfMember(Other())->HierarchyOrder == 98; }));
  DoAbout(name, "_leaderButton");
  ASSERT_TRUE(RunUntil([] { return !Guild().IsGuildMaster(); }));
  ASSERT_TRUE(RunUntil([] { return !Guild().HasGuild(); })) << "he is sent away";
  ASSERT_TRUE(RunUntil([] { return !Guild().Invitations().empty(); }));
  ASSERT_TRUE(RunUntil([this] {
    const auto row = RowOf<GuildRow>("River Folk");
    return row && Orvex::FindObject(*row, "_refuseButton")->IsActive();
  }));
  _world->Step(20, 0.05f);
  LeavePicture("AllianceInvitation");
  TapRow(*RowOf<GuildRow>("River Folk"));
  ASSERT_TRUE(SeesPopup(PopupGuildProfile::POPUP_ID));
  LeavePicture("AllianceInvitationProfile");
  TapPart(Popup(PopupGuildProfile::POPUP_ID), "_joinButton");
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
  EXPECT_TRUE(other.Succeeds());
}

}  // namespace
}  // namespace Zal
