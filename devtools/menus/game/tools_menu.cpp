#include "devtools/menus/game/tools_menu.h"

#include "battle/match/match_controller.h"
#include "commands/account/developer_commands.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/sanctuaries/save_messages.h"
#include "commands/tutorials/tutorial_messages.h"
#include "content/localization/localization_loader.h"
#include "core/diagnostics/performance_timer.h"
#include "core/params/callback.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/game/bundle_overlay.h"
#include "devtools/menus/game/daily_reset_manager.h"
#include "devtools/menus/game/performance_overlay.h"
#include "engine/scene/template.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "events/debug_menu_events.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "features/rating/rate_this_app_manager.h"
#include "features/tutorials/ftue.h"
#include "fx/effects/blood_manager.h"
#include "map/popups/popup_speed_warning.h"
#include "map/world/render/speed_warning.h"
#include "platform/consent/popup_legal.h"
#include "platform/support/support_desk.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// --- How far the player is

void SetSanctuaryTutorialDone(bool isDone) {
  SetSanctuaryTutorialDone_Request request;
  request.IsCompleted = isDone;
  SendCheat(request).Forget();
}
void SetRaidTutorialDone(bool isDone) {
  SetRaidTutorialDone_Request request;
  request.IsRaidTutorialDone = isDone;
  SendCheat(request).Forget();
}
void SetFtueComplete(bool isComplete) {
  CompleteFtue_Request request;
  request.IsComplete = isComplete;
  SendCheat(request).Forget();
}
void UnlockPvp(bool isUnlocked) {
  ToggleUnlockPvp_Request request;
  request.Bypass_Checks = true;
  request.UnlockPvp = isUnlocked;
  const auto asked = SendCheat(request);
  asked.WhenDone([asked] {
    const auto answer = asked.Result();
    if (!HasSucceeded(answer)) return;
    PlayerSave& save = PlayerSave::Instance();
    if (answer->UnlockPvp) {
      save.AddUnlockFeature("Pvp", 1);
    } else {
      save.UnlockSave.Remove("Pvp");
    }
    EventDelegate::OnToggleUnlockPvp(answer);
  });
}

void ListProgress(DebugMenu& menu) {
  const PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  menu.Switch("Sanctuary tutorial done", status.IsSanctuaryTutorialCompleted, &SetSanctuaryTutorialDone);
  menu.Switch("Raid tutorial done", status.IsRaidTutorialCompleted, &SetRaidTutorialDone);
  menu.Switch("First days complete", FTUE::Instance().IsFTUEComplete(), &SetFtueComplete);
  menu.Switch("PvP unlocked", PlayerSave::Instance().IsPvpUnlocked(), &UnlockPvp);
}

// --- A new day, a battle

void ListDay(DebugMenu& menu) {
  Cheat_DailyResetManager& timer = Cheat_DailyResetManager::Instance();
  const int64_t minutes = timer.RemainingTime() / 60, seconds = timer.RemainingTime() % 60;
  menu.Heading(timer.IsRunning() ? "A new day begins in" : "New day");
  menu.Number("Minutes", minutes,
              [&timer, seconds](int64_t chosen) { timer.SetRemainingTime(chosen * 60 + seconds); });
  menu.Number("Seconds", seconds,
              [&timer, minutes](int64_t chosen) { timer.SetRemainingTime(minutes * 60 + chosen); },
              {-10, 10});
  menu.Buttons(
      {{"Start new day", [&timer] { timer.StartTimer(); }}, {"Wait", [&timer] { timer.StopTimer(); }}});
}

void StartComputerBattle() {
  EventDelegate::FireCloseDebugMenu();
  MatchController& match = MatchController::Instance();
  match.Settings.GameMode = GameMode::Pvp_Legacy;
  match.SetAccountsIdInTheMatch({{LoginManager::Instance().AccountId()}, {COMPUTER_OPPONENT}});
  EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
}

// --- The language

std::vector<DebugOption> LanguageOptions() {
  std::vector<DebugOption> options;
  for (const auto& [language, _] : LocalizationLoader::Instance().Config.Languages)
    options.push_back({std::string(NameOf(language)), std::to_string(int32_t(language))});
  return options;
}

void Speak(const std::string& language) {
  const auto chosen = DeviceLanguage(std::stoi(language));
  LocalizationLoader& texts = LocalizationLoader::Instance();
  if (chosen == texts.GetCurrentLanguage()) return;
  EventDelegate::FireCloseDebugMenu();
  texts.SetLanguage(chosen);
  EventDelegate::FireReloadingGame();
}

// --- Overlays

// They stay when the menu is closed, and in every scene.
template <class Overlay>
void ListOverlay(DebugMenu& menu, const std::string& label) {
  const auto shown = Engine::World::Current().Find<Overlay>();
  menu.Switch(label, bool(shown), [shown](bool isOn) {
    Engine::World& world = Engine::World::Current();
    if (shown) world.Destroy(shown->Owner());
    if (isOn) world.Scenes.KeepAcrossScenes(Engine::Instantiate(Engine::Template<Overlay>()).Owner());
  });
}

// --- Popups

void ListPopups(DebugMenu& menu) {
  const auto inPlaceOfMenu = [](void (*show)()) {
    return [show] {
      EventDelegate::FireCloseDebugMenu();
      PopupManager::Instance().CloseAllPopup();
      show();
    };
  };
  menu.Heading("Popups");
  menu.Buttons({{"Rating", inPlaceOfMenu([] { RateThisAppManager::Instance().AskToRateThisApp(); })},
                {"Legal notices", inPlaceOfMenu([] { PopupManager::Instance().Show(PopupLegal::POPUP_ID); })},
                {"Speed warning", inPlaceOfMenu([] {
                   const auto parameters = New<Parameters>();
                   const auto warning = Engine::World::Current().Find<SpeedWarning>();
                   parameters->addParam(PopupSpeedWarning::callbackId,
                                        {warning.Get(), [warning] { warning->IAmPassenger(); }});
                   PopupManager::Instance().Show(PopupSpeedWarning::POPUP_ID, parameters);
                 })}});
  menu.Buttons({{"Membership",
                 inPlaceOfMenu([] { PopupVipSubscription::Open({.Context = TrackingContextType::Debug}); })},
                {"Questions", inPlaceOfMenu(&SupportDesk::ShowFaq)},
                {"About the camera", inPlaceOfMenu(&SupportDesk::ShowCameraFaq)}});
}

}  // namespace

void ShowToolsMenu(DebugMenu& menu) {
  ListProgress(menu);
  ListDay(menu);
  menu.Heading("Game");
  menu.Button("Battle against the computer", &StartComputerBattle);
  menu.Choice("Language", std::string(NameOf(LocalizationLoader::Instance().GetCurrentLanguage())),
              &LanguageOptions, &Speak);
  ListOverlay<PerformanceOverlay>(menu, "Performance overlay");
  ListOverlay<BundleOverlay>(menu, "Bundle overlay");
  menu.Switch("Timers in the log", PerformanceTimer::IsEnabled,
              [](bool isOn) { PerformanceTimer::IsEnabled = isOn; });
  BloodManager& blood = BloodManager::Instance();
  menu.Switch("Blood", blood.LocalSettingsBloodActive(),
              [&blood](bool isOn) { blood.SetLocalSettingsBloodActive(isOn); });
  menu.Switch("Blood at all critical hits", blood.DebugCritBloodCamOverride,
              [&blood](bool isOn) { blood.DebugCritBloodCamOverride = isOn; });
  ListPopups(menu);
}

}  // namespace Zal
