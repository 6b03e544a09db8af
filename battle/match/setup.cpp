#include "core/setup/setup.h"

#include "battle/match/arena_choice.h"
#include "battle/match/match_controller.h"
#include "core/setup/definitions.h"
#include "session/player/game_answers.h"
#include "session/start_up/post_bootstrap_router.h"

namespace Zal {

namespace {

bool IsInMatch() {
  return MatchController::IsValid() && !MatchController::Instance().Datas().MatchTeams.empty();
}

}  // namespace

const Setup MATCH([](Engine::World& world) {
  DefineManager<MatchController>(world);
  world.Get<NextArena>().Find = [] {
    return MatchController::IsValid() ? ShownArenaOf(MatchController::Instance()) : ShownArena();
  };
  Answer<&RunningGame::IsBrawlStarted>([] {
    return IsInMatch() && MatchController::Instance().Settings.GameMode == GameMode::Brawl &&
           MatchController::Instance().IsMatchStarted();
  });
  Answer<&RunningGame::TeamSizeInMatch>([]() -> std::optional<int32_t> {
    const auto player = IsInMatch() ? MatchController::Instance().GetMyPlayer() : nullptr;
    return player ? std::optional(static_cast<int32_t>(player->Deck.size())) : std::nullopt;
  });
  PostBootstrapRouter::IsWatching = [] {
    return MatchController::IsValid() && MatchController::Instance().Settings.IsReplay;
  };
});

}  // namespace Zal
