// The developers' menus, and what they change in the running game.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "devtools/forward.h"
#include "engine/scene/forward.h"
#include "events/event.h"
#include "map/forward.h"

namespace Zal::EventDelegate {

// --- The menus themselves
using OpenDebugMenuHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<OpenDebugMenuHandler> OpenDebugMenu;
inline void FireOpenDebugMenu(const Ptr<Parameters>& parameters) { OpenDebugMenu.Raise(parameters); }

using CloseDebugMenuHandler = Handler<>;
inline constinit Event<CloseDebugMenuHandler> CloseDebugMenu;
inline void FireCloseDebugMenu() { CloseDebugMenu.Raise(); }

using ClickCloseDebugMenuHandler = Handler<>;
inline constinit Event<ClickCloseDebugMenuHandler> ClickCloseDebugMenu;
inline void FireClickCloseDebugMenu() { ClickCloseDebugMenu.Raise(); }

using BackDebugMenuHandler = Handler<>;
inline constinit Event<BackDebugMenuHandler> BackDebugMenu;
inline void FireBackDebugMenu() { BackDebugMenu.Raise(); }

// A switch of a menu was turned: the one with this label.
using ToggleValueChangedHandler = Handler<const std::string&, bool>;
inline constinit Event<ToggleValueChangedHandler> ToggleValueChanged;
inline void FireToggleValueChanged(const std::string& label, bool isOn) {
  ToggleValueChanged.Raise(label, isOn);
}

using DelDebugMenuButtonHandler = Handler<Engine::SceneObject&>;
inline constinit Event<DelDebugMenuButtonHandler> DelDebugMenuButton;
inline void FireDelDebugMenuButton(Engine::SceneObject& button) { DelDebugMenuButton.Raise(button); }

using DebugMenuButtonsVisibilityToggledHandler = Handler<bool>;
inline constinit Event<DebugMenuButtonsVisibilityToggledHandler> DebugMenuButtonsVisibilityToggledEvent;
inline void FireToggleDebugMenuButtonsVisibility(bool areButtonsVisible) {
  DebugMenuButtonsVisibilityToggledEvent.Raise(areButtonsVisible);
}

using DebugToggleUiHandler = Handler<UiDebugId, bool>;
inline constinit Event<DebugToggleUiHandler> DebugToggleUi;
inline void FireDebugToggleUi(UiDebugId uiId, bool isOn) { DebugToggleUi.Raise(uiId, isOn); }

// --- Battles: texts over units, and choices taken back
using StateDebugTextForUnitHandler = Handler<bool>;
inline constinit Event<StateDebugTextForUnitHandler> StateDebugTextForUnit;
inline void OnStateDebugTextForUnit(bool isVisible) { StateDebugTextForUnit.Raise(isVisible); }

using ExtraDebugTextForUnitHandler = Handler<bool>;
inline constinit Event<ExtraDebugTextForUnitHandler> ExtraDebugTextForUnit;
inline void OnExtraDebugTextForUnit(bool isVisible) { ExtraDebugTextForUnit.Raise(isVisible); }

using SpeedFactorTextForBattleHandler = Handler<bool>;
inline constinit Event<SpeedFactorTextForBattleHandler> SpeedFactorTextForBattle;
inline void OnSpeedFactorTextForBattle(bool isVisible) { SpeedFactorTextForBattle.Raise(isVisible); }

using OnPlayerChoiceCanceledHandler = Handler<int64_t>;
inline constinit Event<OnPlayerChoiceCanceledHandler> OnPlayerChoiceCanceled;
inline void FireOnPlayerChoiceCanceled(int64_t playerSeatId) { OnPlayerChoiceCanceled.Raise(playerSeatId); }

// A search for an opponent goes on, with the scores that it allows, and the player's own.
using LocalMatchmakingScoreDebugHandler = Handler<const std::string&, int64_t, int64_t, int64_t>;
inline constinit Event<LocalMatchmakingScoreDebugHandler> LocalMatchmakingScoreDebug;
inline void FireLocalMatchmakingScoreDebug(const std::string& bracket, int64_t min, int64_t max,
                                           int64_t self) {
  LocalMatchmakingScoreDebug.Raise(bracket, min, max, self);
}

// --- The map
using ToggleSpawnPointDisplayDebugCheatHandler = Handler<bool>;
inline constinit Event<ToggleSpawnPointDisplayDebugCheatHandler> ToggleSpawnPointDisplayDebugCheat;
inline void OnToggleSpawnPointDisplayDebugCheat(bool isOn) { ToggleSpawnPointDisplayDebugCheat.Raise(isOn); }

using TogglePlayableLocationDebugCheatHandler = Handler<bool>;
inline constinit Event<TogglePlayableLocationDebugCheatHandler> TogglePlayableLocationDebugCheat;
inline void OnTogglePlayableLocationDebugCheat(bool isOn) { TogglePlayableLocationDebugCheat.Raise(isOn); }

using ToggleOddsDebugCheatHandler = Handler<bool>;
inline constinit Event<ToggleOddsDebugCheatHandler> ToggleOddsDebugCheat;
inline void OnToggleOddsDebugCheat(bool isOn) { ToggleOddsDebugCheat.Raise(isOn); }

using ForceDinoSpawnCheatHandler = Handler<>;
inline constinit Event<ForceDinoSpawnCheatHandler> ForceDinoSpawnDebugCheat;
inline void OnForceDinoSpawnDebugCheat() { ForceDinoSpawnDebugCheat.Raise(); }

using ForceSpawnCreatureHandler = Handler<const std::string&>;
inline constinit Event<ForceSpawnCreatureHandler> ForceSpawnCreatureEvent;
inline void FireForceSpawnCreatureEvent(const std::string& assetGuid) {
  ForceSpawnCreatureEvent.Raise(assetGuid);
}

// The menu edits this place where creatures show up.
using DisplayEditSpawnInfoHandler = Handler<Engine::SceneObject&>;
inline constinit Event<DisplayEditSpawnInfoHandler> DisplayEditSpawnInfoEvent;
inline void FireDisplayEditSpawnInfoEvent(Engine::SceneObject& place) {
  DisplayEditSpawnInfoEvent.Raise(place);
}

// The device is there now.
using TeleportHandler = Handler<const OrvLatLng&>;
inline constinit Event<TeleportHandler> TeleportEvent;
inline void FireTeleport(const OrvLatLng& place) { TeleportEvent.Raise(place); }

using InitDebugCircleRulerHandler = Handler<Engine::SceneObject&>;
inline constinit Event<InitDebugCircleRulerHandler> InitDebugCircleRulerEvent;
inline void FireInitDebugCircleRulerEvent(Engine::SceneObject& circle) {
  InitDebugCircleRulerEvent.Raise(circle);
}

using ToggleActiveDebugCircleRulerHandler = Handler<float>;
inline constinit Event<ToggleActiveDebugCircleRulerHandler> ToggleActiveDebugCircleRulerEvent;
inline void FireToggleActiveDebugCircleRulerEvent(float value) {
  ToggleActiveDebugCircleRulerEvent.Raise(value);
}

using ChangeSizeDebugCircleRulerHandler = Handler<float>;
inline constinit Event<ChangeSizeDebugCircleRulerHandler> ChangeSizeDebugCircleRulerEvent;
inline void FireChangeSizeDebugCircleRulerEvent(float value) { ChangeSizeDebugCircleRulerEvent.Raise(value); }

// --- The drone
// A new battery, which lasts so many seconds, and longer for members.
using BatteryCheatHandler = Handler<int32_t, int32_t>;
inline constinit Event<BatteryCheatHandler> batteryCheat;
inline void OnBatteryCheat(int32_t value, int32_t vipBatteryExtraLife) {
  batteryCheat.Raise(value, vipBatteryExtraLife);
}

using DnaCapCheathandler = Handler<int32_t>;
inline constinit Event<DnaCapCheathandler> DnaCapCheat;
inline void OnDnaCapCheat(int32_t value) { DnaCapCheat.Raise(value); }

using IotDroneWinCheatHandler = Handler<int32_t, int32_t, int32_t, int32_t, int32_t>;
inline constinit Event<IotDroneWinCheatHandler> IotDroneWinCheat;
inline void OnIotDroneWinCheat(int32_t dnaAmount, int32_t dartsUsed, int32_t hitCount, int32_t directHits,
                               int32_t consecutiveCenterHits) {
  IotDroneWinCheat.Raise(dnaAmount, dartsUsed, hitCount, directHits, consecutiveCenterHits);
}

// --- Other players, and the store
using ChangeDebugLocalTimeForWeeklyRequestHandler = Handler<>;
inline constinit Event<ChangeDebugLocalTimeForWeeklyRequestHandler> ChangeDebugLocalTimeForWeeklyRequest;
inline void FireChangeDebugLocalTimeForWeeklyRequest() { ChangeDebugLocalTimeForWeeklyRequest.Raise(); }

using DebugFillGuildMembersHandler = Handler<>;
inline constinit Event<DebugFillGuildMembersHandler> DebugFillGuildMembersEvent;
inline void FireDebugFillGuildMembersEvent() { DebugFillGuildMembersEvent.Raise(); }

using OnResetTimerPurchaseLimitHandler = Handler<>;
inline constinit Event<OnResetTimerPurchaseLimitHandler> OnResetTimerPurchaseLimit;
inline void FireResetTimerPurchaseLimit() { OnResetTimerPurchaseLimit.Raise(); }

// --- Everything else
using DebugRefreshCharacterSheetHandler = Handler<>;
inline constinit Event<DebugRefreshCharacterSheetHandler> DebugRefreshCharacterSheet;
inline void OnDebugRefreshCharacterSheet() { DebugRefreshCharacterSheet.Raise(); }

}  // namespace Zal::EventDelegate
