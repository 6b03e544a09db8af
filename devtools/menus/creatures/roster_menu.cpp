#include "devtools/menus/creatures/roster_menu.h"

#include <algorithm>

#include "commands/roster/augmented_reality.h"
#include "commands/roster/creature_cheats.h"
#include "commands/roster/grow_creature.h"
#include "core/util/localize.h"
#include "creatures/cards/roster_global_state.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/framework/resource_cheats.h"
#include "devtools/menus/creatures/ability_icons.h"
#include "devtools/menus/creatures/creature_cheats.h"
#include "devtools/menus/creatures/species_choice.h"
#include "events/collection_events.h"
#include "events/debug_menu_events.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "session/states/state_parameters.h"
#include "session/time/operation_uid_generator.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

void Refuse(const std::string& reason) { DebugFactory::Tell(reason); }

// --- Level, prestige and milestone

template <class Act>
void WithOwned(const SpeciesChoice& choice, const Act& act) {
  const Ptr<Creature> owned = choice.Owned();
  if (owned) {
    act(*owned);
  } else {
    Refuse("ERROR, Creature is Locked");
  }
}

void SetLevel(const SpeciesChoice& choice, int64_t level) {
  WithOwned(choice, [level](const Creature& creature) {
    DebugSetCreatureLvl_Request request;
    request.CreatureUID = creature.CreatureDataId;
    request.CreatureLvl = std::max<int64_t>(level, 1);
    SendCheat(request).Forget();
  });
}

void MovePrestige(const SpeciesChoice& choice, int64_t offset) {
  WithOwned(choice, [offset](const Creature& creature) {
    DebugSetPrestigeLevel_Request request;
    request.CreatureUID = creature.CreatureDataId;
    request.PrestigeLevelOffset = offset;
    SendCheat(request).Forget();
  });
}

void MoveMilestone(const SpeciesChoice& choice, int64_t offset) {
  WithOwned(choice, [offset](const Creature& creature) {
    DebugSetMilestoneLevel_Request request;
    request.CreatureUID = creature.CreatureDataId;
    request.MilestoneLevelOffset = offset;
    SendCheat(request).Forget();
  });
}

void ListLevels(DebugMenu& menu, const SpeciesChoice& choice) {
  constexpr int64_t ALL = 100;  // the server stops at what there is
  const Ptr<Creature> known = choice.Known();
  const int64_t level = known ? known->Level : 0, prestige = known ? known->CreaturePrestigeLevel : 0,
                milestone = known ? known->MilestoneLevel : 0;
  const int64_t highest = std::ssize(choice.Species()->Rarity()->LabEvolutionTable);
  menu.Number("Level", level, [choice](int64_t wanted) { SetLevel(choice, wanted); }, {-5, -1, 1, 5});
  menu.Buttons({{"Lowest level", [choice] { SetLevel(choice, 1); }},
                {"Highest level", [choice, highest] { SetLevel(choice, highest); }}});
  menu.Number("Prestige", prestige,
              [choice, prestige](int64_t wanted) { MovePrestige(choice, wanted - prestige); });
  menu.Buttons({{"No prestige", [choice] { MovePrestige(choice, -ALL); }},
                {"All prestige", [choice] { MovePrestige(choice, ALL); }}});
  menu.Number("Milestone", milestone,
              [choice, milestone](int64_t wanted) { MoveMilestone(choice, wanted - milestone); });
  menu.Buttons({{"No milestones", [choice] { MoveMilestone(choice, -ALL); }},
                {"All milestones", [choice] { MoveMilestone(choice, ALL); }}});
}

// --- DNA

Ptr<CreatureDNAResource> DnaOf(const SpeciesChoice& choice) {
  const auto species = choice.Species();
  return species ? species->DnaResourceData.GetNoWarning() : nullptr;
}

void SetDna(const SpeciesChoice& choice, int64_t amount) {
  const auto dna = DnaOf(choice);
  if (!dna)
    return Refuse("No resource associated with creature: " + Localize(choice.Species()->LocalizedKeyName));
  ChangeResources({{dna, std::clamp<int64_t>(amount, 0, dna->GetInventoryMax()) - HeldOf(*dna)}});
}

