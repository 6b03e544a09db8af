// What was counted so far for one goal of a player. It lies in the progress that clients get, whose records read the amount
// from it.
#pragma once
#include "backend/framework/account.h"
#include "net/protocol/game_server_map.h"

namespace Backend {

class Tally {
 public:
  Tally(Account& player, OrvexNet::GameServerMap& progress) : Player(player), _progress(progress) {}

  Account& Player;

  int64_t Amount() const;
  void Set(int64_t amount);
  void Add(int64_t amount) { Set(Amount() + amount); }
  // For what must be done in one go, such as in one battle: the best one counts.
  void AddBest(int64_t amount) { Set(std::max(Amount(), amount)); }
  // The same for what lasts longer, such as a season. Each has a name of its own.
  void AddWithin(const std::string& period, int64_t amount);
  // So much for each of several: counts those that have enough.
  void AddEach(const std::string& one, int64_t amount, int64_t enough = 1);

 private:
  OrvexNet::GameServerMap& _progress;
};

}  // namespace Backend
