// The field itself, for touches: a creature that is held tells about itself, and so does one that is tapped while the player
// chooses.
#pragma once
#include "battle/forward.h"
#include "engine/interface/image.h"
#include "ui/widgets/hold_event_trigger.h"

namespace Zal {

class CreatureTouch : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Whose body is seen at a point of the screen; none where nobody stands.
  Engine::Ref<Unit> FindCreatureAt(Engine::Vector2 point) const;

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Image> _face;
  Engine::Ref<HoldEventTrigger> _hold;
  bool _hasTapped = false;  // a creature, since the present phase began
};

}  // namespace Zal
