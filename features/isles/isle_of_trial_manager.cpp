#include "features/isles/isle_of_trial_manager.h"

#include <algorithm>

#include "battle/match/current_mode.h"
#include "battle/model/battle_input_parameters.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/device/crash_reports.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "events/store_events.h"
#include "features/isles/isle_dialogs.h"
#include "features/isles/isle_initialize_strategy.h"
#include "features/isles/isle_map.h"
#include "features/isles/isle_reports.h"
#include "features/isles/popup_isle_creatures.h"
#include "features/isles/popup_isle_difficulty.h"
#include "features/isles/popup_isle_objective.h"
#include "features/isles/popup_isle_pool.h"
#include "features/live_events/live_events.h"
#include "features/navigation/navigation_steps.h"
#include "features/rewards/collect.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "session/states/node_map_states.h"
#include "store/purchases/purchase.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/team_selection/start_pve_battle.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

namespace {

constexpr const char* TEAM = "isles";  // his last one is kept for all isles together
constexpr auto DART = static_cast<int32_t>(SorvelResourceType::Dart);

void Toast(const char* text) { ToasterNotificationCenter::Instance().Post(text); }

template <class Data>
Ptr<Data> NodeOf(const std::string& node) {
  return DataLink<IsleNodeData>(node).GetNoWarning().As<Data>();
}

// The usual number, or more when the hunt asks for more hits.
int64_t CountDartsFor(const DroneIsleNodeData& hunt) {
  const auto config = GetConfiguration<IsleConfig>();
  int64_t count = config ? config->UpsellDartsThreshold : 1;
  const auto tier = hunt.GetFirstTier();
  for (const auto& objective : tier ? tier->DroneRequirements : decltype(tier->DroneRequirements)())
    if (objective && objective->GetKind() != SpecialObjectiveKind::DroneCollectDna &&
        objective->GetKind() != SpecialObjectiveKind::DroneCollectDnaLimitedDarts)
      count = std::max<int64_t>(count, objective->GetDroneRequiredAmount());
  return count;
}

void Discover(const std::string& species) {
  const auto creature = New<Creature>();
  creature->CreatureDataId = species;
  creature->Level = 0;
  PlayerSave::Instance().TryToDiscoverCreature(creature, false);
}

}  // namespace

// --- The event

bool IsleOfTrialManager::IsActive() { return Isle::Find(false).IsThere() || Isle::Find(true).IsThere(); }

void IsleOfTrialManager::OnCreated() {
  LiveEvents<IsleOfTrialsEvent>::Follow(_listeners, [this] { FollowEvent(); });
  // What he has done on the last isle is no news on the next one.
  LiveEvents<IsleOfTrialsEvent>::FollowStartAndEnd(_listeners, [this](const auto&) { _outcome.reset(); });
  _listeners.Add(EventDelegate::UnlockedEvent, [this](Unlockable feature) {
    if (UnlockManager::IsIsleOfTrial(feature)) FollowEvent();
  });
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, [this](const Ptr<Parameters>& purchase) {
    const auto item = purchase->getParam(PurchaseParameters::STORE_ITEM_ID);
    const Isle isle = Current();
    if (isle.IsThere() && isle.Data().TicketUpsellStoreItem.Guid == item) Ask(GetIOTSave_Request()).Forget();
  });
  _listeners.Add(EventDelegate::BackButtonPressedEvent, [this] {
    if (IsAt(GameState::IsleOfTrial)) Leave();
  });
}

void IsleOfTrialManager::FollowEvent() {
  const bool isOnIsle = IsAt(GameState::IsleOfTrial);
  if (LiveEvents<IsleOfTrialsEvent>::Current()) return Ask(GetIOTSave_Request()).Forget();
  // Who fights there goes on, and finds no way back afterwards.
  const GameMode mode = CurrentMode();
  const bool isFighting = mode == GameMode::IOT_BATTLE || mode == GameMode::IOT_BOSS_BATTLE;
  if (isOnIsle || isFighting) Toast("IDS_ISLE_OVER");
  if (isOnIsle) Leave();
}

// --- There and back

void IsleOfTrialManager::Choose() {
  const auto event = LiveEvents<IsleOfTrialsEvent>::Current();
  if (event && event->IslesData.size() > 1) {
    PopupManager::Instance().Show(PopupIsleDifficulty::POPUP_ID);
  } else {
    Enter();
  }
}

Ptr<Parameters> IsleOfTrialManager::SceneOf(const Isle& isle) {
  const auto parameters = New<Parameters>();
  const std::string& scene = isle.Data().SceneName;
  const bool isKnown = Engine::World::Current().Scenes.IsDefined(scene);
  parameters->addParam(IsleOfTrial_State::SCENE, isKnown ? scene : IsleMap::SCENES[0]);
  parameters->addParam(IsleOfTrial_State::SCENE_FOLDER, isle.Data().SceneFolderName);
  return parameters;
}

void IsleOfTrialManager::ShowWay() const {
  LoadingScreenManager::Instance().ShowLoadingScreen(IsHardMode ? GameState::IsleOfTrialHard
                                                                : GameState::IsleOfTrial);
}

