#include "ui/team_selection/choose_team.h"

#include "commands/creatures/team_places.h"
#include "core/params/callback.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void ChooseTeam(const Ptr<PveInitializeStrategy>& strategy, CreatureDeckContextId kind,
                const std::string& deckId, PveTeamSelectController::TeamAction start) {
  using Selection = PveTeamSelectController;
  using Team = std::vector<std::string>;
  const auto keep = [kind, deckId](Team team) {
    PlayerSave& save = PlayerSave::Instance();
    const auto deck = save.GetCreatureDeck(kind, deckId);
    if (!MayHaveGaps(*deck)) std::erase(team, "");
    if (std::exchange(deck->CreatureList, team) != team) save.UpdateDeckOnServer();
  };
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PveInitializeStrategy::PVE_INITIALIZATION_STRATEGY, strategy);
  parameters->addParam(Selection::MAX_PLAYER_COUNT, strategy->GetPlayerCount());
  const auto deck = PlayerSave::Instance().TryGetCreatureDeck(kind, deckId);
  parameters->addParam(Selection::CREATURE_LIST, deck ? deck->CreatureList : strategy->GetFormerTeam());
  parameters->addParam(Selection::KEEP_ACTION, Always(keep));
  parameters->addParam(Selection::START_ACTION, std::move(start));
  PopupManager::Instance().Show(Selection::POPUP_ID, parameters);
}

}  // namespace Zal
