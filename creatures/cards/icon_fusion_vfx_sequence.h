// Shows on an ingredient's card how a fusion takes its DNA, and afterwards what is left of it. The screen of
// the fusion tells when, by events.
#pragma once
#include "core/params/parameter_key.h"
#include "creatures/cards/creature_card.h"
#include "data/records/creatures/recipe.h"

namespace Zal {

class IconFusionVfxSequence : public Engine::Component {
 public:
  // Comes with StartRefillIconEvent.
  static constexpr Key<std::function<void()>> WHEN_REFILLED = "callback";

  void Describe(Engine::Fields& fields) override { fields("_card", _card, Engine::OnSameObject{}); }
  void Initialize(const Engine::Ptr<CreatureStaticData>& data, const Engine::Ptr<Recipe>& recipe) {
    _data = data;
    _recipe = recipe;
  }

 private:
  void OnEnabled() override;
  void Drain();
  void Refill(std::function<void()> endRefillCallback);
  Engine::Routine Glitch();
  Engine::Routine Count(float from, float to, std::function<void()> whenDone);
  int64_t RequiredDna() const;
  int64_t PresentDna() const;

  Engine::Ref<CreatureCard> _card;
  Engine::Ptr<CreatureStaticData> _data;
  Engine::Ptr<Recipe> _recipe;
  int64_t _fusionTimes = 1;
  int64_t _requiredDna = 0;  // of the fusion that runs
};

}  // namespace Zal
