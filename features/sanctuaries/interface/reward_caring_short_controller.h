// What care has brought, as a few words that fly up to where it counts, and are gone.
#pragma once
#include <functional>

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
  void OnFrame() override;

  Engine::Ref<Engine::Text> _rewardAmountText;
  Engine::Vector3 _startPosition, _targetPosition;
  float _time = 0;
  std::function<void()> _whenThere;
};

}  // namespace Zal
