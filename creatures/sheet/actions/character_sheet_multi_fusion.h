// Fuses many times at once: the player chooses how often, and sees what that takes. Lies over the foot of the sheet
// while it is open.
#pragma once
#include "creatures/sheet/actions/fusion_panel.h"
#include "engine/interface/toggle.h"
#include "engine/interface/toggle_group.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class CharacterSheetMultiFusion : public FusionPanel {
 public:
  static constexpr float HEIGHT = 620;

  // The server's data say at which level several fusions open.
  static int32_t RequiredLevel();

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Refresh() override;

  void OpenMultiFusionPanel();
  void Close();

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnPressed() override;
  void OnAnswered(const Ptr<MultiFusionCreature_Response>& response);
  void Choose(int64_t times);
  void ShowPopupInfo();

  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<Engine::Text> _title, _maxFusionText;
  Engine::Ref<Engine::Button> _closeButton, _infoButton;
  Engine::Ref<Engine::ToggleGroup> _group;
  std::vector<Engine::Ref<Engine::Toggle>> _batchOptions;
  Engine::Ref<Engine::Button> _fuseButton;
  int64_t _batchCurrentValue = 1;
  OpenPanel _open;
};

}  // namespace Zal
