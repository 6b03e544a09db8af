// The section of the creature's sheet from which the player trains a creature: how many stat tokens wait, and the way
// to spend them.
#pragma once
#include "creatures/sheet/parts/sheet_sections.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class CharactersheetStatDistribution : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  bool Refresh(const CharacterSheetModel& sheet) override;

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _availablePoints;
  Engine::Ref<Engine::Button> _trainButton;
  Engine::Ref<Engine::Image> _trainBadge;  // while there is something to spend
};

}  // namespace Zal
