#include <algorithm>

#include "commands/tours/tour_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/roads/road_creatures.h"
#include "devtools/menus/roads/road_menus.h"
#include "devtools/menus/roads/road_texts.h"
#include "events/debug_menu_events.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_initialize_strategy.h"
#include "features/tours/tour_manager.h"
#include "features/tours/tour_tab_controller.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

struct Chosen {
  DebugMenu::TableState Nodes, Opponents;
  RoadCreatures Creatures;
};

const TourSave& Save() { return PlayerSave::Instance().Get<TourSave>(); }

// --- A creature's health

struct Patient {
  std::string Name;             // its species, or the name under which an opponent's wounds are kept
  std::optional<int32_t> Node;  // of an opponent
  CreatureHpState State;
  int32_t Most = 0;
  std::string Boosts = "";
};

void SetHealth(const Patient& patient, int64_t missing, bool isDead) {
  CheatSetTourCreatureHP_Request request;
  request.CreatureGuid = patient.Name;
  request.OpponentCreatureNodeIndex = patient.Node;
  request.MissingHp = missing;
  request.IsDead = isDead;
  request.NumberOfRestoresUsed = patient.State.NumberOfRestoresUsed;
  SendCheat(request).Forget();
}

void ListHealth(DebugMenu& menu, const Patient& patient) {
  const int64_t most = patient.Most, left = CreatureHealth::LeftOf(patient.Most, &patient.State);
  const std::string whose = patient.Node ? "Opponent's" : "Creature's";
  menu.Number(whose + " health (%)", most > 0 ? (left * 100 + most / 2) / most : 0,
              [patient, most](int64_t percent) {
                percent = std::clamp<int64_t>(percent, 0, 100);
                SetHealth(patient, most - most * percent / 100, percent == 0);
              },
              {-10, -1, 1, 10});
  menu.Buttons({{whose + " death", [=] { SetHealth(patient, most, true); }},
                {whose + " last point", [=] { SetHealth(patient, std::max<int64_t>(most - 1, 0), false); }},
                {whose + " recovery", [=] { SetHealth(patient, 0, false); }}});
  if (patient.Node) return;
  menu.Number("Restores used", patient.State.NumberOfRestoresUsed, [patient](int64_t used) {
    Patient restored = patient;
    restored.State.NumberOfRestoresUsed = static_cast<int32_t>(std::clamp<int64_t>(used, 0, 1000));
    SetHealth(restored, restored.State.MissingHp, restored.State.IsDead);
  });
}

// --- Battles

void SetProgress(int32_t node) {
  CheatSetTourNodeProgress_Request request;
  request.NodeIndex = node;
  SendCheat(request).Forget();
}

// The server lets players fight only where they are.
Engine::Task<> FightAt(int32_t node) {
  if (Save().GetNodeStatus(node) != NodeStatus::InProgress) {
    CheatSetTourNodeProgress_Request request;
    request.NodeIndex = node;
    const auto answer = co_await SendCheat(request);
    if (!HasSucceeded(answer)) co_return;
  }
  EventDelegate::FireClickCloseDebugMenu();
  TourManager::Instance().StartTeamSelect(node);
}

std::string BoostsOf(const ICreature& creature) {
  std::string boosts;
  for (const auto kind :
       {SorvelResourceType::AEP_Health, SorvelResourceType::AEP_Attack, SorvelResourceType::AEP_Speed})
    boosts += (boosts.empty() ? "" : " / ") + std::to_string(creature.GetAepAmount(int32_t(kind)));
  return boosts;
}

void ListOpponents(DebugMenu& menu, const Ptr<TourBattleNodeObject>& node, Chosen& chosen) {
  const auto team = TourInitializeStrategy(node).GetOpponentTeam();
  const auto names = TourBattles::NamesOfOpponents(*node);
  const auto* const progress = Save().GetNode(node->NodeIndex);
  std::vector<DebugMenu::Line> lines;
  std::vector<Patient> patients;
  for (size_t i = 0; i < std::min(team.size(), names.size()); i++) {
    const auto* const state = progress ? progress->GetCreatureHpState(names[i]) : nullptr;
    const CreatureHealth health = CreatureHealth::Of(*team[i], state);
    patients.push_back(
        {names[i], node->NodeIndex, state ? *state : CreatureHpState(), health.Most, BoostsOf(*team[i])});
    lines.push_back({names[i],
                     {team[i]->GetSpecies()->DevName, std::to_string(team[i]->GetLevel()),
                      std::to_string(health.Left) + " of " + std::to_string(health.Most)}});
  }
  menu.Table(chosen.Opponents, {"Opponent", "Level", "Health"}, std::move(lines));
  const auto patient = std::ranges::find(patients, chosen.Opponents.Chosen, &Patient::Name);
  if (patient == patients.end()) return;
  menu.Value("Health, attack and speed boosts", patient->Boosts);
  ListHealth(menu, *patient);
}

