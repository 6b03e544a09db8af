#include "net/protocol/frame.h"

#include "net/protocol/codec.h"
#include "net/protocol/errors.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {

namespace {

constexpr uint8_t LONG_LENGTH = 0x08;
constexpr uint8_t SENT_FLAGS = 0x80;
constexpr size_t SHORT_HEADER = 3, LONG_HEADER = 5;
// An emptied buffer keeps this much for the next frames.
constexpr size_t KEPT_CAPACITY = 256 * 1024;

void PutBigEndian(uint8_t* place, uint32_t number, size_t size) {
  for (size_t i = 0; i < size; i++) place[i] = uint8_t(number >> (8 * (size - 1 - i)));
}

}  // namespace

void FrameDecoder::Add(std::span<const uint8_t> received) {
  _received.insert(_received.end(), received.begin(), received.end());
}

std::optional<std::vector<uint8_t>> FrameDecoder::Next() {
  const std::span<const uint8_t> rest = std::span(_received).subspan(_begin);
  if (rest.empty()) return {};
  const size_t header = rest[0] & LONG_LENGTH ? LONG_HEADER : SHORT_HEADER;
  if (rest.size() < header) return {};
  uint32_t length = 0;
  for (size_t i = 1; i < header; i++) length = length << 8 | rest[i];
  if (length > _maximumBodySize) {
    throw MalformedDataException("Received a packet of " + std::to_string(length) +
                                 " bytes. Packet sizes are limited to " + std::to_string(_maximumBodySize) +
                                 " bytes.");
  }
  if (rest.size() - header < length) return {};
  const auto body = rest.subspan(header, length);
  std::vector<uint8_t> taken(body.begin(), body.end());
  _begin += header + length;
  if (_begin == _received.size()) {
    _received.clear();
    _begin = 0;
    if (_received.capacity() > KEPT_CAPACITY) _received.shrink_to_fit();
  } else if (_begin > _received.size() / 2) {
    _received.erase(_received.begin(), _received.begin() + _begin);
    _begin = 0;
  }
  return taken;
}

std::span<const uint8_t> BodyOf(std::span<const uint8_t> frame) {
  return frame.subspan(frame[0] & LONG_LENGTH ? LONG_HEADER : SHORT_HEADER);
}

std::vector<uint8_t> EncodeFrame(const GameServerMap& packet) {
  std::vector<uint8_t> frame;
  frame.reserve(256);
  frame.resize(SHORT_HEADER);
  SfcWriter writer(frame);
  writer.WriteByte(static_cast<uint8_t>(DataType::Object));
  writer.WriteMap(packet);
  const size_t length = frame.size() - SHORT_HEADER;
  if (length > UINT32_MAX) throw Engine::ArgumentError("The message is too large to be sent.");
  const bool isLong = length > UINT16_MAX;
  if (isLong) frame.insert(frame.begin(), LONG_HEADER - SHORT_HEADER, 0);
  frame[0] = isLong ? SENT_FLAGS | LONG_LENGTH : SENT_FLAGS;
  PutBigEndian(&frame[1], uint32_t(length), isLong ? 4 : 2);
  return frame;
}

}  // namespace OrvexNet
