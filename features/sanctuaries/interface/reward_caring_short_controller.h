// What care has brought, as a few words that fly up to where it counts, and are gone. They don't follow the player out of
// the creature's view.
#pragma once
#include <functional>

#include "engine/core/listeners.h"
#include "engine/interface/text.h"

namespace Zal {

class RewardCaringShortController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Both on the screen.
  void Fly(const std::string& text, Engine::Vector3 from, Engine::Vector3 to,
           std::function<void()> whenThere);

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  Engine::Ref<Engine::Text> _rewardAmountText;
  Engine::Vector3 _startPosition, _targetPosition;
  float _time = 0;
  std::function<void()> _whenThere;
  Engine::Listeners _listeners;
};

}  // namespace Zal
