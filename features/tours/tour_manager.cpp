#include "features/tours/tour_manager.h"

#include <algorithm>

#include "battle/match/current_mode.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/framework/ask.h"
#include "commands/tours/tour_rules.h"
#include "core/params/callback.h"
#include "creatures/growth/up_sale.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/live_events/live_events.h"
#include "features/tours/popup_tour_battle_objective.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_initialize_strategy.h"
#include "features/tours/tour_reports.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/generic/popup_action_cost_with_back.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/team_selection/start_pve_battle.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

namespace {

constexpr const char* TEAM = "tour";  // his last one is kept for all tours together

Ptr<TourBattleNodeObject> NodeOf(int32_t index) {
  const auto tour = TourHelper::GetTourBattleEvent();
  return tour ? TourBattles::NodeOf(*tour, index) : nullptr;
}

bool IsEverythingWon(const TourBattleEvent& tour) {
  return std::ranges::all_of(tour.BattleNodeList, [](const auto& node) {
    const auto* const progress = PlayerSave::Instance().Get<TourSave>().GetNode(node->NodeIndex);
    return node->RewardObject.empty() || (progress && progress->IsRewardCollected);
  });
}

void TellOfResting() { ToasterNotificationCenter::Instance().Post("IDS_TOUR_CREATURES_REST"); }

Ptr<Parameters> OfferOf(const char* title, const char* body, const char* button, Callback<> action) {
  using Offer = PopupActionCostWithBack;
  const auto tour = TourHelper::GetTourBattleEvent();
  const auto parameters = New<Parameters>();
  parameters->addParam(Offer::TitleId, title);
  parameters->addParam(Offer::BodyId, body);
  parameters->addParam(Offer::OkId, button);
  parameters->addParam(Offer::OkCallbackId, std::move(action));
  parameters->addParam(Offer::TIME_REMAINING,
                       tour ? TourRules::TimeToPay(*tour, TourHelper::GetTourEvent().Get()) : int64_t(0));
  parameters->addParam(PopupExtension::PopupTagId, PopupTag::Tour);
  return parameters;
}

}  // namespace

// --- Which tour runs

void TourManager::OnCreated() {
  LiveEvents<TourBattleEvent>::Follow(_listeners, [this] { FollowTour(); });
  LiveEvents<TourEvent>::Follow(_listeners, [this] { FollowTour(); });
  _listeners.Add(EventDelegate::UnlockedEvent, [this](const auto&...) { FollowTour(); });
}

void TourManager::FollowTour() {
  const bool isActive = TourHelper::IsTourActive();
  const auto tour = isActive ? TourHelper::GetTourBattleEvent() : nullptr;
  if (_tour && (!tour || tour->TrackingId != _tour->TrackingId)) EndTour();
  _tour = tour;
  _season = isActive ? TourHelper::GetTourEvent() : nullptr;
  if (tour && PlayerSave::Instance().Get<TourSave>().EventId != tour->TrackingId)
    Ask(GetTourSave_Request()).Forget();
}

// The page of battles leads him away from the map.
void TourManager::EndTour() {
  PopupManager::Instance().CloseAllPopup(PopupTag::Tour);
  RetryIndex = _wonNode = -1;
  const GameMode mode = CurrentMode();
  const bool isFighting = mode == GameMode::Tour || mode == GameMode::TourRaid;
  if (isFighting || IsAt(GameState::TourMap)) ToasterNotificationCenter::Instance().Post("IDS_TOUR_OVER");
  TourReports::EndTrack(*_tour, PlayerSave::Instance().Get<TourSave>());
  const auto season = TourHelper::GetTourEvent();
  if (!season || season->TrackingId != _season->TrackingId) TourReports::End(*_season);
  Ask(TourExpired_Request()).Forget();
}

// --- Battles

void TourManager::OpenBattle(int32_t nodeIndex) {
  if (NodeOf(nodeIndex)) PopupTourBattleObjective::Open(nodeIndex);
}

