#include "ui/widgets/price_button.h"

#include "engine/interface/leads_on.h"
#include "events/player_events.h"

namespace Zal {

namespace {

constexpr Engine::Colour AFFORDABLE, TOO_DEAR{0.62f, 0.05f, 0.05f, 1};

}  // namespace

void PriceButton::Describe(Engine::Fields& fields) { fields("_button", Button, Engine::OnSameObject{}); }

void PriceButton::OnEnabled() {
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) { Refresh(); });
  Refresh();
}

void PriceButton::Show(PriceSource source) {
  _source = std::move(source);
  Refresh();
}

void PriceButton::Refresh() {
  const Engine::Ref<Engine::Text> label = Owner().GetBelow<Engine::Text>(Engine::Search::All);
  const Price price = _source ? _source() : Price{"", true};
  Sibling<Engine::LeadsOn>().SetEnabled(price.IsFree);
  label->SetText(Action.empty() ? price.Text : Action + "  " + price.Text);
  label->Colour = price.CanBuy ? AFFORDABLE : TOO_DEAR;
}

}  // namespace Zal
