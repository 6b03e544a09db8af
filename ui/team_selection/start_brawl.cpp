#include "ui/team_selection/start_brawl.h"

#include "battle/match/match_controller.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

using Team = std::vector<std::string>;

void StartBrawl(const Ptr<BrawlEvent>& brawl) {
  using Selection = PveTeamSelectController;
  constexpr auto KIND = CreatureDeckContextId::BRAWL;
  const std::string id = brawl->TrackingId;
  const auto keep = [id](const Team& team) {
    PlayerSave& save = PlayerSave::Instance();
    const auto deck = save.GetCreatureDeck(KIND, id);
    Team creatures = team;
    std::erase(creatures, "");
    if (std::exchange(deck->CreatureList, creatures) != creatures) save.UpdateDeckOnServer();
  };
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PveInitializeStrategy::PVE_INITIALIZATION_STRATEGY,
                       Ptr<PveInitializeStrategy>(Engine::New<BrawlInitializeStrategy>(brawl)));
  parameters->addParam(Selection::MAX_PLAYER_COUNT, BrawlEventManager::BRAWL_TEAM_SIZE);
  if (const auto deck = PlayerSave::Instance().TryGetCreatureDeck(KIND, id))
    parameters->addParam(Selection::CREATURE_LIST, deck->CreatureList);
  parameters->addParam(Selection::CANCEL_ACTION, Selection::TeamAction(keep));
  parameters->addParam(Selection::START_ACTION, Selection::TeamAction([keep, id](const Team& team) {
                         keep(team);
                         MatchController& match = MatchController::Instance();
                         match.Settings.GameMode = GameMode::Brawl;
                         match.EventId = id;
                         AskForMatchmaking();
                       }));
  PopupManager::Instance().Show(Selection::POPUP_ID, parameters);
}

}  // namespace Zal
