// The schema of a record, as Avro's JSON: what whoever reads its encoding must know.
#pragma once
#include <string>
#include <string_view>

#include "engine/fields/fields.h"

namespace Kestova::Analytics {

// The last part of a type's name, as in "AppInit".
std::string NameOfRecord(const std::type_info& type);

// What an event is called at the collector.
std::string SubjectOf(const std::type_info& event);

std::string MakeAvroSchema(Engine::Value record, int32_t schemaId);

template <class Record>
const std::string& AvroSchemaOf() {
  static const std::string schema = [] {
    Record record;
    int32_t id = 0;
    if constexpr (requires { Record::SCHEMA_ID; }) id = Record::SCHEMA_ID;
    return MakeAvroSchema({&record, Engine::TypeOf<Record>()}, id);
  }();
  return schema;
}

}  // namespace Kestova::Analytics
