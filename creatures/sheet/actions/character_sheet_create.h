// Fuses the DNA of two species into that of the sheet's hybrid, once.
#pragma once
#include "creatures/sheet/actions/fusion_panel.h"

namespace Zal {

class CharacterSheetCreate : public FusionPanel {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Refresh() override { ShowFusion(1); }

 private:
  void OnEnabled() override;
  void OnPressed() override;
  void StartDryRun();
  void OnAnswered(const Ptr<FusionCreature_Response>& response);
  void ShowGain();

  Engine::Ref<Engine::Button> _fuseButton;
  int64_t _vfxTier = 0;
  bool _isFusing = false;  // here, and not in the other panel
};

}  // namespace Zal
