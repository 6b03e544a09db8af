#include "core/setup/setup.h"

#include "battle/commands/cheat_commands.h"
#include "commands/battle_incubators/daily_incubator_messages.h"
#include "commands/tournaments/tournament_cheats.h"
#include "core/setup/definitions.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/battles/battle_debug_text.h"
#include "devtools/menus/battles/battle_menus.h"
#include "devtools/menus/battles/matchmaking_score_debug.h"
#include "events/battle_tab_events.h"
#include "events/incubator_events.h"
#include "events/player_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void TakeOver(const SetDailyBattleIncubator_Request&, const SetDailyBattleIncubator_Response& answer) {
  PlayerSave::Instance().Get<DailyBattleIncubatorSave>().DailyBattleIncubatorList = answer.DailyIncubatorList;
  EventDelegate::SetReadDailyBattleIncubator(answer.DailyIncubatorList);
}

void TakeOver(const Cheat_EditTournamentProgression_Request& request,
              const Cheat_EditTournamentProgression_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Get<TournamentSave>() = *answer.Save;
  PlayerSave::Instance().PlayerStatus->Trophies = answer.PlayerSaveTrophies;
  EventDelegate::FirePlayerTrophiesChangedEvent();
  EventDelegate::FireTournamentLoaded();
  TournamentEventManager::RefreshLeaderboard(request.EventId);
}

template <class Request>
void Define(Engine::World& world) {
  using TakeOverAnswer = void (*)(const Request&, const typename Request::ResponseType&);
  DefineCheat<Request>(world, static_cast<TakeOverAnswer>(&TakeOver));
}

}  // namespace

const Setup BATTLE_MENUS([](Engine::World& world) {
  if (!DebugOptions::IsCheatEnabled()) return;
  DefineManager<BattleDebugText>(world);
  DefineManager<MatchmakingScoreDebug>(world);
  DefineCommands<BattleCheatInterfaceManager>(world);
  Define<SetDailyBattleIncubator_Request>(world);
  Define<Cheat_EditTournamentProgression_Request>(world);
  DefineDebugMenu(world, DebugMenuId::Battle, &ShowBattleMenu, {GameState::Battle});
  DefineDebugMenu(world, DebugMenuId::Combat, &ShowCombatMenu, {GameState::Battle});
  DefineDebugMenu(world, DebugMenuId::BattleAbility, &ShowBattleAbilityMenu, {GameState::Battle});
  DefineDebugMenu(world, DebugMenuId::Vote, &ShowVoteMenu, {GameState::Battle});
  DefineDebugMenu(world, DebugMenuId::BattleMain, &ShowBattleSetupMenu);
  DefineDebugMenu(world, DebugMenuId::DailyIncubator, &ShowDailyIncubatorMenu);
  DefineDebugMenu(world, DebugMenuId::Tournaments, &ShowTournamentMenu);
});

}  // namespace Zal
