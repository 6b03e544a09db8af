// The time in which players choose what their creatures do. Follows who has chosen, and whether the server accepted the
// choice of this client's player. It lasts as long as this object.
#pragma once
#include <vector>

#include "battle/forward.h"
#include "engine/core/listeners.h"

namespace Zal {

class ActionChoicePhase {
 public:
  ActionChoicePhase();
  ~ActionChoicePhase();

 private:
  void OnPlayerChose(int64_t playerSeatId);
  void OnActionRefused(int64_t accountId);

  bool _isActionValidated = false;
  std::vector<int64_t> _seatsThatChose;
  Engine::Listeners _listeners;
};

}  // namespace Zal
