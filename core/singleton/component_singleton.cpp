#include "core/singleton/component_singleton.h"

namespace Zal {

void LogAboutInstance(const std::type_info& type, const char* complaint) {
  LogWrapper::LogAssertionFormat("ComponentSingleton of type {0} {1}!", Engine::ReadableTypeName(type.name()),
                                 complaint);
}

}  // namespace Zal
