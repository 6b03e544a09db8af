// The texts that rise over a creature: what it lost or regained, what became of a hit, effects, swaps.
#pragma once
#include <vector>

#include "battle/model/battle_effect.h"
#include "battle/model/speed_bar_trigger.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "fx/battle/vfx_interface_listener.h"

namespace Zal {

// One of them. It goes by itself.
class DamageTextComponent : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_text", _text, Engine::OnSameObject{});
    fields("Scale", Scale);
  }
  void ArrangeTemplate() override;
  // It begins to rise from a height, which is its top's.
  void Show(const std::string& text, const Engine::Colour& colour, float size, float delay, float top);
  // In seconds; below 0 while it waits for its turn.
  float Age() const { return _age; }
  // Where the next text finds room.
  float Bottom() const;

  float Scale = 1;  // of the letters

 private:
  void OnFrame() override;

  Engine::Ref<Engine::Text> _text;
  float _age = 0, _top = 0;
};

class DamageTextController : public VfxInterfaceListener {
 public:
  void Describe(Engine::Fields& fields) override { fields("_textTemplate", _textTemplate); }
  bool ExecuteVfx(int32_t vfxKey) override;
  void SetUnit(const Engine::Ref<Unit>& unit) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  // Answer whether there was anything to say.
  bool ShowDamage(const Parameters& hit);
  bool ShowEffect(const Engine::Ptr<BattleEffect>& effect);
  void ShowDamage(int32_t amount, bool isCritical, const std::string& label);
  void ShowHeal(int32_t amount, const char* label);
  void Rise(const std::string& text, const Engine::Colour& colour, float size);
  bool IsMine(int32_t unitId) const;

  Engine::Template<DamageTextComponent> _textTemplate;
  std::vector<Engine::Ref<DamageTextComponent>> _texts;
};

}  // namespace Zal
