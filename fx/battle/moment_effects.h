// Effects on a creature that pass: what goes with its animations, what hits and heals it, and what else happens to it.
#pragma once
#include "fx/battle/vfx_component.h"

namespace Zal {

// The events name the effects: of a strike, of gathering strength, of a landing.
class VfxFromAnimComponent : public VfxComponent {
 private:
  void Listen() override;
  void PlayAll(const Parameters& wishes);
};

// Shows each hit and heal of an ability when the playback comes to it, which then waits until it has been seen.
class VfxHitReactComponent : public VfxComponent {
 public:
  bool ExecuteVfx(int32_t vfxKey) override;

 private:
  void Listen() override;
  bool ShowHit(const Parameters& hit, const Manner& manner);

  bool _isHitFromRight = false;
};

// Losses and gains of each turn, who acts first, who is about to leave, and who takes revenge.
class VfxCustomComponent : public VfxComponent {
 private:
  void Listen() override;
  void OnFrame() override;
  void OnHealthChange(int32_t amount);
  // It lasts until it is ended.
  void Begin(Ptr<Vfx>& vfx, std::string_view vfxName);
  static void End(Ptr<Vfx>& vfx);

  Ptr<Vfx> _escape, _revenge;
};

}  // namespace Zal
