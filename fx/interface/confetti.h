// Coloured paper, within and around the graphic's rectangle: thrown out of its middle once, or falling through it for as
// long as it's there.
#pragma once
#include "engine/interface/mesh_graphic.h"

namespace Zal {

class Confetti : public Engine::MeshGraphic {
 public:
  void Throw() {
    _flight = Flight::Thrown;
    _age = 0;
  }
  void Fall() {
    _flight = Flight::Falling;
    _age = 0;
  }

 private:
  enum class Flight { None, Thrown, Falling };

  void OnCreated() override { IsRaycastTarget = false; }
  void OnFrame() override;
  Engine::Vector2 PlaceOf(int paper) const;
  void AddPaper(int paper);

  Flight _flight = Flight::None;
  float _age = 0;  // seconds
};

}  // namespace Zal
