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
// As an inline variable, this event is one object for all files that include the header. Being
// constinit, it has its starting state before any dynamic initialiser runs, so code that runs
// during start-up can't meet it half built. The other events of this header are declared in the
// same way.
inline constinit Event<GameStateChangeTriggeredHandler> GameStateChangeTriggeredEvent;
// Both values have the same type, so the compiler doesn't notice a swap. Going from the main menu
// into a battle is GameStateChangeTriggered(GameState::MainMenu, GameState::Battle), which hands
// the listeners the old state, 2, and then the new one, 6.
inline void GameStateChangeTriggered(GameState oldState, GameState newState) {
  GameStateChangeTriggeredEvent.Raise(oldState, newState);
}

using MainMenuEnteredHandler = Handler<>;
inline constinit Event<MainMenuEnteredHandler> MainMenuEntered;
inline void OnMainMenuEntered() { MainMenuEntered.Raise(); }

using ArenaUnlockedHandler = Handler<>;
inline constinit Event<ArenaUnlockedHandler> ArenaUnlocked;
inline void OnArenaUnlocked() { ArenaUnlocked.Raise(); }

using SetNeedToSortRosterHandler = Handler<>;
inline constinit Event<SetNeedToSortRosterHandler> SetNeedToSortRoster;
inline void FireSetNeedToSortRoster() { SetNeedToSortRoster.Raise(); }

using GoBackToRecipeCreatureHandler = Handler<>;
// The names of this event and of its function differ: to hear what
// FireOpenRecipeCreatureCharacterSheet announces, subscribe to GoBackToRecipeCreature.
inline constinit Event<GoBackToRecipeCreatureHandler> GoBackToRecipeCreature;
inline void FireOpenRecipeCreatureCharacterSheet() { GoBackToRecipeCreature.Raise(); }

// --- Scenes and the content that they need
using LoadBattleAssetsHandler =
    Handler<const std::vector<AssetIdentifier>&, const std::function<void(bool)>&>;
// Both arguments are references to what the caller holds. A lambda given as the callback lives in
// a temporary std::function that ends with the call, so a handler that finishes its loading later
// has to keep copies of the callback and of the list.
inline constinit Event<LoadBattleAssetsHandler> LoadBattleAssets;
// The function hands whenDone on and doesn't call it. Calling it is up to the handlers: if none is
// subscribed, nobody reports back, and if several are, it may be called more than once.
inline void FireLoadBattleAssets(const std::vector<AssetIdentifier>& assets,
                                 const std::function<void(bool)>& whenDone) {
  LoadBattleAssets.Raise(assets, whenDone);
}

using UnloadUnnecessaryBundleHandler = Handler<const std::vector<Ptr<UnitDescriptor>>&>;
inline constinit Event<UnloadUnnecessaryBundleHandler> UnloadUnnecessaryBundle;
// The list holds the units that stay, not those that go, so forgetting one here puts its content
// at risk.
inline void FireUnloadUnnecessaryBundle(const std::vector<Ptr<UnitDescriptor>>& unitsToKeep) {
  UnloadUnnecessaryBundle.Raise(unitsToKeep);
}

using NodeMapLoadingStartedHandler = Handler<bool>;
// The flag comes with the start alone. A listener that must know at the end whether the scene was
// reloaded has to remember it from here, since NodeMapLoadingEndedEvent carries nothing.
inline constinit Event<NodeMapLoadingStartedHandler> NodeMapLoadingStartedEvent;
inline void FireNodeMapLoadingStartedEvent(bool reloadingScene) {
  NodeMapLoadingStartedEvent.Raise(reloadingScene);
}

using NodeMapLoadingEndedHandler = Handler<>;
inline constinit Event<NodeMapLoadingEndedHandler> NodeMapLoadingEndedEvent;
inline void FireNodeMapLoadingEndedEvent() { NodeMapLoadingEndedEvent.Raise(); }

using CharacterSheetLoadingEndedHandler = Handler<>;
inline constinit Event<CharacterSheetLoadingEndedHandler> CharacterSheetLoadingEndedEvent;
inline void FireCharacterSheetLoadingEndedEvent() { CharacterSheetLoadingEndedEvent.Raise(); }

using DroneDoneLoadingHandler = Handler<const Ptr<Parameters>&>;
// IotDroneDoneLoading has the same signature but its own listeners, so whoever serves both kinds
// of drone subscribes to both. A handler that needs the parameters after the call keeps its own
// Ptr, not the reference.
inline constinit Event<DroneDoneLoadingHandler> DroneDoneLoading;
inline void OnDroneDoneLoading(const Ptr<Parameters>& parameters) { DroneDoneLoading.Raise(parameters); }

using IotDroneDoneLoadingHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<IotDroneDoneLoadingHandler> IotDroneDoneLoading;
inline void OnIotDroneDoneLoading(const Ptr<Parameters>& parameters) {
  IotDroneDoneLoading.Raise(parameters);
}

using IsleOfTrialsSceneLoadedHandler = Handler<>;
// No argument tells IsleOfTrial from IsleOfTrialHard, so a listener that treats them differently
// has to learn the game state elsewhere.
inline constinit Event<IsleOfTrialsSceneLoadedHandler> IsleOfTrialsSceneLoadedEvent;
inline void FireIsleOfTrialsSceneLoadedEvent() { IsleOfTrialsSceneLoadedEvent.Raise(); }

