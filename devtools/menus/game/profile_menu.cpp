#include "devtools/menus/game/profile_menu.h"

#include <algorithm>

#include "commands/account/developer_commands.h"
#include "commands/new_day/daily_limits.h"
#include "commands/player/profile_cheats.h"
#include "data/records/events/community_event.h"
#include "devtools/framework/cheat.h"
#include "engine/files/preferences.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/cheat_events.h"
#include "events/debug_menu_events.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"
#include "session/time/time_util.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

PlayerStatus& Status() { return *PlayerSave::Instance().PlayerStatus; }
DailyLimitsSave& Today() { return PlayerSave::Instance().Get<DailyLimitsSave>(); }

// --- Level, trophies and score

void SetLevel(int64_t level) {
  SetPlayerLevel_Request request;
  request.Bypass_Checks = true;
  request.Level = level;
  SendCheat(request).Forget();
}

void AddExperience(int64_t amount) {
  CheatAddPlayerExperience_Request request;
  request.Amount = amount;
  SendCheat(request).Forget();
}

void SendTrophies(int64_t trophies, int64_t highest) {
  SetTrophies_Request request;
  request.Bypass_Checks = true;
  request.Trophies = trophies;
  request.HighestTrophies = highest;
  SendCheat(request).Forget();
}

void SetBrawlTrophies(int64_t trophies) {
  CheatSetBrawlTrophies_Request request;
  request.BrawlTrophies = trophies;
  SendCheat(request).Forget();
}

void SetScore(int64_t score) {
  SetMatchmakingScore_Request request;
  request.Bypass_Checks = true;
  request.MatchmakingScore = score;
  SendCheat(request).Forget();
}

