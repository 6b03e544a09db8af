// Checks of what should be there. Each answers whether it is, and reports what isn't as an error:
//
//   if (!NullChecker::WarnIfNull(recipe, "The recipe")) return;
#pragma once
#include "core/logging/log_wrapper.h"
#include "engine/scene/scene_object.h"

namespace Zal {

struct NullChecker {
  // The message is the subject with "was unexpectedly null", or the subject alone.
  static bool WarnIf(bool isUsable, const std::string& whatIsNull, bool overwriteErrorMessage = false);

  // Any reference. Without a subject, the message names its class.
  template <class Reference>
  static bool WarnIfNull(const Reference& testedObject, const std::string& whatIsNull = "",
                         bool overwriteErrorMessage = false) {
    if (testedObject) return true;
    const std::string subject =
        whatIsNull.empty() ? SubjectFor(typeid(typename Reference::Type)) : whatIsNull;
    return WarnIf(false, subject, overwriteErrorMessage);
  }
  template <class List>
  static bool WarnIfListNullOrEmpty(const List& list, const std::string& message = "") {
    return !std::empty(list) || ReportEmptyList(message, typeid(List));
  }
  static bool WarnIfStringNullOrEmpty(std::string_view testedString);
  static bool WarnIfSceneObjectNull(const Engine::Ref<Engine::SceneObject>& testedObject,
                                    const std::string& whatIsNull = "SceneObject");

 private:
  static std::string SubjectFor(const std::type_info& type);
  static bool ReportEmptyList(const std::string& message, const std::type_info& type);
};

}  // namespace Zal
