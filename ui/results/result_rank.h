// The player's place in the tournament for which he has fought: from where the battle brought him, and how
// far; or that of his opponent. What is new appears once the server has told it.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/results/battle_result.h"

namespace Zal {

class ResultRank : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{380, 110};
  static constexpr int64_t LAST_TOP_RANK = 3;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Counts the battle's medals, and asks the server for the place that they bring.
  void Follow(const BattleResult& result);
  // Hidden for one without a place there.
  void ShowOpponent(const BattleResult& result);
  // The battle has brought the player among the first three, or further up there; 0 if it hasn't.
  int64_t NewTopRank() const;
  // He has never had so many medals there.
  bool IsHighScore() const { return _isHighScore; }

 private:
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowRank(int64_t rank);
  void OnRankKnown();

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::Text> _label, _rank, _change;
  std::string _tournamentId;
  int64_t _before = 0, _now = 0;  // 0 for none
  float _time = 0;                // left for counting
  bool _isHighScore = false;
};

}  // namespace Zal
