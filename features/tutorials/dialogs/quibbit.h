// The mascot, which explains the game to new players. It stands on the screen where a dialog's record wants it, and does
// what fits its words.
#pragma once
#include "creatures/figure/figure_view.h"
#include "data/records/tutorials/tutorial_data.h"

namespace Zal {

class Quibbit : public FigureView {
 public:
  void Appear(const TutorialDialogData& dialog);
};

}  // namespace Zal
