// The player on the map: with GPS, he stands where the device is, and glides there when that changes. The camera looks at
// him.
#pragma once
#include "map/world/render/player_figure.h"
#include "map/world/render/range_circles.h"
#include "map/world/render/zoom_controller.h"

namespace Zal {

class PlayerAvatar : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_camera", _camera);
    fields("_ranges", _ranges);
  }
  void ArrangeTemplate() override;

  // At once.
  void Place(Engine::Vector3 position);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void AddFigure();
  void Show(bool isShown);

  Engine::Ref<ZoomController> _camera;
  Engine::Ref<RangeCircles> _ranges;
  Engine::Ref<PlayerFigure> _figure;
  Engine::Ref<Engine::MeshRenderer> _shadow;
  Engine::Vector3 _from, _to;
  float _way = 1;  // from 0 to 1, and then he is there
};

}  // namespace Zal
