// What players see of one another comes over a line that may be away when they look. It is all there once the line is back.
#include "backend/alliances/alliance.h"
#include "backend/companions/companions.h"
#include "backend/framework/area.h"
#include "backend/framework/deeds.h"
#include "base/support/monotonic_time.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "engine/device/push_service.h"
#include "events/notification_events.h"
#include "features/help/popup_recent_players.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/resource_manager.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/screens/popup_create_guild.h"
#include "social/alliance/screens/popup_guild_celebration.h"
#include "social/friends/friends_page.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/leaderboards/open_leaderboard.h"
#include "social/profiles/open_profile.h"
#include "tests/journeys/people/alliance_fixture.h"
#include "tests/session/line.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

// This one goes as soon as the server has done what the player wants of his alliance, and before he hears of it.
std::atomic<Backend::Line*> TooShort = nullptr;
void LoseAnswer(Backend::Account& player, const auto&) {
  Backend::Line* const line = Backend::IsCompanion(player.Id) ? nullptr : TooShort.exchange(nullptr);
  if (line) line->Cut();
}
const Backend::Area LOST_ANSWERS([](Backend::Deeds& deeds) {
  deeds.On<Backend::AllianceJoined>(&LoseAnswer<Backend::AllianceJoined>);
  deeds.On<Backend::AllianceLeft>(&LoseAnswer<Backend::AllianceLeft>);
});

// What the leader does a minute after the player has come.
enum class Plan { None, Removal, Disbanding };
std::atomic<Plan> LeadersPlan = Plan::None;
void PlanEnd(Backend::Account& player, const Backend::AllianceJoined& joined) {
  const Plan plan = Backend::IsCompanion(player.Id) ? Plan::None : LeadersPlan.exchange(Plan::None);
  if (plan == Plan::None) return;
  const auto end = [&world = player.World, id = player.Id, alliance = joined.Alliance, plan] {
    Backend::Alliance& his = *Backend::FindAlliance(world, alliance);
    Backend::Account leader(world, his.Leader()), member(world, id);
    if (plan == Plan::Removal) return LeaveAlliance(member, his, leader.Id);
    EndAlliance(leader, his);
  };
  player.World.Clock.After(Orvex::TimeSpan::FromMinutes(1), end);
}
const Backend::Area LEADERS_PLANS([](Backend::Deeds& deeds) { deeds.On<Backend::AllianceJoined>(&PlanEnd); });

class LostLineJourney : public AllianceFixture {
 protected:
  // A page, and what stands on it only when the web services have answered.
  struct Place {
    const char* Text;
    std::function<Engine::SceneObject&()> Open;
  };

  LostLineJourney() {
    StartBackend({.Level = 12, .Fortune = Backend::Fortune::Rich});
    _gameLine.emplace(_backend->GamePort());
    _webLine.emplace(_backend->WebPort());
  }
  // The lines end after those who use them.
  ~LostLineJourney() override { _world.reset(); }

  void Begin() {
    StartGameAs(
        {_home.PathOf("own"), "localhost:" + std::to_string(_webLine->Port()), _backend->AuthorityFile()});
    _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_gameLine->Port()};
  }
  void Play() {
    Begin();
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
  // All are open at once when the line comes back.
  void ExpectToComeWithLine(const std::vector<Place>& places) {
    _gameLine->Break();
    _webLine->Break();
    std::vector<Engine::Ref<Engine::SceneObject>> pages;
    for (const Place& place : places) {
      pages.emplace_back(place.Open());
      _world->Step(20, 0.05f);
      _missing += !Engine::Contains(Read(*pages.back()), place.Text);
    }
    LeavePicture("WithoutLine" + std::string(places.front().Text));
    _webLine->Mend();
    _gameLine->Mend();
    for (size_t i = 0; i < places.size(); i++)
      EXPECT_TRUE(RunUntil([&] { return Engine::Contains(Read(*pages[i]), places[i].Text); }))
          << i << ": " << places[i].Text;
    LeavePicture("LineIsBack" + std::string(places.front().Text));
  }
  template <class Show>
  static Engine::SceneObject& Open(Show show) {
    show();
    return *PopupManager::Instance().GetLastPopupOpened();
  }

  std::optional<Backend::Line> _gameLine, _webLine;
  int _missing = 0;  // of what pages show, as long as the line was away
};

