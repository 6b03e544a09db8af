// Settings, privacy, the account's panel and the support desk.
#pragma once
#include "commands/forward.h"
#include "core/forward.h"
#include "data/records/forward.h"
#include "events/event.h"
#include "social/forward.h"
#include "ui/forward.h"

namespace Zal::EventDelegate {

// --- Switches of the settings tab
using SoundSettingChangedHandler = Handler<>;
// Being inline, this is one object shared by all source files that include the header. Being
// constinit, it is set up before any static constructor runs, so start-up code elsewhere can use
// it; the build stops if Event can no longer be constant-initialised.
inline constinit Event<SoundSettingChangedHandler> SoundSettingChanged;
// The signal carries no value, so a listener has to read the current setting itself. Store the new
// value before the call, or it reads the old one.
inline void FireSoundSettingChanged() { SoundSettingChanged.Raise(); }

using MusicSettingChangedHandler = Handler<>;
inline constinit Event<MusicSettingChangedHandler> MusicSettingChanged;
inline void FireMusicSettingChanged() { MusicSettingChanged.Raise(); }

using PowerSaveToggledHandler = Handler<bool>;
inline constinit Event<PowerSaveToggledHandler> PowerSaveToggledEvent;
// Here the new state travels with the signal as a plain copy, so a listener needs no second
// lookup.
inline void FirePowerSaveToggledEvent(bool enabled) { PowerSaveToggledEvent.Raise(enabled); }

using TrackGpsSwitchHandler = Handler<bool>;
inline constinit Event<TrackGpsSwitchHandler> TrackGpsSwitch;
inline void FireTrackGpsSwitch(bool state) { TrackGpsSwitch.Raise(state); }

using ToggleBloodDelegate = Handler<>;
inline constinit Event<ToggleBloodDelegate> ToggleBloodEvent;
// Despite its On prefix this raises the event and isn't a handler to subscribe. It doesn't say
// which state results: a listener that flips a value of its own ends where it began after two
// calls.
inline void OnToggleBlood() { ToggleBloodEvent.Raise(); }

using ToggleMetricSystemDelegate = Handler<>;
inline constinit Event<ToggleMetricSystemDelegate> ToggleMetricSystemEvent;
inline void OnToggleMetricSystem() { ToggleMetricSystemEvent.Raise(); }

using TeenChatStateUpdatedHandler = Handler<>;
inline constinit Event<TeenChatStateUpdatedHandler> TeenChatStateUpdated;
inline void FireTeenChatStateUpdatedEvent() { TeenChatStateUpdated.Raise(); }

// --- What the player allows, and what the server remembers of it
using PrivacySettingUpdatedHandler = Handler<>;
inline constinit Event<PrivacySettingUpdatedHandler> PrivacySettingUpdated;
inline void FirePrivacySettingUpdated() { PrivacySettingUpdated.Raise(); }

using PrivacySettingUpdateCanceledHandler = Handler<>;
// Separate from PrivacySettingUpdated: code that waits for the outcome of an update needs both
// events, or a cancelled one leaves it waiting.
inline constinit Event<PrivacySettingUpdateCanceledHandler> PrivacySettingUpdateCanceled;
inline void FirePrivacySettingUpdateCanceled() { PrivacySettingUpdateCanceled.Raise(); }

using GameSettingSaveRetrievedHandler = Handler<const Ptr<GameSettingData>&>;
inline constinit Event<GameSettingSaveRetrievedHandler> GameSettingSaveRetrieved;
// The pointer is passed on as it comes, null included. A listener that needs the settings later
// should copy the Ptr and not keep the reference.
inline void FireGameSettingSaveRetrieved(const Ptr<GameSettingData>& settings) {
  GameSettingSaveRetrieved.Raise(settings);
}

using SetLastLanguageHandler = Handler<const Ptr<SetLastUsedLanguage_Response>&>;
inline constinit Event<SetLastLanguageHandler> SetLastLanguage;
inline void OnSetLastLanguage(const Ptr<SetLastUsedLanguage_Response>& response) {
  SetLastLanguage.Raise(response);
}

// --- The panel with the player's profile, and its tabs
using OpenPlayerInfoHandler = Handler<const Ptr<Parameters>&>;
inline constinit Event<OpenPlayerInfoHandler> OpenPlayerInfo;
inline void OnOpenPlayerInfo(const Ptr<Parameters>& parameters) { OpenPlayerInfo.Raise(parameters); }

using ClosePlayerInfoHandler = Handler<>;
inline constinit Event<ClosePlayerInfoHandler> ClosePlayerInfo;
inline void OnClosePlayerInfo() { ClosePlayerInfo.Raise(); }

using OpenPlayerProfileHandler = Handler<PlayerInfoTab>;
inline constinit Event<OpenPlayerProfileHandler> OpenPlayerProfile;
// Takes a tab where OnOpenPlayerInfo takes a parameter object, and doesn't raise OpenPlayerInfo as
// well.
inline void FireOpenPlayerProfile(PlayerInfoTab tab) { OpenPlayerProfile.Raise(tab); }

using SetVisibilityInFtueEventHandler = Handler<bool>;
inline constinit Event<SetVisibilityInFtueEventHandler> SetVisibilityInFtueEvent;
inline void FireSetVisibilityInFtueEvent(bool visible) { SetVisibilityInFtueEvent.Raise(visible); }

// --- Pages beside the settings: true when one opens, false when it closes
using SetVisibleHelpAndInfoHandler = Handler<bool>;
// The four pages have equal signatures but an event apiece. Going from this page to the legal one
// therefore takes two signals: false here, then true through FireSetVisibleLegalMenu.
inline constinit Event<SetVisibleHelpAndInfoHandler> SetVisibleHelpAndInfo;
inline void FireSetVisibleHelpAndInfo(bool state) { SetVisibleHelpAndInfo.Raise(state); }

using SetVisibleLegalMenuHandler = Handler<bool>;
inline constinit Event<SetVisibleLegalMenuHandler> SetVisibleLegalMenu;
inline void FireSetVisibleLegalMenu(bool state) { SetVisibleLegalMenu.Raise(state); }

using SetVisiblePermissionSettingsHandler = Handler<bool>;
inline constinit Event<SetVisiblePermissionSettingsHandler> SetVisiblePermissionSettings;
inline void FireSetVisiblePermissionSettings(bool state) { SetVisiblePermissionSettings.Raise(state); }

using SetVisibleNotificationSettingsHandler = Handler<bool>;
inline constinit Event<SetVisibleNotificationSettingsHandler> SetVisibleNotificationSettingsEvent;
inline void FireSetVisibleNotificationSettingsMenu(bool state) {
  SetVisibleNotificationSettingsEvent.Raise(state);
}

// --- Icons, badges and titles
using CloseBadgeTooltipHandler = Handler<>;
inline constinit Event<CloseBadgeTooltipHandler> CloseBadgeTooltip;
// The name ends in Handler, yet this is the function that raises the event; the handler type is
// CloseBadgeTooltipHandler.
inline void FireCloseBadgeTooltipHandler() { CloseBadgeTooltip.Raise(); }

using LegacyIconBadgeTabSelectedHandler = Handler<LegacyIconBadgeTab>;
inline constinit Event<LegacyIconBadgeTabSelectedHandler> LegacyIconBadgeTabSelected;
inline void FireLegacyIconBadgeTabSelected(LegacyIconBadgeTab tab) { LegacyIconBadgeTabSelected.Raise(tab); }

using SortingTitleChangedHandler = Handler<bool>;
inline constinit Event<SortingTitleChangedHandler> SortingTitleChanged;
// False says only that the order isn't alphabetical, not which other order applies.
inline void FireSortingTitleChanged(bool isAlphabetical) { SortingTitleChanged.Raise(isAlphabetical); }

using CurrentPlayerTitleChangedHandler = Handler<int32_t>;
inline constinit Event<CurrentPlayerTitleChangedHandler> CurrentPlayerTitleChanged;
// The index is handed on as given, negative values included, so a listener that looks something up
// with it has to check the range.
inline void FireCurrentPlayerTitleChanged(int32_t titleIndex) { CurrentPlayerTitleChanged.Raise(titleIndex); }

// --- Conversations with the support desk
using HelpShiftUserReplyHandler = Handler<const std::string&>;
inline constinit Event<HelpShiftUserReplyHandler> HelpShiftUserReply;
// A literal passed here becomes a temporary string that is gone once the calling statement ends,
// so a listener that keeps the text must copy it.
inline void FireHelpShiftUserReply(const std::string& message) { HelpShiftUserReply.Raise(message); }

using SupportMessagesChangedHandler = Handler<bool>;
inline constinit Event<SupportMessagesChangedHandler> SupportMessagesChanged;
// A flag and not a count: going from one unread message to two leaves it true.
inline void FireSupportMessagesChanged(bool areUnread) { SupportMessagesChanged.Raise(areUnread); }

using HelpShiftSessionEndedHandler = Handler<const std::string&>;
inline constinit Event<HelpShiftSessionEndedHandler> HelpShiftSessionEnded;
// Takes the same kind of text as FireHelpShiftUserReply. A handler subscribed to both events
// couldn't tell a reply from an ending by its argument.
inline void FireHelpShiftSessionEnded(const std::string& message) { HelpShiftSessionEnded.Raise(message); }

}  // namespace Zal::EventDelegate
