// Coloured paper that falls over the whole screen, for a victory.
#pragma once
#include "engine/interface/image.h"

namespace Zal {

class ResultConfetti : public Engine::Component {
 public:
  void ArrangeTemplate() override;
  void Begin();

 private:
  struct Piece {
    Engine::Ref<Engine::Image> Image;
    Engine::Vector2 Place;
    float Speed = 0;  // in units per second
    float Phase = 0;  // of its swaying
  };

  void OnFrame() override;

  std::vector<Piece> _pieces;
  float _time = 0;
};

}  // namespace Zal