// --- The scenes of the main menu
// The entry point says what brought the player there: analytics hears it, and some pages open by it what he wants.
using SceneSelectionHandler = Handler<MainMenuScene, bool, const std::string&>;
inline constinit Event<SceneSelectionHandler> SceneSelected;
inline void OnSceneSelected(MainMenuScene scene, bool switched, const std::string& entryPointName) {
  SceneSelected.Raise(scene, switched, entryPointName);
}

using SceneSelectionDelayedHandler = Handler<MainMenuScene, bool, const std::string&>;
inline constinit Event<SceneSelectionDelayedHandler> SceneSelectedDelayed;
// There is no timer in here: it raises its event straight away, as OnSceneSelected does. The two
// events have equal arguments but separate listeners, and raising one doesn't raise the other.
inline void OnSceneSelectedDelayed(MainMenuScene scene, bool switched, const std::string& entryPointName) {
  SceneSelectedDelayed.Raise(scene, switched, entryPointName);
}

using FireOpenMainMenuHandler = Handler<MainMenuScene, const std::string&>;
inline constinit Event<FireOpenMainMenuHandler> OpenMainMenuEvent;
// This doesn't raise SceneSelected, and it has no switched flag to pass on. Listeners of the
// selection hear of it when somebody calls OnSceneSelected as well.
inline void FireOpenMainMenu(MainMenuScene scene, const std::string& entryPointName) {
  OpenMainMenuEvent.Raise(scene, entryPointName);
}

using LowMemorySceneInitializedHandler = Handler<>;
inline constinit Event<LowMemorySceneInitializedHandler> LowMemorySceneInitialized;
inline void OnLowMemorySceneInitialized() { LowMemorySceneInitialized.Raise(); }

using RadarRefocusedHandler = Handler<>;
// Here the prefix On belongs to the event, while in OnSceneSelected it belongs to the function
// that raises. Mixing the two up gives an error at compile time, not a silent one.
inline constinit Event<RadarRefocusedHandler> OnRadarRefocusedAndOld;
inline void FireRadarRefocusedAndOld() { OnRadarRefocusedAndOld.Raise(); }

// --- The back button, as the event of whoever it closes
using BackButtonPressedHandler = Handler<>;
// The back button events of this section are independent. A press raised through one doesn't reach
// the listeners of another, so the raiser has to know which screen is to close.
inline constinit Event<BackButtonPressedHandler> BackButtonPressedEvent;
inline void FireBackButtonPressedEvent() { BackButtonPressedEvent.Raise(); }

using ArBackButtonPressedHandler = Handler<>;
inline constinit Event<ArBackButtonPressedHandler> ArBackButtonPressedEvent;
inline void FireArBackButtonPressedEvent() { ArBackButtonPressedEvent.Raise(); }

using BattleMenuBackButtonPressedHandler = Handler<>;
inline constinit Event<BattleMenuBackButtonPressedHandler> BattleMenuBackButtonPressedEvent;
inline void FireBattleMenuBackButtonPressedEvent() { BattleMenuBackButtonPressedEvent.Raise(); }

using CloseCardSelectionHandler = Handler<>;
inline constinit Event<CloseCardSelectionHandler> CloseCardSelection;
inline void FireCloseCardSelection() { CloseCardSelection.Raise(); }

// --- Leaving the game
using ExitGameDirectlyHandler = Handler<>;
// Raising this doesn't raise LastChanceBeforeExitGame. Where its listeners must still do their
// work before the game ends, that event has to be raised first.
inline constinit Event<ExitGameDirectlyHandler> ExitGameDirectly;
inline void FireExitGameDirectly() { ExitGameDirectly.Raise(); }

using LastChanceBeforeExitGameHandler = Handler<>;
inline constinit Event<LastChanceBeforeExitGameHandler> LastChanceBeforeExitGame;
inline void FireLastChanceBeforeExitGame() { LastChanceBeforeExitGame.Raise(); }

// --- The steps between the loading screen and the open main menu
using AllRewardCollectedDelegate = Handler<>;
// The order of these steps isn't enforced here. It rests on who raises which event when, so a step
// that is left out can leave the listeners of a later one waiting.
inline constinit Event<AllRewardCollectedDelegate> AllRewardsCollected;
inline void FireAllRewardsCollected() { AllRewardsCollected.Raise(); }

using ShowBattleRecapScreenHandle = Handler<>;
inline constinit Event<ShowBattleRecapScreenHandle> ShowBattleRecapScreen;
inline void FireShowBattleRecapScreen() { ShowBattleRecapScreen.Raise(); }

using TriggerArenaUnlockFlowHandler = Handler<>;
inline constinit Event<TriggerArenaUnlockFlowHandler> TriggerArenaUnlockFlow;
inline void FireTriggerArenaUnlockFlow() { TriggerArenaUnlockFlow.Raise(); }

using ChangeScreenSequenceStateHandler = Handler<SequencedScreen, SequencedScreenState>;
// One event serves all sequenced screens, so a listener first compares the screen with its own and
// then looks at the state.
inline constinit Event<ChangeScreenSequenceStateHandler> ChangeScreenSequenceState;
inline void FireChangeScreenSequenceState(SequencedScreen screen, SequencedScreenState state) {
  ChangeScreenSequenceState.Raise(screen, state);
}

}  // namespace Zal::EventDelegate
