// The viewer of creatures, which checks them all.
#include <set>

#include "base/values/text.h"
#include "core/setup/setup.h"
#include "data/framework/assets_manager.h"
#include "devtools/automation/automatable.h"
#include "devtools/automation/automation_manager.h"
#include "devtools/viewer/creature_viewer_screen.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_scene_manager.h"

namespace Zal {

namespace {

struct Kind {
  CreatureType Type;
  const char* Name;
  bool (*Has)(const CreatureStaticData&);  // not all creatures are met everywhere
};
constexpr Kind KINDS[] = {
    {CreatureType::Lab, "Lab", [](const auto& species) { return !species.CharacterSheetData.IsEmpty(); }},
    {CreatureType::Battle, "Battle", [](const auto& species) { return !species.BattleData.IsEmpty(); }},
    {CreatureType::Drone, "Drone", [](const auto& species) { return !species.DroneCreatureData.IsEmpty(); }},
    {CreatureType::Radar, "Radar", [](const auto& species) { return !species.RadarCreatureData.IsEmpty(); }},
    {CreatureType::Sanctuary, "Sanctuary",
     [](const auto& species) { return !species.SanctuaryCreatureData.IsEmpty(); }}};

// After the viewer's entry for no creature.
std::deque<std::string> CreaturesOf(const Kind& kind) {
  std::deque<std::string> guids{""};
  for (const auto& [guid, species] : GetTable<CreatureStaticData>())
    if (kind.Has(*species)) guids.push_back(guid);
  return guids;
}

struct Findings {
  int32_t Models = 0;
  std::set<std::string> Faulty;  // creatures

  void Take(const std::string& kind, const ValidationReport& report) {
    if (report.Level > ValidationLevel::Warning) return;
    const bool isError = report.Level == ValidationLevel::Error;
    AutomationManager::LogAutomation(Orvex::Format("{0}: {1} ({2}): {3}", isError ? "Error" : "Warning",
                                                   report.AssetName, kind, report.Message));
    Faulty.insert(report.AssetName);
  }
};

// Loads all creatures, as each kind of the game has them. Ends with an error when a model has a fault.
Engine::Routine CheckAll(Engine::Ref<CreatureViewerScreen> viewer) {
  const auto mediator = viewer->GetWorld().Find<CreatureViewerMediator>();
  ViewerEvents& events = ViewerEvents::Of(viewer->GetWorld());
  Findings findings;
  Engine::Listeners listeners;
  std::string name;
  listeners.Add(events.ValidateCreature,
                [&](const ValidationReport& report) { findings.Take(name, report); });
  listeners.Add(events.ValidateCreatureDone, [&findings] { findings.Models++; });
  for (const Kind& kind : KINDS) {
    mediator->Kind = kind.Type;
    name = kind.Name;
    events.SelectMultiAssets.Raise(AssetType::Creature, CreaturesOf(kind));
    while (mediator->IsBusy()) co_await Engine::NextFrame();
  }
  AutomationManager::LogAutomation(Orvex::Format("{0} models were checked.", findings.Models));
  if (findings.Models == 0) throw Engine::InvalidOperation("there are no creatures");
  if (!findings.Faulty.empty())
    throw Engine::InvalidOperation(Orvex::Format("{0} creatures have faults", findings.Faulty.size()));
}

}  // namespace

const Setup VIEWER_PARTS([](Engine::World& world) {
  DefineAutomatable<MainMenuSceneManager>(world, "CreatureViewerButton")
      .Does("Click", [](MainMenuSceneManager&) { GameStateController::GoToCreatureViewer(); });
  DefineAutomatable<CreatureViewerScreen>(world, "CreatureViewer").Does("CheckAll", &CheckAll);
});

}  // namespace Zal
