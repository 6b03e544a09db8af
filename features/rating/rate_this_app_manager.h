// Asks players how they like the game, after a good moment: a rare creature that they have unlocked, or something that they
// have bought. Whoever likes it is led to the system's own rating. "Later" waits some days, any other answer ends it.
#pragma once
#include "core/singleton/component_singleton.h"
#include "data/records/forward.h"

namespace Zal {

enum class RateAnswer : int32_t { NotSet = 0, Accept = 1, Later = 2, Decline = 4 };

class RateThisAppManager : public ComponentSingleton<RateThisAppManager> {
 public:
  // The tutorial may hold the question back.
  bool IsAllowed = true;

  // Not in the tutorial.
  bool CanDisplayPopup() const;
  // As soon as he is back on the map, if he may be asked at all.
  void AskToRateThisApp();

 private:
  void OnEnabled() override;
  void AskAfterThis(bool isGoodMoment);
  void OnMomentEnded();
  Engine::Routine AskAfterGift();
  Engine::Routine AskOnMap();
  void OnAnswered(RateAnswer answer);

  bool _needToAsk = false;  // once what goes on now has ended
  Engine::RoutineHandle _question;
};

}  // namespace Zal
