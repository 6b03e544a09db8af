/*
 * Turns session values into bytes and back. The reader gets its bytes through Take, which checks
 * the length and moves the view on; ReadValue, ReadList and ReadMap call each other for nested
 * data and share the counters for depth and values. The writer mirrors this: WriteValue puts down
 * the tag and then the payload, and calls itself for what lists and maps contain.
 */
#include "net/protocol/codec.h"

#include <algorithm>

#include "base/values/text.h"
#include "net/protocol/errors.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {

namespace {

constexpr size_t MAXIMUM_LENGTH = 65'535;

void CheckText(std::string_view text) {
  if (!Orvex::IsValidUtf8(text)) throw Engine::FormatError("A text isn't valid UTF-8.");
}

}  // namespace

std::span<const uint8_t> SfcReader::Take(size_t size) {
  if (size > _data.size()) throw MalformedDataException("The data ended too early.");
  const auto taken = _data.first(size);
  _data = _data.subspan(size);
  return taken;
}

// Collects the bytes in an unsigned type and lets the last cast bring the sign: 0xFF, 0xFE become
// 0xFFFE, which is -2 as a 16-bit number.
template <class T>
T SfcReader::ReadNumber() {
  std::make_unsigned_t<T> number = 0;
  for (const uint8_t byte : Take(sizeof(T)))
    number = static_cast<std::make_unsigned_t<T>>(uint64_t(number) << 8 | byte);
  return static_cast<T>(number);
}

uint8_t SfcReader::ReadByte() { return ReadNumber<uint8_t>(); }
int16_t SfcReader::ReadShort() { return ReadNumber<int16_t>(); }
int32_t SfcReader::ReadInteger() { return ReadNumber<int32_t>(); }
int64_t SfcReader::ReadLong() { return ReadNumber<int64_t>(); }
uint16_t SfcReader::ReadLength() { return ReadNumber<uint16_t>(); }

std::string_view SfcReader::ReadString() {
  const auto bytes = Take(ReadLength());
  const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
  CheckText(text);
  return text;
}

// Counts over the whole reader, with nested values and the containers themselves but without map
// keys: a list of three nulls is 4 values.
void SfcReader::CountValue() {
  if (++_values > _limits.MaximumValues) throw MalformedDataException("The data holds too many values.");
}

SessionValue SfcReader::ReadValue() {
  CountValue();
  const uint8_t tag = ReadByte();
  switch (static_cast<DataType>(tag)) {
    case DataType::Null:
      return {};
    case DataType::Bool:
      return ReadBoolean();
    case DataType::Byte:
      return ReadByte();
    case DataType::Short:
      return ReadShort();
    case DataType::Int:
      return ReadInteger();
    case DataType::Long:
      return ReadLong();
    case DataType::UtfString:
      return ReadString();
    case DataType::Array:
      return ReadList();
    case DataType::Object:
      return ReadMap();
  }
  throw UnsupportedDataTypeException("Attempted to deserialize a \"" + std::to_string(tag) +
                                     "\", which is not supported.");
}

SessionValue SfcReader::ReadList() {
  // The depth goes down again after the last element, so neighbours don't add up, only containers
  // inside one another. The check comes before this level allocates its list.
  if (++_depth > _limits.MaximumDepth) throw MalformedDataException("The data is nested too deeply.");
  const size_t count = ReadLength();
  auto list = Engine::New<SessionList>();
  // Every value takes a byte at least, so a count that the data can't hold takes no memory.
  list->reserve(std::min(count, Remaining()));
  for (size_t i = 0; i < count; i++) list->push_back(ReadValue());
  _depth--;
  return list;
}

SessionValue SfcReader::ReadMap() {
  if (++_depth > _limits.MaximumDepth) throw MalformedDataException("The data is nested too deeply.");
  const size_t count = ReadLength();
  auto map = Engine::New<GameServerMap>();
  // An entry takes 3 bytes at least: 2 for the key's length and 1 for the value's tag.
  map->Reserve(std::min(count, Remaining() / 3));
  for (size_t i = 0; i < count; i++) {
    // A repeated key finds its first entry, so the last value wins. The reference holds through
    // ReadValue, which doesn't add to this map.
    SessionValue& value = (*map)[ReadString()];
    value = ReadValue();
  }
  _depth--;
  return map;
}

template <class T>
void SfcWriter::WriteNumber(T value) {
  uint8_t bytes[sizeof(T)];
  // The shifts are 24, 16, 8 and 0 for a 32-bit number, so 7 becomes 0, 0, 0, 7.
  for (size_t i = 0; i < sizeof(T); i++) bytes[i] = uint8_t(value >> (8 * (sizeof(T) - 1 - i)));
  WriteData(bytes);
}

void SfcWriter::WriteLength(size_t value) {
  // Checked before the cast, which would turn 65,536 into 0.
  if (value > MAXIMUM_LENGTH) {
    throw Engine::ArgumentError("A length of " + std::to_string(value) +
                                " is out of range. (Parameter 'value')");
  }
  WriteNumber(static_cast<uint16_t>(value));
}

void SfcWriter::WriteString(std::string_view text) {
  CheckText(text);
  // The length counts bytes, not characters: an accented e takes 2.
  WriteLength(text.size());
  WriteData({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}

void SfcWriter::WriteValue(const SessionValue& value) {
  WriteTag(value.Type());
  // The type tells which alternative is held, so the pointer from If isn't null in the matching
  // case.
  switch (value.Type()) {
    case DataType::Null:
      break;
    case DataType::Bool:
      WriteBoolean(*value.If<bool>());
      break;
    case DataType::Byte:
      WriteByte(*value.If<uint8_t>());
      break;
    case DataType::Short:
      WriteShort(*value.If<int16_t>());
      break;
    case DataType::Int:
      WriteInteger(*value.If<int32_t>());
      break;
    case DataType::Long:
      WriteLong(*value.If<int64_t>());
      break;
    case DataType::UtfString:
      WriteString(*value.If<std::string>());
      break;
    case DataType::Array: {
      const SessionList& list = **value.If<Engine::Ptr<SessionList>>();
      WriteLength(list.size());
      for (const SessionValue& element : list) WriteValue(element);
      break;
    }
    case DataType::Object:
      WriteMap(**value.If<Engine::Ptr<GameServerMap>>());
      break;
  }
}

// The entries alone: a map's tag belongs to the value that holds it.
void SfcWriter::WriteMap(const GameServerMap& map) {
  WriteLength(map.size());
  for (const auto& [key, value] : map) {
    WriteString(key);
    WriteValue(value);
  }
}

}  // namespace OrvexNet
