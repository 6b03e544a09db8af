// What kind of battle is being prepared, fought, or has just ended: its mode, its timer, its arena. The match
// controller has one; screens that start a battle fill it in, and the server's description has the last word.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "battle/model/match_data.h"
#include "data/records/battles/game_mode.h"

namespace Zal {

class GameModeSettings {
 public:
  using Mode = Zal::GameMode;
  enum class BattleTimeMode : int32_t { Increamental, Decremental };
  enum class PreviousFailedState : int32_t {
    None,
    MatchCreationFail,
    MatchmakingFail,
    MatchCreationCancel,
    PveMatchCreationFail
  };

  Mode GameMode = Mode::Pvp_Legacy;
  BattleTimeMode BattleTimerMode = BattleTimeMode::Decremental;
  bool IsUsingCheatDeck = false;
  bool IsReplay = false;                             // the player only watches
  std::string BattleArenaName = "Battle_Warehouse";  // a scene
  std::string BattleStaticArenaName;                 // the scene of what never moves; not every arena has one
  Mode PreviousGameMode = Mode::Undefined;
  // What the page of battles between players shows: the player's last choice there, or a brawl that he has fought since.
  Mode BattlePageMode = Mode::Seasonal;
  PreviousFailedState PreviousMatchFailed = PreviousFailedState::None;  // why there was no match

  // For the next battle. The mode becomes the previous one, unless the player only watched.
  void Reset();

  // --- As the server names them
  // Undefined for a text that it doesn't use. Brawls are written "Brawl" and read as "brawl".
  static Mode GameModeFromString(std::string_view token);
  void DefineGameMode(std::string_view token) { GameMode = GameModeFromString(token); }
  std::string_view BattleTimerModeToString() const;
  static BattleTimeMode BattleTimerModeFromString(std::string_view token);
  void DefineBattleTimerMode(std::string_view token) { BattleTimerMode = BattleTimerModeFromString(token); }

  // For reports: "PvEChallenge".
  std::string_view GameModeName() const;

  // --- What the mode means
  // Several creatures of a side fight at once.
  bool IsTeamMode() const;
  // A raid: against a boss and his helpers.
  bool IsBossMode() const;
  // The player says when his turn is planned, also with one creature.
  static bool IsTurnConfirmed(Mode mode);
  bool IsTurnConfirmed() const { return IsTurnConfirmed(GameMode); }
  bool IsGameModeBattleTuto() const { return GameMode == Mode::Battle_Tuto; }
  bool IsGameModePvP() const;
  bool IsGameModeWithEmote() const;
  // Not in use: MatchController::GetPointsNeeded says how many creatures must fall.
  bool IsKillThreeUnitMode() const;
  static bool HasTournamentEventId(Mode mode) { return mode == Mode::Tournament || mode == Mode::Seasonal; }
  bool WaitingForOpponent() const;
  bool IsGiveUpVoteAllowed() const { return GameMode == Mode::Raid && !IsReplay; }
  bool CanSwap() const { return !IsTeamMode(); }
  // The players are shown to one another before the battle.
  bool IsShowFaceOff(const std::vector<Ptr<MatchAccount>>& matchAccounts) const;
  bool IsShowEliteArenaFaceOff(const std::vector<Ptr<MatchAccount>>& matchAccounts) const;
};

}  // namespace Zal
