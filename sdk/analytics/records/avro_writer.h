// Writes records as Avro's binary encoding has them: their values in order, without names. Whoever reads them needs the
// schema (avro_schema.h).
#pragma once
#include <typeinfo>

#include "engine/core/error.h"
#include "sdk/analytics/records/values.h"

namespace Kestova::Analytics {

// A value is missing that every record of this kind has.
class MissingValue : public Engine::Error {
 public:
  using Error::Error;
};

class AvroWriter : public Engine::Fields {
 public:
  template <class Record>
  static Bytes Write(const Record& record) {
    AvroWriter writer;
    const_cast<Record&>(record).Describe(writer);  // only reads
    return std::move(writer._bytes);
  }

 private:
  void Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions& options) override;
  void Write(Engine::Value value);
  void WriteOptional(Engine::Value value);
  void WriteOther(Engine::Value value);
  void WriteList(Engine::Value value);
  void WriteDictionary(Engine::Value value);
  void WriteNumber(int64_t number);
  void WriteText(std::string_view text);
  void WriteRaw(const void* data, size_t size);

  Bytes _bytes;
};

}  // namespace Kestova::Analytics
