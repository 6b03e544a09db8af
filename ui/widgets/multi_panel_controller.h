// A popup that explains something on several panels, which the player turns over. Each derives from this.
//
//   void ArenaInfoPopup::SetPopupParameters(const Parameters& parameters) {
//     MultiPanelController::SetPopupParameters(parameters);
//     SetPanelsAndDisplay({TemplateOf<ArenaPanel>(), TemplateOf<RewardsPanel>()});
#pragma once
#include "engine/scene/template.h"
#include "ui/popups/popup.h"
#include "ui/widgets/carousel.h"

namespace Zal {

class MultiPanelController : public Popup {
 public:
  // What callers pass: an action that runs once the close button has closed the popup; the back button runs none.
  static constexpr Key<Callback<>> MULTI_PANEL_OVERRIDEN_CLOSE_ACTION = "overriden_close_action";

  using Panel = Engine::Ref<Engine::SceneObject>;
  template <class T>
  static Panel TemplateOf() {
    return Engine::Template<T>().Original().Owner();
  }

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override { _panels->Cycles = false; }

  void SetPanelsAndDisplay(const std::vector<Panel>& templates);
  // The copies that are shown, in order.
  const std::vector<Panel>& GetInitializedPanels() const { return _shown; }
  void SetTitle(const std::string& title) { _title->SetText(title); }
  void ShowPanel(int32_t index) { _panels->ShowItem(index); }
  int32_t CurrentIndex() const { return _panels->CurrentIndex(); }

  void ClosePopup() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  Ref<Text> _title;
  Ref<Carousel> _panels;
  Ref<Button> _closeButton;
  std::vector<Panel> _shown;
  Action _overrideCloseAction;
};

}  // namespace Zal
