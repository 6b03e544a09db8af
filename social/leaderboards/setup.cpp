#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "net/services/leaderboard_scores.h"
#include "session/start_up/bootstrap_modules.h"
#include "session/start_up/player_modules.h"
#include "social/leaderboards/leaderboard_provider.h"

namespace Zal {

namespace {

// The device forgets the rankings that are over. The game can begin without that.
class LeaderboardBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit LeaderboardBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "Leaderboard") {}
  Modules GetDependencies() const override { return {typeid(SavesBootstrapModule)}; }

 private:
  void OnEnter() override {
    CleanUp().Forget();
    Done();
  }
  static Engine::Task<> CleanUp() {
    const auto request = Engine::New<OrvexNet::GetActiveLeaderboardListRequest>();
    const Engine::Task<> sent = request->Send();
    co_await sent;
    if (!request->HasPayloadData() || !LeaderboardProvider::IsValid()) co_return;
    const auto& active = request->Response()->LeaderboardIds;
    LeaderboardProvider::Instance().KeepOnly({active.begin(), active.end()});
  }
};

}  // namespace

const Setup LEADERBOARDS([](Engine::World& world) {
  DefineManager<LeaderboardProvider>(world);
  DefineStartUpModule<LeaderboardBootstrapModule>(world);
});

}  // namespace Zal
