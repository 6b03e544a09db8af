#include <algorithm>

#include "base/values/time.h"
#include "commands/isles/isle_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/roads/road_creatures.h"
#include "devtools/menus/roads/road_menus.h"
#include "devtools/menus/roads/road_texts.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "features/isles/isle.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/node_map/draggable_camera_controller_2d.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

struct Chosen {
  std::optional<bool> IsHard;
  DebugMenu::TableState Places;
  RoadCreatures Creatures;
};

std::vector<DebugOption> IsleOptions() {
  std::vector<DebugOption> options;
  for (const bool isHard : {false, true})
    if (const Isle isle = Isle::Find(isHard); isle.IsThere())
      options.push_back({isle.Data().SceneName, isHard ? "hard" : "normal"});
  return options;
}

bool IsFirstVisit(const Isle& isle) {
  const auto* const root = isle.Progress().GetNodeProgression(isle.Data().RootNode.Guid);
  return root && !Engine::Contains(root->TriggersSeen, IsleNodeTrigger::OnBecomeAvailable);
}

// --- The isle

void ListResets(DebugMenu& menu, const std::string& isle) {
  const auto reset = [&isle](const char* type) {
    return [isle, type] {
      CheatResetIOTProgress_Request request;
      request.IsleId = isle;
      request.ResetType = type;
      SendCheat(request).Forget();
    };
  };
  using Request = CheatResetIOTProgress_Request;
  menu.Buttons({{"Forget visit", reset(Request::FIRST_VISIT)},
                {"Forget lessons", reset(Request::LESSONS)},
                {"Forget talks", reset(Request::TALKS)}});
  menu.Buttons({{"Reset tickets", reset(Request::TICKETS)}, {"Reset isle", reset(Request::ALL)}});
}

void ListPlaces(DebugMenu& menu, const Isle& isle, DebugMenu::TableState& shown) {
  std::vector<DebugMenu::Line> lines;
  for (const IOTNodeProgression& node : isle.Progress().NodeProgressionList)
    lines.push_back({node.IOTNodeGuid, {node.IOTNodeGuid, NameOf(node.Status)}});
  menu.Table(shown, {"Place", "Status"}, std::move(lines));
  if (shown.Chosen.empty()) return;
  const auto set = [&](NodeStatus status) {
    return [event = isle.EventId(), guid = isle.Guid(), node = shown.Chosen, status] {
      CheatIotSetNodeState_Request request;
      request.EventId = event;
      request.IsleId = guid;
      request.NodeGuid = node;
      request.NodeState = status;
      SendCheat(request).Forget();
    };
  };
  menu.Buttons({{"Pass place", set(NodeStatus::Complete)},
                {"Open place", set(NodeStatus::InProgress)},
                {"Lock place", set(NodeStatus::Locked)}});
}

// Of the map's camera, while the player is there.
void ListDragSpeed(DebugMenu& menu) {
  const auto camera = Engine::World::Current().Find<DraggableCameraController2d>();
  if (!camera) return;
  menu.Number("Drag speed (%)", int64_t(camera->DragMultiplier * 100 + 0.5f),
              [camera](int64_t percent) {
                if (camera) camera->DragMultiplier = float(std::clamp<int64_t>(percent, 10, 500)) / 100;
              },
              {-50, -10, 10, 50});
}

// --- Creatures

std::vector<std::string> SpeciesOn(const Isle& isle) {
  std::vector<std::string> species;
  for (const auto& creatures : {isle.GetCreatures(), isle.GetUndiscoveredCreatures()})
    for (const auto& creature : creatures) species.push_back(creature->CreatureDataId);
  return species;
}

void ListCreatureStates(DebugMenu& menu, const Isle& isle, RoadCreatures& shown) {
  const std::string chosen = ListCreatures(menu, shown, SpeciesOn(isle), [&isle](const std::string& guid) {
    return isle.Progress().GetCreatureHpState(guid);
  });
  if (chosen.empty()) return;
  CheatIotSetCreatureDeadOrAlive_Request request;
  request.EventId = isle.EventId();
  request.IsleId = isle.Guid();
  request.CreatureGuid = chosen;
  const auto state = isle.Progress().GetCreatureHpState(chosen);
  request.IsAlive = !state->IsDead;
  request.RestoreCount = state->NumberOfRestoresUsed;
  menu.Switch("Alive", request.IsAlive, [request](bool isOn) mutable {
    request.IsAlive = isOn;
    SendCheat(request).Forget();
  });
  menu.Number("Restores used", request.RestoreCount, [request](int64_t used) mutable {
    request.RestoreCount = static_cast<int32_t>(std::clamp<int64_t>(used, 0, 1000));
    SendCheat(request).Forget();
  });
}

}  // namespace

void ShowIsleMenu(DebugMenu& menu) {
  Chosen& chosen = menu.Keep<Chosen>();
  const Isle isle = Isle::Find(chosen.IsHard.value_or(IsleOfTrialManager::Instance().IsHardMode));
  if (!isle.IsThere()) return menu.Value("Isle", "none is open to the player");
  menu.Choice("Isle", isle.Data().SceneName, &IsleOptions,
              [&chosen](const std::string& key) { chosen.IsHard = key == "hard"; });
  const int64_t left = std::max<int64_t>(isle.EndTime() - NetworkTimer::GetServerTime(), 0);
  menu.Value("Ends in", Orvex::TimeSpan::FromMilliseconds(left / 1000 * 1000).ToText());
  menu.Value("First visit", IsFirstVisit(isle) ? "yes" : "no");
  menu.Switch("Stories", isle.Progress().IsNarrativeEnabled,
              [event = isle.EventId(), guid = isle.Guid()](bool isOn) {
                IOTUpdateNarrative_Request request;
                request.EventId = event;
                request.IsleId = guid;
                request.IsNarrativeEnabled = isOn;
                SendCheat(request).Forget();
              });
  ListResets(menu, isle.Guid());
  ListDragSpeed(menu);
  ListPlaces(menu, isle, chosen.Places);
  ListCreatureStates(menu, isle, chosen.Creatures);
}

}  // namespace Zal
