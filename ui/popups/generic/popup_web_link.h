// Tells where a link leads before the player's browser opens it. Pages of the game's own server can be read here. Texts
// with links open it when they are told to (HyperlinksText).
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupWebLink : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupWebLink";
  static constexpr Key<std::string> URL_KEY = "url";
  // Answers whether it is a page of the game's own server, which is shown here at once. Browsers don't know the authority
  // that signs its certificate.
  static bool ShowOwnPage(const std::string& url);

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;
  static Engine::Routine ShowPage(PopupWebLink* self, std::string url);

  Ref<Text> _title;
  Ref<Text> _url;
  Ref<Button> _openButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
