// The battle that a developer composes in a menu: its mode and arena, whom the computer plays, and with which creatures. It
// begins as the last one that he started; the server keeps the creatures.
#pragma once
#include <array>
#include <map>
#include <vector>

#include "commands/battle/cheat_messages.h"
#include "data/records/battles/game_mode.h"
#include "devtools/framework/debug_menu.h"
#include "engine/core/listeners.h"

namespace Zal {

class BattleSetup {
 public:
  enum class PlayerType : int32_t { Human, Toto, Little_Timmy, Norman, Varkhan, Kel_Vorin, Paramecium };
  static constexpr size_t MOST_PLAYERS = 4, MOST_CREATURES = 4;

  using Creatures = std::array<std::string, MOST_CREATURES>;
  struct Player {
    PlayerType Type = PlayerType::Norman;
    int64_t AccountId = 0;  // of a person
    BattleSetup::Creatures Creatures;
  };
  struct Team {
    size_t Size = 1;
    std::array<Player, MOST_PLAYERS> Players;
  };

  BattleSetup();

  GameMode Mode() const { return _mode; }
  void SetMode(GameMode mode);
  std::string Arena;                         // a scene; empty for the one that the battle would have
  std::array<Team, 2> Teams;                 // the developer's own is the first one
  std::map<std::string, std::string> Skins;  // of his opponents, by species
  bool IsUsingCheatDeck = true;              // otherwise with the teams that the battle would have
  bool IsUsingMatchmaking = false;
  Creatures Copied;  // of one player, for others

  // The mission, raid or whatever else the mode is about.
  const std::string& Battle() const { return _battle; }
  void SetBattle(const std::string& battle);

  // --- What there is to choose from; nothing where the mode decides
  std::vector<DebugOption> Battles() const;
  std::vector<DebugOption> Arenas() const;
  std::vector<DebugOption> CreatureOptions() const;
  bool HasManyPlayers(size_t team) const;
  // Where opponents are looked for without an event that isn't chosen here.
  bool CanLookForOpponent() const;

  // The battle follows as soon as the server has them, when it is to start.
  void SaveDecks(bool isStarting = false);
  // Closes the menu.
  void Start();

 private:
  void Load();
  void Save() const;
  void ShowDecks(const std::vector<TeamDecks>& decks);
  void ReplaceInvalidHuman();
  std::vector<std::vector<int64_t>> GetAccountIdTeams() const;
  void Begin();
  void CreateTeamMatch() const;

  GameMode _mode = GameMode::Pvp_Legacy;
  std::string _battle;
  bool _isStarting = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
