#include "core/params/parameter.h"

#include "base/values/text.h"
#include "engine/core/error.h"
#include "engine/core/log.h"

namespace Zal {

void ParameterBase::ReportReadAs(const std::type_info& type, const ParameterKey& key) const {
  const std::string name = key.Name.empty() ? std::to_string(key.Id) : std::string(key.Name);
  Engine::LogMistake("ZAL.Parameters", Orvex::Format("The parameter {0} holds a {1} and is read as a {2}.",
                                                     name, Engine::ReadableTypeName(Type().name()),
                                                     Engine::ReadableTypeName(type.name())));
}

}  // namespace Zal
