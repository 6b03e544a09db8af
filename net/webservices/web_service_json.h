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

// How the client reads what services answer: they go on while it stays as it is. What it can't read, such as a kind of alliance
// that is new, costs its own entry in a list, and nothing at all where a field is Optional{}.
class AnswerJson : public WebServiceJson {
 public:
  void Read(const Orvex::JsonValue& json, Engine::Value field) const override;
  void ReadMember(const Orvex::JsonValue& json, Engine::Value field,
                  const Engine::FieldOptions& options) const override;

 private:
  Orvex::JsonValue WithoutOdd(const Orvex::JsonValue& json, Engine::Value field) const;
};

}  // namespace OrvexNet
