// How far one sees in a scene that is looked at from near and from afar. It goes over from one to the other:
//
//   auto& sight = land.Add<SetFogValue>();
//   sight.Show(SetFogValue::View::Near);
#pragma once
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace Zal {

class SetFogValue : public Engine::Component {
 public:
  // In metres from the eye.
  struct Reach {
    float FogStart, FogEnd, Shadows;
  };
  Reach Near{14, 130, 16}, Far{50, 300, 60};

  enum class View { Near, Far };
  void Show(View view);

 private:
  Engine::Routine Change(Reach to);

  Engine::RoutineHandle _change;
};

}  // namespace Zal
