// On the model of a creature that glows in the dark: puts the glow out when it appears by day.
#pragma once
#include "engine/rendering/renderer.h"

namespace Zal {

class DaytimeBiolum : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_renderer", _renderer, Engine::OnSameObject{}); }

  // How a material says that it glows, and how much.
  static void LetGlow(Engine::Material& material, float strength);

 private:
  void OnFirstFrame() override;

  Engine::Ref<Engine::Renderer> _renderer;
};

}  // namespace Zal
