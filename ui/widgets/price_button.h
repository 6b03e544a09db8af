// A button with a price on it, which tells by its colour whether the player can pay that. It follows what he
// has. It can be pressed either way: who can't pay is told so, or offered what he lacks.
//
//   fields("_buyButton", _buy);                               // a Ref<PriceButton>
//
//   _buy->SetCost(item.Cost);                                 // any kind of price; none empties the button
//   _listeners.Add(_buy->Button->Clicked, this, &ItemCard::Buy);
//   void ItemCard::Buy() { _buy->CanAfford() ? Pay() : OfferMore(); }
#pragma once
#include <functional>

#include "engine/core/ptr.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"

namespace Zal {

class PriceButton : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  template <class Cost>
  void SetCost(const Engine::Ptr<Cost>& cost) {
    if (!cost) return Show(nullptr);
    Show([cost] { return Price{cost->GetCostString(), cost->CanBuy()}; });
  }
  // The price in a resource that players of some level pay.
  template <class Cost>
  void SetCost(const Engine::Ptr<Cost>& cost, int32_t level) {
    Show([cost, level] { return Price{cost->GetCostString(level), cost->CanBuy(level)}; });
  }
  // Written by somebody else, perhaps with what it was before. Without a condition, it isn't paid here.
  void SetPrice(const std::string& text, std::function<bool()> canBuy) {
    Show([text, canBuy = std::move(canBuy)] { return Price{text, !canBuy || canBuy()}; });
  }
  // Says something else than a price, such as that it is sold out.
  void SetText(const std::string& text) {
    Show([text] { return Price{text, true, true}; });
  }
  bool CanAfford() const { return !_source || _source().CanBuy; }

  Engine::Ref<Engine::Button> Button;
  std::string Action;  // before the price, where nothing else says what it is for

 private:
  struct Price {
    std::string Text;
    bool CanBuy;
    bool IsFree = false;
  };
  using PriceSource = std::function<Price()>;

  void OnEnabled() override;
  void Show(PriceSource source);
  void Refresh();

  PriceSource _source;
};

}  // namespace Zal
