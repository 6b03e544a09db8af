#include "ui/main_menu/currency_pill.h"

namespace Zal {

void CurrencyPill::Describe(Engine::Fields& fields) {
  fields("_button", _button, Engine::OnSameObject{});
  fields("_symbol", _symbol);
  fields("_amount", _amount);
}

void CurrencyPill::ArrangeTemplate() {
  constexpr float HEIGHT = 76, WIDTH = 222;
  _button->Rect().SetAnchors({0, 0.5f}, {0, 0.5f});
  _button->Rect().SetSize({WIDTH, HEIGHT});
  _symbol->Rect().SetAnchors({0, 0.5f}, {0, 0.5f});
  _symbol->Rect().SetPivot({0, 0.5f});
  _symbol->Rect().SetAnchoredPosition({8, 3});
  _symbol->Rect().SetSize({58, 58});
  _symbol->IsRaycastTarget = false;
  Engine::Text& text = _amount->Sibling<Engine::Text>();
  text.Rect().SetAnchors({0, 0}, {1, 1});
  text.Rect().SetOffsetMin({66, 6});
  text.Rect().SetOffsetMax({-10, 0});
  text.FontSize = 36;
  text.IsBold = true;
  text.Wraps = false;
  text.Alignment = Engine::TextAlignment::Centre;
  text.IsRaycastTarget = false;
}

void CurrencyPill::SetResource(SorvelResourceType type, const std::string& symbol) {
  _symbol->Owner().SetName(symbol + " icon");
  _amount->SetResource(type);
}

}  // namespace Zal
