// The health bars of all creatures on the board but a boss. Each stands over its creature, within the free part of the
// screen, and beside the others. In battles of teams, those of whom the camera doesn't speak have none.
#pragma once
#include "engine/rendering/camera.h"
#include "engine/scene/template.h"
#include "ui/battle/health_bars/health_bar.h"

namespace Zal {

// Over the head, as far as the model says where that is.
Engine::Vector3 HeadOf(const Unit& unit);
// The camera may look at somebody else, such as one who arrives.
bool IsInView(const Engine::Vector3& seen);

class HealthBarUiController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_barTemplate", _barTemplate);
    fields("_barRoot", _barRoot);
  }
  void ArrangeTemplate() override;

  const std::vector<Engine::Ref<HealthBar>>& Bars() const { return _bars; }

 private:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnLateFrame() override;

  void FollowBoard();
  void RemoveBars();
  void AddBar(const Engine::Ref<Unit>& unit);
  void PlaceBars(const Engine::Camera& camera);
  void PushApart();

  Engine::Template<HealthBar> _barTemplate;
  Engine::Template<HealthBar> _allyTemplate, _enemyTemplate;  // the same, unless the battle's mode has others
  Engine::Template<Engine::Text> _speedTemplate;              // only some modes have one
  bool _hasSpeedTemplate = false;
  Engine::Ref<Engine::SceneObject> _barRoot;
  std::vector<Engine::Ref<HealthBar>> _bars;
  std::vector<int32_t> _unitsInShot;  // all, when empty
  bool _isAbility = false;            // the camera shows one
};

}  // namespace Zal
