// Stands at the foot of a page that has little to show yet: one of the player's own creatures, what could be here, and a
// button that helps:
//
//   fields("_nothingHere", _nothingHere);                                            // a Ref<NothingHere>
//   _nothingHere->PlaceAtFoot();                                                     // in ArrangeTemplate
//   _nothingHere->Say({"IDS_FRIENDS_NONE", "IDS_FRIENDS_ADD", [] { AddFriend(); }});  // or Hide()
#pragma once
#include <functional>

#include "creatures/figure/figure_view.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"

namespace Zal {

class NothingHere : public Engine::Component {
 public:
  struct Help {
    const char *TextKey, *ButtonKey = nullptr;  // without a button, the page has one already
    std::function<void()> Do = nullptr;
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void PlaceAtFoot();
  void Say(const Help& help);
  void Hide() { Owner().SetActive(false); }

 private:
  void OnEnabled() override;

  Engine::Ref<FigureView> _figure;
  Engine::Ref<Engine::Text> _sentence;
  Engine::Ref<Engine::Button> _goButton;
  std::function<void()> _do;
  std::string _shown;  // the key of the sentence that chose the creature
};

}  // namespace Zal
