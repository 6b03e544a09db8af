// Makes the links of a text work: <link="https://...">rules</link>. The one under the pointer is coloured, and
// a tap opens its address.
#pragma once
#include "core/params/parameter_key.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"

namespace Zal {

class HyperlinksText : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr std::string_view WEB_LINK_POPUP = "PopupWebLink";
  static constexpr Key<std::string> URL_KEY = "url";

  void Describe(Engine::Fields& fields) override;

  bool WillColorChangeOnHover = true;
  Engine::Colour HoverColor{0, 0, 1, 1};
  // By way of a popup that tells where the link leads (popup_web_link.h), not in the device's browser at once.
  bool WillOpenInGameLink = false;

  void OnPointerClick(const Engine::PointerEvent& event) override;

 protected:
  // Called after a link was opened.
  virtual void OnLinkOpened(const std::string& /*address*/) {}

 private:
  void OnCreated() override { _text->IsRaycastTarget = true; }
  void OnLateFrame() override;
  void OnDisabled() override { ChangeCurrentLink(-1); }
  void ChangeCurrentLink(int32_t link);

  Engine::Ref<Engine::Text> _text;
  int32_t _currentLink = -1;
  std::string _colouredText;  // whose characters have the colours below
  std::vector<Engine::Colour> _originalColors;
};

}  // namespace Zal
