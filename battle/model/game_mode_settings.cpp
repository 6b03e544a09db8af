#include "battle/model/game_mode_settings.h"

#include <algorithm>

#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

bool IsOneOf(GameMode mode, std::initializer_list<GameMode> modes) { return Engine::Contains(modes, mode); }

}  // namespace

void GameModeSettings::Reset() {
  // A battle that was only seen again changes nothing.
  const Mode previous = IsReplay ? PreviousGameMode : GameMode;
  const Mode onPage = GameMode == Mode::Brawl && !IsReplay ? Mode::Brawl : BattlePageMode;
  const PreviousFailedState failure = PreviousMatchFailed;
  *this = GameModeSettings();
  PreviousGameMode = previous;
  BattlePageMode = onPage;
  PreviousMatchFailed = failure;
}

GameModeSettings::Mode GameModeSettings::GameModeFromString(std::string_view token) {
  if (token == "brawl") return Mode::Brawl;
  for (int32_t number = 1; number <= static_cast<int32_t>(Mode::IOT_BOSS_BATTLE); ++number) {
    const Mode mode{number};
    if (mode != Mode::Brawl && GameModeToString(mode) == token) return mode;
  }
  return Mode::Undefined;
}

std::string_view GameModeSettings::BattleTimerModeToString() const {
  return BattleTimerMode == BattleTimeMode::Increamental ? "itm" : "dtm";
}

GameModeSettings::BattleTimeMode GameModeSettings::BattleTimerModeFromString(std::string_view token) {
  return token == "itm" ? BattleTimeMode::Increamental : BattleTimeMode::Decremental;
}

std::string_view GameModeSettings::GameModeName() const {
  static constexpr std::string_view NAMES[] = {
      "Undefined",         "Pvp_Legacy",     "Battle_Tuto", "PvEChallenge", "Tournament", "Seasonal",
      "FriendlyChallenge", "Raid",           "Campaign",    "Tour",         "TourRaid",   "Brawl",
      "IOT_BATTLE",        "IOT_BOSS_BATTLE"};
  return NAMES[static_cast<size_t>(GameMode)];
}

bool GameModeSettings::IsTeamMode() const { return IsBossMode() || GameMode == Mode::Brawl; }

bool GameModeSettings::IsBossMode() const {
  return IsOneOf(GameMode, {Mode::Raid, Mode::TourRaid, Mode::IOT_BOSS_BATTLE});
}

bool GameModeSettings::IsTurnConfirmed(Mode mode) {
  return IsOneOf(mode, {Mode::Brawl, Mode::TourRaid, Mode::IOT_BOSS_BATTLE});
}

bool GameModeSettings::IsGameModePvP() const {
  return IsOneOf(GameMode, {Mode::Pvp_Legacy, Mode::Tournament, Mode::Seasonal, Mode::FriendlyChallenge});
}

bool GameModeSettings::IsGameModeWithEmote() const {
  return !IsReplay && (IsGameModePvP() || GameMode == Mode::Raid || GameMode == Mode::Brawl);
}

bool GameModeSettings::IsKillThreeUnitMode() const {
  return !IsOneOf(GameMode, {Mode::PvEChallenge, Mode::Campaign});
}

bool GameModeSettings::WaitingForOpponent() const {
  return !IsReplay && !IsOneOf(GameMode, {Mode::Undefined, Mode::Battle_Tuto, Mode::PvEChallenge,
                                          Mode::Campaign, Mode::Tour});
}

bool GameModeSettings::IsShowFaceOff(const std::vector<Ptr<MatchAccount>>& matchAccounts) const {
  return DataManager::Instance().GetIsShowFaceOff(GameMode) || IsShowEliteArenaFaceOff(matchAccounts);
}

bool GameModeSettings::IsShowEliteArenaFaceOff(const std::vector<Ptr<MatchAccount>>& matchAccounts) const {
  DataManager& data = DataManager::Instance();
  if (GameMode != Mode::Seasonal || !data.GetIsShowEliteArenaFaceOff(GameMode)) return false;
  if (!RunningGame::Current().IsSubscribedToEliteArena()) return false;
  return std::ranges::all_of(matchAccounts, [&](const auto& account) {
    return account->IsHuman() &&
           data.MeetsEliteArenaRequirements(account->Trophies, account->CurrentPvpSeasonalRank);
  });
}

}  // namespace Zal