void TourManager::StartTeamSelect(int32_t nodeIndex) const {
  const auto tour = TourHelper::GetTourBattleEvent();
  const auto node = NodeOf(nodeIndex);
  if (!node) return;
  PveBattle battle{.Strategy = New<TourInitializeStrategy>(node),
                   .Mode = TourBattles::IsBoss(*node) ? GameMode::TourRaid : GameMode::Tour,
                   .DeckId = TEAM};
  const TourSave& save = PlayerSave::Instance().Get<TourSave>();
  if (nodeIndex == 0 && save.ReplayCount == 0) {
    battle.WhenStarted = [tour, season = TourHelper::GetTourEvent()] {
      if (season) TourReports::Begin(*season, *tour, PlayerSave::Instance().Get<TourSave>());
    };
  }
  battle.Options->addParam(BattleInputCommandParameters::TOUR_EVENT_ID, tour->TrackingId);
  battle.Options->addParam(BattleInputCommandParameters::TOUR_NODE_INDEX, int64_t{nodeIndex});
  StartPveBattle(battle);
}

void TourManager::OnTourEntered() {
  const int32_t retry = std::exchange(RetryIndex, -1);
  const bool hasNobody = std::exchange(LastCreatureDied, false) && TourHelper::CountAvailable() == 0;
  if (hasNobody && TourHelper::HasEnoughTimeRemaining()) return OfferMore();
  if (retry < 0) return;
  if (TourHelper::CountAvailable() > 0) {
    StartTeamSelect(retry);
  } else {
    OpenBattle(retry);
  }
}

void TourManager::UpdateTourProgress(const TourMatchResult& result) {
  const auto& save = result.TourSaveProgress;
  if (!save || save->EventId != PlayerSave::Instance().Get<TourSave>().EventId) return;
  const bool isWon = save->GetNodeStatus(result.NodeIndex) == NodeStatus::Complete;
  if (isWon) _wonNode = result.NodeIndex;
  PlayerSave::Instance().Set(*save);
}

// --- When nobody can fight

void TourManager::OfferMore() {
  IsReplayByButton = false;
  if (TourHelper::IsReplayEnabled() && TourHelper::HasEnoughCreaturesForReplay()) return OfferReplay();
  if (TourHelper::CountAvailable() == 0 && TourHelper::CountResting() > 0) return TellOfResting();
  PopupManager::Instance().Show(PopupActionCostWithBack::POPUP_ID,
                                OfferOf("IDS_GET_MORE_ELIGIBLE_CREATURES_TITLE",
                                        "IDS_TTE_ELIGIBLE_LIMITED_TIP_DESC", "IDS_GO_TO_MAP", [] {
                                          PopupManager::Instance().CloseAllPopup(PopupTag::Tour);
                                          ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::MAP_INDEX,
                                                                                "battle_ui");
                                        }));
}

void TourManager::OfferReplay() {
  if (TourHelper::CountResting() == std::ssize(TourHelper::GetOwnedCreatures())) return TellOfResting();
  const auto tour = TourHelper::GetTourBattleEvent();
  const auto cost = tour && TourHelper::IsReplayEnabled() ? TourRules::ReplayCostOf(*tour) : nullptr;
  if (!cost) return;
  const char* const description =
      IsEverythingWon(*tour) ? "IDS_DESC_RESTART_WON_EVENT" : "IDS_DESC_RESTART_EVENT";
  const auto replay = [this, cost] {
    if (cost->CanBuy()) return void(Start(Replay()));
    PopupManager::Instance().CloseAllPopup(PopupTag::Tour);
    UpSale::Offer(cost->GetResourceTypeData(), cost->GetMissingAmount(),
                  {TrackingContextType::TTE, TrackingSubContextType::Replay});
  };
  const auto offer = OfferOf("IDS_TITLE_RESTART_EVENT", description, "IDS_RETRY", {this, replay});
  offer->addParam(PopupActionCostWithBack::COST, cost);
  PopupManager::Instance().Show(PopupActionCostWithBack::POPUP_ID, offer);
}

// The map is built anew for the new save.
Engine::Routine TourManager::Replay() {
  const InputBlock wait("Tour beginning anew");
  const auto answer = co_await Ask(ReplayTour_Request());
  if (!HasSucceeded(answer)) EventDelegate::TellFailure();
}

}  // namespace Zal
