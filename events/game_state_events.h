// Where the player is: game states, their scenes, the main menu, and the way back.
#pragma once
#include "battle/forward.h"
#include "core/forward.h"
#include "data/framework/forward.h"
#include "events/event.h"
#include "events/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- From one game state to the next
using GameStateChangeTriggeredHandler = Handler<GameState, GameState>;
extern Event<GameStateChangeTriggeredHandler> GameStateChangeTriggeredEvent;
inline void GameStateChangeTriggered(GameState oldState, GameState newState) {
  GameStateChangeTriggeredEvent.Raise(oldState, newState);
}

using MainMenuEnteredHandler = Handler<>;
extern Event<MainMenuEnteredHandler> MainMenuEntered;
inline void OnMainMenuEntered() { MainMenuEntered.Raise(); }

using ArenaUnlockedHandler = Handler<>;
extern Event<ArenaUnlockedHandler> ArenaUnlocked;
inline void OnArenaUnlocked() { ArenaUnlocked.Raise(); }

using SetNeedToSortRosterHandler = Handler<>;
extern Event<SetNeedToSortRosterHandler> SetNeedToSortRoster;
inline void FireSetNeedToSortRoster() { SetNeedToSortRoster.Raise(); }

using GoBackToRecipeCreatureHandler = Handler<>;
extern Event<GoBackToRecipeCreatureHandler> GoBackToRecipeCreature;
inline void FireOpenRecipeCreatureCharacterSheet() { GoBackToRecipeCreature.Raise(); }

// --- Scenes and the content that they need
using LoadBattleAssetsHandler =
    Handler<const std::vector<AssetIdentifier>&, const std::function<void(bool)>&>;
extern Event<LoadBattleAssetsHandler> LoadBattleAssets;
inline void FireLoadBattleAssets(const std::vector<AssetIdentifier>& assets,
                                 const std::function<void(bool)>& whenDone) {
  LoadBattleAssets.Raise(assets, whenDone);
}

using UnloadUnnecessaryBundleHandler = Handler<const std::vector<Ptr<UnitDescriptor>>&>;
extern Event<UnloadUnnecessaryBundleHandler> UnloadUnnecessaryBundle;
inline void FireUnloadUnnecessaryBundle(const std::vector<Ptr<UnitDescriptor>>& unitsToKeep) {
  UnloadUnnecessaryBundle.Raise(unitsToKeep);
}

using NodeMapLoadingStartedHandler = Handler<bool>;
extern Event<NodeMapLoadingStartedHandler> NodeMapLoadingStartedEvent;
inline void FireNodeMapLoadingStartedEvent(bool reloadingScene) {
  NodeMapLoadingStartedEvent.Raise(reloadingScene);
}

using NodeMapLoadingEndedHandler = Handler<>;
extern Event<NodeMapLoadingEndedHandler> NodeMapLoadingEndedEvent;
inline void FireNodeMapLoadingEndedEvent() { NodeMapLoadingEndedEvent.Raise(); }

using CharacterSheetLoadingEndedHandler = Handler<>;
extern Event<CharacterSheetLoadingEndedHandler> CharacterSheetLoadingEndedEvent;
inline void FireCharacterSheetLoadingEndedEvent() { CharacterSheetLoadingEndedEvent.Raise(); }

using DroneDoneLoadingHandler = Handler<const Ptr<Parameters>&>;
extern Event<DroneDoneLoadingHandler> DroneDoneLoading;
inline void OnDroneDoneLoading(const Ptr<Parameters>& parameters) { DroneDoneLoading.Raise(parameters); }

using IotDroneDoneLoadingHandler = Handler<const Ptr<Parameters>&>;
extern Event<IotDroneDoneLoadingHandler> IotDroneDoneLoading;
inline void OnIotDroneDoneLoading(const Ptr<Parameters>& parameters) {
  IotDroneDoneLoading.Raise(parameters);
}

using IsleOfTrialsSceneLoadedHandler = Handler<>;
extern Event<IsleOfTrialsSceneLoadedHandler> IsleOfTrialsSceneLoadedEvent;
inline void FireIsleOfTrialsSceneLoadedEvent() { IsleOfTrialsSceneLoadedEvent.Raise(); }

using SanctuaryLoadingHandler = Handler<const Ptr<Parameters>&>;
extern Event<SanctuaryLoadingHandler> SanctuaryLoading;
inline void OnSanctuaryLoading(const Ptr<Parameters>& parameters) { SanctuaryLoading.Raise(parameters); }

