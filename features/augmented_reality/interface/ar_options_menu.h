// What the player can change in the view of his surroundings: a brighter light, and whether things in them hide the creature.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class AROptionsMenu : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // As he has chosen, but while the floor is being looked for, nothing hides it.
  void ApplyOcclusion() const;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  Engine::Ref<Engine::GradientImage> _ground;
  Engine::Ref<Engine::Toggle> _brightness, _occlusion;
  OpenPanel _open;
};

}  // namespace Zal
