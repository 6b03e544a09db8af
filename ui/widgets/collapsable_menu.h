// A section that the player folds and unfolds. What belongs into it is made in its content.
//
//   fields("_creatureSection", _section);                          // a Ref<CollapsableMenu>
//
//   _section->SetTitle(Localize("IDS_TRACKED"));
//   Instantiate(_card, &_section->Content());
#pragma once
#include "engine/interface/button.h"

namespace Zal {

class CollapsableMenu : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetTitle(const std::string& title);
  Engine::SceneObject& Content() const { return *_content; }

  bool IsOpen() const { return _isOpen; }
  void ForceCollapse() { SetOpen(false); }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void SetOpen(bool isOpen);
  Engine::Routine Unfold(bool isOpen);
  void ShowState();

  Engine::Ref<Engine::Button> _collapseButton;
  Engine::Ref<Engine::SceneObject> _collapsableZone;  // the frame that the content is seen through
  Engine::Ref<Engine::SceneObject> _content;
  std::string _title;
  bool _isOpen = true;
};

}  // namespace Zal
