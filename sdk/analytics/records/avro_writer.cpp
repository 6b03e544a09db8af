#include "sdk/analytics/records/avro_writer.h"

#include <bit>

#include "sdk/analytics/records/test_events.h"

namespace Kestova::Analytics {

// Numbers in memory lie as Avro has them.
static_assert(std::endian::native == std::endian::little);

void AvroWriter::Visit(std::string_view name, Engine::Value value, const Engine::FieldOptions&) {
  try {
    Write(value);
  } catch (const MissingValue& missing) {
    const std::string within = missing.what();
    throw MissingValue(std::string(name) + (within.empty() ? "" : "." + within));
  }
}

void AvroWriter::Write(Engine::Value value) {
  switch (value.Type.Kind) {
    case Engine::ValueKind::Boolean:
      return _bytes.push_back(value.As<bool>());
    case Engine::ValueKind::Integer:
    case Engine::ValueKind::Enumeration:
      return WriteNumber(value.TypeAs<Engine::IntegerType>().Get(value.Address));
    case Engine::ValueKind::Float:
      return WriteRaw(value.Address, sizeof(float));
    case Engine::ValueKind::Double:
      return WriteRaw(value.Address, sizeof(double));
    case Engine::ValueKind::Text:
      return WriteText(value.As<std::string>());
    case Engine::ValueKind::List:
      return WriteList(value);
    case Engine::ValueKind::Dictionary:
      return WriteDictionary(value);
    case Engine::ValueKind::Optional:
      return WriteOptional(value);
    case Engine::ValueKind::Record:
      return value.TypeAs<Engine::RecordType>().Describe(value.Address, *this);
    default:
      return WriteOther(value);
  }
}

// Lists and tables that nobody has filled are empty for the collector, not absent.
void AvroWriter::WriteOptional(Engine::Value value) {
  const auto& type = value.TypeAs<Engine::OptionalType>();
  const Engine::ValueType& element = type.Element();
  const bool isCollection = element.Kind == Engine::ValueKind::Dictionary ||
                            (element.Kind == Engine::ValueKind::List && element.Id() != typeid(Bytes));
  const bool isThere = type.HasValue(value.Address);
  WriteNumber(isThere || isCollection);
  if (isThere) {
    Write(type.Get(value.Address));
  } else if (isCollection) {
    WriteNumber(0);
  }
}

void AvroWriter::WriteOther(Engine::Value value) {
  if (value.Type.Id() == typeid(Nothing)) return;
  if (value.Type.Id() == typeid(TestUuid)) return WriteRaw(value.Address, sizeof(TestUuid));
  if (value.Type.Id() != typeid(Uuid)) throw Engine::ArgumentError("Records can't have such values.");
  const Uuid& id = value.As<Uuid>();
  if (!id.HasValue()) throw MissingValue("");
  WriteRaw(id.Value().Bytes.data(), id.Value().Bytes.size());
}

void AvroWriter::WriteList(Engine::Value value) {
  const auto& type = value.TypeAs<Engine::ListType>();
  const size_t count = type.Count(value.Address);
  if (value.Type.Id() == typeid(Bytes)) {
    WriteNumber(int64_t(count));
    return WriteRaw(value.As<Bytes>().data(), count);
  }
  if (count > 0) {
    WriteNumber(int64_t(count));
    for (size_t i = 0; i < count; i++) Write(type.At(value.Address, i));
  }
  WriteNumber(0);
}

void AvroWriter::WriteDictionary(Engine::Value value) {
  const auto& type = value.TypeAs<Engine::DictionaryType>();
  if (const size_t count = type.Count(value.Address); count > 0) {
    WriteNumber(int64_t(count));
    type.ForEach(value.Address,
                 [this](Engine::Value key, Engine::Value element) { Write(key), Write(element); });
  }
  WriteNumber(0);
}

// Small numbers of either sign take few bytes: the sign goes last, and seven bits into each byte.
void AvroWriter::WriteNumber(int64_t number) {
  uint64_t rest = (uint64_t(number) << 1) ^ uint64_t(number >> 63);
  for (; rest > 0x7F; rest >>= 7) _bytes.push_back(uint8_t(rest | 0x80));
  _bytes.push_back(uint8_t(rest));
}

void AvroWriter::WriteText(std::string_view text) {
  WriteNumber(int64_t(text.size()));
  WriteRaw(text.data(), text.size());
}

void AvroWriter::WriteRaw(const void* data, size_t size) {
  const auto* const bytes = static_cast<const uint8_t*>(data);
  _bytes.insert(_bytes.end(), bytes, bytes + size);
}

}  // namespace Kestova::Analytics
