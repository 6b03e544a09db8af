// The mascot, which explains the game to new players. It stands in the box with its words, at the side where the dialog's
// record wants it, and does what fits them.
#pragma once
#include "creatures/figure/mascot.h"
#include "data/records/tutorials/tutorial_data.h"

namespace Zal {

class Quibbit : public Mascot {
 public:
  static constexpr float WIDTH = 640, HEIGHT = 680;  // with room for its leaps

  void Appear(const TutorialDialogData& dialog);
};

}  // namespace Zal
