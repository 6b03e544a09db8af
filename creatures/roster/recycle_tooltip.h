// How much of a creature's DNA shall go into the tank, or come back from it.
#pragma once
#include "creatures/roster/recycling_tank.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class RecycleTooltip : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The tank must outlive its use here.
  void Open(RecyclingTank& tank, const Engine::Ptr<Creature>& creature);
  // The tank holds something else now.
  Engine::Event<const Engine::Ptr<Creature>&> Changed;
  // So many points would come into the tank; 0 when no amount is chosen any more.
  Engine::Event<int64_t> Previewed;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Close() { Owner().SetActive(false); }
  std::vector<int32_t> Steps() const;
  void Choose(size_t step, bool isOn);
  void ShowButtons();
  void Move(bool isIntoTank);

  Engine::Ref<Engine::Text> _creatureNameTitle, _creatureDnaText, _recyclesLeft, _messageText;
  std::vector<Engine::Ref<Engine::Toggle>> _steps;  // amounts, and all of it
  Engine::Ref<Engine::Button> _removeButton, _extractButton, _closeButton;
  RecyclingTank* _tank = nullptr;
  Engine::Ptr<Creature> _creature;
  int32_t _amount = 0;  // none is chosen at 0
  OpenPanel _open;
};

}  // namespace Zal
