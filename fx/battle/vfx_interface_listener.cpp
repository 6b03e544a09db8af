#include "fx/battle/vfx_interface_listener.h"

#include "battle/match/unit.h"
#include "battle/model/result_parameters.h"
#include "core/logging/log_wrapper.h"
#include "events/battle_effect_events.h"

namespace Zal {

VfxInterfaceListener::VfxTypes VfxInterfaceListener::ConvertToEnumType(std::string_view resultType) {
  if (resultType == "dr") return VfxTypes::Damages;
  if (resultType == "hr") return VfxTypes::Heal;
  if (resultType == "er") return VfxTypes::Effect;
  if (resultType == "mmr") return VfxTypes::Mana;
  return resultType == "mir" ? VfxTypes::Initiative : VfxTypes::Undefined;
}

void VfxInterfaceListener::Initialize() {
  _registeredVfx.clear();
  EventDelegate::OnRegisterVfxComponent(Engine::Ref(*this));
}

void VfxInterfaceListener::Clean() {
  // Nobody may go on waiting for what it would have shown.
  for (const auto& [vfxKey, result] : std::exchange(_registeredVfx, {})) EventDelegate::OnConsumeVfx(vfxKey);
  EventDelegate::OnUnRegisterVfxComponent(Engine::Ref(*this));
}

void VfxInterfaceListener::TreatTypes(std::initializer_list<VfxTypes> types) {
  _handledTypes = 0;
  for (const VfxTypes type : types) _handledTypes |= 1u << static_cast<int32_t>(type);
}

bool VfxInterfaceListener::PushVfx(const Engine::Ptr<Parameters>& result) {
  int32_t target = 0;
  if (!result->TryGetValue(ResultParameters::TARGETED_UNIT_ID, target)) {
    LogWrapper::LogWarning(
        "The Vfx has no parameter TARGETED_UNIT_ID, check the corresponding Result_xxx to add it");
    return false;
  }
  const auto type = ConvertToEnumType(result->getParam(ResultParameters::RESULT_TYPE));
  const bool isHandled = _handledTypes >> static_cast<int32_t>(type) & 1;
  if (!isHandled || !_unit || _unit->Id != target) return false;
  return _registeredVfx.try_emplace(result->getParam(ResultParameters::VFX_KEY), result).second;
}

Engine::Ptr<Parameters> VfxInterfaceListener::GetVfxParameters(int32_t vfxKey) const {
  const auto found = _registeredVfx.find(vfxKey);
  return found == _registeredVfx.end() ? nullptr : found->second;
}

void VfxInterfaceListener::ConsumeVfx(int32_t vfxKey) {
  if (_registeredVfx.erase(vfxKey)) EventDelegate::OnConsumeVfx(vfxKey);
}

}  // namespace Zal
