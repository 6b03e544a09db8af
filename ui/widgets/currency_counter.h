// How much the player has of a resource. A change is counted up or down; one that came while the counter was
// hidden, once it is shown. It bounces when something of the resource comes flying
// (EventDelegate::PlayCurrencyAnim).
//
//   fields("_coinsText", _coins);                                // a Ref<CurrencyCounter>
//   _coins->SetResource(SorvelResourceType::Softcash);           // in ArrangeTemplate, or at any time
#pragma once
#include "core/tween/tween.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/text.h"

namespace Zal {

class CurrencyCounter : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  void SetResource(SorvelResourceType type);
  void SetResourceTypeData(const Engine::Ptr<ResourceTypeData>& resource);

  // Whether the most that play can bring stands behind the amount, as in "150/200".
  bool ShowsMax = false;
  float LerpDuration = 1;
  EasingType Easing = EasingType::Linear;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  void Update();
  void UpdateText(int64_t value, float progress);
  void EndSequence();
  void PlayAnimation(const Engine::Ptr<CurrencyResourceData>& currency);

  Engine::Ref<Engine::Text> _textComponent;
  int32_t _typeId = 0;  // by which the resource is found when the counter is first shown
  Engine::Ptr<ResourceTypeData> _resourceData;
  std::optional<int64_t> _previousAmount;  // shown when the last count ended; none before the first one
  int64_t _nextAmount = 0;
  std::unique_ptr<Tween<int64_t>> _increment;  // the running count
  Engine::RoutineHandle _bounce;
};

}  // namespace Zal
