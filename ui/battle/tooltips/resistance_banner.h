// Over a creature's health while the player holds an ability that would meet it: what it resists of that ability, one after
// the other.
#pragma once
#include "battle/match/unit.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

bool IsRaisedByPrestige(const Unit& unit, const std::string& resistance);

class ResistanceBanner : public Engine::Component {
 public:
  // The resistances that an ability's behaviours run into, by their names. One may come several times.
  static std::vector<std::string> GetResistancesFromAbilityBehaviors(const Unit& unit, int32_t abilityIndex);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetUnit(const Engine::Ref<Unit>& unit) { _unit = unit; }
  void OnAbilitySlotHold(const Engine::Ref<Unit>& attacker, int32_t abilityIndex);
  void OnAbilitySlotReleased() { Owner().SetActive(false); }

 private:
  struct Relevant {
    std::string Name;
    float Value;  // from 0 to 1, which is immune
  };

  void OnFrame() override;
  void ShowCurrent();

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<PreviewImageLoader> _icon;
  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Unit> _unit;
  std::vector<Relevant> _relevantResistances;
  size_t _index = 0;
  float _timer = 0;
};

}  // namespace Zal
