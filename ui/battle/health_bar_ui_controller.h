// The health bars of all creatures on the board. Each stands over its creature, within the free part of the screen, and
// beside the others.
#pragma once
#include "engine/rendering/camera.h"
#include "engine/scene/template.h"
#include "ui/battle/health_bar.h"

namespace Zal {

class HealthBarUiController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_barTemplate", _barTemplate);
    fields("_barRoot", _barRoot);
  }
  void ArrangeTemplate() override;

  const std::vector<Engine::Ref<HealthBar>>& Bars() const { return _bars; }

 private:
  void OnLateFrame() override;

  void FollowBoard();
  void AddBar(const Engine::Ref<Unit>& unit);
  void PlaceBars(const Engine::Camera& camera);
  void PushApart();

  Engine::Template<HealthBar> _barTemplate;
  Engine::Ref<Engine::SceneObject> _barRoot;
  std::vector<Engine::Ref<HealthBar>> _bars;
};

}  // namespace Zal
