// Friends fight each other, again and again: a player with a companion, and two people with whole games of their own.
#include <fstream>

#include "events/friend_events.h"
#include "events/game_state_events.h"
#include "events/match_events.h"
#include "features/friendly_battles/challenge_banner.h"
#include "features/friendly_battles/friendly_battles.h"
#include "features/matchmaking/match_making_main.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "social/friends/friends_page.h"
#include "social/friendships/friend_provider.h"
#include "social/gamer_id_provider.h"
#include "social/presence/presence_controller.h"
#include "tests/journeys/fixtures/each_device.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/results/result_layout_controller.h"
#include "ui/shell/open_panel.h"

namespace Zal {
namespace {

using Backend::SecondProcess;
using Status = FriendProvider::FriendshipStatus;

class FriendlyBattleJourney : public SharedBackendFixture {
 protected:
  void GoToMenu(const Told& told) {
    StartGameAs(told);
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  }
  static int64_t Find(Status status) {
    const auto people = FriendProvider::Instance().GetAccountIds(status);
    return people.empty() ? 0 : people.front();
  }
  // From the friends' page.
  void Challenge(int64_t account) {
    ASSERT_TRUE(RunUntil([account] {
      return PresenceController::Instance().GetStatus(account) == PresenceStatus::Available;
    }));
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
    EventDelegate::FireOpenSocialTab(SocialTab::Friendlist);
    ASSERT_TRUE(RunUntil([this] { return bool(FriendToFight()); }));
    _world->Step(20, 0.05f);
    LeavePicture("FriendToFight");
    TapPart(*FriendToFight(), "_fightButton");
    LeavePicture("WaitingForFriend");
  }
  // The row of the first one who could.
  Engine::Ref<Engine::SceneObject> FriendToFight() {
    for (const auto& row : _world->FindAll<FriendRow>()) {
      const auto button = Orvex::FindObject(row->Owner(), "_fightButton");
      if (button->IsActive() && button->Get<Engine::Button>()->IsInteractable()) return row->Owner();
    }
    return nullptr;
  }
  // To the end, and back to the main menu.
  void Fight() {
    const MatchController& match = MatchController::Instance();
    ASSERT_TRUE(RunUntil([&] { return match.IsMatchStarted(); }));
    EXPECT_EQ(match.Settings.GameMode, GameMode::FriendlyChallenge);
    QuickPlayer player;
    ASSERT_TRUE(Engine::RepeatUntil([this] { return bool(_world->Find<ResultLayoutController>()); },
                                    [&] {
                                      player.Play();
                                      _world->Step(0.5f);
                                    }));
    _world->Step(20, 0.1f);
    LeavePicture("FriendlyBattleEnd");
    TapPart(_world->Find<ResultLayoutController>()->Owner(), "_continueButton");
    ASSERT_TRUE(RunUntil([this] { return IsInMainMenu(); }));
  }
  // The game is minimised, or back.
  void SetAway(bool isAway) {
    _world->SetPaused(isAway);
    ASSERT_TRUE(RunUntil([isAway] { return LoginManager::Instance().IsConnected() != isAway; }));
  }
  bool IsInMainMenu() { return IsAt(GameState::MainMenu) && _world->Scenes.Find("MainMenu") != nullptr; }
  // A file of the other one's device, as soon as it is there.
  std::string Read(const std::string& path) {
    std::string text;
    EXPECT_TRUE(RunUntil([&] { return bool(std::ifstream(path) >> text); })) << path;
    return text;
  }
};

class FriendlyBattleOnEachDevice : public OnEachDevice<FriendlyBattleJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, FriendlyBattleOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(FriendlyBattleOnEachDevice, ACompanionFightsAsOftenAsThePlayerLikes) {
  StartBackend({.Level = 12});
  GoToMenu(Words("own"));
  const int32_t trophies = PlayerSave::Instance().PlayerStatus->Trophies;
  FriendProvider::SendFriendRequest(int64_t{1001}).Forget();
  for (int battle = 0; battle < 2; battle++) {
    Challenge(1001);
    Fight();
    EXPECT_TRUE(RunUntil([] { return ScrollRectSnap::IsAt(MainMenuIndexes::SOCIAL_INDEX); }))
        << "he is among his friends again";
  }
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->Trophies, trophies) << "they fight for nothing";
}

TEST_F(FriendlyBattleJourney, TwoPeopleBecomeFriendsByNameAndFightTwice) {
  if (const auto told = SecondProcess::Told()) {
    GoToMenu(*told);
    GamerIdProvider& names = GamerIdProvider::Instance();
    const auto ownName = [&] { return names.MyGamerInfo().GamerId; };
    ASSERT_TRUE(RunUntil(
        [&] { return names.MyNameState() == GamerIdProvider::NameState::Validated && !ownName().empty(); }));
    std::ofstream((*told)[0] + "/name") << ownName() << std::endl;
    ASSERT_TRUE(RunUntil([] { return Find(Status::ReceivedPending) != 0; }));
    FriendProvider::AcceptFriendRequest(Find(Status::ReceivedPending)).Forget();
    for (int battle = 0; battle < 2; battle++) {
      // He may be asked on the campaign's map, too.
      if (battle == 1) GameStateController::GoToCampaign();
      ASSERT_TRUE(RunUntil([this] {
        OpenPanel::CloseAll();  // a challenge waits until nothing lies over the menu
        const auto banner = _world->Find<ChallengeBanner>();
        return banner && Orvex::FindObject(banner->Owner(), "_acceptButton")->IsActive();
      }));
      _world->Step(5, 0.05f);
      LeavePicture("Challenged");
      if (battle == 1) {  // he is still asked when he is back
        SetAway(true);
        SetAway(false);
      }
      TapPart(_world->Find<ChallengeBanner>()->Owner(), "_acceptButton");
      Fight();
    }
    // Then his friend has given up while he was away.
    const auto isAsked = [] { return FriendlyBattles::Instance().Received() != nullptr; };
    ASSERT_TRUE(RunUntil(isAsked));
    SetAway(true);
    std::ofstream((*told)[0] + "/away") << "yes" << std::flush;
    Read((*told)[0] + "/withdrawn");
    EXPECT_TRUE(isAsked());
    SetAway(false);
    ASSERT_TRUE(RunUntil([&] { return !isAsked(); })) << "nobody waits for him any more";
    std::ofstream((*told)[0] + "/back") << "yes" << std::flush;
    // The last time, another battle has begun before he could answer.
    ASSERT_TRUE(RunUntil(isAsked));
    EventDelegate::FireNewMatchLoopUUID("another one");
    ASSERT_TRUE(RunUntil([&told] { return std::ifstream((*told)[0] + "/refused").good(); }));
    return;
  }
  StartBackend({.Level = 12});
  SecondProcess other(Words("other"));
  GoToMenu(Words("own"));
  const std::string name = Read(_home.PathOf("other/name"));
  FriendProvider::SendFriendRequest(name).Forget();
  ASSERT_TRUE(RunUntil([] { return Find(Status::Confirmed) != 0; }));
  for (int battle = 0; battle < 2; battle++) {
    Challenge(Find(Status::Confirmed));
    Fight();
  }
  Challenge(Find(Status::Confirmed));
  Read(_home.PathOf("other/away"));
  TapPart(_world->Find<MatchMakingMain>()->Owner(), "_cancelButton");
  ASSERT_TRUE(RunUntil([this] { return IsInMainMenu(); }));
  _backend->Advance(Orvex::TimeSpan::FromMinutes(3));  // no server tells of it any more
  std::ofstream(_home.PathOf("other/withdrawn")) << "yes" << std::flush;
  Read(_home.PathOf("other/back"));

  bool wasLooking = false;  // it may be over soon
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::GameStateChangeTriggeredEvent,
                [&wasLooking](GameState, GameState state) { wasLooking |= state == GameState::MatchMaking; });
  Challenge(Find(Status::Confirmed));
  ASSERT_TRUE(RunUntil([&wasLooking] { return wasLooking; }));
  const double since = _world->Clock.UnscaledTime();
  ASSERT_TRUE(RunUntil([this] { return IsInMainMenu(); }));
  EXPECT_LT(_world->Clock.UnscaledTime() - since, 30) << "nobody waits for who fights elsewhere";
  EXPECT_TRUE(RunUntil([] { return ScrollRectSnap::IsAt(MainMenuIndexes::SOCIAL_INDEX); }))
      << "back among his friends";
  std::ofstream(_home.PathOf("other/refused")) << "yes" << std::flush;
  EXPECT_TRUE(other.Succeeds());
}

}  // namespace
}  // namespace Zal
