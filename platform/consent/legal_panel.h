// What one company's texts say, and where to read them: the maker's, the franchise owner's and the store's. Popups and
// menus have them as fields.
#pragma once
#include <span>
#include <vector>

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/scene/component.h"

namespace Zal {

class LegalPanel : public Engine::Component {
 public:
  // By their localisation keys. That of an address says where it is on the game's own server.
  struct Link {
    const char* Label;
    const char* Address;
  };
  struct Texts {
    const char* Title;
    const char* Message;
    std::span<const Link> Links;
  };
  // Some addresses leave it open which page it is.
  static void OpenLink(const char* address, const std::string& page = "");

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  explicit LegalPanel(const Texts& texts) : _texts(texts) {}
  void OnEnabled() override;

 private:
  const Texts& _texts;
  Engine::Ref<Engine::Text> _legalTitle, _proceedingMessage;
  std::vector<Engine::Ref<Engine::Button>> _linkButtons;
};

class OrvexLegal : public LegalPanel {
 public:
  OrvexLegal();
};
class HalvernLegal : public LegalPanel {
 public:
  HalvernLegal();
};
class GoogleLegal : public LegalPanel {
 public:
  GoogleLegal();
};

}  // namespace Zal
