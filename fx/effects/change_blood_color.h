// On effects with blood, whose parts are white by themselves.
#pragma once
#include "engine/rendering/renderer.h"

namespace Zal {

class ChangeBloodColor : public Engine::Component {
 public:
  void SetBloodColor(const Engine::Colour& colour) {
    for (const auto& part : Owner().GetAllBelow<Engine::Renderer>(Engine::Search::All))
      part->Material().SetColour(Engine::Material::MAIN_COLOUR, colour);
  }
};

}  // namespace Zal
