// Two people, each with a whole game of his own, see each other come, fight and go.
#include <fstream>

#include "commands/framework/command_ids.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "events/command_events.h"
#include "events/friend_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "social/friends/friends_page.h"
#include "social/friendships/friend_provider.h"
#include "social/presence/presence_controller.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "tests/session/line.h"
#include "ui/results/result_layout_controller.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class FriendsThereJourney : public SharedBackendFixture {
 protected:
  using Status = FriendProvider::FriendshipStatus;

  // The line ends after those who use it.
  ~FriendsThereJourney() override { _world.reset(); }

  void GoToMap(const Told& told) {
    StartGameAs(told);
    if (_line) _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
  static int64_t Find(FriendProvider::FriendshipStatus status) {
    const auto people = FriendProvider::Instance().GetAccountIds(status);
    return people.empty() ? 0 : people.front();
  }
  bool Sees(int64_t account, PresenceStatus status) {
    return RunUntil([=] { return PresenceController::Instance().GetStatus(account) == status; });
  }

  // Against the computer, to the end.
  void Fight() {
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
    MatchController& match = MatchController::Instance();
    match.Settings.GameMode = GameMode::Pvp_Legacy;
    match.SetAccountsIdInTheMatch({{match.MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
    QuickPlayer player;
    EXPECT_TRUE(Engine::RepeatUntil([this] { return bool(_world->Find<ResultLayoutController>()); },
                                    [&] {
                                      player.Play();
                                      _world->Step(0.5f);
                                    }));
  }

  std::optional<Backend::Line> _line;
};

TEST_F(FriendsThereJourney, TwoPeopleSeeEachOtherComeAndGo) {
  if (const auto told = SecondProcess::Told()) {
    GoToMap(*told);
    std::ofstream((*told)[0] + "/there") << RunningGame::Current().AccountId() << std::flush;
    ASSERT_TRUE(RunUntil([] { return Find(Status::ReceivedPending) != 0; }));
    FriendProvider::AcceptFriendRequest(Find(Status::ReceivedPending)).Forget();
    ASSERT_TRUE(RunUntil([] { return Find(Status::Confirmed) != 0; }));
    ASSERT_TRUE(Sees(Find(Status::Confirmed), PresenceStatus::Available));
    std::ofstream((*told)[0] + "/sees") << "";
    ASSERT_TRUE(RunUntil([&told] { return std::ifstream((*told)[0] + "/fights").good(); }));
    Fight();
    RunUntil([] { return false; });
    return;
  }
  StartBackend({.Level = 20});
  _line.emplace(_backend->GamePort());
  GoToMap(Words("own"));
  std::vector<PresenceStatus> seen;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::PresenceStatusChanged,
                [&seen](int64_t, PresenceStatus status) { seen.push_back(status); });

  const SecondProcess other(Words("other"));
  int64_t account = 0;
  ASSERT_TRUE(RunUntil([&] { return bool(std::ifstream(_home.PathOf("other/there")) >> account); }));
  FriendProvider::SendFriendRequest(account).Forget();
  ASSERT_TRUE(Sees(account, PresenceStatus::Available));
  ASSERT_TRUE(RunUntil([this] { return std::ifstream(_home.PathOf("other/sees")).good(); }));

  // The game's line breaks, and comes back before anybody loses patience.
  _line->Break();
  _world->Step(50, 0.1f);
  _line->Mend();
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
  // The server first has as long as with players to tell who is there. Then more time passes than the patience is long.
  const double back = _world->Clock.UnscaledTime();
  ASSERT_TRUE(RunUntil([&] { return _world->Clock.UnscaledTime() > back + 3; }));
  _world->Step(300, 0.1f);
  EXPECT_EQ(seen, std::vector{PresenceStatus::Available});

  std::ofstream(_home.PathOf("other/fights")) << "";
  EXPECT_TRUE(RunUntil([&seen] { return seen.size() == 3; }));
  EXPECT_EQ(seen,
            (std::vector{PresenceStatus::Available, PresenceStatus::Battle, PresenceStatus::Available}));

  ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
  // The player stands in the list, too.
  const auto relation = [this] {
    for (const auto& row : _world->FindAll<FriendRow>()) {
      const auto text = Orvex::FindObject(row->Owner(), "_relation");
      const std::string said = text->IsActive() ? text->Get<Engine::Text>()->GetText() : "";
      if (!said.empty() && said != Localize("IDS_FRIENDS_YOU")) return said;
    }
    return std::string();
  };
  ASSERT_TRUE(RunUntil([&] { return Engine::Contains(relation(), Localize("IDS_ONLINE_GENERIC")); }))
      << relation();
  _world->Step(20, 0.05f);
  LeavePicture("FriendThere");
  other.Kill();
  ASSERT_TRUE(RunUntil([&] { return Engine::Contains(relation(), "<1"); })) << relation();
  EXPECT_EQ(seen.back(), PresenceStatus::Offline);
}

}  // namespace
}  // namespace Zal
