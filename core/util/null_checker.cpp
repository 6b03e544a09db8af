/*
 * Turns failed checks into logged assertions and hands the result back, so that callers can test
 * and report in one condition. The other checks end in WarnIf, which logs nothing when the value
 * is usable.
 */
#include "core/util/null_checker.h"

namespace Zal {

bool NullChecker::WarnIf(bool isUsable, const std::string& whatIsNull, bool overwriteErrorMessage) {
  if (isUsable) return true;
  if (overwriteErrorMessage) {
    LogWrapper::LogAssertion(whatIsNull);
  } else {
    LogWrapper::LogAssertionFormat("{0} was unexpectedly null", whatIsNull);
  }
  return false;
}

bool NullChecker::WarnIfStringNullOrEmpty(std::string_view testedString) {
  return WarnIf(!testedString.empty(), "The string was unexpectedly empty", true);
}

bool NullChecker::WarnIfSceneObjectNull(const Engine::Ref<Engine::SceneObject>& testedObject,
                                        const std::string& whatIsNull) {
  // An object that exists but is named "null" counts as missing too.
  return WarnIf(testedObject && testedObject->Name() != "null", whatIsNull);
}

std::string NullChecker::SubjectFor(const std::type_info& type) {
  return "Object of type " + Engine::ReadableTypeName(type.name());
}

bool NullChecker::ReportEmptyList(const std::string& message, const std::type_info& type) {
  const std::string usual =
      "A list of type " + Engine::ReadableTypeName(type.name()) + " was unexpectedly empty";
  // Both texts are whole sentences, so they are logged as they are; otherwise "was unexpectedly
  // null" would be added.
  return WarnIf(false, message.empty() ? usual : message, true);
}

}  // namespace Zal
