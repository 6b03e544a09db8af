// The base of components that show what abilities do to one creature of a battle, such as hits and heals: effects,
// health bars, texts. The playback announces each of them under a key of its own, and lets it happen later; it waits
// until all who wanted to show it have done so.
//
//   void OnEnabled() override { Initialize(), SetUnit(unit), TreatTypes({VfxTypes::Damages, VfxTypes::Heal}); }
//   bool ExecuteVfx(int32_t vfxKey) override { …; ConsumeVfx(vfxKey); return true; }    // now it is seen
//   void OnDisabled() override { Clean(); }
#pragma once
#include <initializer_list>
#include <map>

#include "battle/forward.h"
#include "core/params/parameters.h"
#include "engine/scene/component.h"

namespace Zal {

class VfxInterfaceListener : public Engine::Component {
 public:
  enum class VfxTypes : int32_t { Damages, Heal, Effect, Mana, Initiative, Undefined };
  static VfxTypes ConvertToEnumType(std::string_view resultType);

  virtual void SetUnit(const Engine::Ref<Unit>& unit) { _unit = unit; }
  // Announces a result. Answers whether this one will show it.
  virtual bool PushVfx(const Engine::Ptr<Parameters>& result);
  // It happens now. Answers whether it is being shown; ConsumeVfx says when that is over.
  virtual bool ExecuteVfx(int32_t) { return false; }
  bool ContainVfx(int32_t vfxKey) const { return _registeredVfx.contains(vfxKey); }

 protected:
  // Makes itself known to the battle, and leaves it. Announced results are forgotten.
  void Initialize();
  void Clean();
  void TreatTypes(std::initializer_list<VfxTypes> types);
  // None for a key that it doesn't have.
  Engine::Ptr<Parameters> GetVfxParameters(int32_t vfxKey) const;
  void ConsumeVfx(int32_t vfxKey);

  Engine::Ref<Unit> _unit;

 private:
  uint32_t _handledTypes = 0;  // a bit each
  std::map<int32_t, Engine::Ptr<Parameters>> _registeredVfx;
};

}  // namespace Zal
