// Two people, each with a whole game of his own, see each other come and go.
#include <fstream>

#include "events/friend_events.h"
#include "session/login/login_manager.h"
#include "session/login/orvex_net_wrapper.h"
#include "social/friends/friend_provider.h"
#include "social/presence/presence_controller.h"
#include "tests/journeys/fixtures/shared_backend.h"
#include "tests/session/line.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class FriendsThereJourney : public SharedBackendFixture {
 protected:
  // The line ends after those who use it.
  ~FriendsThereJourney() override { _world.reset(); }

  void GoToMap(const Told& told) {
    StartGameAs(told);
    if (_line) _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
  static int64_t FindFriend() {
    const auto friends =
        FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed);
    return friends.empty() ? 0 : friends.front();
  }
  bool Sees(int64_t account, PresenceStatus status) {
    return RunUntil([=] { return PresenceController::Instance().GetStatus(account) == status; });
  }

  std::optional<Backend::Line> _line;
};

TEST_F(FriendsThereJourney, TwoPeopleSeeEachOtherComeAndGo) {
  if (const auto told = SecondProcess::Told()) {
    GoToMap(*told);
    FriendProvider::Instance().GetFriends();
    ASSERT_TRUE(RunUntil([] { return FindFriend() != 0; }));
    ASSERT_TRUE(Sees(FindFriend(), PresenceStatus::Available));
    std::ofstream((*told)[0] + "/sees") << "";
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
  const std::string sees = _home.PathOf("other/sees");
  ASSERT_TRUE(RunUntil([&sees] { return std::ifstream(sees).good(); }));
  FriendProvider::Instance().GetFriends();
  ASSERT_TRUE(RunUntil([] { return FindFriend() != 0; }));
  const int64_t account = FindFriend();
  ASSERT_TRUE(Sees(account, PresenceStatus::Available));

  // The game's line breaks, and comes back before anybody loses patience.
  _line->Break();
  _world->Step(50, 0.1f);
  _line->Mend();
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
  _world->Step(300, 0.1f);
  EXPECT_EQ(seen, std::vector{PresenceStatus::Available});

  other.Kill();
  ASSERT_TRUE(Sees(account, PresenceStatus::Offline));
  EXPECT_EQ(seen.back(), PresenceStatus::Offline);
}

}  // namespace
}  // namespace Zal