void IsleOfTrialManager::Enter() {
  if (!Current().IsThere()) IsHardMode = !IsHardMode;
  const Isle isle = Current();
  if (!isle.IsThere()) return Toast("IDS_PLACE_NOT_OPEN");
  ShowWay();
  EventDelegate::UnloadMap();  // the isle needs the memory
  GameStateController::GoToIsleOfTrial(SceneOf(isle));
}

void IsleOfTrialManager::SwitchDifficulty() {
  const Isle other = Isle::Find(!IsHardMode);
  if (!other.IsThere()) return;
  IsHardMode = !IsHardMode;
  ShowWay();
  GameStateController::Instance().ReloadState(SceneOf(other));
}

void IsleOfTrialManager::Leave() {
  auto& crashReports = GetWorld().Get<Engine::CrashReports>();
  crashReports.Log("IOT_Scene_Exit_Start");
  PopupManager::Instance().CloseAllPopup();
  ShowWay();
  crashReports.Log("IOT_Scene_Exit_Complete");
  GameStateController::GoToRadar(true, GameStateController::RadarType::Default).Forget();
}

Engine::Routine IsleOfTrialManager::Travel(Ptr<CreatureStaticData> species, CharacterSheetSection section,
                                           std::string node) {
  PopupManager::Instance().CloseAllPopup();
  const bool isBack = co_await CharacterSheetVisit::Perform(species, section);
  if (!isBack || !IsActive()) co_return;
  Enter();
  const std::function<bool()> hasSetOut = [] { return !IsAt(GameState::MainMenu); };
  co_await Engine::Until(hasSetOut);
  const std::function<bool()> hasArrived = [this] {
    const auto map = GetWorld().Find<IsleMap>();
    return !IsAt(GameState::IsleOfTrial) || (map && !map->IsArriving());
  };
  co_await Engine::Until(hasArrived);
  if (!IsAt(GameState::IsleOfTrial)) co_return;
  if (node.empty()) co_return PopupManager::Instance().Show(PopupIsleCreatures::POPUP_ID);
  StartTeamSelect(node);
}

// --- Places

void IsleOfTrialManager::OpenNode(const std::string& node) { Start(Visit(node)); }

Engine::Routine IsleOfTrialManager::Visit(std::string node) {
  const Isle isle = Current();
  const NodeStatus status = isle.IsThere() ? isle.StatusOf(node) : NodeStatus::Locked;
  const bool isPool = bool(NodeOf<ReviveIsleNodeData>(node));
  if (status == NodeStatus::Complete && !isPool) {
    Toast("IDS_ISLE_NODE_PASSED");
    co_return;
  }
  if (status == NodeStatus::InProgress) co_await IsleDialogs::Tell(node, IsleNodeTrigger::OnNodeTap);
  if (isPool) {
    OpenPool(node);
  } else {
    PopupIsleObjective::Open(node);
  }
}

void IsleOfTrialManager::TryAgain(const std::string& node) {
  if (!Current().IsThere() || Current().CountTickets() < 1) return OpenNode(node);
  if (NodeOf<DroneIsleNodeData>(node)) {
    StartHunt(node);
  } else {
    StartTeamSelect(node);
  }
}

// It waits for a player who has lost nobody.
void IsleOfTrialManager::OpenPool(const std::string& node) {
  const Isle isle = Instance().Current();
  const NodeStatus status = isle.IsThere() ? isle.StatusOf(node) : NodeStatus::Locked;
  if (status != NodeStatus::InProgress)
    return Toast(status == NodeStatus::Complete ? "IDS_ISLE_POOL_EMPTY" : "IDS_ISLE_NODE_CLOSED");
  if (isle.GetFallen().empty()) {
    Toast("IDS_ISLE_POOL_WAITS");
  } else {
    PopupIslePool::Open(node);
  }
}

void IsleOfTrialManager::StartTeamSelect(const std::string& node) {
  const Isle isle = Current();
  const auto fight = NodeOf<FightIsleNodeData>(node);
  if (!isle.IsThere() || !fight || !fight->BattleData.GetNoWarning()) return;
  PveBattle battle{.Strategy = New<IsleInitializeStrategy>(isle, node),
                   .Mode = fight.As<BossIsleNodeData>() ? GameMode::IOT_BOSS_BATTLE : GameMode::IOT_BATTLE,
                   .DeckId = TEAM};
  battle.Options->addParam(BattleInputCommandParameters::IOT_EVENT_ID, isle.EventId());
  battle.Options->addParam(BattleInputCommandParameters::IOT_ISLE_GUID, isle.Guid());
  battle.Options->addParam(BattleInputCommandParameters::IOT_NODE_GUID, node);
  if (node == isle.Data().RootNode.Guid && isle.Progress().LastCompletedNodeId.empty() &&
      isle.Progress().DeadCreatureMap.empty())
    battle.WhenStarted = [isle] { IsleReports::Begin(isle); };
  StartPveBattle(battle);
  Start(IsleDialogs::Tell(node, IsleNodeTrigger::OnEnterNode));
}

