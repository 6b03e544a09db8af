// Three buttons for whoever makes effects and motions: each leads to the next creature that is small, medium or large.
#pragma once
#include "engine/interface/button.h"

namespace Zal {

class DinoSizeSelector : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  Engine::Event<const std::string& /*size*/> Chosen;  // by the name of its record

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Button> _small, _medium, _large;
};

}  // namespace Zal
