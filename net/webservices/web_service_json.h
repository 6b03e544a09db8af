// JSON as the web services speak it: members are found whatever the case of their names, and what has no
// value isn't sent.
#pragma once
#include "base/json/json_mapper.h"

namespace OrvexNet {

class WebServiceJson : public Orvex::JsonMapper {
 public:
  const Orvex::JsonValue* FindMember(const Orvex::JsonValue& json, const std::string& name) const override;
  // The fields of a request's body that have a value.
  Orvex::JsonValue::Object WriteBody(Engine::Object& body) const;
};

}  // namespace OrvexNet
