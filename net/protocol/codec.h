// Session values as bytes: a tag and a payload each, numbers with the highest byte first, texts in UTF-8.
// Both directions serve the client, its saved requests, and a server that answers it. Any thread.
#pragma once
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "net/protocol/session_value.h"

namespace OrvexNet {

// What a received message may ask for. Nothing is allocated for more than this.
struct ValueLimits {
  int32_t MaximumDepth = 64;
  int32_t MaximumValues = 2'000'000;
};

class SfcReader {
 public:
  explicit SfcReader(std::span<const uint8_t> data, const ValueLimits& limits = {})
      : _data(data), _limits(limits) {}

  // Throws MalformedDataException when the bytes break off or ask for too much, UnsupportedDataTypeException
  // for an unknown tag, and FormatError for a text that isn't UTF-8. Nothing can be read after that.
  SessionValue ReadValue();

  bool ReadBoolean() { return ReadByte() != 0; }
  uint8_t ReadByte();
  int16_t ReadShort();
  int32_t ReadInteger();
  int64_t ReadLong();
  uint16_t ReadLength();
  // Refers to the bytes that are read.
  std::string_view ReadString();
  size_t Remaining() const { return _data.size(); }

 private:
  template <class T>
  T ReadNumber();
  std::span<const uint8_t> Take(size_t size);
  SessionValue ReadList();
  SessionValue ReadMap();
  void CountValue();

  std::span<const uint8_t> _data;
  ValueLimits _limits;
  int32_t _depth = 0;
  int32_t _values = 0;
};

// Appends to a buffer. What was written before a failure stays there.
class SfcWriter {
 public:
  explicit SfcWriter(std::vector<uint8_t>& output) : _output(output) {}

  void WriteValue(const SessionValue& value);
  void WriteMap(const GameServerMap& map);

  void WriteBoolean(bool value) { WriteByte(value ? 1 : 0); }
  void WriteByte(uint8_t value) { _output.push_back(value); }
  void WriteShort(int16_t value) { WriteNumber(value); }
  void WriteInteger(int32_t value) { WriteNumber(value); }
  void WriteLong(int64_t value) { WriteNumber(value); }
  // Throws ArgumentError beyond 65,535.
  void WriteLength(size_t value);
  void WriteString(std::string_view text);
  void WriteData(std::span<const uint8_t> data) { _output.insert(_output.end(), data.begin(), data.end()); }

 private:
  template <class T>
  void WriteNumber(T value);
  void WriteTag(DataType type) { _output.push_back(static_cast<uint8_t>(type)); }

  std::vector<uint8_t>& _output;
};

}  // namespace OrvexNet
