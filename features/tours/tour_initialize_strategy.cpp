#include "features/tours/tour_initialize_strategy.h"

#include "commands/framework/ask.h"
#include "commands/tours/tour_messages.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "creatures/revive/popup_revive_creature.h"
#include "data/records/creatures/creature_static_data.h"
#include "features/tours/popup_tour_info.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/collection_trip.h"

namespace Zal {

using Engine::New;

namespace {

Engine::Task<bool> Restore(std::string species) {
  TourRestoreCreature_Request request;
  request.CreatureGuid = std::move(species);
  const auto answer = co_await Ask(std::move(request));
  co_return HasSucceeded(answer);
}

}  // namespace

std::string TourInitializeStrategy::GetEventTitle() const {
  return TourHelper::GenerateMissionHeader(_node->NodeIndex);
}

std::string TourInitializeStrategy::GetEventDescription() const {
  const auto opponents = GetOpponentTeam();
  return TourBattles::IsBoss(*_node) && !opponents.empty()
             ? Localize(opponents.front()->Data->LocalizedKeyName)
             : Localize("IDS_OPPONENT_TEAM_DESC");
}

Ptr<IPveBattleData> TourInitializeStrategy::GetBattleData() const {
  return TourBattles::Make(*_node, PlayerSave::Instance().Get<TourSave>());
}

PveInitializeStrategy::Creatures TourInitializeStrategy::GetEligibleCreatures() const {
  return TourHelper::GetEligibleCreatures();
}

PveInitializeStrategy::Creatures TourInitializeStrategy::GetUndiscoveredCreatures() const {
  return TourHelper::GetUndiscoveredCreatures();
}

void TourInitializeStrategy::OnInfoButtonClicked() const { PopupTourInfo::Open(); }

bool TourInitializeStrategy::ShouldShowCta(const Creature& creature, int32_t /*requiredLevel*/) const {
  return !creature.CreatureHpState->IsDead && IsTripWorthwhile(creature);
}

void TourInitializeStrategy::HandleCTACreateOrEvolveClick(const Creature& creature) const {
  OfferCollectionTrip(creature,
                      Always([index = _node->NodeIndex] { TourManager::Instance().StartTeamSelect(index); }));
}

Ptr<IResourceCost> TourInitializeStrategy::GetRestoreCost(const Creature& creature) const {
  return TourHelper::GetRestoreCost(creature);
}

void TourInitializeStrategy::HandleRestoreClick(const Ptr<Creature>& creature) const {
  using Revival = PopupReviveCreature;
  const auto parameters = New<Parameters>();
  parameters->addParam(Revival::CREATURES, Revival::Creatures{creature});
  parameters->addParam(Revival::END_TIMESTAMP, TourHelper::GetTourEndTime());
  parameters->addParam(Revival::NUMBER_OF_REVIVES_REMAINING,
                       TourHelper::GetNumberOfRestoresRemaining(*creature));
  parameters->addParam(Revival::REVIVE_COST, GetRestoreCost(*creature));
  parameters->addParam(Revival::CONFIRMATION_ACTION, Revival::ReviveAction([](const auto& fallen) {
                         return Restore(fallen.front()->CreatureDataId);
                       }));
  Revival::OpenPopup(parameters);
}

std::string TourInitializeStrategy::GetSmallTeamWarning() const {
  return TourBattles::IsBoss(*_node) ? Localize("IDS_TTE_BOSS_CONFIRMATION_DESC") : "";
}

}  // namespace Zal