void ListDna(DebugMenu& menu, const SpeciesChoice& choice) {
  const auto dna = DnaOf(choice);
  menu.Number("DNA", dna ? HeldOf(*dna) : 0, [choice](int64_t amount) { SetDna(choice, amount); },
              {-100, 100, 1000});
  menu.Buttons({{"No DNA", [choice] { SetDna(choice, 0); }},
                {"Most DNA", [choice] { SetDna(choice, std::numeric_limits<int64_t>::max()); }}});
}

// --- Whether the player has it

std::string StateOf(const SpeciesChoice& choice) {
  return choice.Owned() ? "Owned" : choice.Known() ? "Discovered" : "Undiscovered";
}

void Discover(const SpeciesChoice& choice) {
  if (choice.Known()) return Refuse("Cant discover, Creature is already discovered use Remove Debug first");
  DebugDiscoverCreature_Request request;
  request.DiscoverList = {choice.Guid};
  SendCheat(request).Forget();
}

void Undiscover(const SpeciesChoice& choice) {
  if (choice.Owned()) return Refuse("Creature is unlocked, use Remove creature first");
  DebugDiscoverCreature_Request request;
  request.UndiscoverList = {choice.Guid};
  SendCheat(request).Forget();
}

// Why the species can't be unlocked; empty when it can.
std::string WhatHindersUnlocking(const SpeciesChoice& choice, bool bypassCheck) {
  if (choice.Owned()) return "Cant unlock, Creature is already unlocked use Remove creature first";
  if (bypassCheck) return "";
  if (!choice.Known()) return "Cant unlock, Creature is not discovered use Discover creature first";
  const auto dna = DnaOf(choice);
  const int64_t needed = choice.Species()->Rarity()->UnlockDnaAmount, held = dna ? HeldOf(*dna) : 0;
  if (held >= needed) return "";
  return "Cant unlock, require '" + std::to_string(needed) +
         "' DNA to unlock the creature and you currently have '" + std::to_string(held) + "'";
}

void Unlock(const SpeciesChoice& choice, bool bypassCheck) {
  if (const std::string reason = WhatHindersUnlocking(choice, bypassCheck); !reason.empty())
    return Refuse(reason);
  UnlockCreature_Request request;
  request.CreatureUID = choice.Guid;
  request.BypassChecks = bypassCheck;
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  SendCheat(request).WhenDone(&ShowCreaturesAnew);
}

void Remove(const std::vector<std::string>& species) {
  if (species.empty()) return Refuse("ERROR, Creature is Locked");
  DebugRemoveCreature_Request request;
  request.CreatureList = species;
  SendCheat(request).Forget();
}

void ListMembership(DebugMenu& menu, const SpeciesChoice& choice) {
  menu.Buttons({{"Discover", [choice] { Discover(choice); }},
                {"Undiscover", [choice] { Undiscover(choice); }},
                {"Unlock", [choice] { Unlock(choice, false); }}});
  menu.Buttons({{"Unlock for free", [choice] { Unlock(choice, true); }},
                {"Remove", [choice] {
                   Remove(choice.Known() ? std::vector{choice.Guid} : std::vector<std::string>());
                 }}});
}

// --- Where it can be looked at

void OpenSheet(const SpeciesChoice& choice) {
  const auto species = choice.Species();
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::CharacterSheet);
  const std::string scene = CharacterSheetUtil::GetSceneNameByCreature(*species);
  GameStateController& states = GameStateController::Instance();
  if (states.IsInCurrentState(GameState::CharacterSheet)) {
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(CharacterSheetParameters::SPECIES, species);
    parameters->addParam(CharacterSheetParameters::SCENE, scene);
    states.ReloadState(parameters);
  } else {
    GameStateController::GoToCharacterSheet(species, scene);
  }
  EventDelegate::FireCloseDebugMenu();
}

void OpenViewer() {
  EventDelegate::FireCloseDebugMenu();
  GameStateController::GoToCreatureViewer();
}

// --- All playable species

