// The base of what shows a creature's health: it falls and rises when a hit or a cure is seen, not when the server's answer
// arrives.
//
//   void OnEnabled() override { FollowHealth(); }       // and Clean() when it is disabled
//   float share = HealthShare();
#pragma once
#include "battle/match/unit.h"
#include "fx/battle/vfx_interface_listener.h"

namespace Zal {

class HealthFollower : public VfxInterfaceListener {
 public:
  void SetUnit(const Engine::Ref<Zal::Unit>& unit) override;
  const Engine::Ref<Zal::Unit>& Unit() const { return _unit; }
  bool ExecuteVfx(int32_t vfxKey) override;
  int32_t ShownHp() const { return _hp; }

 protected:
  void FollowHealth();
  // Of a boss, the present round counts alone.
  int32_t MaxHp() const { return std::max(_unit->IsBoss ? _unit->CurrentRoundMaxHp : _unit->BaseHp, 1); }
  float HealthShare() const { return float(_hp) / float(MaxHp()); }
  // It has lost or regained something just now.
  virtual void OnHealthChanged(int32_t /*amount*/) {}

 private:
  // As the server last said.
  void ReadUnit();
  void ChangeHp(int32_t amount);

  int32_t _hp = 0;
};

}  // namespace Zal
