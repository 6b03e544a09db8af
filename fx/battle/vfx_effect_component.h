// Shows which effects a creature is under: one look for each that it has, however often it has it, and only the stronger
// one of two that say the same. What it has for good is seen for a moment when it comes. Where the effect's data say so,
// each body of a group shows its own while it stands.
#pragma once
#include "fx/battle/vfx_component.h"

namespace Zal {

class VfxEffectComponent : public VfxComponent {
 private:
  struct Lasting {
    std::string Name;  // in the battle's list
    int32_t Body;
    Ptr<Zal::Vfx> Vfx;
    float SecondsLeft;
  };

  void Listen() override;
  void OnFrame() override;

  void Add(const BattleEffect& effect);
  // Those that it has already when it comes to the board.
  void AddPresent();
  void Remove(const BattleEffect& effect);
  void RemoveAll(bool skipOutro);

  // Also while it loads, but not while it ends.
  bool Has(std::string_view vfxName) const;
  bool IsOutdone(std::string_view vfxName) const;
  std::vector<SceneObject*> GetBodies() const;

  std::vector<Lasting> _lasting;
};

}  // namespace Zal