TEST_F(LostLineJourney, WhatWasAskedWithoutALineIsAnsweredWhenItIsBack) {
  const auto openFriends = [this]() -> Engine::SceneObject& {
    EXPECT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
    EXPECT_TRUE(RunUntil([this] { return bool(_world->Find<FriendsPage>()); }));
    return _world->Find<FriendsPage>()->Owner();
  };
  const auto openTab = [this]() -> Engine::SceneObject& {
    EXPECT_TRUE(OpenTab());
    return Page();
  };
  ASSERT_NO_FATAL_FAILURE(Play());
  ExpectToComeWithLine({{"Mirelle", openFriends}});
  ExpectToComeWithLine({{"Fern Keepers", openTab}});
  const auto suggested = GuildProvider::GetSuggestedGuilds();
  ASSERT_TRUE(RunUntil([&] { return suggested.IsDone(); }));
  GuildActions::Join(suggested.Result().at(0).GuildId).Forget();
  ASSERT_TRUE(RunUntil([] { return Guild().HasGuild() && Guild().AccountIds().size() > 1; }));

  // Who begins anew knows nobody's name yet.
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_TRUE(RunUntil([] { return bool(Guild().Profile()); }));
  const int64_t other = Guild().GuildId() == 1 ? 2 : 1, leader = Guild().Profile()->GuildMasterAccountId;
  ExpectToComeWithLine(
      {{"Rowan", openTab},
       {"Night Watch",
        [&]() -> Engine::SceneObject& { return Open([&] { PopupGuildProfile::Open(other); }); }},
       {"Rowan", [&]() -> Engine::SceneObject& { return Open([&] { OpenProfile(leader); }); }},
       {"Tobin",
        []() -> Engine::SceneObject& {
          return Open([] { PopupManager::Instance().Show(PopupRecentPlayers::POPUP_ID); });
        }},
       {"Mirelle", []() -> Engine::SceneObject& {
          return Open([] {
            OpenLeaderboard(TournamentEventManager::Instance().GetEarliestTournamentNotSubscribed(
                TournamentType::Seasonal));
          });
        }}});
  // Pages of the main menu begin with it, and may have been answered before the line broke. Popups can't,
  // but for a name that such a page has asked for.
  EXPECT_GE(_missing, 3);
}

TEST_F(LostLineJourney, WhatIsDoneWithoutAnAnswerCountsAsDone) {
  ASSERT_NO_FATAL_FAILURE(Play());
  ASSERT_TRUE(OpenTab());
  constexpr int32_t COINS = 2;
  const auto coins = [] { return ResourceManager::Instance().GetCurrencyAmount(COINS); };
  const int64_t before = coins();
  PopupCreateGuild::OpenToCreate();
  ASSERT_TRUE(SeesPopup(PopupCreateGuild::POPUP_ID));
  Type(Popup(PopupCreateGuild::POPUP_ID), "_aliasInput", "River Folk");
  TooShort = &*_webLine;
  TapPart(Popup(PopupCreateGuild::POPUP_ID), "_createButton");
  ASSERT_TRUE(SeesPopup(PopupGuildCelebration::POPUP_ID));
  EXPECT_FALSE(TooShort);
  EXPECT_EQ(before - coins(), 1000);
  EXPECT_EQ(Guild().Alias(), "River Folk");

  const auto isDone = [this](const auto& asked) {
    return RunUntil([&asked] { return asked.IsDone(); }) && !TooShort && asked.Result() &&
           !asked.Result()->Failure;
  };
  // Others may have joined him by now, whom he couldn't leave alone.
  EXPECT_TRUE(isDone(GuildActions::Disband()));
  const auto suggested = GuildProvider::GetSuggestedGuilds();
  ASSERT_TRUE(RunUntil([&] { return suggested.IsDone(); }));
  TooShort = &*_webLine;
  EXPECT_TRUE(isDone(GuildActions::Join(suggested.Result().at(0).GuildId)));
  EXPECT_TRUE(Guild().HasGuild());
  TooShort = &*_webLine;
  EXPECT_TRUE(isDone(GuildActions::Quit()));
  EXPECT_FALSE(Guild().HasGuild());
}

