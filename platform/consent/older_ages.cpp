#include "platform/consent/older_ages.h"

#include "base/json/json_mapper.h"
#include "platform/consent/compliance_service.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

using Orvex::JsonMapper;
using Orvex::JsonValue;

namespace {

constexpr const char* STORAGE = "Kestova.CoppaSdk.CoppaPersist";
constexpr const char* COPPA_FILE = "coppa.json";
constexpr const char* AGE_GATE_FILE = "age-state.json";

std::string FromCoppa(const std::string& json) {
  constexpr AgeClass CLASSES[] = {AgeClass::UnknownAge, AgeClass::Child, AgeClass::Adult};
  const JsonValue old = JsonValue::Parse(json);
  const JsonValue* const type = old.Find("Type");
  const int64_t* const number = type ? type->As<int64_t>() : nullptr;
  ComplianceState state;
  if (number && *number >= 0 && *number < int64_t(std::size(CLASSES))) state.AgeClass = CLASSES[*number];
  return JsonMapper::From(state).ToJson();
}

// Throws FormatError for what is no state.
std::string FromAgeGate(const std::string& json) {
  return JsonMapper::From(JsonMapper::To<ComplianceState>(JsonValue::Parse(json))).ToJson();
}

bool Convert(Engine::Folder& compliance, const std::optional<std::string>& old,
             std::string (*convert)(const std::string&)) {
  if (!old) return false;
  try {
    compliance.Write(ComplianceService::FILE, convert(*old));
    return true;
  } catch (const Engine::Error&) {
    LoggerManager::GetLogger("Kestova.ComplianceSdk.CompliancePersist")
        .Warn("An earlier version's age can't be taken over.", std::current_exception());
    return false;
  }
}

}  // namespace

void OlderAges::TakeOver(Engine::Folder& compliance) {
  if (CoppaStorage.Exists(STORAGE)) {
    Convert(compliance, CoppaStorage.Create(STORAGE).Find("state"), &FromCoppa);
    CoppaStorage.Delete(STORAGE);
  }
  if (Convert(compliance, Coppa.ReadIfThere(COPPA_FILE), &FromCoppa)) Coppa.Delete(COPPA_FILE);
  if (Convert(compliance, AgeGate.ReadIfThere(AGE_GATE_FILE), &FromAgeGate)) AgeGate.Delete(AGE_GATE_FILE);
}

}  // namespace Kestova
