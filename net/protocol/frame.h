// Frames: how messages stand in the stream of a connection. A byte of flags, the body's length in two bytes,
// or in four when a flag says so, and the body.
#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace OrvexNet {

class GameServerMap;

// Takes the bytes of a stream as they come and finds the frames in them. It holds what has arrived and
// nothing more: a length that a peer merely announces takes no memory.
class FrameDecoder {
 public:
  explicit FrameDecoder(uint32_t maximumBodySize) : _maximumBodySize(maximumBodySize) {}

  void Add(std::span<const uint8_t> received);
  // The next body, or none until more bytes have come. Throws MalformedDataException for one that is too
  // large; the stream is useless after that.
  std::optional<std::vector<uint8_t>> Next();

 private:
  const uint32_t _maximumBodySize;
  std::vector<uint8_t> _received;
  size_t _begin = 0;
};

// A message, whole and ready to be written.
std::vector<uint8_t> EncodeFrame(const GameServerMap& packet);
std::span<const uint8_t> BodyOf(std::span<const uint8_t> frame);

}  // namespace OrvexNet