void ListFigures(DebugMenu& menu) {
  const PlayerStatus& status = Status();
  menu.Number("Level", status.Level, &SetLevel, {-1, 1, 10});
  menu.Value("Experience", std::to_string(std::max<int64_t>(status.Experience, 0)));
  menu.Value("To next level", std::to_string(std::max<int64_t>(status.ExperienceToNextLevel, 0)));
  menu.Buttons({{"+100 XP", [] { AddExperience(100); }},
                {"+1000 XP", [] { AddExperience(1000); }},
                {"+10000 XP", [] { AddExperience(10'000); }}});
  menu.Number(
      "Trophies", status.Trophies,
      [](int64_t trophies) { SendTrophies(trophies, std::max<int64_t>(trophies, Status().HighestTrophies)); },
      {-100, 100, 1000});
  menu.Number("Highest trophies", status.HighestTrophies,
              [](int64_t highest) { SendTrophies(Status().Trophies, highest); }, {-100, 100, 1000});
  menu.Number("Brawl trophies", status.BrawlTrophies, &SetBrawlTrophies, {-100, 100, 1000});
  menu.Number("Matchmaking score", status.MatchmakingScore, &SetScore, {-100, 100, 1000});
}

// --- Battles won and lost

void SetVictories(int64_t arena, int64_t brawl) {
  CheatSetDailyVictoryCount_Request request;
  request.DailyVictoryCount = std::max<int64_t>(arena, 0);
  request.BrawlDailyVictoryCount = std::max<int64_t>(brawl, 0);
  SendCheat(request).Forget();
}

WinLossDrawRecord PresentRecord() {
  const PlayerStatus& status = Status();
  return {status.MatchWinCount,      status.MatchLoseCount,      status.MatchDrawCount,
          status.BrawlMatchWinCount, status.BrawlMatchLoseCount, status.BrawlMatchDrawCount};
}

void SetRecord(const WinLossDrawRecord& record) {
  CheatSetWinLossDrawRecord_Request request;
  request.Record = record;
  SendCheat(request).Forget();
}

void ListRecord(DebugMenu& menu, const std::string& mode, int64_t WinLossDrawRecord::* wins,
                int64_t WinLossDrawRecord::* losses, int64_t WinLossDrawRecord::* draws) {
  const WinLossDrawRecord record = PresentRecord();
  menu.Value(mode, std::to_string(record.*wins) + "/" + std::to_string(record.*losses) + "/" +
                       std::to_string(record.*draws));
  const auto change = [](auto... counters) {
    return [=] {
      WinLossDrawRecord changed = PresentRecord();
      (..., (changed.*counters)++);
      SetRecord(changed);
    };
  };
  const auto reset = [=] {
    WinLossDrawRecord changed = PresentRecord();
    changed.*wins = changed.*losses = changed.*draws = 0;
    SetRecord(changed);
  };
  menu.Buttons({{"Won", change(wins)}, {"Lost", change(losses)}, {"Drawn", change(draws)}, {"Reset", reset}});
}

std::string LastPlayedText() {
  const int64_t now = TimeUtil::GetCurrentTime();
  std::string text;
  for (const auto& [number, name] : NamesOf(GameMode())) {
    const int64_t played = Status().GetLastPlayedTimestampForGameMode(GameMode(number));
    if (!text.empty()) text += "\n";
    const Orvex::TimeSpan since = Orvex::TimeSpan::FromSeconds(double(now - played) / 1000);
    text +=
        std::string(name) + ": " +
        (played == 0 ? "unknown"
                     : std::to_string(since.Days()) + "d " + std::to_string(since.Hours()) + "h " +
                           std::to_string(since.Minutes()) + "m " + std::to_string(since.Seconds()) + "s");
  }
  return text;
}

void ListBattles(DebugMenu& menu) {
  menu.Number("Arena wins today", Today().DailyVictory,
              [](int64_t count) { SetVictories(count, Today().BrawlDailyVictory); });
  menu.Number("Brawl wins today", Today().BrawlDailyVictory,
              [](int64_t count) { SetVictories(Today().DailyVictory, count); });
  ListRecord(menu, "PvP", &WinLossDrawRecord::MatchWinCount, &WinLossDrawRecord::MatchLoseCount,
             &WinLossDrawRecord::MatchDrawCount);
  ListRecord(menu, "Brawl", &WinLossDrawRecord::BrawlMatchWinCount, &WinLossDrawRecord::BrawlMatchLoseCount,
             &WinLossDrawRecord::BrawlMatchDrawCount);
  menu.Value("Last played", LastPlayedText());
  menu.Button("Reset last played", [] { SendCheat(CheatResetLastPlayedTimestamps_Request()).Forget(); });
}

// --- The whole profile

void AskForReset() {
  EventDelegate::FireCloseDebugMenu();
  PopupManager::Instance().CloseAllPopup();
  PopupConfirmation::Ask(
      {.Title = "Reset Profile",
       .Message = "The game will be restarted to reset profile.\n\n Would you like to restart now?",
       .Confirm = [] {
         ResetProfile_Request request;
         request.Bypass_Checks = true;
         SendCheat(request).Forget();
       }});
}

// --- What the server answers

void TakeOver(const SetPlayerLevel_Response& answer) {
  if (!answer.PlayerStatus) return;
  PlayerSave::Instance().PlayerStatus = answer.PlayerStatus;
  EventDelegate::FirePlayerLevelChangedEvent();
  EventDelegate::OnSetPlayerLevel(New<SetPlayerLevel_Response>(answer));
}
void TakeOver(const CheatAddPlayerExperience_Response& answer) {
  SetPlayerLevel_Response asIfSet;
  asIfSet.PlayerStatus = answer.PlayerStatus;
  asIfSet.Ok = true;
  asIfSet.Result = CommandResults::OK;
  TakeOver(asIfSet);
}
void TakeOver(const SetTrophies_Response& answer) {
  if (!answer.PlayerStatus) return;
  Status().Trophies = answer.PlayerStatus->Trophies;
  const int32_t before = std::exchange(Status().HighestTrophies, answer.PlayerStatus->HighestTrophies);
  EventDelegate::OnSetTrophies(New<SetTrophies_Response>(answer));
  EventDelegate::FirePlayerTrophiesChangedEvent();
  EventDelegate::FirePlayerHighestTrophiesChangedEvent(before, Status().HighestTrophies);
}
void TakeOver(const SetMatchmakingScore_Response& answer) {
  if (answer.PlayerStatus) Status().MatchmakingScore = answer.PlayerStatus->MatchmakingScore;
  EventDelegate::FireSetMatchmakingScore(New<SetMatchmakingScore_Response>(answer));
}
// The new player learns the game, also where the former one didn't want to.
void TakeOver(const ResetProfile_Response& answer) {
  Engine::World::Current().Get<Engine::Preferences>().Delete("AllTutorialDisabled");
  EventDelegate::FireProfileReset(New<ResetProfile_Response>(answer));
  EventDelegate::FireReloadingGame();
}
void TakeOver(const CheatSetBrawlTrophies_Response& answer) {
  Status().BrawlTrophies = int32_t(answer.BrawlTrophies);
  EventDelegate::FireCheatBrawlTrophiesChangedEvent();
}
void TakeOver(const CheatSetWinLossDrawRecord_Response& answer) {
  const WinLossDrawRecord& record = answer.Record;
  PlayerStatus& status = Status();
  status.MatchWinCount = int32_t(record.MatchWinCount);
  status.MatchLoseCount = int32_t(record.MatchLoseCount);
  status.MatchDrawCount = int32_t(record.MatchDrawCount);
  status.BrawlMatchWinCount = int32_t(record.BrawlMatchWinCount);
  status.BrawlMatchLoseCount = int32_t(record.BrawlMatchLoseCount);
  status.BrawlMatchDrawCount = int32_t(record.BrawlMatchDrawCount);
  EventDelegate::FireCheatWinLossDrawRecordChangedEvent();
}
void TakeOver(const CheatSetDailyVictoryCount_Response& answer) {
  if (answer.DailyLimitsSave) PlayerSave::Instance().Set(*answer.DailyLimitsSave);
  EventDelegate::FireDailyVictoryCountUpdatedEvent();
}
void TakeOver(const CheatResetLastPlayedTimestamps_Response& answer) {
  Status().LastPlayedGameModeTimestamp = answer.LastPlayedGameModeTimestamp;
  EventDelegate::FireCheatLastPlayedTimestampsChangedEvent();
}

template <class Request>
void Define(Engine::World& world) {
  DefineCheat<Request>(world, static_cast<void (*)(const typename Request::ResponseType&)>(&TakeOver));
}

}  // namespace

void ShowProfileMenu(DebugMenu& menu) {
  ListFigures(menu);
  ListBattles(menu);
  menu.Button("Reset profile", &AskForReset);
}

void DefineProfileCheats(Engine::World& world) {
  Define<SetPlayerLevel_Request>(world);
  Define<SetTrophies_Request>(world);
  Define<SetMatchmakingScore_Request>(world);
  Define<ResetProfile_Request>(world);
  DefineCheat<ToggleUnlockPvp_Request>(world);
  Define<CheatAddPlayerExperience_Request>(world);
  Define<CheatSetBrawlTrophies_Request>(world);
  Define<CheatSetWinLossDrawRecord_Request>(world);
  Define<CheatSetDailyVictoryCount_Request>(world);
  Define<CheatResetLastPlayedTimestamps_Request>(world);
}

}  // namespace Zal