// --- The scenes of the main menu
// The entry point says, for analytics, what brought the player there.
using SceneSelectionHandler = Handler<MainMenuScene, bool, const std::string&>;
extern Event<SceneSelectionHandler> SceneSelected;
inline void OnSceneSelected(MainMenuScene scene, bool switched, const std::string& entryPointName) {
  SceneSelected.Raise(scene, switched, entryPointName);
}

using SceneSelectionDelayedHandler = Handler<MainMenuScene, bool, const std::string&>;
extern Event<SceneSelectionDelayedHandler> SceneSelectedDelayed;
inline void OnSceneSelectedDelayed(MainMenuScene scene, bool switched, const std::string& entryPointName) {
  SceneSelectedDelayed.Raise(scene, switched, entryPointName);
}

using FireOpenMainMenuHandler = Handler<MainMenuScene, const std::string&>;
extern Event<FireOpenMainMenuHandler> OpenMainMenuEvent;
inline void FireOpenMainMenu(MainMenuScene scene, const std::string& entryPointName) {
  OpenMainMenuEvent.Raise(scene, entryPointName);
}

using LowMemorySceneInitializedHandler = Handler<>;
extern Event<LowMemorySceneInitializedHandler> LowMemorySceneInitialized;
inline void OnLowMemorySceneInitialized() { LowMemorySceneInitialized.Raise(); }

using RadarRefocusedHandler = Handler<>;
extern Event<RadarRefocusedHandler> OnRadarRefocusedAndOld;
inline void FireRadarRefocusedAndOld() { OnRadarRefocusedAndOld.Raise(); }

// --- The back button, as the event of whoever it closes
using BackButtonPressedHandler = Handler<>;
extern Event<BackButtonPressedHandler> BackButtonPressedEvent;
inline void FireBackButtonPressedEvent() { BackButtonPressedEvent.Raise(); }

using ArBackButtonPressedHandler = Handler<>;
extern Event<ArBackButtonPressedHandler> ArBackButtonPressedEvent;
inline void FireArBackButtonPressedEvent() { ArBackButtonPressedEvent.Raise(); }

using BattleMenuBackButtonPressedHandler = Handler<>;
extern Event<BattleMenuBackButtonPressedHandler> BattleMenuBackButtonPressedEvent;
inline void FireBattleMenuBackButtonPressedEvent() { BattleMenuBackButtonPressedEvent.Raise(); }

using GuildBackButtonPressedHandler = Handler<>;
extern Event<GuildBackButtonPressedHandler> GuildBackButtonPressedEvent;
inline void FireGuildBackButtonPressedEvent() { GuildBackButtonPressedEvent.Raise(); }

using RosterBackButtonPressedHandler = Handler<>;
extern Event<RosterBackButtonPressedHandler> RosterBackButtonPressedEvent;
inline void FireRosterBackButtonPressedEvent() { RosterBackButtonPressedEvent.Raise(); }

using CloseCardSelectionHandler = Handler<>;
extern Event<CloseCardSelectionHandler> CloseCardSelection;
inline void FireCloseCardSelection() { CloseCardSelection.Raise(); }

// --- Leaving the game
using ExitGameDirectlyHandler = Handler<>;
extern Event<ExitGameDirectlyHandler> ExitGameDirectly;
inline void FireExitGameDirectly() { ExitGameDirectly.Raise(); }

using LastChanceBeforeExitGameHandler = Handler<>;
extern Event<LastChanceBeforeExitGameHandler> LastChanceBeforeExitGame;
inline void FireLastChanceBeforeExitGame() { LastChanceBeforeExitGame.Raise(); }

// --- The steps between the loading screen and the open main menu
using AllRewardCollectedDelegate = Handler<>;
extern Event<AllRewardCollectedDelegate> AllRewardsCollected;
inline void FireAllRewardsCollected() { AllRewardsCollected.Raise(); }

using ShowBattleRecapScreenHandle = Handler<>;
extern Event<ShowBattleRecapScreenHandle> ShowBattleRecapScreen;
inline void FireShowBattleRecapScreen() { ShowBattleRecapScreen.Raise(); }

using TriggerArenaUnlockFlowHandler = Handler<>;
extern Event<TriggerArenaUnlockFlowHandler> TriggerArenaUnlockFlow;
inline void FireTriggerArenaUnlockFlow() { TriggerArenaUnlockFlow.Raise(); }

using ChangeScreenSequenceStateHandler = Handler<SequencedScreen, SequencedScreenState>;
extern Event<ChangeScreenSequenceStateHandler> ChangeScreenSequenceState;
inline void FireChangeScreenSequenceState(SequencedScreen screen, SequencedScreenState state) {
  ChangeScreenSequenceState.Raise(screen, state);
}

}  // namespace Zal::EventDelegate
