// All creatures of a battle, and its luck. Units are numbered from 1, seats from 0 through both sides.
#pragma once
#include <memory>
#include <vector>

#include "backend/battle/battle_log.h"
#include "base/values/seeded_random.h"
#include "data/records/battles/brawl_data.h"
#include "data/records/battles/game_mode.h"

namespace Backend {

class Battlefield {
 public:
  Battlefield(Zal::GameMode mode, int32_t seed) : Mode(mode), Random(seed) {}

  const Zal::GameMode Mode;
  std::vector<Engine::Ptr<Zal::BrawlPerk>> Perks;  // what the places of a brawl give
  Orvex::SeededRandom Random;
  std::vector<std::unique_ptr<Fighter>> Fighters;
  int32_t Turn = 0;
  BattleLog Log;
  int32_t FirstSideOfTies = -1;  // of equal speed, level and rarity; -1 leaves them to luck

  Fighter& Add(int64_t account, int64_t seat, int32_t side, const Engine::Ptr<Zal::Creature>& creature);
  // None for a number that no unit has.
  Fighter* Find(int64_t unitId) const;
  // In the order of their seats.
  std::vector<Fighter*> OnBoard() const;
  std::vector<Fighter*> OnBoard(int32_t side) const;
  Fighter* OnSeat(int64_t seat) const;
  // Those of a seat that can still come to the board.
  std::vector<Fighter*> InHand(int64_t seat) const;
  // A boss's side is beaten with him, and his helpers stand up again with each of his rounds.
  bool IsBeaten(int32_t side) const;
  bool HasBoss() const;
  // Several creatures of a side fight at once.
  bool HasTeams() const { return HasBoss() || Mode == Zal::GameMode::Brawl; }
  Fighter* Boss() const;  // none in other battles

  // To see what an ability would do: only what is certain happens.
  Battlefield Preview() const;
  bool Succeeds(float chance) { return _isPreview ? chance >= 1 : Random.NextDouble() < chance; }
  template <class T>
  T& AnyOf(std::vector<T>& choices) {
    return choices.at(Random.Next(0, static_cast<int32_t>(choices.size())));
  }
  int32_t NextEffectId() { return ++_effectId; }

 private:
  int32_t _effectId = 0;
  bool _isPreview = false;
};

}  // namespace Backend
