// What a fusion has won, as bubbles over the creature: many small ones for many fusions, and one with all the DNA that
// flies to the DNA bar and fills it.
#pragma once
#include <functional>

#include "core/params/parameters.h"
#include "data/records/creatures/multi_fusion_configuration.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"

namespace Zal {

class DnaBubble : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const std::string& text, int64_t tier);

 private:
  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<Engine::Text> _dnaText;
};

class FusionBubbles : public Engine::Component {
 public:
  static constexpr size_t MAX_STEPS = 10;

  void Describe(Engine::Fields& fields) override { fields("_bubble", _bubble); }
  void ArrangeTemplate() override;

  // Has the bubble fly with what the sheet's hybrid has more than before, and the DNA bar fill.
  static void FlyGain(int64_t dnaBefore, int64_t tier);
  // A bubble for each step, at most so many, one soon after the other.
  void PlaySteps(const std::vector<MultiFusionTierData>& steps, std::function<void()> whenDone);

 private:
  void OnEnabled() override;
  void Fly(const Engine::Ptr<Parameters>& parameters);

  Engine::Routine FlyToBar(std::string text, int64_t tier, std::function<void()> whenThere);
  Engine::Routine PlayAll(std::vector<MultiFusionTierData> steps, std::function<void()> whenDone);
  Engine::Routine Burst(Engine::Ref<DnaBubble> bubble);
  DnaBubble& AddBubble(Engine::Vector2 place);

  Engine::Template<DnaBubble> _bubble;
};

}  // namespace Zal
