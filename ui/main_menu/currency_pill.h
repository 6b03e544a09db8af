// How much the player has of a resource, on a button that may lead to where he gets more.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "ui/widgets/currency_counter.h"

namespace Zal {

class CurrencyPill : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // For the template. The symbol is one of engine/painter/symbols.cpp.
  void SetResource(SorvelResourceType type, const std::string& symbol);
  CurrencyCounter& Amount() const { return *_amount; }
  Engine::Event<>& Clicked() const { return _button->Clicked; }

 private:
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Image> _symbol;
  Engine::Ref<CurrencyCounter> _amount;
};

}  // namespace Zal