// Nobody tells the server that he hears nothing, as when his computer sleeps.
TEST_F(LostLineJourney, WhoseAllianceIsLostWhileHisLineIsSilentReadsSo) {
  ASSERT_NO_FATAL_FAILURE(Play());
  for (const auto& [plan, key] : {std::pair(Plan::Disbanding, "IDS_ALLIANCE_NEWS_ENDED"),
                                  std::pair(Plan::Removal, "IDS_ALLIANCE_NEWS_REMOVED")}) {
    const auto suggested = GuildProvider::GetSuggestedGuilds();
    ASSERT_TRUE(RunUntil([&] { return suggested.IsDone(); }));
    LeadersPlan = plan;
    GuildActions::Join(suggested.Result().at(0).GuildId).Forget();
    ASSERT_TRUE(RunUntil([] { return Guild().HasGuild(); }));
    _gameLine->Freeze();
    _backend->Advance(Orvex::TimeSpan::FromMinutes(2));
    ASSERT_TRUE(Engine::RepeatUntil([] { return !LoginManager::Instance().IsConnected(); },
                                    [this] {
                                      Orvex::MonotonicTime::LetPass(Orvex::TimeSpan::FromSeconds(0.1));
                                      _world->Step(0.02f);
                                    }));
    EXPECT_TRUE(RunUntil([text = Localize(key)] {
      const auto news = ToasterNotificationCenter::Instance().Owner().GetAllBelow<Engine::Text>();
      return Engine::Contains(news, text, &Engine::Text::GetText);
    })) << key;
    EXPECT_TRUE(RunUntil([] { return !Guild().HasGuild(); }));
  }
}

// Two friends have invited him, and he closes the game before the line is back.
TEST_F(LostLineJourney, InvitationsWaitForTheNextStart) {
  std::vector<std::string> links;
  for (const char* const friendly : {"his", "hers"}) {
    StartGameAs(Words(friendly));
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    const Engine::Task<std::string> asked = FriendProvider::GetLink();
    ASSERT_TRUE(RunUntil([&asked] { return asked.IsDone(); }));
    links.push_back(asked.Result());
  }
  ASSERT_NO_FATAL_FAILURE(Play());
  _webLine->Break();
  for (const std::string& link : links) EventDelegate::FireDynamicLinkReceived(link);
  _world->Step(20, 0.05f);
  _webLine->Mend();
  ASSERT_NO_FATAL_FAILURE(Play());
  EXPECT_TRUE(RunUntil([] {
    return FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed).size() == 2;
  }));
}

// The game's server answers all the while.
TEST_F(LostLineJourney, WhatTheStartUpHasMissedComesLater) {
  Begin();
  ASSERT_TRUE(RunUntil([] {
    return LoginManager::IsValid() && LoginManager::Instance().IsConnected() &&
           !LoginManager::Instance().IsLoginInProgress;
  }));
  _webLine->Break();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(240, 0.05f);
  const auto& topics = _world->Get<Engine::PushService>().Topics();
  ASSERT_FALSE(Guild().IsKnown() || GamerIdProvider::Instance().IsTold() || !topics.empty());
  _webLine->Mend();
  EXPECT_TRUE(RunUntil(
      [] { return Guild().IsKnown() && !Guild().Roles().empty() && GamerIdProvider::Instance().IsTold(); }));
  EXPECT_TRUE(RunUntil([&topics] { return !topics.empty(); })) << "of push messages";
}

}  // namespace
}  // namespace Zal