std::vector<std::string> AllSpecies() {
  std::vector<std::string> all;
  for (const DebugOption& option : SpeciesChoice().Options()) all.push_back(option.Key);
  return all;
}

void ChangeAllDna(int64_t (*change)(const CreatureDNAResource& dna)) {
  std::vector<ResourceChange> changes;
  for (const std::string& species : AllSpecies()) {
    if (const auto dna = DnaOf({species})) changes.push_back({dna, change(*dna)});
  }
  ChangeResources(changes);
}
void TakeAllDna() {
  ChangeAllDna([](const CreatureDNAResource& dna) { return -HeldOf(dna); });
}
void FillAllDna() {
  ChangeAllDna([](const CreatureDNAResource& dna) { return dna.GetInventoryMax() - HeldOf(dna); });
}

void DiscoverAll() {
  DebugDiscoverCreature_Request request;
  request.DiscoverList = AllSpecies();
  SendCheat(request).Forget();
}
void UndiscoverAll() {
  DebugDiscoverCreature_Request request;
  request.UndiscoverList = AllSpecies();
  SendCheat(request).Forget();
}
void UnlockAll() {
  DebugUnlockCreature_Request request;
  request.UnlockList = AllSpecies();
  SendCheat(request).Forget();
}
void RemoveAll() {
  TakeAllDna();
  std::vector<std::string> all;
  for (const auto& creature : PlayerSave::Instance().AllCreatures()) all.push_back(creature->CreatureDataId);
  Remove(all);
}

void ListAll(DebugMenu& menu) {
  menu.Heading("All creatures");
  menu.Buttons({{"Discover all", &DiscoverAll}, {"Undiscover all", &UndiscoverAll}});
  menu.Buttons({{"Unlock all", &UnlockAll}, {"Remove all", &RemoveAll}});
  menu.Buttons({{"No DNA at all", &TakeAllDna}, {"Most DNA of all", &FillAllDna}});
}

// --- How the collection is shown

void Sort(size_t place) {
  RosterGlobalState::Instance().Sorting = RosterSortingType(place);
  EventDelegate::FireReloadRosterEvent();
}

void SwitchReleaseDates(bool areOff) {
  DebugBypassCreatureReleaseDate_Request request;
  request.BypassCreatureReleaseDate = areOff;
  SendCheat(request).Forget();
}

void ForgetAugmentedReality() {
  PlayerTriedAR_Request request;
  request.PlayerTriedAR = false;
  SendCheat(request).Forget();
}

void ListCollection(DebugMenu& menu) {
  menu.Heading("Collection");
  menu.Choice("Sorted by",
              {"Default", "Name", "Rarity", "DnaAmount", "Level", "Speed", "Health", "Attack", "Class",
               "TimeActive", "None"},
              size_t(RosterGlobalState::Instance().Sorting), &Sort);
  menu.Buttons(
      {{"Random bookmarks", [] { PlayerSave::Instance().AssignRandomBookmarksToDiscoveredCreatures(); }},
       {"No bookmarks", [] { PlayerSave::Instance().CleanAllBookmarks(); }}});
  menu.Switch("Bypass Release Date", RunningGame::Current().AreReleaseDatesSwitchedOff(),
              &SwitchReleaseDates);
  menu.Button("Player has not tried AR", &ForgetAugmentedReality);
}

struct Roster {
  SpeciesChoice Choice;
  AbilityIcons Icons;
};

}  // namespace

void ShowRosterMenu(DebugMenu& menu) {
  Roster& roster = menu.Keep<Roster>();
  SpeciesChoice& choice = roster.Choice;
  choice.List(menu);
  menu.Switch("Developers' names", choice.ShowsDevNames,
              [&choice](bool isOn) { choice.ShowsDevNames = isOn; });
  if (choice.Species()) {
    menu.Value("State", StateOf(choice));
    ListMembership(menu, choice);
    ListLevels(menu, choice);
    ListDna(menu, choice);
    menu.Buttons({{"Open its sheet", [choice] { OpenSheet(choice); }}, {"Creature viewer", &OpenViewer}});
    roster.Icons.List(menu, choice.Species());
  }
  ListAll(menu);
  ListCollection(menu);
}

}  // namespace Zal
