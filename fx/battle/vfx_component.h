// The base of components that play effects on one creature of a battle. Effects have names in the list that belongs to
// the battle's mode (BattleGameMode, "btvfxdl"), where designers say what each looks like.
//
//   void Listen() override {
//     _listeners.Add(EventDelegate::TriggerVfxSwap, [this](int32_t unitId) { if (IsMine(unitId)) Play("ReturnToHand"); });
//   }
#pragma once
#include "battle/match/battle_creature.h"
#include "fx/battle/vfx_interface_listener.h"
#include "fx/effects/vfx.h"

namespace Zal {

class VfxComponent : public VfxInterfaceListener {
 protected:
  // Called whenever the component is enabled.
  virtual void Listen() = 0;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  struct Manner {
    int32_t VfxKey = 0;  // of the result that it shows, which is consumed when the effect is over
    bool IsCritical = false;
    Vfx::Lasts Lasts = Vfx::Lasts::ItsAnimation;
    std::optional<BloodType> Blood;  // of somebody else
    Vfx::Comes Comes = Vfx::Comes::Seldom;
  };
  // None where there is nothing to show.
  Ptr<Vfx> Play(std::string_view vfxName) { return Play(vfxName, Manner()); }
  Ptr<Vfx> Play(std::string_view vfxName, const Manner& manner) {
    return Play(FindData(vfxName), manner, nullptr);
  }
  Ptr<Vfx> Play(const Ptr<VfxData>& data, const Manner& manner, SceneObject* body);
  // None, and a message, for a name that the list doesn't have.
  static Ptr<VfxData> FindData(std::string_view vfxName);

  bool IsMine(int32_t unitId) const { return _unit && _unit->Id == unitId; }
  bool IsOnBoard() const { return _unit && _unit->State == UnitState::ON_BOARD; }

 private:
  struct Playing {
    int32_t VfxKey;
    Ptr<Zal::Vfx> Vfx;
  };
  std::vector<Playing> _playing;
};

}  // namespace Zal