void IsleOfTrialManager::StartHunt(const std::string& node) {
  const auto launch = New<IsleDroneLaunch>();
  launch->Node = NodeOf<DroneIsleNodeData>(node);
  launch->Species = launch->Node ? launch->Node->CreatureData.GetNoWarning() : nullptr;
  const Isle isle = Current();
  if (!launch->Species || !isle.IsThere()) return;
  const int64_t missing = CountDartsFor(*launch->Node) - ResourceManager::Instance().CountDarts();
  if (missing > 0)
    return UpSale::Offer(DataManager::Instance().GetResource<CurrencyResourceData>(DART), missing,
                         {TrackingContextType::IOT, TrackingSubContextType::UpsellIOTDarts});
  launch->EventTrackingId = isle.EventId();
  launch->IsleId = isle.Guid();
  launch->NodeId = node;
  launch->IsIsleHard = isle.Data().IsHardMode;
  Start(Hunt(launch, node));
}

// --- Hunts

// The server judges what his darts have reached.
Engine::Routine IsleOfTrialManager::Hunt(Ptr<IsleDroneLaunch> launch, std::string node) {
  const Isle isle = Current();
  IOTDroneStart_Request start;
  start.EventId = isle.EventId();
  start.IsleId = isle.Guid();
  start.NodeGuid = node;
  start.CreatureGuid = launch->Node->CreatureData.Guid;
  InputBlock wait("Isle drone");  // a second tap would ask once more
  const auto begun = co_await Ask(start);
  wait = {};
  if (!HasSucceeded(begun)) {
    EventDelegate::FireIOTDroneStartedEvent(false);
    Toast("IDS_GENERIC_FAIL_ERROR");
    co_return;
  }
  if (begun->NewCreatureDiscovered) Discover(begun->CreatureGuid);
  EventDelegate::FireIOTDroneStartedEvent(true);
  PopupManager::Instance().CloseAllPopup();
  const std::optional<IsleDroneResult> played = co_await PlayIsleDrone(std::exchange(launch, nullptr));
  if (played) {
    IOTDroneCompleted_Request end;
    end.EventId = start.EventId;
    end.IsleId = start.IsleId;
    end.NodeGuid = node;
    end.CreatureGuid = start.CreatureGuid;
    end.OperationId = played->OperationUid;
    end.DnaAmount = played->DnaAmount;
    end.DartsUsed = played->DartsUsed;
    end.PremiumDartsUsed = played->PremiumDartsUsed;
    end.HitCount = played->HitCount;
    end.DirectHitCount = played->DirectHitCount;
    end.ConsecutiveDirectHits = played->ConsecutiveDirectHits;
    end.DartsWhenMet = played->DartsWhenMet;
    co_await Report(std::move(end), played->IsRetrying);
    EventDelegate::FireUnlockNodesAfterDroneCompletedEvent();
  }
  if (Current().IsThere()) co_return Enter();
  Toast("IDS_ISLE_OVER");
  Leave();
}

// An answer may get lost with the connection. The save knows then what has become of the hunt, and the main menu shows
// what it has brought.
Engine::Routine IsleOfTrialManager::Report(IOTDroneCompleted_Request end, bool isRetrying) {
  const std::string node = end.NodeGuid;
  const auto answer = co_await Ask(std::move(end));
  if (HasSucceeded(answer) && answer->Save) {
    _outcome = {node, answer->PlayerWon, answer->RequiredNodesToUnlock, isRetrying && !answer->PlayerWon};
    co_return;
  }
  co_await Ask(GetIOTSave_Request());
  const Isle isle = Current();
  if (isle.IsThere()) _outcome = {node, isle.StatusOf(node) == NodeStatus::Complete, {}};
}

// --- The end of a battle

void IsleOfTrialManager::UpdateProgress(const IOTMatchResult& result) {
  if (!result.IOTSaveProgress) return;
  PlayerSave::Instance().Set(*result.IOTSaveProgress);
  if (!result.Tickets.empty()) ResourceManager::Instance().SetCurrencies(result.Tickets);
  TurnTo(result.IsleGuid);  // the game may have been closed in this battle
  _outcome = {result.IOTNodeGuid, result.IsWinner, result.RequiredNodesToUnlock};
  const Isle isle = Current();
  if (isle.IsThere() && result.IsWinner) IsleReports::PassNode(isle, result.IOTNodeGuid);
}

void IsleOfTrialManager::TurnTo(const std::string& isle) {
  const Isle hard = Isle::Find(true);
  IsHardMode = hard.IsThere() && hard.Guid() == isle;
}

void IsleOfTrialManager::RetryLast() {
  if (_outcome) _outcome->IsRetrying = !_outcome->IsWon;
}

Engine::Routine IsleOfTrialManager::ReturnTo(std::string isle, std::string node) {
  const std::function<bool()> isFree = [] { return !MainMenuSequencer::IsUnderWay(); };
  co_await Engine::Until(isFree);
  if (!IsAt(GameState::MainMenu)) co_return;
  TurnTo(isle);
  _outcome = {node, false, {}, true};
  Enter();
}

}  // namespace Zal