void ListNodes(DebugMenu& menu, const TourBattleEvent& tour, Chosen& chosen) {
  std::vector<DebugMenu::Line> lines;
  for (const auto& node : tour.BattleNodeList) {
    const auto* const progress = Save().GetNode(node->NodeIndex);
    lines.push_back(
        {std::to_string(node->NodeIndex),
         {"Battle " + std::to_string(node->NodeIndex), NameOf(Save().GetNodeStatus(node->NodeIndex)),
          progress && progress->IsRewardCollected ? "collected" : "-"}});
  }
  menu.Table(chosen.Nodes, {"Node", "Status", "Reward"}, std::move(lines));
  menu.Buttons({{"Reset nodes", [] { SetProgress(0); }}, {"Buy a replay", [] {
                                                            EventDelegate::FireClickCloseDebugMenu();
                                                            TourManager::Instance().OfferReplay();
                                                          }}});
  if (chosen.Nodes.Chosen.empty()) return;
  const int32_t index = std::stoi(chosen.Nodes.Chosen);
  const auto node = TourBattles::NodeOf(tour, index);
  if (!node) return;
  menu.Buttons({{"Go on from here", [index] { SetProgress(index); }},
                {"Fight here", [index] { FightAt(index).Forget(); }}});
  ListOpponents(menu, node, chosen);
}

// --- The player's creatures

void ListOwn(DebugMenu& menu, const TourBattleEvent& tour, RoadCreatures& shown) {
  const auto species =
      tour.PlayerCreaturePool ? tour.PlayerCreaturePool->GetGuidList() : std::vector<std::string>();
  const std::string chosen = ListCreatures(
      menu, shown, species, [](const std::string& guid) { return Save().GetCreatureHpState(guid); });
  if (const std::string shownSpecies = shown.Table.Chosen; !shownSpecies.empty())
    menu.Button("Open in roster", [shownSpecies] {
      const auto arguments = Engine::New<Parameters>();
      arguments->addParam(DebugFactory::INITIAL_CREATURE_DATA,
                          DataLink<CreatureStaticData>(shownSpecies).GetNoWarning());
      DebugFactory::Open(DebugMenuId::Roster, arguments);
    });
  if (chosen.empty()) return;
  const auto creature = PlayerSave::Instance().GetOwnedCreature(chosen);
  const auto state = Save().GetCreatureHpState(chosen);
  ListHealth(menu, {chosen, std::nullopt, *state, CreatureHealth::Of(*creature, state.Get()).Most});
}

}  // namespace

void ShowTourMenu(DebugMenu& menu) {
  const auto tour = TourHelper::GetTourBattleEvent();
  Chosen& chosen = menu.Keep<Chosen>();
  // The one that was opened in the roster.
  if (const auto species = menu.Arguments.getParam(DebugFactory::INITIAL_CREATURE_DATA);
      species && chosen.Creatures.Table.Chosen.empty())
    chosen.Creatures.Table.Chosen = DataManager::Instance().GetGuid(*species);
  menu.Value("Completed", std::to_string(Save().CompletionCount));
  menu.Value("Replays bought", std::to_string(Save().ReplayCount));
  menu.Buttons({{"Reset completed", [] { SendCheat(CheatResetTourCompletionCount_Request()).Forget(); }},
                {"Reset replays", [] { SendCheat(CheatResetTourReplayBoughtCount_Request()).Forget(); }},
                {"Introduce again", &TourTabController::ForgetVisit}});
  if (!tour) return menu.Value("Tour", "none runs");
  menu.Value("Scaling level", std::to_string(Save().ScalingLevel));
  ListNodes(menu, *tour, chosen);
  ListOwn(menu, *tour, chosen.Creatures);
}

}  // namespace Zal
