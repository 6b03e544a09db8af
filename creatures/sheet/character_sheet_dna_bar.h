// How much of the DNA for the next step the creature of the sheet has, and its level. It empties and fills while the
// creature is upgraded.
#pragma once
#include "core/params/parameters.h"
#include "creatures/cards/dna_progress_bar.h"
#include "engine/interface/image.h"

namespace Zal {

class CharacterSheetDnaBar : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Refresh();

 private:
  void OnEnabled() override;
  void GoDown(const Engine::Ptr<Parameters>& parameters);
  void GoUp(const Engine::Ptr<Parameters>& parameters);
  void ShowLevel();

  Engine::Ref<DnaProgressBar> _progressBar;
  Engine::Ref<Engine::Image> _levelPlate;
  Engine::Ref<Engine::Text> _lvl;
  Engine::Ref<Engine::Text> _discount;  // on the DNA, while there is one
  bool _isPaying = false;               // whoever lets the bar move waits for its end
};

}  // namespace Zal
